import { velStandardTime } from '@/filters/time'

/** Times are "HH:mm", so that they compare as texts. Both bounds count. */
export const partsOfDay = [
  { label: 'Morning', icon: 'mug-hot', timeRange: '6 AM - 12 PM', first: '06:00', last: '11:59' },
  { label: 'Afternoon', icon: 'sun', timeRange: '12 PM - 5 PM', first: '12:00', last: '16:59' },
  { label: 'Evening', icon: 'moon', timeRange: '5 PM - 11 PM', first: '17:00', last: '23:00' },
] as const

export type PartOfDay = typeof partsOfDay[number]

/** "17:30" is in the hour "5 PM". */
export const hourOf = (time: string) => velStandardTime(time).replace(/:\d\d/, '')

export const hoursIn = ({ first, last }: PartOfDay, times: string[]) =>
  [...new Set(times.filter(time => time >= first && time <= last).map(hourOf))]
