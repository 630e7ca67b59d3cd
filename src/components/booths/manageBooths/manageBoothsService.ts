/*
 * Names the requests of the booth list and of its dialogs, nearly all of them under one root
 * address. Each switch of a booth has its own address, so one can change without sending the rest
 * of the booth.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import { navigationService } from '@/services/session/navigationService'
import type { BoothRecord, BoothTimeSlotRule } from '../boothTypes'

const root = '/webapi/api/booths/'
/**
 * `name` is appended to the root, as in /webapi/api/booths/status. The booth's id travels in the
 * body, not in the path.
 */
const patch = (name: string, data: object) => baseRequester.invoke({ method: 'PATCH', url: root + name, data })

export const manageBoothsService = {
  getBoothInformation: () => baseRequester.invoke<BoothRecord[] | null>({ method: 'GET', url: root }),
  deleteBooth: (id: number) => baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/booths/${id}` }),
  patchBoothStatus: (data: Pick<BoothRecord, 'id' | 'status'>) => patch('status', data),
  patchBoothLocationType: (data: Pick<BoothRecord, 'id' | 'location_type'>) => patch('location-type', data),
  patchBoothReservationType: (data: Pick<BoothRecord, 'id' | 'reservation_type'>) => patch('reservation-type', data),
  postTimeSlot: (data: BoothTimeSlotRule) => baseRequester.invoke({ method: 'POST', url: `${root}timeslots`, data }),
  getCouncilPreferences: navigationService.getCouncilPreferences,
  // `notify` goes into the query, while the file's content goes into the body.
  postLocationTimeslotUpload: (data: { booth_location_data: string }) =>
    baseRequester.invoke({ method: 'POST', url: `${root}locations/upload`, params: { notify: true }, data }),
}
