/*
 * Gathers the requests for making, reading, submitting and marking orders. Reading goes by the
 * order's id, and the order types are asked for by troop. Creating answers with the new order's
 * id, which the caller needs to open it. Submitting and unsubmitting are one request, told apart
 * by the submitted flag.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import { velSearchService } from '@/widgets/search/velSearchService'
import type { RecognitionOrderInfo } from '../recognitionOrder'

const orders = '/webapi/api/recognition-orders'

export const createEditRecognitionOrderService = {
  getRecognitionOrder: (id: Id) =>
    baseRequester.invoke<RecognitionOrderInfo | null>({ method: 'GET', url: path`/webapi/api/recognition-orders/${id}` }),
  getOrderTypes: (troop_id: Id) =>
    baseRequester.invoke<Choice[] | null>({ method: 'GET', url: `${orders}/ordertypes`, params: { troop_id } }),
  getRecognitionOrderHistory: velSearchService.getRecognitionOrdersHistory,
  createRecognitionOrder: (data: { troop_id: Id, type_id: Id }) =>
    baseRequester.invoke<{ id: number } | null>({ method: 'POST', url: orders, data }),
  submitOrder: (data: { id: number, submitted: boolean }) =>
    baseRequester.invoke({ method: 'PATCH', url: `${orders}/submit`, data }),
  // The detail's id goes into the query as well as the body; both come from the same data.
  toggleRead: (data: { id: number, detail_id: number }) => baseRequester.invoke({
    method: 'PATCH',
    url: path`/webapi/api/recognition-orders/read/${data.id}?detail_id=${data.detail_id}`,
    data,
  }),
}
