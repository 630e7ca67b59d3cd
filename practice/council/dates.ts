import { toDay, type Day } from '@/services/tools/days'
import type { Council } from './model'

/** The day so many days from the council's today. */
export function day(council: Council, distance = 0): Day {
  const date = new Date(council.now())
  date.setDate(date.getDate() + distance)
  return toDay(date)
}
