/*
 * Runs the screen on which a girl's orders are listed, filtered, changed and printed. `init`
 * builds the grid first, then reads who is signed in, the products and the totals; the girl's id
 * settled there is used by the later requests. Cards and search share the one `grid.filter`, so
 * each replaces the other. A row's action goes through `run`, which reads the order afresh and
 * either opens a `view` in place of the list or hands the order to `OrderChange` for a question.
 * An undefined `view` means that the list shows.
 */
import { watch } from 'vue'
import { state } from '@/app/state'
import { narrow } from '@/elements/narrow'
import { toast, toastIfNotAlready } from '@/platform/messages'
import { openOutside } from '@/platform/outside'
import { showFromTop } from '@/platform/page'
import { act, waitFor } from '@/services/requests/act'
import { latest } from '@/services/requests/latest'
import { Reading } from '@/services/requests/Reading'
import { readMimic } from '@/services/session/mimic'
import { sessionService, type CookieInfo, type MeInfo } from '@/services/session/sessionService'
import { dayAt, today } from '@/services/tools/days'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { DataGrid } from '@/widgets/grid/DataGrid'
import { latePayments, type GirlOrder } from '../girlOrder'
import { byName, generateOrdersGrid } from './generateOrdersGrid'
import { manageOrderService, type GirlOrderKpi } from './manageOrderService'
import { OrderChange } from './OrderChange'
import { searchFilter, type SummaryCard } from './orderFilters'
import { getPrintDetails, type OrderReport } from './report/getPrintDetails'
import { actionsOf, type RowAction } from './rowRules'

export type ListedProduct = CookieInfo & { id: string }

/** What stands in place of the list. */
type View = { name: 'order-details' | 'update-contact', order: GirlOrder } | { name: 'report', report: OrderReport }

const noOrders = 'Cannot retrieve order information.'

/** A girl's orders of the season, and all that she does with them. */
export class ManageOrderController {
  readonly reading = new Reading()
  me?: MeInfo
  products: ListedProduct[] = []
  totals: GirlOrderKpi[] = []
  readonly totalsReading = new Reading()
  grid!: DataGrid<GirlOrder>
  change!: OrderChange
  view?: View
  searchText = ''
  /** The title of the card whose orders show. */
  shownCard?: string
  /**
   * Starts as the route's parameter; `init` replaces it if the signed-in role has a girl's id of
   * its own.
   */
  private girlId = state.params.girlId as number | undefined
  private paymentEnded = false
  private shopLink?: string
  private readonly _readForCard = latest((grid: DataGrid<GirlOrder>) => grid.reload())

  constructor(private readonly _service = manageOrderService) {}

  /**
   * The grid has to exist before anything that may reload it. Its data source reads `girlId` at
   * each call rather than now, so it picks up the id that is settled further down.
   */
  async init() {
    this.grid = generateOrdersGrid(() => this._service.getGirlOrdersInformation(this.girlId))
    this.change = new OrderChange(this.loadOrders)
    watch(latePayments, this.loadOrders)
    void this.loadPaymentEnd()
    await this.reading.run(async () => {
      this.me = await sessionService.getMeInfo()
      // Must come before `loadKPIInfo`, which sends this id. The role's id wins; the route's one
      // stays only where the role has none.
      this.girlId = this.me.role?.girl_id ?? this.girlId
      // Not awaited, so a slow or failing shop link holds up neither the products nor the totals.
      void this.loadShopLink(this.me.role?.entity_id)
      this.products = await sessionService.getCookiesAsArray(undefined, true)
      void this.loadKPIInfo()
    })
  }

  private async loadPaymentEnd() {
    // A failed reading counts as no end date, which leaves payments open.
    const preferences = await sessionService.getCouncilPreferences().catch(() => undefined)
    const end = preferences?.girlOrderPayment?.paymentEndDate
    // Strictly later: on the end date itself payments are still open, and they end the day after.
    this.paymentEnded = !!end && today() > dayAt(end)
  }

  /**
   * Without an entity id, or after a failed request, no link is stored and `openShop` does
   * nothing.
   */
  private async loadShopLink(entityId?: number) {
    const answer = entityId ? await this._service.postShopify(entityId).catch(() => undefined) : undefined
    if (answer?.url) this.shopLink = `${answer.url}&source=m`
  }

