import { waitFor } from '@/services/requests/act'
import { dataService } from '@/services/requests/dataService'
import type { ContactRecord } from './contactFields'

/** Fills a contact with what the council knows of the person under its e-mail address, if it knows anybody. */
export async function lookupContact(contact: ContactRecord) {
  const { email } = contact
  // A form may hold two contacts, and each is looked up whatever is asked for besides.
  await waitFor(async () => {
    // Should the look-up fail, the person is typed in.
    const person = await dataService.get<ContactRecord | null>('troops/contact', { params: { email } }).catch(() => null)
    if (contact.email !== email || (!person?.first_name && !person?.last_name)) return
    copy(person, contact, ['first_name', 'last_name', 'middle_initial'])
    if (person.phone) copy(person.phone, contact.phone ??= {}, ['work', 'mobile', 'fax'])
    if (person.address) copy(person.address, contact.address ??= {}, ['street', 'suite', 'city', 'zip', 'state'])
  }, { text: 'Searching for user.  Please wait...' })
}

function copy<Part extends object, Key extends keyof Part>(from: Pick<Part, Key>, to: Part, keys: Key[]) {
  for (const key of keys) to[key] = from[key] ?? '' as Part[Key]
}
