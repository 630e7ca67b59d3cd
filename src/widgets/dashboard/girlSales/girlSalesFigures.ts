import { toCents } from '@/services/tools/money'
import { sum } from '@/services/tools/sum'
import type { Product } from '../breakdown'
import type { CookieTally, GirlSales } from '../dashboardEntries'

/** "$-30.00" */
export const displayAsDollarValue = (dollars?: number | null) => `$${(toCents(dollars) / 100).toFixed(2)}`

/** A girl's packages: those credited to her, and those that she has sold from what she holds. */
export function totalsOf({ sales, booth, online_order: online, girl_delivery: delivery, cookies }: GirlSales = {}) {
  const atBooths = sum([booth?.quantity, booth?.cookie_share])
  const shipped = sum([online?.ecard_quantity, online?.biscova_keyed, online?.social_link])
  const delivered = sum([delivery?.ecard_quantity, delivery?.biscova_keyed, delivery?.biscova_social])
  const others = sum((cookies ?? []).map(({ quantity }) => quantity))
  const credited = sum([sales?.quantity, atBooths, shipped])
  return { atBooths, shipped, delivered, others, credited, fromHand: delivered + others }
}

/** Every product with what the other orders hold of it, and the entries of products that the user doesn't know. */
export function extractCookies(products: readonly Product[], cookies: CookieTally[]) {
  const isSame = (a: CookieTally, b: CookieTally) => Number(a.id) === Number(b.id)
  const quantityOf = (product: Product) => cookies.find(entry => isSame(entry, product))?.quantity ?? 0
  return {
    rows: products.map(product => ({ ...product, quantity: quantityOf(product) as number | null })),
    unlisted: cookies.filter(entry => !products.some(product => isSame(entry, product))),
  }
}
