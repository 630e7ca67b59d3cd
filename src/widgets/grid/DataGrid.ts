import { useTable } from '@tanstack/vue-table'
import { computed, markRaw, shallowReactive, shallowRef, watch } from 'vue'
import type { GridColumn, GridColumns, GridOptions } from './bvDataGrid'
import { narrow } from '@/elements/narrow'
import { columnsOf, keysOf, without } from './columns'
import { Filters } from './Filters'
import { Pages } from './Pages'
import { RowSource } from './RowSource'
import { Selection } from './Selection'
import { definitions, features, initialState, leafRows, listFilter, type GridRow, type GridTable } from './table'
import { totalOf, valueOf } from './values'

/** A line of the list: a row, or the heading of a group of them. */
export interface GridLine<Row> {
  id: string
  row?: Row
  group?: { caption: string, text: string, count: number, depth: number, open: boolean }
}

/**
 * A list and how it is looked at. A screen's controller keeps it, as `new DataGrid(options)`, and its markup hands it
 * to `VelDataGrid`. All of it works without any markup.
 */
export class DataGrid<Row extends object> extends RowSource<Row> {
  /** Pixels that the user gave to a column. */
  readonly widths = shallowReactive<Record<string, number>>({})
  readonly pages = new Pages(() => this.table.getRowModel().rows.length)
  readonly selection: Selection
  readonly filters: Filters<Row>
  private readonly entries = shallowRef<GridColumns<Row>>([])
  private readonly waiting = shallowRef('')
  private lastPress = -Infinity
  private readonly opened = shallowReactive(new Set<string>())
  private readonly table: GridTable<Row>
  private readonly definitions = computed(() => definitions(this.entries.value))
  private readonly byKey = computed(() => new Map(columnsOf(this.entries.value).map(column => [column.key, column])))
  private readonly passing = computed(() => this.table.getSortedRowModel().rows.flatMap(leafRows).map(row => this.rowOf(row)))
  private readonly sums = computed(() => {
    const rows = this.table.getFilteredRowModel().rows.map(row => row.original)
    return Object.fromEntries(this.columns.filter(column => column.total).map(column => [column.key, totalOf(column, rows)]))
  })

  constructor(options: GridOptions<Row>) {
    super(options)
    markRaw(this)
    this.entries.value = options.columns
    this.selection = new Selection(options.selection === 'multiple', () => this.table.getFilteredRowModel().rows.map(row => row.id))
    this.table = useTable<typeof features, Row>({
      features,
      data: this.raw,
      columns: this.definitions,
      getRowId: (_row, place) => this.ids.value[place]!,
      // The list's filter looks at whole rows, so one column asks it for all.
      getColumnCanGlobalFilter: column => column.id === column.table.getAllLeafColumns()[0]?.id,
      globalFilterFn: listFilter,
      groupedColumnMode: false,
      initialState: initialState(options.columns),
    })
    this.filters = new Filters(this.table, () => this.columns, () => { this.pages.current = 0 })
    // New rows and columns count at once; what happens inside a reactive list, with the next drawing.
    watch([() => this.rows, this.entries], () => this.refresh(), { flush: 'sync' })
    watch(narrow, () => {
      this.pages.size = (narrow.value && options.narrowPageSize) || (options.pageSize ?? Infinity)
    }, { immediate: true })
  }

  /** Reads the rows anew, after a change of what the columns say about them. */
  refresh() {
    this.load.version++
    this.table.setOptions(old => ({ ...old, data: this.raw.value, columns: this.definitions.value }))
  }

  // --- What passes

  /** The rows that pass all filters, on every page, in their order. */
  get filtered(): Row[] {
    return this.passing.value
  }

  get count() {
    return this.table.getFilteredRowModel().rows.length
  }

  /** What stands in the search box. */
  get search() {
    return this.filters.search
  }

  set search(search: string) {
    this.filters.setList({ search })
  }

  /** The screen's own condition, beside all that the user filters by. */
  get filter() {
    return this.filters.condition
  }

  set filter(condition: ((row: Row) => boolean) | undefined) {
    this.filters.setList({ condition })
  }

  /** The sums below the list, by column. */
  get totals(): Record<string, string> {
    return this.sums.value
  }

  // --- Order and groups

  /** Sorts by one column, or by one more. */
  sortBy(key: string, descending = false, { more = false } = {}) {
    const others = more ? this.table.atoms.sorting.get().filter(({ id }) => id !== key) : []
    this.table.setSorting([...others, { id: key, desc: descending }])
    this.pages.current = 0
  }

  /** What a press on a heading does: ascending, descending, as listed. */
  turnSort(key: string, more = false) {
    const now = this.sortOf(key)
    if (now?.desc) this.unsort(more ? key : undefined)
    else this.sortBy(key, !!now, { more })
  }

  /** Leaves out one column, or gives back the order in which the rows came. */
  unsort(key?: string) {
    this.table.setSorting(old => (key ? old.filter(({ id }) => id !== key) : []))
  }

  /** How a column takes part in the order, and in which place when there are several. */
  sortOf(key: string) {
    const sorting = this.table.atoms.sorting.get()
    const place = sorting.findIndex(({ id }) => id === key)
    return place < 0 ? undefined : { desc: sorting[place]!.desc, place: sorting.length > 1 ? place + 1 : undefined }
  }

