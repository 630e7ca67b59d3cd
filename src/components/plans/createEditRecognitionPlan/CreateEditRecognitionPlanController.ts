/*
 * Drives the editor of one recognition plan, a new one when the parameters carry no id. `init`
 * reads the stored plan first and then the proceed plan that it belongs to, because each step
 * depends on what the one before has found. Rows, extras and metric are edited in `table`, the
 * other fields in `plan`, and `send` joins them into one body. Loading also settles what is
 * locked. After a save the editor is opened again by the id that `send` gives.
 */
import { state } from '@/app/state'
import { openModal } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { LoadedList } from '@/services/requests/LoadedList'
import { soon } from '@/services/requests/soon'
import { sessionService } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { labelOf } from '../choices'
import { rowListName } from '../planColumns'
import { editorParams } from '../planForm/editorParams'
import { INCOMPLETE, mayDeleteRow } from '../planForm/editorQuestions'
import { PlanForm } from '../planForm/PlanForm'
import { TROOP_EARLY_TAB } from '../planNavigation'
import { mainPlansOf, takesMainPlans, type ProceedPlan } from '../proceedPlan'
import type { RecognitionItem, RecognitionPlan, RecognitionPlanRow } from '../recognitionPlan'
import { createEditRecognitionPlanService } from './createEditRecognitionPlanService'
import ExtrasDialog from './ExtrasDialog.vue'
import { isSameItem } from './ItemPicker'
import RecognitionRowDialog from './RecognitionRowDialog.vue'
import { RecognitionTable } from './RecognitionTable'

const pickerDialog = { mustAnswer: true, closeicon: true, size: 'large' } as const

export class CreateEditRecognitionPlanController {
  private readonly params = editorParams('recognitionPlanPage')
  readonly form = new PlanForm()
  readonly table = new RecognitionTable()
  plan: RecognitionPlan = {
    id: 0,
    name: '',
    type_id: Number(this.params.planTypeId || enumHelper.RECOGNITION_PLAN_TYPE_EARLY),
    basis_id: '',
    is_default: false,
  }

  proceedPlan?: ProceedPlan = undefined
  /** What can't be taken back here. */
  readonly locked = { isDefault: false, earlyPermission: false, troopPermission: false }
  offersEarlyPermission = false

  readonly metrics = new LoadedList(() => this._service.getPlanBasisTypes(this.plan.type_id))
  readonly planTypes = new LoadedList(() => this._service.getPlanTypes(true))
  readonly troopLevels = new LoadedList(() => this._service.getTroopLevels())
  readonly catalogue = new LoadedList(() => this._service.getRecognitionItems())

  constructor(private readonly _service = createEditRecognitionPlanService, private readonly _session = sessionService) {}

  async init() {
    // Depends on nothing in the plan, so it can start at once.
    void this.troopLevels.load()
    await this.form.reading.run(async () => {
      if (!this.isNew) await this.loadPlan()
      // Has to follow `loadPlan`: the list is asked for by `plan.type_id`, which may differ from
      // the preset one in a stored plan.
      void this.metrics.load()
      void this.catalogue.load()
      // A stored plan may itself bring the proceed plan's id, so this too has to wait for
      // `loadPlan`.
      if (this.proceedPlanId) await this.loadProceedPlan()
      else if (this.isNew) void this.planTypes.load()
      // Comes last, as the preset looks at the main plans of the loaded proceed plan.
      if (this.isNew && this.isMain) this.presetMetric()
    })
  }

  get isNew() {
    return !this.params.id
  }

  get isMain() {
    return enumHelper.isRecognitionPlanTypeMain(this.plan.type_id)
  }

  get isOptOut() {
    return this.isMain && enumHelper.isProceedPlanRecognitionTypeOptOut(this.proceedPlan?.recognition_type_id)
  }

  get offersDefault() {
    return this.isMain && this.proceedPlan && takesMainPlans(this.proceedPlan)
  }

  get title() {
    // The plan's own type name comes first, then the label from the list. Until either is there
    // the title is "Recognition Plan". The proceed plan's recognition type, if it has one,
    // replaces all of these.
    const type = this.plan.type ?? labelOf(this.planTypes, this.plan.type_id) ?? 'Recognition'
    return this.proceedPlan?.recognition_type ?? `${type} Plan`
  }

  get subtitle() {
    return this.proceedPlan && `Proceed Plan: ${this.proceedPlan.name}`
  }

  get metricName() {
    return this.plan.basis ?? labelOf(this.metrics, this.table.metric.code)
  }

  get comesFromList() {
    return this.params.previousState === 'manage-plans'
  }

  async openRowDialog(row?: RecognitionPlanRow) {
    const { catalogue, troopLevels, table } = this
    // `rows` is the array from before the dialog, and is compared with `table.rows` afterwards. A
    // change to the rows therefore has to put a new array in place, as the filter on deletion
    // does; a push into the old one would go unnoticed.
    const { rows, isByLevel, scale } = table
    const props = { title: 'Recognition Items', rows, row, isByLevel, scale, catalogue, troopLevels }
    const saved = await openModal<RecognitionPlanRow>(RecognitionRowDialog, props, pickerDialog)
    // A second quick press gets the first one's answer.
    if (!saved || table.rows !== rows) return
    table.put(saved, row)
  }

