/*
 * Reads an order by the id in the link and sends the caregiver's approval or rejection. The
 * reading and both decisions reply in the same form, and `processResponse` puts what they bring on
 * the page. A decision is sent only while the order is pending, so the status in the latest reply
 * settles whether another is possible.
 */
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { LinkedPage } from '@/widgets/landing/LinkedPage'
import type { OrderedProduct } from '@/widgets/payment/VelOrderedPackages.vue'
import { socialLinkApprovalService, type ApprovalReply, type OrderToApprove } from './socialLinkApprovalService'

/** A girl's caregiver decides on a delivery that a customer has ordered through her link. */
export class SocialLinkApprovalController extends LinkedPage {
  orderDetail?: OrderToApprove
  cookies: OrderedProduct[] = []

  constructor(private readonly _service = socialLinkApprovalService) {
    super()
  }

  async init() {
    this.processResponse(await this.read(this._service.getGirlOrder))
  }

  /**
   * Any status but `PENDING` counts as decided, even a missing one. Without an order this and
   * `mayDecide` are both false.
   */
  get isDecided() { return !!this.orderDetail && this.orderDetail.status !== 'PENDING' }
  get mayDecide() { return !!this.orderDetail && !this.isDecided }

  onApprove() {
    return this.decide(this._service.postApprove, 'Order has been Approved. ')
  }

  onReject() {
    // For an order marked as a donation a rejection ends only the delivery, so the message
    // differs.
    const done = this.orderDetail?.marked_donation ? 'Delivery cancelled, donation processed.' : 'Order has been Cancelled.'
    return this.decide(this._service.postReject, done)
  }

  private async decide(send: (id: string) => Promise<ApprovalReply | null>, done: string) {
    if (!this.mayDecide) return
    const sent = await act(() => send(this.id))
    if (!sent) return
    if (sent.answer?.error_message) toast(sent.answer.error_message)
    else toast(done, 'success')
    // Done after an error message too, since that reply can also carry the order's current status.
    this.processResponse(sent.answer)
  }

  private processResponse(reply?: ApprovalReply | null) {
    // A reply without an order leaves the shown one and its cookies in place.
    if (!reply?.order) return
    this.orderDetail = reply.order
    this.cookies = reply.cookies ?? []
  }
}
