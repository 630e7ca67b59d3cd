import { dataService } from '@/services/requests/dataService'
import type { PortedFormResult } from '@/services/requests/formResult'
import { path } from '@/services/requests/path'
import type { EntityFilterSelection } from '@/widgets/pickers/EntityFilterController'

/** A role of a user: who has several is listed once for each. */
export interface UserListRow {
  id: number
  /** What the role is tied to: a troop, a girl, the council. */
  entity_id: number
  active: boolean
  role: string
  position: string
  description: string
  first_name: string
  last_name: string
  username: string
  status: string
  locked: boolean
}

export interface UserOptions {
  /** Bits: 1 for the rights of all, 2 for the users themselves. */
  Permission: number | string
  HasDistricts: boolean
}

/** The roles that an action is for: one, or several joined by commas. */
export interface UserIds { userIds: number | string, entityIds: number | string }

export interface ListEntry { Value: string | number, Text: string }

/** What a user of some type can belong to, and the positions there. */
export interface EntityLists { EntityLabel: string, Entities: ListEntry[], Troops: ListEntry[], Roles: ListEntry[] }

/** Some actions answer a form result only when they refuse; whatever else they answer, they are done. */
async function unlessRefused(request: Promise<unknown>) {
  const answer = await request
  const isResult = (answer as Partial<PortedFormResult> | null)?.StatusCode !== undefined
  return isResult || (typeof answer === 'string' && answer) ? answer : true
}

const post = (url: string, data?: unknown) => dataService.post(url, data)
const form = (fields: object) => new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, String(value)]))

export const userService = {
  getUsers: (selection: EntityFilterSelection) =>
    dataService.post<UserListRow[]>('users/getusers', selection, { repeatable: true }),
  getUserOptions: () => dataService.get<UserOptions>('/ported/user/getUserOptions'),

  deleteUser: (data: UserIds) => post('/ported/user/delete', data),
  toggleActiveState: ({ id, entity_id }: UserListRow) =>
    unlessRefused(post(path`/ported/user/setUseractivationstate?id=${id}&entityId=${entity_id}`)),
  unlockAccount: ({ id }: UserListRow) => unlessRefused(post(path`/ported/user/unlockaccount?id=${id}`)),
  markUsersAsRegistered: ({ userIds, entityIds }: UserIds) =>
    unlessRefused(post(path`/ported/user/markSelectedUsersAsRegistered?ids=${userIds}&entityIds=${entityIds}`)),
  sendRegistrationNotificationToSelectedUsers: (data: UserIds) =>
    unlessRefused(post('/ported/user/SendRegistrationNotificationToSelectedUsers', data)),
  resetPermissions: () => unlessRefused(post('/ported/user/ResetPermissions')),

  getEntitiesForUserType: (type: string) => dataService.get<EntityLists>(path`/ported/User/GetEntitiesForUserType/${type}`),
  getEntitiesForTroop: (type: string, troopId: string) =>
    dataService.get<EntityLists>(path`/ported/User/GetEntitiesForUserTypeByTroopId/?id=${type}&troopId=${troopId}`),
  addRole: (role: Record<'emailAddress' | 'username' | 'entityId' | 'userTypeId' | 'positionId', string>) =>
    unlessRefused(post('/ported/user/addrole', form(role))),
  /** `page` is the form of the rights, as it would be sent. */
  updatePermissions: (url: string, { userIds, entityIds }: UserIds, page: URLSearchParams) =>
    dataService.post(url, form({ id: userIds, entityId: entityIds, formData: page }), { params: { _v: dataService.version() } }),
}
