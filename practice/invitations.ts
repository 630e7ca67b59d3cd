/*
 * Holds the invitations of each council, made on the first request for them. Later calls return
 * the same map, so a `used` mark or an added invitation is still there.
 */
import type { Council, Girl, Person, Role, RoleName } from './model'

export interface Invitation {
  token: string
  person: Person
  role: Partial<Role> & { name: RoleName }
  /** Somebody has registered with it. */
  used?: boolean
}

/**
 * Keyed weakly by council, so a council that is dropped takes its invitations with it.
 */
const all = new WeakMap<Council, Map<string, Invitation>>()

/** The invitations by token. Two wait from the start: "girl" and "volunteer". */
export function invitationsOf(council: Council): Map<string, Invitation> {
  const known = all.get(council)
  if (known) return known
  // The second troop in the map; it must exist and have a girl.
  const troop = [...council.troops.values()][1]!
  const volunteer = { firstName: 'Nadia', lastName: 'Ferreira', email: 'nadia.ferreira@mail.example', phone: '4065550142' }
  const first: Invitation[] = [
    { token: 'girl', person: asPerson(troop.girls[0]!), role: { name: 'Girl', girl: troop.girls[0] } },
    { token: 'volunteer', person: volunteer, role: { name: 'Troop', troop } },
  ]
  const invitations = new Map(first.map(invitation => [invitation.token, invitation]))
  all.set(council, invitations)
  return invitations
}

/**
 * A girl is reached through her caregiver, whose e-mail address and phone are used.
 */
export const asPerson = ({ firstName, lastName, caregiver }: Girl): Person =>
  ({ firstName, lastName, email: caregiver.email, phone: caregiver.phone })
