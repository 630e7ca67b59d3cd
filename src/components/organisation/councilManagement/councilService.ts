import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { ContactRecord } from '@/widgets/contact/contactFields'
import { withPlainPhones } from '../plainPhones'

/** What else the server has put into it goes back unchanged. */
export interface CouncilRecord {
  id: number
  name: string
  abbreviation?: string | null
  time_zone_id?: Id | null
  contact?: ContactRecord | null
  website?: string | null
}

export const councilService = {
  getCouncil: () => dataService.get<CouncilRecord>('council'),
  saveCouncilInfo: (record: CouncilRecord) =>
    dataService.put('council', { ...record, contact: withPlainPhones(record.contact) }),
  /** True when it is done, else a form result. */
  deleteCouncil: (id: number) => dataService.post(path`/ported/council/delete?id=${id}`),
}
