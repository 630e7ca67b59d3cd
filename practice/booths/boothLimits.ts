import type { BoothWindow } from '@/components/booths/boothTypes'
import type { Council, Troop } from '../council/model'
import { isConfirmed, reservationsOf } from './boothBook'
import type { Slot } from './boothRecords'

export const isOpen = (council: Council, { start_timestamp, end_timestamp }: BoothWindow) =>
  new Date(start_timestamp) < council.now() && council.now() < new Date(end_timestamp)

/** The limits of the first-come windows add up. */
export function fcfsLimit({ boothWindows: { fcfs } }: Council) {
  const sum = (key: 'premium_wins' | 'total_wins') => fcfs.reduce((all, window) => all + (window[key] ?? 0), 0)
  return { premium_wins: sum('premium_wins'), total_wins: sum('total_wins') }
}

/** Whether a troop may have this slot beside those of its kind that it has. A limit of 0 is none. */
export function hasRoom(council: Council, troop: Troop, { booth }: Slot) {
  const limit = booth.type === 'LOTTERY' ? council.boothWindows.lottery : fcfsLimit(council)
  const held = reservationsOf(council, troop).filter(isConfirmed).filter(({ type }) => type === booth.type)
  const premium = held.filter(({ slot }) => slot.booth.premium)
  return held.length < (limit?.total_wins || Infinity)
    && (!booth.premium || premium.length < (limit?.premium_wins || Infinity))
}
