import type { Context } from 'hono'
import { html } from 'hono/html'
import { showDay, type Day } from '@/services/tools/days'
import { states, townCalled, type Address } from '../council/data/placeNames'
import type { Person } from '../council/model'
import { faults, optionsOf, readUsDay, type Posted } from '../office/officeForms'
import { formField, type Field, type Markup } from '../server/ported'

export { faults, type Posted }

export const readPosted = async (c: Context): Promise<Posted> =>
  Object.fromEntries([...new URLSearchParams(await c.req.text())].map(([name, value]) => [name, value.trim()]))

export const isTrue = (text?: string) => text?.toLowerCase() === 'true'
export const flagText = (flag?: boolean) => (flag ? 'True' : 'False')
export const dayText = (day?: Day) => showDay(day, 'M/D/YYYY')

export const postedDay = (text?: string): Day => readUsDay(text) ?? ''

/** A choice that may be left empty. */
export const optionsOrNone = (records: Iterable<{ id: number, name: string }>) =>
  [{ value: '', text: '' }, ...optionsOf(records)]

/** Fields side by side. What is no description of a field stands there as it is. */
export const fields = (...parts: (Field | Markup)[]) =>
  html`<div class="fields">${parts.map(part => ('id' in part ? formField(part) : part))}</div>`

export const section = (title: string, ...parts: (Field | Markup)[]) => html`<h4>${title}</h4>${fields(...parts)}`

export const hiddenField = (id: string, value: Field['value']) => formField({ id, value, hidden: true })

/** A value that the app makes a yes and no of, in the element beside it. */
export const yesOrNoField = (id: string, label: string, value: boolean | undefined, holder = `${id}Field`) => html`
  <div class="field"><label for="${id}">${label}</label>${hiddenField(id, flagText(value))}<div id="${holder}"></div></div>`

/** A form that fills a screen: it has no title of its own, and no Cancel. */
export const screenForm = (alias: string, action: string, content: Markup | Markup[]) => html`
  <form action="${action}" method="post">
    <div id="msgbox"></div>
    ${content}
    <div class="buttons"><button class="btn btn-primary" data-click="${alias}.save()">Save</button></div>
  </form>`

export const personFields = (person?: Person): Field[] => [
  { id: 'FirstName', label: 'First Name', value: person?.firstName },
  { id: 'LastName', label: 'Last Name', value: person?.lastName },
  { id: 'Email', label: 'Email', value: person?.email },
  { id: 'Phone', label: 'Phone', value: person?.phone, mark: 'phone-us' },
]

export const addressFields = (address?: Partial<Address>): Field[] => [
  { id: 'Street', label: 'Street', value: address?.street },
  { id: 'City', label: 'City', value: address?.city },
  { id: 'State', label: 'State', value: address?.state ?? 'MT', options: states },
  { id: 'Zip', label: 'Zip', value: address?.zip, mark: 'zip' },
]

export const postedPerson = ({ FirstName = '', LastName = '', Email = '', Phone = '' }: Posted): Person =>
  ({ firstName: FirstName, lastName: LastName, email: Email, phone: Phone })

/** On the map it stays where it was; a new one lies in the middle of its town. */
export function postedAddress({ Street = '', City = '', State = '', Zip = '' }: Posted, before?: Partial<Address>): Address {
  const { latitude, longitude } = townCalled(City)
  return { latitude, longitude, ...before, street: Street, city: City, state: State, zip: Zip }
}

export const contactReasons = ({ Email, Phone, Zip }: Posted) => faults({
  Email: Email && !/^\S+@\S+\.\S+$/.test(Email) && 'The email address is not valid.',
  Phone: Phone && !/^\d{10}$/.test(Phone) && 'A phone number has ten digits.',
  Zip: Zip && !/^\d{5}$/.test(Zip) && 'A zip code has five digits.',
})

/** A person as the lists name one. */
export const listContact = (person?: Person) =>
  (person ? { FirstName: person.firstName, LastName: person.lastName, Email: person.email } : null)
