import { state } from '@/app/state'
import { sessionService, type CookieFlow } from '@/services/session/sessionService'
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

/** Takes the place of a product that not even the council lists. */
const standIn = (id: number) => ({
  id: String(id),
  name: `Product ${id}`,
  shortName: `#${id}`,
  unitCost: 0,
  packagesPerCase: codes.PACKAGES_PER_CASE,
  isUnknown: true,
})

/**
 * The user's products, followed by those that her list lacks although stored lines have packages of them, as when the
 * office has made one ship-only since. Shown and counted like the others, none of their packages gets lost.
 */
export async function withProductsOf<Product extends CookieProduct>(
  lines: CookieLine[] | null | undefined,
  products: Product[],
) {
  const productOf = <Listed extends CookieProduct>(id: number, list: Listed[]) =>
    list.find(product => Number(product.id) === id)
  const held = new Set(lines?.filter(line => line.quantity || line.boothQuantity).map(line => Number(line.id)))
  const lacking = [...held].filter(id => !productOf(id, products))
  if (!lacking.length) return products

  const ofCouncil = await sessionService.getCookiesAsArray(undefined, true)
  return [...products, ...lacking.map(id => productOf(id, ofCouncil) ?? standIn(id))]
}
