import dayjs from 'dayjs'
import type { Day } from '@/services/tools/days'
import type { BoothTimeSlotRule } from '../boothTypes'

export const weekdays = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday']

export const durations = Array.from({ length: 12 }, (_, i) => String(30 * (i + 1))).map(code => ({ code, value: code }))

/** Whole numbers above 0, split by commas. */
export const dayNumbers = /^0*[1-9]\d*(\s*,\s*0*[1-9]\d*)*$/

/** The names of the months from the one of the first day to the one of the last. */
export function monthsBetween(first: Day, last: Day): string[] {
  const [start, end] = [first, last].map(day => dayjs(day.slice(0, 10)).startOf('month'))
  return Array.from({ length: end!.diff(start, 'month') + 1 }, (_, i) => start!.add(i, 'month').format('MMMM'))
}

/** The key of the text for the first thing that a rule lacks. */
export function faultOf({ months, days, dates, start_time, end_time, duration }: BoothTimeSlotRule) {
  if (!months.length) return 'monthRequired'
  if (days.length && dates) return 'noBothDayDates'
  if (!days.length && !dates) return 'dayDatesRequired'
  if (!start_time) return 'startTimeRequired'
  if (!end_time) return 'endTimeRequired'
  if (!duration) return 'durationRequired'
}
