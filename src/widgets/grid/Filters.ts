import { computed, shallowReactive } from 'vue'
import type { GridColumn } from './bvDataGrid'
import type { CellsOf, Place } from './Cells'
import { fold, valuesFound } from './values'

/** The filter of one column: what its box in the filter row holds, and the values ticked in its list. */
export interface ColumnFilter { text?: string, values?: string[] }

const showsFigures = <Row>({ type, text }: GridColumn<Row>) => !text && (type === 'money' || type === 'day')

interface Filtered<Row> {
  rows(): readonly Row[]
  /** Those in view. */
  columns(): GridColumn<Row>[]
  cellsOf: CellsOf<Row>
  searchIn?(row: Row): (string | null | undefined)[]
  /** Runs after each change of a filter. */
  changed(): void
}

/** Everything that keeps rows of a list out of sight. */
export class Filters<Row extends object> {
  private readonly whole = shallowReactive({ search: '', condition: undefined as ((row: Row) => boolean) | undefined })
  private readonly byColumn = shallowReactive(new Map<string, ColumnFilter>())
  /** Whether each row holds the words of the search box. Column by column, most rows are read only in part. */
  private readonly found = computed(() => {
    const words = fold(this.search.trim())
    if (!words) return
    const { searchIn } = this.list
    if (searchIn) return this.list.rows().map(row => searchIn(row).some(text => fold(text ?? '').includes(words)))
    const found = new Uint8Array(this.list.rows().length)
    const hasLetters = /\p{L}/u.test(words)
    const searched = this.list.columns().filter(column => !hasLetters || !showsFigures(column))
    for (const cells of searched.flatMap(({ key }) => this.list.cellsOf(key) ?? [])) {
      for (let place = 0; place < found.length; place++) found[place] ||= Number(cells.folded(place).includes(words))
    }
    return found
  })

  constructor(private readonly list: Filtered<Row>) {}

  get search() {
    return this.whole.search
  }

  get condition() {
    return this.whole.condition
  }

  /** Sets the words of the search box, or the screen's own condition. */
  setList(change: Partial<typeof this.whole>) {
    Object.assign(this.whole, change)
    this.list.changed()
  }

  of(key: string): ColumnFilter {
    return this.byColumn.get(key) ?? {}
  }

  /** Filters by what a column's text contains, or by the values that it may have; undefined takes one away. */
  set(key: string, change: ColumnFilter) {
    const before = this.of(key)
    const filter = { ...before, ...change }
    // What changes nothing turns no page.
    if (JSON.stringify(filter) === JSON.stringify(before)) return
    if (filter.text || filter.values) this.byColumn.set(key, filter)
    else this.byColumn.delete(key)
    this.list.changed()
  }

  /** How many columns in view are filtered by. */
  get count() {
    return this.list.columns().filter(({ key }) => this.byColumn.has(key)).length
  }

  /** Takes away what the user has set. Filters of hidden columns are the screen's. */
  clear() {
    for (const { key } of this.list.columns()) this.byColumn.delete(key)
    this.setList({ search: '' })
  }

  /** Those of these rows that pass all filters, or all but one column's. */
  apply(places: Place[], except?: string): Place[] {
    const { condition } = this
    const rows = this.list.rows()
    let passing = condition ? places.filter(place => condition(rows[place]!)) : places
    for (const [key, { text, values }] of this.byColumn) {
      const cells = this.list.cellsOf(key)
      if (!cells || key === except) continue
      const [words, ticked] = [fold(text ?? ''), new Set(values)]
      if (values) passing = passing.filter(place => ticked.has(cells.text(place)))
      if (words) passing = passing.filter(place => cells.folded(place).includes(words))
    }
    const found = this.found.value
    return found ? passing.filter(place => found[place]) : passing
  }

  /** The values that a column has in the rows that pass all other filters. */
  valuesOf(column: GridColumn<Row>) {
    const rows = this.list.rows()
    return valuesFound(column, this.apply([...rows.keys()], column.key).map(place => rows[place]!))
  }
}
