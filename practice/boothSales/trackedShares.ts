/*
 * Adds up a girl's tracked donations from three sources: initial and other are stored by troop,
 * while the booth part is summed anew from the divisions at each call.
 */
import type { TrackedQuantity } from '@/components/boothSales/cookieShares/tracked/trackedService'
import type { Council, Girl, Troop } from '../council/model'
import type { TrackedShare } from './boothSaleRecords'
import { trackedAtBooths } from './divisions'

export function trackedShareOf({ trackedShares }: Council, { id }: Troop): TrackedShare {
  // Stored on first request, so changes to the returned record last. trackedOf reads without
  // making one.
  if (!trackedShares.has(id)) trackedShares.set(id, { recipients: [], girls: {} })
  return trackedShares.get(id)!
}

/** The tracked donations that count for a girl. */
export function trackedOf(council: Council, girl: Girl): TrackedQuantity {
  const { initial = 0, other = 0 } = council.trackedShares.get(girl.troop.id)?.girls[girl.id] ?? {}
  return { initial, booth: trackedAtBooths(council, girl), other }
}

export const countTracked = (council: Council, girls: Girl[]) => girls
  .map(girl => trackedOf(council, girl))
  .reduce((sum, { initial, booth, other }) => sum + initial + booth + other, 0)
