import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import { createEditRecognitionOrderService } from '../createEditRecognitionOrder/createEditRecognitionOrderService'
import type { RecognitionOrderInfo } from '../recognitionOrder'

const orders = '/webapi/api/recognition-orders'

export const manageRecognitionOrderService = {
  getRecognitionOrders: () => baseRequester.invoke<RecognitionOrderInfo[]>({ method: 'GET', url: orders }),
  deleteRecognitionOrder: (id: number) =>
    baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/recognition-orders/${id}` }),
  setSubmitUnsubmit: createEditRecognitionOrderService.submitOrder,
  setSubmitUnsubmitAll: (data: { ids: number[], submitted: boolean }) =>
    baseRequester.invoke({ method: 'PATCH', url: `${orders}/submit-all`, data }),
}
