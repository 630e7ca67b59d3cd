/*
 * Serves one page with two uses, told apart by actionType in the route: REASSIGN hands the order
 * to another girl, anything else edits its products. init reads the user, then the order, and
 * loads the products only for editing. Both actions ask through askAndSend and use the order read
 * by init. After a reassignment the page is left, while after a save it stays open and the form is
 * marked as submitted.
 */
import dayjs from 'dayjs'
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import { toCents } from '@/services/tools/money'
import { CookieCounts, type CookieProduct } from '@/widgets/cookieCard/CookieCounts'
import { loadProducts, withProductsOf } from '@/widgets/cookieCard/products'
import { askAndSend } from '../askAndSend'
import { GirlChooser } from '../GirlChooser'
import { directShipOrderService, type GirlDirectShipOrder } from './directShipOrderService'

/** Moves a girl's shipped order to another girl, or changes its products while the total stays. */
export class DirectShipOrderController {
  readonly isReassignFlow = state.params.actionType === 'REASSIGN'
  readonly form = new FormRecord()
  /**
   * The present owner is read when the chooser asks, since the order isn't there yet at this
   * point.
   */
  readonly chooser = new GirlChooser({ present: () => this.order?.girl_id })
  order?: GirlDirectShipOrder | null
  products?: CookieProduct[]
  cookieCounts = new CookieCounts()
  isUserAdminOfCouncil = false
  readonly reading = new Reading()
  private isUserKnown = false

  constructor(private readonly _service = directShipOrderService, private readonly _session = sessionService) {}

  async init() {
    const id = String(state.params.orderId ?? '')
    await this.reading.run(async () => {
      const { role } = await this._session.getMeInfo()
      // Set as soon as the user has answered, so noAccess can tell a missing order from a user who
      // couldn't be read.
      this.isUserKnown = true
      this.isUserAdminOfCouncil = role?.role === 'Council' && role.role_level === 1
      if (this.isReassignFlow) void this.chooser.prefillServiceUnit()
      this.order = await this._service.getdirectShipOrder(id)
      // An answer of null is no error to the request, so the reading is failed by hand.
      if (!this.order) return this.reading.fail()
      if (!this.isReassignFlow) await this.loadCookies(this.order)
    })
  }

  private async loadCookies({ cookies, order_amount: amount }: GirlDirectShipOrder) {
    // The order's own cookies are passed along, so a product that the online list no longer holds
    // still gets a row.
    this.products = await withProductsOf(cookies, await loadProducts('online'))
    this.cookieCounts = new CookieCounts(cookies?.map(({ id, quantity }) => ({ id, quantity })), amount)
  }

  get noAccess() {
    const isOrderMissing = this.reading.failed && this.isUserKnown && !this.order
    return isOrderMissing && !this.isUserAdminOfCouncil
  }

  get title() { return `DirectShip Order ${this.number}` }
  private get number() { return this.order?.order_number ?? '' }

  get subtitle() {
    // dayjs takes undefined for the present moment, but null for an invalid date. Without the null
    // an order with no timestamp would show today.
    const created = dayjs(this.order?.created_timestamp || null)
    return created.isValid() ? `Order Date: ${created.format('MMMM D, YYYY @ h:mm A')}` : ''
  }

  /** Before its products have come, the card would send no rows at all. */
  get maySave() { return this.cookieCounts.rows.length > 0 }

  async onReassignClick() {
    const { order } = this
    const chosen = this.chooser.needed()
    if (!order || !chosen) return
    const isDone = await askAndSend({
      title: `Are you sure you want to reassign order  ${this.number} to ${chosen.girl} ?`,
      yes: 'Reassign',
      send: () => this._service.putDirectShipOrder({ from_girl: order.girl_id, to_girl: chosen.id }, order.order_id),
      done: () => `${this.title} successfully reassigned to ${chosen.girl}.`,
    })
    if (isDone) await this.onGoToOrders()
  }

  async onShuffleClick() {
    const paid = toCents(this.order?.order_amount)
    // Compared in cents, so 29.95 matches five times 5.99 despite fractions. An order with no
    // amount, or 0, skips the check.
    if (paid && paid !== toCents(this.cookieCounts.total.price)) {
      return toast('Order Total can\'t be changed for DirectShip Order.', 'warning')
    }
    const isDone = await askAndSend({
      title: `Are you sure you want to save order  ${this.number} ?`,
      yes: 'Save',
      send: () => this.saveDirectShip(),
      done: () => `${this.title} is successfully saved.`,
    })
    // Later changes count as unsaved again from here on.
    if (isDone) this.form.markSubmitted()
  }

  onGoToOrders() {
    return state.go('orders')
  }

  private saveDirectShip() {
    const { order_id, cookies } = this.order!
    // Ids can be text or numbers, so both sides are turned into numbers before they are compared.
    const held = new Set(cookies?.map(({ id }) => Number(id)))
    const rows = this.cookieCounts.rows.map((row) => {
      const { id, quantity, name, footNote, color, unitCost, packagesPerCase, quantityCounts, boothCounts } = row
      const shown = { name, footNote, color, unitCost, packagesPerCase, quantityCounts, boothCounts }
      // Only a product that the order held when it was read carries boothQuantity; for one added
      // since, the key is left out altogether.
      return { id: String(id), quantity, ...shown, ...(held.has(Number(id)) && { boothQuantity: row.boothQuantity }) }
    })
    return this._service.patchShuffleDirectShipOrderQuantities(rows, order_id)
  }
}
