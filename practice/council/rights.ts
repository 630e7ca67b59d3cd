/*
 * Decides whether a role holds a right. A decision on the role itself comes first; without one,
 * the council's `roleRights` for the role's name count. They are read at each call, so a change
 * there shows at once.
 */
import type { Role, RoleName } from './model'

export const everything = [
  'has_girl_order_permission', 'has_girl_directship_permission', 'has_permission_create_recognition_order',
  'has_permission_submit_order', 'has_permission_unsubmit_order', 'has_permission_approve_order',
  'has_permission_submit_recognition_order', 'has_permission_unsubmit_recognition_order',
] as const
export type Right = typeof everything[number]

/** What a council begins with. */
export const usualRights: Record<RoleName, readonly Right[]> = {
  'Girl': ['has_girl_order_permission', 'has_girl_directship_permission'],
  'Troop': [
    'has_girl_order_permission', 'has_girl_directship_permission', 'has_permission_create_recognition_order',
    'has_permission_submit_order', 'has_permission_submit_recognition_order',
  ],
  'Service Unit': everything,
  'District': everything,
  'Cupboard': ['has_permission_submit_order', 'has_permission_approve_order'],
  'Delivery Agent': ['has_permission_submit_order'],
  'Council': everything,
  'Sales Rep': [],
  'Admin': everything,
}

/** What a role may do in general; the rest depends on the record. */
export function may(role: Role | undefined, right: Right) {
  // Missing permissions count as 'Inherit', and without a role the answer is then false. 'Grant'
  // gives a right even if the council's list lacks it; any other decision denies it.
  const { [right]: decided = 'Inherit' } = role?.permissions ?? {}
  return decided === 'Inherit' ? Boolean(role && role.user.council.roleRights[role.name].includes(right)) : decided === 'Grant'
}
