/*
 * Runs the screen that lists a council's proceed plans, with the main plans under them, and its
 * troop and early plans. Each of the two kinds has its own loaded list. Buttons that create or
 * edit lead to the editors, after a check whether one more plan is allowed where there is a limit.
 * Switching and deleting go through one private method, which asks, prepares the requests, sends
 * them and loads the list again. A recognition plan may stand in either list, so its place is
 * looked up first.
 */
import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { openOutside } from '@/platform/outside'
import { showFromTop } from '@/platform/page'
import { act, waitFor } from '@/services/requests/act'
import type { ActOptions } from '@/services/requests/action'
import { Loaded } from '@/services/requests/Loaded'
import { LoadedList } from '@/services/requests/LoadedList'
import { soon } from '@/services/requests/soon'
import { sessionService } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import { forgetEditorParams } from '../planForm/editorParams'
import type { Agrees, Hide } from '../planGrids/gridQuestions'
import { addMainPlan, PROCEED_MAIN_TAB } from '../planNavigation'
import { mainPlansOf, type ProceedPlan } from '../proceedPlan'
import type { RecognitionPlan } from '../recognitionPlan'
import { manageProceedRecognitionPlanService } from './manageProceedRecognitionPlanService'
import * as changes from './planChanges'
import { mayAddEarlyPlan, newProceedPlanParams } from './planRules'
import { RecognitionPlanInsert } from './RecognitionPlanInsert'
import strings from './strings'

const { RECOGNITION_PLAN_TYPE_EARLY: EARLY, RECOGNITION_PLAN_TYPE_TROOP: TROOP } = enumHelper
const { ACTIVATE, CREATE, DEACTIVATE, DELETE } = i18n.getResource(strings).ALERT

export class ManageProceedRecognitionPlanController {
  readonly proceedMainPlans = new LoadedList(() => this._service.getProceedPlans())
  /**
   * Both types share one list, so the check for another early plan gets the troop plans as well.
   */
  readonly troopEarlyPlans = new LoadedList(() => this._service.getRecognitionPlansByPlanTypes([EARLY, TROOP]))
  readonly me = new Loaded(() => this._session.getMeInfo())
  readonly preferences = new Loaded(() => this._session.getCouncilPreferences())
  readonly insert = new RecognitionPlanInsert()
  paginatedProceedMainPlans: ProceedPlan[] = []
  currentPageIndex = 0
  /**
   * An empty tab in the address also falls back to the main tab.
   */
  currentTab = String(state.params.tab || PROCEED_MAIN_TAB)

  constructor(private readonly _service = manageProceedRecognitionPlanService, private readonly _session = sessionService) {}

  init() {
    // None of the loads is awaited, so the parts fill in as they arrive; only the main plans are
    // loaded under waitFor.
    void waitFor(() => this.proceedMainPlans.load())
    void this.troopEarlyPlans.load()
    void this.insert.load()
    void this.me.load()
    void this.preferences.load()
  }

  get councilId() {
    // Undefined until the user's details have loaded, or when they name no role.
    return this.me.value?.role?.council_id
  }

  onPage(plans: ProceedPlan[], index: number) {
    // The same page with new plans leaves the scroll position alone.
    if (index !== this.currentPageIndex) showFromTop()
    this.currentPageIndex = index
    this.paginatedProceedMainPlans = plans
  }

  onExport() {
    openOutside(this._service.exportAddress())
  }

  // --- To the editors

  onCreateProceedMainPlan() {
    // No parameters means that no further proceed plan may be made.
    const params = newProceedPlanParams(this.proceedMainPlans.entries)
    if (!params) return toast(CREATE.MAXIMUM_PROCEED, 'warning')
    forgetEditorParams('proceedPlanPage')
    return state.go('create-proceed-plan', params)
  }

  onEditProceed(plan: ProceedPlan) {
    return changes.editProceedPlan(plan)
  }

  onAddRecognition(plan: ProceedPlan) {
    return addMainPlan(plan, 'manage-plans')
  }

