/*
 * Gives shipped orders to a girl or a troop. A failed import is not an order yet: creditImport
 * enters it as one and takes it off the list of failures. An order that a troop already has is
 * changed in place by moveOrder. Both get the order's number from numberFor and pass the order to
 * listShipment.
 */
import type { Context } from 'hono'
import type { Girl, Troop } from '../council/model'
import { troopsOf } from '../council/scope'
import { staff } from '../council/staff'
import { listShipment } from '../girlOrders/shipments'
import { isGirl } from '../orders/order'
import { volunteers } from '../orders/orderRights'
import { acting, found, mayNot, refuse, signedIn, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { shippedEntry, shippedFor, shippedHeader, storeNumberOf, troopPrefix } from './shipped'

interface Credit { order_no: string, girl_id?: number, troop_id?: number, target_troop_id?: number }

const root = '/webapi/api/orders'

/** The two lists of shipped orders, and crediting one of them to a girl or a troop. */
export const routes: Subject = (app, council) => {
  const asStaff = (c: Context<Env>) => acting(c, ...staff)
  // Number() serves ids from a JSON body as well as those from the path, which are text.
  const girlBy = (id: unknown) => found(council.girls.get(Number(id)))
  const troopBy = (id: unknown) => found(council.troops.get(Number(id)))
  // Expects the number without the prefix, as it would stand there twice otherwise. A girl's order
  // bears the bare number.
  const numberFor = (to: Girl | Troop, number: string) => (isGirl(to) ? number : troopPrefix + number)

  const troopOrders = (c: Context<Env>) =>
    troopsOf(council, acting(c, ...volunteers)).flatMap(troop => shippedFor(council, troop))
  // Only orders of the acting role's troops are searched, so one elsewhere is treated like a
  // number that does not exist.
  const troopOrder = (c: Context<Env>, number: string) => found(troopOrders(c).find(order => storeNumberOf(order) === number))

  function creditImport(c: Context<Env>, number: string, to: Girl | Troop) {
    const { user } = asStaff(c)
    const { shipTo, packages, created } = found(council.failedImports.get(number))
    const entry = { type: 'DIRECT_SHIP', status: 'SUBMITTED', to, number: numberFor(to, number), shipTo, packages } as const
    // The import's own created is laid over the new order before the shipment is listed.
    listShipment(council, Object.assign(council.orders.enter(entry, user), { created }))
    // The import is removed last: if entering the order throws, it stays in the list and can be
    // credited again.
    council.failedImports.delete(number)
    return c.json(number)
  }

  /** The council's staff does it, also while it acts as one of the troop's users. */
  function moveOrder(c: Context<Env>, number: string, to: Girl | Troop) {
    // The search goes by the role being acted, so while staff acts for a troop the order must be
    // within that role's reach.
    const order = troopOrder(c, number)
    // Where there is a mimic, its role and user count for the right and for the change; otherwise
    // those of the sign-in itself do.
    const { role, user } = signedIn(c).mimic ?? signedIn(c)
    if (role?.name !== 'Council') mayNot()
    if (order.credits) refuse('This order has been distributed already.')
    // Comparing the objects themselves is enough, as girls and troops are both looked up in the
    // council's maps.
    if (order.to === to) refuse('The order belongs to this troop already.')
    // The number changes with the receiver: going from a troop to a girl it loses the prefix, and
    // the other way round it gains it.
    council.orders.change(order, { to, number: numberFor(to, number) }, user)
    listShipment(council, order)
    return c.json(number)
  }

  app.get(`${root}/directshipfail`, (c) => {
    asStaff(c)
    return c.json({ orders: [...council.failedImports.values()].map(order => shippedEntry(council, order)) })
  })

  app.get(`${root}/directshipfail/:number`, (c) => {
    asStaff(c)
    return c.json(shippedHeader(council, found(council.failedImports.get(c.req.param('number')))))
  })

  app.post(`${root}/directshipfail`, async (c) => {
    const { order_no, girl_id } = await c.req.json<Credit>()
    return creditImport(c, order_no, girlBy(girl_id))
  })

  app.post(`${root}/directshipfailtroop`, async (c) => {
    const { order_no, troop_id } = await c.req.json<Credit>()
    return creditImport(c, order_no, troopBy(troop_id))
  })

  // A status of true means that the order has credits, and those are the orders moveOrder refuses.
  app.get(`${root}/troopdirectship`, c =>
    c.json({ orders: troopOrders(c).map(order => ({ ...shippedEntry(council, order), status: !!order.credits })) }))

  app.get(`${root}/directshipreassign/:number`, c => c.json(shippedHeader(council, troopOrder(c, c.req.param('number')))))

  // Here number and girl both come from the path, while the route to another troop reads them from
  // the body.
  app.post(`${root}/directshiptg/:number/:girl`, c => moveOrder(c, c.req.param('number'), girlBy(c.req.param('girl'))))

  app.post(`${root}/directshiptoanothertroop`, async (c) => {
    const { order_no, target_troop_id } = await c.req.json<Credit>()
    return moveOrder(c, order_no, troopBy(target_troop_id))
  })
}
