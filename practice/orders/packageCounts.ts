import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'
import type { Council, Packages } from '../council/model'
import { invalid } from '../server/guard'

/** Adds to a count, or takes from it with a factor of -1. */
export function addTo(sum: Packages, packages: Packages = {}, factor = 1): Packages {
  for (const id in packages) sum[id] = (sum[id] ?? 0) + packages[id]! * factor
  return sum
}

export const sumOf = (all: (Packages | undefined)[]) => all.reduce<Packages>((sum, packages) => addTo(sum, packages), {})
export const countOf = (packages: Packages = {}) => Object.values(packages).reduce((sum, count) => sum + count, 0)

/** In dollars. */
export const valueOf = ({ products }: Council, packages: Packages) =>
  products.reduce((cents, { id, price }) => cents + Math.round(price * 100) * (packages[id] ?? 0), 0) / 100

/** As the wire has them. */
export const linesOf = (packages: Packages = {}) =>
  Object.entries(packages).map(([id, quantity]) => ({ id: Number(id), quantity }))

/** Refuses what isn't whole packages of the council's products. */
export function readLines({ products }: Council, lines: OrderCookieLine[] = []): Packages {
  const isRight = ({ id, quantity }: OrderCookieLine) =>
    products.some(product => product.id === Number(id)) && Number.isInteger(quantity) && quantity >= 0
  if (!lines.every(isRight)) invalid('The quantities must be whole packages of the council\'s products.')
  return Object.fromEntries(lines.map(({ id, quantity }) => [Number(id), quantity]))
}
