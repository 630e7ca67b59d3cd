import { toCents } from '@/services/tools/money'
import { sum } from '@/services/tools/sum'
import type { Id } from '@/services/vocabulary/id'

export interface SoldLine { id: Id, quantity: number }

/** One girl's share, as it goes over the wire. */
export interface DividerGirlRow {
  id: Id
  cookies?: SoldLine[] | null
  tracked_cookie_share?: number | null
}

/** What every divider reads: what was sold, and how it is divided. */
export interface DividerDistribution {
  troop_id?: Id | null
  /** The troop's sales are divided as a whole. */
  is_globally_distributed?: boolean
  /** Some of the troop's sales are divided booth by booth. */
  is_tovrin_booth_divider?: boolean
  is_show_track_cshare?: boolean
  tracked_cookie_share?: number | null
  cookies?: SoldLine[] | null
  girls?: DividerGirlRow[] | null
}

/** A product with the packages sold of it: a column of the grid. */
export interface SoldProduct {
  id: string
  name: string
  shortName: string
  color?: string
  unitCost?: number
  cookieShare?: boolean
  quantity: number | null
}

export interface Girl { id: Id, description: string }

/** A chosen girl with her packages, one cell for each column. A cell is empty while it is typed in. */
export interface ShareRow extends Girl { cells: (number | null)[] }

const trackedId = 'tracked_cs'
export const isTracked = ({ id }: SoldProduct) => id === trackedId

export const soldProducts = (products: Omit<SoldProduct, 'quantity'>[], lines?: SoldLine[] | null): SoldProduct[] =>
  products.map(product => ({
    ...product,
    quantity: lines?.findLast(line => Number(line.id) === Number(product.id))?.quantity ?? 0,
  }))

export const trackedColumn = (quantity?: number | null): SoldProduct =>
  ({ id: trackedId, name: 'Tracked CS', shortName: 'Tracked CS', quantity: quantity ?? 0 })

/** Packages and cents of a sale. Tracked donations are no part of it. */
export function saleTotal(columns: SoldProduct[]) {
  const products = columns.filter(column => !isTracked(column))
  return {
    packages: sum(products.map(({ quantity }) => quantity)),
    cents: sum(products.map(({ quantity, unitCost }) => toCents(unitCost) * (quantity ?? 0))),
  }
}

/** Everybody gets the same; what doesn't go evenly stays to be given by hand. */
export const evenShares = (columns: SoldProduct[], girls: Girl[]): ShareRow[] =>
  girls.map(girl => ({ ...girl, cells: columns.map(({ quantity }) => Math.floor((quantity ?? 0) / girls.length)) }))

/** A girl who has left the troop gets no row, so her packages are to be given again. */
export const savedShares = (columns: SoldProduct[], girls: Girl[], saved: DividerGirlRow[]): ShareRow[] =>
  girls.flatMap((girl) => {
    const { cookies, tracked_cookie_share } = saved.findLast(row => row.id === girl.id) ?? {}
    if (!cookies) return []
    const packagesOf = (column: SoldProduct) =>
      (isTracked(column) ? tracked_cookie_share : cookies.findLast(line => String(line.id) === column.id)?.quantity)
    return { ...girl, cells: columns.map(column => packagesOf(column) ?? 0) }
  })

export const distributedOf = (columns: SoldProduct[], rows: ShareRow[]) =>
  columns.map((_, place) => sum(rows.map(row => row.cells[place] ?? 0)))

/** Below 0 where more is given than was sold. */
export const remainingOf = (columns: SoldProduct[], rows: ShareRow[]) =>
  distributedOf(columns, rows).map((given, place) => (columns[place]!.quantity ?? 0) - given)

/** Adds up a count for each column. Tracked donations stay out of it, unless none were made and any is too many. */
export const totalAcross = (columns: SoldProduct[], counts: (number | null)[]) =>
  sum(counts.filter((_, place) => !(isTracked(columns[place]!) && columns[place]!.quantity)))

/** A count for each column as it is sent: a line for each product with packages, the tracked ones apart. */
export function toWire(columns: SoldProduct[], counts: (number | null)[]) {
  const tracked = columns.findIndex(isTracked)
  const lines = columns.map(({ id }, place) => ({ id, quantity: counts[place] ?? 0 }))
  return {
    cookies: lines.filter(({ quantity }, place) => quantity >= 1 && place !== tracked),
    ...(tracked >= 0 && { tracked_cookie_share: lines[tracked]!.quantity }),
  }
}

export const toGirlRows = (columns: SoldProduct[], rows: ShareRow[]): DividerGirlRow[] =>
  rows.map(({ id, cells }) => ({ id, ...toWire(columns, cells) }))

/** The body that takes a division back. */
export const clearingBody = () => ({ cookies: [], tracked_cookie_share: 0, girls: [] })
