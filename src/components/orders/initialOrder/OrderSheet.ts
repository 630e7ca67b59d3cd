/*
 * Turns the stored quantities of an initial order into editable rows, sums them up and turns them
 * back into the shape for saving. The constructor fixes rows and products once; after that enter
 * and clear change the package counts in place, and totals and toWire read them afresh. The extra
 * row is the exception: packagesOf derives its numbers from the other rows, so its stored numbers
 * matter only for unknown products. The unit decides how entries and totals are converted and
 * whether the extra row is among the rows.
 */
import { toCents } from '@/services/tools/money'
import { codes } from '@/services/vocabulary/codes'
import type { Id } from '@/services/vocabulary/id'
import type { CookieProduct } from '@/widgets/cookieCard/CookieCounts'
import type { InitialQuantities, Lines } from './initialOrderService'

export interface SheetRow {
  id: Id
  name: string
  /** A direct sale has the one row of the troop. The extra row is worked out, never typed. */
  kind: 'troop' | 'girl' | 'booth' | 'extra'
  /** By product id. */
  packages: Record<string, number>
}

/** Packages, the same in the order's unit, and cents. */
export interface Figures { packages: number, units: number, value: number }

const isDonation = ({ cookieShare, name }: CookieProduct) => !!cookieShare || name === 'Cookie Share'

/** The packages that bring a quantity up to whole cases. */
const calculateExtra = (packages: number, perCase: number) => (perCase ? (perCase - packages % perCase) % perCase : 0)

/**
 * A missing list gives an empty row and a missing quantity 0. If a product is listed twice, its
 * last quantity wins.
 */
const rowOf = (id: SheetRow['id'], name: string, kind: SheetRow['kind'], lines?: Lines | null): SheetRow =>
  ({ id, name, kind, packages: Object.fromEntries((lines?.cookies ?? []).map(line => [Number(line.id), line.quantity ?? 0])) })

/** The initial order as one matrix of rows by products, in packages. Its views only show it. */
export class OrderSheet {
  readonly rows: SheetRow[]
  readonly products: CookieProduct[]
  private readonly extra: SheetRow

  constructor(all: CookieProduct[], stored: InitialQuantities, readonly unit: 'CASES' | 'PACKAGES', readonly isDirectSale: boolean) {
    const girls = (stored.girls ?? []).map(girl => rowOf(girl.id, girl.name ?? '', 'girl', girl))
    const typed = isDirectSale
      ? [rowOf('troop', 'Troop Order', 'troop', stored)]
      : [...girls, rowOf('booth', 'Booth', 'booth', stored.booths)]
    this.extra = rowOf('extra', 'Extra', 'extra', stored.extra)
    // In cases the extra row stays out of the rows, so no total counts it, but toWire still needs
    // it for a direct sale.
    this.rows = unit === 'PACKAGES' ? [...typed, this.extra] : typed
    // toWire sends only these products, so a hidden one has to stay as long as a typed row holds
    // packages of it.
    this.products = all.filter(product =>
      !(isDirectSale && isDonation(product)) && (product.isVisible !== false || typed.some(row => row.packages[product.id])))
  }

  get total() { return this.figures(this.rows, this.products) }
  /** What is delivered: donations never reach the troop. */
  get delivered() { return this.figures(this.rows, this.products.filter(product => !isDonation(product))) }
  /**
   * In packages this rounds down by one common case size, not by each product's own: 8 packages of
   * a product with 8 to a case still count as 0 cases.
   */
  get totalCases() { return this.unit === 'CASES' ? this.total.units : Math.floor(this.total.packages / codes.PACKAGES_PER_CASE) }

  /** Only girls take donations. */
  has(row: SheetRow, product: CookieProduct) { return row.kind === 'girl' || !isDonation(product) }

  figures(rows: SheetRow[], products: CookieProduct[]): Figures {
    const sum = { packages: 0, units: 0, value: 0 }
    for (const product of products) {
      const packages = rows.reduce((all, row) => all + this.packagesOf(row, product), 0)
      sum.packages += packages
      sum.units += packages / this.perUnit(product)
      sum.value += packages * toCents(product.unitCost)
    }
    // What was stored in packages may be a part of a case.
    return { ...sum, units: Number(sum.units.toFixed(2)) }
  }

  enter(row: SheetRow, product: CookieProduct, units?: number | null) {
    // Packages stay whole: 2.5 cases of 12 become 30, 0.3 cases become 4. An emptied field counts
    // as 0.
    row.packages[product.id] = Math.round((units ?? 0) * this.perUnit(product))
  }

  clear() {
    for (const row of this.rows) {
      // Unknown products keep their quantities, because they go back to the server as they came.
      for (const { id } of this.products.filter(({ isUnknown }) => !isUnknown)) row.packages[id] = 0
    }
  }

  toWire(): InitialQuantities {
    const linesOf = (row: SheetRow) => ({
      cookies: this.products.map(product => ({
        id: String(product.id),
        quantity: this.packagesOf(row, product),
        ...(!product.isUnknown && { packages_per_case: product.packagesPerCase }),
      })),
    })
    const ofKind = (kind: SheetRow['kind']) => this.rows.filter(row => row.kind === kind)
    if (this.isDirectSale) return { ...linesOf(ofKind('troop')[0]!), extra: linesOf(this.extra) }
    return {
      girls: ofKind('girl').map(row => ({ id: row.id, ...linesOf(row) })),
      booths: linesOf(ofKind('booth')[0]!),
      extra: this.unit === 'CASES' ? { cookies: [] } : linesOf(this.extra),
    }
  }

  /**
   * A missing or zero case size counts as 1, which keeps figures from dividing by zero.
   */
  private perUnit({ packagesPerCase }: CookieProduct) { return this.unit === 'CASES' ? packagesPerCase || 1 : 1 }

  private packagesOf(row: SheetRow, product: CookieProduct): number {
    if (row.kind !== 'extra' || product.isUnknown) return row.packages[product.id] ?? 0
    if (this.unit === 'CASES' || isDonation(product)) return 0
    // With 12 to a case, 5 and 4 for girls and 2 for the booth make 11, so the extra is 1; at
    // exactly 12 it is 0.
    const typed = this.rows.reduce((sum, { kind, packages }) => sum + (kind === 'extra' ? 0 : packages[product.id] ?? 0), 0)
    return calculateExtra(typed, product.packagesPerCase)
  }
}
