/*
 * Keeps the state of one e-card order, with step telling which part is current. submitForm comes
 * first: for BISCDIRECT it leads away to the store, otherwise it fetches the invitation, whose
 * token and contact go along with the order. From the order form the customer either pays on
 * delivery, which ends at the confirmation, or goes on to the card payment, which orders through
 * orderAndPay. Answers to the check can come late, so they are compared with the newest attempt
 * before they change anything.
 */
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { showCaptcha, type Captcha } from '@/platform/captcha'
import { toast, toastIfNotAlready } from '@/platform/messages'
import { leaveFor } from '@/platform/outside'
import { showFromTop } from '@/platform/page'
import { act, waitFor } from '@/services/requests/act'
import { waitsForChange } from '@/services/requests/unanswered'
import { i18n } from '@/services/vocabulary/i18n'
import { CookieCounts } from '@/widgets/cookieCard/CookieCounts'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { Outcome } from '@/widgets/payment/paymentResult'
import type { Charge } from '@/widgets/payment/VelPaymentStep.vue'
import { deliveryCookieOrderService, type CustomerInvitation, type EmailCheck } from './deliveryCookieOrderService'
import { strings } from './strings'

type Step = 'email-validation' | 'order-history' | 'cookie-order-form' | 'cookie-order-confirmation' | 'cc-payment'

const askForCaptcha = () =>
  toast('Please enter Recaptcha. If you do not see Recaptcha, please reload page.', 'warning')

/** A customer's visit from the link of an e-card: the check of her address, the order, the payment. */
export class DeliveryCookieOrderController {
  readonly invitationId = String(state.params.invitationId ?? '')
  /**
   * An empty type in the address becomes DELIVERY as well, because || also replaces the empty
   * string.
   */
  readonly type = String(state.params.type || 'DELIVERY')
  language = 'EN'
  step: Step = 'email-validation'

  checkForm = new FormRecord()
  email = ''
  private captcha?: Captcha
  /** The captcha of the newest check: each serves for one. */
  private sentCaptcha?: string

  invitation: CustomerInvitation = {}
  contact: CustomerContact = {}
  orderForm = new FormRecord()
  cookieCounts = new CookieCounts()
  zipCode = ''
  orderConfirmationNumber?: number

  constructor(private readonly _service = deliveryCookieOrderService) {}

  get spanish() {
    return this.language === 'ES'
  }

  init() {
    i18n.lang = String(state.params.language ?? 'EN')
    // Read back from i18n and not from the address, so that the contact gets the language in use:
    // the test opens the page with fr and finds EN.
    this.language = i18n.lang
  }

  /** Without its script there is no captcha; Submit then says what to do. */
  async showCaptchaIn(element: HTMLElement) {
    this.captcha = await showCaptcha(element).catch(() => undefined)
  }

  async submitForm() {
    if (!this.checkForm.valid) return this.checkForm.invalidate()
    const captcha = this.captcha?.response()
    if (!captcha) return askForCaptcha()
    const check = { captcha, email: this.email }
    const send = () => {
      // Noted at the moment of sending, which makes every earlier attempt outdated from here on.
      this.sentCaptcha = captcha
      return this.type === 'BISCDIRECT' ? this.handOverToStore(check) : this.openInvitation(check)
    }
    // The failure handler gets the check of this attempt, so a late failure is measured by its own
    // captcha and not by a newer one.
    await waitFor(send, { isJob: true, failed: () => this.onCheckFailed(check) })
  }

  /** She may have tried again after a long wait, or be at her order already. A corrected address is to be checked anew. */
  private isOutdated({ captcha, email }: EmailCheck) {
    if (this.step !== 'email-validation' || captcha !== this.sentCaptcha) return true
    // From here on this is the newest attempt. If the address has been changed since, its captcha
    // is used up, so the method also resets it and asks for a new one; callers only have to stop.
    if (email === this.email) return false
    this.captcha?.reset()
    askForCaptcha()
    return true
  }

