/*
 * Drives the editor of one proceed plan, a new one when the parameters carry no id. `init` starts
 * the choice lists and reads a stored plan, whose metric and rows are edited in `table` while its
 * other fields stay in `proceedPlan`. `onSave` joins both again through `body`, then creates or
 * updates. A plan that newly becomes the default may first need a default main plan. After a save
 * the editor is opened again by the plan's id.
 */
import { state } from '@/app/state'
import { toast, toastIfNotAlready } from '@/platform/messages'
import { toItems } from '@/services/requests/dataService'
import { LoadedList } from '@/services/requests/LoadedList'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { choosePlan } from '../choosePlan'
import { rowListName } from '../planColumns'
import { editorParams } from '../planForm/editorParams'
import { INCOMPLETE } from '../planForm/editorQuestions'
import { PlanForm } from '../planForm/PlanForm'
import { addMainPlan } from '../planNavigation'
import { mainPlansOf, type ProceedPlan } from '../proceedPlan'
import { createEditProceedPlanService } from './createEditProceedPlanService'
import { ProceedTable } from './ProceedTable'

const SAVED = 'You have successfully saved your Proceed Plan'

export class CreateEditProceedPlanController {
  private readonly params = editorParams('proceedPlanPage')
  readonly form = new PlanForm()
  readonly table = new ProceedTable()
  proceedPlan: ProceedPlan = {
    id: 0,
    name: '',
    type_id: String(this.params.typeId || enumHelper.PROCEED_PLAN_TYPE_TROOP),
    basis_id: '',
    recognition_type_id: '',
    is_default: Boolean(this.params.default),
    notes: '',
  }

  /** A default plan stays one here: another has to take its place. */
  isDefaultInitially = Boolean(this.params.default)

  readonly metrics = new LoadedList(() => this._service.getProceedPlanBasisTypes())
  readonly planTypes = new LoadedList(() => this._service.getPlanTypes())
  readonly recognitionTypes = new LoadedList(() => this._service.getRecognitionTypes())
  readonly troopLevels = new LoadedList(() => this._service.getTroopLevels())

  constructor(private readonly _service = createEditProceedPlanService) {}

  async init() {
    // Not waited for, so a slow list doesn't hold up the plan. `hasChoices` covers the radio
    // buttons that may be missing meanwhile.
    for (const lookup of this.lookups) void lookup.load()
    await this.form.reading.run(async () => this.isCreateProceedPlanMode || this.loadProceedPlan())
  }

  get lookups() {
    return [this.metrics, this.planTypes, this.recognitionTypes, this.troopLevels]
  }

  get isCreateProceedPlanMode() {
    return !this.params.id
  }

  get disableLevelRadio() {
    return Boolean(this.params.id || this.params.typeId)
  }

  get isTroopPlan() {
    return enumHelper.isProccedPlanTroopType(this.proceedPlan.type_id)
  }

  get planbasisList() {
    return toItems(this.metrics.entries).filter(({ code }) => this.allowsMetric(code))
  }

  /** A service unit has no troop level. A stored plan keeps whatever metric it has. */
  allowsMetric(code: unknown) {
    return this.isTroopPlan || !this.isCreateProceedPlanMode || !enumHelper.isProccedPlanLevelType(code)
  }

  /**
   * A main plan is added to a stored proceed plan, so a new one, with the id 0, doesn't offer it.
   */
  get showRecognitionPlanButton() {
    const { id, recognition_type_id } = this.proceedPlan
    return id > 0 && this.isTroopPlan && enumHelper.isProccedPlanWithRecognitionPlan(recognition_type_id)
  }

  async onSave() {
    this.form.invalidate()
    if (!this.form.valid || !this.hasChoices) return toast(INCOMPLETE)
    const body = this.body()
    if (this.isCreateProceedPlanMode) {
      const created = await this.form.save(() => this._service.createProceedPlan(body), { done: SAVED })
      // Opening the new id turns the editor from creating to updating, so the next save doesn't
      // create a second plan.
      return created && this.reopen(created.answer.id)
    }
    // Only the step from not default to default asks for a main plan. A plan that was the default
    // already, or has no main plans, takes the plain save below.
    const becomesDefault = body.is_default && !this.isDefaultInitially
    if (becomesDefault && mainPlansOf(this.proceedPlan).length) return this.saveWithDefaultMainPlan(body)
    if (await this.form.save(() => this._service.saveProceedPlan(body, body.id), { done: SAVED })) await this.reopen(body.id)
  }

  addRecognitionPlan() {
    return addMainPlan(this.proceedPlan, 'edit-proceed-plan')
  }

  toPreviousState() {
    return state.go(this.params.previousState)
  }

  private async loadProceedPlan() {
    const plan = await this._service.getProceedPlan(this.params.id)
    // Codes are kept as digits, as in the blank plan above, also when the answer has numbers.
    this.proceedPlan = { ...plan, type_id: String(plan.type_id), recognition_type_id: String(plan.recognition_type_id) }
    // A `default` from the parameters stays true even if the stored plan is not the default.
    this.isDefaultInitially ||= plan.is_default
    this.table.take(plan)
  }

  /** Radio buttons whose list has not come can't say that they are missing. */
  private get hasChoices() {
    return !this.isTroopPlan || Boolean(this.proceedPlan.recognition_type_id)
  }

  /**
   * The metric and rows come from `table`, as `proceedPlan` still has those that were loaded. The
   * rows go under the one list name that fits the metric: `level_items` for levels, `range_items`
   * for ranges. A service unit's plan is sent with the "no" recognition type, whatever was chosen
   * before.
   */
  private body(): ProceedPlan {
    const { id, name, type_id, is_default, recognition_type_id, notes } = this.proceedPlan
    return {
      id,
      name,
      type_id,
      is_default,
      recognition_type_id: this.isTroopPlan ? recognition_type_id : enumHelper.PROCEED_PLAN_RECOGNITION_TYPE_NO,
      basis_id: this.table.planbasis.code,
      notes,
      [rowListName(this.table.isLevelPlanBasis)]: this.table.rows,
    }
  }

  /** The default proceed plan needs a default main plan at all times. */
  private async saveWithDefaultMainPlan(body: ProceedPlan) {
    const mainPlan = await choosePlan({
      title: 'Please select your new default Main Recognition plan',
      text: 'Import Troop Data needs a default main plan at all times. '
        + 'Please select the main plan to choose as your new default plan.',
      label: 'Recognition plan',
      plans: mainPlansOf(this.proceedPlan),
    })
    // On Cancel nothing has been sent yet.
    if (!mainPlan) return
    // The plan goes first: if that fails, the default is left alone. A failure of the second
    // request is caught here, because the plan is stored by then and the editor should still open
    // it again. There is no `done` text, as each outcome has its own message.
    const saved = await this.form.save(async () => {
      await this._service.saveProceedPlan(body, body.id)
      await this._service.setRecognitionPlanDefault(mainPlan.id).then(
        () => toast(SAVED, 'success'),
        () => toastIfNotAlready('Your Proceed Plan was saved, but its default Main Recognition plan could not be set.'),
      )
    })
    if (saved) await this.reopen(body.id)
  }

  /**
   * After an update the route and id are the same as before, hence `reload`. `previousState` goes
   * along so that the way back is kept.
   */
  private reopen(id: number) {
    return state.go('edit-proceed-plan', { id, previousState: this.params.previousState }, { reload: true, replace: true })
  }
}
