import type { CookieQuantity } from '@/forms/cookieQuantity'
import { toCents, toDollars } from '@/services/tools/money'
import { sum } from '@/services/tools/sum'
import type { Id } from '@/services/vocabulary/id'
import { boxesOfColumn, inPackages, splitPackages, totalOf, valueOf, type Column, type CountedRow } from './packages'

/** A product's line as orders carry it, in packages. */
export interface CookieLine {
  id: Id
  quantity?: number | null
  boothQuantity?: number | null
}

export interface CookieProduct {
  id: Id
  name: string
  footNote?: string
  color?: string
  image?: string
  unitCost: number
  packagesPerCase: number
  /** The donation product. */
  cookieShare?: boolean
  /** False when the current flow doesn't offer it. */
  isVisible?: boolean
  /** No list holds it. Without its price and the size of its case, an order keeps of it just what it has. */
  isUnknown?: boolean
}

export type CookieCardRow = CookieProduct & CountedRow

const none = (): CookieQuantity => ({ cases: 0, packages: 0 })

/** The product list has its ids as texts, orders have numbers. */
const isSame = (a: CookieLine, b: CookieLine) => Number(a.id) === Number(b.id)

/**
 * The quantities of an order as a screen holds them: `cookieCounts = new CookieCounts(order.cookies)`. The cookie card
 * makes its rows of them, and `lines()` is what to send.
 */
export class CookieCounts {
  readonly rows: CookieCardRow[] = []
  /** Lines of products that the card doesn't list. Nobody can change them, so they go back as they came. */
  unlisted: CookieLine[]
  /** In which the rows are shown. */
  unit = ''

  /** `storedAmount` is what the stored lines cost, in dollars. */
  constructor(readonly storedLines: CookieLine[] = [], readonly storedAmount?: number | null) {
    this.unlisted = [...storedLines]
  }

  get total() { return { ...totalOf(this.rows, 'quantity'), price: toDollars(this.value()) } }
  get boothTotal() { return totalOf(this.rows, 'boothQuantity') }
  get isEmpty() { return this.lines().every(line => !line.quantity && !line.boothQuantity) }

  /** In cents. */
  value(withBooths?: boolean) { return sum(this.rows.map(row => valueOf(row, withBooths))) + this.unknownValue }

  /** Together, unknown products cost what the others leave of the stored amount. In cents. */
  get unknownValue() {
    if (!this.rows.some(row => row.isUnknown)) return 0
    const priceOf = (line: CookieLine) => toCents(this.rows.find(row => isSame(row, line))?.unitCost)
    const known = sum(this.storedLines.map(line => priceOf(line) * (line.quantity ?? 0)))
    return Math.max(0, toCents(this.storedAmount) - known)
  }

  /** Every line of the order in packages, also those of 0. */
  lines() {
    return [...this.rows, ...this.unlisted].map(({ id, quantity, boothQuantity }) =>
      ({ id, quantity: quantity ?? 0, boothQuantity: boothQuantity ?? 0 }))
  }

  /**
   * Makes a row of each product that is offered, with the packages that the order has of it, shown in a unit of measure.
   * A row that is there already stays as it is: somebody may be typing in it.
   */
  list(products: CookieProduct[], unit: string, isOffered: (product: CookieProduct, hasPackages: boolean) => boolean = () => true) {
    const lines = this.lines()
    const kept = unit === this.unit ? [...this.rows] : []
    this.unit = unit
    const rows = products.flatMap((product) => {
      const row = kept.find(row => isSame(row, product))
      if (row) return row
      const { quantity, boothQuantity } = lines.findLast(line => isSame(line, product)) ?? { quantity: 0, boothQuantity: 0 }
      return isOffered(product, quantity + boothQuantity > 0)
        ? {
            ...product,
            quantity,
            boothQuantity,
            quantityCounts: splitPackages(quantity, unit, product.packagesPerCase),
            boothCounts: splitPackages(boothQuantity, unit, product.packagesPerCase),
          }
        : []
    })
    this.unlisted = lines.filter(line => !rows.some(row => isSame(row, line)))
    this.rows.splice(0, this.rows.length, ...rows)
  }

  /** Takes over what the user has put into a box. */
  enter(row: CookieCardRow, column: Column, box: keyof CookieQuantity, count: number | null | undefined) {
    const boxes = row[boxesOfColumn[column]]
    boxes[box] = count ?? 0
    row[column] = inPackages(boxes, row.packagesPerCase)
  }

  clear() {
    for (const row of this.rows.filter(({ isUnknown }) => !isUnknown)) {
      Object.assign(row, { quantity: 0, boothQuantity: 0, quantityCounts: none(), boothCounts: none() })
    }
  }
}
