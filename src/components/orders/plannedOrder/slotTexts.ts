import { velStandardTime } from '@/filters/time'
import { showDay, type Day } from '@/services/tools/days'
import type { CupboardRecord, PlannedOrderSlot } from './plannedOrderService'

const minutesOf = (time: string) => Number(time.split(':')[0]) * 60 + Number(time.split(':')[1])

/** "45 Minutes", "1:30 Hour", "2 Hours" */
export function lengthOf({ start_time, end_time }: PlannedOrderSlot) {
  const length = minutesOf(end_time) - minutesOf(start_time)
  const [hours, minutes] = [Math.floor(length / 60), length % 60]
  if (!hours) return `${minutes} Minutes`
  return `${hours}${minutes ? `:${String(minutes).padStart(2, '0')}` : ''} ${hours > 1 ? 'Hours' : 'Hour'}`
}

/** "09:00 AM" */
export const clockOf = (time: string) => `${velStandardTime(time, 'noPeriods')} ${velStandardTime(time, 'periods')}`

/** In the order in which each month first comes. */
export function byMonth(dates: Day[]) {
  const monthOf = (date: Day) => showDay(date, 'MMMM')
  return [...new Set(dates.map(monthOf))].map(month => ({ month, days: dates.filter(date => monthOf(date) === month) }))
}

/** Name, street and town. In the list of places, what is missing is named. */
export function linesOfPlace({ name, address }: CupboardRecord, isListed = true) {
  const or = (text: string | null | undefined, what: string) => text || (isListed ? `${what} Unavailable` : 'Unavailable')
  const [city, state, zip] = [or(address?.city, 'City'), or(address?.state, 'State'), or(address?.zip, 'Zip')]
  return [or(name, 'Name'), or(address?.street, 'Street'), isListed ? `${city}, ${state} ${zip}` : `${city}, ${state}, ${zip}`]
}
