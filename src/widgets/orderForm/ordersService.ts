import { baseRequester } from '@/services/requests/baseRequester'
import type { OrderActions } from '@/services/session/navigationService'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'

/** Where each kind of order lives below "/webapi/api/orders/". */
export type OrderPath = 'damaged' | 'fulfilment' | 'restock' | 'initial/cupboard' | 'transfer' | 'planned'

/** A product's line of an order, always in packages. */
export interface OrderCookieLine {
  id: Id
  quantity: number
  /** Packages sold at booths; only transfers have them. */
  booth_quantity?: number
}

/** What every order is sent with, beside what its kind adds. */
export interface OrderBody {
  notes: string
  cookies: OrderCookieLine[]
  action?: 'SAVE' | 'SUBMIT'
}

/** What every answer about an order tells. Only a new order's answer needs its id. */
export interface OrderReply {
  id?: Id
  order_number?: string
  created_timestamp?: string
  last_edit_user_name?: string
  last_edit_timestamp?: string
  actions?: OrderActions
}

/** An order as it is read. Its `id` is the ordering party's, never its own. */
export interface StoredOrder extends OrderReply {
  notes?: string
  cookies?: OrderCookieLine[]
  status?: string
}

export interface OrderSearchQuery {
  /** Kinds of orders, "ALL", or one category of the key figures. */
  types: string[]
  transfer_types: string[]
  /** Whose orders: "T" troops, "C" cupboards, "G" girls. */
  transaction_types: string[]
  organization: Record<'district' | 'cupboard' | 'service_unit' | 'troop', Id[]>
  user: { girl: Id[] }
}

export interface OrderListRow {
  order_id: number
  date?: string
  order_number?: string
  type?: string
  transfer_type?: string | null
  /** "T" a transfer, "V" a virtual cookie share, "S" direct ship. */
  order_type?: string | null
  tovrin_divider_id?: number | null
  virtual_booth?: boolean
  cupboard?: { id?: number } | null
  troop?: { id?: number } | null
  to?: string | null
  from?: string | null
  /** Packages, whatever its name says. */
  total_cases?: number
  status?: string
  total?: number | null
  cookies?: OrderCookieLine[] | null
  actions?: OrderActions | null
  owing_warning?: boolean
}

export interface OrderStatusChange {
  ids: Id[]
  status: 'APPROVE' | 'SUBMIT' | 'UNSUBMIT'
}

export interface OrderStatusResult {
  /** "SUCCESS", "QUEUED" for later, or a failure. */
  status: string
  order_status?: string
  actions?: OrderActions
  order_number?: string
  type?: string
  troop_or_cupboard?: string
  /** Why it failed, in words. */
  error_code?: string
}

/** An order's own address; empty without an id, so that the request is refused. */
function at(kind: OrderPath, id: Id) {
  const end = path`/${id}`
  return end && `/webapi/api/orders/${kind}${end}`
}

/** The server calls that all kinds of orders share. */
export const ordersService = {
  /** Finds all that the user's role may see. */
  postOrdersSearch: (data: OrderSearchQuery) => baseRequester.invoke<{ orders?: OrderListRow[] | null } | null>({
    method: 'POST', url: '/webapi/api/orders/search', data, repeatable: true,
  }),
  getOrder: <T = StoredOrder>(kind: OrderPath, id: Id) =>
    baseRequester.invoke<T>({ method: 'GET', url: at(kind, id) }),
  postOrder: <T = OrderReply>(kind: OrderPath, data: object) =>
    baseRequester.invoke<T>({ method: 'POST', url: `/webapi/api/orders/${kind}`, data }),
  putOrder: <T = OrderReply>(kind: OrderPath, id: Id, data: object) =>
    baseRequester.invoke<T>({ method: 'PUT', url: at(kind, id), data }),
  /** Most kinds are deleted at the address that they all share. */
  deleteOrder: (id: Id, kind?: OrderPath) =>
    baseRequester.invoke({ method: 'DELETE', url: kind ? at(kind, id) : path`/webapi/api/orders/${id}` }),
  patchOrderStatus: (data: OrderStatusChange) =>
    baseRequester.invoke<OrderStatusResult[]>({ method: 'PATCH', url: '/webapi/api/orders/status', data }),
}
