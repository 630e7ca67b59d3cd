/*
 * Sends the card payments of both kinds of sale, at a booth and at a virtual booth, and reads what
 * a booth sale starts with. Both bodies extend one request, whose `id` is also the last part of
 * the address.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { PaymentResult } from '@/widgets/payment/paymentResult'
import type { DeliveryContact } from '../boothPaymentView/boothPaymentViewService'

export interface BoothPaymentReservation {
  id: Id
  location?: string | null
  time?: string | null
  address?: string | null
}

/**
 * All of it is optional: the controller uses an empty object when the server answers null.
 */
export interface BoothPaymentInit {
  heading?: string | null
  public_key?: string | null
  /** The troop's booths of the day. */
  reservations?: BoothPaymentReservation[] | null
}

export interface CardPaymentRequest {
  /** The reservation at a booth, the troop at its virtual booth. */
  id: string
  /** In dollars. */
  amount: number
  zip_code: string
  token: string
  /**
   * Products that weren't chosen are sent as well, with the quantity 0.
   */
  cookies: { id: Id, quantity: number }[]
}

export interface BoothPaymentBody extends CardPaymentRequest { customer_email: string }

export interface VirtualBoothPaymentBody extends CardPaymentRequest {
  /**
   * The same shape that the payment's detail later shows.
   */
  delivery_contact: DeliveryContact
  donation_accepted: boolean
  allow_sms: boolean
  /** The reservation at which the order is picked up. */
  booth_id?: string
}

export const boothPaymentService = {
  initiate: () =>
    baseRequester.invoke<BoothPaymentInit | null>({ method: 'GET', url: '/webapi/api/troops/booth-payment/init' }),
  // The id is taken from the body, so address and body can't name different reservations.
  postBoothPayment: (data: BoothPaymentBody) =>
    baseRequester.invoke<PaymentResult>({ method: 'POST', url: path`/webapi/api/troops/booth-payment/${data.id}`, data }),
}

export const virtualBoothPaymentService = {
  postVirtualBoothPayment: (data: VirtualBoothPaymentBody) =>
    baseRequester.invoke<PaymentResult>({ method: 'POST', url: path`/webapi/api/troops/virtual_booth/${data.id}`, data }),
}
