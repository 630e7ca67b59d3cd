/*
 * Runs the older editor of a single recognition plan, from reading it, or starting a blank one, to
 * saving it. The plan's basis decides which of its two row lists is worked on, and the rows, the
 * errors and the dialogs all follow that choice. Adding and editing open a dialog that answers
 * with a new row or with nothing, and the answer is then put into the list. The errors are worked
 * out anew at each reading and go to the form together with the save.
 */
import { PerChoice } from '@/forms/PerChoice'
import { confirm } from '@/platform/dialogs'
import { LoadedList } from '@/services/requests/LoadedList'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { assignToAll, asText, linesThatApply, OlderForm } from '../olderScreens/olderForm'
import { rowListName } from '../planColumns'
import { brokenRanges, byLow, FIRST_LOW, followsWithinStep, lowAboveAll, WHOLE } from '../ranges'
import { fitsOlderForm, isExtraRow, recognitionItemsToString, type OlderRecognitionPlan, type OlderRow } from './olderRecognitionPlan'
import RecognitionPlanItemRow from './RecognitionPlanItemRow.vue'
import { recognitionPlanService } from './recognitionPlanService'

/** Of a proposed range, beyond its minimum. */
const RANGE_SPAN = 49

/**
 * The server may write the level as a number while the dialog gives text, so 3 and '3' have to
 * count as the same level.
 */
const levelOf = (row: OlderRow) => Number(row.troop_level_id)
/** Within a step, not exactly one: the current editor stores averages in hundredths. */
const isChain = (rows: OlderRow[]) =>
  !rows.length || (rows[0]!.low === FIRST_LOW && !brokenRanges(rows, WHOLE, followsWithinStep).length)
/**
 * The given fields come last, so that the -1 of extra items wins over the 0 of an unstored row.
 */
const newRow = (fields: Partial<OlderRow>): OlderRow => ({ id: 0, select_items_operator: true, items_list: [], ...fields })

export class RecognitionPlanItemController {
  readonly form = new OlderForm('recognitionplans')
  data = recognitionPlanService.create()
  private readonly basisOf = new PerChoice<OlderRecognitionPlan['basis_id']>(undefined)

  readonly types = new LoadedList(() => this._service.getPlanTypes(this.isStored))
  /**
   * The type is read when the list loads, so it has to be set before that.
   */
  readonly basis = new LoadedList(() => this._service.getPlanBasisTypes(this.data.type_id))

  constructor(private readonly _service = recognitionPlanService) {}

  async init() {
    void this.types.load()
    await this.form.reading.run(async () => {
      if (!this.isStored) return
      const plan = await this._service.get(this.form.planId)
      // The ids become text because the choices are compared with them by strict equality.
      this.data = { ...plan, type_id: asText(plan.type_id), basis_id: asText(plan.basis_id) }
      // This waits for the plan, as the request carries its type. A new plan asks for no basis
      // until a type is chosen.
      void this.basis.load()
    })
  }

  get isStored() {
    return this.form.planId > 0
  }

  /**
   * A single row without an operator is enough to make this false.
   */
  get isEditable() {
    return fitsOlderForm(this.data)
  }

  get isRecognitionPlanLevelType() {
    return this._service.isPlanLevelType(this.data.basis_id)
  }

  get isMainRecognitionPlan() {
    return this._service.isMainRecognitionPlan(this.data.type_id)
  }

  get mayAssign() {
    return this.data.is_active && !enumHelper.isRecognitionPlanTypeEarly(this.data.type_id)
  }

  /**
   * This is the plan's own array, not a copy: what is pushed, spliced or sorted here changes what
   * will be saved.
   */
  get rows() {
    return this.data[rowListName(this.isRecognitionPlanLevelType)]
  }

