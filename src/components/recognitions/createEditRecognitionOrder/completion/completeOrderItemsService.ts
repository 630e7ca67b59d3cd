/*
 * Reads and saves one detail of an order. Both calls share one address, with the order's id in the
 * path and the detail's id in the query, and saving puts the whole record.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { RecognitionOrderDetail } from '../../recognitionOrder'

const addressOf = (id: string, detailId: string) => path`/webapi/api/recognition-orders/details/${id}?detail_id=${detailId}`

export const completeOrderItemsService = {
  getRecognitionOrderDetail: (id: string, detailId: string) =>
    baseRequester.invoke<RecognitionOrderDetail | null>({ method: 'GET', url: addressOf(id, detailId) }),
  updateRecognitionOrderDetail: (data: RecognitionOrderDetail, id: string, detailId: string) =>
    baseRequester.invoke({ method: 'PUT', url: addressOf(id, detailId), data }),
}
