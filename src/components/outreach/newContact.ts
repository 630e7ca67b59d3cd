import type { Id } from '@/services/vocabulary/id'
import { generateContactBody, type CustomerContact } from '@/widgets/customer/customerContact'

/** Unlike a changed contact, a new one has an address only when some of it was typed. */
export function generateNewContactBody(contact: CustomerContact, girlId?: Id) {
  const { address, ...others } = generateContactBody(contact)
  const hasAddress = Object.values(address ?? {}).some(Boolean)
  return { girl_id: girlId, ...others, ...(hasAddress && { address }) }
}
