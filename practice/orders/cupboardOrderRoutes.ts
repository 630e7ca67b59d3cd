/*
 * Serves the orders that cupboards place, with the recipients and delivery stations they refer to.
 * Each kind of order gives keepOrders a read, which turns a request into parts of an order, and a
 * show, which turns an order into fields of the reply. The reads all pass through cupboardFor, so
 * nobody orders for a cupboard that their role doesn't speak for. Initial orders have routes of
 * their own besides, to find one by its cupboard and to choose its station.
 */
import type { CupboardInitialOrderReply } from '@/components/orders/initialCupboard/initialCupboardService'
import type { Cupboard, Role } from '../council/model'
import { acting, found, invalid, mayNot, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import { closedSeason, stationEntry, stationsOf } from './deliveries'
import { keepOrders, showOrder } from './keepOrders'
import { isCupboard, type Order } from './order'
import { orderOf, speaksFor, storekeepers } from './orderRights'

/** What only cupboards order: more cookies, donations, and their stock for the start. */
export const routes: Subject = (app, council) => {
  function cupboardFor(role: Role, id: unknown): Cupboard {
    const cupboard = found(council.cupboards.get(Number(id)))
    return speaksFor(role, cupboard) ? cupboard : mayNot()
  }

  // A restock has a receiver and no giver. The donation below is the reverse: it leaves a cupboard
  // and goes to no party of the council.
  keepOrders<{ id: number }>(app, council, {
    path: 'restock',
    type: 'RESTOCK',
    read: ({ id }, role) => ({ to: cupboardFor(role, id) }),
    show: ({ to }) => ({ id: to!.id, type: 'CUPBOARD' }),
  })

  keepOrders<{ id: number, recipient_id: number }>(app, council, {
    path: 'fulfilment',
    type: 'CS_DONATION',
    read: ({ id, recipient_id: recipientId }, role) => ({ from: cupboardFor(role, id), recipientId }),
    show: ({ from, recipientId = 0 }) => ({ id: from!.id, type: 'CUPBOARD', recipient_id: recipientId }),
  })

  const recipients = '/webapi/api/orders/fulfilment/recipients'
  // Counts on for as long as the routes live, so the id of a deleted recipient isn't given out
  // again.
  let lastRecipientId = 100
  app.get(recipients, c => c.json(acting(c) && council.donationRecipients))
  app.post(recipients, async (c) => {
    acting(c, ...storekeepers)
    const { program_name: name = '' } = await c.req.json<{ program_name?: string }>()
    if (!name || name.length > 100) invalid('A recipient needs a name of 100 characters at most.')
    council.donationRecipients.push({ id: ++lastRecipientId, program_name: name })
    return c.json({ id: lastRecipientId })
  })
  app.delete(`${recipients}/:id`, (c) => {
    acting(c, ...storekeepers)
    const id = Number(c.req.param('id'))
    // Orders keep nothing but the recipient's id, so deleting one in use would leave them pointing
    // at nobody.
    if (council.orders.list().some(order => order.recipientId === id)) refuse('There are orders for this recipient.')
    council.donationRecipients = council.donationRecipients.filter(recipient => recipient.id !== id)
    return c.body(null, 204)
  })

  const initialOf = (cupboard: Cupboard) => council.orders.list().find(({ type, to }) => type === 'INITIAL' && to === cupboard)
  // Until a station is chosen, the first one that serves the cupboard is named, or 0 if none does.
  const aboutInitial = ({ id, to, delivery }: Order) => ({
    id,
    type: 'CUPBOARD',
    cupboard_id: isCupboard(to) ? to.id : mayNot(),
    delivery_station_id: delivery?.stationId ?? stationsOf(council, to)[0]?.id ?? 0,
  })

  keepOrders<{ id: number }>(app, council, {
    path: 'initial/cupboard',
    type: 'INITIAL',
    read({ id }, role, stored) {
      const to = cupboardFor(role, id)
      // Compares the very objects. A new order has nothing stored, so the cupboard must have none
      // yet; a changed order must be the one that this cupboard has already, which also keeps it
      // from moving to another cupboard.
      if (initialOf(to) !== stored) refuse('This cupboard has its initial order already.')
      return { to }
    },
    show: aboutInitial,
    // With a single station there is nothing to choose, and with a delivery the choice is made.
    answers: ({ to, delivery }) => ({ select_delivery_station: !delivery && stationsOf(council, to).length > 1 }),
  })

  app.get('/webapi/api/orders/initial/cupboard', (c) => {
    const role = acting(c)
    const cupboard = cupboardFor(role, c.req.query('cupboard_id'))
    const order = initialOf(cupboard)
    const message = closedSeason(council, 'council')
    // The season matters only while there is no order yet. The id 0 then says so, and a message
    // blocks saving and submitting alike.
    return c.json<CupboardInitialOrderReply>(order
      ? { ...showOrder(order, role), ...aboutInitial(order) }
      : {
          id: 0,
          cupboard_id: cupboard.id,
          delivery_station_id: stationsOf(council, cupboard)[0]?.id ?? 0,
          cookies: [],
          actions: { saveable: !message, submittable: !message, season: message ? 'CLOSED' : 'ACTIVE', message },
        })
  })

  app.patch('/webapi/api/orders/initial/cupboard/delivery-station', async (c) => {
    const { id, delivery_station_id: stationId } = await c.req.json<{ id: number, delivery_station_id: number }>()
    const order = orderOf(c, council, id, 'INITIAL')
    // Looks only among the active stations that serve this cupboard, so the id of any other
    // station fails although it exists.
    found(stationsOf(council, order.to).find(station => station.id === stationId))
    // acting is worked out as an argument, hence before change runs: without a storekeeper's role
    // nothing is written.
    council.orders.change(order, { delivery: { stationId } }, acting(c, ...storekeepers).user)
    return c.body(null, 204)
  })

  app.get('/webapi/api/delivery-stations', c =>
    c.json(stationsOf(council, cupboardFor(acting(c), c.req.query('cupboard_id'))).map(stationEntry)))
  app.get('/webapi/api/delivery-stations/:id{[0-9]+}', c =>
    c.json(acting(c) && stationEntry(found(council.stations.get(Number(c.req.param('id')))))))
}
