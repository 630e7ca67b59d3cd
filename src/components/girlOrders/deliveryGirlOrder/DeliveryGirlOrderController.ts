/*
 * Leads a girl through a delivery order, from loading over the customer and the cookies to what
 * follows the save. `init` reads the council's preferences and then, given an id, the order, from
 * which the customer, the counts and the choices are filled. The choices decide through
 * `offeredChoices` what may be picked and whether a card step follows. `goOn` checks and may ask
 * first; `saveOrder` then settles an earlier save that had no answer, gathers all parts into one
 * body and sends it. The reply is kept in `saved`, so that the move to the next screen can be
 * repeated without saving again.
 */
import { watch } from 'vue'
import { state } from '@/app/state'
import { FilledIn } from '@/forms/FilledIn'
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { showFromTop } from '@/platform/page'
import { act } from '@/services/requests/act'
import { FirstSave, mayBeNew, saveAgain } from '@/services/requests/FirstSave'
import { Reading } from '@/services/requests/Reading'
import { readMimic } from '@/services/session/mimic'
import { sessionService, type CouncilPreferences } from '@/services/session/sessionService'
import { dayAt, showDay, today } from '@/services/tools/days'
import { holds } from '@/services/tools/holds'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Id } from '@/services/vocabulary/id'
import { CookieCounts, type CookieProduct } from '@/widgets/cookieCard/CookieCounts'
import { loadProducts, withProductsOf } from '@/widgets/cookieCard/products'
import { getGirlOrdersInformation, type GirlOrder } from '../girlOrder'
import { firstChoices, isSocialLinkOrder, offeredChoices, questionBeforeSaving } from './choiceRules'
import { CustomerDetails } from './CustomerDetails'
import { deliveryGirlOrderService, type GirlOrderBody, type SaveReply } from './deliveryGirlOrderService'

type Step = 'loading' | 'landing' | 'customer-details' | 'cookie-selection' | 'saved' | 'order-complete'

const forGood = { replace: true }

/** Only the shown step asks before it is left, so it answers for what is unsaved in the other. */
function carryChanges(from: FormRecord, to: FormRecord) {
  // `||=` can only add a change: a step without edits does not clear what the other one has
  // already taken over.
  to.changed ||= from.changed
  from.markSubmitted()
}

/** One visit of the wizard in which a girl takes a customer's order or changes it. */
export class DeliveryGirlOrderController {
  readonly id = state.params.id as Id | undefined
  /**
   * An order opened by its id goes back to the list when no origin was given. A new one without an
   * origin has no previous state.
   */
  readonly previousState = (state.params.previousState ?? (this.id ? 'manage-order' : undefined)) as string | undefined
  readonly reading = new Reading()
  step: Step = 'loading'
  payment: CouncilPreferences['girlOrderPayment']
  loaded?: GirlOrder
  /** Those of a loaded order; for a new one the cookie card asks by itself. */
  products?: CookieProduct[]
  customer = new CustomerDetails()
  form = new FormRecord()
  cookieCounts = new CookieCounts()
  choices = firstChoices()
  question: ReturnType<typeof questionBeforeSaving>
  /** What follows from the save, once the order is stored. */
  saved?: { reply: SaveReply, takesCard: boolean }
  private isLeft = false
  private readonly unpaid = new FilledIn()
  private readonly firstSave = new FirstSave<GirlOrderBody, GirlOrder>()
  /** Of a new order that was stored without an answer. */
  private storedId?: number

  constructor(private readonly _service = deliveryGirlOrderService) {}

  get offered() {
    const { loaded, choices, payment } = this
    return offeredChoices({ ...payment, ...choices, loaded, admin: readMimic().isAdmin })
  }

  get remarks() {
    const { paid_date: paid, payment_declined_date: declined } = this.loaded ?? {}
    const { paymentAllowed, paymentStartDate: start } = this.payment ?? {}
    // The comparison is strict: with a start on the 10th the remark shows up to the 9th and is
    // gone on the day itself.
    const isEarly = !paymentAllowed && start && today() < dayAt(start)
    return [
      paid && `*This order is paid on ${showDay(paid)}`,
      declined && `*Credit card payment on ${showDay(declined)} was declined`,
      isEarly && `*You will be able to collect payments for your orders on ${showDay(start)}.`,
    ].filter(remark => !!remark) as string[]
  }

