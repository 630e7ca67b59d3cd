import { state } from '@/app/state'
import { sessionService } from '@/services/session/sessionService'
import { toCents } from '@/services/tools/money'
import type { Id } from '@/services/vocabulary/id'
import type { Outcome, PaymentReceipt } from '@/widgets/payment/paymentResult'
import type { Charge } from '@/widgets/payment/VelPaymentStep.vue'
import { latePayments } from '../girlOrder'
import { deliveryGirlOrderPaymentService } from './deliveryGirlOrderPaymentService'

/** The way back skips this screen. */
const forGood = { replace: true }

/** Takes the card for an order that was just saved, or shows who owes what after a change. */
export class PaymentController {
  readonly id = state.params.id as Id
  readonly receipt = state.params.receipt as PaymentReceipt | undefined
  cents = 0
  /** Absent while it is on its way; empty when there is none. */
  publicKey?: string

  constructor(private readonly _service = deliveryGirlOrderPaymentService) {}

  async init() {
    if (this.receipt) return
    if (state.params.displayCreditCard !== true || !this.id) return state.go('manage-order', {}, forGood)
    // The browser's Back and Forward lead to the list from now on: by then the order may be paid.
    void state.rename({ id: this.id })
    void this.loadGirlOrderAmount()
    const preferences = await sessionService.getCouncilPreferences().catch(() => undefined)
    this.publicKey = preferences?.girlOrderPayment?.creditCardTokenPublicKey ?? ''
  }

  private async loadGirlOrderAmount() {
    const order = await this._service.getGirlOrderInformation(this.id).catch(() => undefined)
    this.cents = toCents(order?.amount)
  }

  send({ token, zipCode }: Charge) {
    return this._service.postGirlOrderPayment({ token, id: this.id, zip_code: zipCode })
  }

  onBack() {
    void state.go('edit-delivery-girl-order', { id: this.id, toCookieSelection: true }, forGood)
  }

  onUnknown() {
    void state.go('manage-order', {}, forGood)
  }

  async onLate({ step }: Outcome) {
    latePayments.value++
    if (step === 'paid') await this.dropUnpaidOrder()
  }

  /** A screen that still holds the order as unpaid would save it so, or take a second card. */
  private async dropUnpaidOrder() {
    const { name, params } = state
    const isThisOrder = String(params.id) === String(this.id)
    const afresh = { ...forGood, reload: true, unasked: true }
    if (name === 'pay-delivery-girl-order' && isThisOrder) await state.go('manage-order', {}, afresh).catch(() => {})
    else if (name === 'edit-delivery-girl-order' && isThisOrder) await state.go(name, params, afresh)
  }

  onAllDone() {
    void state.go('delivery-girl-order', { toOrderCompletePage: true }, forGood)
  }
}
