import { dataService } from '@/services/requests/dataService'
import type { ContactRecord } from '@/widgets/contact/contactFields'

/** A contact whose phone numbers are digits alone. A missing contact becomes an empty one. */
export function withPlainPhones(contact?: ContactRecord | null): ContactRecord {
  if (!contact?.phone) return { ...contact }
  const { phone } = contact
  const plain = dataService.clearPhoneFormatting
  return { ...contact, phone: { ...phone, work: plain(phone.work), fax: plain(phone.fax), mobile: plain(phone.mobile) } }
}
