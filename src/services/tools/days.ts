import dayjs from 'dayjs'

/**
 * A day is the text "YYYY-MM-DD" and belongs to the place where it is read: it is never taken as midnight in UTC,
 * which would be the day before in America.
 */
export type Day = string

export const toDay = (date: Date): Day => dayjs(date).format('YYYY-MM-DD')
export const today = (): Day => toDay(new Date())

/** The local day on which a moment falls; no moment gives an empty text. */
export function dayAt(moment: string | number | Date | null | undefined): Day {
  const date = dayjs(moment || null)
  return date.isValid() ? toDay(date.toDate()) : ''
}

/** The local midnight with which a day begins; a time after the day is passed over. */
export const fromDay = (day: Day): Date => dayjs(day.slice(0, 10)).toDate()

/** "2026-02-06" → "02/06/2026"; no day gives an empty text. */
export function showDay(day: Day | null | undefined, format = 'MM/DD/YYYY') {
  const date = dayjs(day?.slice(0, 10) || null)
  return date.isValid() ? date.format(format) : ''
}
