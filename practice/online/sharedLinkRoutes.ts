/*
 * Answers for the links that are handed out: the details of a girl's link, the state of a troop's
 * direct ship sale, and the address that a troop shares. The switch
 * council.onlineSales.troopDirectShip governs both troop routes.
 */
import type { TroopStoreInfo } from '@/components/online/landings/landingServices'
import { day } from '../council/dates'
import { girlMeant } from '../girlOrders/customers'
import { storeAddress } from '../outside/store'
import { found } from '../server/guard'
import type { Subject } from '../server/subject'
import { linkDetails } from './linkDetails'

/** The links that girls and troops hand out. */
export const routes: Subject = (app, council) => {
  const troopBy = (id?: string) => found(council.troops.get(Number(id)))

  app.get('/webapi/api/girls/shareable-details', (c) => {
    girlMeant(c, council, c.req.query('girlId'))
    // The link may come encoded once more than a query needs.
    return c.json(linkDetails(decodeURIComponent(c.req.query('socialUrl') ?? '')))
  })

  app.get('/webapi/api/troops/directship', (c) => {
    const troop = troopBy(c.req.query('id'))
    return c.json<TroopStoreInfo>({
      troop_id: troop.id,
      troop_number: troop.number,
      is_online_sale_started: council.onlineSales.troopDirectShip,
      online_start_date: day(council, -21),
      online_end_date: day(council, 30),
    })
  })

  app.post('/webapi/api/troops/share/:id', (c) => {
    // The troop is looked up before the switch is read, so an unknown id fails even while the sale
    // is off. Then the answer leads to a page on the request's own host.
    const store = storeAddress(c, 'troop', troopBy(c.req.param('id')).id)
    return c.json({ url: council.onlineSales.troopDirectShip ? store : new URL('/#/shopify-unavailable', c.req.url).href })
  })
}
