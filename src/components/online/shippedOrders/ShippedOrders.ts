/*
 * Loads shipped orders into a grid, filters them by number or by date, sums up what the filter
 * leaves and exports them. A subclass calls `load` with its request and its own column, and `grid`
 * is undefined until that has succeeded. The products read there feed both the columns and the
 * summary. One filter is in force at a time, so applying one clears the fields of the other.
 */
import { state } from '@/app/state'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import type { Day } from '@/services/tools/days'
import type { RowOption } from '@/widgets/choices/VelGridEllipsis.vue'
import { DataGrid } from '@/widgets/grid/DataGrid'
import type { DirectShipOrders } from './shippedOrderServices'
import {
  hasNumber, isBetween, shippedColumns, summaryOf, toRow, type DirectShipGridRow, type ListedProduct, type ShippedColumn,
} from './shippedRows'

const menuColumn: ShippedColumn = { key: 'actions', width: 56, align: 'center', fixed: true, sortable: false, filterable: false }

/** A list of shipped orders with its filters and its summary. `ShippedOrderList` shows it. */
export class ShippedOrders {
  /** There once the orders are. */
  grid?: DataGrid<DirectShipGridRow>
  readonly reading = new Reading()
  searchBy: string | null = 'all'
  keyword = ''
  from?: Day | null
  to?: Day | null
  private products: ListedProduct[] = []

  constructor(private readonly _session = sessionService) {}

  /**
   * Follows the filter, as it counts only the filtered rows. Before the first load it has just two
   * entries, 0 packages and 0.00 dollars.
   */
  get summary() { return summaryOf(this.grid?.filtered ?? [], this.products) }

  applySearchFilter() {
    // An empty keyword is part of every order number, so searching for nothing lifts the filter.
    if (this.grid) this.grid.filter = hasNumber(this.keyword ?? '')
    this.from = this.to = null
  }

  applyDateFilter() {
    // The grid must be loaded before this is called; `applySearchFilter` does without.
    this.grid!.filter = isBetween(this.from, this.to)
    this.keyword = ''
  }

  exportToExcel() {
    const grid = this.grid!
    // The menu column holds nothing about the order, so it stays out of the sheet.
    return grid.exportToExcel('CookieOrders', grid.columns.filter(({ key }) => key !== menuColumn.key))
  }

  protected async load(request: () => Promise<DirectShipOrders | null>, ownColumn: ShippedColumn) {
    await this.reading.run(async () => {
      // The products have to be there first, because the columns are built from them.
      this.products = await this._session.getCookiesAsArray()
      // A null reply or one without orders gives an empty list. The grid also keeps this function
      // as its source, so rows read through it later have the same shape.
      const readRows = async () => ((await request())?.orders ?? []).map(toRow)
      const rows = await readRows()
      // Made only after the rows have been read, so a failed request leaves `grid` as it was.
      this.grid = new DataGrid({
        dataSource: readRows,
        columns: [...shippedColumns(ownColumn, this.products), menuColumn],
        pageSize: 50,
        scrolling: true,
        headerFilter: true,
        emptyText: 'No order fits this search.',
      })
      // Hands over the rows that were just read.
      this.grid.rows = rows
    })
  }
}

/** The ways to credit an order, by the screens that they open. */
export const creditMenu = ({ order: orderId }: DirectShipGridRow, toGirl: string, toTroop: string): RowOption[] => [
  { label: 'Credit to Girl', callback: () => void state.go(toGirl, { orderId }) },
  { label: 'Credit to Troop', callback: () => void state.go(toTroop, { orderId }) },
]
