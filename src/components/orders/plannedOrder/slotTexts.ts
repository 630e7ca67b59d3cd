import { showDay, type Day } from '@/services/tools/days'
import { toMinutes } from '@/services/tools/minutes'
import type { CupboardRecord, PlannedOrderSlot } from './plannedOrderService'

/** "45 Minutes", "1:30 Hour", "2 Hours" */
export function lengthOf({ start_time, end_time }: PlannedOrderSlot) {
  const length = toMinutes(end_time) - toMinutes(start_time)
  const [hours, minutes] = [Math.floor(length / 60), length % 60]
  if (!hours) return `${minutes} Minutes`
  return `${hours}${minutes ? `:${String(minutes).padStart(2, '0')}` : ''} ${hours > 1 ? 'Hours' : 'Hour'}`
}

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
