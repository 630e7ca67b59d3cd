/*
 * Tests the older plan list and editor, mostly by working their screens as a signed-in council and
 * then comparing what the practice server holds or was sent. Only the reading of groups is tested
 * directly on its function. The plans are named by their ids in the practice data, so the tests
 * depend on the rows that these plans have there.
 */
import { beforeEach, expect, test } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import type { RecognitionItem } from '../recognitionPlan'
import { toOlderRow } from './olderRecognitionPlan'

const server = usePractice()
beforeEach(() => server.signInAs('council'))

// Empty groups are dropped first, so the third case leaves two groups of one item each and reads
// as "Or". The last case is neither form: its operator stays undefined and its text keeps the
// brackets.
test.each([
  [[], true, ''],
  [[['A', 'B']], true, 'A And B'],
  [[['A'], [], ['B']], false, 'A Or B'],
  [[['A', 'B'], ['C']], undefined, '(A + B) OR (C)'],
])('the groups %j are read with the operator %s', (groups, operator, text) => {
  const row = toOlderRow({ id: 1, items_list: groups.map(names => names.map(item_name => ({ item_name }) as RecognitionItem)) })
  expect([row.select_items_operator, row.items]).toEqual([operator, text])
})

test.each([72, 73, 74, 75, 76])('plan %i is the same after a save in the older editor', async (id) => {
  // A copy, because a save that changed the record in place would otherwise be compared with
  // itself.
  const before = structuredClone(server.practice.council.recognitionPlans.get(id))
  await openScreen(`/recognitionplan/edit?id=${id}`)
  await press('Save')
  await sees('Manage Recognition Plans')
  expect(server.practice.council.recognitionPlans.get(id)).toEqual(before)
  // The names are pinned so that a field added to the older form by accident shows up here.
  expect(Object.keys(server.changes()[0]!.body as object).sort().join(' '))
    .toBe('basis_id id is_active is_barpatch is_default level_items name range_items type_id')
})

test('a plan by levels loses a row after a question, and gets it back for a chosen level', async () => {
  await openScreen('/recognitionplan/edit?id=74')
  await pressInRow('Robins', 'Delete')
  await sees('delete the items for the level: Robins ?')
  await press('Yes')
  await seesNoMore('Robins')
  await press('Add Level')
  await sees('Robins')
  await fill('Troop Level', 'Robins')
  await press('Save')
  await rowWith('Robins')
  await press('Save')
  await sees('Manage Recognition Plans')
  // The new row was pushed to the end but is sent third, as submitting sorts by level. The empty
  // objects match any row, so of the last two only their presence is checked.
  const levels = [{ id: 7401 }, { id: 7402 }, { id: 0, troop_level_id: '3', items_list: [] }, { id: 7404 }, {}, {}]
  expect(server.changes()).toMatchObject([{ body: { level_items: levels } }])
})

// Plan 71 has a group of two items beside another group, which leaves its row without an operator.
test('a plan with groups that the older form can\'t hold is shown without Save', async () => {
  await openScreen('/recognitionplan/edit?id=71')
  await sees('Open it in the current editor.')
  await sees('(Camp Lantern + Water Bottle) OR (Day Pack)')
  await seesNoMore(/Save|Add Range/)
})

test('a new plan\'s ranges begin at 1, and its extra items stand outside of them', async () => {
  await openScreen('/recognitionplan/create')
  await sees('Select a type Main')
  await fill('Name', 'Fresh')
  await fill('Type', 'Troop')
  await sees('Total Packages Sold')
  await fill('Basis', 'Total Packages Sold')
  await press('Add Range')
  await fill('Min', '1.5')
  await press('Save')
  await sees('Plan Range Min value is not valid.')
  await fill('Min', '2')
  await press('Save')
  // The proposal was 1 to 50 and only its minimum was changed, so 1 is now left uncovered and the
  // plan is refused.
  await sees(/ 2 (Max )?50 /)
  await press('Save')
  await sees('Recognition Plan cannot have gaps/overlaps between ranges.')

  await press('Edit')
  await fill('Min', '1')
  await press('Save')
  await sees(/ 1 (Max )?50 /)
  await seesNoMore('gaps/overlaps')
  await press('Add Extra Items')
  await press('Save')
  await sees('Extra Items -')
  await press('Save')
  await sees('Manage Recognition Plans')
  // The plan's own -1 makes this a POST. The extra items were added last but come first, and they
  // don't count as a gap.
  expect(server.changes()).toMatchObject([{
    method: 'POST',
    body: { id: -1, type_id: '3', range_items: [{ id: -1, low: null, high: null, is_extra: true }, { id: 0, low: 1, high: 50 }] },
  }])
})

test('a basis that only another type has is not saved, also when Save is pressed at once', async () => {
  await openScreen('/recognitionplan/create')
  await sees('Select a type Main')
  await fill('Name', 'Fresh')
  await fill('Type', 'Troop')
  await fill('Basis', 'Average per Girl Selling')
  // The list of bases is held back, so that Save is pressed while the basis is cleared.
  const answer = holdBack('planbasis')
  await fill('Type', 'Main')
  await press('Save')
  await sees('Recognition Plan Basis is required.')
  answer()
  expect(server.changes()).toEqual([])
  // Back on the earlier type, the remembered basis returns without being chosen again.
  await fill('Type', 'Troop')
  await seesNoMore('Recognition Plan Basis is required.')
})

test('a plan unfolds its rows in the list, and is assigned to all troops', async () => {
  const { troopPlans } = server.practice.council
  await openScreen('/recognitionplans')
  await press('Details', await rowWith('Camp Rewards'))
  // The list words the groups as they were read, with "OR" between brackets, not in the older
  // editor's form.
  await sees('1 99 (Water Bottle) 100 299 (Camp Lantern) OR (Day Pack)')
  await press('Edit', await rowWith('Camp Rewards'))
  await press('Assign Plan To All Troops')
  await sees('assign the Recognition Plan \'Camp Rewards\' to all troops?')
  await press('Yes')
  // The assignment goes on after the press, so the check is repeated until each of the 24 troops
  // has plan 72.
  await eventually(() => expect([...troopPlans.values()].map(({ main }) => main)).toEqual(Array(24).fill(72)))
})
