/*
 * Gathers the requests about a troop's reservations and the sales made at its booths. Reads share
 * one helper that sends the troop's id as a parameter, whereas deletion and export carry their id
 * in the path. Nothing is caught or replaced here, so failures and null answers are the caller's
 * to handle.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import { atServer } from '@/services/requests/serverAddress'
import type { TroopReservation } from '../boothTypes'
import { getTroopKpis } from '@/components/booths/parts/getTroopKpis'

/** What a troop has sold at all its booths, and how that was divided among its girls. */
export interface TroopBoothSales {
  /** As one total. */
  is_globally_distributed?: boolean
  /** Booth by booth. */
  is_tovrin_booth_divider?: boolean
  is_show_track_cshare?: boolean
  /**
   * toSummary takes null or a missing count as 0, and lists it only when is_show_track_cshare is
   * set.
   */
  tracked_cookie_share?: number | null
  cookies?: TroopReservation['cookies']
}

const root = '/webapi/api/troops/reservations'
/**
 * The type adds null to every answer, which makes callers allow for an empty one.
 */
const get = <T>(url: string, troop_id?: number) => baseRequester.invoke<T | null>({ method: 'GET', url, params: { troop_id } })

export const reservationService = {
  getTroopReservations: (id: number) => get<{ reservations?: TroopReservation[] | null }>(root, id),
  getBoothKpis: getTroopKpis,
  getTovrinBoothDivider: (id: number) => get<TroopBoothSales>(`${root}/tovrin-booth-divider/`, id),
  deleteReservation: (id: number) =>
    baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/troops/reservations/${id}` }),
  getBoothDistributeIsEnable: () => get<boolean>('/webapi/api/orders/tdsisenable'),
  exportAddress: (troopId: number) => atServer(path`/webapi/api/troops/reservations/tovrin-booth-divider/export/${troopId}`),
}
