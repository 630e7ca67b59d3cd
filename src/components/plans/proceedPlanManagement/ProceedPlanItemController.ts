/*
 * Edits one proceed plan, new or stored, and sends it. `init` fills `data`; the basis chosen there
 * decides through `isByLevel` which of the two lists `rows` stands for, and the columns, checks,
 * dialogs and questions follow that choice. Rows are added, replaced or removed once a dialog or
 * question has been answered. `submit` sorts them, then hands the errors and the request to the
 * form.
 */
import { confirm } from '@/platform/dialogs'
import { LoadedList } from '@/services/requests/LoadedList'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { assignToAll, asText, linesThatApply, OlderForm } from '../olderScreens/olderForm'
import { proceedRowColumns, rowListName } from '../planColumns'
import type { ProceedPlanRow } from '../proceedPlan'
import { brokenRanges, byLow, followsWithinStep, lowAboveAll, proceedScale } from '../ranges'
import ProceedPlanItemRow from './ProceedPlanItemRow.vue'
import { proceedPlanService, type OlderProceedPlan } from './proceedPlanService'

const cookieTypeOf = (row: ProceedPlanRow) => Number(row.cookie_type_id)
const levelOf = (row: ProceedPlanRow) => Number(row.troop_level_id)

export class ProceedPlanItemController {
  readonly form = new OlderForm('proceedplans')
  data: OlderProceedPlan = { id: -1, range_items: [], level_items: [], is_default: false }

  readonly types = new LoadedList(() => this._service.getPlanTypes())
  readonly bases = new LoadedList(() => this._service.getProceedPlanBasisTypes())
  readonly recognitionTypes = new LoadedList(() => this._service.getRecognitionTypes())

  constructor(private readonly _service = proceedPlanService) {}

  async init() {
    // Not awaited: the plan is read without waiting for the lists of choices.
    for (const lookup of this.lookups) void lookup.load()
    await this.form.reading.run(async () => {
      this.data = this.isStored ? await this.storedPlan() : await this._service.newProceedPlan()
    })
  }

  get lookups() {
    return [this.types, this.bases, this.recognitionTypes]
  }

  get isStored() {
    return this.form.planId > 0
  }

  get isByLevel() {
    return this._service.isRewardPlanLevelType(this.data.basis_id)
  }

  /** Those of the chosen basis. What was entered under another one is not shown, checked or sent. */
  get rows() {
    return this.data[rowListName(this.isByLevel)]
  }

  get columns() {
    return proceedRowColumns(this.isByLevel, 120)
  }

  get errors() {
    const { rows, isByLevel } = this
    const { name, type_id, basis_id } = this.data
    return linesThatApply({
      'Proceed Plan Name is required.': !name,
      'Proceed Plan Type is required.': !type_id,
      'Proceed Plan Initial Order Basis is required.': !basis_id,
      'Plan must have at least one plan range/level.': basis_id && !rows.length,
      'Plan Initial Order range items cannot have gaps/overlap.': !isByLevel && this.hasBrokenChain,
      'Plan Initial Order level items cannot have duplicates.': isByLevel && this.hasDuplicateLevel,
    })
  }

  /** Whom a stored, active plan can be given to. */
  get assignees() {
    if (!this.data.is_active) return undefined
    return enumHelper.isProccedPlanTroopType(this.data.type_id) ? 'Troops' : 'Service Units'
  }

  async addRow() {
    // A new range starts one step above the highest maximum, whatever cookie type that row has:
    // after 1-100 it is 101 in whole numbers, after 1-2.55 it is 2.56 in hundredths.
    const seed = this.isByLevel ? { id: -1 } : { id: -1, low: lowAboveAll(this.rows, proceedScale(this.data.basis_id)) }
    const row = await this.openRow('Add', seed)
    if (row) this.rows.push(row)
  }

  async editRow(row: ProceedPlanRow) {
    const changed = await this.openRow('Update', row)
    // `row` must be the object from the list, not a copy: for an unknown one `indexOf` gives -1,
    // and `splice` would then replace the last row.
    if (changed) this.rows.splice(this.rows.indexOf(row), 1, changed)
  }

  async deleteRow(row: ProceedPlanRow) {
    const place = this.isByLevel ? row.troop_level : `${row.low} - ${row.high}`
    const agreed = await confirm({
      title: `Delete Plan ${this.rowKind} Item`,
      text: `Are you sure you want to delete the item: ${row.cookie_type} - ${place} ?`,
    })
    if (agreed) this.data[rowListName(this.isByLevel)] = this.rows.filter(other => other !== row)
  }

  submit() {
    const { rows, isByLevel } = this
    // Sorts the plan's own list, so the rows keep this order on the screen after a refused save.
    // Ranges go by cookie type first, then by minimum.
    rows.sort((a, b) => (isByLevel ? levelOf(a) - levelOf(b) : cookieTypeOf(a) - cookieTypeOf(b) || byLow(a, b)))
    // For a new plan the other basis's list is emptied in a copy, so `data` still has those rows
    // if the save fails and the basis is switched back. A stored plan is sent as it is held.
    const plan = this.isStored ? this.data : { ...this.data, [rowListName(!isByLevel)]: [] }
    return this.form.submit(this.errors, () => this._service.saveProceedPlan(plan))
  }

  assign() {
    const { assignees, _service: service } = this
    // The chosen method is called without its service, which works because both are arrow
    // functions that don't use `this`.
    const send = assignees === 'Troops' ? service.assignProceedPlanToAllTroops : service.assignProceedPlanToAllServiceUnits
    const text = `Are you sure you want to assign the Proceed Plan '${this.data.name}' to all ${assignees}?`
    return assignToAll(`Assign Plan To All ${assignees}`, text, () => send(this.data.id))
  }

  get rowKind() {
    return this.isByLevel ? 'Level' : 'Range'
  }

  private async storedPlan() {
    const plan = await this._service.getProceedPlan(this.form.planId)
    const { type_id, basis_id, recognition_type_id } = plan
    return { ...plan, type_id: asText(type_id), basis_id: asText(basis_id), recognition_type_id: asText(recognition_type_id) }
  }

  private openRow(verb: 'Add' | 'Update', row: ProceedPlanRow) {
    // Written into the row before the dialog copies it, so the value travels with the saved row: a
    // minimum of 101 gives 100.
    if (!this.isByLevel) row.existingMin = Number(row.low) - 1
    const props = { title: `${verb} Plan ${this.rowKind}`, data: row, isByLevel: this.isByLevel }
    return this.form.editRow(ProceedPlanItemRow, props, 'small')
  }

  /** Each cookie type has a chain of its own. */
  private get hasBrokenChain() {
    // `filter` makes a new array, so sorting a chain leaves the order of `rows` alone. In whole
    // numbers 102 after 100 breaks the chain, while 10.5 after 10 passes.
    const chainOf = (type: number) => this.rows.filter(row => cookieTypeOf(row) === type).sort(byLow)
    const scale = proceedScale(this.data.basis_id)
    return this.rows.some(row => brokenRanges(chainOf(cookieTypeOf(row)), scale, followsWithinStep).length)
  }

  private get hasDuplicateLevel() {
    // The space keeps pairs apart: type 1 with level 23 gives "1 23", type 12 with level 3 gives
    // "12 3".
    return new Set(this.rows.map(row => `${cookieTypeOf(row)} ${levelOf(row)}`)).size < this.rows.length
  }
}
