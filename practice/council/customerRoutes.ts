/*
 * Registers three GET routes that customers' pages read from: the list of cookies, and the order
 * preferences of one girl or of one troop. Each answer is put together from the council's records
 * when the request comes in, so a changed product or setting shows in the next one. The cookie
 * lists of all three come from one builder.
 */
import type { GirlOrderPreferenceEntry, PublicCookieEntry, TroopOrderPreferenceEntry } from '@/services/session/sessionEntries'
import { boothEntry, deliveryBoothOf, pickUpBoothsOf } from '../boothSales/boothPayments'
import type { Subject } from '../server/subject'
import { found } from '../server/guard'
import { day } from './dates'
import { cookieEntry } from './cookieEntry'

/** What customers see without signing in. */
export const routes: Subject = (app, council) => {
  // The order is the place in council.products, counted before anything is filtered. The shorter
  // list can therefore have gaps: with the seventh product out of the sale it goes from 6 to 8.
  // cookiesAtHand looks products up by the same index, so this must keep one entry for each
  // product.
  const cookies = () => council.products.map((product, i): PublicCookieEntry => ({
    ...cookieEntry(product, i), available_for_online: product.online, order: i + 1,
  }))
  /** A girl or a troop hands over what it has itself: only the cookies of the sale. */
  const cookiesAtHand = () => cookies().filter((_, i) => council.products[i]!.inSale)
  const publicKey = () => council.preferences.girl_order_payment.credit_card_token_public_key

  // Any invitation_id that isn't empty selects the shorter list; its value isn't looked up.
  app.get('/webapi/api/general/cookies', c => c.json(c.req.query('invitation_id') ? cookiesAtHand() : cookies()))

  app.get('/webapi/api/general/order-preference/girl/:id', (c) => {
    const girl = found(council.girls.get(Number(c.req.param('id'))))
    return c.json<GirlOrderPreferenceEntry>({
      first_name: girl.firstName,
      last_name: girl.lastName,
      nick_name: girl.nickName,
      social_link_girl_delivery: council.onlineSales.socialLinkGirlDelivery,
      public_key: publicKey(),
      cookies: cookiesAtHand(),
    })
  })

  app.get('/webapi/api/general/order-preference/troop/:id', (c) => {
    const troop = found(council.troops.get(Number(c.req.param('id'))))
    // Without days of its own, a troop gets a sale from 7 days before the council's today to 30
    // days after it.
    return c.json<TroopOrderPreferenceEntry>({
      troop_name: String(troop.number),
      virtual_booth_purchase: council.onlineSales.virtualBooth,
      virtual_booth_delivery: !!deliveryBoothOf(council, troop),
      virtual_booth_start: troop.virtualBooth?.start ?? day(council, -7),
      virtual_booth_end: troop.virtualBooth?.end ?? day(council, 30),
      public_key: publicKey(),
      reservations: pickUpBoothsOf(council, troop).map(boothEntry),
      cookies: cookiesAtHand(),
    })
  })
}
