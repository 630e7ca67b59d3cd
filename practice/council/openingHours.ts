import { fromDay, type Day } from '@/services/tools/days'
import { day } from './dates'
import type { Council, PickUpSlot, Station, StationDay } from './model'

const hour = 60

/** A morning and an afternoon on every third day of the next two weeks. */
export const firstSlots = (council: Council): PickUpSlot[] => [2, 5, 8, 11, 14].flatMap((distance) => {
  const date = day(council, distance)
  return [10, 16].map(start => ({ day: date, start: start * hour, end: (start + 1) * hour }))
})

const usualDay = (weekday: number): StationDay =>
  ({ open: weekday > 0, first: 9 * hour, last: 15 * hour, breaks: [{ start: 12 * hour, end: 13 * hour }], length: 30, lanes: 2 })

/** What a station begins with: open for a week, soon after the initial orders are due. */
export const newStation = (council: Council): Omit<Station, 'id' | 'name' | 'address' | 'manager'> => ({
  receivingDay: day(council, 27),
  schedulable: true,
  openingDay: day(council, 28),
  closingDay: day(council, 34),
  maximumCases: 900,
  maximumLanes: 4,
  breaks: 1,
  confidential: false,
  week: [0, 1, 2, 3, 4, 5, 6].map(usualDay),
  units: new Set(),
  cupboards: new Set(),
})

/** The minutes at which a station's appointments begin on a day. */
export function appointmentTimes({ schedulable, openingDay, closingDay, week }: Station, date: Day): number[] {
  const { open, first, last, length, breaks } = week[fromDay(date).getDay()]!
  if (!schedulable || !open || date < openingDay || date > closingDay) return []
  const times = Array.from({ length: Math.floor((last - first) / length) + 1 }, (_, i) => first + i * length)
  return times.filter(time => !breaks.some(({ start, end }) => time >= start && time < end))
}
