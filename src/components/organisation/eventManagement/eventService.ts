import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'

export interface EventRecord {
  ID: number
  text: string
  startDate: string | number
  endDate: string | number
  description?: string | null
  /** Its kind. */
  ownerId: number
  /** A date of the season, which the server has made itself. */
  is_automated?: boolean
  can_edit?: boolean
}

export interface EventList { items?: EventRecord[] | null, usercanaddevent?: boolean }

/** Times in milliseconds. Without an `ID` it is a new event. */
export interface EventBody { ID?: number, text: string, startDate: number, endDate: number, description: string }

export const eventService = {
  getEventInformation: () => dataService.get<EventList | null>('events'),
  postEventInformation: (body: EventBody) => dataService.post<{ ID: number } | null>('events', body),
  deleteEventInformation: (id: number) => dataService.post(path`events/delete?id=${id}`),
}
