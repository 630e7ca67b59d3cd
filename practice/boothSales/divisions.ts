/*
 * Keeps the divisions of booth sales: which girl got which packages from one reservation or from
 * all of a troop's booths. divide checks the shares, turns them into orders, tries the moves on
 * copied stock, takes back the divisions that share a booth with the new one and only then enters
 * the orders. The orders carry the division's id, by which undivide finds them again.
 */
import { isVirtual, reservationsOf } from '../booths/boothBook'
import type { Reservation } from '../booths/boothRecords'
import type { Council, Girl, Packages, Troop, User } from '../council/model'
import { move } from '../council/stock'
import type { OrderEntry } from '../orders/order'
import { addTo, countOf, sumOf } from '../orders/packageCounts'
import { refuse } from '../server/guard'
import type { SalesDivision, Share } from './boothSaleRecords'

/** Whose sales are meant: one reservation's, or those of all the troop's booths. */
export type Sales = Pick<SalesDivision, 'troop' | 'reservation'>

export const salesAt = (reservation: Reservation): Sales => ({ troop: reservation.troop, reservation })

/**
 * Virtual booths count only when their own reservation is given, never in a whole troop's sales.
 */
const boothsIn = (council: Council, { troop, reservation }: Sales) =>
  (reservation ? [reservation] : reservationsOf(council, troop).filter(booth => !isVirtual(booth)))

export function soldIn(council: Council, sales: Sales) {
  const booths = boothsIn(council, sales)
  return { packages: sumOf(booths.map(({ sold }) => sold)), tracked: booths.reduce((sum, { tracked = 0 }) => sum + tracked, 0) }
}

export const divisionsOf = (council: Council, troop: Troop) =>
  [...council.divisions.values()].filter(division => division.troop === troop)

/**
 * Matches exactly: without a reservation, undefined equals undefined and the troop-wide division
 * is found, not one of a single booth.
 */
export const divisionOf = (council: Council, { troop, reservation }: Sales) =>
  divisionsOf(council, troop).find(division => division.reservation === reservation)

/** The divisions that hold any of these sales. */
export function divisionsTouching(council: Council, sales: Sales) {
  // One common booth is enough, in either direction. With booths A and B divided singly, the
  // troop's sales touch both divisions; with the troop divided as a whole, A's sales touch that
  // one.
  const booths = boothsIn(council, sales)
  return divisionsOf(council, sales.troop).filter(division => boothsIn(council, division).some(booth => booths.includes(booth)))
}

/** A girl's tracked donations from booths. */
export const trackedAtBooths = (council: Council, girl: Girl) => divisionsOf(council, girl.troop)
  .flatMap(({ shares }) => shares)
  .reduce((sum, share) => sum + (share.girl === girl ? share.tracked : 0), 0)

/** A transfer for each girl who has cookies, and one cookie share for all donations. */
export function ordersOf(council: Council, { id, troop, reservation, shares }: SalesDivision): OrderEntry[] {
  const divider = { id, isVirtual: !!reservation && isVirtual(reservation), reservationId: reservation?.id }
  // Splits by the product's donation flag and drops zero counts. A share of 3 cookies and 1
  // donated package gives a transfer of 3 and a credit of 1.
  const part = (packages: Packages, donated: boolean): Packages => Object.fromEntries(council.products
    .filter(product => product.donation === donated && packages[product.id])
    .map(product => [product.id, packages[product.id]!]))
  const credits = Object.fromEntries(shares.map(({ girl, packages }) => [girl.id, part(packages, true)]))
  const orders: OrderEntry[] = [
    ...shares.map(({ girl, packages }) => ({ type: 'TRANSFER' as const, from: troop, to: girl, packages: part(packages, false), divider })),
    { type: 'COOKIE_SHARE', to: troop, packages: sumOf(Object.values(credits)), credits, divider },
  ]
  return orders.filter(order => countOf(order.packages))
}

export function keepDivision(council: Council, division: SalesDivision) {
  council.divisions.set(division.id, division)
  // A troop-wide division leaves the flags of the single reservations as they are.
  if (division.reservation) division.reservation.distributed = true
}

/** Takes back every division of these sales, with its orders. */
export function undivide(council: Council, sales: Sales) {
  // Tries the returns before the first order is removed.
  tryMoves(council, sales, [])
  for (const { id, reservation } of divisionsTouching(council, sales)) {
    for (const order of council.orders.ofDivider(id)) council.orders.remove(order)
    council.divisions.delete(id)
    if (reservation) reservation.distributed = false
  }
}

/** Replaces earlier divisions of these sales. Refuses one that loses or makes a package. */
export function divide(council: Council, sales: Sales, shares: Share[], user: User) {
  const sold = soldIn(council, sales)
  const left = shares.reduce((rest, { packages }) => addTo(rest, packages, -1), sold.packages)
  const trackedLeft = shares.reduce((rest, { tracked }) => rest - tracked, sold.tracked)
  // Too much counts like too little: of 5 sold, shares of 3 and 3 leave -1, which is as truthy as
  // a remainder of 1.
  if (trackedLeft || Object.values(left).some(Boolean)) refuse('The girls\' packages don\'t add up to what was sold.')

  const division = { id: ++council.lastBoothSaleId, ...sales, shares }
  const orders = ordersOf(council, division)
  // Must come before undivide, or the old division would be gone by the time a new transfer is
  // refused. undivide then repeats only the returns, which have just passed.
  tryMoves(council, sales, orders)
  undivide(council, sales)
  for (const order of orders) council.orders.enter(order, user)
  keepDivision(council, division)
}

/** Moves all packages on copies of the stock first, so that a refusal leaves nothing half done. */
function tryMoves(council: Council, sales: Sales, coming: OrderEntry[]) {
  const copies = new Map<unknown, { stock: Packages }>()
  const copyOf = (party: OrderEntry['to']) => copies.get(party) ?? copies.set(party, { stock: { ...party?.stock } }).get(party)
  const isTransfer = ({ type }: OrderEntry) => type === 'TRANSFER'
  const going = divisionsTouching(council, sales).flatMap(({ id }) => council.orders.ofDivider(id))
  // Returns go first and run backwards, from girl to troop. A troop with 0 left whose girl holds 5
  // can then hand those 5 out anew as 3 and 2.
  for (const { from, to, packages } of going.filter(isTransfer)) move(council, copyOf(to), copyOf(from), packages)
  for (const { from, to, packages } of coming.filter(isTransfer)) move(council, copyOf(from), copyOf(to), packages)
}
