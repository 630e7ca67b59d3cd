import type { OrderBody, OrderPath } from '@/widgets/orderForm/ordersService'
import type { Council, Role } from '../council/model'
import { may } from '../council/rights'
import { acting, invalid, mayNot, refuse } from '../server/guard'
import type { App } from '../server/subject'
import type { Order, OrderEntry, OrderType } from './order'
import { needsSubmit } from './orderBook'
import { aboutOrder, actionsOf, concerns, mayWrite, orderOf } from './orderRights'
import { countOf, linesOf, readLines } from './packageCounts'

/** How one kind of order goes over the wire, beside its cookies and notes. */
export interface OrderWire<Body> {
  path: OrderPath
  type: OrderType
  /** What a body says; `stored` is the order that it changes. */
  read: (body: Body, role: Role, stored?: Order) => Partial<OrderEntry>
  /** What reading the order tells. */
  show: (order: Order) => object
  /** What the answer to a save tells. */
  answers?: (order: Order) => object
}

/** Reads, creates and changes the orders of one kind at their own address. */
export function keepOrders<Body extends object>(app: App, council: Council, wire: OrderWire<Body & OrderBody>) {
  const url = `/webapi/api/orders/${wire.path}`
  const save = (body: Body & OrderBody, role: Role, stored?: Order) => {
    const packages = readLines(council, body.cookies)
    const entry = { ...stored, type: wire.type, packages, notes: body.notes ?? '', ...wire.read(body, role, stored) }
    const order = saveOrder(council, role, entry, body.action, stored)
    return { id: order.id, ...aboutOrder(order, role), ...wire.answers?.(order) }
  }

  app.get(`${url}/:id{[0-9]+}`, (c) => {
    // An approved planned order lives on as a transfer.
    const types: OrderType[] = wire.type === 'PLANNED' ? ['PLANNED', 'TRANSFER'] : [wire.type]
    const order = orderOf(c, council, c.req.param('id'), ...types)
    return c.json({ ...showOrder(order, acting(c)), ...wire.show(order) })
  })
  app.post(url, async c => c.json(save(await c.req.json(), acting(c))))
  app.put(`${url}/:id{[0-9]+}`, async c =>
    c.json(save(await c.req.json(), acting(c), orderOf(c, council, c.req.param('id'), wire.type))))
}

export const showOrder = (order: Order, role: Role) =>
  ({ ...aboutOrder(order, role), status: order.status, notes: order.notes ?? '', cookies: linesOf(order.packages) })

/** Enters or changes an order as a user does: refuses what is empty, too long, closed or not this role's. */
export function saveOrder(council: Council, role: Role, entry: OrderEntry, action?: string, stored?: Order): Order {
  if (!concerns(role, entry) || !mayWrite(role, entry)) mayNot()
  if (stored && !actionsOf(stored, role).saveable) refuse('This order can no longer be changed.')
  if ((entry.notes ?? '').length > 250) invalid('The notes can have 250 characters at most.')
  if (!countOf(entry.packages)) invalid('An order needs at least one package.')

  const isSubmit = action === 'SUBMIT' && needsSubmit(entry)
  if (isSubmit && !may(role, 'has_permission_submit_order')) refuse('You don\'t have permission to submit orders.')
  const written: OrderEntry = isSubmit ? { ...entry, status: 'SUBMITTED' } : entry
  if (!stored) return council.orders.enter(written, role.user)
  council.orders.change(stored, written, role.user)
  return stored
}
