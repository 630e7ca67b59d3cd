import { refuse } from '../server/guard'
import type { Council, Packages, Troop } from './model'

/** Packages on hand from which on a troop owes more than the council likes to see. */
const owingFrom = 700

export const onHand = (stock: Packages) => Object.values(stock).reduce((sum, packages) => sum + packages, 0)
export const isOwing = ({ owing, stock }: Troop) => owing ?? onHand(stock) >= owingFrom

/**
 * Moves packages from one holder to another, a negative number of them back; refuses what the giver doesn't have.
 * Either side may be the outside world.
 */
export function move(council: Council, from: { stock: Packages } | undefined, to: { stock: Packages } | undefined, packages: Packages) {
  const moved = Object.entries(packages).map(([id, count]) => ({ id: Number(id), count }))
  for (const { id, count } of moved) {
    const stock = (count > 0 ? from : to)?.stock
    if (!stock || Math.abs(count) <= (stock[id] ?? 0)) continue
    const product = council.products.find(product => product.id === id)
    refuse(`There are only ${stock[id] ?? 0} packages of ${product?.name ?? 'this product'} to give.`)
  }
  for (const { id, count } of moved) {
    if (from) from.stock[id] = (from.stock[id] ?? 0) - count
    if (to) to.stock[id] = (to.stock[id] ?? 0) + count
  }
}
