import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { openOutside } from '@/platform/outside'
import { showFromTop } from '@/platform/page'
import { act, waitFor, waitsForChange } from '@/services/requests/act'
import { Loaded } from '@/services/requests/Loaded'
import { LoadedList } from '@/services/requests/LoadedList'
import { soon } from '@/services/requests/soon'
import { sessionService } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import { forgetEditorParams } from '../planForm/editorParams'
import { addMainPlan, PROCEED_MAIN_TAB } from '../planNavigation'
import type { ProceedPlan } from '../proceedPlan'
import type { RecognitionPlan } from '../recognitionPlan'
import { manageProceedRecognitionPlanService } from './manageProceedRecognitionPlanService'
import * as changes from './planChanges'
import { mayAddEarlyPlan, newProceedPlanParams } from './planRules'
import { RecognitionPlanInsert } from './RecognitionPlanInsert'
import strings from './strings'

const { RECOGNITION_PLAN_TYPE_EARLY: EARLY, RECOGNITION_PLAN_TYPE_TROOP: TROOP } = enumHelper
const { CREATE } = i18n.getResource(strings).ALERT

export class ManageProceedRecognitionPlanController {
  readonly proceedMainPlans = new LoadedList(() => this._service.getProceedPlans())
  readonly troopEarlyPlans = new LoadedList(() => this._service.getRecognitionPlansByPlanTypes([EARLY, TROOP]))
  readonly me = new Loaded(() => this._session.getMeInfo())
  readonly preferences = new Loaded(() => this._session.getCouncilPreferences())
  readonly insert = new RecognitionPlanInsert()
  paginatedProceedMainPlans: ProceedPlan[] = []
  currentPageIndex = 0
  currentTab = String(state.params.tab || PROCEED_MAIN_TAB)

  constructor(private readonly _service = manageProceedRecognitionPlanService, private readonly _session = sessionService) {}

  init() {
    void waitFor(() => this.proceedMainPlans.load())
    void this.troopEarlyPlans.load()
    void this.insert.load()
    void this.me.load()
    void this.preferences.load()
  }

  get councilId() {
    return this.me.value?.role?.council_id
  }

  onPage(plans: ProceedPlan[], index: number) {
    if (index !== this.currentPageIndex) showFromTop()
    this.currentPageIndex = index
    this.paginatedProceedMainPlans = plans
  }

  onExport() {
    openOutside(this._service.exportAddress())
  }

  // --- To the editors

  onCreateProceedMainPlan() {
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
    if (!mayAddEarlyPlan(this.troopEarlyPlans.entries)) return toast(CREATE.MAXIMUM_EARLY_RECOGNITION_PLAN, 'warning')
    return this.onEditRecognition({ type_id: EARLY })
  }

  /** Without an id the editor makes a new plan. */
  onEditRecognition({ id, type_id }: Partial<RecognitionPlan>) {
    forgetEditorParams('recognitionPlanPage')
    return state.go('edit-recognition-plan', { id, planTypeId: type_id })
  }

  // --- Changes

  /** The box shows the new state already. It goes back: what the server holds comes with the reloaded list. */
  async onToggleActiveProceed(plan: ProceedPlan, active: boolean) {
    await this.change(this.proceedMainPlans, () => (active
      ? changes.activateProceedPlan(plan)
      : changes.deactivateProceedPlan(plan, this.proceedMainPlans.entries)))
    plan.is_active = !active
  }

  onDeleteProceed(plan: ProceedPlan) {
    return this.change(this.proceedMainPlans, () => changes.deleteProceedPlan(plan, this.proceedMainPlans.entries))
  }

  onToggleActiveRecognition(plan: RecognitionPlan, active: boolean, under?: ProceedPlan) {
    return this.change(this.listOf(under), () => changes.switchRecognitionPlan(plan, active, under))
  }

  onDeleteRecognition(plan: RecognitionPlan, under?: ProceedPlan) {
    return this.change(this.listOf(under), () => changes.deleteRecognitionPlan(plan, under))
  }

  private listOf(proceedPlan?: ProceedPlan) {
    return proceedPlan ? this.proceedMainPlans : this.troopEarlyPlans
  }

  private async change(list: LoadedList<unknown>, prepare: () => changes.Decision) {
    if (waitsForChange()) return
    const chain = await prepare()
    if (chain) await this.send(chain, list)
  }

  /** Also a chain that breaks off may have changed something, so the list is always read again. */
  private send({ steps, done, failed }: changes.Chain, list: LoadedList<unknown>) {
    return act(async () => {
      try {
        for (const step of steps) await step()
      } finally {
        await soon(list.load())
      }
    }, { done, failed })
  }
}
