/*
 * Loads the council's record into a draft and saves it from there, while the time zones load
 * beside it without holding it up. Zone ids become texts in both the record and the list, so that
 * the two can match.
 */
import { notify } from '@/platform/dialogs'
import { dataService } from '@/services/requests/dataService'
import { LoadedList } from '@/services/requests/LoadedList'
import { Draft } from '../Draft'
import { withPlainPhones } from '../plainPhones'
import { councilService, type CouncilRecord } from './councilService'

export class CouncilInfoController {
  draft = new Draft<CouncilRecord>()
  timeZones = new LoadedList()

  constructor(private readonly _councilService = councilService) {}

  init() {
    void this.loadTimeZones()
    return this.draft.load(async () => {
      const council = await this._councilService.getCouncil()
      return {
        ...council,
        contact: withPlainPhones(council.contact),
        time_zone_id: dataService.toString(council.time_zone_id),
      }
    })
  }

  loadTimeZones() {
    return this.timeZones.load(async () => {
      const zones = await dataService.getTimeZones()
      return zones?.map(zone => ({ ...zone, value: String(zone.value) }))
    })
  }

  async submit() {
    const { draft } = this
    // send empties these too, but isn't reached when the form doesn't pass; the reasons of the
    // last refusal would then stay listed.
    draft.refusals = []
    if (!draft.passes() || !await draft.send(() => this._councilService.saveCouncilInfo(draft.record!))) return
    draft.form.markSubmitted()
    notify('Council Information was updated successfully', 'info', 5000)
  }
}
