/*
 * Gathers the requests to the server about troop secured booths and their timeslots, each a thin
 * call to baseRequester. Booths and timeslots have separate addresses under one root, and nothing
 * is kept between calls.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { BoothTime, BoothTimeSlot, TroopSecuredBoothRequest } from '../boothTypes'

const root = '/webapi/api/troops/booth-requests'
const booth = (id: Id) => path`/webapi/api/troops/booth-requests/${id}`
const slot = (id: number) => path`/webapi/api/troops/booth-requests/timeslots/${id}`
/**
 * The null in the type makes callers deal with an answer that holds nothing.
 */
const get = <T>(url: string, params?: Record<string, unknown>) => baseRequester.invoke<T | null>({ method: 'GET', url, params })

export const troopSecuredBoothService = {
  getCouncilPreferences: () => get<{ is_virtual_booth_enabled?: boolean }>('/webapi/api/me/council-preferences'),
  getBoothById: (id: Id) => get<TroopSecuredBoothRequest>(booth(id)),
  postTroopBooth: (data: TroopSecuredBoothRequest) => baseRequester.invoke<{ id: number }>({ method: 'POST', url: root, data }),
  putTroopBooth: (data: TroopSecuredBoothRequest, id: Id) => baseRequester.invoke({ method: 'PUT', url: booth(id), data }),
  // Unlike the PUT, this sends the booth's id in the body, to the root with a slash at its end.
  patchAssignToCouncil: (data: { id: Id }) => baseRequester.invoke({ method: 'PATCH', url: `${root}/`, data }),

  getTimeslotsByBoothId: (booth_id: Id) => get<BoothTimeSlot[]>(`${root}/timeslots`, { booth_id }),
  getTimeslotById: (id: number) => get<BoothTimeSlot>(slot(id)),
  // A new slot has no id yet, so it names its booth in the body. Later changes go by the slot's
  // own id.
  postTimeSlot: (data: BoothTime & { booth_id: Id }) =>
    baseRequester.invoke({ method: 'POST', url: `${root}/timeslots`, data }),
  putTimeslotById: (data: BoothTime, id: number) => baseRequester.invoke({ method: 'PUT', url: slot(id), data }),
  deleteTimeslotById: (id: number) => baseRequester.invoke({ method: 'DELETE', url: slot(id) }),
}
