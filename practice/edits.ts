import type { EditHistoryEntry } from '@/services/velSearchService'
import type { Council, User } from './model'

type Kind = 'order' | 'tracked' | 'recognition'

const histories = new WeakMap<Council, Map<string, EditHistoryEntry[]>>()

/** Who saved something and when, the newest first. A tracked cookie share is known by its troop. */
export function editsOf(council: Council, kind: Kind, id: number): EditHistoryEntry[] {
  const all = histories.get(council) ?? new Map<string, EditHistoryEntry[]>()
  histories.set(council, all)
  const key = `${kind} ${id}`
  if (!all.has(key)) all.set(key, [])
  return all.get(key)!
}

/** To be called by whatever saves an order. */
export function noteEdit(council: Council, kind: Kind, id: number, { firstName, lastName }: User) {
  editsOf(council, kind, id).unshift({ user_name: `${firstName} ${lastName}`, timestamp: council.now().toISOString() })
}
