/*
 * Gathers the server calls of the order list in one object. Each member only builds a request and
 * hands its promise back, so the caller has to deal with failures itself. The two reads of orders
 * are passed on from the girlOrder module. An id that goes into an address passes through a
 * helper, the path tag or girlOrderPath.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import { getGirlOrderInformation, getGirlOrdersInformation, girlOrderPath } from '../girlOrder'

/** One total of the season; values are in dollars. */
export interface GirlOrderKpi {
  type: string
  total_packages?: number
  total_value?: number
  total_orders_need_action?: number
  total_packages_not_delivered?: number
  total_unpaid?: number
}

const orders = '/webapi/api/girl-orders'

export const manageOrderService = {
  getGirlOrderInformation,

  getGirlOrdersKPI: (girlId?: number) =>
    baseRequester.invoke<GirlOrderKpi[] | null>({ method: 'GET', url: `${orders}/kpi`, params: { girl_id: girlId } }),

  getGirlOrdersInformation,

  // One request sets the same status on every order whose id is in the array.
  patchOrderStatusInformation: (data: { id: Id[], status: string }) =>
    baseRequester.invoke({ method: 'PATCH', url: `${orders}/status`, data }),

  deleteGirlOrder: (orderId: Id) => baseRequester.invoke({ method: 'DELETE', url: girlOrderPath(orderId) }),

  refundGirlOrder: (orderId: Id) =>
    baseRequester.invoke({ method: 'PUT', url: path`/webapi/api/girl-orders/refund/${orderId}` }),

  // The id goes out twice: in the address, and bare as the body.
  postResendEmail: (orderId: Id) =>
    baseRequester.invoke({ method: 'POST', url: path`/webapi/api/girl-orders/resend-email/${orderId}`, data: orderId }),

  /** Asks for the address of her online store. */
  postShopify: (id: number) =>
    baseRequester.invoke<{ url?: string } | null>({
      method: 'POST', url: path`/webapi/api/ecards/share/${id}`, quiet: true,
    }),
}
