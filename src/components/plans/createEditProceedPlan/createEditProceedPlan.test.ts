/*
 * Tests the proceed plan editor through its screen, signed in as a council, against a practice
 * server. The tests fill fields by label and press buttons, then check the texts shown or the
 * changes that the server has received. Failures and unusual plans are prepared before the screen
 * opens, since opening it reads the plan.
 */
import { beforeEach, expect, test } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()
beforeEach(() => server.signInAs('council'))

/**
 * Filling alone doesn't leave a field, so the blur is sent to the inputs by hand.
 */
async function enter(label: string, text: string) {
  await fill(label, text)
  document.querySelectorAll('input').forEach(input => input.dispatchEvent(new Event('blur')))
}
/**
 * The choice lists load on their own after the screen has opened, so the option's text has to be
 * there before it can be chosen.
 */
const choose = async (label: string, text: string) => {
  await sees(text)
  await fill(label, text)
}

test('a service unit\'s plan, restored after a reload, is sent with gap-free ranges and no main plan', async () => {
  // The parameters as an earlier visit would have kept them; type 2 is the service unit.
  sessionStorage.setItem('proceedPlanPage', '{"typeId":2}')
  await openScreen('/proceed-plan')
  await choose('Proceed Metric', 'Total Packages Sold')
  await fill('Plan Name', 'Bonus')
  // The first range begins at 1, and its max has to be a step higher: 1 + 1 = 2.
  await enter('Max of row 1', '1')
  await sees('Value must be set to at least 2')
  await enter('Max of row 1', '10')
  await enter('Proceed of row 1', '0')
  await press('Add Range')
  // Row 2 began at 11, a step above 10, so a max of 9 is wrong until its min becomes 6.
  await enter('Max of row 2', '9')
  await enter('Proceed of row 2', '10')
  await sees('Value must be set to at most 9.99')
  await enter('Proceed of row 2', '0.5')

  // Both were wrong only by their neighbours, and count once these have moved.
  await enter('Min of row 2', '6')
  // Row 1 still ends at 10 while row 2 begins at 6. With a max of 5 the two meet without a gap.
  await press('Save')
  await sees('cannot have gaps/overlaps')
  await enter('Max of row 1', '5')
  await seesNoMore('cannot have gaps/overlaps')
  await press('Save')
  await sees('You have successfully saved your Proceed Plan')

  const row = { id: 0, cookie_type_id: 0, cookie_type: 'All Cookies' }
  // There is just one change, so the refused save has sent nothing. The recognition type 1 was not
  // chosen here: `body` sets it for a service unit.
  expect(server.changes().map(({ body }) => body)).toEqual([{
    id: 0, name: 'Bonus', type_id: '2', is_default: false, recognition_type_id: 1, basis_id: '1', notes: '',
    range_items: [{ ...row, low: 1, high: 5, proceed: 0 }, { ...row, low: 6, high: 9, proceed: 0.5 }],
  }])
  // The create answered with an id, under which the editor has opened again.
  await eventually(() => expect(window.location.hash).toMatch(/proceed-plan\/\d+$/))
})

test('a change of the metric asks before it drops what was entered, which comes back with the metric', async () => {
  await openScreen('/proceed-plan')
  await choose('Proceed Metric', 'Total Packages Sold')
  await enter('Max of row 1', '10')
  await fill('Proceed Metric', 'Level')
  await press('Cancel')
  // Cancel puts the select back to the code that the rows still go by.
  await eventually(() => expect(document.querySelector<HTMLSelectElement>('form select')!.value).toBe('1'))
  await fill('Proceed Metric', 'Level')
  await press('Change Metrics')
  // The change of metric has already added a first row, so this makes the second.
  await press('Add Level')
  await fill('Troop level of row 1', 'Robins')
  await fill('Troop level of row 2', 'Robins')
  await sees(/Duplicate Level.*Duplicate Level/)

  await press('Clear All')
  await sees('Are you sure you want to clear all rows?')
  await press('Clear All')
  await seesNoMore('Duplicate Level')
  // "Clear All" has left one row without values, so this change asks nothing.
  await fill('Proceed Metric', 'Total Packages Sold')
  // The 10 was set aside with its own metric, out of reach of the clearing of the levels.
  await eventually(() => expect(document.querySelector('.proceedRows input')).toHaveProperty('value', '10'))
})

