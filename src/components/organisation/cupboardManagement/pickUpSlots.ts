import { fromDay, type Day } from '@/services/tools/days'

/** Minutes after midnight. */
export interface Span { start: number, end: number }

/** Why these hours can't be added, if they can't. */
export function objectionTo(day: Day, { start, end }: Span, now = new Date()) {
  if (!day) return 'You must enter a date to add a cupboard time.'
  if (!(start < end)) return 'The start time must be less than the end time.'
  if (fromDay(day).setMinutes(start) < now.getTime()) return 'You cannot enter a date in the past.'
}

/** Whole hours from the start on, and what is left. */
export const cutIntoSlots = ({ start, end }: Span): Span[] =>
  Array.from({ length: Math.ceil((end - start) / 60) }, (_, hour) => start + hour * 60)
    .map(slotStart => ({ start: slotStart, end: Math.min(end, slotStart + 60) }))
