/*
 * Describes the initial order and its delivery as they travel to and from the server, and gathers
 * the requests in one object. The reply about an order and its quantities come from separate
 * requests, while a save sends both together, with the quantities in the shape that
 * OrderSheet.toWire returns. The delivery requests share one address, and their parameters decide
 * what is asked: a troop for stations, a troop and a station for days, a station and a date for
 * start times.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { OrderActions } from '@/services/session/navigationService'
import type { Day } from '@/services/tools/days'
import type { Id } from '@/services/vocabulary/id'
import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'
import type { DeliveryStation } from '../appointments/deliveryStationService'

export interface InitialOrderReply {
  /** 0 while the troop has none. */
  order_id?: number
  actions?: OrderActions & { message?: string }
  troop_number?: string
  troop_size?: number | string
  initial_order_number?: string
  last_year_average?: number
  last_year_units?: number
  last_year_value?: number
  last_edit_user_name?: string
  last_edit_timestamp?: string
  notes?: string
  delivery_appointment?: { station_id?: number, start_time?: string, end_time?: string, lane_number?: number } | null
}

export interface Lines { cookies?: (OrderCookieLine & { packages_per_case?: number })[] | null }

/** A direct sale has `cookies`, a presale `girls` and `booths`. Always in packages. */
export interface InitialQuantities extends Lines {
  girls?: (Lines & { id: Id, name?: string })[] | null
  booths?: Lines | null
  extra?: Lines | null
}

export interface InitialOrder extends InitialQuantities {
  order_id: number
  sale_type: string
  troop_id: Id
  status: 'SAVE' | 'SUBMIT'
  notes: string
  /**
   * Says how the order is counted, not how its lines are: 2 cases of 12 still go out as 24
   * packages.
   */
  unit_of_measure: 'CASES' | 'PACKAGES'
}

export interface InitialOrderSaved { order_id: number, select_delivery_station?: boolean, actions?: OrderActions }

export interface DeliveryDay {
  date: Day
  slots_required?: number
  /** Minutes. */
  slot_duration: number
}

/** Day, time and slots are said only to a station that books appointments. */
export interface DeliveryAppointment { order_id: number, station_id: number, date?: Day, time?: string, slots?: number }

const url = '/webapi/api/orders/initial'
const stations = `${url}/delivery-stations`
const get = <T>(url: string, params: Record<string, Id | undefined>) => baseRequester.invoke<T>({ method: 'GET', url, params })

/**
 * No function here uses "this", so a copy made by spreading works with single requests replaced,
 * as the tests do for DeliveryBooking.
 */
export const initialOrderService = {
  getInitialOrder: (troop_id: Id) => get<InitialOrderReply>(url, { troop_id }),
  getDirectSale: (troop_id: Id) => get<InitialQuantities | null>(`${url}/direct-sale`, { troop_id }),
  getPreSale: (troop_id: Id) => get<InitialQuantities | null>(`${url}/presale`, { troop_id }),
  // For a first save. Later ones go through putOrder and name the order by its order_id.
  postOrder: (data: InitialOrder) => baseRequester.invoke<InitialOrderSaved>({ method: 'POST', url, data }),
  putOrder: (data: InitialOrder) => baseRequester.invoke<InitialOrderSaved>({ method: 'PUT', url, data }),

  getDeliveryStations: (troop_id: Id) => get<{ stations?: DeliveryStation[] | null } | null>(stations, { troop_id }),
  getDeliveryDaysAvailable: (station_id: number, troop_id: Id) => get<DeliveryDay[] | null>(stations, { troop_id, station_id }),
  // The slots come from the chosen day, so that an order that needs two gets start times for two.
  getDeliveryTimesAvailable: (station_id: number, date: Day, slots?: number) =>
    get<{ times?: string[] | null } | null>(stations, { station_id, date, slots }),
  postDeliveryStation: (data: DeliveryAppointment) => baseRequester.invoke({ method: 'POST', url: stations, data }),
}
