import { state } from '@/app/state'
import { sessionService, type CookieFlow } from '@/services/session/sessionService'
import type { CookieProduct } from './CookieCounts'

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
