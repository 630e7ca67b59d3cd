/*
 * Gathers the requests of the orders screen and the shapes of their answers. `get` and `post` hand
 * everything to `baseRequester`, while the search itself is the one that the order form's service
 * already has. Many answers and fields may be null or absent, so whoever reads them has to supply
 * the defaults.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { Id } from '@/services/vocabulary/id'
import { ordersService, type OrderCookieLine, type OrderListRow, type OrderSearchQuery } from '@/widgets/orderForm/ordersService'

export type { OrderListRow, OrderSearchQuery }

export interface OrderTotalsEntry {
  type: string
  total_value?: number
  /** Packages, too. */
  total_cases?: number
  cookies?: (OrderCookieLine & { value?: number })[] | null
}

export interface InitialOrderReviewCounts {
  ready_for_review?: Partial<Record<'council' | 'district' | 'service_unit' | 'troop', number>> | null
  saved?: number
  missing_initial_order?: number
}

/**
 * `Id` may be a string here and a number in a cookie line, so compare the two through `Number`.
 */
export interface ListedProduct { id: Id, shortName: string, packagesPerCase?: number, unitCost?: number, color?: string }

/** Without an id, the divider has split all that the troop has sold. */
export interface DividedReservation { id?: number | null, troop_id: number, is_virtual?: boolean }

const get = <T>(url: string, params?: Record<string, Id>) => baseRequester.invoke<T>({ method: 'GET', url, params })
/**
 * Marks each request as repeatable, so use it only for posts that change nothing, like the
 * summary, which posts just to send its ids.
 */
const post = <T>(url: string, data: object) => baseRequester.invoke<T>({ method: 'POST', url, data, repeatable: true })

export const orderService = {
  getDashboard: () => get<OrderTotalsEntry[] | null>('/webapi/api/orders/dashboard'),
  postOrdersSearch: ordersService.postOrdersSearch,
  getDSOnlyProductDetails: () => get<ListedProduct[] | null>('/webapi/api/orders/ds-only-orderproduct/'),
  postOrdersSummary: (body: { ids: number[] }) => post<OrderTotalsEntry[] | null>('/webapi/api/orders/summary', body),
  getInitialOrderSummary: () => get<InitialOrderReviewCounts | null>('/webapi/api/orders/summary/initial-order'),
  getReservationByTovrinDivider: (tovrinBoothDividerId: number) =>
    get<DividedReservation>('/webapi/api/troops/reservations/tovrin-booth-divider/reservation-detail', { tovrinBoothDividerId }),
}