  get errors() {
    const { name, type_id, basis_id } = this.data
    const isByLevel = this.isRecognitionPlanLevelType
    // The filter makes a new array, so sorting it leaves the plan's order alone while errors are
    // read. Extra items have no bounds and would break the chain. A sole range of 2 to 50 fails,
    // since the first one must begin at FIRST_LOW.
    const rows = this.rows.filter(row => !isExtraRow(row)).sort(byLow)
    return linesThatApply({
      'Recognition Plan Name is required.': !name,
      'Recognition Plan Type is required.': !type_id,
      'Recognition Plan Basis is required.': !basis_id,
      'Recognition Plan cannot have gaps/overlaps between ranges.': !isByLevel && !isChain(rows),
      'Recognition Plan cannot have duplicate troop levels.': isByLevel && new Set(rows.map(levelOf)).size < rows.length,
    })
  }

  /** The basis comes back if the new type has it too, or had it before. */
  async onRecognitionPlanChanged() {
    const { type_id, basis_id } = this.data
    // The present basis is handed over before it is cleared below, or there would be nothing to
    // bring back.
    const held = this.basisOf.turnTo(type_id, basis_id) ?? basis_id
    // Without a basis during the wait, a save pressed at once is refused instead of sending one
    // that the new type may not have.
    this.data.basis_id = undefined
    this.basis.forget()
    await this.basis.load()
    // A basis chosen while the list was loading is kept, as only a missing one is filled in.
    if (this.basis.entries.some(({ value }) => value === held)) this.data.basis_id ??= held
  }

  async addRow() {
    // Rounded down because the dialog takes whole numbers only. A plan without ranges gets 1 to
    // 50, that is 1 + 49.
    const low = Math.floor(lowAboveAll(this.data.range_items, WHOLE))
    const row = await this.openRow(newRow(this.isRecognitionPlanLevelType ? {} : { low, high: low + RANGE_SPAN }))
    if (row) this.rows.push(row)
  }

  async addExtraItems() {
    const row = await this.openRow(newRow({ id: -1 }))
    if (row) this.rows.unshift(row)
  }

  async editRow(row: OlderRow) {
    const changed = await this.openRow(row)
    // The row is found by identity, so callers must pass the very object from the list.
    if (changed) this.rows.splice(this.rows.indexOf(row), 1, changed)
  }

  async deleteRow(row: OlderRow) {
    const isByLevel = this.isRecognitionPlanLevelType
    const range = isExtraRow(row) ? 'the extra items?' : `the item list for range: ${row.low} - ${row.high}?`
    const agreed = await confirm({
      title: isByLevel ? 'Delete Plan Level Item' : 'Delete Plan Range Item',
      text: `Are you sure you want to delete ${isByLevel ? `the items for the level: ${row.troop_level} ?` : range}`,
    })
    if (agreed) this.data[rowListName(isByLevel)] = this.rows.filter(other => other !== row)
  }

  /**
   * The rows are sorted in place, so the screen shows the new order even when errors stop the
   * save. Levels are compared as numbers, which puts 9 before '10'.
   */
  submit() {
    const isByLevel = this.isRecognitionPlanLevelType
    this.rows.sort(isByLevel ? (a, b) => levelOf(a) - levelOf(b) : byLow)
    // The server has the pictures already.
    for (const item of this.rows.filter(row => !isExtraRow(row)).flatMap(row => row.items_list)) item.image = null
    return this.form.submit(this.errors, () => this._service.save(this.data))
  }

  assignToAllTroops() {
    const { id, name } = this.data
    const text = `Are you sure you want to assign the Recognition Plan '${name}' to all troops?`
    return assignToAll('Assign Plan To All Troops', text, () => this._service.assignRecognitionPlanToAllTroops(id))
  }

  /**
   * Gives the changed row, or nothing when the dialog gives none. The text of the items is made
   * anew, since the row still carries the old one and the list prefers a text that is there.
   */
  private async openRow(data: OlderRow) {
    const isByLevel = this.isRecognitionPlanLevelType
    const rowTitle = `${data.id ? 'Update' : 'Add'} Plan ${isByLevel ? 'Level' : 'Range'}`
    const props = { title: isExtraRow(data) ? 'Extra Items' : rowTitle, data, isByLevel }
    const row = await this.form.editRow(RecognitionPlanItemRow, props, 'medium')
    return row && { ...row, items: recognitionItemsToString(row) }
  }
}
