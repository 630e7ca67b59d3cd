/*
 * Serves one direct ship order that counts for a girl: reading it, moving it to another girl and
 * changing its mix of packages. The three routes find it through girlsOrder, which also insists
 * that the receiver is a girl, so an order that counts for a troop itself ends in found. The two
 * writes ask for the Council role before they look at the order, and store their change under the
 * acting user.
 */
import type { Context } from 'hono'
import type { GirlDirectShipOrder, Reassignment } from '@/components/online/directShipOrder/directShipOrderService'
import { girlName } from '../council/names'
import { isGirl } from '../orders/order'
import { orderOf } from '../orders/orderRights'
import { countOf, linesOf, readLines, valueOf } from '../orders/packageCounts'
import { acting, found, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'

/** A shipped order that counts for a girl. Only the council's staff changes it. */
export const routes: Subject = (app, council) => {
  function girlsOrder(c: Context<Env>) {
    const order = orderOf(c, council, c.req.param('id')!, 'DIRECT_SHIP')
    return { order, girl: found(isGirl(order.to) ? order.to : undefined) }
  }

  app.get('/webapi/api/orders/directship/:id', (c) => {
    const { order, girl } = girlsOrder(c)
    return c.json<GirlDirectShipOrder>({
      order_id: order.id,
      order_number: order.number,
      created_timestamp: order.created,
      service_unit_name: girl.troop.unit.name,
      troop_number: girl.troop.number,
      girl_name: girlName(girl),
      girl_id: girl.id,
      order_amount: valueOf(council, order.packages),
      quantity: countOf(order.packages),
      parent_email: girl.caregiver.email,
      cookies: linesOf(order.packages),
    })
  })

  app.put('/webapi/api/orders/directShip/:id', async (c) => {
    const { user } = acting(c, 'Council')
    const { order, girl } = girlsOrder(c)
    const { from_girl, to_girl } = await c.req.json<Reassignment>()
    // The sender names the girl whom they took for the owner. If she isn't any more, going on
    // would silently undo the move made in between.
    if (from_girl !== girl.id) refuse('This order has been reassigned meanwhile.')
    council.orders.change(order, { to: found(council.girls.get(Number(to_girl))) }, user)
    return c.body(null, 204)
  })

  app.patch('/webapi/api/orders/directShip/:id', async (c) => {
    const { user } = acting(c, 'Council')
    const { order } = girlsOrder(c)
    const packages = readLines(council, await c.req.json())
    // Compares the worth, not the number of packages: kinds may be swapped as long as the sum
    // stays equal.
    if (valueOf(council, packages) !== valueOf(council, order.packages)) refuse('The order\'s total must stay as it is.')
    council.orders.change(order, { packages }, user)
    return c.body(null, 204)
  })
}
