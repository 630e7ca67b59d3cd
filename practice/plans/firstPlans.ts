/*
 * Builds the plans that a council starts with and tells which troop has which. Short lists of
 * contents become rows through `chain` or `levels`, and the two plan builders add ids and
 * defaults. Each call builds new objects, so a change to one council's plans doesn't reach
 * another's. Plans point to each other by id, so a new id must also be put in `proceedPlanId` and
 * in `firstTroopPlans`.
 */
import type { ProceedRow, RewardRow, StoredProceedPlan, StoredRecognitionPlan, TroopPlanIds } from './planRecords'

/** A range's maximum with what holds in it. Each begins one step above the one before, the first at 1. */
type Ranges<T> = [high: number, content: T][]
/**
 * Names only the content; the range or level beside it passes through the builders in `...row`.
 */
type Rows<T> = { content: T }[]
type Groups = RewardRow['groups']

/**
 * With step 0.01, the maxima 149.99 and 224.99 give 1 to 149.99 and 150 to 224.99. The step must
 * fit the metric: 1 for packages, 0.01 for averages and percentages. Rounding clears the
 * floating-point remainder, which could make an average of exactly 150 miss its range.
 */
const chain = <T>(step: number, ranges: Ranges<T>) => ranges.map(([high, content], i) =>
  ({ low: i ? Number((ranges[i - 1]![0] + step).toFixed(2)) : 1, high, content }))
/**
 * The position is the level, so a content can't be left out or moved without changing the levels
 * after it.
 */
const levels = <T>(contents: T[]) => contents.map((content, i) => ({ level: i + 1, content }))

/** Rows are numbered after their plan. */
const rowId = (planId: number, place: number) => planId * 100 + place + 1

function proceedPlan(id: number, name: string, basis: number, amounts: Rows<number>, more: Partial<StoredProceedPlan>) {
  // Plan 61 has rows 6101, 6102 and 6103; ids stay unique among these plans up to 100 rows each.
  const rows = amounts.map(({ content, ...row }, i): ProceedRow =>
    ({ ...row, id: rowId(id, i), proceed: content, glutenFree: false }))
  return { id, name, basis, rows, type: 1, recognitionType: 1, active: true, isDefault: false, notes: '', ...more }
}

/**
 * The last maximum doesn't cap anything: `proceedsKept` compares only `low`, so the top rate holds
 * beyond it too.
 */
export const firstProceedPlans = (): StoredProceedPlan[] => [
  proceedPlan(61, 'Classic Proceeds', 2, chain(0.01, [[149.99, 0.8], [224.99, 0.9], [9999, 1]]), {
    recognitionType: 2, isDefault: true, notes: 'Most troops choose this plan: every girl earns rewards.',
  }),
  proceedPlan(62, 'Older Girl Opt-Out', 1, chain(1, [[999, 0.95], [99_999, 1.1]]), {
    recognitionType: 3, notes: 'Higher proceeds in place of rewards. The girls still earn their patches.',
  }),
  proceedPlan(63, 'Proceeds by Level', 5, levels([0.75, 0.75, 0.8, 0.85, 0.9, 0.95]), { recognitionType: 2 }),
  proceedPlan(64, 'Everybody Sells', 3, chain(0.01, [[99.99, 0.85], [9999, 1.05]]), {}),
  proceedPlan(65, 'Early Payers', 4, chain(0.01, [[89.99, 0.7], [100, 0.9]]), { active: false }),
  proceedPlan(66, 'Service Unit Bonus', 1, chain(1, [[4999, 0.01], [999_999, 0.02]]), { type: 2 }),
]

/**
 * The defaults make a main plan; `more` is spread last, so an early or troop plan overrides `type`
 * there.
 */
function recognitionPlan(id: number, name: string, basis: number, rewards: Rows<Groups>, more: Partial<StoredRecognitionPlan>) {
  const rows = rewards.map(({ content, ...row }, i): RewardRow => ({ ...row, id: rowId(id, i), groups: content }))
  const flags = { active: true, isDefault: false, isBarPatch: false, allowsEarly: false, allowsTroop: false }
  return { id, name, basis, rows, type: 2, proceedPlanId: 0, extras: [], orderedBy: new Set<number>(), ...flags, ...more }
}

const [journal, socks, bottle, shirt, wren, lantern, hoodie, pack, camp] = [501, 502, 503, 504, 505, 506, 507, 508, 509]
const goalPatch = 511
const trackedPatches = [512, 513, 514, 515]
const bars = [521, 522, 523]

/**
 * The outer list of a range holds the choices, the inner one what comes together: `[[lantern,
 * bottle], [pack]]` is a lantern with a bottle, or a pack. An empty list is a range without
 * rewards.
 */
export const firstRecognitionPlans = (): StoredRecognitionPlan[] => [
  recognitionPlan(71, 'Trail Rewards', 1, chain(1, [
    [24, [[goalPatch]]],
    [49, [[journal]]],
    [99, [[socks], [bottle]]],
    [149, [[shirt], [wren]]],
    [249, [[lantern, bottle], [pack]]],
    [499, [[hoodie]]],
    [9999, [[camp]]],
  ]), { proceedPlanId: 61, isDefault: true, extras: [goalPatch, ...trackedPatches, ...bars], orderedBy: new Set([1001]) }),
  recognitionPlan(72, 'Camp Rewards', 1, chain(1, [[99, [[bottle]]], [299, [[lantern], [pack]]], [9999, [[camp]]]]), {
    proceedPlanId: 61, extras: [...bars],
  }),
  recognitionPlan(73, 'Patches Only', 1, chain(1, [[49, []], [9999, [[goalPatch]]]]), {
    proceedPlanId: 62, extras: [...trackedPatches, ...bars], isBarPatch: true, allowsTroop: true,
  }),
  recognitionPlan(74, 'Rewards by Level', 4, levels([
    [[wren]], [[wren]], [[bottle]], [[shirt], [pack]], [[hoodie]], [[hoodie]],
  ]), { proceedPlanId: 63, extras: [goalPatch, ...bars] }),
  recognitionPlan(75, 'Early Bird', 1, chain(1, [[59, [[goalPatch]]], [9999, [[socks], [journal]]]]), { type: 1 }),
  recognitionPlan(76, 'Troop Goal', 2, chain(0.01, [[99.99, [[goalPatch]]], [9999, [[shirt], [bottle]]]]), {
    type: 3, extras: [lantern],
  }),
  recognitionPlan(77, 'All Hands', 3, chain(0.01, [[74.99, []], [9999, [[camp]]]]), { type: 3, active: false }),
]

/** Of eight troops, five have the default plans. */
export function firstTroopPlans(place: number): TroopPlanIds {
  // Keyed by the remainder of the place, so place 13 gets the plans of place 5, and places 0 to 4
  // fall to the default.
  const others: Record<number, TroopPlanIds> = {
    5: { proceed: 62, main: 73, early: 0, troop: 76 },
    6: { proceed: 63, main: 74, early: 75, troop: 0 },
    7: { proceed: 64, main: 0, early: 0, troop: 0 },
  }
  return others[place % 8] ?? { proceed: 61, main: 71, early: 75, troop: 76 }
}
