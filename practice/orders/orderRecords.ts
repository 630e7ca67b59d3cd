/*
 * Creates the council's order book and fills it with the orders of a season under way. Troops are
 * entered first, then cupboards, all as past orders, which move no packages. At the end the
 * submitted initial orders are added to the stocks by hand.
 */
import type { Council, Cupboard, Packages, Troop } from '../council/model'
import { seeded } from '../council/random'
import type { Records } from '../council/records'
import { gainsBy, OrderBook } from './orderBook'
import { addTo, sumOf } from './packageCounts'

declare module '../council/model' {
  interface Council { orders: OrderBook }
}

export const records: Records = {
  orders(council) {
    const book = new OrderBook(council)
    beginSeason(council, book)
    return book
  },
}

/** In a large council only so many troops have a season in full detail; the others have two orders each. */
const detailed = 24

function beginSeason(council: Council, book: OrderBook) {
  // All amounts and days are drawn from this one source, so a draw added or moved changes those
  // that follow.
  const { int } = seeded(70_001)
  const sold = council.products.filter(({ restock }) => restock)
  const some = (most: number, factor = 1): Packages => {
    const packages: Packages = {}
    for (const { id } of sold) packages[id] = int(0, most) * factor
    // Keeps an order from being empty: the first product has at least `factor` packages, so
    // `some(0)` is a single package.
    packages[sold[0]!.id]! += factor
    return packages
  }
  const cupboards = [...council.cupboards.values()]

  const beginTroop = (troop: Troop, place: number) => {
    const isDetailed = place < detailed
    // The first troop of each service unit has its initial order still before it.
    if (troop !== troop.unit.troops[0]) {
      // Each girl is credited in twelves, and the order is the sum of the credits, so nothing is
      // left over for the troop itself.
      const credits = Object.fromEntries(troop.girls.map(({ id }) => [id, some(1, 12)]))
      // Place 3 is saved in a detailed season and submitted otherwise; from place 24 on, only 31,
      // 41 and so on are saved.
      const status = place % (isDetailed ? 2 : 10) === 1 ? 'SAVED' : 'SUBMITTED'
      book.enterPast({ type: 'INITIAL', to: troop, packages: sumOf(Object.values(credits)), credits, status }, int(12, 20))
    }
    // Without such a cupboard in the district, `from` stays undefined and the packages come from
    // outside.
    const from = cupboards.find(({ district, master }) => master && district === troop.unit.district)
    book.enterPast({ type: 'TRANSFER', from, to: troop, packages: some(12, 12) }, int(9, 11))
    if (!isDetailed) return
    // Five girls in six receive packages; those at index 5, 11 and so on get none.
    for (const girl of troop.girls.filter((_, i) => i % 6 < 5)) {
      book.enterPast({ type: 'TRANSFER', from: troop, to: girl, packages: some(int(4, 40)) }, int(2, 8))
    }
    if (place % 4 !== 1) return
    book.enterPast({ type: 'TRANSFER', from: troop, to: troop.unit.troops[0], packages: some(2) }, int(1, 5))
    book.enterPast({ type: 'TRANSFER', from: troop.girls[0], to: troop, packages: some(0) })
    const status = place % 8 === 1 ? 'SUBMITTED' : 'SAVED'
    book.enterPast({ type: 'DAMAGED', from: troop, packages: some(0), status, notes: 'Crushed in the car.' }, int(1, 5))
  }

  const beginCupboard = (cupboard: Cupboard, place: number) => {
    const status = place % 2 ? 'SAVED' : 'SUBMITTED'
    book.enterPast({ type: 'RESTOCK', to: cupboard, packages: some(20, 12), status }, int(1, 6))
    // Places 2 and 3 of every four, so that one such order is submitted and the next is only
    // saved.
    if (place % 4 > 1) book.enterPast({ type: 'INITIAL', to: cupboard, packages: some(20, 12), status }, int(12, 20))
    if (cupboard.master) book.enterPast({ type: 'TRANSFER', from: cupboard.master, to: cupboard, packages: some(9, 12) }, 12)
  }

  ;[...council.troops.values()].forEach(beginTroop)
  cupboards.forEach(beginCupboard)
  // So that a submit can be taken back, its packages are still there.
  const initials = book.list().filter(({ type }) => type === 'INITIAL')
  // `gainsBy` gives nothing for a saved order, so only submitted ones count. Each girl's part goes
  // to her own stock, where a later take-back looks for it.
  for (const [party, packages] of initials.flatMap(gainsBy)) addTo(party.stock, packages)
}
