import type { EditHistoryEntry } from '@/widgets/search/velSearchService'
import type { Council, User } from './model'
import type { Records } from './records'

type Kind = 'order' | 'tracked' | 'recognition'

declare module './model' {
  interface Council { edits: Map<string, EditHistoryEntry[]> }
}

export const records: Records = { edits: () => new Map() }

/** Who saved something and when, the newest first. A tracked cookie share is known by its troop. */
export function editsOf({ edits }: Council, kind: Kind, id: number): EditHistoryEntry[] {
  const key = `${kind} ${id}`
  if (!edits.has(key)) edits.set(key, [])
  return edits.get(key)!
}

/** To be called by whatever saves an order. */
export function noteEdit(council: Council, kind: Kind, id: number, { firstName, lastName }: User) {
  editsOf(council, kind, id).unshift({ user_name: `${firstName} ${lastName}`, timestamp: council.now().toISOString() })
}
