import type { CascadeResult } from './assignEntitiesService'

const phrases = {
  assigned: 'assigned',
  alreadyAssigned: 'already assigned',
  skippedForCommittedOrders: 'skipped because of committed orders',
}

/** "2 troops were assigned, 1 troop was already assigned and 1 troop was skipped because of committed orders" */
export function cascadeText(result: CascadeResult | null): string {
  const parts = Object.entries(phrases).flatMap(([key, phrase]) => {
    const count = result?.[key as keyof CascadeResult] ?? 0
    return count > 0 ? [`${count} ${count === 1 ? 'troop was' : 'troops were'} ${phrase}`] : []
  })
  const last = parts.pop()
  if (!last) return 'No troops were assigned.'
  return parts.length ? `${parts.join(', ')} and ${last}` : last
}
