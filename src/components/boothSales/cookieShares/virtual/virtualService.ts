import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import { ordersService, type OrderReply } from '@/widgets/orderForm/ordersService'
import type { EntryId } from '@/widgets/search/entries'
import type { GirlEntry } from '../ShareSheet'

export interface VirtualCookieShareOrder extends OrderReply {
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
  troop_id: EntryId
  notes: string
  girls: { id: number, quantity: number }[]
}

const ofOrder = (id: EntryId) => path`/webapi/api/cookie-shares/virtual/${id}`

export const virtualService = {
  getVirtualCookieShare: (id: EntryId) =>
    baseRequester.invoke<VirtualCookieShareOrder>({ method: 'GET', url: ofOrder(id) }),
  postVirtualCookieShare: (data: VirtualBody) =>
    baseRequester.invoke<OrderReply>({ method: 'POST', url: '/webapi/api/cookie-shares/virtual', data }),
  putVirtualCookieShare: (id: EntryId, data: VirtualBody) =>
    baseRequester.invoke<OrderReply>({ method: 'PUT', url: ofOrder(id), data }),
  deleteOrder: (id: EntryId) => ordersService.deleteOrder(id),
  getTroopGirls: (id: EntryId) =>
    baseRequester.invoke<Pick<VirtualCookieShareOrder, 'girls'> | null>({
      method: 'GET', url: path`/webapi/api/organizations/troop/${id}`, params: { girls: true },
    }),
}
