/*
 * Takes a customer from the contact details over the cookies to the payment of an order that the
 * girl delivers. The girl's preferences come along from the landing or are read by `init`, which
 * turns back to the landing if she doesn't deliver. `send` puts together what the steps have
 * gathered, and `onAllDone` empties it.
 */
import { state } from '@/app/state'
import { waitFor } from '@/services/requests/act'
import { sessionService, type GirlOrderPreference } from '@/services/session/sessionService'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import { CardSale } from '@/widgets/payment/CardSale'
import type { Charge } from '@/widgets/payment/VelPaymentStep.vue'
import { socialLinkPaymentService } from './socialLinkPaymentService'

/** A customer orders cookies that the girl delivers. The card is charged once her caregiver approves. */
export class SocialLinkPaymentController extends CardSale {
  /**
   * Undefined unless the page before handed it over; `init` then reads it.
   */
  preference = state.params.preference as GirlOrderPreference | undefined
  contact: CustomerContact = {}
  private readonly id = String(state.params.id ?? '')

  constructor(private readonly _service = socialLinkPaymentService, private readonly _session = sessionService) {
    super()
  }

  async init() {
    // The landing offers this way only for a girl who delivers, so a preference that came along
    // isn't checked again.
    if (this.preference) return
    // A failed reading turns into an undefined answer, so it leads back to the landing like a girl
    // who doesn't deliver.
    const asked = await waitFor(() => this._session.getGeneralGirlOrderPreference(this.id).catch(() => undefined))
    if (!asked) return
    if (asked.answer?.socialLinkDelivery === true) this.preference = asked.answer
    else await this.toLanding()
  }

  onContactNext() {
    // Stays on the contact step and lets the form show what is wrong.
    if (this.form.valid) this.show('cookies')
    else this.form.invalidate()
  }

  /**
   * The charge brings the amount, ZIP code and token; contact and cookies are those of the steps
   * before.
   */
  send({ amount, zipCode, token }: Charge) {
    return this._service.postSocialLinkPayment({
      id: this.id,
      delivery_contact: this.contact,
      amount,
      donation_accepted: false,
      zip_code: zipCode,
      token,
      cookies: this.cookies,
    })
  }

  /** The way back must not lead to an order that may be placed already. */
  toLanding() {
    return state.go('social-link-landing', { id: this.id }, { replace: true })
  }

  onAllDone() {
    this.form.markSubmitted()
    // Nothing that the customer entered is left by the time the last step shows.
    this.contact = {}
    this.cookieCounts.clear()
    this.cardZipCode = ''
    this.show('place')
  }
}
