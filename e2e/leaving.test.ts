/*
 * Checks what Back and slow navigation do to a screen that is partly filled in. Within a form of
 * several steps, Back goes to the step before and keeps the entries; where entries would be lost,
 * the app asks first. The journeys use the browser's own history, so the order in which addresses
 * are opened decides where each Back leads.
 */
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'
import { nextEcardStep } from './steps/customerSteps'

journey('the phone\'s Back leads from a later step to the one before', async (girl) => {
  const { signIn, open, sees, page } = girl
  await signIn('girl')
  await open('/send-ecard')
  await page.getByLabel('customer@mail.example').check()
  await nextEcardStep(girl)
  await page.goBack()
  await sees('Who do you want to send e-card to?')
  expect(await page.getByLabel('customer@mail.example').isChecked()).toBe(true)
})

journey('who comes from a mail goes back step by step, and out of the app only when she says so', async (customer) => {
  const { open, fill, press, sees, page, expectError, practice: { council } } = customer
  const { id } = council.usersByName.get('girl')!.roles[0]!.girl!
  const typed = {
    'First Name': 'Ada', 'Last Name': 'Mossgrove', 'Email Name': 'ada@mail.example',
    'Home Address': '1 Elm St', 'City': 'Wrenfold', 'Zip': '59011',
  }
  // Stands for her mail, which has no icon.
  expectError(/favicon/)
  await page.goto('/env.js')
  await open(`/social-link-payment/${id}`)
  for (const [label, text] of Object.entries(typed)) await fill(label, text)
  await page.getByLabel('State').selectOption('MT')
  await press('Next')
  await sees('Enter your cookie details')
  await page.goBack()
  await sees('Enter your delivery address')
  expect(await page.getByLabel('First Name').inputValue()).toBe('Ada')
  // From the first step, Back would leave the app, so the question comes here, and Continue lets
  // the browser go on to the page opened before.
  await page.goBack()
  await press('Continue')
  await page.waitForURL(/env\.js$/)
})

journey('Back asks before a server\'s form is left, but only when something was entered', async (office) => {
  const { signIn, open, fill, press, sees, page } = office
  await signIn('council')
  await sees('Dashboard')
  // The first pass enters nothing and must reach the Dashboard unasked. The second leaves a
  // subject behind, and its question is answered after the loop.
  for (const subject of ['', 'Thank you']) {
    await open('/bulkmail')
    await press('Add New Email')
    await page.getByLabel('Subject').waitFor()
    if (subject) await fill('Subject', subject)
    await page.goBack()
    if (!subject) await sees('Dashboard')
  }
  await page.getByRole('dialog', { name: 'Are you sure' }).getByRole('button', { name: 'Cancel' }).click()
  expect(await page.getByLabel('Subject').inputValue()).toBe('Thank you')
})

deskJourney('a screen that is long on its way says so, comes after two taps, and loses nothing typed until then', async (troop) => {
  const { signIn, open, fill, press, sees, page } = troop
  await signIn('troop')
  await open('/orders/damaged/')
  let arrive = () => {}
  // The executor runs at once, so arrive is the real resolve before anything can call it.
  const isThere = new Promise<void>((resolve) => { arrive = resolve })
  // Set after the order form has loaded: this form works on, while files for the next screen wait
  // for arrive.
  await page.route('**/assets/**', route => isThere.then(() => route.continue()))
  const choose = async () => {
    await page.getByRole('button', { name: /^Money/ }).hover()
    await page.locator('nav').getByRole('button', { name: 'Transactions' }).click()
  }
  await choose()
  await sees('Loading...')
  // The second choice falls into the wait for the first, and the form must still take text after
  // it.
  await choose()
  await fill('Order notes', 'Crushed')
  arrive()
  // Nothing had been typed when the screen was chosen, so the question has to consider the notes
  // as they are on arrival.
  await sees('Are you sure you want to leave this page?')
  await press('Continue')
  await sees('Manage Financial Transactions')
})
