/*
 * Turns a booth request into the shape that its form edits and back again, and checks the form for
 * gaps. toForm gives a value to whatever the request lacks, toRequest leaves out what only the
 * form needs, and faultOf answers with a key under validation in the strings.
 */
import type { RoleInfo } from '@/services/session/sessionService'
import type { BoothTime, TroopSecuredBoothRequest } from '../boothTypes'
import { contactOf, placeOf } from '@/components/booths/parts/boothForm'
import strings from './strings'

export type BoothRequestForm = ReturnType<typeof toForm>

const { roles } = strings.EN

export function toForm(request: Partial<TroopSecuredBoothRequest> = {}) {
  const contact = contactOf(request.primary_contact)
  return {
    ...placeOf(request),
    troop_name: request.troop_desc ?? '',
    is_virtual_booth: !!request.is_virtual_booth,
    // A role may come as the text that shows for it.
    primary_contact: { ...contact, role: roles.find(({ value }) => value === contact.role)?.code ?? contact.role },
    location_contact: { ...contactOf(request.location_contact), exists: !!request.location_contact },
    booth_sharing: !!request.booth_sharing,
    notes: request.notes ?? '',
  }
}

/**
 * Sharing is dropped for a virtual booth, whatever the form holds, and the location contact goes
 * out as null unless exists is set. Each slot is copied down to its day and times, so a grid row's
 * id and status stay behind.
 */
export function toRequest(form: BoothRequestForm, slots: readonly BoothTime[]): TroopSecuredBoothRequest {
  const { address, ...store } = placeOf(form)
  return {
    ...store,
    troop_desc: form.troop_name,
    is_virtual_booth: form.is_virtual_booth,
    address,
    primary_contact: contactOf(form.primary_contact),
    booth_sharing: form.booth_sharing && !form.is_virtual_booth,
    notes: form.notes,
    timeslots: slots.map(({ date, start_time, end_time }) => ({ date, start_time, end_time })),
    location_contact: form.location_contact.exists ? contactOf(form.location_contact) : null,
  }
}

/** "Troop Cookie Manager of Troop 7" → "TroopCookieManager" */
export const contactRoleOf = (role?: Pick<RoleInfo, 'role' | 'description'>) =>
  (role?.description ? role.description.split(' of ')[0]!.replace(/ /g, '') : role?.role)

/** The key of the text for the first thing that the form lacks. */
export function faultOf({ store_name, address, location_contact, primary_contact }: BoothRequestForm) {
  const { first_name, last_name, phone_number } = location_contact.contact
  const isContactWhole = [location_contact.role, first_name, last_name, phone_number].every(Boolean)
  if (!store_name) return 'storeDetails'
  // The order of the checks decides the message: with both the name and the street empty, the
  // answer is storeDetails.
  if (![address.street, address.city, address.state, address.zip].every(Boolean)) return 'address'
  if (location_contact.exists && !isContactWhole) return 'locationContact'
  // toForm leaves a role that it can't match as it was, so such a role ends up here. A form
  // without gaps gives undefined.
  if (!roles.some(({ code }) => code === primary_contact.role)) return 'role'
}
