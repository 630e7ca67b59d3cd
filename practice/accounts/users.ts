import type { UserListRow } from '@/components/accounts/userManagement/userService'
import { found } from '../server/guard'
import type { Council, Role, RoleName, User } from '../council/model'
import { describe, entityOf } from '../council/names'
import { refused } from '../server/ported'
import { positionOf } from '../council/positions'
import { cupboardsOf, girlsOf, troopsOf } from '../council/scope'

/** The roles by the ids that the office's forms use. */
export const userTypes: Record<number, RoleName> = {
  1: 'Council', 2: 'District', 3: 'Service Unit', 4: 'Troop', 5: 'Cupboard', 6: 'Girl', 7: 'Delivery Agent', 8: 'Sales Rep',
}
export const typeOf = (name?: RoleName) => Object.entries(userTypes).find(([, type]) => type === name)?.[0] ?? ''

const unitOf = ({ unit, troop, girl }: Partial<Role>) => unit ?? (troop ?? girl?.troop)?.unit
const districtOf = (role: Partial<Role>) => role.district ?? unitOf(role)?.district ?? role.cupboard?.district

/** The office looks after everybody but administrators, volunteers after those of their own part of the council. */
export function looksAfter(own: Role, other: Partial<Role>) {
  if (own.name === 'Admin') return true
  if (own.name === 'Council') return other.name !== 'Admin'
  return own.unit ? unitOf(other) === own.unit : Boolean(own.district) && districtOf(other) === own.district
}

/** An account is shared by all its roles: who looks after some of them only must leave it alone. */
export const looksAfterAccount = (own: Role, { roles }: User) => roles.every(role => looksAfter(own, role))

export const notYours = refused({ Message: 'This account has roles elsewhere too. Please ask the council to change it.' })

/** Where a user of some type can belong to, as far as who asks has a say there. */
export function placesFor(council: Council, own: Role, type?: RoleName): Partial<Role>[] {
  const districts = own.district ? [own.district] : [...council.districts.values()]
  const places: Partial<Record<RoleName, () => Partial<Role>[]>> = {
    'Council': () => [{}],
    'Sales Rep': () => [{}],
    'District': () => districts.map(district => ({ district })),
    'Service Unit': () => districts.flatMap(({ units }) => units).map(unit => ({ unit })),
    'Troop': () => troopsOf(council, own).map(troop => ({ troop })),
    'Girl': () => girlsOf(council, own).map(girl => ({ girl })),
    'Cupboard': () => cupboardsOf(council, own).map(cupboard => ({ cupboard })),
    'Delivery Agent': () => cupboardsOf(council, own).map(cupboard => ({ cupboard })),
  }
  return ((type && places[type]?.()) || []).filter(place => looksAfter(own, { ...place, name: type }))
}

/** The role that a line of the office's list stands for, if who asks looks after it. */
export function roleBy(council: Council, own: Role, userId: unknown, entityId: unknown): Role {
  const role = council.users.get(Number(userId))?.roles.find(role => entityOf(council, role).id === Number(entityId))
  return found(role && looksAfter(own, role) ? role : undefined)
}

/** The same for several: "12,15" with "1001,1002". */
export function rolesBy(council: Council, own: Role, userIds: unknown, entityIds: unknown): Role[] {
  const entities = String(entityIds).split(',')
  return String(userIds).split(',').map((id, i) => roleBy(council, own, id, entities[i]))
}

export const userRow = (council: Council, role: Role): UserListRow => ({
  id: role.user.id,
  entity_id: entityOf(council, role).id,
  active: role.user.active,
  role: role.name,
  position: positionOf(role),
  description: describe(council, role),
  first_name: role.user.firstName,
  last_name: role.user.lastName,
  username: role.user.username,
  status: role.user.invitation ? 'Not Registered' : 'Registered',
  locked: role.user.locked ?? false,
})

export function rename(council: Council, user: User, username: string) {
  council.usersByName.delete(user.username.toLowerCase())
  council.usersByName.set(username.toLowerCase(), user)
  user.username = username
}

function removeUser(council: Council, user: User) {
  for (const { id } of user.roles) council.roles.delete(id)
  council.users.delete(user.id)
  council.usersByName.delete(user.username.toLowerCase())
}

/** Takes a role from its user. With the last one the account goes, and its invitation is good for nothing. */
export function removeRole(council: Council, role: Role) {
  const { user } = role
  if (user.roles.length === 1) {
    if (user.invitation) user.invitation.used = true
    return removeUser(council, user)
  }
  council.roles.delete(role.id)
  user.roles = user.roles.filter(other => other !== role)
  if (user.role === role) user.role = user.roles[0]
}
