/** Minutes after midnight as the clock shows them: 750 → "12:30 PM". */
export function toTimeString(minutes: number) {
  const hour = Math.floor(minutes / 60)
  return `${hour % 12 || 12}:${String(minutes % 60).padStart(2, '0')} ${hour < 12 ? 'AM' : 'PM'}`
}

/** "12:30 PM" or "12:30" → 750. What is no time gives NaN. */
export function toMinutes(time: string) {
  const [, hour, minute, half] = /(\d{1,2}):(\d{2})(?::\d{2})?\s*([ap])?/i.exec(time) ?? []
  const hours = half ? Number(hour) % 12 + (half.toLowerCase() === 'p' ? 12 : 0) : Number(hour)
  return hours * 60 + Number(minute)
}

/** As the server writes a time: 810 → "13:30". */
export const toServerTime = (minutes: number) =>
  [Math.floor(minutes / 60), minutes % 60].map(part => String(part).padStart(2, '0')).join(':')
