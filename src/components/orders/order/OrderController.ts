import dayjs from 'dayjs'
import { effectScope, reactive } from 'vue'
import { toastIfNotAlready } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import { LoadedList } from '@/services/requests/LoadedList'
import { Reading } from '@/services/requests/Reading'
import { soon } from '@/services/requests/soon'
import { sessionService } from '@/services/session/sessionService'
import { TimeZone } from '@/services/session/TimeZone'
import { OrderFilters, quickQuery } from './filters/OrderFilters'
import { OrderList } from './list/OrderList'
import { toRows } from './list/rows'
import { RowActions } from './list/RowActions'
import { orderService, type ListedProduct, type OrderSearchQuery, type OrderTotalsEntry } from './orderService'
import { reviewCards, totalsCard } from './totals/summaryCards'

const removeDuplicateCookies = (products: ListedProduct[]) =>
  products.filter((product, i) => products.findIndex(({ id }) => Number(id) === Number(product.id)) === i)

/** Manage Orders: the one list in which every role finds its orders of every kind. */
export class OrderController {
  readonly timeZone = new TimeZone()
  readonly reading = new Reading()
  products: ListedProduct[] = []
  kpis = new LoadedList<OrderTotalsEntry>()
  /** There once the user, the council's preferences and the products are. */
  parts?: { filters: OrderFilters, list: OrderList, actions: RowActions }
  hasSearched = false

  /** The council is still reviewing the initial orders, so the bar below the list tells how far it is. */
  private initialOrderKbBar = false
  /** What the listed orders were searched by. */
  private query?: OrderSearchQuery
  /** Ends the grids' watchers with the screen, though they are made after a wait. */
  private readonly _scope = effectScope()

  constructor(private _service = orderService, private _session = sessionService) {}

  async init() {
    void this.kpis.loadAfresh(this._service.getDashboard)
    await this.reading.run(async () => {
      const [{ hasDistricts, orderDates }, me, products, shipOnly] = await Promise.all([
        this._session.getCouncilPreferences(),
        this._session.getMeInfo(),
        this._session.getCookiesAsArray(),
        soon(this.readShipOnly()),
      ])
      this.products = removeDuplicateCookies([...products, ...shipOnly ?? []])
      const dueDate = orderDates?.councilDueDate
      this.initialOrderKbBar = !['Troop', 'Cupboard'].includes(me.role?.role ?? '') && !!dueDate && dayjs().isBefore(dueDate)
      if (!this._scope.active) return
      const list = this._scope.run(() => reactive(new OrderList(this.products, this.readOrders)) as OrderList)!
      const actions = new RowActions(me, list, () => this._scope.active && this.onSearchOrderHandler())
      this.parts = { filters: new OrderFilters(me.role, !!hasDistricts), list, actions }
    })
  }

  /** By the filters, or all that stands behind a key figure. The newest search wins. */
  async onSearchOrderHandler(category?: string) {
    if (!this.parts) return
    const { filters, list } = this.parts
    const query = category ? quickQuery(category) : filters.query()
    if (!query) return
    this.query = query
    filters.closeRefineMenu()
    void this.addShipOnly()
    const searched = await waitFor(() => list.grid.reload())
    this.hasSearched ||= !!searched?.answer
    if (list.grid.failed) toastIfNotAlready(list.grid.failure)
  }

  private async readOrders() {
    const answer = await this._service.postOrdersSearch(this.query!)
    return toRows(answer?.orders ?? [], this.products)
  }

  clearFilters() {
    this.parts?.filters.clear()
    this.parts?.list.clearFilters()
  }

  /** Over all rows of the last search, whatever they are filtered by. */
  async readSummary() {
    const { filters, list } = this.parts!
    if (this.initialOrderKbBar) return reviewCards(await this._service.getInitialOrderSummary() ?? {}, filters.parties.hasDistricts)
    const entries = await this._service.postOrdersSummary({ ids: list.grid.rows.map(row => row.id) })
    return (entries ?? []).map(entry => totalsCard(entry, this.products))
  }

  /** Products that have come since the screen opened count in the Summary. No search waits for them. */
  private async addShipOnly() {
    const shipOnly = await this.readShipOnly()
    const products = removeDuplicateCookies([...this.products, ...shipOnly])
    if (products.length > this.products.length) this.products = products
  }

  /** The list does without them. */
  private readShipOnly() {
    return this._service.getDSOnlyProductDetails().then(products => products ?? [], () => [])
  }
}
