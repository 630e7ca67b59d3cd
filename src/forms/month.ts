import dayjs from 'dayjs'
import { toDay, type Day } from '@/services/tools/days'

/** The days of the month that `day` lies in, behind one empty place for each weekday before the first. */
export function monthDays(day: Day): (Day | undefined)[] {
  const first = dayjs(day).startOf('month')
  return [
    ...Array<undefined>(first.day()).fill(undefined),
    ...Array.from({ length: first.daysInMonth() }, (_, i) => toDay(first.add(i, 'day').toDate())),
  ]
}

export const addDays = (day: Day, days: number): Day => toDay(dayjs(day).add(days, 'day').toDate())

/** The same day of another month, or that month's last one. */
export const addMonths = (day: Day, months: number): Day => toDay(dayjs(day).add(months, 'month').toDate())

export const isSameMonth = (a: Day, b: Day) => a.slice(0, 7) === b.slice(0, 7)
