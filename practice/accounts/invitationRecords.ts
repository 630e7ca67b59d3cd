import type { Council, Girl, Person, Role, RoleName, User } from '../council/model'
import { accounts } from '../council/practiceAccounts'
import type { Records } from '../council/records'

export interface Invitation {
  token: string
  person: Person
  role: Partial<Role> & { name: RoleName }
  /** The account that waits for it. Without one it makes a new account. */
  user?: User
  /** Somebody has registered with it. */
  used?: boolean
}

declare module '../council/model' {
  interface Council {
    /** By token. */
    invitations: Map<string, Invitation>
  }
  interface User {
    /** Waits for its owner; absent once somebody has registered. */
    invitation?: Invitation
  }
}

export const records: Records = { invitations: firstInvitations }

/** Some volunteers and girls have never come. */
export function begin(council: Council) {
  for (const user of [...council.users.values()].slice(accounts.length)) if (user.id % 9 === 0) invite(council, user)
}

/** Two wait from the start: "girl" and "volunteer". */
function firstInvitations(council: Council): Map<string, Invitation> {
  const troop = [...council.troops.values()][1]!
  const volunteer = { firstName: 'Nadia', lastName: 'Ferreira', email: 'nadia.ferreira@mail.example', phone: '4065550142' }
  const first: Invitation[] = [
    { token: 'girl', person: asPerson(troop.girls[0]!), role: { name: 'Girl', girl: troop.girls[0] } },
    { token: 'volunteer', person: volunteer, role: { name: 'Troop', troop } },
  ]
  return new Map(first.map(invitation => [invitation.token, invitation]))
}

/** Lets an account wait for its owner, who completes it with a link. */
export function invite(council: Council, user: User) {
  const invitation: Invitation = {
    token: crypto.randomUUID(),
    user,
    get role() { return user.roles[0]! },
    get person() {
      const { firstName, lastName, email, phone } = user
      return { firstName, lastName, email, phone }
    },
  }
  Object.assign(user, { invitation, password: crypto.randomUUID() })
  council.invitations.set(invitation.token, invitation)
}

export const linkOf = ({ token }: Invitation) => `#/registration?token=${token}`

/** Mails an account's owner the link; who has registered needs none. */
export function remind(council: Council, { email, firstName, invitation }: User) {
  if (!invitation) return
  council.mail.push({
    to: email, subject: 'Welcome to Biscova', text: `Hello ${firstName}, complete your registration here.`, link: linkOf(invitation),
  })
}

/** A girl's account has her name, and the address and phone of her caregiver. */
export const asPerson = ({ firstName, lastName, caregiver }: Girl): Person =>
  ({ firstName, lastName, email: caregiver.email, phone: caregiver.phone })
