import { baseRequester } from '@/services/requests/baseRequester'
import type { OrderActions } from '@/services/session/navigationService'
import type { Id } from '@/services/vocabulary/id'
import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'

export interface OrderSearchQuery {
  /** Kinds of orders, "ALL", or one category of the key figures. */
  types: string[]
  transfer_types: string[]
  /** Whose orders: "T" troops, "C" cupboards, "G" girls. */
  transaction_types: string[]
  organization: Record<'district' | 'cupboard' | 'service_unit' | 'troop', Id[]>
  user: { girl: Id[] }
}

export interface OrderListRow {
  order_id: number
  date?: string
  order_number?: string
  type?: string
  transfer_type?: string | null
  /** "T" a transfer, "V" a virtual cookie share, "S" direct ship. */
  order_type?: string | null
  tovrin_divider_id?: number | null
  virtual_booth?: boolean
  cupboard?: { id?: number } | null
  troop?: { id?: number } | null
  to?: string | null
  from?: string | null
  /** Packages, whatever its name says. */
  total_cases?: number
  status?: string
  total?: number | null
  cookies?: OrderCookieLine[] | null
  actions?: OrderActions | null
  owing_warning?: boolean
}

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

export interface ListedProduct { id: Id, shortName: string, packagesPerCase?: number, unitCost?: number, color?: string }

/** Without an id, the divider has split all that the troop has sold. */
export interface DividedReservation { id?: number | null, troop_id: number, is_virtual?: boolean }

const get = <T>(url: string, params?: Record<string, Id>) => baseRequester.invoke<T>({ method: 'GET', url, params })
const post = <T>(url: string, data: object) => baseRequester.invoke<T>({ method: 'POST', url, data, repeatable: true })

export const orderService = {
  getDashboard: () => get<OrderTotalsEntry[] | null>('/webapi/api/orders/dashboard'),
  postOrdersSearch: (query: OrderSearchQuery) => post<{ orders?: OrderListRow[] | null } | null>('/webapi/api/orders/search', query),
  getDSOnlyProductDetails: () => get<ListedProduct[] | null>('/webapi/api/orders/ds-only-orderproduct/'),
  postOrdersSummary: (body: { ids: number[] }) => post<OrderTotalsEntry[] | null>('/webapi/api/orders/summary', body),
  getInitialOrderSummary: () => get<InitialOrderReviewCounts | null>('/webapi/api/orders/summary/initial-order'),
  getReservationByTovrinDivider: (tovrinBoothDividerId: number) =>
    get<DividedReservation>('/webapi/api/troops/reservations/tovrin-booth-divider/reservation-detail', { tovrinBoothDividerId }),
}
