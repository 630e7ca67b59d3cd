/*
 * Turns stored plans into the entries that the app reads: codes get their names beside them, item
 * ids become whole items, and rows go to the list for ranges or the one for levels. A proceed
 * plan's entry contains those of the main plans under it, made by the same function that serves a
 * recognition plan alone. Names are found by position, so the order of the labels is part of the
 * data.
 */
import type { ProceedPlan } from '@/components/plans/proceedPlan'
import type { RecognitionPlan } from '@/components/plans/recognitionPlan'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { levels } from '../council/data/placeNames'
import type { Council } from '../council/model'
import { itemEntry } from '../recognitions/itemRecords'
import type { PlanRow, StoredProceedPlan, StoredRecognitionPlan } from './planRecords'
import { mainPlansUnder, plansOf } from './troopPlans'

/**
 * Both kinds of plans share codes 1 to 3. A fourth name here would shift the codes that follow in
 * both lists.
 */
const salesMetrics = ['Total Packages Sold', 'Average per Girl Selling', 'Average per Girl Registered']

/** The names of the codes from 1 on; the cookie types begin at 0. */
export const planLabels = {
  proceedTypes: ['Troop', 'Service Unit'],
  proceedBases: [...salesMetrics, 'Percentage of Money Collected', 'Level'],
  mainPlanKinds: ['No Recognition Plan', 'Full Recognition', 'Opt-Out'],
  cookieTypes: ['All Cookies', 'Gluten Free'],
  recognitionTypes: ['Early', 'Main', 'Troop'],
  recognitionBases: [...salesMetrics, 'Level'],
}

/**
 * Values start at '1', so 'Early' is '1' and 'Main' is '2'. The cookie types, which begin at 0,
 * would come out one too high.
 */
export const optionList = (labels: string[]) => labels.map((text, i) => ({ value: String(i + 1), text }))

/**
 * A row with a level gives up its range, and the level's name is looked up by position, level 1
 * first.
 */
const rowEntry = ({ id, low, high, level }: PlanRow) =>
  (level ? { id, troop_level_id: level, troop_level: levels[level - 1]?.name } : { id, low, high })

/**
 * Both lists are present in either case, one of them empty, so a reader needs no check for a
 * missing one.
 */
const rowLists = <Row>(rows: Row[], isByLevel: boolean) =>
  ({ range_items: isByLevel ? [] : rows, level_items: isByLevel ? rows : [] })

export function proceedPlanEntry(council: Council, plan: StoredProceedPlan, requestUrl: string): ProceedPlan {
  // `glutenFree` becomes the cookie code: false is 0, 'All Cookies', and true is 1, 'Gluten Free'.
  const rows = plan.rows.map(row => ({
    ...rowEntry(row),
    proceed: row.proceed,
    cookie_type_id: Number(row.glutenFree),
    cookie_type: planLabels.cookieTypes[Number(row.glutenFree)],
  }))
  return {
    id: plan.id,
    name: plan.name,
    type_id: plan.type,
    type: planLabels.proceedTypes[plan.type - 1],
    basis_id: plan.basis,
    basis: planLabels.proceedBases[plan.basis - 1],
    recognition_type_id: plan.recognitionType,
    recognition_type: planLabels.mainPlanKinds[plan.recognitionType - 1],
    is_active: plan.active,
    is_default: plan.isDefault,
    notes: plan.notes,
    ...rowLists(rows, enumHelper.isProccedPlanLevelType(plan.basis)),
    recognition_plans: mainPlansUnder(council, plan.id).map(main => recognitionPlanEntry(council, main, requestUrl)),
  }
}

/** Always with groups of items: the older screens read their own rows out of those. */
export function recognitionPlanEntry(council: Council, plan: StoredRecognitionPlan, requestUrl: string): RecognitionPlan {
  // An id that the catalogue doesn't have is left out without an error; the others keep their
  // order.
  const items = (ids: number[]) =>
    ids.flatMap(id => council.recognitionItems.get(id) ?? []).map(item => itemEntry(item, requestUrl))
  const rows = plan.rows.map(row => ({ ...rowEntry(row), items_list: row.groups.map(items) }))
  // Early and troop plans have no link to a main plan, so it is found through the troops that
  // ordered. If a troop with main plan 71 has ordered under plan 75, then 71 reports early orders
  // and 72 doesn't on its account. Plans are compared by identity, so `plan` must be the stored
  // object and not a copy.
  const hasOrders = (type: number) => [...council.recognitionPlans.values()]
    .some(other => other.type === type && [...other.orderedBy].some(id => plansOf(council, { id }).main === plan))
  return {
    id: plan.id,
    name: plan.name,
    type_id: plan.type,
    type: planLabels.recognitionTypes[plan.type - 1],
    basis_id: plan.basis,
    basis: planLabels.recognitionBases[plan.basis - 1],
    proceed_plan_id: plan.proceedPlanId,
    is_active: plan.active,
    is_default: plan.isDefault,
    is_barpatch: plan.isBarPatch,
    allow_early_plan: plan.allowsEarly,
    allow_troop_plan: plan.allowsTroop,
    has_orders: plan.orderedBy.size > 0,
    has_early_plan_orders: hasOrders(enumHelper.RECOGNITION_PLAN_TYPE_EARLY),
    has_troop_plan_orders: hasOrders(enumHelper.RECOGNITION_PLAN_TYPE_TROOP),
    ...rowLists(rows, enumHelper.isRecognitionPlanBasisLevelType(plan.basis)),
    extra_items: items(plan.extras),
  }
}
