/*
 * Reads one shipped order and sends two kinds of change to it. The reading goes to `directship` in
 * lower case, while both changes take their address from `toChange`. A PUT tells from which girl
 * to which the order moves; a PATCH sends cookie lines instead.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'

/** A shipped order that counts for a girl. */
export interface GirlDirectShipOrder {
  order_id: number
  order_number?: string | null
  created_timestamp?: string | null
  service_unit_name?: string | null
  troop_number?: string | null
  girl_name?: string | null
  girl_id?: number | null
  /** In dollars. */
  order_amount?: number | null
  quantity?: number | null
  parent_email?: string | null
  cookies?: OrderCookieLine[] | null
}

/**
 * Either girl may be left out. `from_girl` may also be null, which `to_girl` may not.
 */
export interface Reassignment { from_girl?: Id | null, to_girl?: Id }

/** Changes go to an address with a capital S. */
const toChange = (id: Id) => path`/webapi/api/orders/directShip/${id}`

export const directShipOrderService = {
  getdirectShipOrder: (id: Id) =>
    baseRequester.invoke<GirlDirectShipOrder | null>({ method: 'GET', url: path`/webapi/api/orders/directship/${id}` }),
  // The body comes before the id, the other way round from the address, and `Id` doesn't have to
  // tell which is meant.
  putDirectShipOrder: (data: Reassignment, id: Id) => baseRequester.invoke({ method: 'PUT', url: toChange(id), data }),
  patchShuffleDirectShipOrderQuantities: (data: OrderCookieLine[], id: Id) =>
    baseRequester.invoke({ method: 'PATCH', url: toChange(id), data }),
}
