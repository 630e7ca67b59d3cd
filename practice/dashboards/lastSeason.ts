import type { Council, Packages, Troop } from '../council/model'
import { seeded } from '../council/random'

/** What the archive holds of a troop. It follows from the troop's id, so that a council needn't carry it. */
export function lastSeasonOf({ products }: Council, { id, soldLastSeason }: Troop) {
  if (!soldLastSeason) return { girls: 0, selling: 0, online: 0, sold: {}, shipped: {}, shared: {} }
  const { int } = seeded(id)
  const some = (most: number, wanted: typeof products): Packages => Object.fromEntries(wanted.map(product => [product.id, int(0, most)]))
  const cookies = products.filter(({ donation }) => !donation)
  const girls = int(9, 14)
  return {
    girls,
    selling: girls - int(0, 3),
    online: int(0, 5),
    sold: some(260, cookies.filter(({ inSale }) => inSale)),
    shipped: some(12, cookies),
    shared: some(40, products.filter(({ donation }) => donation)),
  }
}
