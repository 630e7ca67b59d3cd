import { holds } from '@/services/tools/holds'
import type { Id } from '@/services/vocabulary/id'
import { contactsService } from '@/widgets/customer/contactsService'
import { generateContactBody, type CustomerContact } from '@/widgets/customer/customerContact'

export type NewContact = ReturnType<typeof generateNewContactBody>

/** Unlike a changed contact, a new one has an address only when some of it was typed. */
export function generateNewContactBody(contact: CustomerContact, girlId?: Id) {
  const { address, ...others } = generateContactBody(contact)
  const hasAddress = Object.values(address ?? {}).some(Boolean)
  return { girl_id: girlId, ...others, ...(hasAddress && { address }) }
}

/** Looks whether a contact that was sent is in the girl's list. Whoever has another e-mail address now is somebody else. */
export const findContact = (email: CustomerContact['email']) => async ({ girl_id: girlId, ...sent }: NewContact) => {
  const contacts = await contactsService.getGirlContactsInformation(girlId)
  const stored = contacts?.find(contact => holds(contact, { ...sent, email }))
  return stored ? [{ stored }] : []
}
