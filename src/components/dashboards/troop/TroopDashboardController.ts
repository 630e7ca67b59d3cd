/*
 * Holds the data and the actions of a troop's dashboard. Each section loads by its own service
 * call: init starts them all except the plan, which waits until the manage page is opened, and the
 * refresh can load the same sections again later. The goal's fields can be edited while their
 * section reloads, so a typed and a saved text are compared before an answer may replace what
 * stands there. Changes are sent through act, and only a successful one fetches its section again.
 * Whoever calls init has to call destroy too, which stops the refresh.
 */
import { reactive } from 'vue'
import { state } from '@/app/state'
import { sendEntry } from '@/forms/sendLine'
import type { Measurement } from '@/filters/quantities'
import { toast } from '@/platform/messages'
import { openOutside } from '@/platform/outside'
import { act } from '@/services/requests/act'
import { sessionService } from '@/services/session/sessionService'
import { TimeZone } from '@/services/session/TimeZone'
import { recognitionPlanDocument } from '@/widgets/dashboard/dashboardService'
import { Loaded } from '@/services/requests/Loaded'
import { Refresh } from '@/widgets/dashboard/Refresh'
import { downloadAddress } from '@/widgets/files/velFileUploaderService'
import { planCards } from './manage/planCards'
import { troopDashboardService as service } from './troopDashboardService'

/** The home of a troop's volunteer. One load serves both of its pages. */
export class TroopDashboardController {
  /**
   * The sales grids watch this and write their counts anew when it changes.
   */
  unit: Measurement = 'package'
  /** What stands in the fields. */
  readonly typed = reactive({ goal: '', description: '' })
  /**
   * Cleared separately from the goal's fields: it is handed to sendEntry together with its empty
   * state.
   */
  readonly message = reactive({ subject: '', message: '' })
  /** What the goal's two fields hold while nothing in them is unsaved. */
  private readonly saved = { goal: '', description: '' }

  readonly timeZone = new TimeZone()
  readonly products = new Loaded(() => sessionService.getCookiesAsArray())
  readonly financials = new Loaded(service.getOrganizationFinancials)
  readonly participation = new Loaded(service.getOrganizationParticipation)
  readonly summary = new Loaded(service.getSaleSummary)
  readonly byCookie = new Loaded(service.getTroopCookieSold)
  readonly byChannel = new Loaded(service.getTroopChannelSold)
  readonly owedByGirls = new Loaded(service.getTroopFinancialSummary)
  readonly girls = new Loaded(service.getTroopGirlsList)
  readonly profile = new Loaded(service.getMyProfile)
  readonly troopMessages = new Loaded(service.getTroopMessages)
  readonly messages = new Loaded(service.getNonTroopVolunteerMessages)
  readonly tasks = new Loaded(service.getTasks)
  readonly actions = new Loaded(service.getTroopActionInformation)
  readonly documents = new Loaded(() => service.getDocumentsInfo(recognitionPlanDocument))
  /**
   * The cards are made as part of loading, so the section's value is ready to show.
   */
  readonly plan = new Loaded(async () => planCards(await service.getRecognitionPlan()))
  /**
   * Runs with each answer. A missing goal becomes an empty text, because the comparison in
   * fillUnlessEdited is between texts.
   */
  readonly goal = new Loaded(service.getTroopGoals, ({ goal, description }) => {
    this.fillUnlessEdited('goal', String(goal ?? ''))
    this.fillUnlessEdited('description', description ?? '')
  })

  readonly refresh = new Refresh({ reload: () => this.loadDashboard(), staysOffered: true })

  /**
   * Neither call is waited for, so the sections start loading without the refresh being ready.
   */
  init() {
    void this.refresh.load()
    this.loadDashboard()
  }

  destroy() {
    this.refresh.stop()
  }

