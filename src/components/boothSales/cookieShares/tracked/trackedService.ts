/*
 * Describes the tracked share as it travels and sends its requests. A share is created at the
 * common address, then read and updated at that of its troop, so its own id is never part of an
 * address. Recipients are listed by troop and deleted by their own id.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { OrderReply } from '@/widgets/orderForm/ordersService'
import type { GirlEntry } from '../ShareSheet'

export type TrackedQuantity = Record<'initial' | 'booth' | 'other', number>

/** A troop has one; its `id` is empty until it is saved. */
export interface TrackedCookieShareOrder extends OrderReply {
  /**
   * A girl may come without a recipient or quantities; the controller's rows put 0 for each
   * missing number.
   */
  girls?: (GirlEntry & { program_id?: number | null, quantity?: Partial<TrackedQuantity> | null })[] | null
}

export interface TrackedBody {
  troop_id: Id
  /**
   * All three quantities must be given here, unlike in the reply. An empty text as `program_id`
   * stands for a recipient that was deleted.
   */
  girls: { id: number, program_id?: number | '' | null, quantity: TrackedQuantity }[]
}

export interface CookieShareRecipient { id: number, program_name: string }

const root = '/webapi/api/cookie-shares/tracked'
const ofTroop = (id: Id) => path`/webapi/api/cookie-shares/tracked/${id}`

export const trackedService = {
  getTrackedCookieShare: (troopId: Id) =>
    baseRequester.invoke<TrackedCookieShareOrder | null>({ method: 'GET', url: ofTroop(troopId) }),
  getTrackedCookieShareRecipients: (troop_id: Id) =>
    baseRequester.invoke<CookieShareRecipient[] | null>({ method: 'GET', url: `${root}/recipients`, params: { troop_id } }),
  postAddRecipient: (data: { troop_id: Id, program_name: string }) =>
    baseRequester.invoke<{ id: number }>({ method: 'POST', url: `${root}/recipients`, data }),
  deleteRecipient: (id: number) =>
    baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/cookie-shares/tracked/recipients/${id}` }),
  postTrackedCookieShare: (data: TrackedBody) =>
    baseRequester.invoke<OrderReply>({ method: 'POST', url: root, data }),
  putTrackedCookieShare: (data: TrackedBody, troopId: Id) =>
    baseRequester.invoke<OrderReply>({ method: 'PUT', url: ofTroop(troopId), data }),
}
