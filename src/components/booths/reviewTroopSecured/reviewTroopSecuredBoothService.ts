import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { BoothAddress, BoothTimeSlot } from '../boothTypes'

/** One time that a troop has asked for. Its date, time and status come as they are to be shown. */
export interface TroopSecuredReviewRow {
  id: number
  /** The request that holds it. */
  location_id: number
  service_unit: string
  troop: string
  store_name: string
  address: BoothAddress | null
  date: string
  time: string
  status: string
  /** Null while it is undecided. */
  is_approved: boolean | null
}

export interface Decision { is_approved: boolean, reason: string }

const slot = (id: number) => path`troops/booth-requests/timeslots/${id}`

export const reviewTroopSecuredBoothService = {
  listAddress: () => `${dataService.apiPath()}troops/troop-secured-booths`,
  updateStatus: (id: number, data: Decision) => dataService.post(path`troops/troop-secured-booth/status/${id}`, data),
  getTimeSlot: (id: number) => dataService.get<BoothTimeSlot | null>(slot(id)),
  updateTimeSlot: (id: number, data: BoothTimeSlot) => dataService.put(slot(id), data),
  deleteTimeSlot: (id: number) => dataService.delete(slot(id)),
}
