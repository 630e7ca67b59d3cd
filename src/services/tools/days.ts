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

/** Whether a moment falls on these days or between them; either may be open. */
export function fallsBetween(moment: string | null | undefined, from?: Day | null, to?: Day | null) {
  const day = dayAt(moment)
  return !!day && (!from || day >= from) && (!to || day <= to)
}

/** The local midnight with which a day begins; a time after the day is passed over. */
export const fromDay = (day: Day): Date => dayjs(day.slice(0, 10)).toDate()

/** The day that a time stamp names, whatever its zone: for times that are the council's own. */
export const dayAsSent = (stamp?: string | null): Day => /^\d{4}-\d\d-\d\d/.exec(stamp ?? '')?.[0] ?? dayAt(stamp)

/** "2026-02-06" → "02/06/2026", and a moment as the local day on which it falls; no day gives an empty text. */
export function showDay(day: Day | null | undefined, format = 'MM/DD/YYYY') {
  const date = dayjs(day || null)
  return date.isValid() ? date.format(format) : ''
}
