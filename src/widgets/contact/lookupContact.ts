import { LookUp } from '@/forms/LookUp'
import { dataService } from '@/services/requests/dataService'
import type { ContactRecord } from './contactFields'

const find = (email: string) => dataService.get<ContactRecord | null>('troops/contact', { params: { email } })

/** `lookUp` fills a contact with what the council knows of the person under its e-mail address: call it for each address. */
export function lookUpFor(contact: ContactRecord) {
  const known = new LookUp(contact.email ?? '', find, 'Searching for user.  Please wait...')

  const lookUp = (email: string) => known.turnTo(email, (person) => {
    if (!person?.first_name && !person?.last_name) return
    known.fill(contact, allOf(person, ['first_name', 'last_name', 'middle_initial']))
    if (person.phone) known.fill(contact.phone ??= {}, allOf(person.phone, ['work', 'mobile', 'fax']))
    if (person.address) known.fill(contact.address ??= {}, allOf(person.address, ['street', 'suite', 'city', 'zip', 'state']))
  })
  return { lookUp, keep: () => known.keep(), giveUp: (email: string) => known.giveUp(email) }
}

/** What is missing is empty. */
const allOf = <Part extends object, Key extends keyof Part>(part: Part, keys: Key[]) =>
  Object.fromEntries(keys.map(key => [key, part[key] ?? ''])) as Pick<Part, Key>
