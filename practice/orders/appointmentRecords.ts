/*
 * Gives the new council its first booked times. Up to five initial orders of troops get
 * appointments at the first station; then planned orders and one approved transfer are entered
 * with pick-up slots. The stations, cupboards, troops and initial orders must exist before this
 * runs, as it takes them from the council.
 */
import type { Council, Cupboard, PickUpSlot } from '../council/model'
import { appointmentTimes } from '../council/openingHours'
import { hoursOf, openDays } from './deliveries'
import { isTroop } from './order'

declare module './order' {
  interface OrderEntry {
    /** When a planned order is handed over. The transfer that it becomes keeps it. */
    pickUp?: PickUpSlot
  }
}

/** The council begins with booked deliveries at its first station, and with planned orders at its first cupboards. */
export function begin(council: Council) {
  const [station] = council.stations.values()
  const [day] = openDays(station!)
  const { length, lanes } = hoursOf(station!, day!)
  const times = appointmentTimes(station!, day!)
  const served = council.orders.list().filter(({ type, to }) => type === 'INITIAL' && isTroop(to) && station!.units.has(to.unit.id))
  for (const [i, order] of served.slice(0, 5).entries()) {
    // Fills all lanes of one time before it goes on to the next. With 2 lanes, orders 0 and 1
    // share the first time, and order 2 gets lane 1 of the second.
    const start = times[Math.floor(i / lanes)]!
    order.delivery = { stationId: station!.id, appointment: { day: day!, start, end: start + length, lane: i % lanes + 1 } }
  }
  station!.hasAppointments = true

  const [master, cupboard] = [...council.cupboards.values()] as [Cupboard, Cupboard]
  cupboard.orderLimit = { unit: 'CASES', amount: 40 }
  const packages = { 1: 48, 2: 24, 4: 12 }
  for (const [i, to] of [...council.troops.values()].slice(0, 4).entries()) {
    // Troops 0 to 3 get slots 1 to 4, each as a copy apart from the cupboard's own slot.
    council.orders.enterPast({ type: 'PLANNED', from: cupboard, to, packages, pickUp: { ...cupboard.slots[i + 1]! } })
  }
  const approved = { from: cupboard, to: council.troops.get(1001), packages, pickUp: { ...cupboard.slots[1]! } }
  council.orders.enterPast({ type: 'TRANSFER', status: 'APPROVED', ...approved }, 2)
  council.orders.enterPast({ type: 'PLANNED', from: master, to: cupboard, packages, pickUp: { ...master.slots[0]! } })
}