  async init() {
    watch(() => this.offered.methods, (methods) => {
      // An empty list means that no methods are shown, as when the order is set to unpaid, and
      // then the choice stays as it was. A list that lacks the card moves a chosen card back to
      // cash, so that no hidden method is sent.
      const isCardGone = methods.length && !methods.includes('3')
      if (isCardGone && this.choices.paymentMethodId === '3') this.choices.paymentMethodId = '1'
    })
    // The closing page needs neither preferences nor an order, so nothing is requested for it.
    if (state.params.toOrderCompletePage) this.step = 'order-complete'
    else await this.reading.run(() => this.start())
  }

  private async start() {
    const { toCookieSelection } = state.params
    const { girlOrderPayment, allowsOnlineMarketing } = await sessionService.getCouncilPreferences()
    this.payment = girlOrderPayment
    // Compared with `false`, so a council without this preference is let through. It stands before
    // the order is loaded, as the landing page shows none.
    if (allowsOnlineMarketing === false) return this.show('landing')
    // The step stays at "loading" when the order is missing, so no empty form can be saved over
    // it.
    if (this.id && !await this.loadGirlOrder(this.id)) return this.reading.fail()
    this.step = toCookieSelection ? 'cookie-selection' : 'customer-details'
  }

  private async loadGirlOrder(id: Id) {
    const [order, products] = await Promise.all([this._service.getGirlOrderInformation(id), loadProducts('online')])
    if (!order) return false
    // Adds the products that the order holds but the list no longer has. Without them their
    // packages would drop out of the total.
    this.products = await withProductsOf(order.cookies, products)
    this.loaded = order
    this.customer.load(order)
    this.cookieCounts = new CookieCounts(order.cookies ?? [], order.amount)
    this.choices = firstChoices(order)
    return true
  }

  private show(step: Step) {
    // An answer may arrive after the screen was left; it must not change the step or scroll the
    // page that shows by then.
    if (this.isLeft) return
    this.step = step
    showFromTop()
  }

  toPreviousState() {
    // Needs a previous state, which a new order may lack.
    void state.go(this.previousState!)
  }

  async toCookieSelection() {
    // Enter or a tap gets here straight from the e-mail field. She has to see whom its address brings up.
    if (await this.customer.bringsUpOthers() || !this.customer.check()) return
    carryChanges(this.customer.form, this.form)
    this.show('cookie-selection')
  }

  toCustomerDetails() {
    carryChanges(this.form, this.customer.form)
    this.show('customer-details')
  }

  onStatusChosen(status: string) {
    // Takes back the "no" of an earlier cancellation before a new one is set. Going from Cancelled
    // to Ordered thus restores "yes" if that was chosen before.
    this.unpaid.takeBack()
    if (enumHelper.isGirlOrderStatusCancelled(status)) this.unpaid.fill(this.choices, { paidStatus: 'no' })
  }

  /** Save and Next alike. */
  async goOn() {
    if (!this.cookieCounts.total.price) {
      const text = 'Your order total is $0. Please add more cookies to your order or save your order now and pay later!'
      return toast(text, 'warning')
    }
    // A new order that is cancelled is not sent at all. Its form is marked as submitted first, so
    // that the list opens without the question about unsaved changes.
    if (!this.loaded && enumHelper.isGirlOrderStatusCancelled(this.choices.status)) {
      this.form.markSubmitted()
      return state.go('manage-order')
    }
    // A new order has no question and is saved at once. Otherwise the save waits until the answer
    // calls `saveOrder` or `dropQuestion`.
    this.question = this.loaded && questionBeforeSaving(this.loaded, this.choices)
    if (!this.question) await this.saveOrder()
  }

  dropQuestion() {
    this.question = undefined
  }

