/*
 * Names the requests for one booth and for its time slots, and leaves the sending to
 * `baseRequester`. A booth is addressed by its id in the path, whereas the slots of a booth are
 * listed from one common address with the booth's id as a parameter.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import { velSearchService } from '@/widgets/search/velSearchService'
import type { BoothBody, BoothRecord, BoothTime, BoothTimeSlot } from '../boothTypes'

const booth = (id: Id) => path`/webapi/api/booths/${id}`
const slots = '/webapi/api/booths/timeslots'
const slot = (id: number) => path`/webapi/api/booths/timeslots/${id}`

export const councilBoothService = {
  getBoothById: (id: Id) => baseRequester.invoke<BoothRecord | null>({ method: 'GET', url: booth(id) }),
  postCreatedBooth: (data: BoothBody) =>
    baseRequester.invoke<{ id: number }>({ method: 'POST', url: '/webapi/api/booths/', data }),
  putUpdateBooth: (id: Id, data: BoothBody) => baseRequester.invoke({ method: 'PUT', url: booth(id), data }),

  getTimeslotsByBoothId: (booth_id: Id) =>
    baseRequester.invoke<BoothTimeSlot[] | null>({ method: 'GET', url: slots, params: { booth_id } }),
  getTimeslotById: (id: number) => baseRequester.invoke<BoothTimeSlot | null>({ method: 'GET', url: slot(id) }),
  putTimeslotById: (data: BoothTime, id: number) => baseRequester.invoke({ method: 'PUT', url: slot(id), data }),
  // Shares its address with the listing. The ids in the body decide which slots go, so one request
  // can remove many.
  deleteSelected: (data: { ids: number[] }) => baseRequester.invoke({ method: 'DELETE', url: slots, data }),

  postOrganizationsSearch: velSearchService.postOrganizationsSearch,
}
