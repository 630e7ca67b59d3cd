import { state } from '@/app/state'
import { baseRequester } from '@/services/requests/baseRequester'
import { latest } from '@/services/requests/latest'
import type { MeInfo } from '@/services/session/sessionService'
import { formatPhone } from '@/services/tools/phones'
import type { Id } from '@/services/vocabulary/id'
import type { BoothContact, BoothPlace, BoothPosition } from '../boothTypes'

// What the forms of a council's booth and of a troop's own have in common.

export const views = { information: 'Booth Information', times: 'Appointment Times' } as const

/** Bodies carry an id as a number. A new booth has none. */
export function boothIdOfRoute(): Id | undefined {
  const id = state.params.id as string | undefined
  return Number(id) || id || undefined
}

export const isCouncilUser = (me?: MeInfo) => ['Council', 'Admin'].includes(me?.role?.role ?? '')

/** A place as a form holds it and as it is sent: every text is there, and no position. */
export function placeOf(place: Partial<BoothPlace> = {}): BoothPlace {
  const { street, suite, city, state: region, zip } = place.address ?? {}
  return {
    store_name: place.store_name ?? '',
    location_information: place.location_information ?? '',
    address: { street: street ?? '', suite: suite ?? '', city: city ?? '', state: region ?? '', zip: zip ?? '' },
  }
}

/** A phone's field holds bare digits or what it shows, never a stored "406.555.0142". */
const heldPhone = (phone: string) => (/\D/.test(phone) ? formatPhone(phone) : phone)

/** A contact as a form holds it and as it is sent. */
export function contactOf(entry?: Partial<BoothContact> | null): BoothContact {
  const { first_name, last_name, email, phone_number } = entry?.contact ?? {}
  return {
    role: entry?.role ?? '',
    contact: {
      first_name: first_name ?? '',
      last_name: last_name ?? '',
      email: email ?? null,
      phone_number: heldPhone(phone_number ?? ''),
    },
  }
}

export const userAsContact = ({ firstName, lastName, email, phone }: MeInfo, role = '') =>
  contactOf({ role, contact: { first_name: firstName, last_name: lastName, email, phone_number: phone.work ?? '' } })

export const postGeoData = (data: BoothPlace) =>
  baseRequester.invoke<BoothPosition | null>({
    method: 'POST', url: '/webapi/api/booths/validate', data, quiet: true, repeatable: true,
  })

/** Finds where an address lies; nothing when it can't be found. */
export const createLocator = () => latest((place: BoothPlace) => postGeoData(placeOf(place)).catch(() => null))
