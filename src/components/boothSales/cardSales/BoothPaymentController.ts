import { firstMessage } from '@/services/requests/firstMessage'
import { FailedAnswer } from '@/services/requests/http'
import { sentences, type ErrorReply } from '@/services/requests/baseRequester'
import { TimeZone } from '@/services/session/TimeZone'
import { CookieCounts } from '@/widgets/cookieCard/CookieCounts'
import type { Charge } from '@/widgets/payment/VelPaymentStep.vue'
import { CardSale } from '@/widgets/payment/CardSale'
import { boothPaymentService, type BoothPaymentInit } from './cardSaleServices'
import { joined } from './joined'

/** A volunteer takes her customers' cards at a booth, one after the other. */
export class BoothPaymentController extends CardSale {
  start: BoothPaymentInit = {}
  /** Stands in place of the steps. */
  landingMessage = 'Please Wait ...'
  hasFailed = false
  readonly timeZone = new TimeZone()
  stagedBoothId?: string | null
  customerEmail = ''
  private selectedBoothId = ''

  constructor(private readonly _service = boothPaymentService) {
    super()
  }

  async init() {
    try {
      this.start = await this._service.initiate() ?? {}
      this.landingMessage = this.start.reservations?.length === 0 ? 'Sorry, you do not have any reservation today.' : ''
    } catch (failure) {
      const refusal = failure instanceof FailedAnswer && failure.status === 400 ? failure.data as ErrorReply | null : null
      this.landingMessage = sentences(refusal?.errors ?? []) || firstMessage(failure)
      this.hasFailed = !refusal
    }
  }

  get booths() {
    return (this.start.reservations ?? []).map(({ id, location, time, address }) => ({
      id,
      label: joined(' at ', location, time),
      footnote: address ?? '',
      banner: joined(' at ', joined(', ', location, address), time),
    }))
  }

  get banner() {
    return this.booths.find(({ id }) => String(id) === this.selectedBoothId)?.banner
  }

  onBoothSelected() {
    if (!this.stagedBoothId) return
    if (this.stagedBoothId !== this.selectedBoothId) this.resetModel()
    this.selectedBoothId = this.stagedBoothId
    this.show('cookies')
  }

  send({ amount, zipCode, token }: Charge) {
    return this._service.postBoothPayment({
      id: this.selectedBoothId, amount, customer_email: this.customerEmail, zip_code: zipCode, token, cookies: this.cookies,
    })
  }

  onAllDone() {
    this.resetModel()
    this.show('cookies')
  }

  private resetModel() {
    this.cookieCounts = new CookieCounts()
    this.customerEmail = ''
    this.cardZipCode = ''
  }
}
