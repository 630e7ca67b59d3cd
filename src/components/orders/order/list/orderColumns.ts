/*
 * Describes the columns of the order grids for the desk and the phone. The desk's columns are
 * built from the products, with one quantity column for each between the fixed ones, and are then
 * thinned out by caption. The phone's are a constant list. Quantities ask for the measurement each
 * time a value is read, so a change of unit needs no new columns.
 */
import { getCookieMeasurementSize, type Measurement } from '@/filters/quantities'
import { codes } from '@/services/vocabulary/codes'
import type { GridColumn } from '@/widgets/grid/bvDataGrid'
import type { ListedProduct } from '../orderService'
import { columnOf, inDollars, typeInWords, type OrderGridRow } from './rows'

type Column = GridColumn<OrderGridRow>

/** Of columns with the same caption only the first stays. */
export function deskColumns(products: ListedProduct[], unit: () => Measurement): Column[] {
  // The cell shows the amount in the current unit, while sorting goes by the plain packages and so
  // stays the same in either unit.
  const quantity = (packagesOf: (row: OrderGridRow) => number, perCase?: number): Partial<Column> =>
    ({ type: 'number', value: row => getCookieMeasurementSize(unit(), packagesOf(row), perCase), order: packagesOf })
  const productColumn = (product: ListedProduct): Column => {
    const { id, shortName: caption, color, packagesPerCase } = product
    // The name under which a row keeps this product's packages. A row without an entry for it
    // counts as 0.
    const name = columnOf(product)
    return { key: `product-${id}`, caption, color, ...quantity(row => row.packages.get(name) ?? 0, packagesPerCase) }
  }
  const columns: Column[] = [
    { key: 'date', caption: 'DATE', type: 'day' },
    { key: 'order', caption: 'ORDER #' },
    { key: 'type', caption: 'TYPE', text: typeInWords, filterable: true },
    { key: 'to', caption: 'TO' },
    { key: 'from', caption: 'FROM' },
    ...products.map(productColumn),
    { key: 'status', caption: 'STATUS', status: true, filterable: true },
    { key: 'totalQuantity', caption: 'TOTAL', ...quantity(row => row.totalQuantity, codes.PACKAGES_PER_CASE) },
    { key: 'total', caption: 'TOTAL $', type: 'number', value: row => inDollars(row.total) },
  ]
  const fixed = columns.filter(({ key }) => !key.startsWith('product-'))
  // The fixed columns are searched first, so a product called 'TOTAL' gives way to the real total
  // although it stands further left. Of two products with one caption, the earlier stays.
  const isFirst = (column: Column) => [...fixed, ...columns].find(({ caption }) => caption === column.caption) === column
  // The defaults come before the column's own settings, so type and status remain filterable. The
  // menu column has no caption and is added after the thinning.
  return [
    ...columns.filter(isFirst).map((column): Column => ({ filterable: false, align: 'center', ...column })),
    { key: 'menu', fixed: true, sortable: false, filterable: false },
  ]
}

/** What a phone's list is sorted and filtered by; its cards show them in their own way. */
export const phoneColumns: Column[] = [
  { key: 'order', caption: 'Order Number' },
  { key: 'date', caption: 'Order Date', type: 'day' },
  { key: 'total', caption: 'Amount', type: 'money' },
  { key: 'type', caption: 'Type', text: typeInWords },
  { key: 'status', caption: 'Status', status: true },
  { key: 'from', caption: 'From' },
  { key: 'to', caption: 'To' },
]
