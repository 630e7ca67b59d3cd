import type { Council, Role } from '../council/model'
import type { Records } from '../council/records'

/** The groups by their values, each with the key under which its organisations are posted and their users' role. */
export const mailGroups = [
  { value: 0, text: 'Council', key: '', role: 'Council' },
  { value: 1, text: 'Districts', key: 'districts', role: 'District' },
  { value: 2, text: 'Service Units', key: 'serviceUnits', role: 'Service Unit' },
  { value: 3, text: 'Troops', key: 'troops', role: 'Troop' },
  { value: 5, text: 'Cupboards', key: 'cupboards', role: 'Cupboard' },
]

export interface BulkEmail {
  id: number
  subject: string
  body: string
  group: typeof mailGroups[number]
  ids: number[]
  /** Also for the users of what stands below the chosen organisations. */
  below: boolean
  sent?: Date
}

declare module '../council/model' {
  interface Council { bulkEmails: Map<number, BulkEmail> }
}

export const records: Records = {
  bulkEmails: council => new Map([
    { id: 401, subject: 'The sale opens on Friday', body: '<p>Order cards are at your service unit.</p>', sent: council.now() },
    { id: 402, subject: 'Last call for deposits', body: '<p>Please pay in by <b>Monday</b>.</p>' },
  ].map(email => [email.id, { ...email, group: mailGroups[0]!, ids: [], below: true }])),
}

/** The ids of a role's own organisation and of those above it, by group. */
function lineOf({ district, unit, troop, cupboard }: Role): Record<string, number | undefined> {
  const ownUnit = unit ?? troop?.unit
  return { districts: (district ?? ownUnit?.district)?.id, serviceUnits: ownUnit?.id, troops: troop?.id, cupboards: cupboard?.id }
}

/** The addresses that a mail goes to. Girls get none. */
export function recipientsOf(council: Council, { group, ids, below }: BulkEmail) {
  const isMeant = (role: Role) => !group.key || ids.includes(lineOf(role)[group.key]!)
  const roles = [...council.roles.values()].filter(role => role.user.active && (below ? !role.girl : role.name === group.role))
  return new Set(roles.filter(isMeant).map(role => role.user.email))
}
