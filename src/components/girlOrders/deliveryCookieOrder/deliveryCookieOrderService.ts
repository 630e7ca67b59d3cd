/*
 * Sends what a customer does on an e-card invitation to the server: two checks of her e-mail
 * address, an order without payment and an order with one. Each call passes through `post` to the
 * base requester. The two checks are marked as repeatable, while the two calls that place an order
 * are not.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { PaymentResult } from '@/widgets/payment/paymentResult'
import type { OrderCookieLine } from '../girlOrder'

export interface EmailCheck { captcha: string, email: string }

export interface CustomerPastOrder { order_date?: string, order_number: number | string, amount?: number, status?: string }

export interface CustomerInvitation {
  girl?: { first_name?: string } | null
  contact?: CustomerContact | null
  orders?: CustomerPastOrder[] | null
  /** Goes back with every order of this visit. */
  token?: string
  is_credit_card_enabled?: boolean
  credit_card_token_public_key?: string
  /** The e-card's message, as markup. */
  messages?: string | null
}

export interface CustomerDeliveryOrder {
  invitation_id: string
  /** The visit's. */
  token?: string
  contact: CustomerContact
  cookies: OrderCookieLine[]
}

export interface CustomerOrderPayment extends CustomerDeliveryOrder {
  amount: number
  zip_code: string
  customer_email: ''
  /** The card's. */
  credit_card_token: string
}

/**
 * Repeating is off unless a caller asks for it, so a new call that places an order stays
 * unrepeatable by default. The answer may be null, and callers have to allow for that.
 */
const post = <Answer>(url: string, data: object, repeatable = false) =>
  baseRequester.invoke<Answer | null>({ method: 'POST', url, data, repeatable })
const check = <Answer>(url: string, data: object) => post<Answer>(url, data, true)

export const deliveryCookieOrderService = {
  postValidateUser: (id: string, body: EmailCheck) =>
    check<CustomerInvitation>(path`/webapi/api/girl-orders/delivery/validate/${id}`, body),

  postBiscdirectValidateUser: (id: string, body: EmailCheck) =>
    check<{ url?: string }>(path`/webapi/api/girl-orders/biscdirect/validate/${id}`, body),

  postDeliveryOrder: (body: CustomerDeliveryOrder) =>
    post<{ order_number?: number }>('/webapi/api/girl-orders/delivery', body),

  // The invitation's id goes into the URL and stays in the body as well, since the whole order is
  // sent.
  postDeliveryOrderWithPayment: (body: CustomerOrderPayment) =>
    post<PaymentResult>(path`/webapi/api/girl-orders/delivery/order-and-pay/${body.invitation_id}`, body),
}