  private onCheckFailed(check: EmailCheck) {
    if (this.isOutdated(check)) return
    this.captcha?.reset()
    toastIfNotAlready()
  }

  private async handOverToStore(check: EmailCheck) {
    const answer = await this._service.postBiscdirectValidateUser(this.invitationId, check)
    // The order of the conditions matters: for an outdated check leaveFor is not called at all, so
    // nobody is taken away from her order.
    if (!this.isOutdated(check) && !leaveFor(answer?.url ?? '')) toast('Invalid URL')
  }

  private async openInvitation(check: EmailCheck) {
    const invitation = await this._service.postValidateUser(this.invitationId, check)
    if (this.isOutdated(check)) return
    // Comes after the test for outdated checks, so a late empty answer raises no error.
    if (!invitation) throw new Error('The answer to the check is empty')
    this.invitation = invitation
    this.contact = invitation.contact ?? { email: check.email }
    // Fills in a language that is missing, null or empty, and keeps one that is set.
    this.contact.language ||= this.language
    this.show(invitation.orders?.length ? 'order-history' : 'cookie-order-form')
  }

  toOrderForm() {
    this.show('cookie-order-form')
  }

  /** The order buttons are off while something is missing: this says what. */
  showAllErrors() {
    for (const field of this.orderForm.controls) if (field.errors.includes('required')) field.changed = true
  }

  private validateCookiesQuantity() {
    // Negative numbers are looked for first: -1 and 2 bring the message about them, and nothing
    // but zeros brings the request for quantities. The result is true only if no quantity is below
    // zero and at least one is above.
    const quantities = this.cookieCounts.rows.map(row => row.quantity)
    if (quantities.some(quantity => quantity < 0)) toast('Cookie packages cannot be a negative number.')
    else if (!quantities.some(Boolean)) toast('Please enter quantities to complete your order', 'warning')
    else return true
    return false
  }

  async orderCookieDelivery() {
    if (!this.validateCookiesQuantity()) return
    const order = { ...this.visit(), cookies: this.generateCookies() }
    const { unanswered } = i18n.getResource(strings).form
    const placed = await act(() => this._service.postDeliveryOrder(order), { unanswered })
    // In both cases the form is not marked as submitted and keeps its entries, so the order can be
    // sent again.
    if (!placed || placed.isLeft) return
    this.orderForm.markSubmitted()
    this.orderConfirmationNumber = placed.answer?.order_number
    this.show('cookie-order-confirmation')
  }

  orderCookieDeliveryPayNow() {
    // The quantities have to be checked before the payment step, since orderAndPay sends them
    // without looking at them.
    if (!waitsForChange() && this.validateCookiesQuantity()) this.show('cc-payment')
  }

  orderAndPay({ token, zipCode, amount }: Charge) {
    return this._service.postDeliveryOrderWithPayment({
      ...this.visit(),
      amount,
      zip_code: zipCode,
      customer_email: '',
      cookies: this.generateCookies(),
      credit_card_token: token,
    })
  }

  /** What she has entered meanwhile is the same order once more. */
  onLatePayment({ step }: Outcome) {
    // The late payment has already bought these cookies. Emptying the counts keeps a second card
    // from paying for them again.
    if (step === 'paid') this.resetModel()
  }

  private resetModel() {
    this.cookieCounts = new CookieCounts()
    this.zipCode = ''
  }

  orderMore() {
    // The invitation and the contact stay, so another order needs no new check of the address.
    this.resetModel()
    this.toOrderForm()
  }

  private visit() {
    return { invitation_id: this.invitationId, token: this.invitation.token, contact: this.contact }
  }

  private generateCookies() {
    // Rows with a quantity of 0 are sent too.
    return this.cookieCounts.rows.map(({ id, quantity }) => ({ id, quantity }))
  }

  private show(step: Step) {
    this.step = step
    showFromTop()
  }
}
