import {
  columnFacetingFeature, columnFilteringFeature, columnGroupingFeature, columnOrderingFeature, columnVisibilityFeature,
  createExpandedRowModel, createFacetedRowModel, createFilteredRowModel, createGroupedRowModel, createSortedRowModel,
  globalFilteringFeature, rowExpandingFeature, rowSortingFeature, tableFeatures,
  type ColumnDef, type Row as TableRow, type VueTable,
} from '@tanstack/vue-table'
import type { GridColumn, GridColumns } from './bvDataGrid'
import { columnsOf, hiddenKeys, isBand, nameOf } from './columns'
import { compare, fold, orderOf, textOf } from './values'

/** What rows are found, ordered and grouped by. Pages, selection and widths are the grid's own. */
export const features = tableFeatures({
  columnFilteringFeature,
  globalFilteringFeature,
  filteredRowModel: createFilteredRowModel(),
  columnFacetingFeature,
  facetedRowModel: createFacetedRowModel(),
  rowSortingFeature,
  sortedRowModel: createSortedRowModel(),
  columnGroupingFeature,
  groupedRowModel: createGroupedRowModel(),
  rowExpandingFeature,
  expandedRowModel: createExpandedRowModel(),
  columnVisibilityFeature,
  columnOrderingFeature,
})

type Features = typeof features
export type GridTable<Row extends object> = VueTable<Features, Row>
export type GridRow<Row extends object> = TableRow<Features, Row>

/** The filter of one column: what its box in the filter row holds, and the values ticked in its list. */
export interface ColumnFilter { text?: string, values?: string[] }

type ReadText<Row extends object> = (row: GridRow<Row>) => string

/** What goes for the whole list: words that a row holds somewhere, and the screen's own condition. */
export interface ListFilter<Row extends object> { words: string, text: ReadText<Row>, condition?: (row: Row) => boolean }

export const listFilter = <Row extends object>(row: GridRow<Row>, _key: string, { words, text, condition }: ListFilter<Row>) =>
  (!condition || condition(row.original)) && (!words || text(row).includes(words))

/** Reads a text once a row: long lists are searched at every key. */
function once<Row extends object>(read: (row: Row) => string): ReadText<Row> {
  const known = new WeakMap<GridRow<Row>, string>()
  return (row) => {
    let text = known.get(row)
    if (text === undefined) known.set(row, text = read(row.original))
    return text
  }
}

/** All that a row says in some columns, for the search box. */
export const wholeText = <Row extends object>(columns: GridColumn<Row>[]) =>
  once<Row>(row => fold(columns.map(column => textOf(column, row)).join('\n')))

function definition<Row extends object>(column: GridColumn<Row>): ColumnDef<Features, Row> {
  const text = once<Row>(row => textOf(column, row))
  return {
    id: column.key,
    // Nothing stands last in every order.
    accessorFn: (row) => {
      const order = orderOf(column, row)
      return order === '' ? undefined : order
    },
    sortUndefined: 'last',
    sortFn: (a, b, key) => compare(a.getValue(key), b.getValue(key)),
    filterFn: (row, _key, filter: ColumnFilter) =>
      (!filter.text || fold(text(row)).includes(fold(filter.text)))
      && (!filter.values || filter.values.includes(text(row))),
    getGroupingValue: row => textOf(column, row),
  }
}

export const definitions = <Row extends object>(entries: GridColumns<Row>): ColumnDef<Features, Row>[] =>
  entries.map(entry => (isBand(entry)
    ? { id: nameOf(entry), header: entry.caption, columns: definitions(entry.columns) }
    : definition(entry)))

/** How a list is looked at before the user does anything. */
export function initialState<Row>(entries: GridColumns<Row>) {
  const columns = columnsOf(entries)
  return {
    sorting: columns.filter(column => column.sorted).map(({ key, sorted }) => ({ id: key, desc: sorted === 'desc' })),
    columnFilters: columns.filter(column => column.filtered !== undefined)
      .map(({ key, filtered }) => ({ id: key, value: { values: [filtered!] } satisfies ColumnFilter })),
    columnVisibility: Object.fromEntries(hiddenKeys(entries).map(key => [key, false])),
    expanded: true as const,
  }
}

export const leafRows = <Row extends object>(row: GridRow<Row>): GridRow<Row>[] =>
  (row.subRows.length ? row.subRows.flatMap(leafRows) : [row])
