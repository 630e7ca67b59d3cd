/*
 * Describes the booth payments as the server sends them and makes the requests that read and
 * change them. The list and the detail build on the same facts, so the rules for status, payment
 * and reservation work on both. Changes are PATCH requests that go through `change` and answer
 * with a status of their own, which the caller has to look at even when the request went through.
 */
import type { BoothAddress, BoothPosition } from '@/components/booths/boothTypes'
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { OrderedProduct } from '@/widgets/payment/VelOrderedPackages.vue'

/** What the list and the details both tell. Days and times are the council's. */
export interface BoothPaymentFacts {
  id: number
  /** In dollars. */
  amount: number
  location_info: string
  /**
   * Kept as the text that was sent; `dayAsSent` takes it from there for showing.
   */
  reserved_date: string
  reserved_time: string
  status: string
  /**
   * One of the numbers in `paymentStatus`. The rules compare this one, while `status` is the text
   * to show.
   */
  status_id: number
  /** A customer's order from the virtual booth, not a card taken at a booth. */
  is_virtual: boolean
  /**
   * For a virtual sale this decides whether a time is shown with the day.
   */
  is_pickup: boolean
}

export interface BoothPaymentRow extends BoothPaymentFacts {
  transaction_number: string
  payment_type: string
  /**
   * Without it no receipt can be sent again, and the action isn't offered.
   */
  cust_emailid?: string | null
  package_qty: number
  created_user: string
  /**
   * Necessary for a refund but not sufficient: the status must be approved or delivered as well.
   */
  can_refund: boolean
}

export interface DeliveryContact {
  first_name?: string | null
  last_name?: string | null
  email?: string | null
  phone?: { mobile?: string | null } | null
  address?: BoothAddress | null
}

export interface BoothPaymentDetail extends BoothPaymentFacts {
  location_address?: BoothPosition & { formatted?: string } | null
  delivery_contact?: DeliveryContact | null
  allow_sms?: boolean
  is_marked_donation?: boolean
  cookies?: OrderedProduct[] | null
  packages: number
  created_date: string
}

/** A success too can have words in `errors`. */
export interface SaleChangeResult { status?: 'SUCCESS' | 'ERROR', errors?: { message?: string }[] | null }

/**
 * `step` is the part of the address before the id. `data` is left undefined by steps that need
 * nothing but the id.
 */
const change = (step: string, id: number, data?: boolean) => baseRequester.invoke<SaleChangeResult | null>({
  method: 'PATCH', url: path`/webapi/api/troops/booth-payment/${step}/${id}`, data,
})

export const boothPaymentViewService = {
  getBoothPayments: () =>
    baseRequester.invoke<BoothPaymentRow[] | null>({ method: 'GET', url: '/webapi/api/troops/booth-payment' }),
  getVirtualBoothPayment: (id: number) =>
    baseRequester.invoke<BoothPaymentDetail | null>({ method: 'GET', url: path`/webapi/api/troops/booth-payment/${id}` }),
  // Differs from `postReject` in the body alone: true approves, false cancels.
  postApprove: (id: number) => change('approval', id, true),
  postReject: (id: number) => change('approval', id, false),
  patchDelivered: (id: number) => change('delivered', id),
  patchRefund: (id: number) => change('refund', id),
  // The id goes in the address and once more as the whole body.
  resendEmail: (id: number) =>
    baseRequester.invoke({ method: 'POST', url: path`/webapi/api/troops/booth-payment/resend-email/${id}`, data: id }),
}
