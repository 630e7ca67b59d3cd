import { baseRequester } from '@/services/requests/baseRequester'
import type { Id } from '@/services/vocabulary/id'

/** What a transfer is sent with beside its cookies and notes. */
export interface TransferFields {
  /** "T2G": from a troop to a girl. */
  type: string
  from_id: Id
  to_id: Id
  receipt_number?: string | null
}

/** What the server tells of a transfer: where it comes from, when nobody has entered it here. */
export interface TransferOrigin extends Pick<TransferFields, 'receipt_number'> {
  created_from_planned_order?: boolean
  planned_order_id?: Id | null
  tovrin_divider_id?: Id | null
  /** Empty for the sales of all booths. */
  reservation_id?: Id | null
  virtual_booth?: boolean
}

export const transferOrderService = {
  /** The types that the user may make. */
  getTransferOrderTypes: async () =>
    await baseRequester.invoke<string[] | null>({ method: 'GET', url: '/webapi/api/orders/transfer/types' }) ?? [],
}
