import { computed, markRaw, shallowReactive, shallowRef, watch } from 'vue'
import { CONFIG } from '@/app/config'
import { tellOfRelease } from '@/platform/dialogs'
import { waitFor } from '@/services/requests/act'
import { waitsForChange } from '@/services/requests/unanswered'
import type { GridColumn, GridColumns, GridOptions } from './bvDataGrid'
import { narrow } from '@/elements/narrow'
import { Cells, sortedPlaces, type Sort } from './Cells'
import { columnsOf, headingsOf, hiddenKeys, keysOf, without } from './columns'
import { Filters } from './Filters'
import { withGroups, type Group } from './groups'
import { Pages } from './Pages'
import { RowSource } from './RowSource'
import { Selection } from './Selection'
import { totalOf, valueOf } from './values'

/** Milliseconds. */
const slowestRowExport = 3

const boxOf = (id: string, key: string) => `${id} ${key}`

/** A line of the list: a row, or the heading of a group of them. */
export interface GridLine<Row> {
  id: string
  row?: Row
  group?: Group
}

/**
 * A list and how it is looked at. A screen's controller keeps it, as `new DataGrid(options)`, and its markup hands it
 * to `VelDataGrid`. All of it works without any markup.
 */
export class DataGrid<Row extends object> extends RowSource<Row> {
  /** Pixels that the user gave to a column. */
  readonly widths = shallowReactive<Record<string, number>>({})
  readonly pages = new Pages(() => this.listed.value.length)
  readonly selection: Selection
  readonly filters: Filters<Row>
  private readonly entries = shallowRef<GridColumns<Row>>([])
  /** The check boxes that wait for their answer. */
  private readonly waiting = shallowReactive(new Set<string>())
  private lastPress = -Infinity
  private readonly opened = shallowReactive(new Set<string>())
  private readonly sorts = shallowRef<Sort[]>([])
  private readonly groupKeys = shallowRef<string[]>([])
  private readonly foldedGroups = shallowReactive(new Set<string>())
  private readonly hidden = shallowReactive(new Set<string>())
  /** The keys of the columns, once the user has moved one. */
  private readonly arranged = shallowRef<string[]>()

  private readonly byKey = computed(() => new Map(columnsOf(this.entries.value).map(column => [column.key, column])))
  private readonly keys = computed(() => this.arranged.value ?? [...this.byKey.value.keys()])
  private readonly inView = computed(() =>
    this.keys.value.filter(key => !this.hidden.has(key)).flatMap(key => this.byKey.value.get(key) ?? []))

  private readonly cells = computed(() => new Map(this.allColumns.map(column => [column.key, new Cells(column, this.raw.value)])))
  private readonly cellsOf = (key: string) => this.cells.value.get(key)

  // Ordered first, so that a change of filter needs no new sort.
  private readonly ordered = computed(() => {
    const byGroups = this.groupKeys.value.map(key => ({ key, desc: this.sortOf(key)?.desc ?? false }))
    const within = this.sorts.value.filter(({ key }) => !this.groupKeys.value.includes(key))
    return sortedPlaces(this.raw.value.length, [...byGroups, ...within], this.cellsOf)
  })

  private readonly passing = computed(() => this.filters.apply(this.ordered.value))
  private readonly passingRows = computed(() => this.rowsAt(this.given.value))
  private readonly listed = computed(() => {
    const groupings = this.groups.map(({ key, caption = '' }) => ({ caption, cells: this.cellsOf(key)! }))
    return withGroups(this.passing.value, groupings, this.foldedGroups)
  })

  private readonly sums = computed(() => Object.fromEntries(this.columns.filter(column => column.total)
    .map(column => [column.key, totalOf(column, this.rowsAt(this.raw.value))])))

  private readonly actionColumns = computed(() => {
    const offered = new Set(this.lines.flatMap(({ row }) => (row ? this.actionsOf(row) : [])))
    return this.options.actions?.filter(action => offered.has(action)) ?? []
  })

  constructor(options: GridOptions<Row>) {
    super(options)
    markRaw(this)
    this.entries.value = options.columns
    this.selection = new Selection(options.selection === 'multiple', () => this.rowsAt(this.ids.value))
    this.filters = new Filters({
      rows: () => this.raw.value,
      columns: () => this.columns,
      cellsOf: this.cellsOf,
      searchIn: options.searchIn,
      changed: () => {
        this.pages.current = 0
        this.selection.dropHidden()
      },
    })
    for (const key of hiddenKeys(options.columns)) this.hidden.add(key)
    for (const { key, sorted, filtered } of this.allColumns) {
      if (sorted) this.sortBy(key, sorted === 'desc', { more: true })
      if (filtered !== undefined) this.filters.set(key, { values: [filtered] })
    }
    watch(narrow, () => {
      this.pages.size = (narrow.value && options.narrowPageSize) || (options.pageSize ?? Infinity)
    }, { immediate: true })
  }

  /** What a list with one entry for each row holds for those that pass. */
  private rowsAt<Entry>(all: readonly Entry[]) {
    return this.passing.value.map(place => all[place]!)
  }

  // --- What passes

  /** The rows that pass all filters, on every page, in their order. */
  get filtered(): Row[] {
    return this.passingRows.value
  }

  get count() {
    return this.passing.value.length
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
    const others = more ? this.sorts.value.filter(sort => sort.key !== key) : []
    this.sorts.value = [...others, { key, desc: descending }]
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
    this.sorts.value = key ? this.sorts.value.filter(sort => sort.key !== key) : []
  }

