/*
 * Reads an order that awaits a decision and posts that decision. All three calls are POST requests
 * with the same kind of reply. Approval and rejection share one address and differ only in their
 * body, true or false.
 */
import type { AddressRecord } from '@/filters/address'
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { OrderedProduct } from '@/widgets/payment/VelOrderedPackages.vue'

export interface OrderToApprove {
  id?: number
  order_date?: string | null
  source?: string | null
  type?: string | null
  /**
   * The page allows a decision only while this is `PENDING`.
   */
  status?: string | null
  payment_method_id?: number | null
  paid?: boolean | null
  /** The customer agrees that it is donated if it can't be delivered. */
  marked_donation?: boolean | null
  /** In dollars. */
  amount?: number | null
  packages?: number | null
  /**
   * The contact and its address can each be null or missing, so readers have to check both levels.
   */
  delivery_contact?: (CustomerContact & { address?: (AddressRecord & Position) | null }) | null
}

interface Position { latitude?: number | null, longitude?: number | null }

export interface ApprovalReply {
  order?: OrderToApprove | null
  cookies?: OrderedProduct[] | null
  /** Why a decision was not taken. */
  error_message?: string | null
}

/**
 * Only a call without a body is marked as repeatable. That is the reading; a rejection sends
 * false, which isn't undefined, so it counts as a decision just as an approval does.
 */
const post = (url: string, data?: boolean) =>
  baseRequester.invoke<ApprovalReply | null>({ method: 'POST', url, data, repeatable: data === undefined })
const approval = (id: string) => path`/webapi/api/girl-orders/social-link/approval/${id}`

export const socialLinkApprovalService = {
  getGirlOrder: (id: string) => post(path`/webapi/api/girl-orders/social-link/get-approval-details/${id}`),
  postApprove: (id: string) => post(approval(id), true),
  postReject: (id: string) => post(approval(id), false),
}
