/*
 * Drives the list of a troop's booth reservations, with its totals, its filters and the actions on
 * each row. onApplyTroop() sets the troop and starts the reading; the grid then calls
 * readReservations(), which joins reservations, sales and products into rows and fills `sales` and
 * `summary` on the way. Those two fields later decide whether a division is asked about first and
 * whether there is something to export. The troop may change while requests are under way, so an
 * answer has to be matched with the troop it was asked for.
 */
import { watch } from 'vue'
import { state } from '@/app/state'
import { confirm } from '@/platform/dialogs'
import { openOutside } from '@/platform/outside'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import type { RowOption } from '@/widgets/choices/VelGridEllipsis.vue'
import { withProductsOf } from '@/widgets/cookieCard/products'
import { DataGrid } from '@/widgets/grid/DataGrid'
import type { TroopBoothKpis } from '../boothTypes'
import { confirmDeletion } from '@/components/booths/parts/confirmDeletion'
import {
  admittedBy, containing, firstFilters, isVirtual, reservationColumns, showTovrinDivider, toRows, toSummary,
  type ReservationGridRow,
} from './reservationRows'
import { reservationService, type TroopBoothSales } from './reservationService'
import strings from './strings'

const distributes = (question: { title: string, text: string }) => confirm({ ...question, yes: 'Distribute', no: 'Cancel' })

export class ReservationController {
  readonly texts = i18n.getResource(strings)
  readonly organization = state.params.troopId ? { id: state.params.troopId as Id } : undefined
  readonly filters = firstFilters(state.params.queryType)
  readonly grid: DataGrid<ReservationGridRow> = new DataGrid<ReservationGridRow>({
    id: 'gridContainer',
    columns: reservationColumns,
    // Takes no argument: the troop is read from the controller each time the grid loads.
    dataSource: () => this.readReservations(),
    rowKey: 'id',
    pageSize: 10,
    headerFilter: true,
    fitted: true,
    emptyText: 'No reservation matches.',
  })

  troopId?: number
  kpis?: TroopBoothKpis
  readonly counting = new Reading()
  searchText = ''
  summary = toSummary({}, [])
  enableDistribution = true
  private sales: TroopBoothSales = {}

  constructor(private readonly _service = reservationService, private readonly _session = sessionService) {}

  async init() {
    watch(this.filters, this.filterGrid)
    // Only an explicit false switches distribution off; a failed request leaves it on.
    this.enableDistribution = await this._service.getBoothDistributeIsEnable().catch(() => true) !== false
  }

  /** Nothing of the troop before stays: the actions would work on it under the new troop's id. */
  onApplyTroop(id: Id) {
    if (!id) return
    // Set before the reload, because both the list and the figures take the troop from this field.
    this.troopId = Number(id)
    this.kpis = undefined
    this.grid.forget()
    this.filterGrid()
    return this.getAllReservations()
  }

  getAllReservations() {
    // Not waited for, so slow figures don't hold back the list.
    void this.readFigures()
    return this.grid.reload()
  }

  readFigures() {
    if (!this.troopId) return
    // A null answer becomes an empty object, which tells "no figures" from `undefined`, "not read
    // yet".
    const request = () => this._service.getBoothKpis(this.troopId!).then(kpis => kpis ?? {})
    return this.counting.follow(request, (kpis) => { this.kpis = kpis })
  }

  private async readReservations() {
    // Kept for the whole reading, since the field may name another troop by the time the answers
    // arrive.
    const troopId = this.troopId!
    const [offered, list, sales] = await Promise.all([
      this._session.getCookiesAsArray(),
      this._service.getTroopReservations(troopId),
      this._service.getTovrinBoothDivider(troopId),
    ])
    const reservations = list?.reservations ?? []
    // Cookies of the sales and of all reservations are gathered, so that the rows and the summary
    // can share one list of products.
    const sold = [sales, ...reservations].flatMap(record => record?.cookies ?? [])
    const products = await withProductsOf(sold, offered)
    // A late answer for an earlier troop must not overwrite the totals of the current one. The
    // rows are returned either way; this check guards only the controller's own fields.
    if (troopId === this.troopId) {
      this.sales = sales ?? {}
      this.summary = toSummary(this.sales, products)
    }
    return toRows(reservations, products)
  }

  /** The flags and the search replace one another. */
  filterGrid() {
    this.searchText = ''
    this.grid.filter = admittedBy(this.filters)
  }

  applySearchFilter(text: string) {
    // The flags themselves stay as they are, so the next filterGrid() brings them back into force.
    this.grid.filter = containing(text)
  }

  actionsOf(row: ReservationGridRow, isNarrow: boolean): RowOption[] {
    const hasPlace = row.type !== 'VIRTUAL_DELIVERY'
    const removal = { label: isNarrow ? 'Remove' : 'Remove Reservation', removes: true, callback: () => this.remove(row) }
    // Each action is paired with the condition for offering it, and the order here is the order in
    // the menu. A virtual pick-up can be removed only in the narrow layout, a virtual delivery in
    // neither.
    const actions: [RowOption, boolean][] = [
      [{ label: 'Booth Details', callback: () => this.onGoToDetails(row) }, hasPlace],
      [{ label: 'Tovrin Booth Divider', callback: () => this.onGoToDivider(row) }, showTovrinDivider(row)],
      [removal, isNarrow ? hasPlace : !isVirtual(row)],
    ]
    return actions.filter(([, isOffered]) => isOffered).map(([action]) => action)
  }

  private onGoToDetails({ boothId, type }: ReservationGridRow) {
    // A virtual pick-up opens on the same screen as a booth the troop secured itself; the other
    // types open on that of the council's booths.
    const isOwn = type === 'TROOP_SECURED' || type === 'VIRTUAL_PICK_UP'
    return state.go(isOwn ? 'troopSecuredBooth' : 'councilBooth', { id: boothId, previousState: 'reservation' })
  }

  private async onGoToDivider(row: ReservationGridRow) {
    const params = { troopId: this.troopId, reservationId: row.id }
    if (isVirtual(row)) return state.go('tovrinVirtualBoothDivider', params)
    // Sales already divided as a total would be replaced by dividing a single booth, so the user
    // is asked first. Virtual booths have left by the line above, without a question.
    if (this.sales.is_globally_distributed && !await distributes(this.texts.distributeBooth)) return
    await state.go('tovrinBoothDivider', params)
  }

  async onDistributeAllSales() {
    // The same question the other way round: dividing the total replaces a division made booth by
    // booth.
    if (this.sales.is_tovrin_booth_divider && !await distributes(this.texts.distributeTotal)) return
    await state.go('tovrinBoothDivider', { troopId: this.troopId, isTotalDistribution: true })
  }

  private remove(row: ReservationGridRow) {
    const { title, done } = this.texts.remove
    // The request is handed to the grid as a function, so the row and its deletion on the server
    // stay tied together.
    const deletion = () => this.grid.deleteRows([row], () => this._service.deleteReservation(row.id))
    const agrees = () => confirmDeletion(title, `${row.store}\n${row.date}, ${row.time}`)
    return act(deletion, { agrees, done })
  }

  get hasExport() {
    // Virtual sales count only when something was sold and it has been distributed. One such row
    // is enough for an export even if the summary is at 0.
    const hasVirtual = this.grid.rows.some(row => isVirtual(row) && row.quantity > 0 && row.isVirtuallyDistributed)
    return this.summary.totalQuantity > 0 || hasVirtual
  }

  onExportTRBDSalesReport() {
    openOutside(this._service.exportAddress(this.troopId!))
  }
}
