import { generateContactBody, type CustomerContact } from '@/widgets/customer/customerContact'
import type { GirlId } from './girlOfScreen'

/** Unlike a changed contact, a new one has an address only when some of it was typed. */
export function generateNewContactBody(contact: CustomerContact, girlId?: GirlId) {
  const { address, ...others } = generateContactBody(contact)
  const hasAddress = Object.values(address ?? {}).some(Boolean)
  return { girl_id: girlId, ...others, ...(hasAddress && { address }) }
}
