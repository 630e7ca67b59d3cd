/*
 * Serves what orders of different kinds have in common: whether a role may start one, deletion,
 * and changes of status for several orders at once, and registers the damaged-cookies form as
 * well. Deletion and changes of status find an order with `orderOf`, which turns away a role that
 * it doesn't concern, and then ask `actionsOf` what may be done with it now. `changeStatus` throws
 * when something isn't allowed, and the bulk route turns that into a failed result for the one
 * order. The approval of planned orders uses it too, without that wrapping.
 */
import type { InitFlowResult } from '@/services/session/navigationService'
import type { OrderStatusChange, OrderStatusResult } from '@/widgets/orderForm/ordersService'
import type { Council, Role, RoleName } from '../council/model'
import { acting, mayNot, Refusal, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import { keepOrders } from './keepOrders'
import { isTroop, nameOf, partiesOf, type Order, type OrderEntry } from './order'
import { actionsOf, orderOf, storekeepers, volunteers } from './orderRights'

/** Who may start a new order, by its kind. */
const starters: Record<string, RoleName[]> = {
  TROOP_PLANNED: [...volunteers, 'Cupboard'],
  CUPBOARD_PLANNED: storekeepers,
  TROOP_DAMAGED: volunteers,
  CUPBOARD_DAMAGED: storekeepers,
  RESTOCK: storekeepers,
  DONATION_FULFILMENT: storekeepers,
  TRANSFER: [...volunteers, ...storekeepers],
  COOKIE_SHARE: volunteers,
}

/** The right that each change of status needs, and what it makes of an order. */
const statusChanges = {
  SUBMIT: ['submittable', { status: 'SUBMITTED' }],
  UNSUBMIT: ['unsubmittable', { status: 'SAVED' }],
  APPROVE: ['approvable', { status: 'APPROVED', type: 'TRANSFER' }],
} as const satisfies Record<string, [string, Partial<OrderEntry>]>

/** What all kinds of orders share, and damaged cookies. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/orders/init', (c) => {
    const { name } = acting(c)
    // A missing flow is refused outright. A known flow that isn't for this role still gets a
    // normal answer, with its actions off and a message.
    const roles = starters[c.req.query('flow') ?? ''] ?? refuse('This kind of order is unknown.')
    const may = roles.includes(name)
    return c.json<InitFlowResult>({
      actions: {
        saveable: may,
        submittable: may,
        unsubmittable: false,
        deletable: false,
        ...(!may && { message: 'Your user account can\'t place this kind of order.' }),
      },
    })
  })

  keepOrders<{ id: number, type: string }>(app, council, {
    path: 'damaged',
    type: 'DAMAGED',
    read: ({ id, type }) => ({ from: (type === 'TROOP' ? council.troops : council.cupboards).get(Number(id)) ?? mayNot() }),
    show: ({ from }) => ({ id: from!.id, type: isTroop(from) ? 'TROOP' : 'CUPBOARD' }),
  })

  // The digits-only pattern keeps words such as `status` from being taken for an id.
  app.on('DELETE', ['/webapi/api/orders/:id{[0-9]+}', '/webapi/api/orders/planned/:id{[0-9]+}'], (c) => {
    const order = orderOf(c, council, c.req.param('id')!)
    // For a role that may write the order, this holds while it is SAVED, and for a transfer in any
    // status.
    if (!actionsOf(order, acting(c)).deletable) refuse('This order can no longer be deleted.')
    council.orders.remove(order)
    return c.body(null, 204)
  })

  app.patch('/webapi/api/orders/status', async (c) => {
    const role = acting(c)
    const { ids, status } = await c.req.json<OrderStatusChange>()
    // The first map finds every order before the second changes one, so a single id that can't be
    // had fails the whole request with nothing changed. After that, orders fare separately: SUBMIT
    // for three planned orders, one of them already submitted, can give two successes and one
    // failure.
    return c.json(ids.map(id => orderOf(c, council, id)).map((order): OrderStatusResult => {
      const refusal = refusalOf(() => changeStatus(council, role, order, status))
      return {
        status: refusal === undefined ? 'SUCCESS' : 'FAILED',
        error_code: refusal,
        order_status: order.status,
        actions: actionsOf(order, role),
        order_number: order.number,
        type: order.type,
        troop_or_cupboard: nameOf(partiesOf(order)[0]!),
      }
    }))
  })
}

/**
 * Checks the right itself, so callers needn't. APPROVE also turns a PLANNED order into a TRANSFER,
 * for which `actionsOf` gives no `approvable`, so a second approval is refused.
 */
export function changeStatus(council: Council, role: Role, order: Order, status: OrderStatusChange['status']) {
  const [right, changes] = statusChanges[status] ?? refuse('This status is unknown.')
  if (!actionsOf(order, role)[right]) refuse('The status of this order can\'t be changed.')
  council.orders.change(order, changes, role.user)
}

/** The words in which something is refused. */
function refusalOf(work: () => void): string | undefined {
  try {
    work()
  } catch (refusal) {
    // Only refusals become an answer; another error must not pass for a failed change.
    if (!(refusal instanceof Refusal)) throw refusal
    return (refusal.body as { errors: { message: string }[] }).errors[0]!.message
  }
}
