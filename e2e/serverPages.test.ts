/*
 * Tests the screens that are built from the server's own pages, mostly the form of a bank, and how
 * they treat typing, double taps, refusals and failures. Some tests let the practice server answer
 * and then look into its data. Others put their own markup in place of the form and compare the
 * fields that the app posts. Such a page must be set up before the form is opened, because the app
 * asks for it at that moment.
 */
import { expect } from 'vitest'
import { deskJourney, journey, type Journey } from './journey'

/**
 * Waiting for the dashboard makes sure that signing in is over before the address changes.
 */
async function openBanks({ signIn, sees, open }: Journey) {
  await signIn('council')
  await sees('Dashboard')
  await open('/banks')
}

/** Lets the next form of a bank be this page, and tells what the app sends back. */
async function serve(page: Journey['page'], markup: string) {
  // Handed out while still empty and filled by the handler below, so a test can check it again
  // after each step.
  const sent: Record<string, string>[] = []
  await page.route('**/ported/bank/create?*', route => route.fulfill({ contentType: 'text/html', body: markup }))
  await page.route('**/ported/bank/save', (route) => {
    // A field name that came twice would keep only its last value here.
    sent.push(Object.fromEntries(new URLSearchParams(route.request().postData() ?? '')))
    // The save is answered on the spot, so the practice council stores nothing of it.
    return route.fulfill({ json: { StatusCode: 0, Message: 'Saved.' } })
  })
  return sent
}

journey('adds a bank, with Enter and after a refusal, and finds it in the list', async (app) => {
  const { page, press, fill, sees } = app
  await openBanks(app)
  // If the second click opened another dialog, there would be two fields labelled "Bank *", and
  // Playwright's locators refuse to act on more than one match.
  await page.getByRole('button', { name: 'Add New Bank' }).dblclick()
  // This name is only found again as typed if the message and the list show it as text and not as
  // markup.
  await fill('Bank *', 'Fox & "Sons" <b>')
  // Enter sends the form while the routing number is still missing, which brings the refusal; the
  // dialog has to stay open for the correction.
  await page.getByLabel('Bank *').press('Enter')
  await sees('A routing number has nine digits.')
  await fill('Routing number', '123456789')
  await press('Save')
  await sees('Fox & "Sons" <b> has been saved.')
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
  await page.getByRole('listitem').filter({ hasText: 'Fox & "Sons" <b>' }).waitFor()
})

journey('finds one of many banks from far down the list, and switches it off', async (app) => {
  const { page, practice, press, sees } = app
  const { banks } = practice.council
  const [first] = banks.values()
  // Adds sixty copies of the first bank, with ids 100 to 159. Key, id and name carry the same
  // number, so Branch 133 can be looked up under 133 at the end.
  for (let id = 100; id < 160; id++) banks.set(id, { ...first!, id, name: `Branch ${id}` })
  await openBanks(app)
  await page.getByText('Branch 114').scrollIntoViewIfNeeded()
  await page.getByLabel('Search this list').pressSequentially('branch 133')
  const box = page.getByRole('listitem').filter({ hasText: 'Branch 133' }).getByRole('checkbox')
  // The list was scrolled far down before the search shortened it. The box must come to rest more
  // than 56 pixels below the window's top before it is tapped.
  await expect.poll(() => box.evaluate(element => element.getBoundingClientRect().top)).toBeGreaterThan(56)
  await box.tap()
  await press('Yes')
  await sees('Branch 133 is inactive now.')
  // The box is polled because it may follow the message a little later; the line after it checks
  // that the practice data has changed too.
  await expect.poll(() => box.isChecked()).toBe(false)
  expect(banks.get(133)!.active).toBe(false)
})

journey('keeps what was typed when the form can\'t be sent', async (app) => {
  const { page, press, fill, sees, practice, expectError } = app
  expectError(/500/)
  await openBanks(app)
  await press('Add New Bank')
  await fill('Bank *', 'Fox Hollow Bank')
  // Only the next save fails. The dialog must survive that with its text, so that the user can
  // simply press Save again.
  practice.failNext('/ported/bank/save')
  await press('Save')
  await sees('An error has occurred. Please try again.')
  expect(await page.getByLabel('Bank *').inputValue()).toBe('Fox Hollow Bank')
})

