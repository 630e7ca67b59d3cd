/*
 * Answers the searches and sums of Manage Orders. The search, dashboard and summary start from the
 * orders that concern the acting role and narrow or add up from there; nothing here changes an
 * order or a stock. A search keeps an order when its kind fits and at least one of its parties is
 * named by the query, and then turns it into a row. The key figures serve twice, as totals on the
 * dashboard and as kinds to search for.
 */
import type {
  InitialOrderReviewCounts, ListedProduct, OrderListRow, OrderSearchQuery, OrderTotalsEntry,
} from '@/components/orders/order/orderService'
import type { Council, Packages, Role } from '../council/model'
import { troopsOf } from '../council/scope'
import { isOwing } from '../council/stock'
import { acting } from '../server/guard'
import type { Subject } from '../server/subject'
import { keyFigures } from './keyFigures'
import {
  isCupboard, isGirl, isTroop, letterOf, nameOf, partiesOf, transferTypeOf, troopOf, type Order, type OrderType, type Party,
} from './order'
import { actionsOf, concerns, speaksFor } from './orderRights'
import { addTo, countOf, linesOf, sumOf, valueOf } from './packageCounts'

const url = '/webapi/api/orders'
const letters: Partial<Record<OrderType, string>> = { TRANSFER: 'T', COOKIE_SHARE: 'V', DIRECT_SHIP: 'S' }

/** Manage Orders: the search, and the figures around it. */
export const routes: Subject = (app, council) => {
  const ordersOf = (role: Role) => council.orders.list().filter(order => concerns(role, order))

  const totals = (type: string, packages: Packages): OrderTotalsEntry => ({
    type,
    total_cases: countOf(packages),
    total_value: valueOf(council, packages),
    cookies: linesOf(packages).map(line => ({ ...line, value: valueOf(council, { [line.id]: line.quantity }) })),
  })

  app.post(`${url}/search`, async (c) => {
    const role = acting(c)
    const query = await c.req.json<OrderSearchQuery>()
    const isNamed = namedParties(query)
    const orders = ordersOf(role).filter(order => isOfKind(query, order, role) && partiesOf(order).some(isNamed))
    // The moments are written from year down to second, so comparing them as text puts the newest
    // first.
    return c.json({ orders: orders.sort((a, b) => (a.created < b.created ? 1 : -1)).map(order => rowOf(council, order, role)) })
  })

  app.get(`${url}/dashboard`, (c) => {
    const role = acting(c)
    const orders = ordersOf(role)
    // Girls are left out of the holders: what a troop has given to a girl counts as sold, and
    // counting her stock as on hand would count it twice.
    const holders = [...council.troops.values(), ...council.cupboards.values()].filter(party => speaksFor(role, party))
    return c.json([
      ...Object.entries(keyFigures).map(([name, partOf]) => totals(name, sumOf(orders.map(order => partOf(order, role))))),
      totals('ONHAND', sumOf(holders.map(({ stock }) => stock))),
    ])
  })

  app.post(`${url}/summary`, async (c) => {
    const ids = new Set((await c.req.json<{ ids: number[] }>()).ids)
    const sums: Record<string, Packages> = {}
    // Ids of orders that don't concern the role add nothing. The sum starts from a fresh object
    // because `addTo` writes into its first argument, which must not be an order's own packages.
    for (const { id, type, packages } of ordersOf(acting(c))) if (ids.has(id)) addTo(sums[type] ??= {}, packages)
    return c.json(Object.entries(sums).map(([type, packages]) => totals(type, packages)))
  })

  app.get(`${url}/summary/initial-order`, (c) => {
    // A troop without an initial order has the status `undefined` here, and `count(undefined)`
    // reports it as missing.
    const statuses = troopsOf(council, acting(c))
      .map(troop => council.orders.ofTroop(troop).find(({ type }) => type === 'INITIAL')?.status)
    const count = (status?: string) => statuses.filter(each => each === status).length
    return c.json<InitialOrderReviewCounts>({
      ready_for_review: { troop: count('SUBMITTED') }, saved: count('SAVED'), missing_initial_order: count(undefined),
    })
  })

  app.get(`${url}/ds-only-orderproduct/`, c => c.json(acting(c) && council.products.filter(({ inSale }) => !inSale)
    .map(({ id, name, code, packagesPerCase, price, color }) =>
      ({ id, name, shortName: code, packagesPerCase, unitCost: price, color }) as ListedProduct)))
}

