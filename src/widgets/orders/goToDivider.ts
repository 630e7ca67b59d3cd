import { state } from '@/app/state'
import type { Id } from '@/services/vocabulary/id'

/** Opens the division of booth sales that has made an order. Without a reservation it has split all that the troop has sold. */
export function goToDivider({ troopId, reservationId, isVirtual }: { troopId?: Id, reservationId?: Id | null, isVirtual?: boolean }) {
  if (isVirtual) return state.go('tovrinVirtualBoothDivider', { troopId, reservationId })
  return state.go('tovrinBoothDivider', reservationId ? { troopId, reservationId } : { troopId, isTotalDistribution: true })
}