test('a new range begins a step above a last row that has only a minimum, be it a wrong one', async () => {
  await openScreen('/proceed-plan/62')
  await press('Add Range')
  await enter('Min of row 3', '100005')
  await press('Add Range')
  await sees('cannot have gaps/overlaps')
  // Row 3 has no max, so row 4 counts from its min: 100005 + 1 = 100006.
  expect(document.querySelector('.proceedRows tbody tr:last-child input')).toHaveProperty('value', '100006')
})

test('a plan by level can\'t be saved for a service unit', async () => {
  await openScreen('/proceed-plan')
  await choose('Proceed Metric', 'Total Packages Sold')
  await fill('Proceed Metric', 'Level')
  // A new service unit plan isn't offered the level metric, so the chosen one no longer counts.
  await press('Service Unit')
  await press('Save')
  await sees('Proceed Plan Metric is required')
})

test('a plan by level keeps its levels, whatever ranges an earlier metric has left with it', async () => {
  const leftOver = { id: 9001, low: 1, high: 100, proceed: 0.11, cookie_type_id: 0 }
  // The answer now has a range beside the levels; `take` has to read only the list that fits the
  // metric.
  rewriteAnswers('proceedplan/63', text => text.replace('"range_items":[]', `"range_items":[${JSON.stringify(leftOver)}]`))
  await openScreen('/proceed-plan/63')
  await sees('Add Level')
  await press('Save')
  await sees('You have successfully saved')
  const levels = server.practice.council.proceedPlans.get(63)!.rows.map(({ id, proceed }) => ({ id, proceed }))
  expect(server.changes()).toMatchObject([{ body: { level_items: levels } }])
})

test('rows of each cookie type are a chain of their own', async () => {
  // A min of 1 after the other rows would break a single chain, so the save only works if each
  // cookie type is checked apart.
  server.practice.council.proceedPlans.get(62)!.rows.push({ id: 9, low: 1, high: 50, proceed: 1.2, glutenFree: true })
  await openScreen('/proceed-plan/62')
  await sees('Gluten Free')
  await press('Save')
  await sees('You have successfully saved')
  expect(server.changes()).toMatchObject([{ method: 'PUT', path: '/webapi/api/proceedplan/62', body: { range_items: { length: 3 } } }])
})

test('a double click on Delete takes one row, and the gap shows', async () => {
  await openScreen('/proceed-plan/61')
  const bin = await eventually(() => document.querySelector<HTMLElement>('[aria-label="Delete row 2"]') ?? expect.fail())
  // Both clicks come before the question is answered, and share its answer. Of three rows two
  // remain, and these no longer meet.
  bin.click()
  bin.click()
  await sees('delete this row?')
  await press('Delete')
  await sees('cannot have gaps/overlaps')
  expect(document.querySelectorAll('.proceedRows tbody tr')).toHaveLength(2)
})

test('a plan that could not be read can\'t be saved', async () => {
  server.practice.failNext('/webapi/api/proceedplan/62')
  await openScreen('/proceed-plan/62')
  await sees('This plan could not be loaded.')
  await seesNoMore('Save')
})

test('a default main plan that could not be set is told', async () => {
  server.practice.failNext('/webapi/api/recognitionplan/setdefault/73')
  await openScreen('/proceed-plan/62')
  await sees('Add Recognition Plan')
  await press('Default Plan for Import Troop Data')
  // Plan 62 newly becomes the default and has main plans, so this press brings up the question.
  // The second "Save" answers it.
  await press('Save')
  await fill('Recognition plan', 'Patches Only')
  await press('Save')
  await sees('its default Main Recognition plan could not be set.')
  // The plan itself was sent, and before the request that failed.
  expect(server.changes().map(({ path }) => path)).toEqual(['/webapi/api/proceedplan/62', '/webapi/api/recognitionplan/setdefault/73'])
})
