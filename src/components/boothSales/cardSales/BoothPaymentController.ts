/*
 * Leads a volunteer through card sales at one of the day's booths. `init` reads the booths, or the
 * reason why there are none to sell at; `onBoothSelected` then makes the staged booth the chosen
 * one and opens the cookies, and `send` charges the card for it. The entries belong to one
 * customer and are emptied for the next, while the booth stays.
 */
import { FailedAnswer } from '@/services/requests/http'
import { sentences, type ErrorReply } from '@/services/requests/baseRequester'
import { Reading } from '@/services/requests/Reading'
import { TimeZone } from '@/services/session/TimeZone'
import { CookieCounts } from '@/widgets/cookieCard/CookieCounts'
import type { Charge } from '@/widgets/payment/VelPaymentStep.vue'
import { CardSale } from '@/widgets/payment/CardSale'
import { boothPaymentService, type BoothPaymentInit } from './cardSaleServices'
import { joined } from './joined'

/** A volunteer takes her customers' cards at a booth, one after the other. */
export class BoothPaymentController extends CardSale {
  start: BoothPaymentInit = {}
  readonly reading = new Reading()
  /** Why no cards are taken now. */
  refusal = ''
  readonly timeZone = new TimeZone()
  stagedBoothId?: string | null
  customerEmail = ''
  private selectedBoothId = ''

  constructor(private readonly _service = boothPaymentService) {
    super()
  }

  /**
   * An answer of null becomes an empty start. A failure leaves `start` as it was and may fill
   * `refusal`.
   */
  async init() {
    const request = this._service.initiate().then(start => start ?? {})
    const noteRefusal = (failure: unknown) => { this.refusal = refusalIn(failure) }
    await this.reading.read(request, (start) => { this.start = start }, noteRefusal)
  }

  /** Stands in place of the steps. */
  get landingMessage() {
    // Loading comes first, since the start is still empty then. Only a list that is there and
    // empty says that nothing is reserved; a missing one falls through to the refusal or failure.
    if (this.reading.loading) return 'Please Wait ...'
    if (this.start.reservations?.length === 0) return 'Sorry, you do not have any reservation today.'
    return this.refusal || this.reading.failure
  }

  get booths() {
    return (this.start.reservations ?? []).map(({ id, location, time, address }) => ({
      id,
      label: joined(' at ', location, time),
      footnote: address ?? '',
      banner: joined(' at ', joined(', ', location, address), time),
    }))
  }

  /**
   * Ids can be other than strings, the selection is one, hence the `String`.
   */
  get banner() {
    return this.booths.find(({ id }) => String(id) === this.selectedBoothId)?.banner
  }

  onBoothSelected() {
    if (!this.stagedBoothId) return
    // Applying the same booth again keeps the cookies and the email; another booth starts from
    // nothing.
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

/**
 * Takes the server's own sentences from status 400 only. For others the empty text lets
 * `landingMessage` use the reading's failure.
 */
const refusalIn = (failure: unknown) =>
  (failure instanceof FailedAnswer && failure.status === 400 ? sentences((failure.data as ErrorReply | null)?.errors ?? []) : '')