  async onAddExtras() {
    const { catalogue, table } = this
    const { extras } = table
    const added = await openModal<RecognitionItem[]>(ExtrasDialog, { title: 'Extras', catalogue, extras }, pickerDialog)
    if (!added?.length) return
    // Built on the extras from before the dialog: if two quick presses get the same answer, the
    // second sets the same list again and adds nothing twice.
    table.extras = [...extras, ...added]
  }

  async onDeleteRecognitionItem(row: RecognitionPlanRow) {
    if (!await mayDeleteRow(!this.table.isByLevel)) return
    // Goes by the row itself and not its index, so a second answer for the same row takes no other
    // one.
    this.table.rows = this.table.rows.filter(other => other !== row)
  }

  async onExtraDelete(item: RecognitionItem) {
    // Extras have no ranges that a deletion could break, so they pass the same `false` as rows by
    // level.
    if (!await mayDeleteRow(false)) return
    this.table.extras = this.table.extras.filter(extra => !isSameItem(extra, item))
  }

  async onSave() {
    this.form.invalidate()
    // Comes before the general check, so that a fault in the ranges is named and not just called
    // incomplete.
    if (this.table.rangeWarning) return toast(this.table.rangeWarning, 'warning')
    if (!this.form.valid) return toast(INCOMPLETE)
    const saved = await this.form.save(() => this.send(), { done: 'You have successfully saved your Recognition Plan' })
    // `saved.answer` is the id from `send`, which a new plan's parameters don't have yet. It has
    // to stand after the spread to take the place of the old `id`.
    if (saved) await state.go('edit-recognition-plan', { ...this.params, id: saved.answer }, { reload: true, replace: true })
  }

  toPreviousState() {
    return state.go(this.params.previousState, { id: this.proceedPlanId, tab: this.tab })
  }

  toManagePlansPage() {
    return state.go('manage-plans', { tab: this.tab })
  }

  /**
   * Main plans name no tab; the others lead back to the one for troop and early plans.
   */
  private get tab() {
    return this.isMain ? undefined : TROOP_EARLY_TAB
  }

  private get proceedPlanId() {
    // The parameter wins over the stored plan's own value: with 5 and 7 this gives 5. With neither
    // it gives 0, which `init` takes as no proceed plan.
    return Number(this.params.proceedPlanId || this.plan.proceed_plan_id || 0)
  }

  private async loadPlan() {
    const plan = await this._service.getRecognitionPlan(this.params.id)
    this.table.take(plan)
    this.plan = plan
    this.locked.isDefault = plan.is_default
    // A permission is locked only when it has been given and orders already rest on it. Without
    // orders it can still be taken back.
    this.locked.earlyPermission = Boolean(plan.has_early_plan_orders && plan.allow_early_plan)
    this.locked.troopPermission = Boolean(plan.has_troop_plan_orders && plan.allow_troop_plan)
  }

  /** Only a plan under the default proceed plan can be the default, and the first one there has to. */
  private async loadProceedPlan() {
    const proceedPlan = await this._service.getProceedPlan(this.proceedPlanId)
    // Under a default proceed plan without main plans, this one becomes the default and is locked
    // so. Under one that is not the default, `is_default` stays as it was, but is locked as well.
    const isMandatory = proceedPlan.is_default && !mainPlansOf(proceedPlan).length
    this.proceedPlan = proceedPlan
    // `||=` keeps a true that `loadPlan` has set before.
    this.plan.is_default ||= isMandatory
    this.locked.isDefault ||= isMandatory || !proceedPlan.is_default
    // `isOptOut` looks at `proceedPlan`, so it can be asked only after the assignment above.
    if (this.isOptOut) await soon(this.checkEarlyPermission())
  }

  private async checkEarlyPermission() {
    // If the preferences can't be read, the permission is just not offered, and the plan still
    // opens.
    const preferences = await this._session.getCouncilPreferences().catch(() => undefined)
    this.offersEarlyPermission = Boolean(preferences?.allowsEarlyRecognitionPlan)
  }

  /** The main plans of one proceed plan share their metric. */
  private presetMetric() {
    const [first] = mainPlansOf(this.proceedPlan)
    // The first main plan sets the metric for its siblings. Without one, or if it has none, total
    // packages sold is preset.
    this.table.setMetric(first?.basis_id || enumHelper.RECOGNITION_PLAN_BASIS_TOTAL_PACKAGES_SOLD)
    // Undefined without a first main plan; `metricName` then takes the label from the list.
    this.plan.basis = first?.basis
  }

  /** Gives the id of the stored plan. */
  private async send() {
    const { id, name, type_id, is_default, allow_early_plan, allow_troop_plan } = this.plan
    const { metric, isByLevel, rows, extras } = this.table
    // Metric, rows and extras come from `table`, as `plan` may still have the loaded ones. The
    // rows go under the list name that fits the metric.
    const body: RecognitionPlan = {
      id,
      proceed_plan_id: this.proceedPlanId,
      name,
      type_id,
      is_default,
      basis_id: metric.code,
      allow_early_plan,
      allow_troop_plan,
      [rowListName(isByLevel)]: rows,
      extra_items: extras,
    }
    // A new plan gets its id from the answer, a stored one keeps its own.
    if (this.isNew) return (await this._service.newRecognitionPlan(body)).id
    await this._service.saveRecognitionPlan(body, id)
    return id
  }
}
