/*
 * Describes the virtual share and sends its requests. Unlike the tracked share it is addressed by
 * its own id, so a troop can have several. Deleting is left to the service for orders in general.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import { ordersService, type OrderReply } from '@/widgets/orderForm/ordersService'
import type { GirlEntry } from '../ShareSheet'

export interface VirtualCookieShareOrder extends OrderReply {
  /**
   * An opened order tells its troop here, since the address holds just the order's id.
   */
  troop_id: number
  notes?: string | null
  girls?: (GirlEntry & { quantity?: number | null })[] | null
  /** The division that made it. */
  tovrin_divider_id?: number | null
  /** Only false means that this was a division of a booth's sales. */
  virtual_booth?: boolean | null
  /** Empty for a division of all the troop's booths. */
  reservation_id?: number | null
}

export interface VirtualBody {
  troop_id: Id
  notes: string
  /**
   * Girls without packages are sent with 0.
   */
  girls: { id: number, quantity: number }[]
}

const ofOrder = (id: Id) => path`/webapi/api/cookie-shares/virtual/${id}`

export const virtualService = {
  getVirtualCookieShare: (id: Id) =>
    baseRequester.invoke<VirtualCookieShareOrder>({ method: 'GET', url: ofOrder(id) }),
  postVirtualCookieShare: (data: VirtualBody) =>
    baseRequester.invoke<OrderReply>({ method: 'POST', url: '/webapi/api/cookie-shares/virtual', data }),
  putVirtualCookieShare: (id: Id, data: VirtualBody) =>
    baseRequester.invoke<OrderReply>({ method: 'PUT', url: ofOrder(id), data }),
  deleteOrder: (id: Id) => ordersService.deleteOrder(id),
  // Gives a new order its girls. Null is a possible answer, and the controller then shows no rows.
  getTroopGirls: (id: Id) =>
    baseRequester.invoke<Pick<VirtualCookieShareOrder, 'girls'> | null>({
      method: 'GET', url: path`/webapi/api/organizations/troop/${id}`, params: { girls: true },
    }),
}
