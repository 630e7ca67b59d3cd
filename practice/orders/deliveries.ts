import type { DeliveryStation } from '@/components/orders/appointments/deliveryStationService'
import { fromDay, toDay, type Day } from '@/services/tools/days'
import { day } from '../council/dates'
import type { Council, Station } from '../council/model'
import { appointmentTimes } from '../council/openingHours'
import { isCupboard, troopOf, type Order, type Party } from './order'

/** Minutes after midnight, in one of a station's lanes. */
export interface Appointment { day: Day, start: number, end: number, lane: number }

declare module './order' {
  interface OrderEntry {
    /** Where an initial order arrives. */
    delivery?: { stationId: number, appointment?: Appointment }
  }
}

/** Why no initial order can be begun today, if so. */
export function closedSeason(council: Council, level: 'troop' | 'council'): string | undefined {
  const dates = council.preferences.order_dates
  const today = day(council)
  if (today < (dates.order_creation_start_date ?? today)) return 'Initial orders can\'t be placed yet.'
  if (today > (dates[`${level}_end_date`] ?? today)) return 'The time for initial orders is over.'
}

/** A cupboard may use the stations of its master cupboard too. */
export function stationsOf(council: Council, party?: Party) {
  const serves = ({ cupboards, units }: Station) => (isCupboard(party)
    ? cupboards.has(party.id) || cupboards.has(party.master?.id ?? 0)
    : units.has(troopOf(party)?.unit.id ?? 0))
  return [...council.stations.values()].filter(station => !station.inactive && serves(station))
}

export const stationEntry = ({ id, name, address, schedulable }: Station): DeliveryStation => ({ id, name, address, schedulable })
export const hoursOf = (station: Station, date: Day) => station.week[fromDay(date).getDay()]!

export function openDays(station: Station): Day[] {
  const days: Day[] = []
  for (const date = fromDay(station.openingDay); toDay(date) <= station.closingDay; date.setDate(date.getDate() + 1)) {
    if (appointmentTimes(station, toDay(date)).length) days.push(toDay(date))
  }
  return days
}

/** Each start time at which a lane is free for so many slots in a row. An order doesn't stand in its own way. */
export function freeAppointments(council: Council, station: Station, date: Day, slots: number, own?: Order): Appointment[] {
  const { length, lanes } = hoursOf(station, date)
  const times = appointmentTimes(station, date)
  const taken = council.orders.list()
    .flatMap(order => (order !== own && order.delivery?.stationId === station.id && order.delivery.appointment) || [])
    .filter(appointment => appointment.day === date)
  const upTo = (count: number) => Array.from({ length: count }, (_, i) => i)
  return times.filter(start => upTo(slots).every(i => times.includes(start + i * length))).flatMap((start) => {
    const end = start + slots * length
    const isFree = (lane: number) => !taken.some(other => other.lane === lane && other.start < end && start < other.end)
    const lane = upTo(lanes).map(i => i + 1).find(isFree)
    return lane ? { day: date, start, end, lane } : []
  })
}
