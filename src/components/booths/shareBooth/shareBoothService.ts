/*
 * Asks for the reservations that a troop shares, typed down to the parts of a booth that are
 * needed.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { TroopReservation } from '../boothTypes'

export interface SharedBooth {
  booth: Pick<TroopReservation['booth'], 'store_name' | 'location_info' | 'address'>
  timeslot: TroopReservation['timeslot']
}

/**
 * Each part may be absent, so the controller puts empty values in their place.
 */
export interface SharedBoothList { name?: string, timezone?: string, reservations?: SharedBooth[] | null }

export const shareBoothService = {
  getReservationShareBooth: (troop_id: string) =>
    baseRequester.invoke<SharedBoothList | null>({
      method: 'GET',
      url: '/webapi/api/troops/reservations/share',
      params: { troop_id },
    }),
}
