import type { TransferKind } from '@/services/session/sessionService'
import { codes } from '@/services/vocabulary/codes'

/**
 * How a side of a transfer begins for a role:
 * - own: its own troop or cupboard, and no other
 * - girls: the girls of its own troop
 * - unit: what there is in its own service unit
 * - units: the service units to begin with
 * - all: the service units, and at once what stands below them
 * - none: nothing until something is searched
 */
export type Start = 'own' | 'girls' | 'unit' | 'units' | 'all' | 'none'

/** Of two parties that are free to choose, one has to be the role's own, or of its own service unit. */
type Tie = 'own' | 'unit'

/** How the giver begins, how the receiver begins, and what ties them to the role. */
type Rule = `${Start} ${Start}` | `${Start} ${Start} ${Tie}`

const table: Record<Uppercase<TransferKind>, Rule[]> = {
  //     cupboard         troop              service unit        anybody else
  G2G: ['units units', 'girls girls', 'unit unit', 'units units'],
  C2C: ['all all own', 'none none', 'unit unit', 'all all'],
  T2C: ['all own', 'none none', 'unit unit', 'units all'],
  T2T: ['units units', 'units units own', 'units units unit', 'units units'],
  C2T: ['own all', 'none none', 'unit unit', 'all units'],
  G2T: ['units units', 'girls own', 'unit unit', 'units units'],
  T2G: ['units units', 'own girls', 'unit unit', 'units units'],
}

const columns: Record<string, number> = {
  [codes.USER_ROLE_CUPBOARD]: 0,
  [codes.USER_ROLE_DELIVERY_AGENT]: 0,
  [codes.USER_ROLE_TROOP]: 1,
  [codes.USER_ROLE_SERVICE_UNIT]: 2,
}

export function transferRules(type: string, role = '') {
  const column = columns[role.toUpperCase()] ?? 3
  const rules: Partial<Record<string, Rule[]>> = table
  const [from, to, tie] = (rules[type]?.[column] ?? 'units units').split(' ') as [Start, Start, Tie?]
  return { from, to, tie, isCupboard: column === 0 }
}
