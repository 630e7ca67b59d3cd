import { toastIfNotAlready } from '@/platform/messages'
import { act, waitFor } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Id } from '@/services/vocabulary/id'
import { copyOf, withoutPictures, type RecognitionGirlEntry, type RecognitionOrder } from '../portedOrder'
import { recognitionOrderService } from '../recognitionOrderService'
import { tell } from '../tell'

/** The selections of an order, girl by girl. It works on a copy, which each answer of the server replaces. */
export class RecognitionOrderDetailsController {
  order: RecognitionOrder
  isReviewed = false
  /** The girl whose selections are on their way. Until they are there, nothing can be chosen for her. */
  awaited?: RecognitionGirlEntry
  private readonly reading = new Reading()

  constructor(order: RecognitionOrder, private readonly _service = recognitionOrderService) {
    this.order = copyOf(order)
  }

  get isTroopPlan() {
    return enumHelper.isRecognitionPlanTypeTroop(this.order.selectedPlanType)
  }

  get mayReview() {
    return !this.isTroopPlan && this.order.show_review && !this.isReviewed
  }

  get figures() {
    const { order } = this
    return {
      'Troop': order.troop_desc,
      'Girl Registered': order.girls_reg,
      'Girls Selling': order.girls_selling,
      'Total Troop Sales': order.troop_sales,
      'Ave. Sales Registered': order.sales_registered,
      'Ave. Sales Selling': order.sales_selling,
    }
  }

  get heading() {
    const { order } = this
    if (this.awaited) return `${this.awaited.Name} - Loading...`
    const plan = order.recognitionPlan_name
    const parts = this.isTroopPlan
      ? [order.troop_desc, '-', plan, '- [Sales -', order.troop_sales, ']']
      : [order.currentGirlName, '-', plan, order.curSelectedGirlTotalSales, order.curSelectedGirlHasRecognitions]
    return parts.join(' ')
  }

  /** The girl who is chosen in the list. The order stays the shown one's until the other's selections are there. */
  get girlId() {
    return this.awaited?.GirlID ?? this.order.girl_id
  }

  set girlId(chosen) {
    void this.showGirl(chosen)
  }

  /** The earlier girl's selections go to the server, and the chosen girl's come back. */
  private async showGirl(girl_id?: Id | null) {
    this.awaited = this.order.girls?.find(({ GirlID }) => GirlID === girl_id)
    const change = withoutPictures({ ...this.order, girl_id })
    const read = waitFor(() => this._service.getRecPlanForGirls(change)).then(done => done?.answer)
    const show = (order: RecognitionOrder) => { this.order = { ...order, girl_id, currentGirl_id: girl_id } }
    await this.reading.read(read, show, () => toastIfNotAlready())
    if (!this.reading.loading) this.awaited = undefined
  }

  /** The answer replaces the shown girl's selections, so they go to the server first. */
  async review() {
    const { order } = this
    const reviewed = await act(async () => {
      if (order.change_orderstatus) await this._service.getRecPlanForGirls(withoutPictures(order))
      return this._service.reviewRecognitionOrder(order.id)
    })
    if (!reviewed) return
    if (!reviewed.answer) return tell('Failed to update order status')
    this.order = reviewed.answer
    this.isReviewed = true
  }

  saveAndExit() {
    return act(() => this._service.saveexit(withoutPictures(this.order)))
  }
}
