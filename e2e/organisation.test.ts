/*
 * Builds and changes the council's organisation and calendar through their dialogs, from districts
 * down to girls, with cupboards, due dates and events. Most tests enter with an account at an
 * address, act in the dialog, wait for its message and then compare the council's data. Days are
 * counted from the practice council's own day, so the expected dates move along with it. Where a
 * refusal is tested, the same dialog then has to save, which shows that it kept what was typed.
 */
import { expect } from 'vitest'
import { day } from '@practice/council/dates'
import { showDay } from '@/services/tools/days'
import { deskJourney, journey, type Journey } from './journey'
import { addGirl, addTroop, inDialog } from './steps/organisationSteps'

/**
 * Waits until the sign-in has reached the dashboard. An address opened earlier could be overtaken
 * by that move.
 */
async function enter({ signIn, page, open }: Journey, account: string, address: string) {
  await signIn(account)
  await page.waitForURL(/dashboard/)
  await open(address)
}

deskJourney('adds a district, a service unit, a troop and a girl, one under the other', async (words) => {
  const { open, press, sees, page } = words
  const form = inDialog(words)
  await enter(words, 'council', '/districts')
  await press('Add New District')
  await form.fill('District Name', 'Bitterroot')
  await form.press('Save')
  await sees('Bitterroot has been saved.')

  await open('/serviceunits')
  await press('Add New Service Unit')
  await form.fill('Service Unit Name', 'Aspen Grove')
  await form.choose('District', 'Bitterroot')
  await form.press('Save')
  await sees('Aspen Grove has been saved.')

  const leader = { firstName: 'Ada', lastName: 'Lund', email: 'ada@mail.example' }
  await addTroop(words, { number: '777', unit: 'Aspen Grove', plan: 'Proceeds by Level', leader })
  // A row's name joins its cells in order, so this finds the troop only where its district stands
  // before it. The troop was given just its unit, and the district has to follow from that.
  await page.getByRole('row', { name: /Bitterroot.*777/ }).waitFor()

  await addGirl(words, '777', { firstName: 'Mira', lastName: 'Lund' })
  await page.getByRole('row', { name: /Bitterroot.*Aspen Grove.*777.*Mira/ }).waitFor()

  // Asks the server directly, to show that the search for organisations knows the new troop too
  // and finds nothing else under 777.
  const found = await page.request.post('/webapi/api/organizations/search', { data: { type: 'TROOP', query: '777' } })
  expect(await found.json()).toMatchObject([{ description: 'Troop 777' }])
})

deskJourney('moves the troops\' due date, and the higher levels and the calendar follow', async (words) => {
  const { page, practice: { council }, press, sees, open } = words
  await enter(words, 'council', '/council/preference')
  await page.getByRole('img', { name: 'From this day on' }).hover()
  await page.getByRole('tooltip').waitFor()
  await words.fill('Troop Order Due', day(council, 40))
  // The cupboards' date follows while the form is still open, 6 days after the troops' 40.
  expect(await page.getByLabel('Cupboard Order Due').inputValue()).toBe(day(council, 46))
  await press('Save')
  await press('Yes')
  // Both buttons were pressed, yet the save is refused until the end of the sale is moved to day
  // 50, behind the due date on day 40.
  await sees('The troops\' sale can\'t end before their initial orders are due.')

  await words.fill('Troop Sale Ends', day(council, 50))
  await page.getByLabel('Damaged').selectOption('Cases')
  await press('Save')
  await press('Yes')
  await sees('Council preferences updated successfully.')
  // The higher levels keep their distance: the service units are due 2 days after the troops, 40 +
  // 2 = 42, and the council's sale ends 6 days after theirs, 50 + 6 = 56.
  expect(council.preferences).toMatchObject({
    order_dates: { service_unit_due_date: day(council, 42), council_end_date: day(council, 56) },
    unit_of_measure: { damaged: 'CASES' },
  })
  await open('/council/importantdates')
  await sees(showDay(day(council, 40), 'MMMM D, YYYY'))
})

