/*
 * Handles booths that troops find themselves: a troop sends in a booth with its times, its service
 * unit, district or the council decides on each time, and the council may take a shared booth
 * over. Each time is a slot with one reservation of the owning troop, and the status of that
 * reservation is the state of the request. Slots and reservations must therefore be made and
 * removed together, which request and removeSlot take care of. Access runs through boothOf, also
 * for slots, and the troop hears of decisions and staff changes through tell.
 */
import type { Context } from 'hono'
import type { BoothTime, BoothTimeSlot, TroopSecuredBoothRequest } from '@/components/booths/boothTypes'
import type { Decision, TroopSecuredReviewRow } from '@/components/booths/reviewTroopSecured/reviewTroopSecuredBoothService'
import { showShortSpan } from '@/components/booths/parts/clock'
import { showDay } from '@/services/tools/days'
import { troopsOf } from '../council/scope'
import { isStaff, staff } from '../council/staff'
import { acting, found, invalid, mayNot, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import {
  addBooth, addSlot, checkedPlace, checkedTime, inOrder, isTaken, removeSlot, reserve, tell, timeOf, troopFor,
} from './boothBook'
import type { Booth, Slot } from './boothRecords'

const root = '/webapi/api/troops/booth-requests'

/** Each time of a troop's own booth is that troop's reservation from the start. */
const statusOf = (slot: Slot) => slot.reservations[0]!.status

/**
 * Used both for a new booth and for a change, so it holds just the fields that a form may set. The
 * type and the troop aren't among them: a booth stays virtual or not as it was made.
 */
function fieldsOf(body: TroopSecuredBoothRequest) {
  const { primary_contact, location_contact, booth_sharing: shared } = body
  if (!body.store_name) invalid('Please give the store\'s name.')
  return { ...checkedPlace(body), primary_contact, location_contact, shared, notes: { troop: body.notes, restricted: '' } }
}

function reviewRow(slot: Slot): TroopSecuredReviewRow {
  const { id, store_name, address, troop } = slot.booth
  const status = statusOf(slot)
  // The row stands for a slot, not for a booth: its id is the one that the status route below
  // expects. is_approved has three values: null while PENDING, true for APPROVED and false for the
  // rest. The status is shown as "Approved" for 'APPROVED'.
  return {
    id: slot.id,
    location_id: id,
    service_unit: troop!.unit.name,
    troop: troop!.number,
    store_name,
    address,
    date: showDay(slot.date),
    time: showShortSpan(slot),
    status: status[0] + status.slice(1).toLowerCase(),
    is_approved: status === 'PENDING' ? null : status === 'APPROVED',
  }
}

export const routes: Subject = (app, council) => {
  const mayChange = (c: Context<Env>) => isStaff(acting(c)) || acting(c).name === 'Troop'
  /** Looks after the booths that its troops suggest. */
  const reviewing = (c: Context<Env>) => acting(c, 'Service Unit', 'District', ...staff)

  // Reading is open to other roles, changes are not. The status route lies outside this path on
  // purpose of its rule: service units and districts may decide there, though they can't change a
  // booth or a time here. Hono runs handlers in the order of registration, so this has to stay
  // above the routes.
  app.use(`${root}/*`, (c, next) => (c.req.method === 'GET' || mayChange(c) ? next() : mayNot()))

  // The result of troopFor is dropped, as the call is there for its check of the role. A booth
  // without a troop counts as not found, so the council's own booths, and those it has taken over,
  // can't be reached through these routes.
  function boothOf(c: Context<Env>, id: unknown) {
    const booth = found(council.booths.get(Number(id)))
    troopFor(council, acting(c), found(booth.troop).id)
    return booth
  }

  // Goes through boothOf for the same check, so knowing the id of a slot isn't enough to reach it.
  function slotOf(c: Context<Env>) {
    const slot = found(council.boothSlots.get(Number(c.req.param('id'))))
    boothOf(c, slot.booth.id)
    return slot
  }

  // The status is that of the request, such as PENDING or DENIED, unlike slotEntry in
  // slotRoutes.ts, which tells whether a time is still to be had.
  const slotEntry = (c: Context<Env>, slot: Slot): BoothTimeSlot =>
    ({ id: slot.id, ...timeOf(slot), status: statusOf(slot), editable: mayChange(c) })
  // Makes the slot and its reservation in one go, so that statusOf finds one. Each new time starts
  // as PENDING, also when staff add it.
  const request = (booth: Booth, time: BoothTime) => reserve(council, booth.troop!, addSlot(council, booth, time), 'PENDING')
  const report = ({ booth, date }: Slot, news: string) =>
    tell(council, booth.troop!, 'Your booth request', `${booth.store_name} on ${showDay(date)} ${news}`)

  app.post(root, async (c) => {
    const { troop } = acting(c, 'Troop')
    const body = await c.req.json<TroopSecuredBoothRequest>()
    // The times are checked before the booth is made, and so are the fields, so a mistake in the
    // form leaves no half-finished booth behind.
    const times = (body.timeslots ?? []).map(checkedTime)
    const type = body.is_virtual_booth ? 'VIRTUAL_PICK_UP' : 'TROOP_SECURED'
    const booth = addBooth(council, { ...fieldsOf(body), troop, type })
    for (const time of times) request(booth, time)
    return c.json({ id: booth.id })
  })

  app.get(`${root}/:id{[0-9]+}`, (c) => {
    const booth = boothOf(c, c.req.param('id'))
    const { store_name, location_information, address, primary_contact, location_contact } = booth
    return c.json<TroopSecuredBoothRequest>({
      store_name,
      location_information,
      address,
      primary_contact,
      location_contact,
      troop_desc: booth.troop!.number,
      is_virtual_booth: booth.type === 'VIRTUAL_PICK_UP',
      booth_sharing: !!booth.shared,
      notes: booth.notes.troop,
      editable: mayChange(c),
    })
  })

  app.put(`${root}/:id{[0-9]+}`, async (c) => {
    // boothOf runs first, so the role is checked before the form is read. The booth is changed in
    // place, and its slots see the new values through slot.booth.
    Object.assign(boothOf(c, c.req.param('id')), fieldsOf(await c.req.json()))
    return c.body(null, 204)
  })

  // The council takes the booth over. The troop keeps the times that were approved.
  app.patch(`${root}/`, async (c) => {
    // Narrower than the check for all changes above, which lets troops through as well.
    acting(c, ...staff)
    const booth = boothOf(c, (await c.req.json<{ id: number }>()).id)
    if (!booth.shared) refuse('The troop has not allowed this booth to be shared.')
    // Has to come before the booth loses its troop below, or there would be nobody to tell.
    tell(council, booth.troop!, 'Your booth request', `The council manages ${booth.store_name} from now on.`)
    // Approved times stay with the troop as council reservations. The others lose theirs, both in
    // the slot and in the council's map, and are free for any troop. With one time approved and
    // one pending, the first stays booked and the second is open.
    for (const slot of booth.slots) {
      const reservation = slot.reservations[0]!
      reservation.type = 'COUNCIL_RESERVED'
      if (!isTaken(slot)) council.reservations.delete(slot.reservations.pop()!.id)
    }
    // Without an owner isOffered can show the booth to other troops, and as FCFS it follows the
    // council's windows and limits. It also drops out of the review list, whose rows need a
    // reservation in every slot.
    Object.assign(booth, { troop: undefined, type: 'FCFS' })
    return c.body(null, 204)
  })

  app.get(`${root}/timeslots`, c => c.json(inOrder(boothOf(c, c.req.query('booth_id')).slots).map(slot => slotEntry(c, slot))))
  app.get(`${root}/timeslots/:id`, c => c.json(slotEntry(c, slotOf(c))))

  app.post(`${root}/timeslots`, async (c) => {
    const body = await c.req.json<BoothTime & { booth_id: number }>()
    request(boothOf(c, body.booth_id), checkedTime(body))
    return c.body(null, 204)
  })

  app.put(`${root}/timeslots/:id`, async (c) => {
    const slot = slotOf(c)
    const byStaff = isStaff(acting(c))
    // The status is looked at before anything is written, so a refused change leaves the time as
    // it was.
    if (!byStaff && isTaken(slot)) refuse('Only the council can change a time that was approved.')
    Object.assign(slot, checkedTime(await c.req.json()))
    // A change by staff keeps the status and is reported to the troop. A change by the troop needs
    // a new decision, so even a denied time goes back to PENDING.
    if (byStaff) report(slot, 'has a new time.')
    else slot.reservations[0]!.status = 'PENDING'
    return c.body(null, 204)
  })

  app.delete(`${root}/timeslots/:id`, (c) => {
    const slot = slotOf(c)
    removeSlot(council, slot)
    // The slot is gone from the council by now, but the object still holds the booth and date that
    // the message needs. A troop that deletes its own time gets no message.
    if (isStaff(acting(c))) report(slot, 'was deleted.')
    return c.body(null, 204)
  })

  app.get('/webapi/api/troops/troop-secured-booths', (c) => {
    const troops = new Set(troopsOf(council, reviewing(c)))
    // The council's own booths have no troop, and the set never holds undefined, so they fall out
    // here.
    const booths = [...council.booths.values()].filter(({ troop, type }) => troops.has(troop!) && type !== 'VIRTUAL_DELIVERY')
    // The times are in order within each booth, not across the whole list.
    return c.json(booths.flatMap(({ slots }) => inOrder(slots)).map(reviewRow))
  })

  app.post('/webapi/api/troops/troop-secured-booth/status/:id', async (c) => {
    // Called for its check of the role alone; slotOf then checks the troop that owns the slot.
    reviewing(c)
    const slot = slotOf(c)
    const { is_approved, reason } = await c.req.json<Decision>()
    // The reason is read only for a denial, so an approval may come without one.
    if (!is_approved && !reason.trim()) invalid('Please give a reason.')
    slot.reservations[0]!.status = is_approved ? 'APPROVED' : 'DENIED'
    report(slot, is_approved ? 'was approved.' : `was denied: ${reason}`)
    return c.body(null, 204)
  })
}
