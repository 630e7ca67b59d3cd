import type { ContactRecord } from '@/widgets/contact/contactFields'
import { invite, remind } from '../accounts/invitationRecords'
import { addUser } from '../council/addUser'
import type { Council, Person, Role } from '../council/model'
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

export function refuseAccountWithoutAddress(isWanted: boolean | undefined, { email }: Person) {
  if (isWanted && !email) refuse('A user account needs an email address.')
}

/** Makes an account and mails its link, unless the address has one already. */
export function inviteContact(council: Council, person: Person, role: Partial<Role>) {
  if (council.usersByName.has(person.email.toLowerCase())) return
  const user = addUser(council, person.email, person, [role])
  invite(council, user)
  remind(council, user)
}
