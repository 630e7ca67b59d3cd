import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

journey('the phone\'s Back leads from a later step to the one before, and from a server\'s form only after a question', async (user) => {
  const { signIn, open, press, sees, page } = user
  await signIn('girl')
  await open('/send-ecard')
  await page.getByRole('checkbox').first().check()
  await page.getByRole('button', { name: 'Next', exact: true }).click()
  await sees('Direct Ship is always offered')
  await page.goBack()
  expect(await page.getByRole('checkbox').first().isChecked()).toBe(true)

  const office = await user.another('phone')
  await office.signIn('council')
  await office.open('/bulkmail')
  await office.press('Add New Email')
  await office.page.goBack()
  await office.seesNoMore('Subject')
  await office.open('/bulkmail')
  await office.press('Add New Email')
  await office.fill('Subject', 'Thank you')
  await office.page.goBack()
  await office.press('Cancel')
  expect(await office.page.getByLabel('Subject').inputValue()).toBe('Thank you')
})

deskJourney('a screen that is long on its way says so, comes after two taps too, and loses nothing that is typed until then', async (user) => {
  const { signIn, open, fill, press, sees, page } = user
  await signIn('troop')
  await open('/orders/damaged/')
  const files: (() => void)[] = []
  await page.route('**/assets/**', async (route) => {
    await new Promise<void>((arrive) => { files.push(arrive) })
    await route.continue()
  })
  const choose = async () => {
    await page.getByRole('button', { name: /^Money/ }).hover()
    await page.locator('nav').getByRole('button', { name: 'Transactions' }).click()
  }
  await choose()
  await sees('Loading...')
  await choose()
  await fill('Order notes', 'Crushed')
  await expect.poll(() => files.length).toBeGreaterThan(0)
  await page.unroute('**/assets/**')
  for (const arrive of files) arrive()
  await sees('Are you sure you want to leave this page?')
  await press('Continue')
  await sees('Manage Financial Transactions')
})
