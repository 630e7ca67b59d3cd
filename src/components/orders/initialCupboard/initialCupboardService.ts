import { baseRequester } from '@/services/requests/baseRequester'
import type { OrderActions } from '@/services/session/navigationService'
import type { Id } from '@/services/vocabulary/id'
import type { StoredOrder } from '@/widgets/orderForm/ordersService'

export interface CupboardInitialOrderReply extends StoredOrder {
  /** Unlike other orders' it is its own; 0 while the cupboard has none. */
  id: Id
  cupboard_id: number
  /** 0 for none. */
  delivery_station_id?: number | null
  actions?: OrderActions & { season?: string, message?: string }
  /** After a save: the user is to choose the station. */
  select_delivery_station?: boolean
}

const url = '/webapi/api/orders/initial/cupboard'

export const initialCupboardService = {
  getCupboardOrder: (cupboard_id: Id) =>
    baseRequester.invoke<CupboardInitialOrderReply>({ method: 'GET', url, params: { cupboard_id } }),
  patchInitialCupboard: (data: { id: number, delivery_station_id: number }) =>
    baseRequester.invoke({ method: 'PATCH', url: `${url}/delivery-station`, data }),
}
