/*
 * Gathers what a girl, a troop or a cupboard has received and passed on, in one common shape that
 * can be added up. Sellers are worked out from their sales, cupboards from the orders that leave
 * them. In both cases the ordered figure is derived: stock on hand plus what has left.
 */
import type { Council, Cupboard, Girl, Packages, Troop } from '../council/model'
import { isTroop } from '../orders/order'
import { sumOf } from '../orders/packageCounts'
import { salesOf } from '../orders/sales'
import { handedOut } from './accounts'
import { lastSeasonOf } from './lastSeason'

/** Packages by product. What is on hand is the stock, so that all that has left it counts as ordered too. */
export type Holding = Record<'ordered' | 'sold' | 'donated' | 'shared' | 'lastSeason', Packages>

export const sumOfHoldings = (holdings: Holding[]): Holding => ({
  ordered: sumOf(holdings.map(({ ordered }) => ordered)),
  sold: sumOf(holdings.map(({ sold }) => sold)),
  donated: sumOf(holdings.map(({ donated }) => donated)),
  shared: sumOf(holdings.map(({ shared }) => shared)),
  lastSeason: sumOf(holdings.map(({ lastSeason }) => lastSeason)),
})

/** All that a girl has been given counts as sold. */
export function holdingOfSeller(council: Council, seller: Troop | Girl): Holding {
  const sales = salesOf(council, seller)
  const sold = handedOut(sales)
  const figures = { sold, donated: {}, shared: sales.cookieShare }
  // A girl's holding has no stock of its own, so what she has ordered equals what she was given.
  if (!isTroop(seller)) return { ...figures, ordered: sold, lastSeason: {} }
  // A troop that has handed out 30 packages and still has 12 in stock counts as having ordered 42.
  return { ...figures, ordered: sumOf([sold, seller.stock]), lastSeason: lastSeasonOf(council, seller).sold }
}

export function holdingOfCupboard(council: Council, cupboard: Cupboard): Holding {
  const given = council.orders.list().filter(({ from }) => from === cupboard)
  // Transfers to another cupboard are not sales and are left out.
  const sold = sumOf(given.filter(({ type, to }) => type === 'TRANSFER' && isTroop(to)).map(({ packages }) => packages))
  const donated = sumOf(given.filter(({ type }) => type === 'CS_DONATION').map(({ packages }) => packages))
  // With 100 in stock, 40 passed to troops and 5 donated, ordered comes to 145.
  return { ordered: sumOf([cupboard.stock, sold, donated]), sold, donated, shared: {}, lastSeason: {} }
}
