/*
 * Lets troops plan pick-ups at cupboards, and cupboards plan deliveries from their master. The
 * client first asks for places, then for the days and times of one of them, and then saves an
 * order through `keepOrders`, whose `read` checks place, time and quantity again. Both the offered
 * times and the check on saving rely on `leftOf`, which works out the rest of a slot's limit from
 * the stored orders, so there is no counter to keep in step. Approval goes through `changeStatus`,
 * after which the order is a transfer.
 */
import type { Context } from 'hono'
import type { CupboardRecord, PlannedFields, PlannedRights } from '@/components/orders/plannedOrder/plannedOrderService'
import { toServerTime } from '@/services/tools/minutes'
import { day } from '../council/dates'
import type { Cupboard, PickUpSlot, Troop } from '../council/model'
import { isOwing } from '../council/stock'
import { acting, found, mayNot, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { keepOrders } from './keepOrders'
import { isTroop, type Order } from './order'
import { orderOf, storekeepers, volunteers } from './orderRights'
import { changeStatus } from './orderRoutes'
import { countOf, readLines } from './packageCounts'

const url = '/webapi/api/orders/planned'

const placeOf = ({ id, name, address, master }: Cupboard): CupboardRecord =>
  ({ id, name, address, planned_order_uom: master ? 'CASES_PACKAGES' : 'CASES' })
const timesOf = ({ start, end }: PickUpSlot) => ({ start_time: toServerTime(start), end_time: toServerTime(end) })

/** Pick-ups of troops at a cupboard, and deliveries from a master cupboard. */
export const routes: Subject = (app, council) => {
  // Troops are offered only active cupboards that have a master and serve the troop's service
  // unit.
  const placesOf = ({ unit }: Troop) =>
    [...council.cupboards.values()].filter(({ master, inactive, units }) => master && !inactive && units.has(unit.id))

  /** What others have left of a slot's limit. */
  function leftOf(cupboard: Cupboard, slot: PickUpSlot, isOwn: (order: Order) => boolean) {
    // Null means that there is no limit, which differs from 0, when nothing is left.
    if (!cupboard.orderLimit) return null
    const { amount, unit } = cupboard.orderLimit
    // Neither kind nor status is looked at, so a planned order that has been approved still takes
    // up its share. `isOwn` leaves out the orders that the caller doesn't want counted.
    const others = council.orders.list().filter(order =>
      order.from === cupboard && order.pickUp?.day === slot.day && order.pickUp.start === slot.start && !isOwn(order))
    // The limit is counted in packages, 12 to a case: 10 cases are 120 packages, and orders of 50
    // and 30 leave 40. An overbooked slot gives 0 rather than a negative number.
    return Math.max(0, amount * (unit === 'CASES' ? 12 : 1) - others.reduce((sum, order) => sum + countOf(order.packages), 0))
  }

  /** The days of a cupboard, or with a date the slots of that day. */
  function availability(c: Context<Env>, cupboardId?: string, partyId?: string) {
    const cupboard = found(council.cupboards.get(Number(cupboardId)))
    // Days are compared and sorted as strings, so they must be written in a form whose string
    // order is the order of dates.
    const slots = cupboard.slots.filter(slot => slot.day >= day(council))
    const date = c.req.query('date')
    if (!date) return c.json({ dates: [...new Set(slots.map(slot => slot.day))].sort() })
    // What the party itself has ordered for a slot isn't counted against it. Without a party the
    // id becomes NaN, which equals nothing, so all orders count.
    const times = slots.filter(slot => slot.day === date)
      .map(slot => ({ ...timesOf(slot), quantity_left: leftOf(cupboard, slot, ({ to }) => to?.id === Number(partyId)) }))
    return c.json({ times })
  }

  app.get(`${url}/permission`, (c) => {
    const { name } = acting(c)
    const forTroops = volunteers.includes(name) || name === 'Cupboard'
    return c.json<PlannedRights>({ create_cupboard_order: storekeepers.includes(name), create_troop_order: forTroops })
  })

  app.get(`${url}/cupboards`, (c) => {
    const { cupboard: own } = acting(c)
    const { cupboard_id: cupboardId, troop_id: troopId } = c.req.query()
    if (cupboardId) return availability(c, cupboardId, troopId)
    // A role tied to a cupboard sees that cupboard alone, and only if it serves the troop.
    return c.json(placesOf(found(council.troops.get(Number(troopId)))).filter(place => !own || place === own).map(placeOf))
  })

  // Here the master is the one that gives, and the ordering cupboard is the party whose own orders
  // aren't counted.
  app.get(`${url}/master-cupboard-availability`, c =>
    acting(c) && availability(c, c.req.query('master_cupboard_id'), c.req.query('cupboard_id')))

  // The order itself is left out, so this is the most it may hold, not what could be added: if
  // others took 80 of 120, it says 40 even when this order already has 30.
  const answers = (order: Order) => ({
    quantity_left: leftOf(order.from as Cupboard, found(order.pickUp), other => other === order),
    owing_warning: isTroop(order.to) && isOwing(order.to),
  })

  keepOrders<PlannedFields>(app, council, {
    path: 'planned',
    type: 'PLANNED',
    read({ type, troop_id: troopId, cupboard_id: cupboardId, appointment, cookies }, role, stored) {
      const named = type === 'TROOP' ? council.troops.get(Number(troopId)) : council.cupboards.get(Number(cupboardId))
      // The receiver of a stored order stays, whatever the form sends.
      const to = stored?.to ?? found(named)
      // A cupboard has its master as its one possible place. If it has none, the search below
      // finds nothing and ends in `mayNot`.
      const places = isTroop(to) ? placesOf(to) : [(to as Cupboard).master]
      const from = places.find(place => place?.id === appointment.id) ?? mayNot()
      // The stored time comes first, so an order can keep it after the slot has been withdrawn.
      const pickUp = [stored?.pickUp, ...from.slots]
        .find(slot => slot?.day === appointment.date && toServerTime(slot.start) === appointment.start_time)
      if (!pickUp) refuse('This time is no longer on offer.')
      // A new order has no `stored`, so every order in the slot counts; when editing, the old
      // quantity is left out and only the new one is measured.
      const left = leftOf(from, pickUp, other => other === stored) ?? Infinity
      // Storekeepers may go beyond the limit.
      if (!storekeepers.includes(role.name) && countOf(readLines(council, cookies)) > left) {
        refuse(`Only ${left} packages are left for this pick-up time.`)
      }
      // The copy keeps the order's time apart from the cupboard's slot, so a later edit of the
      // slot doesn't move the order.
      return { from, to, pickUp: { ...pickUp } }
    },
    show(order) {
      const { planned_order_uom, ...place } = placeOf(order.from as Cupboard)
      const party = isTroop(order.to) ? { type: 'TROOP', troop_id: order.to.id } : { type: 'CUPBOARD', cupboard_id: order.to!.id }
      const slot = found(order.pickUp)
      const appointment = { ...place, date: slot.day, ...timesOf(slot) }
      return { id: order.id, ...party, ...answers(order), planned_order_uom, appointment }
    },
    answers,
  })

  app.patch(`${url}/status`, async (c) => {
    // Asking for PLANNED means that an order already approved, now a TRANSFER, isn't found here.
    const order = orderOf(c, council, (await c.req.json<{ id: number }>()).id, 'PLANNED')
    changeStatus(council, acting(c), order, 'APPROVE')
    return c.json({ id: order.id })
  })
}
