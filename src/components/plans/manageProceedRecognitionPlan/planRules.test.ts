/*
 * Checks the plan rules as pure functions, without a screen or server. Each table row overrides a
 * few fields of a plan that is complete by default, so the row shows just what makes the
 * difference.
 */
import { expect, test } from 'vitest'
import type { ProceedPlan } from '../proceedPlan'
import type { RecognitionPlan } from '../recognitionPlan'
import { lackOf, newProceedPlanParams, successorsOf } from './planRules'

/**
 * One main plan for each argument: `mains(false, true)` gives two, the second active, and
 * `mains()` gives an empty list. The cast suffices because the rules tested here read nothing but
 * `is_active` from them.
 */
const mains = (...active: boolean[]) => ({ recognition_plans: active.map(is_active => ({ is_active }) as RecognitionPlan) })
/**
 * `fields` is spread last and so wins over the active main plan given by default.
 */
const plan = (fields: Partial<ProceedPlan> = {}): ProceedPlan => ({
  id: 1, name: '', type_id: 1, basis_id: 1, recognition_type_id: 2, is_active: true, is_default: false,
  range_items: [{ id: 1 }], ...mains(true), ...fields,
})

// Rows of either kind are enough, and missing rows are reported first. The last two cases need no
// main plan, one for its recognition type and one for its plan type.
test.each([
  [{ range_items: null, level_items: [] }, 'rows'],
  [{ range_items: [], level_items: [{ id: 1 }] }, undefined],
  [{ recognition_plans: null }, 'mainPlan'],
  [{ recognition_type_id: '3', ...mains(false, false) }, 'activeMainPlan'],
  [mains(false, true), undefined],
  [{ recognition_type_id: 1, ...mains() }, undefined],
  [{ type_id: 2, ...mains() }, undefined],
])('to become active, %o lacks %s', (fields, lack) => {
  expect(lackOf(plan(fields))).toBe(lack)
})

// In the last case plan 2 is inactive, 3 is complete and 4 is of another type. Deactivation
// accepts only 3, while deletion also accepts the inactive 2.
test.each([
  ['that is not the default', false, [{}], undefined, undefined],
  ['that is the only troop plan', true, [{ type_id: 2 }], undefined, undefined],
  ['beside inactive or incomplete plans', true, [{ is_active: false }, mains(false), mains()], [], [2, 3, 4]],
  ['beside a complete plan', true, [{ is_active: false }, {}, { type_id: 2 }], [3], [2, 3]],
])('the successors of a plan %s', (_, is_default, others, whenSwitchedOff, whenDeleted) => {
  // The tested plan has id 1 and the others count from 2. The id comes after the spread, so a row
  // cannot override it.
  const plans = [plan({ is_default }), ...others.map((fields, i) => plan({ ...fields, id: i + 2 }))]
  expect(successorsOf(plans[0]!, plans, 'deactivation')?.map(({ id }) => id)).toEqual(whenSwitchedOff)
  expect(successorsOf(plans[0]!, plans, 'deletion')?.map(({ id }) => id)).toEqual(whenDeleted)
})

test.each([
  [0, 0, { default: true }],
  [0, 1, { default: true, typeId: 1 }],
  [9, 0, { default: false }],
  [10, 0, { default: false, typeId: 2 }],
  [10, 1, undefined],
])('beside %i troop plans and %i of service units, a new plan opens with %o', (troops, units, params) => {
  // `toEqual` treats an undefined `typeId` like a missing one, so the rows without it stand for
  // both types being open. With 10 and 0 only type 2 is left.
  expect(newProceedPlanParams([...Array(troops).fill(plan()), ...Array(units).fill(plan({ type_id: 2 }))])).toEqual(params)
})