  /** Updating one field fetches both again, which must not take away what is being typed in the other. */
  private fillUnlessEdited(field: 'goal' | 'description', text: string) {
    // The comparison has to come before the saved text moves on. If '50' was saved and '50' stands
    // there, the field is untouched and takes the new text; if '60' stands there, it is kept.
    // Saving first would compare with the new answer and take an untouched field for an edited
    // one.
    if (this.typed[field] === this.saved[field]) this.typed[field] = text
    this.saved[field] = text
  }

  private loadDashboard() {
    const sections = [
      this.financials, this.participation, this.byCookie, this.products, this.summary, this.byChannel, this.owedByGirls,
      this.goal, this.girls, this.profile, this.troopMessages, this.messages, this.tasks, this.actions, this.documents,
    ]
    // The sections load side by side, so a slow one doesn't hold up the others.
    for (const section of sections) void section.load()
  }

  /** Where the council's recognition plan can be downloaded, if it has one. */
  get planAddress() {
    // Only the first document counts. No answer yet or an empty list gives undefined, as does an
    // empty docguid, while an id of 0 is accepted.
    const { id, docguid } = this.documents.value?.[0] ?? {}
    return id != null && docguid ? downloadAddress(docguid) : undefined
  }

  toManageMyTroop() {
    // Fetched on every visit, without holding up the change of page.
    void this.plan.load()
    return state.go('troop-dashboard.manage-troop')
  }

  toDashboard() {
    return state.go('troop-dashboard.troop')
  }

  toGirlProfile(id?: number | null) {
    return state.go('girl-profile', { girlId: id })
  }

  toTroopEditProfile() {
    return state.go('edit-user', { originState: 'troop-dashboard.troop', originStateParams: state.params })
  }

  /** Follows an action item's link. Whatever is neither a page of the web nor a content page stays inside the app. */
  navigateTo(link?: string | null) {
    if (!link) return
    // The order of the cases matters. A link to the present page would change nothing as a hash,
    // so it reloads. Web addresses come before 'cms', so one that contains these letters still
    // opens outside. For the rest a leading "#" or "/#" is cut off: "#/tasks" and "/#/tasks" both
    // lead to "/tasks".
    if (window.location.href.endsWith(link)) void state.reload()
    else if (/^\s*https?:\/\//i.test(link)) openOutside(link)
    else if (link.includes('cms')) void state.go('cms', { cmsUrl: link })
    else window.location.hash = link.replace(/^\/?#/, '')
  }

  async onUpdateTroopGoalClicked() {
    const text = this.typed.goal.trim()
    // Tested as text, since Number('') would be 0 and pass for a goal. '+25' and '007' are
    // accepted and sent as 25 and 7; a minus sign, a decimal point or an empty field is refused.
    if (!/^\+?\d+$/.test(text)) return toast('Goal must be a number and cannot be negative.')
    await this.updateGoal('goal', () => service.patchTroopGoal({ goal: Number(text) }), 'Goal has been updated.')
  }

  async onUpdateTroopGoalDescriptionClicked() {
    // Unlike the goal, the description is sent untrimmed and may be empty.
    const send = () => service.patchTroopGoalDescription({ description: this.typed.description })
    await this.updateGoal('description', send, 'Goal description has been updated.')
  }

  private async updateGoal(field: 'goal' | 'description', send: () => Promise<unknown>, done: string) {
    // Noted before the request, because the user may type on while it runs. Once this is the saved
    // text, a field left alone counts as unedited and takes the server's form, ' 50 ' becoming
    // '50', while one that was typed in meanwhile keeps its text.
    const sent = this.typed[field]
    // After a failure the saved text stays as it was, so the field still counts as edited and no
    // reload replaces it.
    if (!await act(send, { done })) return
    this.saved[field] = sent
    await this.goal.load()
  }

  async onSubmitTroopMessage() {
    // The boolean tells sendEntry whether the message went out. The list of messages is fetched
    // again only then, and sending doesn't wait for it.
    await sendEntry(this.message, { subject: '', message: '' }, async (message) => {
      const send = () => service.postTroopMessage(message)
      const sent = await act(send, { done: 'Troop message has been sent.', holdsNothing: true })
      if (sent) void this.troopMessages.load()
      return !!sent
    })
  }
}
