/*
 * Gathers the requests of booth scheduling: the search, a booth's days and their slots, the
 * booking, the council's windows and the troop's figures. Nothing is caught or checked here, so
 * failures reach the caller. The answers are typed as possibly null, which the caller has to
 * handle.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { Day } from '@/services/tools/days'
import type { BoothPreferences, BoothRecord, BoothTimeSlot } from '../boothTypes'
import { getTroopKpis } from '@/components/booths/parts/getTroopKpis'

export interface BoothSearchQuery {
  troop_id: number
  date?: Day
  /**
   * Times are sent on the 24-hour clock: 5 PM goes out as "17:00".
   */
  start_time?: string
  end_time?: string
  /** The range is in miles. */
  proximity?: { zipcode: string, range: string }
}

/** The notes come as the whole record's, or as the text for troops alone. */
export type FoundBooth = Omit<BoothRecord, 'notes'> & { notes?: BoothRecord['notes'] | string | null }

export interface BoothAvailability {
  /** The troop may book here now. */
  editable: boolean
  /** "LOTTERY", or anything else for first come, first served. */
  location_type: string
  /**
   * Written as YYYY-MM-DD; SlotChoice takes null as no days.
   */
  dates: Day[] | null
}

export interface BoothReservationRequest { troop_id: number, type: 'LOTTERY' | 'FCFS', timeslots: number[] }
/**
 * The answer holds one of these per requested slot, so some slots may fail while others succeed.
 */
export interface ReservationOutcome { status?: string, error_code?: string }

const root = '/webapi/api/booths'
const get = <T>(url: string, params?: Record<string, unknown>) => baseRequester.invoke<T | null>({ method: 'GET', url, params })

export const scheduleBoothService = {
  // The search is a POST that changes nothing, hence repeatable.
  postBoothsSearch: (data: BoothSearchQuery) =>
    baseRequester.invoke<FoundBooth[] | null>({ method: 'POST', url: `${root}/search`, data, repeatable: true }),
  getBoothAvailability: (troop_id: number, booth_id: number) =>
    get<BoothAvailability>(`${root}/availability`, { troop_id, booth_id }),
  getBoothAvailabilityTimes: (troop_id: number, booth_id: number, date: Day) =>
    get<BoothTimeSlot[]>(`${root}/availability/times`, { troop_id, booth_id, date }),
  // Not marked repeatable: a booking whose answer got lost may have been saved all the same.
  postBoothsReservation: (data: BoothReservationRequest) =>
    baseRequester.invoke<ReservationOutcome[] | null>({ method: 'POST', url: `${root}/reservation`, data }),
  getBoothPreferences: () => get<BoothPreferences>('/webapi/api/booth-preferences'),
  getTroopKpis,
}
