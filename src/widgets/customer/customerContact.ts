import type { AddressRecord } from '@/filters/address'
import { phoneDigits } from '@/services/tools/phones'

/** A girl's customer, in her list of contacts or on an order. */
export interface CustomerContact {
  id?: number
  first_name?: string | null
  last_name?: string | null
  email?: string | null
  /** "EN" or "ES". */
  language?: string | null
  phone_number?: string | null
  address?: AddressRecord | null
}

/** A copy with the five fields of an address and no others. */
export function copyAddress(address?: AddressRecord | null): AddressRecord {
  const { street, suite, city, state, zip } = address ?? {}
  return { street, suite, city, state, zip }
}

/** A contact as it is sent after a change. */
export const generateContactBody = (contact: CustomerContact): CustomerContact => ({
  first_name: contact.first_name,
  last_name: contact.last_name,
  email: contact.email,
  language: contact.language ?? undefined,
  ...(contact.phone_number && { phone_number: phoneDigits(contact.phone_number) }),
  address: copyAddress(contact.address),
})