  async saveOrder() {
    // Has to come before the body is built: an id found here goes into the body and turns a second
    // POST into a PUT of the stored order.
    if (!await this.firstSave.settle(this.findStored, ({ id }) => { this.storedId = id })) return
    const body = this.populateOrderObject()
    // The method alone is not enough. An order already paid by card still sends 3, but its button
    // is "Save", so no second card is asked for.
    const takesCard = this.offered.button === 'Next' && enumHelper.isOrderPaymentMethodCreditCard(body.payment_method_id)
    const { putGirlOrder, postGirlOrder } = this._service
    const saved = await act(() => (body.id ? putGirlOrder(body) : this.firstSave.send(body, () => postGirlOrder(body))), {
      done: 'You have successfully saved your order.',
      failed: 'Error could not save your order.',
      unanswered: saveAgain,
    })
    // The question goes after a failure too, while the choices stay, so the next press asks again.
    this.dropQuestion()
    if (!saved || saved.isLeft) return
    this.form.markSubmitted()
    this.saved = { reply: saved.answer ?? {}, takesCard }
    await this.leaveSavedOrder()
  }

  /** The list tells only the day of an order. For another customer, it is another one. */
  async findStored({ delivery_contact: sent, cookies }: GirlOrderBody) {
    const { role } = await sessionService.getMeInfo()
    // The e-mail address is the one that stands in the form now, the rest is what was sent. If she
    // has changed it since, the stored order does not match and the new one is saved as its own.
    const contact = { ...sent, email: this.customer.deliveryContact.email }
    const orders = await getGirlOrdersInformation(role?.girl_id)
    return (orders ?? []).filter(order => mayBeNew(order.order_date) && holds(order, { delivery_contact: contact, cookies }))
      .map(order => ({ stored: order, made: order.order_date, name: `Order ${order.id} for ${this.customer.names}` }))
  }

  /** When the next screen can't be loaded, she is told that the order is saved, and may try the move again. */
  async leaveSavedOrder() {
    const { reply, takesCard } = this.saved!
    this.show('loading')
    await this.orderSavedHandler(reply, takesCard).catch(() => toast('Please check your connection.', 'warning'))
    // Reached with "loading" when the move failed or was stopped. After a move that worked, `show`
    // does nothing if the wizard has been destroyed, and "order-complete" is left alone.
    if (this.step === 'loading') this.show('saved')
  }

  /** The way back skips the form: it would begin a second order. */
  private async orderSavedHandler({ order_number, receipt }: SaveReply, takesCard: boolean) {
    // The reply's number comes last: it is needed for a first save that was answered, when neither
    // a loaded order nor a found one gives the id.
    const id = this.loaded?.id ?? this.storedId ?? order_number
    // The card comes before the receipt, as the charge is still to be made. Without a receipt
    // nothing has to be settled on a further screen, so the list follows.
    if (takesCard) return state.go('pay-delivery-girl-order', { id, displayCreditCard: true }, forGood)
    if (!receipt) return state.go('manage-order', {}, forGood)
    if (receipt.customer_owes) return state.go('pay-delivery-girl-order', { id, receipt }, forGood)
    this.show('order-complete')
  }

  private populateOrderObject(): GirlOrderBody {
    const { loaded, choices, customer, cookieCounts } = this
    // Decides the method as well. An order paid by check sends 2, and the same order set to unpaid
    // sends 0.
    const paid = choices.paidStatus === 'yes'
    // Without its card, an order from her link would turn into an ordinary one.
    const unpaidMethod = isSocialLinkOrder(loaded) ? loaded!.payment_method_id : 0
    return {
      id: loaded?.id ?? this.storedId ?? null,
      delivery_contact: customer.toSend(),
      amount: cookieCounts.total.price,
      packages: cookieCounts.total.packages,
      source: loaded?.source ?? 'KEYED',
      type: loaded?.type ?? 'DELIVERY',
      paid,
      status: choices.status,
      payment_method_id: Number(paid ? choices.paymentMethodId : unpaidMethod),
      cookies: cookieCounts.lines().map(({ id, quantity }) => ({ id: String(id), quantity })),
      save_to_contact: customer.saveToContact,
      ...(customer.contactId && { contact: { id: customer.contactId } }),
    }
  }

  newOrder() {
    // Without `reload` the route could be the one that is open already, and the finished visit
    // would stay.
    void state.go('delivery-girl-order', { previousState: 'manage-order' }, { reload: true })
  }

  destroy() {
    this.isLeft = true
  }
}