  /** The rows stay in the order in which they show now, whatever the list gets besides. */
  keepOrder() {
    const rows = this.ordered.value.map(place => this.given.value[place]!)
    this.unsort()
    this.rows = rows
  }

  /** How a column takes part in the order, and in which place when there are several. */
  sortOf(key: string) {
    const sorting = this.sorts.value
    const place = sorting.findIndex(sort => sort.key === key)
    return place < 0 ? undefined : { desc: sorting[place]!.desc, place: sorting.length > 1 ? place + 1 : undefined }
  }

  get groups(): GridColumn<Row>[] {
    return this.groupKeys.value.flatMap(key => this.byKey.value.get(key) ?? [])
  }

  groupBy(key: string, on = true) {
    if (on && !this.sortOf(key)) this.sorts.value = [{ key, desc: false }, ...this.sorts.value]
    this.groupKeys.value = [...this.groupKeys.value.filter(other => other !== key), ...(on ? [key] : [])]
    this.foldedGroups.clear()
    this.pages.current = 0
  }

  turnGroup(id: string) {
    if (!this.foldedGroups.delete(id)) this.foldedGroups.add(id)
  }

  // --- Columns

  /** The columns in view, in their order. */
  get columns(): GridColumn<Row>[] {
    return this.inView.value
  }

  get allColumns() {
    return [...this.byKey.value.values()]
  }

  /** The headings, line by line: bands above, columns below. */
  get headings() {
    return headingsOf(this.entries.value, this.columns)
  }

  /** Shows or hides a column, or all of a band. */
  show(name: string, visible = true) {
    for (const key of keysOf(this.entries.value, name)) {
      this.hidden[visible ? 'delete' : 'add'](key)
      if (!visible) this.endFilter(key)
    }
  }

  /** What the user has filtered a hidden column by ends with it: nobody would see why rows are missing. */
  private endFilter(key: string) {
    const { filtered } = this.byKey.value.get(key) ?? {}
    this.filters.set(key, { text: undefined, values: filtered === undefined ? undefined : [filtered] })
  }

  turnColumn(column: GridColumn<Row>) {
    this.show(column.key, !this.columns.includes(column))
  }

  /** Takes a column or a band out for good, so that the user can't choose it either. */
  remove(name: string) {
    this.entries.value = without(this.entries.value, name)
  }

  /** Puts a column where another one stands. */
  move(key: string, target: string) {
    const place = this.keys.value.indexOf(target)
    if (!this.keys.value.includes(key) || place < 0) return
    const keys = this.keys.value.filter(other => other !== key)
    keys.splice(place, 0, key)
    this.arranged.value = keys
  }

  // --- Lines in view

  get lines(): GridLine<Row>[] {
    return this.pages.part(this.listed.value).map(line => (typeof line === 'number'
      ? { id: this.ids.value[line]!, row: this.given.value[line]! }
      : { id: line.id, group: line }))
  }

  isOpen(id: string) {
    return this.opened.has(id)
  }

  turnDetails(id: string) {
    if (!this.opened.delete(id)) this.opened.add(id)
  }

  // --- What is done to many rows

  /** The rows that pass, for "Submit All" and the like: never those of a list that is about to go. With none, `tellNone` is called. */
  takeAll(tellNone?: () => unknown) {
    return this.take(this.filtered, tellNone)
  }

  /** The same for the selected rows. */
  takeSelected(tellNone?: () => unknown) {
    return this.take(this.selected, tellNone)
  }

  /** As for the rows of a finished action: the next one is for others, of which some may have been selected meanwhile. */
  unselect(rows: Row[]) {
    for (const row of rows) this.selection.set(String(this.keyOf(row)), false)
  }

  // --- What the user does with a row

  /** The selected rows, also those on other pages, as they came. One that a reload has hidden doesn't count. */
  get selected(): Row[] {
    const places = this.passing.value.filter(place => this.selection.has(this.ids.value[place]!))
    return places.sort((a, b) => a - b).map(place => this.given.value[place]!)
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
    return this.options.actions?.filter(action => !action.shown || action.shown(row)) ?? []
  }

  /** The actions that some row in view has. Each keeps its place in all rows. */
  get actionsInView() {
    return this.actionColumns.value
  }

  /** Whether this check box waits for its answer. */
  isWaiting(id: string, { key }: GridColumn<Row>) {
    return this.waiting.has(boxOf(id, key))
  }

  /** A check box was pressed. The row stays as it is: the screen is asked, and then the list is loaded anew. */
  async change(id: string, row: Row, column: GridColumn<Row>) {
    if (this.isWaiting(id, column)) return void waitsForChange()
    const box = boxOf(id, column.key)
    this.waiting.add(box)
    try {
      await this.options.onRowUpdating?.({ row, key: column.key, value: !valueOf(column, row) })
    } finally {
      void this.reload()
      // A load that hangs gives up, and so does this.
      if (this.loading) await new Promise(end => watch(() => this.loading, end, { once: true }))
      this.waiting.delete(box)
    }
  }

  /** Makes a spreadsheet of the rows that pass, on every page, with the columns in view or others. The user waits. */
  async exportToExcel(name = this.options.exportName ?? 'Export', columns = this.columns) {
    const rows = this.takeAll()
    if (!rows) return
    const write = () => import('./exportFile')
      .then(({ writeFile }) => writeFile(name, columns, rows))
      .catch(async (failure: unknown) => {
        await tellOfRelease()
        throw failure
      })
    // A phone may need minutes for a long list, and nothing has timed out then.
    return waitFor(write, { isJob: true, duration: CONFIG.timeout + this.count * slowestRowExport })
  }
}
