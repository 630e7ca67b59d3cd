/*
 * Drives the troop's dashboard as a signed-in user against a practice server whose records and
 * answers the tests can change. The tests open a page, act through the labels a user sees, and
 * then check the text on the screen or the requests that the server has recorded. failNext puts a
 * prepared answer in place of the next one from an address, so it has to be called before the step
 * that sends the request. The last test needs no screen and checks the conversion of packages into
 * the chosen unit.
 */
import { expect, test, vi } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { accountOfTroop } from '@practice/dashboards/accounts'
import { book, financeTypes } from '@practice/office/financeRecords'
import { chooseInMenu, chooseInRow, fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { allAnswered, eventually, usePractice } from '@practice/testing/usePractice'
import { getCookieMeasurementSize } from '@/filters/quantities'
import { showCents } from '@/services/tools/money'

const server = usePractice()

/**
 * The page is the last part of a route's address, so dashboard or manage-troop.
 */
async function openAsTroop(page = 'dashboard') {
  await server.signInAs('troop')
  await openScreen(`/volunteer/troop/${page}`)
}

test('a deposit lowers what the troop owes, on its dashboard and in the bank file alike', async () => {
  const { council } = server.practice
  const troop = council.troops.get(1001)!
  const owed = accountOfTroop(council, troop).balanceDue
  await openAsTroop()
  await sees(`Balance Due ${showCents(owed)}`)

  // The deposit of $100.50 goes straight into the council's records and not through the page,
  // which therefore has to fetch its figures again to show it.
  book(council, { troop, type: financeTypes[0], day: '2020-01-02', cents: 10_050, reference: '' })
  await press('Refresh the figures')
  await sees('Dashboard data has been refreshed.')
  await sees(`Balance Due ${showCents(owed - 10_050)}`)

  await server.signInAs('council')
  const everything = { district_ids: [], serviceunit_ids: [], remaining_orders_percent: 100, bill_cut_off_date: '2999-01-01T12:00:00' }
  const file = await fetch('/webapi/api/ach/ach_download', { method: 'POST', body: JSON.stringify({ ...everything, troop_ids: [1001] }) })
  // The amount is the last field of the whole file, which works because only troop 1001 is asked
  // for. It is in dollars with two decimals: 50_000 cents owed less 10_050 would read 399.50.
  expect((await file.text()).split('\t').at(-1)).toBe(((owed - 10_050) / 100).toFixed(2))
})

test('a section that fails says so, while the rest works', async () => {
  server.practice.failNext('/webapi/api/tasks')
  // This answer succeeds with status 200 but has null for what was sold, which must read N/A and
  // not break the section.
  server.practice.failNext('/webapi/api/organizations/sale-summary', 200, { sold: null, onhand: { total_quantity: 0 } })
  await openAsTroop()
  await sees('The tasks could not be loaded.')
  await sees('Snow on the pass')
  await sees(/TOTAL SOLD \(Packages\) This Season N\/A N\/A/)
  // Only one answer was replaced, so the second request for the tasks gets the real list.
  await press('Try Again')
  await sees('Make the first deposit')
})

test('only a whole number is sent as the goal', async () => {
  await openAsTroop()
  // A lenient parse would turn 12x into 12, and Number would turn the empty text into 0, so
  // neither may decide what is valid.
  for (const text of ['12x', '-1', '']) {
    await fill('Update my package goal', text)
    await press('Update')
    await sees('Goal must be a number and cannot be negative.')
  }
  // Zero is a valid goal and must not be taken for a missing one. The list below has to match in
  // length too, so it also shows that the three refused texts sent nothing.
  await fill('Update my package goal', '0')
  await press('Update')
  await sees('Goal has been updated.')
  expect(server.sentBy('PATCH')).toMatchObject([{ path: '/webapi/api/troops/goals/goal', body: { goal: 0 } }])
})

test('updating the goal keeps a description that is not saved yet, until its own Update', async () => {
  await openAsTroop('manage-troop')
  await sees('1,800')
  await fill('Troop Goal Description', 'A trip to the sea')
  await fill('Update my package goal', '02000')
  await press('Update')
  await sees('2,000')
  // The field is written anew from the saved number, so the leading zero of 02000 is gone.
  expect(document.querySelector<HTMLInputElement>('.goalPanels input')!.value).toBe('2000')
  expect(document.querySelector('textarea')!.value).toBe('A trip to the sea')

  // Both forms have a button called Update, so the press is limited to the form around the
  // textarea.
  await press('Update', document.querySelector('textarea')!.form!)
  await sees('Goal description has been updated.')
  expect(server.changes('goals/description')).toMatchObject([{ body: { description: 'A trip to the sea' } }])
})

test('only pages of the web are opened outside', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  // The script's address contains the letters http, so a search for them anywhere in the link
  // would let it through.
  const links = { Outside: 'https://cms.example/', Script: 'javascript:alert("http")' }
  server.practice.failNext('/webapi/api/troops/actions', 200, Object.entries(links).map(([title, link]) => ({ title, link })))
  await openAsTroop()
  await press('Outside')
  await press('Script')
  expect(open.mock.calls.map(([address]) => address)).toEqual(['https://cms.example/'])
  expect(window.location.protocol).toBe('http:')
})

