import type { Context } from 'hono'
import type { OrderActions } from '@/services/session/navigationService'
import type { Id } from '@/services/vocabulary/id'
import type { OrderReply } from '@/widgets/orderForm/ordersService'
import type { Council, Role, RoleName } from '../council/model'
import { may } from '../council/rights'
import { staff } from '../council/staff'
import { acting, found, mayNot, type Env } from '../server/guard'
import {
  isCupboard, isGirl, partiesOf, transferTypeOf, troopOf, type Order, type OrderEntry, type OrderType, type Party,
} from './order'
import { needsSubmit } from './orderBook'

export const volunteers: RoleName[] = ['Troop', 'Service Unit', 'District', ...staff]
export const storekeepers: RoleName[] = ['Cupboard', 'Delivery Agent', ...staff]

const allTransfers = ['T2G', 'G2T', 'G2G', 'T2T', 'C2T', 'T2C', 'C2C']

/** What each role may transfer, the most usual first. */
const transfers: Partial<Record<RoleName, string[]>> = {
  'Troop': ['T2G', 'G2T', 'G2G', 'T2T'],
  'Service Unit': ['T2T', 'T2G', 'G2T', 'G2G', 'C2T', 'T2C'],
  'Cupboard': ['C2T', 'T2C', 'C2C'],
  'Delivery Agent': ['C2C', 'C2T', 'T2C'],
  'District': allTransfers,
  'Council': allTransfers,
  'Admin': allTransfers,
}
export const transferTypesOf = ({ name }: Role) => transfers[name] ?? []

/** Whether a role speaks for a party. A troop gets its cookies from cupboards, and doesn't keep any. */
export function speaksFor({ name, girl, troop, unit, district, cupboard }: Role, party: Party): boolean {
  if (girl || name === 'Girl') return party === girl
  if (isCupboard(party)) {
    if (cupboard) return party === cupboard || party.master === cupboard
    return !troop && !unit && (!district || party.district === district)
  }
  const own = troopOf(party)!
  if (cupboard) return false
  if (troop || name === 'Troop') return own === troop
  return unit ? own.unit === unit : !district || own.unit.district === district
}

export const concerns = (role: Role, order: OrderEntry) => partiesOf(order).some(party => speaksFor(role, party))

/** Whether a role that has to do with an order may write it too. */
export function mayWrite(role: Role, order: OrderEntry): boolean {
  if (order.divider || order.type === 'DIRECT_SHIP') return false
  if (order.type === 'TRANSFER') return transferTypesOf(role).includes(transferTypeOf(order))
  return partiesOf(order).some((party) => {
    const writers = isCupboard(party) ? storekeepers : volunteers
    return !isGirl(party) && writers.includes(role.name) && speaksFor(role, party)
  })
}

/** The order with this id, if it is of one of these kinds and who asks has to do with it. */
export function orderOf(c: Context<Env>, council: Council, id: Id, ...types: OrderType[]): Order {
  const role = acting(c)
  const order = council.orders.get(id)
  const wanted = found(order && (!types.length || types.includes(order.type)) ? order : undefined)
  return concerns(role, wanted) ? wanted : mayNot()
}

/** What a role may do with an order now. */
export function actionsOf(order: Order, role: Role): OrderActions {
  const isWriter = mayWrite(role, order)
  const isOpen = isWriter && (order.status === 'SAVED' || order.type === 'TRANSFER')
  const isSubmitted = needsSubmit(order) && order.status === 'SUBMITTED'
  const isGiver = !!order.from && speaksFor(role, order.from)
  return {
    saveable: isOpen,
    submittable: isOpen && needsSubmit(order) && may(role, 'has_permission_submit_order'),
    unsubmittable: isWriter && isSubmitted && may(role, 'has_permission_unsubmit_order'),
    deletable: isOpen,
    ...(order.type === 'PLANNED' && { approvable: isGiver && may(role, 'has_permission_approve_order') }),
    ...(order.type === 'INITIAL' && { submitted: isSubmitted }),
  }
}

/** Answers about these kinds tell only when an order was edited last. */
const isUndated = ({ type }: Order) => type === 'PLANNED' || type === 'COOKIE_SHARE'

/** What every answer about an order tells. */
export const aboutOrder = (order: Order, role: Role) => ({
  order_number: order.number,
  created_timestamp: isUndated(order) ? undefined : order.created,
  last_edit_user_name: `${order.editor.firstName} ${order.editor.lastName}`,
  last_edit_timestamp: order.edited,
  actions: actionsOf(order, role),
} satisfies OrderReply)
