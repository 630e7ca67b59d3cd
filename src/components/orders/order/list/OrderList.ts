import { reactive, watch } from 'vue'
import { narrow } from '@/elements/narrow'
import type { Measurement } from '@/filters/quantities'
import { fallsBetween, showDay, type Day } from '@/services/tools/days'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { fold } from '@/widgets/grid/values'
import type { ListedProduct } from '../orderService'
import { deskColumns, phoneColumns } from './orderColumns'
import { factsOf, type OrderGridRow } from './rows'

/** The orders that were found, and how they are looked at. What they are filtered by outlives a new search. */
export class OrderList {
  readonly grid: DataGrid<OrderGridRow>
  readonly phoneGrid: DataGrid<OrderGridRow>
  /** Apart from the other fields, since the columns read it. */
  private readonly unit = reactive({ measurement: 'package' as Measurement })
  searchBy: 'all' | 'order' = 'all'
  keyword = ''
  from: Day | null = null
  to: Day | null = null

  /** `search` is asked again whenever the list has to be read anew. */
  constructor(products: ListedProduct[], search: () => Promise<OrderGridRow[]>) {
    const shared = { rowKey: 'id', headerFilter: true, emptyText: 'No order fits these filters.' }
    const columns = deskColumns(products, () => this.unit.measurement)
    this.grid = new DataGrid({
      ...shared,
      dataSource: search,
      columns,
      pageSize: 50,
      scrolling: true,
      fitted: true,
    })
    this.phoneGrid = new DataGrid({
      ...shared,
      dataSource: null,
      columns: phoneColumns,
      pageSize: 5,
      searchPanel: true,
      searchIn: row => [row.order, showDay(row.date), ...factsOf(row).map(([, text]) => text)],
    })
    // Without those that are being deleted.
    watch(() => this.grid.rows, (rows) => { this.phoneGrid.rows = rows }, { flush: 'sync' })
  }

  get measurement() { return this.unit.measurement }
  get rows() { return this.grid.rows }
  get count() { return (narrow.value ? this.phoneGrid : this.grid).count }

  change(id: number, changes: Partial<OrderGridRow>) {
    this.grid.rows = this.grid.rows.map(row => (row.id === id ? { ...row, ...changes } : row))
  }

  measureBy(measurement: Measurement) {
    this.unit.measurement = measurement
    this.grid.refresh()
  }

  /** Keyword and dates replace each other, so the fields of the one that has gone are emptied. */
  applySearchFilter() {
    const words = fold(this.keyword.trim())
    const fields = this.searchBy === 'order' ? ['order'] as const : ['order', 'to', 'from'] as const
    this.from = this.to = null
    this.grid.filter = words ? row => fields.some(field => fold(row[field]).includes(words)) : undefined
  }

  applyDateFilter() {
    const { from, to } = this
    this.keyword = ''
    this.grid.filter = from || to ? ({ date }) => fallsBetween(date, from, to) : undefined
  }

  clearFilters() {
    this.from = this.to = null
    this.applyDateFilter()
    this.grid.filters.clear()
  }
}
