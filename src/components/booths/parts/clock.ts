import { showClock, velStandardTime } from '@/filters/time'
import { dayAsSent, showDay } from '@/services/tools/days'
import { toMinutes, toServerTime } from '@/services/tools/minutes'

/** A time as the user chooses it: "01:30" or just "1" of a twelve-hour clock, and the half of the day. */
export interface ClockTime { time: string | null, period: 'AM' | 'PM' | null }

export const noTime = (period: ClockTime['period'] = 'AM'): ClockTime => ({ time: null, period })

/** "13:30" → 01:30 PM */
export function toClock(time: string | null | undefined): ClockTime {
  const period = velStandardTime(time, 'periods') as ClockTime['period']
  return period ? { time: velStandardTime(time, 'noPeriods'), period } : noTime()
}

/** 01:30 PM → "13:30". Nothing while a part is missing. */
export function fromClock({ time, period }: ClockTime): string | undefined {
  if (!time || !period) return
  const [hour, minutes = '00'] = time.split(':')
  return `${twoDigits(Number(hour) % 12 + (period === 'PM' ? 12 : 0))}:${minutes}`
}

type Span = { start_time: string, end_time: string }

/** "09:00 AM - 01:00 PM" */
export const showSpan = ({ start_time, end_time }: Span) => `${showClock(start_time)} - ${showClock(end_time)}`
/** "9:00 AM - 1:00 PM" */
export const showShortSpan = ({ start_time, end_time }: Span) => `${velStandardTime(start_time)} - ${velStandardTime(end_time)}`

/** The council's own day and time, as they were sent: the device's clock may skip that very hour. */
export const showStamp = (stamp: string, dayFormat: string) =>
  ({ day: showDay(dayAsSent(stamp), dayFormat), time: showClock(toServerTime(toMinutes(stamp) || 0)) })

const twoDigits = (number: number) => String(number).padStart(2, '0')

const hours = Array.from({ length: 12 }, (_, i) => i + 1)
const itemOf = (time: string) => ({ code: time, value: time })

/** A stored time that the list lacks stays in view until another one is chosen. */
export const withStored = (times: { code: string, value: string }[], code?: string | null, value = code) =>
  (!code || times.some(time => time.code === code) ? times : [{ code, value: value || code }, ...times])

export const wholeHours = hours.map(hour => itemOf(`${twoDigits(hour)}:00`))
export const halfHours = hours.flatMap(hour => ['00', '30'].map(minutes => itemOf(`${twoDigits(hour)}:${minutes}`)))
export const bareHours = hours.map(hour => ({ code: String(hour), value: `${hour}:00` }))
