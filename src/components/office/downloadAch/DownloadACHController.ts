/*
 * Gathers the choices for an ACH download, posts them and saves the answer as a file. A change of
 * district reloads the service units and, through them, the troops, as each request reads what is
 * chosen above it. A download first needs loaded lists and preferences, then complete fields, and
 * then the user's consent where a lost choice would widen it to all troops.
 */
import { CONFIG } from '@/app/config'
import { FormRecord } from '@/forms/form'
import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { saveFile } from '@/platform/saveFile'
import { act } from '@/services/requests/act'
import { Loaded } from '@/services/requests/Loaded'
import { sessionService } from '@/services/session/sessionService'
import { fromDay, today, type Day } from '@/services/tools/days'
import { ChoiceList } from '../choices/ChoiceList'
import { downloadACHService as service, type ACHDownloadRequest } from './downloadACHService'
import strings from './strings'

const { ALERT, COUNCIL_PROCEEDS } = strings.EN

export class DownloadACHController {
  form = new FormRecord()
  today = today()
  readonly me = new Loaded(() => sessionService.getMeInfo())
  /**
   * The default is the first item: gross where the preferences allow it, otherwise net. A value
   * that is already set stays.
   */
  readonly preferences = new Loaded(() => sessionService.getCouncilPreferences(), () => {
    this.councilProceeds ??= this.proceedsItems[0]!.code
  })

  /**
   * The lists are built from the bottom up, because each is handed to the one above it. Their
   * requests read the upper lists only when they run, by which time all three exist.
   */
  troops: ChoiceList = new ChoiceList(() => service.getTroops(this.districts.chosen, this.serviceUnits.chosen), { eager: true })
  serviceUnits: ChoiceList = new ChoiceList(() => service.getServiceUnits(this.districts.chosen), { below: [this.troops], eager: true })
  districts = new ChoiceList(service.getDistricts, { below: [this.serviceUnits] })
  /** By their labels. Ticks in an open box look chosen, but count only after its "OK". */
  openBoxes: Record<string, boolean> = {}
  /** Unknown until the council's preferences are there. */
  councilProceeds: string | null = null
  remOrdPer: number | null = null
  balanceCutOffDate: Day | null = null
  sendEmail?: boolean
  ACHWithdrawnDate: Day | null = null
  comments?: string
  isComplete = false

  /**
   * Asking for the districts is enough: their arrival loads the eager service units, and theirs
   * the troops. Nothing is awaited here; mayDownload tells when all is there.
   */
  init() {
    for (const part of [this.me, this.preferences, this.districts]) void part.load()
  }

  get councilName() {
    return this.me.value && (this.me.value.role?.council_name || 'N/A')
  }

  get proceedsItems() {
    return this.preferences.value?.grossproceeds ? [COUNCIL_PROCEEDS.GROSS, COUNCIL_PROCEEDS.NET] : [COUNCIL_PROCEEDS.NET]
  }

  get mayDownload() {
    // A list is also busy while one below it is, so the districts answer for all three.
    return !this.districts.busy && this.councilProceeds !== null
  }

  async onClickDownloadACH() {
    if (!this.mayDownload) return
    if (this.warning) return toast(this.warning, 'warning')
    const download = () => service.postACHDownloadRequest(this.request)
    // What goes while the file is on its way was for the next one.
    const lost = this.lists.map(list => list.lost)
    const sent = await act(download, { agrees: () => this.agreesToAll(), text: ALERT.SPINNER_ACH, duration: CONFIG.very_long_timeout })
    // After a refusal or a failure the lost choices and the withdrawal date stay, so the next try
    // is asked and checked as before.
    if (!sent) return
    this.lists.forEach((list, place) => list.dropLost(lost[place]!))
    saveFile('ACHDownload.xls', new Blob([sent.answer], { type: 'application/octet-stream' }))
    // The next download with a mail needs a new date; the other fields keep their values.
    this.ACHWithdrawnDate = null
    this.isComplete = true
  }

  /** Without a chosen troop the download is for all. A change that has taken a choice away must not lead to that unasked. */
  private async agreesToAll() {
    // If troop 1001 is chosen and a change to district 12 takes it away, no troop is chosen and
    // the list has lost one, so the user is asked. With a troop still chosen, or nothing lost, no
    // question comes.
    return this.troops.chosen.length > 0 || !this.lists.some(list => list.lacksChoice) || confirm(ALERT.LOST_CHOICE)
  }

  private get lists() {
    return [this.districts, this.serviceUnits, this.troops]
  }

  private get warning() {
    if (Object.values(this.openBoxes).includes(true)) return ALERT.WARNING.OPEN_BOX
    // Tests the type, not the truth, because 0 percent is a valid entry.
    if (typeof this.remOrdPer !== 'number') return ALERT.WARNING.SWEEP
    if (!this.balanceCutOffDate) return ALERT.WARNING.CUT_OFF
    return this.sendEmail && !this.ACHWithdrawnDate ? ALERT.WARNING.WITHDRAWAL : undefined
  }

  /**
   * Read it only after mayDownload and warning have passed: they vouch for the values marked with
   * "!". Without sendEmail, a date or comment that is still filled in isn't sent.
   */
  private get request(): ACHDownloadRequest {
    return {
      district_ids: this.districts.chosen,
      serviceunit_ids: this.serviceUnits.chosen,
      troop_ids: this.troops.chosen,
      council_proceeds: this.councilProceeds!,
      remaining_orders_percent: this.remOrdPer!,
      bill_cut_off_date: fromDay(this.balanceCutOffDate!).toISOString(),
      is_send_email: this.sendEmail,
      ...(this.sendEmail && { ach_withdrawn_date: fromDay(this.ACHWithdrawnDate!).toISOString(), email_comments: this.comments }),
    }
  }
}
