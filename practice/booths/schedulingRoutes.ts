/*
 * Lets a troop, or someone who looks after it, search for council booths, see their free dates and
 * times, and reserve them. Everything rests on freeSlots, which joins the rules for the booth with
 * those for each slot. The search, the availability routes and the booking itself all go through
 * it, so a slot that isn't offered can't be reserved by its id either. Whether the reservation
 * windows are open is a separate question, so booths can be looked at while booking is closed.
 */
import type { Context } from 'hono'
import type {
  BoothAvailability, BoothReservationRequest, BoothSearchQuery, ReservationOutcome,
} from '@/components/booths/scheduleBooth/scheduleBoothService'
import { towns } from '../council/data/placeNames'
import { day } from '../council/dates'
import type { Troop } from '../council/model'
import { staff } from '../council/staff'
import { acting, found, invalid, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { inOrder, isTaken, reservationsOf, reserve, troopFor } from './boothBook'
import { hasRoom, isOpen } from './boothLimits'
import type { Booth, Slot } from './boothRecords'
import { boothEntry } from './boothRoutes'
import { slotEntry } from './slotRoutes'

const root = '/webapi/api/booths'

function isWithin({ address }: Booth, { zipcode, range }: NonNullable<BoothSearchQuery['proximity']>) {
  // An unknown zip code ends the request here, so the distance below always has a town to start
  // from.
  const town = towns.find(({ zip }) => zip === zipcode) ?? invalid('This zip code is not in your council.')
  // Miles in a degree, this far north.
  return Math.hypot((address.latitude! - town.latitude) * 69, (address.longitude! - town.longitude) * 48) <= Number(range)
}

export const routes: Subject = (app, council) => {
  // Limits who may ask, then lets troopFor settle the troop from the role and the id in the
  // request.
  const asking = (c: Context<Env>, id: unknown) =>
    troopFor(council, acting(c, 'Troop', 'Service Unit', 'District', ...staff), id)

  function isOffered({ active, troop: owner, heldFor }: Booth, { unit }: Troop) {
    // The hold still counts on its expiry day and ends the day after. With an expiry 10 days
    // ahead, troops of other districts are offered the booth from day 11 on.
    const isHeld = heldFor && heldFor.expiry_date! >= day(council)
    // A hold for any role but DISTRICT is compared with the id of the troop's service unit.
    const own = heldFor?.role === 'DISTRICT' ? unit.district : unit
    return active && !owner && (!isHeld || heldFor.id === own.id)
  }

  function freeSlots(booth: Booth, troop: Troop) {
    const today = day(council)
    // A slot that others have only asked for stays on offer, so several troops can wish for the
    // same lottery slot. A troop no longer sees a slot where it has a reservation itself, whatever
    // its status, so it can't ask twice or again after a denial.
    const isFree = (slot: Slot) => !isTaken(slot) && !slot.reservations.some(wish => wish.troop === troop)
    return isOffered(booth, troop) ? inOrder(booth.slots.filter(slot => slot.date >= today && isFree(slot))) : []
  }

  function isBookable({ type }: Booth) {
    const { lottery, fcfs } = council.boothWindows
    // The lottery goes into an array so that both cases run through the same test, and a council
    // without a lottery simply has no open window. One open window is enough.
    return (type === 'LOTTERY' ? [lottery] : fcfs).some(window => window && isOpen(council, window))
  }

  // Returns the text to show, or undefined when the troop may have the slot. The order matters:
  // the limits are looked at only for a slot that is really on offer.
  function refusalOf(troop: Troop, slot: Slot) {
    if (!isBookable(slot.booth)) return 'Reservations are closed.'
    // The list of times may be old by the time it is sent back, so the slot is checked again.
    // includes compares the objects themselves, not their times.
    if (!freeSlots(slot.booth, troop).includes(slot)) return 'This time is no longer available.'
    if (slot.booth.type === 'FCFS') {
      return hasRoom(council, troop, slot) ? undefined : 'Your troop has all the booths that it may have.'
    }
    const wishes = reservationsOf(council, troop).filter(({ type }) => type === 'LOTTERY')
    // Earlier requests count whatever became of them. With a limit of 3, the third passes because
    // 2 are there, and the fourth is refused. A limit of 0 or none becomes Infinity, which no
    // count reaches.
    if (wishes.length >= (council.boothWindows.lottery?.troop_requests || Infinity)) {
      return 'Your troop has made all its requests.'
    }
  }

  app.post(`${root}/search`, async (c) => {
    const { troop_id, date, start_time = '00:00', end_time = '24:00', proximity } = await c.req.json<BoothSearchQuery>()
    const troop = asking(c, troop_id)
    // The whole slot must lie within the wanted hours: 10:00 to 12:00 fits a search from 09:00 to
    // 12:00, but not one from 11:00 to 14:00. The comparison is of text, and the default "24:00"
    // sorts after every time of the day.
    const fits = (slot: Slot) => (!date || slot.date === date) && slot.start_time >= start_time && slot.end_time <= end_time
    return c.json([...council.booths.values()]
      .filter(booth => (!proximity || isWithin(booth, proximity)) && freeSlots(booth, troop).some(fits))
      .map(booth => boothEntry(council, acting(c), booth)))
  })

  function offerOf(c: Context<Env>) {
    const troop = asking(c, c.req.query('troop_id'))
    const booth = found(council.booths.get(Number(c.req.query('booth_id'))))
    return { booth, slots: freeSlots(booth, troop) }
  }

  app.get(`${root}/availability`, (c) => {
    const { booth, slots } = offerOf(c)
    // A Set keeps the first of equal dates in their order, so a day with three free slots is sent
    // once.
    const dates = [...new Set(slots.map(({ date }) => date))]
    return c.json<BoothAvailability>({ editable: isBookable(booth), location_type: booth.type, dates })
  })

  app.get(`${root}/availability/times`, c =>
    c.json(offerOf(c).slots.filter(({ date }) => date === c.req.query('date')).map(slotEntry)))

  app.post(`${root}/reservation`, async (c) => {
    const { troop_id, timeslots } = await c.req.json<BoothReservationRequest>()
    const troop = asking(c, troop_id)
    // The slots are handled one after another, and each reservation is made before the next slot
    // is judged. So the limits take in what this very request has booked, and an id that is sent
    // twice fails the second time. One FAILED slot doesn't undo the others.
    return c.json(timeslots.map((id): ReservationOutcome => {
      const slot = found(council.boothSlots.get(id))
      const error_code = refusalOf(troop, slot)
      if (error_code) return { status: 'FAILED', error_code }
      // A lottery slot is only asked for and waits for the draw; any other is the troop's at once.
      return { status: reserve(council, troop, slot, slot.booth.type === 'LOTTERY' ? 'REQUESTED' : 'APPROVED').status }
    }))
  })
}