  onCreateTroopPlan() {
    return this.onEditRecognition({ type_id: TROOP })
  }

  onCreateEarlyPlan() {
    // The check goes by the loaded entries, so it knows only of plans that have arrived.
    if (!mayAddEarlyPlan(this.troopEarlyPlans.entries)) return toast(CREATE.MAXIMUM_EARLY_RECOGNITION_PLAN, 'warning')
    return this.onEditRecognition({ type_id: EARLY })
  }

  /** Without an id the editor makes a new plan. */
  onEditRecognition({ id, type_id }: Partial<RecognitionPlan>) {
    // Done before leaving, so that the editor goes by the plan given here and not by parameters
    // kept from an earlier visit.
    forgetEditorParams('recognitionPlanPage')
    return state.go('edit-recognition-plan', { id, planTypeId: type_id })
  }

  // --- Changes

  onToggleActiveProceed(plan: ProceedPlan, active: boolean, agrees: Agrees) {
    const list = this.proceedMainPlans
    const { SUCCESS: done, ERROR: failed } = active ? ACTIVATE : DEACTIVATE
    // Built as a function because the steps are worked out only once the user has agreed.
    const prepare = () => (active ? changes.activateProceedPlan(plan) : changes.deactivateProceedPlan(plan, list.entries))
    return this.change(list, prepare, { agrees, done, failed })
  }

  onDeleteProceed(plan: ProceedPlan, agrees: Agrees) {
    const list = this.proceedMainPlans
    const prepare = () => changes.deleteProceedPlan(plan, list.entries)
    // Here the list's own deleteEntry is given the sending, together with the id of the entry that
    // goes.
    return this.change(list, prepare, { agrees, done: DELETE.SUCCESS }, send => list.deleteEntry(plan.id, send))
  }

  onToggleActiveRecognition(plan: RecognitionPlan, active: boolean, agrees: Agrees) {
    const { under, list } = this.placeOf(plan)
    const { RECOGNITION_SUCCESS: done, RECOGNITION_ERROR: failed } = active ? ACTIVATE : DEACTIVATE
    return this.change(list, () => changes.switchRecognitionPlan(plan, active, under), { agrees, done, failed })
  }

  onDeleteRecognition(plan: RecognitionPlan, agrees: Agrees, hide: Hide) {
    const { under, list } = this.placeOf(plan)
    // A troop or early plan stands under no proceed plan, so done is undefined for it and no
    // success text is passed on.
    const texts = { done: under && DELETE.RECOGNITION_SUCCESS, failed: DELETE.RECOGNITION_ERROR }
    return this.change(list, () => changes.deleteRecognitionPlan(plan, under), { agrees, ...texts }, hide)
  }

  /** A main plan stands under its proceed plan. */
  private placeOf({ id }: RecognitionPlan) {
    // Found by id among the main plans of each proceed plan; a plan found nowhere there counts as
    // a troop or early plan.
    const under = this.proceedMainPlans.entries.find(plan => mainPlansOf(plan).some(main => main.id === id))
    return { under, list: under ? this.proceedMainPlans : this.troopEarlyPlans }
  }

  /**
   * The common path of the changes. The user is asked, prepare turns the change into a list of
   * steps, and hide wraps their sending, so a caller can tie it to the entry's disappearance.
   * Without a hide the steps are simply sent.
   */
  private change(list: LoadedList<unknown>, prepare: () => Promise<changes.Steps>, options: ActOptions, hide: Hide = send => send()) {
    let steps: changes.Steps
    // The order matters: prepare runs only after a yes, and if it yields nothing the change counts
    // as not agreed to. The steps are set here, so this must have run before the sending below
    // reads them.
    const agrees = async () => await options.agrees!() && !!(steps = await prepare())
    return act(() => hide(async () => {
      try {
        // One after the other, since a later step may rest on an earlier one. The first that fails
        // skips the rest, and its error still reaches act after the list is loaded again.
        for (const step of steps!) await step()
      } finally {
        // Also a chain that breaks off may have changed something.
        await soon(list.load())
      }
    }), { ...options, agrees })
  }
}
