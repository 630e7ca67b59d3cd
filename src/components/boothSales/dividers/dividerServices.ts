/*
 * Holds the requests that read and write how booth sales are shared among girls, in one service
 * for ordinary booths and one for the virtual booth. A division is addressed by reservation id in
 * the path, or for a troop's total by `troop_id` in the query. Bodies share one shape, so the same
 * PUT that stores a division can also clear it.
 */
import type { TroopReservation } from '@/components/booths/boothTypes'
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { DividerDistribution, DividerGirlRow, SoldLine } from '@/widgets/division/shares'

/** With girls it is a division; without, it replaces the sales and ends their division. */
export interface DividerBody {
  girls: DividerGirlRow[]
  cookies: SoldLine[]
  tracked_cookie_share?: number
}

export interface BoothDividerSales extends DividerBody { id: Id }
/**
 * Adds the troop to the body, because the virtual booth's address carries only the reservation id.
 */
export interface VirtualDividerBody extends DividerBody { troop_id?: Id }

const ofTroop = '/webapi/api/troops/reservations/tovrin-booth-divider'
const ofBooth = (id: Id) => path`/webapi/api/troops/reservations/tovrin-booth-divider/${id}`
const ofVirtualBooth = (id: Id) => path`/webapi/api/troops/virtual_booth/tovrin-divider/${id}`

export const tovrinBoothDividerService = {
  getReservationDetails: (id: Id) =>
    baseRequester.invoke<TroopReservation | null>({ method: 'GET', url: path`/webapi/api/troops/reservations/${id}` }),
  getTovrinBoothDivider: (id: Id) =>
    baseRequester.invoke<DividerDistribution>({ method: 'GET', url: ofBooth(id) }),
  // Uses the address without an id, where `troop_id` alone tells whose total is meant.
  getTovrinBoothDividerByTroop: (troop_id: Id) =>
    baseRequester.invoke<DividerDistribution>({ method: 'GET', url: ofTroop, params: { troop_id } }),
  // The id travels inside `data` here and the address ends in a slash, whereas the PUT below names
  // the booth in its path.
  postTovrinBoothDivider: (data: BoothDividerSales) =>
    baseRequester.invoke({ method: 'POST', url: `${ofTroop}/`, data }),
  putTovrinBoothDivider: (data: DividerBody, id: Id) =>
    baseRequester.invoke({ method: 'PUT', url: ofBooth(id), data }),
  putTovrinBoothDividerByTroop: (data: DividerBody, troop_id: Id) =>
    baseRequester.invoke({ method: 'PUT', url: ofTroop, params: { troop_id }, data }),
}

export const tovrinVirtualBoothDividerService = {
  getVirtualBoothDistributions: (id: Id) =>
    baseRequester.invoke<DividerDistribution>({ method: 'GET', url: ofVirtualBooth(id) }),
  // POST and PUT share address and body; the method alone tells a first division from a
  // replacement.
  postTovrinVirtualBoothDivider: (id: Id, data: VirtualDividerBody) =>
    baseRequester.invoke({ method: 'POST', url: ofVirtualBooth(id), data }),
  putTovrinVirtualBoothDivider: (id: Id, data: VirtualDividerBody) =>
    baseRequester.invoke({ method: 'PUT', url: ofVirtualBooth(id), data }),
}
