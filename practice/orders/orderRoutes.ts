import type { InitFlowResult } from '@/services/session/navigationService'
import type { OrderBody, OrderStatusChange, OrderStatusResult } from '@/widgets/orderForm/ordersService'
import type { Subject } from '../server/subject'
import { acting, found, mayNot, Refusal, refuse } from '../server/guard'
import type { Cupboard, Girl, Role, RoleName, Troop } from '../council/model'
import { girlName, troopName } from '../council/names'
import { actionsOf, changeStatus, keepOrders, orderOf, removeOrder, type Order } from './orderRecords'
import { cupboardsOf, troopsOf } from '../council/scope'

const volunteers: RoleName[] = ['Troop', 'Service Unit', 'District', 'Council', 'Admin']
const stores: RoleName[] = ['Cupboard', 'Delivery Agent', 'Council', 'Admin']

/** Who may start a new order, by its kind. */
const starters: Record<string, RoleName[]> = {
  TROOP_PLANNED: volunteers,
  CUPBOARD_PLANNED: stores,
  TROOP_DAMAGED: volunteers,
  CUPBOARD_DAMAGED: stores,
  RESTOCK: [...volunteers, ...stores],
  DONATION_FULFILMENT: volunteers,
  TRANSFER: [...volunteers, ...stores],
  COOKIE_SHARE: volunteers,
}

interface PartyBody extends OrderBody { id: number, type: 'TROOP' | 'CUPBOARD' }

export const routes: Subject = (app, council) => {
  app.get('/webapi/api/orders/init', (c) => {
    const { name } = acting(c)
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

  // Damaged packages leave the sale with the submit.
  keepOrders<PartyBody>(app, council, {
    kind: 'damaged',
    sides(role, { id, type }) {
      if (!starters[`${type}_DAMAGED`]?.includes(role.name)) mayNot()
      const parties: (Troop | Cupboard)[] = type === 'TROOP' ? troopsOf(council, role) : cupboardsOf(council, role)
      return { from: parties.find(party => party.id === Number(id)) ?? mayNot() }
    },
  })

  app.delete('/webapi/api/orders/:id{[0-9]+}', (c) => {
    removeOrder(c, council, orderOf(c, council, Number(c.req.param('id'))))
    return c.body(null, 204)
  })

  app.patch('/webapi/api/orders/status', async (c) => {
    const { ids, status } = await c.req.json<OrderStatusChange>()
    return c.json(ids.map((id): OrderStatusResult => {
      const order = orderOf(c, council, Number(id))
      const refusal = refusalOf(() => changeStatus(c, council, order, status))
      return { status: refusal === undefined ? 'SUCCESS' : 'FAILED', error_code: refusal, ...summary(order, acting(c)) }
    }))
  })
}

/** The words in which something is refused. */
function refusalOf(work: () => void): string | undefined {
  try {
    work()
  } catch (refusal) {
    if (!(refusal instanceof Refusal)) throw refusal
    return (refusal.body as { errors: { message: string }[] }).errors[0]!.message
  }
}

function summary(order: Order, role: Role) {
  const { from, to } = order.rules.sides(role, order.body)
  const party = found(from ?? to)
  return {
    order_status: order.status,
    actions: actionsOf(order, role),
    order_number: order.number,
    type: order.rules.kind.toUpperCase(),
    troop_or_cupboard: nameOf(party),
  }
}

const nameOf = (party: Troop | Girl | Cupboard) =>
  'number' in party ? troopName(party) : 'name' in party ? party.name : girlName(party)
