import type { CookieInfo } from '@/services/session/sessionService'
import type { Id } from '@/services/vocabulary/id'

export type Product = CookieInfo & { id: string }
export type Named<Entry> = Entry & Partial<Pick<Product, 'name' | 'unitCost' | 'color' | 'sequence'>>

/**
 * A breakdown by product: each entry with the name, price and colour of its product, in the products' order.
 * Those of unknown products come last, if they are kept.
 */
export function mapCookies<Entry extends { id: Id }>(
  entries: Entry[] | null | undefined,
  products: readonly Product[] = [],
  { keepsUnknown = false } = {},
): Named<Entry>[] {
  const named = (entries ?? []).map((entry): Named<Entry> => {
    const product = products.find(({ id }) => Number(id) === Number(entry.id))
    if (!product) return entry
    const { name, unitCost, color, sequence } = product
    return { ...entry, name, unitCost, color, sequence }
  })
  return named
    .filter(({ name, sequence }) => keepsUnknown || name || sequence)
    .sort((a, b) => (a.sequence || Infinity) - (b.sequence || Infinity) || 0)
}
