import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

journey('keeps the caret where the user put it while a phone number gets its form', async ({ open, page }) => {
  await open('/control-gallery')
  const phone = page.getByLabel('Phone')
  await phone.fill('')
  await phone.pressSequentially('2x34567.8901')
  expect(await phone.inputValue()).toBe('(234) 567-8901')
  await phone.press('Home')
  await page.keyboard.press('ArrowRight')
  await page.keyboard.press('ArrowRight')
  await page.keyboard.type('98')
  expect(await phone.inputValue()).toBe('(298) 345-6789')
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Backspace')
  await page.keyboard.type('7')
  expect(await phone.inputValue()).toBe('(273) 456-789')
})

deskJourney('picks a day with the keyboard alone', async ({ open, page }) => {
  await open('/control-gallery')
  const day = page.getByRole('button', { name: /^Between two days/ })
  await day.press('Enter')
  for (const key of ['PageDown', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter']) await page.keyboard.press(key)
  // The arrows stop at the last day that can be picked.
  expect(await day.innerText()).toBe('3/20/2026')
  await page.keyboard.press('Enter')
  await page.keyboard.press('Escape')
  expect(await page.getByRole('dialog').count()).toBe(0)
})

journey('asks before unsaved changes are lost, by a link and by a reload', async ({ open, page, press, sees }) => {
  await open('/control-gallery')
  await page.getByLabel('Troop name').fill('Troop 7')
  await open('/login')
  await press('Cancel')
  expect(page.url()).toContain('/control-gallery')
  const asked = page.waitForEvent('dialog')
  const reloaded = page.reload()
  await (await asked).accept()
  await reloaded
  await sees('Not valid, unchanged')
  await open('/login')
  await sees('Forgot your')
})

journey('is where it was after two steps back that the user has taken back', async ({ open, page, press, sees }) => {
  await open('/forgotpassword')
  await sees('Forgot')
  await open('/login')
  await page.getByLabel('Username').waitFor()
  await open('/control-gallery')
  await page.getByLabel('Troop name').fill('Troop 7')
  for (const address of ['/login', '/forgotpassword']) {
    await page.evaluate(() => window.history.back())
    await page.waitForURL(`**/#${address}`)
    await sees('Are you sure you want to leave this page?')
  }
  await press('Cancel')
  await page.waitForURL('**/#/control-gallery')
  expect([await page.getByRole('dialog').count(), await page.getByLabel('Troop name').inputValue()]).toEqual([0, 'Troop 7'])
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
  practice.sessions.endAll()
  await press('Save')
  await sees('You are no longer signed in.')
  await press('Cancel')
  expect(await page.getByLabel('Order notes').inputValue()).toBe('Crushed')
})

journey('keeps the buttons in sight until their own place shows', async ({ open, page }) => {
  await open('/control-gallery')
  const save = page.getByRole('button', { name: 'Save' })
  const distance = async () => 844 - (await save.boundingBox())!.y
  await expect.poll(distance).toBeLessThan(100)
  await page.getByRole('heading', { name: 'Buttons' }).scrollIntoViewIfNeeded()
  await expect.poll(distance).toBeGreaterThan(100)
  await page.evaluate(() => window.scrollTo(0, 0))
  await expect.poll(distance).toBeLessThan(100)
})

journey('hides nothing behind the pinned buttons or the page\'s edge', async ({ open, page, sees }) => {
  await open('/control-gallery')
  const choice = page.getByLabel('I accept the terms')
  await choice.evaluate(box => window.scrollBy(0, box.getBoundingClientRect().bottom - window.innerHeight))
  await choice.focus()
  const save = await page.getByRole('button', { name: 'Save' }).boundingBox()
  expect((await choice.boundingBox())!.y + 22).toBeLessThan(save!.y)

  await page.getByRole('button', { name: 'More information' }).first().click()
  await sees('The name that customers see on their receipt.')
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(390)
})
