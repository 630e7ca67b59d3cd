import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { CustomerContact } from './customerContact'

export interface ContactFile {
  girl_id?: Id
  /** The file's bytes in Base64. */
  contact_file_data: string
}

/** What became of one line of a contact file. */
export interface ContactImportLine extends Pick<CustomerContact, 'first_name' | 'last_name' | 'email'> {
  line: number
  /** "ERROR" when it was refused. */
  status?: string
  error_code?: string[] | null
}

const all = '/webapi/api/contacts'
const one = (id: Id) => path`/webapi/api/contacts/${id}`

/** A girl's list of customers. */
export const contactsService = {
  getGirlContactsInformation: (girlId?: Id) =>
    baseRequester.invoke<CustomerContact[] | null>({ method: 'GET', url: all, params: { girl_id: girlId } }),

  getGirlContactInformation: (contactId: Id) =>
    baseRequester.invoke<CustomerContact | null>({ method: 'GET', url: one(contactId) }),

  createGirlContact: (data: CustomerContact & { girl_id?: Id }) => baseRequester.invoke({ method: 'POST', url: all, data }),

  /** The contact 0 is a new one, for the order that is named. */
  editGirlContact: (data: CustomerContact, contactId?: Id | null, orderId?: Id) =>
    baseRequester.invoke<CustomerContact | null>({
      method: 'PUT', url: one(contactId ?? 0), params: { order_id: orderId }, data,
    }),

  deleteGirlContact: (contactId: Id) => baseRequester.invoke({ method: 'DELETE', url: one(contactId) }),

  uploadContactFile: (data: ContactFile) =>
    baseRequester.invoke<ContactImportLine[] | null>({ method: 'POST', url: `${all}/upload`, data }),
}