function isOfKind({ types, transfer_types: transfers }: OrderSearchQuery, order: Order, role: Role) {
  const partOf = keyFigures[types[0] ?? '']
  // A key figure asked for alone finds the orders that add to it or take from it. For a troop, a
  // transfer of 5 packages to its girl is in SOLD with 5, but not in ORDERED, where 5 sold and 5
  // fewer kept make 0. Beside other types the name of a figure is compared with the order's type
  // like any other.
  if (partOf && types.length === 1) return countOf(partOf(order, role)) !== 0
  if (types.includes('ALL')) return true
  if (!types.includes(order.type)) return false
  // The transfer types, such as "T2G", narrow transfers only; other orders have passed already.
  return order.type !== 'TRANSFER' || transfers.includes('ALL') || transfers.includes(transferTypeOf(order))
}

/** The narrowest list that names anybody decides; a cupboard is found by its own list, or by its district alone. */
function namedParties({ organization, user, transaction_types: kinds }: OrderSearchQuery) {
  // The ids become numbers, since a set would not find the number 7 under the text "7".
  const [girls, troops, units, districts, cupboards] =
    [user.girl, organization.troop, organization.service_unit, organization.district, organization.cupboard]
      .map(ids => new Set(ids.map(Number))) as [Set<number>, Set<number>, Set<number>, Set<number>, Set<number>]
  return (party: Party) => {
    if (!kinds.includes(letterOf(party))) return false
    if (isCupboard(party)) {
      // Once a narrower list names somebody, only a cupboard on its own list fits. A search for
      // troop 1001 alone therefore matches no cupboard, even one in the chosen district.
      if (cupboards.size || girls.size || troops.size || units.size) return cupboards.has(party.id)
      return !districts.size || districts.has(party.district.id)
    }
    // Only girls and troops get here, so there is a troop; a girl is judged by her troop's id,
    // unit and district.
    const { id, unit } = troopOf(party)!
    // With a girl named, her troop doesn't fit as a party, though a transfer between the two is
    // still found through her.
    if (girls.size) return isGirl(party) && girls.has(party.id)
    if (troops.size) return troops.has(id)
    if (units.size) return units.has(unit.id)
    // A query that names only cupboards fits no troop or girl; one that names nobody fits them
    // all.
    return !cupboards.size && (!districts.size || districts.has(unit.district.id))
  }
}

function rowOf(council: Council, order: Order, role: Role): OrderListRow {
  const { type, from, to, packages, divider } = order
  // The receiving side goes first: a transfer between two troops is listed under the one that gets
  // the packages.
  const troop = troopOf(to) ?? troopOf(from)
  const cupboard = partiesOf(order).find(isCupboard)
  return {
    order_id: order.id,
    date: order.created,
    order_number: order.number,
    type,
    transfer_type: type === 'TRANSFER' ? transferTypeOf(order) : null,
    order_type: letters[type] ?? null,
    tovrin_divider_id: divider?.id ?? null,
    virtual_booth: divider?.isVirtual ?? false,
    cupboard: cupboard && { id: cupboard.id },
    troop: troop && { id: troop.id },
    to: to && nameOf(to),
    from: from && nameOf(from),
    total_cases: countOf(packages),
    status: order.status,
    total: valueOf(council, packages),
    cookies: linesOf(packages),
    actions: actionsOf(order, role),
    owing_warning: type === 'PLANNED' && isTroop(to) && isOwing(to),
  }
}
