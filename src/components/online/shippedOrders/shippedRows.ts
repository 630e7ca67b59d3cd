/*
 * Turns order records into flat grid rows, then builds columns, filters and a summary for those
 * rows. `toRow` comes first, and the rest relies on the defaults that it fills in. The product
 * columns and the summary both count through `packagesOf`, so their figures agree for the same
 * rows.
 */
import type { CookieInfo } from '@/services/session/sessionService'
import { fallsBetween, type Day } from '@/services/tools/days'
import { toCents, toDollars } from '@/services/tools/money'
import type { GridColumn } from '@/widgets/grid/bvDataGrid'
import type { DirectShipOrderRecord } from './shippedOrderServices'

export type ListedProduct = CookieInfo & { id: string }

/**
 * More than a label: the troop's list compares a row's status with it to decide whether the order
 * may still be moved.
 */
export const pending = 'Pending distribution'

/**
 * Empty parts of the address drop out, so `12 Elm St`, no suite and `Dover` give `12 Elm St,
 * Dover`. A missing total becomes 0 and missing cookies an empty list, which lets the counting go
 * without checks. Only a status of exactly true is distributed; false, null and a missing one are
 * pending.
 */
export function toRow(record: DirectShipOrderRecord) {
  const { cust_street, cust_suit, cust_city, cust_province, cust_country, cust_zip } = record
  return {
    date: record.order_date,
    order: record.order_number,
    customername: record.cust_name,
    council: record.council,
    address: [cust_street, cust_suit, cust_city, cust_province, cust_country, cust_zip].filter(Boolean).join(', '),
    totalQuantity: record.total ?? 0,
    cookies: record.cookies ?? [],
    status: record.status === true ? 'Distributed' : pending,
  }
}

export type DirectShipGridRow = ReturnType<typeof toRow>
export type ShippedColumn = GridColumn<DirectShipGridRow>

/**
 * Ids are compared as numbers, so a product's `'7'` matches a line's 7. Several lines of one
 * product add up: quantities 2, 3 and null give 5.
 */
const packagesOf = ({ cookies }: DirectShipGridRow, product: ListedProduct) =>
  cookies.reduce((sum, { id, quantity }) => sum + (Number(id) === Number(product.id) ? quantity ?? 0 : 0), 0)

/** The columns of both lists; each has one of its own. */
export function shippedColumns(own: ShippedColumn, products: ListedProduct[]): ShippedColumn[] {
  // A product without a short name gets no column, though `summaryOf` still counts it.
  const count = { type: 'number', align: 'center', width: 44 } as const
  const columns: ShippedColumn[] = [
    { key: 'date', caption: 'DATE', type: 'day', align: 'center', width: 100 },
    { key: 'order', caption: 'ORDER #', type: 'number', align: 'center', width: 104 },
    { key: 'customername', caption: 'Customer Name', align: 'center', filterable: true },
    { key: 'address', caption: 'Customer Address', width: '62%' },
    own,
    ...products.filter(({ shortName }) => shortName).map((product): ShippedColumn =>
      ({ ...count, key: `product${product.id}`, caption: product.shortName, value: row => packagesOf(row, product) })),
    { ...count, key: 'totalQuantity', caption: 'TOTAL' },
  ]
  // The default stands before the spread, so a column that sets `filterable` itself keeps its own
  // value, as the customer's name does.
  return columns.map(column => ({ filterable: false, ...column }))
}

/**
 * Finds the keyword anywhere in the number, whatever its case and outer blanks: ` 12` finds order
 * 4123.
 */
export const hasNumber = (keyword: string) => ({ order }: DirectShipGridRow) =>
  String(order).toLowerCase().includes(keyword.trim().toLowerCase())

export const isBetween = (from?: Day | null, to?: Day | null) => ({ date }: DirectShipGridRow) =>
  fallsBetween(date, from, to)

export interface SummaryEntry { heading: string, figure: number | string, color?: string }

/** Lines of products that the council doesn't have are left out. */
export function summaryOf(rows: DirectShipGridRow[], products: ListedProduct[]): SummaryEntry[] {
  // Counts each product over the given rows, so a product that nobody ordered stays in the summary
  // with 0.
  const sold = products.map(product => ({ product, packages: rows.reduce((sum, row) => sum + packagesOf(row, product), 0) }))
  // The sum is kept in cents, which avoids the rounding errors of adding fractions of dollars.
  // With 3 packages at 5.50 it is 3 * 550 = 1650, shown as 16.50.
  const cents = sold.reduce((sum, { product, packages }) => sum + packages * toCents(product.unitCost), 0)
  return [
    ...sold.map(({ product, packages }) => ({ heading: product.shortName ?? '', figure: packages, color: product.color })),
    { heading: 'PACKAGES', figure: sold.reduce((sum, { packages }) => sum + packages, 0) },
    { heading: 'TOTAL $', figure: toDollars(cents).toFixed(2) },
  ]
}
