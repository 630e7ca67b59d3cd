/*
 * Drives the page on which a signed-in volunteer edits her own troop. The base's `init` reads the
 * record and hands it to `prepare`, which takes the booth's days out of it into fields of their
 * own. The form then changes those fields and the draft, and `save` checks them, asks, and sends
 * `edited`, a copy in which the days have become moments again.
 */
import dayjs from 'dayjs'
import { confirm, notify } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { openWindowAhead } from '@/platform/page'
import { waitFor } from '@/services/requests/act'
import { base64Json } from '@/services/tools/base64Json'
import { dayAt, fromDay, type Day } from '@/services/tools/days'
import { TroopItemBaseController } from './TroopItemBaseController'
import { editableOnPage } from './troopRights'
import type { LinkType, TroopRecord } from './troopService'

type Stamp = string | null | undefined

/** A day that was left alone keeps its time; a picked one begins at midnight. */
const momentOf = (day: Day, stored: Stamp) => (day ? dayjs(day === dayAt(stored) ? stored : fromDay(day)) : undefined)

export class TroopInfoController extends TroopItemBaseController {
  boothStart: Day = ''
  boothEnd: Day = ''
  showsBoothLink = false

  get editable() {
    return editableOnPage(this.draft.record?.action ?? {})
  }

  get serviceUnitName() {
    const troop = this.draft.record
    // Values are compared as numbers, so that '12' on one side finds 12 on the other. A unit that
    // isn't listed keeps the description stored in the record.
    const listed = this.serviceUnits.entries.find(({ value }) => Number(value) === Number(troop?.serviceunit_id))
    return listed?.text ?? troop?.serviceunitdesc
  }

  protected read() {
    return this._troopService.getTroop()
  }

  protected prepare(troop: TroopRecord) {
    troop.primary_contact.can_create_account = false
    troop.alternate_contact.can_create_account = this.editable.alternateContact ?? false
    troop.alternate_contact.create_account = false
    this.boothStart = dayAt(troop.virtual_booth_start)
    this.boothEnd = dayAt(troop.virtual_booth_end)
    this.showsBoothLink = troop.show_virtual_booth_link === true
  }

  async save() {
    const { draft } = this
    if (this.plans.isWaiting || !draft.passes()) return
    draft.refusals = []
    if (this.boothStart && !this.boothEnd) {
      return toast('Please select both Start Date and End Date to enable Virtual Booth !', 'warning')
    }
    const agrees = () => confirm({ title: 'Update Troop', text: 'Are you sure you want to update your troop information?' })
    // `edited` is read inside the request, which `send` runs after the contacts' lookups, so the
    // copy is taken from the draft as it stands then.
    if (!await this.send(() => this._troopService.updateTroop(this.edited), { agrees })) return
    draft.form.markSubmitted()
    // The account is there now, and can't be created again.
    draft.record!.alternate_contact.create_account = false
    notify('Troop Information updated successfully.', 'info', 5000)
    // Once shown, the link stays. A first save with both days brings it up without reading the
    // record again.
    this.showsBoothLink ||= Boolean(this.boothStart && this.boothEnd)
  }

  getTroopSocialLinkHandout(url: string | null | undefined, type: LinkType) {
    return waitFor(() => openWindowAhead('shareableLinkHandout', async () => {
      const details = await this._troopService.getTroopSocialLinkHandout(this.draft.record!.id, url ?? '', type)
      return { type: 'troop', details: base64Json.encode(details) }
    }), { isJob: true })
  }

  /**
   * Builds a copy and leaves the draft as it is. With March 15, 2027 newly picked, the local field
   * becomes '2027-03-15T00:00:00' and the ISO field the same instant in UTC. Without a day, the
   * stored stamp goes back and the ISO field is empty.
   */
  private get edited() {
    const troop = this.draft.record!
    const start = momentOf(this.boothStart, troop.virtual_booth_start)
    const end = momentOf(this.boothEnd, troop.virtual_booth_end)
    const localTime = 'YYYY-MM-DDTHH:mm:ss'
    return {
      ...troop,
      serviceunitdesc: this.serviceUnitName,
      create_alternate_contact: troop.alternate_contact.create_account,
      virtual_booth_start: start?.format(localTime) ?? troop.virtual_booth_start,
      virtual_booth_end: end?.format(localTime) ?? troop.virtual_booth_end,
      virtualBoothStartDate: start?.toISOString() ?? '',
      virtualBoothEndDate: end?.toISOString() ?? '',
    }
  }
}
