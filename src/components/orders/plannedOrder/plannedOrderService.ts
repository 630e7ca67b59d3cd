import { baseRequester } from '@/services/requests/baseRequester'
import type { Day } from '@/services/tools/days'
import type { Id } from '@/services/vocabulary/id'
import type { StoredOrder } from '@/widgets/orderForm/ordersService'
import type { AddressEntry } from '@/widgets/search/velSearchService'

/** Where cookies are handed over. */
export interface CupboardRecord {
  id: number
  name?: string | null
  address?: AddressEntry | null
  planned_order_uom?: string | null
}

export interface PlannedOrderSlot {
  /** "HH:mm" */
  start_time: string
  end_time: string
  /** The packages that can still be booked; without it there is no limit. */
  quantity_left?: number | null
}

export interface PlannedAppointment extends Omit<PlannedOrderSlot, 'quantity_left'> {
  /** The cupboard that hands over. */
  id: number
  date: Day
}

/** What a planned order is sent with beside its cookies and notes. */
export interface PlannedFields {
  type: string
  troop_id?: Id | null
  cupboard_id?: Id | null
  appointment: PlannedAppointment
  /** Read, and never sent. */
  planned_order_uom?: string | null
}

export interface PlannedReply {
  /** Counts the order's own packages in. */
  quantity_left?: number | null
  owing_warning?: boolean
}

export interface PlannedOrder extends StoredOrder, PlannedFields, PlannedReply {
  appointment: PlannedAppointment & CupboardRecord
}

export interface PlannedRights { create_cupboard_order?: boolean, create_troop_order?: boolean }
type Dates = { dates?: Day[] | null } | null
type Times = { times?: PlannedOrderSlot[] | null } | null

const root = '/webapi/api/orders/planned'
const get = <T>(place: string, params?: Record<string, Id>) =>
  baseRequester.invoke<T>({ method: 'GET', url: `${root}/${place}`, params })

export const plannedOrderService = {
  getPlannedOrderPermissions: () => get<PlannedRights | null>('permission'),
  getCupboards: (troop_id: Id) => get<CupboardRecord[] | null>('cupboards', { troop_id }),
  getPickupDates: (cupboard_id: Id, troop_id: Id) => get<Dates>('cupboards', { cupboard_id, troop_id }),
  getPickupTimeRanges: (cupboard_id: Id, date: Day, troop_id: Id) => get<Times>('cupboards', { cupboard_id, date, troop_id }),
  getMasterDeliveryDates: (master_cupboard_id: Id, cupboard_id: Id) =>
    get<Dates>('master-cupboard-availability', { master_cupboard_id, cupboard_id }),
  getMasterDeliveryTimeRanges: (master_cupboard_id: Id, date: Day, cupboard_id: Id) =>
    get<Times>('master-cupboard-availability', { master_cupboard_id, date, cupboard_id }),
  /** Answers with the id of the transfer that it has become. */
  approvePlannedOrder: (data: { id: Id, status: 'APPROVED' }) =>
    baseRequester.invoke<{ id: Id }>({ method: 'PATCH', url: `${root}/status`, data }),
}
