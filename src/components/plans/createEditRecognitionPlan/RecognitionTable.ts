import { PerChoice } from '@/forms/PerChoice'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { getExtraSalesText, getRecognitionPlanItemsToString } from '../itemTexts'
import { boundColumns, rowListName } from '../planColumns'
import { mayChangeMetric } from '../planForm/editorQuestions'
import { brokenRanges, FIRST_LOW, recognitionScale } from '../ranges'
import type { Code, RecognitionItem, RecognitionPlan, RecognitionPlanRow } from '../recognitionPlan'

export const extraColumns = [
  { key: 'sales', caption: 'SALES', width: 160, value: getExtraSalesText },
  { key: 'item_name', caption: 'ITEM LIST' },
]

/** The rows and extras of a recognition plan while they are edited, and the metric that the rows go by. */
export class RecognitionTable {
  /** `code` is what the select shows. The rows go by `old` until a change has been agreed to. */
  metric = { code: '', old: '' }
  rows: RecognitionPlanRow[] = []
  extras: RecognitionItem[] = []
  private readonly rowsOf = new PerChoice<RecognitionPlanRow[]>('')

  get isByLevel() {
    return enumHelper.isRecognitionPlanBasisLevelType(this.metric.old)
  }

  get scale() {
    return recognitionScale(this.metric.old)
  }

  get columns() {
    const place = this.isByLevel
      ? [{ key: 'troop_level', caption: 'TROOP LEVEL', width: 160 }]
      : boundColumns(110, this.scale).map(column => ({ ...column, caption: column.caption!.toUpperCase() }))
    return [...place, { key: 'items', caption: 'ITEM LIST', value: getRecognitionPlanItemsToString }]
  }

  /** What is wrong with the ranges, if anything. */
  get rangeWarning() {
    const [first] = this.rows
    if (this.isByLevel || !first) return undefined
    if (Number(first.low) !== FIRST_LOW) return `The first range of racognition items must start from ${FIRST_LOW}.`
    const broken = brokenRanges(this.rows, this.scale).map(({ low, high }) => `${low} - ${high}`).join(', ')
    return broken && 'Recognition items cannot have gaps/overlaps between ranges.  '
      + `Please correct the following ranges first before saving: ${broken}`
  }

  take(plan: RecognitionPlan) {
    this.setMetric(plan.basis_id)
    this.rows = plan[rowListName(this.isByLevel)] ?? []
    this.extras = plan.extra_items ?? []
  }

  setMetric(code: Code) {
    this.metric = { code: String(code), old: String(code) }
  }

  async onPlanBasisChanged() {
    const agreed = !this.rows.length || await mayChangeMetric(' Cancel / Change Metrics')
    if (agreed) this.rows = this.rowsOf.turnTo(this.metric.code, this.rows) ?? []
    this.setMetric(agreed ? this.metric.code : this.metric.old)
  }

  /** Puts a row where its level or its minimum belongs, in place of the one that it was made from. */
  put(row: RecognitionPlanRow, replaced?: RecognitionPlanRow) {
    const orderOf = ({ troop_level_id, low }: RecognitionPlanRow) => Number(this.isByLevel ? troop_level_id : low)
    const rows = this.rows.filter(other => other !== replaced)
    const next = rows.findIndex(other => orderOf(other) > orderOf(row))
    rows.splice(next < 0 ? rows.length : next, 0, row)
    this.rows = rows
  }
}
