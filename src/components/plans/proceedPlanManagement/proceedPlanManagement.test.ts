/*
 * Drives the proceed plan screens as a council user would, against a practice server, and checks
 * both what is shown and what was sent or stored. Each test starts with a fresh sign-in, opens its
 * own screen and presses on through dialogs and questions. Waiting for a text between steps
 * matters, because the lists, dialogs and answers arrive asynchronously.
 */
import { beforeEach, expect, test } from 'vitest'
import { pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()
beforeEach(() => server.signInAs('council'))

/**
 * Also serves a dialog that stayed open after a refused save: fields that aren't named keep what
 * they had. `fields` is spread last, so a test can replace 'All Cookies'.
 */
async function fillRow(fields: Record<string, string>) {
  await sees('Gluten Free')
  for (const [label, text] of Object.entries({ 'Cookie Type': 'All Cookies', ...fields })) await fill(label, text)
  await press('Save')
}

test('a new plan is checked and sent with the rows of its basis only', async () => {
  await openScreen('/proceedplan/edit')
  await sees('Total Packages Sold')
  await fill('Name', 'Levels')
  await fill('Type *', 'Troop')
  await fill('Cookie Order Basis', 'Total Packages Sold')
  await press('Save')
  await sees('Plan must have at least one plan range/level.')

  await press('Add Range')
  // Breaks two rules at once, a proceed of 0.00 and a minimum of 10 above a maximum of 5, to see
  // both messages together.
  await fillRow({ Proceed: '000', Min: '10', Max: '5' })
  await sees('Proceed must be greater than 0. Range Min value cannot be greater than Max value.')
  // The dialog is still open with its minimum of 10, so this row becomes 10 to 100.
  await fillRow({ Proceed: '125', Max: '100' })
  await sees('1.25')
  await press('Add Range')
  // Starting at 102 after 100 leaves out 101, which is more than the one whole step allowed.
  await fillRow({ Proceed: '150', Min: '102', Max: '200' })
  await sees('1.50')
  await press('Save')
  await sees('range items cannot have gaps/overlap.')

  // The two range rows stay in the form under the other basis; the body below shows that they are
  // not sent.
  await fill('Cookie Order Basis', 'Level')
  await press('Add Level')
  await sees('Robins')
  await fillRow({ 'Proceed': '050', 'Troop Level': 'Robins' })
  await sees('0.50')
  await press('Save')
  await sees('Manage Proceed Plans')
  // A single change proves that the refused saves sent nothing. The row's id went from -1 to 0 in
  // its dialog, and "050" arrived as 0.5.
  expect(server.changes().map(({ body }) => body)).toEqual([{
    id: -1, name: 'Levels', type_id: '1', basis_id: '5', recognition_type_id: '1', is_default: false, range_items: [],
    level_items: [{ id: 0, proceed: 0.5, troop_level_id: '3', troop_level: 'Robins', cookie_type_id: '0', cookie_type: 'All Cookies' }],
  }])
})

test('a row is deleted after a question, and the plan is saved without it', async () => {
  await openScreen('/proceedplan/edit?id=62')
  await pressInRow('1.10', 'Delete')
  await sees('delete the item: All Cookies - 1000 - 99999 ?')
  await press('Yes')
  await seesNoMore('1.10')
  await press('Save')
  await sees('Manage Proceed Plans')
  // The row with 0.95 is left, and a single range can have no gap, so the save goes through.
  expect(server.practice.council.proceedPlans.get(62)!.rows).toMatchObject([{ proceed: 0.95 }])
})

test('a stored plan is put without its notes; a refusal stands in the message box, a failed assignment is told', async () => {
  await openScreen('/proceedplan/edit?id=62')
  await sees('Proceed Plan Details')
  await fill('Name', 'Classic Proceeds')
  await press('Save')
  await sees('Please correct the following errors: There is a plan named Classic Proceeds already.')
  expect(server.changes()[0]).toMatchObject({
    method: 'PUT',
    path: '/webapi/api/proceedplan',
    body: { id: 62, is_active: true, existingMin: 0 },
  })
  // The service picks the fields it keeps when it reads a plan, and notes are not among them.
  expect(server.changes()[0]!.body).not.toHaveProperty('notes')

  server.practice.failNext('/webapi/api/proceedplan/assigntotroops')
  await press('Assign To All Troops')
  await sees('to all Troops?')
  await press('Yes')
  await sees('An error has occurred.')
})

test('the list switches a plan off after a question, and keeps one whose deletion is refused', async () => {
  await openScreen('/proceedplans')
  await press('Active', await rowWith('Everybody Sells'))
  await sees('deactivate the proceedplan plan: Everybody Sells?')
  await press('Yes')
  await sees('Everybody Sells is inactive now.')
  // The answer has status 200, so it is the body that must make the screen show the message.
  server.practice.failNext('/webapi/api/proceedplan/setactivationstate', 200, { StatusCode: 1, Message: 'It is active again.' })
  await press('Active', await rowWith('Early Payers'))
  await sees('It is active again.')
  await press('Delete', await rowWith('Classic Proceeds'))
  await sees('delete the plan: Classic Proceeds ?')
  await press('Yes')
  await sees('Recognitions have been ordered under Classic Proceeds.')
})

// The assigned plans are read through functions because the table is built before the tests run.
// The last number is how many troops or units must have the plan.
test.each([
  [62, 'Troops', () => [...server.practice.council.troopPlans.values()].map(({ proceed }) => proceed), 24],
  [66, 'Service Units', () => [...server.practice.council.unitPlans.values()], 6],
])('plan %i is assigned to all %s', async (id, assignees, assigned, count) => {
  await openScreen(`/proceedplan/edit?id=${id}`)
  await press(`Assign To All ${assignees}`)
  await sees(`to all ${assignees}?`)
  await press('Yes')
  await eventually(() => expect(assigned()).toEqual(Array(count).fill(id)))
})

// Bounds are expected as stored, 1000 and not 1,000, while proceeds have two decimals.
test.each([
  ['Older Girl Opt-Out', /Plan Range Items.* 1 999 0.95 All Cookies 1000 99999 1.10/],
  ['Proceeds by Level', /Plan Level Items.* Falcons 0.95 All Cookies Finches 0.75/],
])('%s unfolds its rows', async (name, rows) => {
  await openScreen('/proceedplans')
  await press('Details', await rowWith(name))
  await sees(rows)
})
