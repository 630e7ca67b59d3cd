import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { PaymentResult } from '@/widgets/payment/paymentResult'
import { getGirlOrderInformation } from '../girlOrder'

/** The server charges the saved order, so there is no amount in it. */
export interface GirlOrderPaymentBody { token: string, id: Id, zip_code: string }

export const deliveryGirlOrderPaymentService = {
  getGirlOrderInformation,

  postGirlOrderPayment: (data: GirlOrderPaymentBody) =>
    baseRequester.invoke<PaymentResult | null>({
      method: 'POST', url: path`/webapi/api/girl-orders/payment/${data.id}`, data,
    }),
}
