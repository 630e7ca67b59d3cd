import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { CustomerContact } from '@/widgets/customer/customerContact'

export interface SentEcard {
  id: Id
  /** A text, or milliseconds. */
  sent_timestamp?: string | number | null
  /** "ORDERED", "VIEWED" or "NO_RESPONSE". */
  status?: string | null
  /** "DELIVERY" or "BISCDIRECT", with "ES" at the end of a Spanish one. Not in the list. */
  type?: string | null
  contact?: CustomerContact | null
  /** Markup. Not in the list. */
  message?: string | null
}

export const viewEcardService = {
  getGirlEcardsSent: (girlId?: Id) =>
    baseRequester.invoke<SentEcard[] | null>({ method: 'GET', url: '/webapi/api/ecards', params: { girl_id: girlId } }),

  getEcardDetail: (id: SentEcard['id']) =>
    baseRequester.invoke<SentEcard | null>({ method: 'GET', url: path`/webapi/api/ecards/${id}` }),
}