test('the second page asks only for the plan; a cheer that fails stays in its line', async () => {
  await openAsTroop()
  await sees('Net Transfer')
  await sees('Manage Orders')
  await allAnswered()
  // Emptied only after all is answered, so that no late request of the first page is counted for
  // the second.
  server.requests.length = 0
  await press('Goals & Online Activities')
  await sees(/Troop Recognition Plan Sell \d+ - \d+ Packages/)
  expect(server.requests.map(({ path }) => path)).toEqual(['/webapi/api/recognition-goals'])

  await fill('Cheer for Zoë', 'Go!')
  const line = document.querySelector<HTMLInputElement>('[placeholder="Send a cheer..."]')!
  // The first Send is refused and must leave the text for another try; the second gets the normal
  // answer and empties the line.
  server.practice.failNext('/webapi/api/cheers', 400, { errors: [{ message: 'Not now' }] })
  await press('Send')
  await sees('Not now')
  expect(line.value).toBe('Go!')
  await press('Send')
  await eventually(() => expect(line.value).toBe(''))
  expect(server.sentBy('POST').at(-1)!.body).toEqual({ recipient_id: 10_001, subject: '', message: 'Go!' })

  await fill('Subject', 'Pick-up')
  await press('Submit')
  await press('Remove Pick-up')
  await sees('Message has been deleted.')
  await seesNoMore('Pick-up')
})

test('what is written while a message is sent is the next one', async () => {
  await openAsTroop()
  await press('Goals & Online Activities')
  await fill('Subject', 'Pick-up')
  const subject = document.querySelector<HTMLInputElement>('[placeholder="Subject"]')!
  // The answer waits until answerNow is called, which leaves time to write the next subject in
  // between.
  const answerNow = holdBack('/webapi/api/messages')
  await press('Submit')
  // The field is emptied on sending. If that waited for the answer, it would wipe out Rally below.
  expect(subject.value).toBe('')
  await fill('Subject', 'Rally')
  answerNow()
  await sees('Troop message has been sent.')
  expect(subject.value).toBe('Rally')
})

test('a second press sends no empty message', async () => {
  await openAsTroop()
  await press('Goals & Online Activities')
  await press('Submit')
  await sees('You cannot send an empty message.')
  await fill('Subject', 'Pick-up')
  await press('Submit')
  await sees('Troop message has been sent.')
  // The form is empty again by now, so this press has nothing to send. Waiting for all answers
  // makes sure that a stray request would be counted.
  await press('Submit')
  await allAnswered()
  expect(server.sentBy('POST')).toHaveLength(1)
})

test('the grids follow the tab and the unit', async () => {
  // What customers have paid by card would count as collected too.
  server.practice.council.customerOrders.clear()
  // With 12 packages to a case, 30 packages are 2 cases and 6 packages, which the grid shows as
  // 2/6.
  const summary = { total_quantity: 30, total_value: 180, cookies: [{ id: 2, quantity: 30 }] }
  server.practice.failNext('/webapi/api/troops/sold', 200, [
    { girl_id: 10_002, first_name: 'Ada', summary },
    { first_name: 'Bo', summary: null },
  ])
  await openAsTroop()
  await sees('Net Transfer')
  await press('Show Girl Self Reporting')
  await sees('Social Other')
  await press('Sold By Cookies')
  await press('Cases/Packages')
  await sees('Ada N/A 2/6 $180.00 0 2/6 0')
  await sees('Bo N/A N/A N/A 0 0')
  // The total stays at 30 packages although the rows above are in cases and packages.
  await sees('TOTAL # 30 TOTAL $ $180.00 TM 0 CC 30')
  await press('Girl Financial Responsibility')
  await sees('Amount Collected $75.00')
  await press('Sold By Cookies')
  // Bo has no summary and so no total value, which is why this filter takes that row away.
  await chooseInMenu('Filter by Total $', '$180.00')
  await press('Packages')
  await sees('Ada N/A 30')
  await seesNoMore('Bo N/A')
  await chooseInRow('Ada', 'View Girl')
  // The address ends in the girl_id of the prepared row, 10_002.
  await eventually(() => expect(window.location.hash).toBe('#/volunteer/troop/girl-profile/10002'))
})

test('a girl owes what she has not paid yet, in her row and in the sum', async () => {
  const rows = [['Ada', 30.3, 10.1], ['Bo', 5, null]]
    .map(([first_name, total_owed, amount_paid]) => ({ first_name, total_owed, amount_paid }))
  // A payment of null counts as 0, so Bo still owes the full 5. The sums are 30.3 + 5 = 35.3 owed,
  // 10.1 paid and 25.2 due.
  server.practice.failNext('/webapi/api/troops/financial-summary', 200, rows)
  await openAsTroop()
  await press('Girl Financial Responsibility')
  await sees('$30.30 $10.10 $20.20')
  await sees('Total Owed $35.30 Amount Collected $10.10 Balance Due $25.20')
})

// Cases are cut toward zero: -30 packages of 12 are -2.5 cases and read -2, and -5 packages read
// 0. In the unit both, the rest follows the slash with the same sign, as in -2/-6. Without a
// number per case the packages themselves are shown, and packages of null read 0.
test.each([
  ['case', 30, 12, '2'], ['case', -30, 12, '-2'], ['case', -5, 12, '0'], ['both', -30, 12, '-2/-6'], ['both', 30, 24, '1/6'],
  ['both', null, 12, '0'], ['package', 30, 12, '30'], ['case', 30, null, '30'],
] as const)('in the unit "%s", %s packages of %s a case read %s', (unit, packages, perCase, text) => {
  expect(String(getCookieMeasurementSize(unit, packages, perCase))).toBe(text)
})
