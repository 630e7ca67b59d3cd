import { computed, shallowReactive } from 'vue'
import type { GridColumn } from './bvDataGrid'
import { wholeText, type ColumnFilter, type GridTable } from './table'
import { fold, valuesFound } from './values'

/** Everything that keeps rows of a list out of sight. */
export class Filters<Row extends object> {
  private readonly list = shallowReactive({ search: '', condition: undefined as ((row: Row) => boolean) | undefined })
  private readonly text
  private readonly table: GridTable<Row>
  private readonly columns: () => GridColumn<Row>[]
  private readonly changed: () => void

  /** `columns` gives those in view; `changed` runs after each change. */
  constructor(table: GridTable<Row>, columns: () => GridColumn<Row>[], changed: () => void) {
    this.table = table
    this.columns = columns
    this.changed = changed
    this.text = computed(() => wholeText(columns()))
  }

  get search() {
    return this.list.search
  }

  get condition() {
    return this.list.condition
  }

  /** Sets the words of the search box, the screen's own condition, or reads the columns anew that are searched. */
  setList(change: Partial<typeof this.list> = {}) {
    const { search, condition } = Object.assign(this.list, change)
    const words = fold(search.trim())
    this.table.setGlobalFilter(words || condition ? { words, condition, text: this.text.value } : undefined)
    this.changed()
  }

  of(key: string): ColumnFilter {
    return (this.table.atoms.columnFilters.get().find(({ id }) => id === key)?.value ?? {}) as ColumnFilter
  }

  /** Filters by what a column's text contains, or by the values that it may have; undefined takes one away. */
  set(key: string, change: ColumnFilter) {
    const value = { ...this.of(key), ...change }
    this.table.setColumnFilters(old => [
      ...old.filter(({ id }) => id !== key),
      ...(value.text || value.values ? [{ id: key, value }] : []),
    ])
    this.changed()
  }

  /** How many columns in view are filtered by. */
  get count() {
    return this.columns().filter(({ key }) => Object.keys(this.of(key)).length).length
  }

  /** Takes away what the user has set. Filters of hidden columns are the screen's. */
  clear() {
    const shown = new Set(this.columns().map(column => column.key))
    this.table.setColumnFilters(old => old.filter(({ id }) => !shown.has(id)))
    this.setList({ search: '' })
  }

  /** The values that a column has in the rows that pass all other filters. */
  valuesOf(column: GridColumn<Row>) {
    return valuesFound(column, this.table.getColumn(column.key)!.getFacetedRowModel().rows.map(row => row.original))
  }
}
