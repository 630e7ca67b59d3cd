import { refuse } from './guard'
import type { Council, Packages } from './model'

/** Moves packages from one holder to another; refuses what the giver doesn't have. Either side may be the outside world. */
export function move(council: Council, from: { stock: Packages } | undefined, to: { stock: Packages } | undefined, packages: Packages) {
  const moved = Object.entries(packages).map(([id, count]) => ({ id: Number(id), count }))
  const short = from && moved.find(({ id, count }) => count > (from.stock[id] ?? 0))
  if (short) {
    const product = council.products.find(({ id }) => id === short.id)
    refuse(`There are only ${from.stock[short.id] ?? 0} packages of ${product?.name ?? 'this product'} to give.`)
  }
  for (const { id, count } of moved) {
    if (from) from.stock[id] = from.stock[id]! - count
    if (to) to.stock[id] = (to.stock[id] ?? 0) + count
  }
}
