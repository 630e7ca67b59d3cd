/*
 * Serves the council's own booths: listing, adding, changing and deleting them, locating an
 * address and taking in a sheet of places. Changes to a stored booth go through boothToEdit, which
 * looks it up and checks the user's right, while fieldsOf turns a request body into booth fields.
 * Troops' own booths lie in the same map, so the routes that read it have to keep them out.
 */
import type { Context } from 'hono'
import type { BoothBody, BoothContact, BoothPlace, BoothRecord } from '@/components/booths/boothTypes'
import { documentEntry } from '../council/documentRecords'
import type { Council, Role } from '../council/model'
import { staff } from '../council/staff'
import { mailReport, newStatus, processUpload } from '../office/uploads/processUpload'
import { acting, found, invalid, mayNot, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { addBooth, checkedPlace, isTaken, mayEdit, removeSlot } from './boothBook'
import { boothImporter } from './boothImporter'
import type { Booth } from './boothRecords'

const root = '/webapi/api/booths'
const keeping = (c: Context<Env>) => acting(c, 'Service Unit', 'District', ...staff)

/** One of the council's booths that the user may change. */
export function boothToEdit(c: Context<Env>, council: Council, id: unknown): Booth {
  const booth = found(council.booths.get(Number(id)))
  // A troop's own booth is refused here even for staff.
  return !booth.troop && mayEdit(keeping(c), booth) ? booth : mayNot()
}

/**
 * The result depends on the asking role: without the right to edit, restricted notes are blanked
 * and a contact's details appear only if its flag allows it. Document ids without a record are
 * left out.
 */
export function boothEntry(council: Council, role: Role, booth: Booth): BoothRecord {
  const { id, store_name, location_information, address, primary_contact, location_contact, notes } = booth
  const editable = mayEdit(role, booth)
  const shown = (entry: BoothContact): BoothContact => {
    const { first_name, last_name } = entry.contact
    if (editable || entry.show_when_scheduling) {
      return { ...entry, contact: { ...entry.contact, full_name: `${first_name} ${last_name}` } }
    }
    // The contact's role and flag stay, so the entry keeps its shape for readers who may not see
    // the person.
    return { ...entry, contact: { first_name: '', last_name: '', email: null, phone_number: '' } }
  }
  return {
    id,
    store_name,
    location_information,
    address,
    editable,
    primary_contact: shown(primary_contact),
    location_contact: location_contact && shown(location_contact),
    reservation_type: booth.type === 'LOTTERY' ? 'LOTTERY' : 'FCFS',
    location_type: booth.premium ? 'PREMIUM' : 'REGULAR',
    status: booth.active ? 'ACTIVE' : 'INACTIVE',
    notes: editable ? notes : { ...notes, restricted: '' },
    documents: booth.documents.flatMap(key => council.documents.get(key) ?? []).map(documentEntry),
    reservation: booth.heldFor,
  }
}

export const routes: Subject = (app, council) => {
  function fieldsOf(body: BoothBody) {
    const { primary_contact, location_contact, notes, documents, reservation } = body
    if (!body.store_name) invalid('Please give the store\'s name.')
    // Any role but DISTRICT is looked up among the units. The id must be known there, and the
    // description comes from the stored holder, not from the body.
    const holders = reservation?.role === 'DISTRICT' ? council.districts : council.units
    const holder = reservation && (holders.get(Number(reservation.id)) ?? invalid('Please choose for whom it is reserved.'))
    return {
      ...checkedPlace(body),
      primary_contact,
      location_contact,
      notes,
      documents,
      type: body.reservation_type,
      premium: body.location_type === 'PREMIUM',
      heldFor: holder && { ...reservation, description: holder.name },
    }
  }

  app.get(`${root}/`, (c) => {
    const role = keeping(c)
    return c.json([...council.booths.values()].filter(({ troop }) => !troop).map(booth => boothEntry(council, role, booth)))
  })

  app.post(`${root}/`, async (c) => {
    const maker = keeping(c)
    return c.json({ id: addBooth(council, { ...fieldsOf(await c.req.json()), maker }).id })
  })

  app.get(`${root}/:id{[0-9]+}`, (c) => {
    const role = acting(c)
    const booth = found(council.booths.get(Number(c.req.param('id'))))
    return c.json(booth.troop ? mayNot() : boothEntry(council, role, booth))
  })

  app.put(`${root}/:id{[0-9]+}`, async (c) => {
    // Arguments are evaluated in order, so rights are checked before the body is read, and a body
    // that fieldsOf refuses changes nothing. The id, slots, maker and active flag stay, as
    // fieldsOf doesn't return them.
    Object.assign(boothToEdit(c, council, c.req.param('id')), fieldsOf(await c.req.json()))
    return c.body(null, 204)
  })

  app.delete(`${root}/:id{[0-9]+}`, (c) => {
    const booth = boothToEdit(c, council, c.req.param('id'))
    // Only confirmed reservations count as taken; others are removed with their slots.
    if (booth.slots.some(isTaken)) refuse('Troops have reserved this booth, so it can\'t be deleted.')
    // removeSlot puts a new array into booth.slots, so this loop still runs over the full old one.
    for (const slot of booth.slots) removeSlot(council, slot)
    council.booths.delete(booth.id)
    return c.body(null, 204)
  })

  // Each function returns just the one field it may change, so the rest of a sent record has no
  // effect.
  const switches: Record<string, (body: BoothRecord) => Partial<Booth>> = {
    'status': ({ status }) => ({ active: status === 'ACTIVE' }),
    'location-type': ({ location_type }) => ({ premium: location_type === 'PREMIUM' }),
    'reservation-type': ({ reservation_type }) => ({ type: reservation_type }),
  }
  for (const [name, change] of Object.entries(switches)) {
    app.patch(`${root}/${name}`, async (c) => {
      const body = await c.req.json<BoothRecord>()
      // The booth's id comes from the body here, not from the path.
      Object.assign(boothToEdit(c, council, body.id), change(body))
      return c.body(null, 204)
    })
  }

  app.post(`${root}/validate`, async (c) => {
    acting(c)
    // Works out the position and sends it back without storing a booth.
    const { latitude, longitude } = checkedPlace(await c.req.json<BoothPlace>()).address
    return c.json({ latitude, longitude })
  })

  app.post(`${root}/locations/upload`, async (c) => {
    const role = keeping(c)
    const { booth_location_data } = await c.req.json<{ booth_location_data: string }>()
    const upload = { query: c.req.query(), file: Buffer.from(booth_location_data, 'base64') }
    const report = processUpload(council, boothImporter(role), newStatus(0), upload)
    // Not awaited, so the 204 doesn't depend on the mail and tells nothing about single lines.
    void mailReport(council, role.user, 'Your upload of booth locations', report)
    return c.body(null, 204)
  })
}
