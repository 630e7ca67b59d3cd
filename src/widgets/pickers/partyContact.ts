import { fullName } from '@/filters/fullName'
import { velPhoneFilter } from '@/filters/phone'
import { codes } from '@/services/vocabulary/codes'
import type { Id } from '@/services/vocabulary/id'
import { velSearchService, type ContactEntry, type OrganizationDetails, type UserDetails } from '@/widgets/search/velSearchService'

/** The party of an order as a picker shows it. */
export interface PartyContact {
  id?: Id
  serviceUnit?: string
  cupboard?: string
  troop?: string
  girl?: string
  firstName?: string
  lastName?: string
  phone?: string
  email?: string
  /** The stock on hand in the unit of `uom`; packages when that is absent. */
  quantity?: number | string
  uom?: string
  /** It owes more than the council likes to see. */
  owingWarning?: boolean
}

const isGirl = (details: OrganizationDetails | UserDetails): details is UserDetails => 'first_name' in details || 'last_name' in details

/** A girl, a troop or a cupboard, by the letter that stands for it in a transfer's type. */
export const readParty = (kind: string | undefined, id: Id, search = velSearchService): Promise<OrganizationDetails | UserDetails> =>
  (kind === 'G' ? search.getUserDetails(id) : search.getOrganizationsDetails(id, kind === 'C' ? 'CUPBOARD' : 'TROOP'))

/** Makes a party of the server's details. The stock is converted once, to the unit that the order has now. */
export function populateContact(details: OrganizationDetails | UserDetails, id: Id, measureBy?: string): PartyContact {
  const { contact, quantity, inventory } = details
  return {
    id,
    serviceUnit: details.service_unit_name,
    cupboard: details.cupboard_name,
    troop: details.troop_name,
    girl: isGirl(details) && (details.first_name || details.last_name) ? `${details.first_name ?? ''} ${details.last_name ?? ''}` : '',
    firstName: contact?.first_name,
    lastName: contact?.last_name,
    phone: phoneOf(contact),
    email: contact?.email,
    owingWarning: details.owing_warning,
    ...inUnit(quantity || inventory || 0, measureBy),
  }
}

/** Cupboards tell their numbers apart, troops have one. */
const phoneOf = (contact?: ContactEntry) => (typeof contact?.phone === 'object' ? contact.phone?.work : contact?.phone)

function inUnit(packages: number, measureBy?: string): Pick<PartyContact, 'quantity' | 'uom'> {
  const cases = Math.trunc(packages / codes.PACKAGES_PER_CASE)
  if (measureBy === codes.UNIT_OF_MEASURE_CASES) return { quantity: cases, uom: 'Cases' }
  if (measureBy !== codes.UNIT_OF_MEASURE_CASES_PACKAGES) return { quantity: packages }
  return { quantity: `${cases}/${packages % codes.PACKAGES_PER_CASE}`, uom: 'Cases / Packages' }
}

/** What stands below a party's name. */
export function contactDetails({ quantity, uom, firstName, lastName, phone, email }: PartyContact, hidesEmptyStock = false) {
  const person = [[firstName, lastName].filter(Boolean).join(' '), velPhoneFilter(phone), email ?? ''].filter(Boolean)
  return {
    // "0/6" is six packages.
    ...((!hidesEmptyStock || /[1-9]/.test(String(quantity))) && { 'Quantity:': [`${quantity ?? 0} ${uom || 'Packages'}`] }),
    ...(person.length && { 'Contact:': person }),
  }
}

/** A troop as the pickers for whole screens show it, each missing part with a word. */
export interface TroopContact { district?: string, serviceUnit?: string, troop?: string, name?: string, phone?: string, email?: string }

export const orUnavailable = (text?: string) => text || '(unavailable)'

export function troopContact({ troop_name, district_name, service_unit_name, contact }: OrganizationDetails): TroopContact {
  return {
    troop: orUnavailable(troop_name),
    district: orUnavailable(district_name),
    serviceUnit: orUnavailable(service_unit_name),
    name: orUnavailable(fullName(contact)),
    phone: orUnavailable(phoneOf(contact)),
    email: orUnavailable(contact?.email),
  }
}

export const personDetails = ({ name = '', phone, email = '' }: TroopContact) =>
  ({ 'Name:': [name], 'Phone:': [velPhoneFilter(phone)], 'Email:': [email] })
