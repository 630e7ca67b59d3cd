import { ref } from 'vue'
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { CustomerContact } from '@/widgets/customer/customerContact'

/** In packages. */
export interface OrderCookieLine { id: Id, quantity: number }

/** One customer's order from one girl, as the server returns it. */
export interface GirlOrder {
  id: number
  order_date?: string
  paid_date?: string | null
  payment_declined_date?: string | null
  transaction_number?: string | null
  direct_ship_number?: string | null
  delivery_contact?: CustomerContact | null
  /** The entry of her contact list that it is linked to. */
  contact?: CustomerContact | null
  status: string
  paid?: boolean
  payment_method_id?: number | null
  /** "CreditCard" for a card payment. */
  payment_method?: string | null
  source: string
  type: string
  /** False while an order from her link waits for the caregiver. */
  approved?: boolean
  marked_donation?: boolean
  /** In dollars. */
  amount?: number
  packages?: number
  cookies?: OrderCookieLine[] | null
}

/** Counts the card payments that were answered after their screen was left. */
export const latePayments = ref(0)

export const girlOrderPath = (orderId: Id) => path`/webapi/api/girl-orders/${orderId}`

export const getGirlOrderInformation = (orderId: Id) =>
  baseRequester.invoke<GirlOrder | null>({ method: 'GET', url: girlOrderPath(orderId) })

export const getGirlOrdersInformation = (girlId?: number) =>
  baseRequester.invoke<GirlOrder[] | null>({ method: 'GET', url: '/webapi/api/girl-orders', params: { girl_id: girlId, details: 'full' } })

/** The packages that an order has of a product, whose id comes as a text or as a number. */
export const quantityOf = (order: GirlOrder, productId: Id) =>
  order.cookies?.find(line => Number(line.id) === Number(productId))?.quantity ?? 0
