/*
 * Serves a troop's initial order, one for each troop, and books its delivery. The order's packages
 * hold the total, while credits and extra say which part is for which girl and which fills up
 * cases; the booths' part isn't stored but worked out as the rest. The order has to be saved
 * before a delivery is booked, since booking finds it by its id and its size decides how many
 * slots it takes. Free times are worked out for the list and once more for the booking, as they
 * may be gone by then.
 */
import type { Context } from 'hono'
import type {
  DeliveryAppointment, DeliveryDay, InitialOrder, InitialOrderReply, InitialOrderSaved, InitialQuantities,
} from '@/components/orders/initialOrder/initialOrderService'
import { toServerTime } from '@/services/tools/minutes'
import type { Packages, Troop } from '../council/model'
import { girlName } from '../council/names'
import { may } from '../council/rights'
import { acting, found, mayNot, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { closedSeason, freeAppointments, hoursOf, openDays, stationEntry, stationsOf } from './deliveries'
import { saveOrder } from './keepOrders'
import { isTroop, type Order, type OrderEntry } from './order'
import { aboutOrder, actionsOf, mayWrite, orderOf, speaksFor } from './orderRights'
import { addTo, countOf, linesOf, readLines, sumOf } from './packageCounts'

declare module './order' {
  interface OrderEntry {
    /** Of an initial order: the packages that fill its cases up. */
    extra?: Packages
  }
}

const url = '/webapi/api/orders/initial'

/** One slot of a station is enough to load so many packages. */
const packagesPerSlot = 600
/**
 * Between one and three slots: 600 packages take 1, 601 take 2, and 2400 still take 3. An order of
 * 0 packages takes 1 as well.
 */
const slotsFor = (order?: Order) => Math.min(3, Math.ceil(countOf(order?.packages) / packagesPerSlot) || 1)

/** A troop's initial order and its delivery appointment. */
export const routes: Subject = (app, council) => {
  // Without a given id, the troop_id of the query counts. Writing passes the one from the body
  // instead.
  function troopFor(c: Context<Env>, id: unknown = c.req.query('troop_id')): Troop {
    const troop = found(council.troops.get(Number(id)))
    return speaksFor(acting(c), troop) ? troop : mayNot()
  }
  const initialOf = (troop: Troop) => council.orders.ofTroop(troop).find(({ type }) => type === 'INITIAL')

  app.get(url, (c) => {
    const role = acting(c)
    const troop = troopFor(c)
    const order = initialOf(troop)
    // Last year's figures are derived from the troop's id, not from orders. Troop 1001 has an
    // average of 61, which makes 61 units in cases or else 732, and a value of 4392.
    const units = (troop.id % 40 + 60) * (council.preferences.unit_of_measure.initial_order.troop === 'CASES' ? 1 : 12)
    const about = {
      troop_number: troop.number,
      troop_size: troop.girls.length,
      last_year_average: troop.id % 40 + 60,
      last_year_units: units,
      last_year_value: (troop.id % 40 + 60) * 72,
    }
    if (order) return c.json<InitialOrderReply>({ ...about, ...aboutOrder(order, role), ...aboutInitial(order) })
    // The right to order is asked before the season, so that an account without it learns the
    // reason that lasts.
    const message = mayWrite(role, { type: 'INITIAL', to: troop, packages: {} })
      ? closedSeason(council, role.troop ? 'troop' : 'council')
      : 'Your user account can\'t place this kind of order.'
    const actions = { saveable: !message, submittable: !message && may(role, 'has_permission_submit_order'), message }
    return c.json<InitialOrderReply>({ ...about, order_id: 0, actions })
  })

  app.get(`${url}/direct-sale`, (c) => {
    const order = initialOf(troopFor(c))
    // The packages are spread into a new object because addTo changes its first argument; the
    // stored order would shrink with each reading otherwise.
    return c.json<InitialQuantities>({ cookies: linesOf(addTo({ ...order?.packages }, order?.extra, -1)) })
  })

  app.get(`${url}/presale`, (c) => {
    const troop = troopFor(c)
    const { packages, credits = {}, extra } = initialOf(troop) ?? {}
    const girls = troop.girls.map(girl => ({ id: girl.id, name: girlName(girl), cookies: linesOf(credits[girl.id]) }))
    // The rest after the extra and the girls' packages: of 100 with 10 extra and 60 for girls, the
    // booths have 30.
    const booths = addTo({ ...packages }, sumOf([extra, ...troop.girls.map(({ id }) => credits[id])]), -1)
    return c.json<InitialQuantities>({ girls, booths: { cookies: linesOf(booths) }, extra: { cookies: linesOf(extra) } })
  })

  app.on(['POST', 'PUT'], url, async (c) => {
    const role = acting(c)
    const body = await c.req.json<InitialOrder>()
    const troop = troopFor(c, body.troop_id)
    const stored = initialOf(troop)
    // The id 0 stands for no order. A page opened before somebody else saved the first order is
    // thus refused and can't overwrite it.
    if ((stored?.id ?? 0) !== body.order_id) refuse('This troop has its initial order already.')
    // The season bars only the beginning of an order; changes to a stored one go on to saveOrder.
    const closed = !stored && closedSeason(council, role.troop ? 'troop' : 'council')
    if (closed) refuse(closed)

    const read = (lines?: InitialQuantities | null) => readLines(council, lines?.cookies ?? [])
    const credits = Object.fromEntries((body.girls ?? []).map(girl => [girl.id, read(girl)]))
    const extra = read(body.extra)
    // Every part goes into the total. The routes for direct sale and presale rely on this when
    // they subtract the parts again.
    const packages = sumOf([read(body), read(body.booths), extra, ...Object.values(credits)])
    const entry: OrderEntry = { type: 'INITIAL', to: troop, packages, credits, extra, notes: body.notes }
    const order = saveOrder(council, role, entry, body.status, stored)
    return c.json<InitialOrderSaved>({ order_id: order.id, select_delivery_station: !order.delivery, actions: actionsOf(order, role) })
  })

  app.get(`${url}/delivery-stations`, (c) => {
    const { troop: own } = acting(c)
    const { station_id: stationId, date, slots } = c.req.query()
    if (!stationId) return c.json({ stations: stationsOf(council, troopFor(c)).map(stationEntry) })
    const station = found(council.stations.get(Number(stationId)))
    if (date) {
      // If the role has a troop, that troop's own booking is left out, so its present time is
      // still offered.
      const free = freeAppointments(council, station, date, Number(slots) || 1, own && initialOf(own))
      return c.json({ times: free.map(({ start }) => toServerTime(start)) })
    }
    const required = slotsFor(initialOf(troopFor(c)))
    return c.json(openDays(station).map((day): DeliveryDay =>
      ({ date: day, slots_required: required, slot_duration: hoursOf(station, day).length })))
  })

  app.post(`${url}/delivery-stations`, async (c) => {
    const role = acting(c)
    const { order_id: id, station_id: stationId, date = '', time } = await c.req.json<DeliveryAppointment>()
    const order = orderOf(c, council, id, 'INITIAL')
    if (!isTroop(order.to) || !mayWrite(role, order)) mayNot()
    const station = found(stationsOf(council, order.to).find(each => each.id === stationId))
    // Uses the order's own size, whatever number of slots was asked for in the list. A station
    // that isn't schedulable skips this, and only its id is stored.
    const free = station.schedulable && date ? freeAppointments(council, station, date, slotsFor(order), order) : []
    const appointment = free.find(({ start }) => toServerTime(start) === time)
    if (station.schedulable && !appointment) refuse('This time has been taken meanwhile. Please choose another one.')
    // Once true it stays true; a booking without an appointment doesn't reset it.
    station.hasAppointments ||= !!appointment
    council.orders.change(order, { delivery: { stationId, appointment } }, role.user)
    return c.body(null, 204)
  })
}

function aboutInitial({ id, number, notes, delivery }: Order): InitialOrderReply {
  const { day, start, end, lane } = delivery?.appointment ?? {}
  // Tests for undefined and not for a falsy value, since 0 minutes is midnight and a time like any
  // other.
  const at = (minutes?: number) => (minutes === undefined ? undefined : `${day}T${toServerTime(minutes)}:00`)
  return {
    order_id: id,
    initial_order_number: number,
    notes,
    delivery_appointment: delivery && { station_id: delivery.stationId, start_time: at(start), end_time: at(end), lane_number: lane },
  }
}
