/*
 * Drives the recognition plan editor through its screen against a practice server and checks what
 * is sent. Each test begins signed in as a council, opens an address, presses and fills as a user
 * would, and then reads the texts shown or the bodies of the changing requests. The steps within a
 * test build on each other, since ticks, groups and rows stay as the step before left them.
 */
import { beforeEach, expect, test } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import type { RecognitionPlan } from '../recognitionPlan'

const server = usePractice()
beforeEach(() => server.signInAs('council'))
const sent = () => server.changes().map(({ body }) => body as RecognitionPlan)

async function add(group: string, ...items: string[]) {
  // The group's label may not be there yet, so finding and clicking it is tried until it works.
  await eventually(() => [...document.querySelectorAll('label')].find(label => label.textContent.includes(group))!.click())
  for (const item of items) await press(item)
  await press('Add')
}

test('the first main plan of the default proceed plan is the default, and is sent with its groups and extras', async () => {
  // With these two plans gone, the new one is the first main plan and so becomes the default.
  server.practice.council.recognitionPlans.delete(71)
  server.practice.council.recognitionPlans.delete(72)
  // This address carries no parameters, so the plan type and the proceed plan are taken from the
  // session.
  sessionStorage.setItem('recognitionPlanPage', '{"planTypeId":2,"proceedPlanId":61}')
  await openScreen('/recognition-plan')
  await sees('Recognition Metric: Total Packages Sold')
  await fill('Plan Name', 'Fresh')

  await press('Add Items to a new row')
  await fill('Max', '49')
  await press('Save')
  await sees(/ 1 (MAX )?49 /)
  await press('Add Items to a new row')
  // Only the maximum is filled in: the row before ends at 49, so this one is offered 50, as the
  // sent rows show.
  await fill('Max', '99')
  // The first range was saved without items, but a later one is refused, and its dialog stays open
  // for the steps that follow.
  await press('Save')
  await sees('Please select and add recognition items to available groups.')
  // Bars and booth patches are not offered for a row; the same bar is picked as an extra further
  // down.
  await seesNoMore(/50\+ Bar|Booth Crew Patch/)
  await add('Group 1', 'Water Bottle', 'Trail Journal')
  // The last Add cleared the ticks, so this press ticks the bottle again, and the group already
  // holds it.
  await add('Group 1', 'Water Bottle')
  await sees('Your duplicate item(s) within the group were not added.')
  await add('Group 3', 'Plush Wren', 'Day Pack', 'Camp Lantern', 'Plum Hoodie', 'Water Bottle')
  await sees('You can select up to 4 recognition items')
  // The refusal left all five ticked, so these presses untick three, and 5 - 3 = 2 fit within the
  // limit of 4.
  await add('Group 3', 'Day Pack', 'Camp Lantern', 'Plum Hoodie')
  await press('Save')
  // Group 2 stayed empty and leaves no trace in the text.
  await sees('(Water Bottle + Trail Journal) OR (Plush Wren + Water Bottle)')

  await press('Add Items to the extras')
  await press('50+ Bar')
  await press('Save')
  await sees('50+ Packages')
  await press('Save')
  await sees('You have successfully saved your Recognition Plan')
  // One change is sent in all. Items keep the order in which they were ticked, so the second group
  // is 505, then 503.
  expect(sent()).toEqual([{
    id: 0, proceed_plan_id: 61, name: 'Fresh', type_id: 2, is_default: true, basis_id: '1',
    range_items: [
      { low: 1, high: 49, items_list: [] },
      { low: 50, high: 99, items_list: [[503, 501], [505, 503]].map(ids => ids.map(id => expect.objectContaining({ id }))) },
    ],
    extra_items: [expect.objectContaining({ id: 521 })],
  }])
})

test('a gap is named, and nothing is sent', async () => {
  await openScreen('/recognition-plan/71')
  // The first press is on the row's own button, the later one answers the question.
  await press('Delete', await rowWith('Trail Journal'))
  await sees('delete this row?')
  await press('Delete')
  await seesNoMore('Trail Journal')
  await press('Save')
  await sees('first before saving: 50 - 99')
  expect(sent()).toEqual([])
})

test('a changed level keeps its id, and can\'t take another row\'s level', async () => {
  // Turns digits in quotes into numbers, "3" into 3, so the levels' codes differ in type from the
  // text that the dialog holds.
  rewriteAnswers('troop_levels', text => text.replace(/"(\d+)"/g, '$1'))
  await openScreen('/recognition-plan/74')
  await press('Edit', await rowWith('Robins'))
  await fill('Add Level', 'Wrens')
  await sees('Duplicate Level')
  await fill('Add Level', 'Robins')
  await add('Group 2', 'Day Pack', 'Plush Wren')
  await press('Remove Plush Wren')
  // Ticked but not added, which makes Save ask. After Cancel the same press unticks it, and Save
  // goes through.
  await press('Trail Journal')
  await press('Save')
  await sees('Continue without adding the ticked items?')
  await press('Cancel')
  await press('Trail Journal')
  await press('Save')
  await sees('(Water Bottle) OR (Day Pack)')
  await press('Save')
  await sees('You have successfully saved')
  // The row is still the third, with its old id, and its label was found although the codes were
  // numbers.
  expect(sent()[0]!.level_items![2]).toMatchObject({ id: 7403, troop_level_id: '3', troop_level: 'Robins' })
})

test('after a reload a troop plan asks for the metrics of its own type, and leads back to its tab', async () => {
  await openScreen('/recognition-plan/76')
  await sees('Average per Girl Selling')
  // Comparing the whole list also proves that the metrics were asked for just once, with the type
  // of plan 76 itself.
  expect(server.sentTo('planbasis').map(({ query }) => query)).toEqual([{ planTypeId: '3' }])
  await press('Manage Plans')
  await sees('All Hands')
})

test('an opt-out plan\'s permission can be given, but not taken back once orders rest on it', async () => {
  await openScreen('/recognition-plan/73')
  await press('Early Plan Permission')
  // The box can't be changed, yet its value is still sent as true below.
  expect((await rowWith('Troop Plan Permission', 'label')).querySelector('input')!.disabled).toBe(true)
  await press('Save')
  await sees('You have successfully saved')
  expect(sent()).toMatchObject([{ proceed_plan_id: 62, allow_early_plan: true, allow_troop_plan: true }])
})
