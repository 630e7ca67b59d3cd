/*
 * Reads delivery stations, either a single one by its own id or those of one cupboard. Both
 * answers may be null, so a caller has to allow for that as well as for an empty list.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { AddressEntry } from '@/widgets/search/velSearchService'

export interface DeliveryStation {
  id: number
  name: string
  address?: AddressEntry | null
  /** It books appointments. */
  schedulable?: boolean
}

export const deliveryStationService = {
  getDeliveryStation: (id: number) =>
    baseRequester.invoke<DeliveryStation | null>({ method: 'GET', url: path`/webapi/api/delivery-stations/${id}` }),
  getDeliveryStationsCupboard: (cupboard_id: Id) =>
    baseRequester.invoke<DeliveryStation[] | null>({ method: 'GET', url: '/webapi/api/delivery-stations', params: { cupboard_id } }),
}
