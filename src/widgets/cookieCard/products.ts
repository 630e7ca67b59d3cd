import { state } from '@/app/state'
import { sessionService, type CookieFlow } from '@/services/session/sessionService'
import { toCents, toDollars } from '@/services/tools/money'
import { codes } from '@/services/vocabulary/codes'
import type { CookieLine, CookieProduct } from './CookieCounts'

/** What the cookies are counted for; it decides which products the card lists. */
export type CookieCardFlow = CookieFlow | 'boothPayment' | 'girl_delivery_ecard'

const withDonations: (CookieCardFlow | undefined)[] = ['online', 'boothPayment', 'girl_delivery_ecard']

export const loadProducts = (flow?: CookieCardFlow, invitationId = ''): Promise<CookieProduct[]> =>
  (flow === 'girl_delivery_ecard'
    ? sessionService.getGeneralCookieInfo(invitationId)
    : sessionService.getCookiesAsArray(flow === 'boothPayment' ? undefined : flow))

/** A product that is out of the sale is still listed where an order has packages of it. */
export const offeredIn = (flow?: CookieCardFlow) => ({ cookieShare, isVisible }: CookieProduct, hasPackages: boolean) =>
  (!cookieShare || withDonations.includes(flow))
  && (isVisible !== false || hasPackages || state.route.allProducts === true)

/** What has been stored with packages: an order, a booth's sales. Its amount is in dollars. */
interface StoredRecord { cookies?: CookieLine[] | null, amount?: number | null }

type AddedProduct = CookieProduct & { id: string, shortName: string }

/**
 * The user's products, followed by those that her list lacks although the record has packages of them, as when the
 * office has made one ship-only since. Shown and counted like the others, none of their packages gets lost.
 */
export async function withProductsOf<Product extends CookieProduct>(
  record: StoredRecord,
  products: Product[],
): Promise<(Product | AddedProduct)[]> {
  const lines = packagesByProduct(record.cookies ?? [])
  const productOf = <Listed extends CookieProduct>(line: CookieLine, list: Listed[]) =>
    list.find(({ id }) => Number(id) === Number(line.id))
  const lacking = lines.filter(line => !productOf(line, products))
  if (!lacking.length) return products

  const ofCouncil = await sessionService.getCookiesAsArray(undefined, true)
  const known = [...products, ...lacking.flatMap(line => productOf(line, ofCouncil) ?? [])]
  const unknown = lacking.filter(line => !productOf(line, known))
  // A product that not even the council lists costs what the others leave of the record's amount.
  const knownCents = lines.reduce((sum, line) => sum + toCents(productOf(line, known)?.unitCost) * line.quantity, 0)
  const restCents = Math.max(0, toCents(record.amount) - knownCents)
  const packages = unknown.reduce((sum, line) => sum + line.quantity, 0)
  const standIn = ({ id }: CookieLine) => ({
    id: String(id),
    name: `Product ${id}`,
    shortName: `#${id}`,
    unitCost: toDollars(Math.round(restCents / packages)),
    packagesPerCase: codes.PACKAGES_PER_CASE,
  })
  return [...known, ...unknown.map(standIn)]
}

/** One line for each product that has packages. */
function packagesByProduct(lines: CookieLine[]) {
  const packages = new Map<string, number>()
  for (const { id, quantity, boothQuantity } of lines) {
    packages.set(String(id), (packages.get(String(id)) ?? 0) + (quantity ?? 0) + (boothQuantity ?? 0))
  }
  return [...packages].map(([id, quantity]) => ({ id, quantity })).filter(line => line.quantity)
}
