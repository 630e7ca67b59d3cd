/*
 * Divides what a troop sold by direct shipping among its girls. Reading sums up the credits of all
 * its orders for each girl. Writing compares the girls' shares with all orders together, then
 * hands them out order by order through takeFrom, which uses the shares up as it goes. Clearing
 * sets the credits back to undefined, after which a division can be begun anew.
 */
import type { Context } from 'hono'
import type { DirectShipDivision } from '@/components/online/tovrinDirectShipDivider/tovrinDirectShipDividerService'
import type { DividerDistribution } from '@/widgets/division/shares'
import type { Packages } from '../council/model'
import type { Order } from '../orders/order'
import { addTo, linesOf, readLines, sumOf } from '../orders/packageCounts'
import { acting, mayNot, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { shippedFor } from './shipped'

type Credits = NonNullable<Order['credits']>

const root = '/webapi/api/troops/directship/tovrin-directship-divider'

/** A division is kept in the orders themselves, as what counts for which girl. */
export const routes: Subject = (app, council) => {
  function salesOfTroop(c: Context<Env>) {
    const { troop, user } = acting(c, 'Troop')
    const orders = shippedFor(council, troop!)
    // One order with credits is enough, so a troop stays divided when new orders arrive after its
    // division.
    return { troop: troop!, user, orders, isDivided: orders.some(({ credits }) => credits) }
  }

  app.get(root, (c) => {
    const { troop, orders, isDivided } = salesOfTroop(c)
    const girlIds = new Set(orders.flatMap(({ credits = {} }) => Object.keys(credits).map(Number)))
    return c.json<DividerDistribution>({
      troop_id: troop.id,
      is_globally_distributed: isDivided,
      cookies: linesOf(sumOf(orders.map(({ packages }) => packages))),
      girls: [...girlIds].map(id => ({ id, cookies: linesOf(sumOf(orders.map(({ credits }) => credits?.[id]))) })),
    })
  })

  app.on(['POST', 'PUT'], root, async (c) => {
    const { troop, user, orders, isDivided } = salesOfTroop(c)
    const { troop_id, girls } = await c.req.json<DirectShipDivision>()
    const areOwn = girls.every(({ id }) => troop.girls.some(girl => girl.id === Number(id)))
    if (Number(troop_id) !== troop.id || !areOwn) mayNot()
    if (!orders.length) refuse('The troop has no direct ship orders to distribute.')
    // POST begins a division and PUT replaces one. Whoever works from an outdated state comes with
    // the wrong method and is stopped here.
    if (isDivided !== (c.req.method === 'PUT')) refuse('The distribution has been changed meanwhile. Please open it again.')

    const shares: Credits = Object.fromEntries(girls.map(({ id, cookies }) => [id, readLines(council, cookies ?? [])]))
    // What was sold less what was shared, for each kind. Too much is refused like too little: of
    // 10 sold, shares of 4 and 5 leave 1, shares of 4 and 7 leave -1.
    const left = addTo(sumOf(orders.map(({ packages }) => packages)), sumOf(Object.values(shares)), -1)
    if (Object.values(left).some(Boolean)) refuse('The girls\' packages don\'t add up to what was sold.')
    for (const order of orders) council.orders.change(order, { credits: takeFrom(shares, order.packages) }, user)
    return c.body(null, 204)
  })

  app.put(`${root}-clear`, (c) => {
    const { user, orders } = salesOfTroop(c)
    for (const order of orders) council.orders.change(order, { credits: undefined }, user)
    return c.body(null, 204)
  })
}

/** Gives an order's packages to the girls in turn, and takes them off what each is still to get. */
function takeFrom(shares: Credits, packages: Packages): Credits {
  // A copy, since it is counted down below while the order's own packages must stay whole.
  const left = { ...packages }
  return Object.fromEntries(Object.entries(shares).map(([girlId, share]) => {
    // With 5 packages in the order and girls due 3 and 4, the first takes 3 and the second 2. She
    // is still due 2, which the next order brings.
    const taken = Object.fromEntries(linesOf(share).map(({ id, quantity }) => [id, Math.min(quantity, left[id] ?? 0)]))
    addTo(share, taken, -1)
    addTo(left, taken, -1)
    return [girlId, taken]
  }))
}
