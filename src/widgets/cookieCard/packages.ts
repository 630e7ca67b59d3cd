import type { CookieQuantity } from '@/forms/cookieQuantity'
import { toCents, toDollars } from '@/services/tools/money'

/** A row's two columns. Each counts in packages; its boxes show that in the unit of measure. */
export const boxesOfColumn = { quantity: 'quantityCounts', boothQuantity: 'boothCounts' } as const
export type Column = keyof typeof boxesOfColumn

export interface CountedRow extends Record<Column, number>, Record<typeof boxesOfColumn[Column], CookieQuantity> {
  unitCost: number
  packagesPerCase: number
}

/** 27 packages at 12 a case are 2 cases, 2 cases and 3 packages, or 27 packages. */
export function splitPackages(packages: number, unit: string, packagesPerCase: number): CookieQuantity {
  if (!unit.startsWith('CASES')) return { cases: 0, packages }
  const perCase = packagesPerCase || 1
  return { cases: Math.floor(packages / perCase), packages: unit === 'CASES' ? 0 : packages % perCase }
}

export const inPackages = ({ cases, packages }: CookieQuantity, packagesPerCase: number) =>
  cases * (packagesPerCase || 1) + packages

/** What a row keeps though its boxes don't show it: of 27 packages in whole cases, these are 3. */
export const loosePackages = (row: CountedRow, column: Column) =>
  row[column] - inPackages(row[boxesOfColumn[column]], row.packagesPerCase)

/** In cents. */
export const valueOf = ({ unitCost, quantity, boothQuantity }: Pick<CountedRow, 'unitCost' | Column>, withBooths?: boolean) =>
  toCents(unitCost) * (quantity + (withBooths ? boothQuantity : 0))

export function totalOf(rows: CountedRow[], column: Column) {
  const sum = (figure: (row: CountedRow) => number) => rows.reduce((total, row) => total + figure(row), 0)
  return {
    /** In dollars. */
    price: toDollars(sum(row => toCents(row.unitCost) * row[column])),
    cases: sum(row => row[boxesOfColumn[column]].cases),
    packages: sum(row => row[boxesOfColumn[column]].packages + loosePackages(row, column)),
  }
}
