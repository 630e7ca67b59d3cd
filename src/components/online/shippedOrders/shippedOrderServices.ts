/*
 * Reads the two lists of shipped orders, the failed imports and a troop's own, and whether the
 * troop's direct ship is enabled. Both lists reply in the same form, so `ShippedOrders` can load
 * either.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'

export interface DirectShipOrderRecord {
  order_date?: string | null
  /**
   * `hasNumber` turns it into a string before it searches, as it may come as a number.
   */
  order_number: string | number
  cust_name?: string | null
  council?: string | null
  cust_street?: string | null
  cust_suit?: string | null
  cust_city?: string | null
  cust_province?: string | null
  cust_country?: string | null
  cust_zip?: string | null
  /** Packages. */
  total?: number | null
  cookies?: OrderCookieLine[] | null
  /** Of a troop's order: it is divided among the girls. */
  status?: boolean | null
}

export interface DirectShipOrders { orders?: DirectShipOrderRecord[] | null }

/**
 * The type admits null, and callers allow for it: `load` then shows no rows, and the troop's list
 * takes direct ship as not enabled.
 */
const get = <T>(url: string) => baseRequester.invoke<T | null>({ method: 'GET', url })

export const directShipImportFailedService = {
  getDirectShipFailOrders: () => get<DirectShipOrders>('/webapi/api/orders/directshipfail'),
}

export const troopDirectShipOrderService = {
  getTroopDirectShipOrders: () => get<DirectShipOrders>('/webapi/api/orders/troopdirectship'),
  getTroopDirectShipIsEnable: () => get<boolean>('/webapi/api/orders/tdsisenable'),
}
