import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { RecognitionOrderInfo } from '../recognitionOrder'

const orders = '/webapi/api/recognition-orders'

export const manageRecognitionOrderService = {
  getRecognitionOrders: () => baseRequester.invoke<RecognitionOrderInfo[]>({ method: 'GET', url: orders }),
  deleteRecognitionOrder: (id: number) =>
    baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/recognition-orders/${id}` }),
  setSubmitUnsubmit: (data: { id: number, submitted: boolean }) =>
    baseRequester.invoke({ method: 'PATCH', url: `${orders}/submit`, data }),
  setSubmitUnsubmitAll: (data: { ids: number[], submitted: boolean }) =>
    baseRequester.invoke({ method: 'PATCH', url: `${orders}/submit-all`, data }),
}
