import { markRaw } from 'vue'
import type { GirlSales, RecognitionGoalLevel, RecognitionGoals } from '@/widgets/dashboard/dashboardEntries'
import { totalsOf } from '@/widgets/dashboard/girlSales/girlSalesFigures'
import { Pages } from '@/widgets/grid/Pages'

const holds = ({ min, max }: RecognitionGoalLevel, packages: number) =>
  min != null && min <= packages && packages <= (max ?? Infinity)

/** The levels of a girl's recognition plan, a page at a time: the one she has reached, aims at and looks at. */
export class LevelBar {
  type: RecognitionGoals['type']
  levels: RecognitionGoalLevel[] = []
  reached?: RecognitionGoalLevel
  goalId?: number | null
  viewed?: RecognitionGoalLevel
  readonly pages = markRaw(new Pages(() => this.levels.length))

  get isShown() {
    return !!this.type && this.levels.length > 0
  }

  get currentPage() {
    return this.pages.part(this.levels)
  }

  /** The first level in view stays in view. */
  fit(isNarrow: boolean) {
    this.pages.size = isNarrow ? 3 : 8
  }

  build({ type, plan }: RecognitionGoals, sales: GirlSales = {}) {
    this.type = type
    this.levels = plan ?? []
    this.goalId = sales.recognition_goal
    this.reached = this.reachedBy(sales)
    this.viewed = this.reached ?? this.levels[0]
    this.pages.current = Math.max(0, Math.floor(this.levels.indexOf(this.viewed!) / this.pages.size))
  }

  private reachedBy(sales: GirlSales) {
    const id = sales.recognition_plan_level_id
    if (id != null) return this.levels.find(level => level.id === id)
    const { credited } = totalsOf(sales)
    if (this.type !== 'RANGE' || !credited) return
    const last = this.levels.at(-1)
    return last && (last.min ?? 0) <= credited ? last : this.levels.filter(level => holds(level, credited)).at(-1)
  }

  /** The level that a goal of so many packages stands for. There is none between two ranges. */
  levelFor(goal: number) {
    const [first, last] = [this.levels[0], this.levels.at(-1)]
    const holding = this.levels.find(level => holds(level, goal))
    if (holding) return holding
    if (goal < (first?.min ?? 0)) return first
    if (goal > (last?.max ?? Infinity)) return last
  }

  labelOf({ name, min, max }: RecognitionGoalLevel) {
    if (this.type === 'LEVEL') return name ?? ''
    return max == null ? `${min ?? 0}+` : `${min ?? 0} - ${max}`
  }

  view(level: RecognitionGoalLevel) {
    this.viewed = level
  }

  turnPage(by: 1 | -1) {
    this.pages.current += by
  }
}
