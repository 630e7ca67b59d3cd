/*
 * Plays the girl's dashboard and activity pages against a practice server and checks what is shown
 * as well as which changes were sent, in order. The expected levels are read from the practice
 * council's own data instead of being written down. Prepared failures and held answers bring about
 * the cases that depend on timing or refusal.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { planIdsOf, plansOf } from '../../../../practice/plans/troopPlans'
import { holdBack } from '../../../../practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '../../../../practice/testing/screen'
import { allAnswered, eventually, usePractice } from '../../../../practice/testing/usePractice'

const server = usePractice()
const changes = () => server.changes().map(({ body }) => body)
/**
 * Undefined while no level is starred. `toContain` then fails, and `eventually` tries again.
 */
const starred = () => document.querySelector('.level.goal')?.textContent
/**
 * A function, because one test gives the troop another plan and needs the levels as they are after
 * that.
 */
const levels = () => plansOf(server.practice.council, server.practice.council.girls.get(10001)!.troop).main!.rows

async function openDashboard() {
  await server.signInAs('girl')
  await openScreen('/girl/dashboard')
  await sees('PACKAGES SOLD')
  // Waits for the loads begun by opening the page, so that they do not mix with what a test does
  // next.
  await allAnswered()
}

test('a typed goal and a chosen level both save the packages and the level, and move the star', async () => {
  const [, second, third] = levels()
  await openDashboard()
  // One above the lower bound, so the level has to be found by its range and not by an equal
  // number.
  await fill('My Goal', String(third!.low! + 1))
  await press('Update My Goal')
  await eventually(() => expect(starred()).toContain(`${third!.low} - ${third!.high}`))
  await press(`${second!.low} - ${second!.high}`)
  await press('Make this level my goal')
  await eventually(() => expect(starred()).toContain(`${second!.low} - ${second!.high}`))
  await sees(`/${String(second!.low).padStart(3, '0')} PACKAGES SOLD`)
  // Each goal makes two changes, the packages first and the level second. The typed goal sends its
  // own number, whereas the chosen level sends its lower bound.
  expect(changes()).toEqual([
    { girl_id: 10001, sales_goal: third!.low! + 1 },
    { girl_id: 10001, recognition_goal: third!.id },
    { girl_id: 10001, sales_goal: second!.low },
    { girl_id: 10001, recognition_goal: second!.id },
  ])
})

test('a level that is pressed while a goal is on its way changes neither that goal nor its box', async () => {
  await openDashboard()
  await fill('My Goal', '150')
  // Answers are held from here until `answer()`, so the second press falls while the goal is still
  // being saved.
  const answer = holdBack()
  await press('Update My Goal')
  await press('Make this level my goal')
  answer()
  await sees('Goal has been updated.')
  expect(document.querySelector('.goal input')).toHaveProperty('value', '150')
  expect(changes()[0]).toEqual({ girl_id: 10001, sales_goal: 150 })
})

test('a level of a plan by levels and a sales goal are saved without each other', async () => {
  const { council } = server.practice
  const { troop } = council.girls.get(10001)!
  // Gives her troop the plan ids of troop 1007, whose levels go by name instead of by a range of
  // packages.
  council.troopPlans.set(troop.id, planIdsOf(council, council.troops.get(1007)!))
  await openDashboard()
  await sees(/Level \w+ PACKAGES SOLD/)
  await press('Make this level my goal')
  await sees('Recognition goal has been updated.')
  expect(starred()).toContain('(reached)')
  await fill('My Goal', '180')
  await press('Update My Goal')
  await sees('Goal has been updated.')
  // One change for each action: a named level sends no number of packages, and a number of
  // packages leaves the named level alone.
  expect(changes()).toEqual([
    { girl_id: 10001, recognition_goal: levels().find(row => row.level === troop.level)!.id },
    { girl_id: 10001, sales_goal: 180 },
  ])
})

