import type { ContactRecord } from '@/widgets/contact/contactFields'
import { asPerson, invite, remind } from '../accounts/invitationRecords'
import { addRole, addUser } from '../council/addUser'
import type { Council, Girl, Person, Role, Troop } from '../council/model'
import { girlName } from '../council/names'
import { isSameAddress } from '../girlOrders/customers'
import { refuse } from '../server/guard'

export const contactEntry = (person?: Person): ContactRecord | null => (person
  ? {
      first_name: person.firstName,
      last_name: person.lastName,
      email: person.email,
      address: person.address ?? null,
      phone: { work: person.phone, fax: person.fax ?? '', mobile: person.mobile ?? '' },
    }
  : null)

export const sentPerson = (contact?: ContactRecord | null): Person => ({
  firstName: contact?.first_name ?? '',
  lastName: contact?.last_name ?? '',
  email: contact?.email ?? '',
  phone: contact?.phone?.work ?? '',
  fax: contact?.phone?.fax ?? '',
  mobile: contact?.phone?.mobile ?? '',
  address: (contact?.address ?? undefined) as Person['address'],
})

export function refuseWithoutAddress({ email }: Person) {
  if (!email) refuse('A user account needs an email address.')
}

/** Volunteers sign in with their e-mail address, so two of them need two. */
export function refuseSharedAddress(council: Council, people: Person[]) {
  for (const person of people) {
    refuseWithoutAddress(person)
    const known = council.usersByName.get(person.email.toLowerCase())
    const [owner, other] = [known ?? people.find(({ email }) => isSameAddress(email, person.email))!, person].map(girlName)
    if (owner !== other) refuse(`${owner} signs in with ${person.email}. ${other} needs another email address for a user account.`)
  }
}

/** Makes an account that waits for its owner, and mails its link. */
function inviteAs(council: Council, username: string, person: Person, role: Partial<Role>) {
  const user = addUser(council, username, person, [role])
  invite(council, user)
  remind(council, user)
}

/** A troop's contact. Who has an account already acts for this troop too. */
export function inviteVolunteer(council: Council, person: Person, troop: Troop) {
  const known = council.usersByName.get(person.email.toLowerCase())
  if (!known) inviteAs(council, person.email, person, { name: 'Troop', troop })
  else if (!known.roles.some(role => role.troop === troop)) addRole(council, known, { name: 'Troop', troop })
}

/** Sisters have one address. So her account goes by a name that nobody else can have, until she chooses her own. */
export const inviteGirl = (council: Council, girl: Girl) =>
  inviteAs(council, `${girlName(girl)} ${girl.id}`, asPerson(girl), { name: 'Girl', girl })
