/*
 * Drives forms in the real app: the caret in a phone number, a day chosen with keys, notes that
 * are typed but not saved, and controls that pinned buttons could hide. The journeys share no
 * state, since each gets a practice server and a browser context of its own. Several of them type
 * order notes first, because unsaved text is what makes the app ask before it leaves a screen.
 */
import { expect } from 'vitest'
import { day } from '@practice/council/dates'
import { showDay } from '@/services/tools/days'
import { deskJourney, journey } from './journey'

journey('keeps the caret where the user put it while a phone number gets its form', async ({ signIn, open, page }) => {
  await signIn('troop')
  await open('/edit-user')
  const phone = page.getByLabel('Phone')
  await phone.fill('')
  await phone.pressSequentially('2x34567.8901')
  expect(await phone.inputValue()).toBe('(234) 567-8901')
  await phone.press('Home')
  // After Home, two steps to the right put the caret behind "(2". Typing 98 there makes the digits
  // 298345678901, and the form keeps the first ten, so 01 falls off the end.
  await page.keyboard.press('ArrowRight')
  await page.keyboard.press('ArrowRight')
  await page.keyboard.type('98')
  expect(await phone.inputValue()).toBe('(298) 345-6789')
  // The two Backspaces take 8 and 9 out again, which leaves 23456789. The 7 then goes in behind
  // the 2 and gives 273456789, one digit short of a full number.
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Backspace')
  await page.keyboard.type('7')
  expect(await phone.inputValue()).toBe('(273) 456-789')
})

deskJourney('picks a day with the keyboard alone', async ({ signIn, open, page, practice }) => {
  await signIn('council')
  await open('/downloadach')
  const cutOff = page.getByRole('button', { name: /Cut.?off/i })
  await cutOff.press('Enter')
  // The arrows stop at the last day that can be picked, which is today.
  for (const key of ['ArrowUp', 'ArrowDown', 'ArrowDown', 'PageDown', 'ArrowLeft', 'Enter']) await page.keyboard.press(key)
  // From today, Up goes back a week and Down returns. The second Down and PageDown can't go
  // further, so Left ends on yesterday, which is day -1.
  expect(await cutOff.innerText()).toBe(showDay(day(practice.council, -1), 'M/D/YYYY'))
  await page.keyboard.press('Enter')
  await page.keyboard.press('Escape')
  expect(await page.getByRole('dialog').count()).toBe(0)
})

journey('asks before unsaved changes are lost, by a link and by a reload', async ({ signIn, open, page, press, fill, sees }) => {
  await signIn('troop')
  await open('/orders/damaged/')
  await fill('Order notes', 'Crushed')
  // This returns although the contact screen isn't reached, because open also takes a question
  // from the app as an arrival.
  await open('/contact')
  await press('Cancel')
  expect(page.url()).toContain('/orders/damaged')
  const asked = page.waitForEvent('dialog')
  // The reload can't finish before the browser's dialog is answered, so it is started here and
  // awaited only after accept.
  const reloaded = page.reload()
  await (await asked).accept()
  await reloaded
  expect(await page.getByLabel('Order notes').inputValue()).toBe('')
  // The reloaded form is empty, so leaving it now brings no question.
  await open('/forgotpassword')
  await sees('Forgot')
})

journey('is where it was after two steps back that the user has taken back', async ({ signIn, open, page, press, fill, sees }) => {
  await signIn('troop')
  await open('/reports')
  await page.waitForFunction(() => document.title.includes('Reports'))
  await open('/edit-user')
  await page.getByLabel('Fax').waitFor()
  await open('/orders/damaged/')
  await fill('Order notes', 'Crushed')
  // The second step back is taken while the question about the first still stands, so the single
  // Cancel below has to undo both.
  for (const address of ['/edit-user', '/reports']) {
    await page.evaluate(() => window.history.back())
    await page.waitForURL(`**/#${address}`)
    await sees('Are you sure you want to leave this page?')
  }
  await press('Cancel')
  await page.waitForURL(/#\/orders\/damaged/)
  expect([await page.getByRole('dialog').count(), await page.getByLabel('Order notes').inputValue()]).toEqual([0, 'Crushed'])
})

journey('asks about unsaved changes before the session or the role is given up', async ({ signIn, open, page, press, fill, sees }) => {
  await signIn('several')
  await sees('Dashboard')
  await open('/orders/damaged/')
  await fill('Order notes', 'Crushed')
  await press('Your account')
  await press('Sign Out')
  await press('Cancel')
  expect(page.url()).toContain('/orders/damaged')

  await press('Your account')
  await press('Switch User')
  await page.getByRole('dialog').getByText('Service Unit').click()
  await press('Apply')
  // Unlike the Cancel above, this gives up the notes, and the change of role goes through.
  await press('Continue')
  await page.waitForURL('**/#/volunteer/dashboard')
})

journey('says why it asks when a save finds the session lost', async ({ signIn, open, press, fill, sees, page, practice, expectError }) => {
  expectError(/401/)
  await signIn('troop')
  await sees('Troop Dashboard')
  await open('/orders/damaged/')
  await press('One more Trail Mints')
  await fill('Order notes', 'Crushed')
  // The sessions end on the server alone, so the page learns of it from the answer to Save.
  practice.sessions.endAll()
  await press('Save')
  await sees('You are no longer signed in.')
  await press('Cancel')
  expect(await page.getByLabel('Order notes').inputValue()).toBe('Crushed')
})

journey('keeps the buttons in sight until their own place shows', async ({ signIn, open, page }) => {
  await signIn('troop')
  await open('/edit-user')
  const save = page.getByRole('button', { name: 'Save' })
  // Measures from the top of Save to the lower edge of the phone's window, which is 844 px high.
  // Under 100 the button is pinned there; above 100 it has moved up to its own place.
  const distance = async () => 844 - (await save.boundingBox())!.y
  await expect.poll(distance).toBeLessThan(100)
  await page.evaluate(() => window.scrollTo(0, document.body.scrollHeight))
  await expect.poll(distance).toBeGreaterThan(100)
  await page.evaluate(() => window.scrollTo(0, 0))
  await expect.poll(distance).toBeLessThan(100)
})

journey('hides nothing behind the pinned buttons or the page\'s edge', async ({ signIn, page, press, sees }) => {
  await signIn('girl')
  await press('Your account')
  await press('Edit Profile')
  const choice = page.getByRole('combobox', { name: 'Sock' })
  // Brings the lower edge of the box to that of the window, where the pinned buttons lie: an edge
  // at 1000 px scrolls by 1000 - 844 = 156. The focus must then move the box clear of them.
  await choice.evaluate(box => window.scrollBy(0, box.getBoundingClientRect().bottom - window.innerHeight))
  await choice.focus()
  const save = await page.getByRole('button', { name: 'Save' }).boundingBox()
  expect((await choice.boundingBox())!.y + 22).toBeLessThan(save!.y)

  await page.getByRole('button', { name: 'More information' }).first().click()
  await sees('We will need your size if you get a T-Shirt')
  // The opened explanation must not make the page wider than the phone's 390 px.
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(390)
})