test('the council\'s plan opens in a window, but not on Android', async () => {
  const { documents, users, id } = server.practice.council
  const file = { name: 'plan.pdf', ext: 'pdf', type: '', bytes: new Uint8Array(), owner: [...users.values()][0]! }
  // The id 0 is deliberate: it must count as an existing document, so a check for a falsy id would
  // fail here.
  documents.set(0, { ...file, id: 0, docguid: 'plan', record: { type: 2, id } })
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  onTestFinished(() => {
    open.mockRestore()
    Reflect.deleteProperty(window, 'device')
  })
  await openDashboard()
  await press('My Council\'s Recognition Plan')
  Object.assign(window, { device: { platform: 'Android' } })
  await press('My Council\'s Recognition Plan')
  await sees('Mobile app cannot download this document.')
  // A single call, although the button was pressed twice: the second press came on Android and got
  // a message instead.
  expect(open.mock.calls).toEqual([[expect.stringContaining('/documents/download/plan'), '_blank', 'location=yes,noopener']])
})

test('a refused goal sends no level', async () => {
  await openDashboard()
  await fill('My Goal', '')
  await press('Update My Goal')
  await sees('The goal must be a whole number of packages.')
  // The empty goal reaches the server and is refused there. The level is sent after the packages
  // have been accepted, so no second change follows.
  expect(changes()).toEqual([{ girl_id: 10001, sales_goal: '' }])
})

test('sales that come at the second try still bring the levels', async () => {
  await server.signInAs('girl')
  // The plan is requested once the sales have been taken in, so a failed first try must not use up
  // that step.
  server.practice.failNext('/webapi/api/girls/sales')
  await openScreen('/girl/dashboard')
  await press('Try Again')
  await sees('PACKAGES SOLD')
  await allAnswered()
})

test('the three pages share what has been loaded', async () => {
  await openDashboard()
  // The documents come last in the chain after sales and plan. Without this wait their request
  // could land in the list that is emptied below.
  await eventually(() => expect(server.requests.map(({ path }) => path)).toContain('/webapi/api/documents/info'))
  await sees('My Customers')
  server.requests.length = 0
  await press('Send Cheers')
  await sees(/Your troop has completed [\d,]+\.\d\d% of the Troop's goal\..*Your Cheers & Messages/)
  await press('Back')
  await sees('Top Sellers')
  expect(server.requests.map(({ path }) => path)).toEqual(['/webapi/api/girls/activity-plan', '/webapi/api/troops/goals'])
})

test('an activity has the buttons of its own rights', async () => {
  const activities = ['editable', 'deletable'].map((right, id) => ({ id, skill_id: 1, description: right, actions: { [right]: true } }))
  await server.signInAs('girl')
  // With status 200 and a body, `failNext` serves to plant a fixed answer: two activities with one
  // right each.
  server.practice.failNext('/webapi/api/girls/activity-plan', 200, activities)
  await openScreen('/girl/my-skills')
  await sees('deletable')
  expect([...document.querySelectorAll('.marks button')].map(button => button.getAttribute('aria-label')))
    .toEqual(['Delete deletable', 'Edit editable'])
})

test('her own activity is added, unticked, changed and deleted; a failed tick is put back', async () => {
  await server.signInAs('girl')
  await openScreen('/girl/my-skills')
  await sees('People Skills')
  await press('Add Custom Activity')
  await press('Save')
  await sees('Skill/Description cannot be empty.')
  await fill('Select the Skill Type', 'People Skills')
  await fill('Enter the Activity Description', 'Wave')
  await press('Save')
  await sees('Wave')
  // The first untick is refused. Her tick must come back, or the second press would send `plans:
  // true` instead of another untick.
  server.practice.failNext('/webapi/api/girls/activity-plan/plans', 400, { errors: [{ message: 'Not now.' }] })
  await press('I plan to: Wave')
  await sees('Not now.')
  await press('I plan to: Wave')
  await sees('The activity has been successfully removed from your plan.')
  await press('Edit Wave')
  await fill('Edit the Activity Description', 'Smile')
  await press('Save')
  await press('Delete Smile')
  await seesNoMore('Smile')
  const untick = { id: expect.any(Number), plans: false }
  expect(changes()).toEqual([
    { skill_id: 3, description: 'Wave' }, untick, untick, { skill_id: 3, description: 'Smile' }, undefined,
  ])
})
