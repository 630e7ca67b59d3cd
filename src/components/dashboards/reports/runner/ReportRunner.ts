/*
 * Carries one visit to a report from loading to the sent run. The form stays locked while the
 * criteria are built and the saved ones restored, and remains so if that fails. A run waits until
 * the drop-downs and the troop search are settled, then takes one of three ways: a confirmed post
 * when criteria are open, a queued request for a long report that nothing narrows, or a direct
 * post.
 */
import { alert, confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act, waitFor } from '@/services/requests/act'
import { waitsForChange } from '@/services/requests/unanswered'
import { isSessionLost } from '@/services/requests/http'
import { atServer } from '@/services/requests/serverAddress'
import { sessionService } from '@/services/session/sessionService'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { CriteriaForm, levels } from './CriteriaForm'
import { all } from './dropDowns'
import type { PostedField, RunnerService } from './runnerService'
import { readSavedCriteria, restorePageFilters } from './savedCriteria'

const title = 'Long Running Report'
const areYouSure = 'Are you sure you want to run this report without specifying additional criteria?'
const queued = 'Report successfully queued to process.\nPlease navigate to the "Submitted Jobs" screen to download the report'
  + ' after you receive an email that the process is complete.'
const mayBeQueued = 'No answer has come, so the report may have been queued. Please check "Submitted Jobs".'

const sayNotQueued = (reason?: string | null) =>
  alert('Error Queuing Report', `Error while queuing report for batch processing.\n${reason ?? ''}`)

const [pdf, plainData] = ['1', '4']
const exportsGroup = '8'

/** The council, the unit of measure, the search box, grouping, order, the balance's operator and the years compared. */
const neverNarrowing = ['17', 'txt17', '20', 'troopSearch', '23', '34', '45', '68']
/**
 * The value may be a text or a list. Both '' and [] have no length, and '-1' is [All]; the list
 * ['-1'] is not equal to that text and so counts as narrowing.
 */
export const narrows = ({ id, value }: PostedField) => !neverNarrowing.includes(id) && value.length > 0 && value !== all

/** One visit to a report: builds its form, and runs or queues it. */
export class ReportRunner {
  private readonly criteria: CriteriaForm
  private readonly userLevel: number
  /**
   * Set last in init, so run does nothing before that or after a failed build.
   */
  private isBuilt = false

  constructor(private readonly page: ServerPage, private readonly service: RunnerService, private readonly season: number) {
    // Without a number in the page this is NaN, for which lists with a level become read-only and
    // nothing is queued.
    this.userLevel = Number.parseInt(page.value('UserRoleLevel'), 10)
    this.criteria = new CriteriaForm(page, service, this.userLevel)
  }

  async init() {
    const { page } = this
    if (page.value('ReportGroupID') === exportsGroup) this.fixFormat(plainData)
    this.allowInput(false)
    const main = page.find<HTMLElement>('Main')
    main?.toggleAttribute('data-late', true)
    try {
      await this.fill().finally(() => main?.removeAttribute('data-late'))
    } catch (failure) {
      // No message once the page has been left or the session is lost.
      if (page.root.isConnected && !isSessionLost(failure)) {
        await alert('Report', 'The criteria of this report could not be loaded. Please press Reset to try again.')
      }
      return
    }
    this.allowInput(true)
    this.isBuilt = true
  }

  private async fill() {
    const { page, criteria } = this
    await criteria.build()
    const entityId = (await sessionService.getMeInfo()).role?.entity_id
    await restorePageFilters(page, criteria.cascade, readSavedCriteria(document.cookie, String(entityId)))
  }

  async run() {
    if (waitsForChange() || !this.isBuilt) return
    const { cascade, troopSearch } = this.criteria
    // The drop-downs settle first, since a troop search replaces the troops and filters again.
    // Without a search box the second part gives undefined, which is not false and lets the run go
    // on.
    const settle = async () => await cascade.settled() && await troopSearch?.settle() !== false
    const settled = await waitFor(settle)
    if (settled?.answer) await this.runOrQueue()
  }

  private allowInput(isAllowed: boolean) {
    this.page.find('btnViewReport')?.toggleAttribute('disabled', !isAllowed)
    this.page.find('Main')?.toggleAttribute('inert', !isAllowed)
  }

  private fixFormat(format: string) {
    this.page.find('ViewTypeLabel')?.parentElement?.parentElement?.toggleAttribute('hidden', true)
    const chooser = this.page.find('typeselected')
    if (chooser) chooser.value = format
  }

  private async runOrQueue() {
    const { criteria, page } = this
    const open = criteria.markOpenFields()
    if (open.length) {
      const text = `This report may take a long time to run without specifying ${open.join(', ')}. ${areYouSure}`
      if (await confirm({ title, text })) this.postForm('RequestReportUrl')
    } else if (this.mustBeQueued()) {
      await this.registerReportRunThroughBatch()
    } else {
      // Not awaited, and its failure dropped, so that counting neither delays nor stops the run.
      this.service.updateReportCount(page.value('ReportID')).catch(() => {})
      this.postForm('DisplayReportUrl')
    }
  }

  private mustBeQueued() {
    const seesAll = this.userLevel === levels.admin || this.userLevel === levels.council
    // The format counts as well: the same report is not queued when another format than '1' is
    // chosen.
    const isLong = Number(this.page.value('IsLongRunningReport')) === 1 && this.page.value('typeselected') === pdf
    return seesAll && isLong && !this.criteria.getPostedData().some(narrows)
  }

  /** The answer opens beside the app, which keeps the criteria for the next run. */
  private postForm(addressField: string) {
    const { form } = this.page
    const action = atServer(this.page.value(addressField))
    // A missing form, or an address that doesn't begin with http or https, stops here with a
    // message, before the form is touched or the run counted.
    if (!form || !/^https?:/i.test(action)) return toast()
    // A field named action or submit would hide the form's own member, so attributes are set here
    // and submit is taken from the prototype.
    for (const [name, value] of Object.entries({ action, method: 'post', target: '_blank' })) form.setAttribute(name, value)
    HTMLFormElement.prototype.submit.call(form)
    this.criteria.cascade.runs++
  }

  private async registerReportRunThroughBatch() {
    const { page } = this
    const text = `Due to the volume of data, the report will be queued for batch processing.\n${areYouSure}`
    const agrees = () => confirm({ title, text })
    // A season such as 2025 goes along when the page is an archived report's; otherwise none is
    // sent.
    const season = page.value('IsArchiveReport') && this.season > 0 ? this.season : undefined
    // Read once before the question, so that what is sent is what stood when the run was pressed.
    const fields = this.criteria.getPostedData()
    const send = () => this.service.requestReport(page.value('ReportID'), season, page.value('typeselected'), fields)
    const sent = await act(send, { agrees, text: 'Please wait ...', failed: () => sayNotQueued(), unanswered: mayBeQueued })
    if (!sent) return
    // An answer has come, yet without 'Success' it is told as a failure, with the server's message
    // if there is one.
    if (sent.answer?.Status !== 'Success') return sayNotQueued(sent.answer?.Message)
    this.criteria.cascade.runs++
    await alert('Report', queued)
  }
}