deskJourney('takes from a server\'s page what it shows, and nothing that acts', async (app) => {
  const { page, press, sees } = app
  // Whatever runs from this markup sets the global variable "hit", so one look at the window
  // afterwards covers script, event handlers, links and expressions alike. The style would hide
  // the app's main part if it were taken over.
  const sent = await serve(page, `
    <style>main { display: none }</style>
    <script>hit = 'script'</script>
    <form action="/ported/bank/save" onsubmit="hit = 'form'">
      <img src="data:," onerror="hit = 'picture'" alt="">
      <svg><a href="javascript:hit='drawing'"><text y="20">Drawing</text></a></svg>
      <p><a href="javascript:hit='link'">Link</a> <a href="#" onclick="hit = 'handler'">Handler</a></p>
      <button data-click="bank.constructor('hit = 1')">Constructor</button>
      <button data-click="bank.cancel(hit = 'value')">Expression</button>
      <button data-click="office.cancel()">Foreign</button>
      <input name="id" value="bank.cancel()">
      <a class="btn" ng-click="bank.save();" ng-show="bank.isNew()">Save</a>
    </form>`)
  await openBanks(app)
  await press('Add New Bank')
  await sees('Link')
  for (const name of ['Link', 'Handler', 'Constructor', 'Expression', 'Foreign']) await page.getByRole('dialog').getByText(name).click()
  await page.getByRole('dialog').getByRole('textbox').fill('7')
  // includeHidden finds the heading even if the open dialog hides the rest from assistive
  // technology. waitFor still demands that it can be seen, which fails if the served style took
  // effect.
  await page.getByRole('heading', { name: 'Manage Banks', includeHidden: true }).waitFor()
  expect(await page.evaluate(() => 'hit' in window)).toBe(false)
  // A followed "#" link would have changed the hash.
  expect(page.url()).toMatch(/#\/banks$/)
  expect(sent).toEqual([])

  // In the markup this is a link without an address, yet it must be found as a button and answer
  // to Enter. The posted id is the 7 typed above, in place of the served "bank.cancel()", which
  // counts as mere text.
  await page.getByRole('button', { name: 'Save' }).press('Enter')
  await sees('Saved.')
  expect(sent).toEqual([{ id: '7' }])
})

journey('gives marked fields their editors, and sends what the server knows', async (app) => {
  const { page, press, sees } = app
  const sent = await serve(page, `
    <form action="/ported/bank/save">
      <p><label for="Phone">Phone</label><input id="Phone" name="Phone" alt="phone-us" value="4065550100"></p>
      <p><label for="Zip">Zip</label><input id="Zip" name="Zip" alt="zip"></p>
      <p><label for="Day">Day</label><input id="Day" name="Day" alt="date-us" value="2/3/2018 12:00:00 AM"></p>
      <p><label for="Amount">Amount</label><input id="Amount" name="Amount" alt="numeric" max="1100" value="1,005.50"></p>
      <button data-click="bank.save()">Save</button>
    </form>`)
  await openBanks(app)
  await press('Add New Bank')
  // The served values are turned into what the editors show: 4065550100 gets its brackets and
  // dash, 2/3/2018 is read month first as 2018-02-03, and 1,005.50 loses its comma.
  expect(await page.getByLabel('Phone').inputValue()).toBe('(406) 555-0100')
  expect(await page.getByLabel('Day').inputValue()).toBe('2018-02-03')
  expect(await page.getByLabel('Amount').inputValue()).toBe('1005.50')
  await page.getByLabel('Phone').fill('')
  // The leading 1 and the punctuation are dropped, which leaves 2345678901. Below, the x falls out
  // of the zip, which leaves 59012.
  await page.getByLabel('Phone').pressSequentially('1 (234) 567-8901')
  await page.getByLabel('Zip').pressSequentially('5901x2')
  await page.getByLabel('Day').fill('2026-11-05')
  // The first is one more than the maximum of 1100, the second is a number only in scientific
  // notation, and the third has commas that fit no reading. Each is tried with the button and with
  // Enter, and nothing may be sent.
  for (const wrong of ['1,101', '1e3', '9,9,5']) {
    await page.getByLabel('Amount').fill(wrong)
    await press('Save')
    await page.getByLabel('Amount').press('Enter')
  }
  expect(sent).toEqual([])
  await page.getByLabel('Amount').fill('')
  // A single comma before one digit counts as a decimal point, so 99,5 is posted as 99.5.
  // ArrowDown must not step the value down, as it would in a browser's number field.
  await page.getByLabel('Amount').pressSequentially('99,5')
  await page.getByLabel('Amount').press('ArrowDown')
  await page.getByLabel('Amount').press('Enter')
  await sees('Saved.')
  expect(sent).toEqual([{ Phone: '2345678901', Zip: '59012', Day: '11/5/2026', Amount: '99.5' }])
})

deskJourney('reads a comma where the server drew a number field, and Enter in a list presses no hidden Save', async (app) => {
  const { page, press, sees } = app
  const sent = await serve(page, `
    <form action="/ported/bank/save">
      <p><label for="Fee">Fee</label><input type="number" id="Fee" name="Fee"></p>
      <select aria-label="Kind" size="2"><option>Checking<option>Savings</select>
      <input type="submit" hidden data-click="bank.save()"><a data-click="bank.save()">Save</a>
    </form>`)
  await openBanks(app)
  await press('Add New Bank')
  // A browser may answer Enter in a form by pressing its submit button, here the hidden one. That
  // would add a save without the fee to the list checked below.
  await page.getByLabel('Kind').press('Enter')
  // The line break at the end is typed as Enter, and here it does save. The list has no name, so
  // only the fee is posted.
  await page.getByLabel('Fee').pressSequentially('4,50\n')
  await sees('Saved.')
  expect(sent).toEqual([{ Fee: '4.50' }])
})

journey('folds a group once for a double tap on its header', async ({ page, signIn, open, press, sees }) => {
  await signIn('council')
  await open('/councilpermission')
  await press('Service Unit')
  // Now the dialog fills the phone, and the next header stays under the finger.
  await press('Cookie Orders')
  await sees('Submit orders')
  const header = page.getByRole('dialog').getByRole('button', { name: 'Recognitions' })
  // Two separate clicks would unfold the group and fold it again; it has to end unfolded.
  await header.dblclick()
  expect(await header.getAttribute('aria-expanded')).toBe('true')
})

deskJourney('keeps the lanes of a locked schedule within their limits; Enter leads to the next day\'s', async (app) => {
  const { page, practice, signIn, open, press, sees } = app
  // Appointments are what locks the schedule; the message about them is awaited in each round
  // below.
  practice.council.stations.get(801)!.hasAppointments = true
  await signIn('council')
  await sees('Dashboard')
  await open('/deliverystations')
  // A 1 is raised to 2 and a 9 is lowered to 4, the limits for Monday's lanes.
  for (const [typed, posted] of [['1', '2'], ['9', '4']] as const) {
    await page.getByRole('row', { name: 'North Fork Fairground' }).getByRole('button', { name: 'Schedule' }).click()
    await sees('appointments exist')
    await page.getByRole('button', { name: 'OK', exact: true }).click()
    await page.getByLabel('Monday Lanes').selectText()
    // The Enter between the digits moves on to Tuesday, so the 3 has to arrive there and not in
    // Monday's field.
    await page.keyboard.type(`${typed}\n3`)
    // Waiting starts before Save is pressed, or the request could be gone before anyone looks for
    // it.
    const request = page.waitForRequest(request => request.method() === 'POST')
    await press('Save')
    const sent = new URLSearchParams((await request).postData()!)
    expect([sent.get('MondayLanes'), sent.get('TuesdayLanes')]).toEqual([posted, '3'])
    // The old dialog must be gone before the next round opens the schedule again.
    await page.getByRole('dialog', { name: 'Schedule' }).waitFor({ state: 'hidden' })
  }
})

deskJourney('assigns service units to a bank, which then can\'t be deleted, only switched off', async (app) => {
  const { page, press, sees, seesNoMore } = app
  await openBanks(app)
  const row = page.getByRole('row', { name: 'Prairie Union Bank' })
  await row.getByRole('button', { name: 'Assign' }).click()
  await page.getByRole('dialog').getByRole('combobox').selectOption('Service Units')
  await page.getByLabel('Cedar Ridge').check()
  await page.getByLabel('Willow Bend').check()
  await page.getByRole('dialog').getByRole('button', { name: 'Assign', exact: true }).click()
  await sees('Are you sure you want to assign all 2 Service Units to the selected bank?')
  await press('Yes')
  await sees('Assigned (2)')
  await page.getByRole('button', { name: 'Close' }).last().click()

  await row.getByRole('button', { name: 'Delete' }).click()
  await press('Yes')
  await sees('Prairie Union Bank still serves 2 service units.')
  await row.getByRole('checkbox').click()
  // After a No the bank must still be active; only the Yes further down switches it off.
  await page.getByRole('button', { name: 'No', exact: true }).click()
  await seesNoMore('Are you sure')
  expect(await row.getByRole('checkbox').isChecked()).toBe(true)
  await row.getByRole('checkbox').click()
  await press('Yes')
  await sees('Prairie Union Bank is inactive now.')
  await expect.poll(() => row.getByRole('checkbox').isChecked()).toBe(false)
})