  get groups(): GridColumn<Row>[] {
    return this.table.atoms.grouping.get().flatMap(key => this.byKey.value.get(key) ?? [])
  }

  groupBy(key: string, on = true) {
    if (on && !this.sortOf(key)) this.table.setSorting(old => [{ id: key, desc: false }, ...old])
    this.table.setGrouping(old => [...old.filter(id => id !== key), ...(on ? [key] : [])])
    this.table.setExpanded(true)
    this.pages.current = 0
  }

  turnGroup(id: string) {
    this.table.getRow(id, true).toggleExpanded()
  }

  // --- Columns

  /** The columns in view, in their order. */
  get columns(): GridColumn<Row>[] {
    return this.table.getVisibleLeafColumns().flatMap(({ id }) => this.byKey.value.get(id) ?? [])
  }

  get allColumns() {
    return [...this.byKey.value.values()]
  }

  /** The headings, line by line: bands above, columns below. */
  get headings() {
    return this.table.getHeaderGroups().map(line => line.headers.map(({ id, colSpan, isPlaceholder, column }) => ({
      id,
      span: colSpan,
      caption: isPlaceholder ? '' : String(column.columnDef.header ?? ''),
      column: isPlaceholder ? undefined : this.byKey.value.get(column.id),
    })))
  }

  /** Shows or hides a column, or all of a band. */
  show(name: string, visible = true) {
    const change = Object.fromEntries(keysOf(this.entries.value, name).map(key => [key, visible]))
    this.table.setColumnVisibility(old => ({ ...old, ...change }))
    if (this.search) this.filters.setList()
  }

  /** The user shows or hides a column. What it was filtered by ends with it: nobody would see why rows are missing. */
  turnColumn(column: GridColumn<Row>) {
    const isShown = this.columns.includes(column)
    if (isShown) this.filters.set(column.key, { text: undefined, values: column.filtered === undefined ? undefined : [column.filtered] })
    this.show(column.key, !isShown)
  }

  /** Takes a column or a band out for good, so that the user can't choose it either. */
  remove(name: string) {
    this.entries.value = without(this.entries.value, name)
  }

  /** Puts a column where another one stands. */
  move(key: string, target: string) {
    const keys = this.table.getAllLeafColumns().map(({ id }) => id)
    const place = keys.indexOf(target)
    if (keys.includes(key) && place >= 0) this.table.setColumnOrder(keys.filter(id => id !== key).toSpliced(place, 0, key))
  }

  // --- Lines in view

  get lines(): GridLine<Row>[] {
    return this.pages.part(this.table.getRowModel().rows).map(row => (row.subRows.length
      ? { id: row.id, group: this.groupOf(row) }
      : { id: row.id, row: this.rowOf(row) }))
  }

  private groupOf(row: GridRow<Row>) {
    return {
      caption: this.byKey.value.get(row.groupingColumnId!)?.caption ?? '',
      text: String(row.groupingValue ?? ''),
      count: leafRows(row).length,
      depth: row.depth,
      open: row.getIsExpanded(),
    }
  }

  private rowOf(row: GridRow<Row>) {
    return this.given.value[row.index]!
  }

  isOpen(id: string) {
    return this.opened.has(id)
  }

  turnDetails(id: string) {
    if (!this.opened.delete(id)) this.opened.add(id)
  }

  // --- What the user does with a row

  /** The selected rows, also those on other pages or behind a filter. */
  get selected(): Row[] {
    return this.given.value.filter((_row, place) => this.selection.has(this.ids.value[place]!))
  }

  /** A press on a row. A quick second one on this list presses the row's pencil. */
  press(id: string, row: Row, time = Date.now()) {
    const gap = time - this.lastPress
    const isSecond = gap > 10 && gap < 300
    this.lastPress = isSecond ? -Infinity : time
    if (isSecond) this.edit(row)
    else this.choose(id, row)
  }

  choose(id: string, row: Row) {
    if (this.options.selection === 'single') this.selection.set(id)
    this.options.onRowClick?.(row)
  }

  /** Whether choosing a row means anything. */
  get choosable() {
    return !!this.options.onRowClick || this.options.selection === 'single'
  }

  /** Presses the row's pencil; false when it has none. */
  edit(row: Row) {
    const pencil = this.actionsOf(row).find(action => action.icon === 'pen')
    pencil?.run?.(row)
    return !!pencil
  }

  actionsOf(row: Row) {
    return this.options.actions?.filter(action => action.shown?.(row) ?? true) ?? []
  }

  /** The id of the row whose check box waits for its answer. */
  get changing() {
    return this.waiting.value
  }

  /** A check box was pressed. The row stays as it is: the screen is asked, and then the list is loaded anew. */
  async change(id: string, row: Row, column: GridColumn<Row>) {
    if (this.changing) return
    this.waiting.value = id
    try {
      await this.options.onRowUpdating?.({ row, key: column.key, value: !valueOf(column, row) })
    } finally {
      await this.reload()
      this.waiting.value = ''
    }
  }

  /** Makes a spreadsheet of the rows that pass, on every page, with the columns in view. */
  async exportToExcel(name = this.options.exportName ?? 'Export') {
    const { writeFile } = await import('./exportFile')
    await writeFile(name, this.columns, this.filtered)
  }
}
