import { PerChoice } from '@/forms/PerChoice'
import { confirm } from '@/platform/dialogs'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { rowListName } from '../planColumns'
import { mayChangeMetric, mayDeleteRow } from '../planForm/editorQuestions'
import type { ProceedPlan, ProceedPlanRow } from '../proceedPlan'
import { addStep, lowAfterLast, proceedScale } from '../ranges'

export const MAX_PROCEED = 9.99
const ALL_COOKIES = enumHelper.PROCEED_PLAN_COOKIES_TYPE_ALL_COOKIES

const cookieTypeOf = (row: ProceedPlanRow) => Number(row.cookie_type_id ?? ALL_COOKIES)

/** The rows of a proceed plan while they are edited, and the metric that they go by. */
export class ProceedTable {
  /** `code` is what the select shows. The rows go by `old` until a change has been agreed to. */
  planbasis = { code: '', old: '' }
  /** New rows all have the id 0: the key keeps what is typed with its row. */
  lines: { key: number, row: ProceedPlanRow }[] = []
  private lastKey = 0
  private readonly linesOf = new PerChoice<typeof this.lines>('')

  get rows() {
    return this.lines.map(({ row }) => row)
  }

  get isLevelPlanBasis() {
    return enumHelper.isProccedPlanLevelType(this.planbasis.old)
  }

  get scale() {
    return proceedScale(this.planbasis.old)
  }

  /** The other list may still hold the rows of an earlier metric. */
  take(plan: ProceedPlan) {
    this.planbasis = { code: String(plan.basis_id), old: String(plan.basis_id) }
    const isByLevel = this.isLevelPlanBasis
    for (const row of plan[rowListName(isByLevel)] ?? []) {
      this.append(isByLevel ? { ...row, troop_level_id: String(row.troop_level_id) } : row)
    }
  }

  /** What a range's fields must keep to. Each cookie type has a chain of its own. */
  limitsAt(index: number) {
    const row = this.rows[index]!
    const before = this.rows.slice(0, index).filter(other => cookieTypeOf(other) === cookieTypeOf(row)).at(-1)
    return {
      low: before && addStep(before.high, this.scale),
      leastHigh: addStep(row.low, this.scale),
      leastProceed: before && !this.isLevelPlanBasis ? 0.01 : 0,
    }
  }

  noDuplicationLevelValues(row: ProceedPlanRow) {
    const isTwin = (other: ProceedPlanRow) => other !== row
      && Number(other.troop_level_id) === Number(row.troop_level_id)
      && cookieTypeOf(other) === cookieTypeOf(row)
    return !row.troop_level_id || !this.rows.some(isTwin)
  }

  onAddRow() {
    const chain = this.rows.filter(row => cookieTypeOf(row) === ALL_COOKIES)
    const low = this.isLevelPlanBasis && chain.length ? 0 : lowAfterLast(chain, this.scale)
    this.append({ id: 0, low, high: null, proceed: null, cookie_type_id: ALL_COOKIES, cookie_type: 'All Cookies' })
  }

  async onDeleteRow(index: number) {
    // By its key: two quick presses share one answer, and must not take the next row too.
    const { key } = this.lines[index]!
    if (await mayDeleteRow(!this.isLevelPlanBasis)) this.lines = this.lines.filter(line => line.key !== key)
  }

  async clearAll() {
    const agreed = await confirm({
      title: 'Are you sure you want to clear all rows?',
      text: 'By clearing all rows you will lose all the values entered in your table.',
      yes: 'Clear All',
      no: 'Cancel',
      mustAnswer: true,
    })
    if (agreed) this.beginAnew()
  }

  async onPlanBasisChanged() {
    const { planbasis } = this
    if (this.holdsValues && !await mayChangeMetric()) {
      planbasis.code = planbasis.old
      return
    }
    planbasis.old = planbasis.code
    this.lines = this.linesOf.turnTo(planbasis.code, this.lines) ?? []
    if (!this.lines.length) this.onAddRow()
  }

  private get holdsValues() {
    const [first, second] = this.rows
    return !!second || [first?.high, first?.troop_level_id, first?.proceed].some(value => value != null)
  }

  private beginAnew() {
    this.lines = []
    this.onAddRow()
  }

  private append(row: ProceedPlanRow) {
    this.lines.push({ key: ++this.lastKey, row })
  }
}