journey('adds pick-up times to a cupboard, and takes a new and a saved one away', async (words) => {
  const { page, practice: { council }, sees, seesNoMore } = words
  const form = inDialog(words)
  const cupboard = council.cupboards.get(501)!
  // Set apart before the dialog changes anything, since the cupboard's slots are replaced or
  // altered by the save.
  const [first, ...others] = cupboard.slots
  const date = day(council, 30)
  await enter(words, 'council', '/cupboards')
  await page.getByRole('button', { name: 'Edit' }).first().click()
  await form.press('Add Times')
  await sees('You must enter a date')
  await form.fill('Date', date)
  await page.getByLabel('From', { exact: true }).selectOption('10:00 AM')
  await form.choose('Until', '12:30 PM')
  // From 10:00 to 12:30 gives an hour at 600 minutes after midnight, one at 660, and a last half
  // hour from 720 to 750. The first of them is taken away again below, before it was ever saved.
  await form.press('Add Times')
  await form.press(`Remove ${showDay(date, 'M/D/YYYY')} 10:00 AM`)
  await form.press(`Remove ${showDay(first!.day, 'M/D/YYYY')} 10:00 AM`)
  await form.press('Save')
  // The dialog closes once the save is through, and only then are the slots worth comparing.
  await seesNoMore('Edit Cupboard')
  expect(cupboard.slots).toEqual([...others, { day: date, start: 660, end: 720 }, { day: date, start: 720, end: 750 }])
})

journey('adds an event by touch, changes it after a refusal, and deletes it', async (words) => {
  const { page, practice, press, sees, seesNoMore, expectError } = words
  const form = inDialog(words)
  await enter(words, 'council', '/events')
  await press('Add Event')
  await form.fill('Event Name', 'Tasting')
  await form.press('Save')
  await page.getByText('Tasting').tap()
  await form.press('Edit')
  await form.fill('Event Name', 'Big Tasting')
  expectError(/400/)
  // Only the next call is refused, so the second Save goes through with the name still in the
  // form.
  practice.failNext('/webapi/api/events', 400, { errors: [{ message: 'The hall is taken.' }] })
  await form.press('Save')
  await sees('The hall is taken.')
  // The new name must not appear in the calendar before the server has taken it. What stands in
  // the input is a value and not text, so it does not count here.
  expect(await page.getByText('Big Tasting').count()).toBe(0)
  await form.press('Save')
  await page.getByText('Big Tasting').tap()
  await form.press('Delete')
  await seesNoMore('Tasting')
  // The event can leave the page before the server has dropped it, so the size is polled.
  await expect.poll(() => practice.council.events.size).toBe(2)
})

deskJourney('draws events that share a number, and turns the month where buttons get no focus', async (words) => {
  const { page, press, sees } = words
  const startDate = new Date().setHours(0, 0, 0, 0)
  // Both events have the ID 0, so a calendar that told them apart by number alone would lose or
  // mix up one of them.
  const items = ['Orders due', 'Sale begins'].map(text => ({ ID: 0, text, startDate, ownerId: 2, is_automated: true }))
  // Has to be in place before the calendar is opened, as it answers in the server's stead.
  await page.route('**/api/events*', route => route.fulfill({ json: { items, usercanaddevent: true } }))
  await enter(words, 'council', '/events')
  for (const { text } of items) await sees(text)

  await press('Add Event')
  await page.locator('.velDatePicker .box').first().click()
  // As Safari does at a press.
  await page.locator('dialog[open]').focus()
  // With the focus on the dialog and not on the button, the date picker could think itself left
  // and close. Its calendar must still be there after the month has turned.
  await press('Next month')
  await page.locator('.calendar').waitFor()
})

deskJourney('tells a volunteer who double-clicks the calendar that it is the council\'s', async (words) => {
  const { page, practice: { council }, sees } = words
  await enter(words, 'troop', '/events')
  await page.getByText('Cookie Rally').dblclick()
  await sees('Only Council users and Admins can edit calendar events.')
  // Near the corner, because a click goes to the middle by default, where an event may lie.
  // Changing an event is refused at the double-click, adding one only at Save.
  await page.locator(`[data-date="${day(council)}"]`).first().dblclick({ position: { x: 10, y: 10 } })
  await inDialog(words).press('Save')
  await sees('Only Council users and Admins can add calendar events.')
})
