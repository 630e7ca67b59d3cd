/*
 * Flattens the orders that a search returns into grid rows and sums such rows into summary
 * entries. `toRows` maps product ids to column keys once and hands that map to `toRow`, which
 * fills the packages of each column from it. `summaryOf` takes rows back in, but goes by product
 * id through their `cookies`, not by column. Quantities stay in packages until `summaryOf` words
 * them in the chosen unit.
 */
import { getCookieMeasurementSize, type Measurement } from '@/filters/quantities'
import type { OrderActions } from '@/services/session/navigationService'
import { showDay } from '@/services/tools/days'
import { showCents, toCents, toDollars } from '@/services/tools/money'
import { codes } from '@/services/vocabulary/codes'
import type { ListedProduct, OrderListRow } from '../orderService'

export const measurements: Record<Measurement, string> = { case: 'Cases', package: 'Packages', both: 'Cases/Packages' }

export type OrderGridRow = ReturnType<typeof toRow>

/**
 * A divider id decides whether there is a booth mark at all; `virtual_booth` only picks which one.
 * So a divided transfer reads "T2G(VB)" whatever its `transfer_type`, and an undivided one reads
 * its `transfer_type`, such as "C2T".
 */
function getOrderType({ type = '', transfer_type, tovrin_divider_id, virtual_booth }: Omit<OrderListRow, 'order_id'>) {
  const booth = tovrin_divider_id ? (virtual_booth ? '(VB)' : '(B)') : ''
  if (type === 'TRANSFER') return booth ? `T2G${booth}` : transfer_type ?? ''
  return type === 'COOKIE_SHARE' ? type + booth : type
}

/** Products with the same short name share a column. */
export const columnOf = ({ shortName }: ListedProduct) => (shortName ?? '').toLowerCase()

/** `columns` has each product's column by its id. */
export function toRow(order: OrderListRow, columns: Map<number, string>) {
  const cookies = order.cookies ?? []
  const packages = new Map<string, number>()
  for (const { id, quantity } of cookies) {
    // Ids come as strings or as numbers, and a Map tells "1" from 1, so both sides go through
    // `Number`.
    const column = columns.get(Number(id))
    // Lines of unknown products and zero quantities leave no entry. Two products in one column add
    // up: 3 and 4 packages give 7.
    if (column !== undefined && quantity) packages.set(column, (packages.get(column) ?? 0) + quantity)
  }
  // `packages` stays a Map of its own, so that a product whose short name is "ID" can't overwrite
  // the row's `id`.
  return {
    id: order.order_id,
    date: order.date ?? '',
    order: String(order.order_number ?? ''),
    type: getOrderType(order),
    orderType: order.order_type,
    tovrinBoothDividerId: order.tovrin_divider_id,
    cupboard: order.cupboard?.id,
    troop: order.troop?.id,
    to: order.to ?? '',
    from: order.from ?? '',
    status: order.status ?? '',
    total: order.total ?? 0,
    totalQuantity: order.total_cases ?? 0,
    actions: (order.actions ?? {}) as OrderActions,
    owingwarning: !!order.owing_warning,
    cookies,
    packages,
  }
}

export function toRows(orders: OrderListRow[], products: ListedProduct[]) {
  const columns = new Map(products.map(product => [Number(product.id), columnOf(product)]))
  return orders.map(order => toRow(order, columns))
}

export const inDollars = (amount: number) => toDollars(toCents(amount)).toFixed(2)

/** Each product over all these rows, then all packages and what they are worth. */
export function summaryOf(rows: readonly OrderGridRow[], products: ListedProduct[], unit: Measurement) {
  if (!rows.length) return []
  // Keyed by product id, so products that share a column still get an entry each.
  const sums = new Map<number, number>()
  for (const { cookies } of rows) {
    for (const { id, quantity } of cookies) sums.set(Number(id), (sums.get(Number(id)) ?? 0) + (quantity ?? 0))
  }
  const lines = products.map(product => ({ ...product, packages: sums.get(Number(product.id)) ?? 0 }))
  const all = lines.reduce((sum, { packages }) => sum + packages, 0)
  // Products may differ in packages per case, so the total over all of them is converted at the
  // common size.
  const total = getCookieMeasurementSize(unit, all, codes.PACKAGES_PER_CASE)
  // Summed in whole cents to keep fractions of a dollar from drifting: 30 packages at $5 are 15000
  // cents, shown as "150.00".
  const cents = lines.reduce((sum, { packages, unitCost }) => sum + packages * toCents(unitCost), 0)
  return [
    ...lines.map(({ shortName, color, packages, packagesPerCase }) =>
      ({ shortName, color, quantity: getCookieMeasurementSize(unit, packages, packagesPerCase) })),
    { shortName: measurements[unit].toUpperCase(), color: undefined, quantity: total },
    { shortName: 'TOTAL $', color: undefined, quantity: inDollars(toDollars(cents)) },
  ]
}

/** The kind as its filter calls it: "DIRECT SHIP". */
export const typeInWords = ({ type }: OrderGridRow) => type?.replaceAll('_', ' ')

/** What an order's card says below its number. */
export const factsOf = (row: OrderGridRow) => Object.entries({
  Ordered: showDay(row.date, 'MMM D, YYYY'),
  Amount: showCents(toCents(row.total)),
  From: row.from,
  To: row.to,
  Type: typeInWords(row),
  Status: row.status,
}).filter(([, text]) => text)
