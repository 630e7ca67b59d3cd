/*
 * Runs PlanCascade without a screen, against the practice server, and looks at the ids it writes
 * into a troop record. cascadeOf loads a troop and waits for its plans; the tests then set a
 * choice in the record, call the matching handler and wait again, as the handlers read the choice
 * from the record.
 */
import { expect, test, vi } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { PlanCascade } from './PlanCascade'
import type { TroopRecord } from './troopService'

const server = usePractice()

/**
 * The given fields override the defaults of 0, and the level is null, not undefined, so that the
 * proceed plans are asked for too. settled() covers the main, troop and early plans, but not the
 * notes.
 */
async function cascadeOf(fields: Partial<TroopRecord>, mayChoose = true) {
  await server.signInAs('council')
  const ids = { proceedplan_id: 0, main_recognitionplan_id: 0, troop_recognitionplan_id: 0 }
  const troop = { id: 1001, trooplevel_id: null, action: { can_manage_proceed_plan: mayChoose }, ...ids, ...fields } as TroopRecord
  const plans = new PlanCascade()
  plans.loadFor(troop)
  const settled = () => eventually(() => expect(plans.isWaiting).toBe(false))
  await settled()
  return { troop, plans, settled }
}

// The ids stand in the order main, early, troop. Proceed plan 62 offers a single main plan: a new
// troop, with id 0, takes 73 and with it troop plan 76, while troop 1001 stays at 0.
test.each([
  ['keeps its stored plans', { proceedplan_id: 61, main_recognitionplan_id: 72, troop_recognitionplan_id: 76 }, true, [72, 75, 76], true],
  ['has no main plan where none is offered', { proceedplan_id: 64, main_recognitionplan_id: 71 }, true, [0, 0, 0], false],
  ['is offered none that the user may not choose', { proceedplan_id: 61 }, false, [0, 75, 0], false],
  ['that is new takes the only main plan, and what hangs on it', { id: 0, proceedplan_id: 62 }, true, [73, 0, 76], true],
  ['that exists doesn\'t', { proceedplan_id: 62 }, true, [0, 0, 0], true],
])('a troop %s', async (_name, fields, mayChoose, ids, editable) => {
  const { troop } = await cascadeOf(fields, mayChoose)
  expect([troop.main_recognitionplan_id, troop.early_recognitionplan_id, troop.troop_recognitionplan_id]).toEqual(ids)
  expect(troop.action.can_edit_main_plan).toBe(editable)
  expect(server.requests.find(({ path }) => path.endsWith('/proceed_plans'))!.query).toEqual({ troopLevelID: 'null' })
})

const classic = { proceedplan_id: 61, main_recognitionplan_id: 72, troop_recognitionplan_id: 76 }
const optOut = { proceedplan_id: 62, main_recognitionplan_id: 73, troop_recognitionplan_id: 76 }

test.each([
  ['proceed plan', classic, [{ proceed: 62 }, { main: 73 }, { proceed: 64 }, { proceed: 61 }], [72, 76]],
  ['main plan', optOut, [{ main: 0 }, { main: 73 }], [73, 76]],
  ['main plan of a new troop that wants no troop plan', { id: 0, proceedplan_id: 61 }, [{ main: 71 }, { main: 72 }], [72, 0]],
])('who corrects the %s finds the recognition plans as they were', async (_name, fields, choices, ids) => {
  const { troop, plans, settled } = await cascadeOf(fields)
  // The new troop was given its only troop plan by itself. Setting 0 declines it, and since it was
  // offered before, it must not be chosen again.
  if (!troop.id) troop.troop_recognitionplan_id = 0
  for (const { proceed, main } of choices as { proceed?: number, main?: number }[]) {
    troop.proceedplan_id = proceed ?? troop.proceedplan_id
    troop.main_recognitionplan_id = main ?? troop.main_recognitionplan_id
    // The choice 0 is a real main plan entry, so the handler is picked by whether a proceed plan
    // was given.
    if (proceed) plans.onProceedPlanChanged()
    else plans.onMainPlanChanged()
    await settled()
  }
  expect([troop.main_recognitionplan_id, troop.troop_recognitionplan_id]).toEqual(ids)
})

test('an early plan that was answered for an earlier choice is not taken', async () => {
  const { troop, plans, settled } = await cascadeOf({})
  const answer = holdBack('early_recognition_plan?proceedPlanId=61')
  // Watches fetch from before the first choice, so that the request held back for 61 can be
  // awaited too.
  const sent = vi.spyOn(globalThis, 'fetch')
  for (const id of [61, 64]) {
    troop.proceedplan_id = id
    plans.onProceedPlanChanged()
  }
  expect(plans.isWaiting).toBe(true)
  // Settles while the answer for 61 is still held back, because a reading that was forgotten no
  // longer counts as waiting.
  await settled()
  answer()
  await Promise.all(sent.mock.results.map(({ value }) => value))
  // fetch resolves before the body is read and passed on. One more turn lets the late answer get
  // through, or the check could pass too early.
  await new Promise(resolve => setTimeout(resolve))
  expect([troop.early_recognitionplan_id, plans.earlyPlanName]).toEqual([0, 'No Recognition Plan'])
})