  async loadKPIInfo() {
    // A null answer keeps the totals read before instead of emptying the cards.
    const request = () => this._service.getGirlOrdersKPI(this.girlId).then(totals => totals ?? this.totals)
    await this.totalsReading.follow(request, (totals) => { this.totals = totals })
  }

  /**
   * A failed reload is told by `grid.failed`, not by an exception. The totals are read again only
   * after the list succeeded.
   */
  async loadOrders() {
    await this.grid.reload()
    if (this.grid.failed) toast(noOrders)
    else await this.loadKPIInfo()
  }

  /**
   * Takes the first total whose type is among the card's types; undefined until totals have
   * arrived or if none fits.
   */
  totalOf({ types }: SummaryCard) {
    return this.totals.find(total => types.includes(total.type))
  }

  /**
   * Reads the orders before touching the filter, so a failure leaves the earlier filter, card
   * title and search text as they were.
   */
  async showOrdersOf({ title, filter }: SummaryCard) {
    await this._readForCard(this.grid)
    if (this.grid.failed) return
    this.grid.filter = filter
    this.shownCard = title
    this.searchText = ''
  }

  applySearchFilter(text = '') {
    // A card pressed just before may still be reading; without this its filter could replace the
    // search once that reading ends.
    this._readForCard.cancel()
    this.grid.filter = text ? searchFilter(text) : undefined
    this.shownCard = undefined
  }

  openShop() {
    if (this.shopLink) openOutside(this.shopLink)
  }

  newOrder() {
    void state.go('delivery-girl-order', { previousState: 'manage-order' })
  }

  /**
   * The call inside reaches the imported function, not this method. Payment end, mimic and width
   * are looked up at each call, so the actions follow their present values.
   */
  actionsOf(order: GirlOrder) {
    return actionsOf(order, { paymentEnded: this.paymentEnded, mimic: readMimic(), narrow: narrow.value })
  }

  /**
   * Editing and resending need only the id. The other actions work on an order read anew, since
   * the row may be out of date.
   */
  async run(action: RowAction, id: number) {
    if (action === 'edit') return state.go('edit-delivery-girl-order', { id, previousState: 'manage-order' })
    if (action === 'resend') return this.resendEmail(id)
    if (action === 'cancel') void this.loadOrders()
    const open = () => this.view
    const read = await waitFor(() => this._service.getGirlOrderInformation(id), { open, failed: () => toastIfNotAlready() })
    if (!read) return
    // No `read` means that the request brought nothing to go on with; a null `answer` means that
    // it succeeded without an order, which needs a message of its own.
    const order = read.answer
    if (!order) toastIfNotAlready()
    else if (action === 'view') this.showOrderDetail(order)
    else if (action === 'contact') this.show({ name: 'update-contact', order })
    else this.change.ask(action, order)
  }

  private async resendEmail(id: number) {
    await act(() => this._service.postResendEmail(id), { done: 'Approval Email sent to the parent email successfully. ' })
  }

  private showOrderDetail(order: GirlOrder) {
    const isKnown = enumHelper.isGirlOrderTypeDelivery(order.type) || enumHelper.isGirlOrderTypeDirectShip(order.type)
    if (isKnown) this.show({ name: 'order-details', order })
    else toast('Invalid order type.')
  }

  /**
   * Asks for leave first, so a refusal keeps the view and its unsaved input. After that the search
   * text, the card or search filter, the column filters and the sorting are each reset, because
   * none of them clears another.
   */
  async toManageOrders() {
    if (!await state.mayLeave('manage-order')) return
    this.searchText = ''
    this.applySearchFilter()
    this.grid.filters.clear()
    this.grid.sortBy(byName)
    this.show()
  }

  onPrint() {
    const orders = this.grid.takeAll(() => toast(noOrders))
    if (orders) this.show({ name: 'report', report: getPrintDetails(orders, this.products) })
  }

  /**
   * The report is dropped only after the orders were read again; if that fails it stays, with a
   * message.
   */
  async onClosePrintView() {
    await this.grid.reload()
    if (this.grid.failed) toast(noOrders)
    else this.show()
  }

  private show(view?: View) {
    this.view = view
    showFromTop()
  }
}
