import { toCents } from '@/services/tools/money'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Council, Troop } from '../council/model'
import type { Plan, PlanRow, RewardRow, StoredProceedPlan, StoredRecognitionPlan } from './planRecords'

/** What a plan measures. For a girl's own plan, `packages` are hers and she is the one girl selling. */
export interface SalesFigures {
  packages: number
  /** Of these packages. */
  glutenFree?: number
  girlsSelling?: number
  girlsRegistered?: number
  /** The troop's level. */
  level?: Troop['level']
  /** How much of the money due has come in, from 0 to 100. */
  percentCollected?: number
}

/** The first three metrics have the same codes in both kinds of plans; the fourth of a proceed plan is the percentage. */
function measure(basis: number, { packages, girlsSelling = 1, girlsRegistered = 1, percentCollected = 0 }: SalesFigures) {
  const average = (girls: number) => (girls ? toCents(packages / girls) / 100 : 0)
  return [packages, average(girlsSelling), average(girlsRegistered), percentCollected][basis - 1] ?? 0
}

/** The value of a recognition plan's metric; of a level plan, the packages. */
export const metricOf = ({ basis }: Plan, figures: SalesFigures) =>
  (enumHelper.isRecognitionPlanBasisLevelType(basis) ? figures.packages : measure(basis, figures))

/** The rows of the troop's level, or the ranges up to the value's own, lowest first. */
const rowsUpTo = <Row extends PlanRow>(rows: Row[], value: number, level?: number) =>
  rows.filter(row => (row.level ? row.level === level : row.low! <= value))

/** What a troop or a service unit keeps, in cents. Below the first range, the first one holds. */
export function proceedsKept(plan: StoredProceedPlan | undefined, figures: SalesFigures) {
  if (!plan) return 0
  const rate = (glutenFree: boolean) => {
    const rows = plan.rows.filter(row => row.glutenFree === glutenFree)
    const reached = rowsUpTo(rows, measure(plan.basis, figures), figures.level).at(-1)
    return (reached ?? rows.find(row => !row.level))?.proceed
  }
  const { packages, glutenFree = 0 } = figures
  return (packages - glutenFree) * toCents(rate(false)) + glutenFree * toCents(rate(true) ?? rate(false))
}

/** The rows that are reached, lowest first. Of those that were passed, only the cumulative items stay earned. */
export function earnedRows(council: Council, plan: StoredRecognitionPlan, figures: SalesFigures): RewardRow[] {
  const rows = rowsUpTo(plan.rows, metricOf(plan, figures), figures.level)
  const isCumulative = (id: number) => council.recognitionItems.get(id)?.is_cumulative
  const cumulative = ({ groups }: RewardRow) => groups.map(group => group.filter(isCumulative)).filter(group => group.length)
  return rows.map(row => (row === rows.at(-1) ? row : { ...row, groups: cumulative(row) }))
}

/** What earns a tracked patch or an achievement bar. All but `booths` count packages. */
export interface PatchFigures {
  packages: number
  booths?: number
  virtualShares?: number
  trackedShares?: number
  glutenFree?: number
  online?: number
}

/** The ids of the extras that sales have earned. Rewards and patches tracked by hand are chosen, not earned. */
export function earnedExtras(council: Council, plan: StoredRecognitionPlan, figures: PatchFigures): number[] {
  const { packages, booths = 0, virtualShares = 0, trackedShares = 0, glutenFree = 0, online = 0 } = figures
  return plan.extras.filter((id) => {
    const { type_id, patch, achievement_bar } = council.recognitionItems.get(id) ?? {}
    if (enumHelper.isRecognitionItemTypeAchievementBar(type_id)) return packages >= Number(achievement_bar?.min)
    const shares = [virtualShares + trackedShares, virtualShares, trackedShares][Number(patch?.cookie_share_type_id) - 1]
    const byPatchType: Record<number, number | undefined> = { 2: booths, 3: shares, 4: glutenFree, 5: online }
    return Number(byPatchType[Number(patch?.type_id)]) >= Number(patch?.value)
  })
}
