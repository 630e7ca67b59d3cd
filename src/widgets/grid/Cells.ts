import type { GridColumn } from './bvDataGrid'
import { compare, fold, orderOf, textOf } from './values'

/** A row is known by its place in the list as it came. Long lists are ordered and filtered as lists of these numbers. */
export type Place = number

/** What the rows say in one column. Each cell is read when it is first needed, and once: lists are searched at every key. */
export class Cells<Row> {
  private texts?: string[]
  private foldedTexts?: string[]
  private allOrders?: (number | string)[]

  constructor(private readonly column: GridColumn<Row>, private readonly rows: readonly Row[]) {}

  text(place: Place) {
    return (this.texts ??= Array(this.rows.length))[place] ??= textOf(this.column, this.rows[place]!)
  }

  folded(place: Place) {
    return (this.foldedTexts ??= Array(this.rows.length))[place] ??= fold(textOf(this.column, this.rows[place]!))
  }

  get orders() {
    return this.allOrders ??= this.rows.map(row => orderOf(this.column, row))
  }
}

export type CellsOf<Row> = (key: string) => Cells<Row> | undefined

export interface Sort { key: string, desc: boolean }

/** The places of so many rows in an order. Nothing stands last, whichever way it goes. */
export function sortedPlaces<Row>(count: number, sorts: Sort[], cellsOf: CellsOf<Row>): Place[] {
  const places = Array.from({ length: count }, (_, place) => place)
  // Sorting keeps the order of equals, so the first column has the last word.
  for (const { key, desc } of [...sorts].reverse()) {
    const orders = cellsOf(key)?.orders
    if (!orders) continue
    const way = desc ? -1 : 1
    places.sort((first, second) => {
      const a = orders[first]!
      const b = orders[second]!
      return a === '' || b === '' ? Number(a === '') - Number(b === '') : way * compare(a, b)
    })
  }
  return places
}
