/*
 * Keeps booths, their time slots and the reservations on them, along with the checks that other
 * modules apply before changing them. A slot is listed in its booth and in the council's map, a
 * reservation in its slot and in the council's map, so adding and removing have to touch both
 * places. All three draw their ids from one counter, lastBoothId. Lookups for a request refuse
 * troops outside the role's scope.
 */
import type {
  BoothContact, BoothPlace, BoothTime, ReservationStatus, TroopReservation,
} from '@/components/booths/boothTypes'
import { towns } from '../council/data/placeNames'
import type { Council, Person, Role, Troop } from '../council/model'
import { troopsOf } from '../council/scope'
import { isStaff } from '../council/staff'
import { found, invalid, mayNot, refuse } from '../server/guard'
import type { Booth, Reservation, Slot } from './boothRecords'

export type NewBooth = Pick<Booth, 'store_name' | 'address' | 'type' | 'primary_contact'> & Partial<Booth>

export function addBooth(council: Council, fields: NewBooth): Booth {
  // The given fields override the defaults, but id and slots come last, so a caller can't bring
  // its own.
  const booth: Booth = {
    location_information: '',
    premium: false,
    active: true,
    location_contact: null,
    notes: { troop: '', restricted: '' },
    documents: [],
    heldFor: null,
    ...fields,
    id: ++council.lastBoothId,
    slots: [],
  }
  council.booths.set(booth.id, booth)
  return booth
}

export const contactOf = (role: string, { firstName, lastName, email, phone }: Person): BoothContact =>
  ({ role, contact: { first_name: firstName, last_name: lastName, email, phone_number: phone }, show_when_scheduling: true })

/**
 * Doesn't look for overlaps; a caller that minds them asks isFreeAt first, as the booth importer
 * does.
 */
export function addSlot(council: Council, booth: Booth, { date, start_time, end_time }: BoothTime): Slot {
  const slot: Slot = { id: ++council.lastBoothId, booth, date, start_time, end_time, reservations: [] }
  booth.slots.push(slot)
  council.boothSlots.set(slot.id, slot)
  return slot
}

export function reserve(council: Council, troop: Troop, slot: Slot, status: ReservationStatus): Reservation {
  const { type } = slot.booth
  // The type is copied, so a later change of the booth's type leaves existing reservations as they
  // are.
  const reservation = { id: ++council.lastBoothId, troop, slot, type, status, sold: {}, distributed: false }
  slot.reservations.push(reservation)
  council.reservations.set(reservation.id, reservation)
  return reservation
}

export function removeReservation(council: Council, reservation: Reservation) {
  if (hasSales(reservation)) refuse('Sales were entered for this booth time, so it can\'t be removed.')
  // Makes a new array instead of cutting the old one. removeSlot is looping over the old one and
  // would skip entries if it shrank.
  reservation.slot.reservations = reservation.slot.reservations.filter(other => other !== reservation)
  council.reservations.delete(reservation.id)
}

export function removeSlot(council: Council, slot: Slot) {
  for (const reservation of slot.reservations) removeReservation(council, reservation)
  slot.booth.slots = slot.booth.slots.filter(other => other !== slot)
  council.boothSlots.delete(slot.id)
}

export const isConfirmed = ({ status }: Reservation) => status === 'WIN' || status === 'APPROVED'
export const isVirtual = ({ type }: Reservation) => type.startsWith('VIRTUAL')
export const isTaken = (slot: Slot) => slot.reservations.some(isConfirmed)
/**
 * A count of 0 is no sale, so { 1: 0 } doesn't block a removal.
 */
const hasSales = ({ sold }: Reservation) => Object.values(sold).some(Boolean)

export const reservationsOf = (council: Council, troop: Troop) =>
  [...council.reservations.values()].filter(reservation => reservation.troop === troop)

/** The troop of a request, if the role has to do with it. */
export const troopFor = (council: Council, role: Role, id: unknown): Troop =>
  troopsOf(council, role).find(troop => troop.id === Number(id)) ?? mayNot()

export function reservationFor(council: Council, role: Role, id: unknown): Reservation {
  const reservation = found(council.reservations.get(Number(id)))
  // Only the refusal matters here, so the troop that is found is dropped.
  troopFor(council, role, reservation.troop.id)
  return reservation
}

export const timeOf = ({ date, start_time, end_time }: BoothTime): BoothTime => ({ date, start_time, end_time })

/** None of the booth's slots overlaps this time. */
export const isFreeAt = (booth: Booth, { date, start_time, end_time }: BoothTime) =>
  !booth.slots.some(slot => slot.date === date && slot.start_time < end_time && start_time < slot.end_time)

/**
 * Text order equals time order as long as dates and times are zero-padded. The given array is
 * copied, not rearranged.
 */
export const inOrder = (slots: Slot[]) =>
  [...slots].sort((a, b) => (a.date + a.start_time).localeCompare(b.date + b.start_time))

export function checkedTime(time: BoothTime): BoothTime {
  if (!/^\d{4}-\d\d-\d\d$/.test(time.date)) invalid('Please pick a date.')
  // Negated so that a missing time fails too, since comparing with undefined gives false. The
  // comparison is by text and needs two-digit hours: "9:00" would count as later than "18:00".
  if (!(time.start_time < time.end_time)) invalid('The end time must be after the start time.')
  return timeOf(time)
}

/** Finds an address: near the middle of its town, by its house number. */
export function checkedPlace({ store_name, location_information, address }: BoothPlace): BoothPlace {
  const { street, city, state, zip } = address
  if (!street || !city || !state || !zip) invalid('Please give the whole address.')
  const town = towns.find(known => known.zip === zip) ?? towns[0]
  // The house number's last two digits shift the point: 1250 gives 50 / 10000 = 0.005 degrees. A
  // street that doesn't begin with a number gives NaN and so a step of 0.
  const step = (Number.parseInt(street) % 100 || 0) / 10_000
  const position = { latitude: town.latitude + step, longitude: town.longitude - step }
  return { store_name, location_information, address: { ...address, ...position } }
}

/**
 * The maker is matched as the same role object, not by user or name.
 */
export const mayEdit = (role: Role, booth: Booth) => isStaff(role) || booth.maker === role

export function tell(council: Council, troop: Troop, subject: string, text: string) {
  council.mail.push({ to: troop.leader.email, subject, text, link: '#/booths/reservations' })
}

/**
 * The type is the reservation's own copy, while premium is read from the booth as it is now.
 */
export function reservationEntry(reservation: Reservation): TroopReservation {
  const { id, slot, type, status, sold, distributed } = reservation
  const { booth } = slot
  return {
    id,
    booth: {
      booth_id: booth.id,
      store_name: booth.store_name,
      location_info: booth.location_information,
      address: booth.address,
      reservation_type: type,
      location_type: booth.premium ? 'PREMIUM' : 'REGULAR',
      status,
      is_distributed: distributed,
      is_virtually_distributed: distributed && isVirtual(reservation),
    },
    timeslot: timeOf(slot),
    cookies: Object.entries(sold).map(([product, quantity]) => ({ id: Number(product), quantity })),
  }
}
