import { refuse } from '../server/guard'
import type { Council, Packages } from './model'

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
