/*
 * Sends the requests behind one girl order: reading it, creating it with POST, changing it with
 * PUT, and looking up contacts by email. Saving may answer null, and both fields of a `SaveReply`
 * are optional, so a caller has to cope with a save that brings neither order number nor receipt.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { PaymentReceipt } from '@/widgets/payment/paymentResult'
import { getGirlOrderInformation, girlOrderPath, type OrderCookieLine } from '../girlOrder'

export interface GirlOrderBody {
  id: number | null
  delivery_contact: CustomerContact
  amount: number
  packages: number
  source: string
  type: string
  /** Also true for a card that is still to be charged. */
  paid: boolean
  status: string
  payment_method_id: number
  cookies: OrderCookieLine[]
  save_to_contact: boolean
  contact?: { id: number }
}

export interface SaveReply { order_number?: number, receipt?: PaymentReceipt | null }

export const deliveryGirlOrderService = {
  getGirlOrderInformation,

  postGirlOrder: (data: GirlOrderBody) =>
    baseRequester.invoke<SaveReply | null>({ method: 'POST', url: '/webapi/api/girl-orders', data }),

  // Needs a body whose `id` is set. The type also allows null, for an order not yet stored, and
  // the `!` checks nothing at run time.
  putGirlOrder: (data: GirlOrderBody) =>
    baseRequester.invoke<SaveReply | null>({ method: 'PUT', url: girlOrderPath(data.id!), data }),

  getContact: (email: string) =>
    baseRequester.invoke<CustomerContact[] | null>({ method: 'GET', url: '/webapi/api/contacts', params: { email } }),
}
