/*
 * Serves two views of the councils. Administrators get a register of them all under
 * `/ported/council`, which `keepRegister` runs with the callbacks given here. Staff read and
 * change their own council through `/webapi/api/council`. Both work on the same objects in
 * `council.councils`, so a change made in one shows in the other.
 */
import { html } from 'hono/html'
import type { CouncilRecord } from '@/components/organisation/councilManagement/councilService'
import { timeZones } from '../council/data/placeNames'
import { staff } from '../council/staff'
import { acting, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import { contactEntry, sentPerson } from './contacts'
import {
  addressFields, faults, fields, isTrue, personFields, postedAddress, postedPerson, section, yesOrNoField,
} from './formParts'
import type { CouncilEntry } from './organisationRecords'
import { keepRegister } from './register'

/** The administrators' list of councils, and the council's own information. */
export const routes: Subject = (app, council) => {
  // Looked up once, when the routes are set up, so this council must be in the map by then. The
  // handlers below change this object in place and never replace it.
  const own = council.councils.get(council.id)!

  // Hono runs handlers in the order of their registration, so this check must stand before
  // `keepRegister` to cover its routes. The `/webapi` routes lie outside the pattern and do their
  // own check.
  app.use('/ported/council/*', async (c, next) => {
    acting(c, 'Admin')
    await next()
  })

  keepRegister<CouncilEntry>(app, council, {
    entity: 'council',
    alias: 'council',
    title: 'Council',
    all: council.councils,
    row: ({ id, name, abbreviation, contact }) => ({
      CouncilID: id,
      CouncilDesc: name,
      Abbreviation: abbreviation,
      FirstName: contact.firstName,
      LastName: contact.lastName,
      City: contact.address?.city,
      State: contact.address?.state,
      Email: contact.email,
    }),
    content: entry => html`
      ${fields(
        { id: 'Name', label: 'Council Name', value: entry?.name, required: true },
        { id: 'Abbreviation', label: 'Abbreviation', value: entry?.abbreviation },
        yesOrNoField('Active', 'Active', !entry?.inactive),
        yesOrNoField('CreditCardKeysVerified', 'Credit Card Keys Verified', entry?.hasCardKeys, 'CreditCardVerifiedField'),
      )}
      ${section('Contact', ...personFields(entry?.contact), ...addressFields(entry?.contact.address))}`,
    reasons: ({ Abbreviation = '' }) =>
      faults({ Abbreviation: Abbreviation.length > 5 && 'An abbreviation has five letters at most.' }),
    make: (id, form) => ({ id, name: '', abbreviation: '', website: '', hasCardKeys: false, contact: postedPerson(form) }),
    // The form knows only names, email and phone of a person. Spreading the old contact first
    // keeps what it doesn't ask for, such as fax and mobile.
    fill: (entry, form) => Object.assign(entry, {
      abbreviation: form.Abbreviation,
      inactive: !isTrue(form.Active),
      hasCardKeys: isTrue(form.CreditCardKeysVerified),
      contact: { ...entry.contact, ...postedPerson(form), address: postedAddress(form) },
    }),
    // Holds back each council whose id is not above the own one: with an own id of 3, councils 1
    // to 3 stay and 4 may go. The own council is among them, and `own` relies on that.
    obstacle: ({ id, name }) => id <= council.id && `${name} has users, and can't be deleted.`,
    deletionAnswer: true,
    activation: { action: 'toggleactivestate' },
  })

  app.get('/webapi/api/council', (c) => {
    acting(c, ...staff)
    const { id, name, abbreviation, website, contact } = own
    // The council keeps the zone's text, while the record wants its value. A text that isn't in
    // the list gives undefined, and the JSON then lacks the field.
    const time_zone_id = timeZones.find(zone => zone.text === council.timeZone)?.value
    return c.json<CouncilRecord>({
      id,
      name,
      abbreviation,
      website,
      time_zone_id,
      contact: { ...contactEntry(contact), required: true },
    })
  })

  app.put('/webapi/api/council', async (c) => {
    acting(c, ...staff)
    const { name, website, contact } = await c.req.json<CouncilRecord>()
    // The own council is left out by identity, so saving with an unchanged name passes. Names must
    // match exactly, capitals included.
    const isTaken = [...council.councils.values()].some(other => other !== own && other.name === name)
    if (isTaken) refuse(`There is a council named ${name} already.`)
    Object.assign(own, { name, website, contact: sentPerson(contact) })
    return c.body(null, 204)
  })
}
