/*
 * Posts a customer's order together with the token for the payment. The girl's id is taken from
 * the body for the path as well, so the two can't differ.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'
import type { PaymentResult } from '@/widgets/payment/paymentResult'

export interface SocialLinkPaymentBody {
  /** The girl's. */
  id: string
  delivery_contact: CustomerContact
  /** In dollars. */
  amount: number
  /**
   * The payment page sends false with each order.
   */
  donation_accepted: boolean
  zip_code: string
  /**
   * Comes from the payment step's charge; the body has no field for a card number.
   */
  token: string
  cookies: OrderCookieLine[]
}

export const socialLinkPaymentService = {
  /** Only this address has a capital L. */
  postSocialLinkPayment: (data: SocialLinkPaymentBody) => baseRequester.invoke<PaymentResult | null>({
    method: 'POST', url: path`/webapi/api/girl-orders/social-Link/${data.id}`, data,
  }),
}
