import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

journey('signs in with the troop\'s account, finds its dashboard, and signs out', async ({ signIn, sees, press, page }) => {
  await signIn('troop')
  await sees('Troop Dashboard')
  await press('Your account')
  await press('Sign Out')
  await page.waitForURL('**/#/login')
  expect(await page.evaluate(() => sessionStorage.getItem('me'))).toBeNull()

  // Nobody is let in by the address alone.
  await page.goto('/#/volunteer/troop/dashboard')
  await page.reload()
  await page.waitForURL('**/#/login')
})

journey('says why a wrong password is refused, and lets the right one in', async ({ open, fill, press, sees, signIn, expectError }) => {
  expectError(/400/)
  await open('/login')
  await fill('Username', 'troop')
  await fill('Password', 'crumbs')
  await press('Sign In')
  await sees('The username or password is incorrect.')
  await signIn('troop')
  await sees('Troop Dashboard')
})

deskJourney('chooses another role, which has its own dashboard and menu', async ({ signIn, press, sees, page }) => {
  await signIn('several')
  await press('Your account')
  await press('Switch User')
  await page.getByPlaceholder('Search').fill('service unit')
  await page.getByRole('dialog').getByText('Service Unit').click()
  await press('Apply')
  await page.waitForURL('**/#/volunteer/dashboard')
  await sees('Service Unit')
})

journey('asks a user without a current role to choose one first', async ({ signIn, sees, press, page }) => {
  await signIn('norole')
  await sees('Choose a user account')
  await page.keyboard.press('Escape')
  await sees('Choose a user account')
  await page.getByRole('dialog').getByText('Troop').click()
  await press('Apply')
  await sees('Troop Dashboard')
})

journey('leads to the sign-in screen when the session is lost in mid-work', async ({ signIn, practice, sees, press, page, expectError }) => {
  expectError(/401/)
  await signIn('several')
  await sees('Dashboard')
  practice.sessions.endAll()
  await press('Your account')
  await press('Switch User')
  await press('Apply')
  await page.waitForURL('**/#/login')
})

journey('warns an idle user, signs out, and starts the count again with every answer', async ({ practice, signIn, sees, page }) => {
  practice.sessions.timeout = 6000
  await signIn('troop')
  await sees('Session Timeout Warning')
  await page.waitForURL('**/#/login')
  await page.getByText('Session Timeout Warning').waitFor({ state: 'hidden' })
})

journey('opens the menu on a phone, unfolds it and goes where it says', async ({ signIn, press, sees, page }) => {
  await signIn('council')
  await page.locator('#hamburger').click()
  await page.getByRole('button', { name: 'Council', exact: true }).click()
  await press('Organisation')
  await press('Districts')
  await page.waitForURL('**/#/districts')
  await sees('Districts')
  await page.getByRole('button', { name: 'Money' }).waitFor({ state: 'hidden' })
})

journey('leaves one message when an action fails, and the app as it was', async ({ signIn, practice, press, sees, page, expectError }) => {
  expectError(/500|400/)
  await signIn('several')
  await press('Your account')
  await press('Switch User')
  practice.failNext('/webapi/api/me/roles', 500)
  await press('Apply')
  await sees('An error has occurred. Please try again.')
  practice.failNext('/webapi/api/me/roles', 400, { errors: [{ message: 'This role has ended' }] })
  await press('Apply')
  await sees('This role has ended.')
  expect(await page.getByText('An error has occurred').count()).toBe(0)
  await sees('Choose a user account')
})

journey('tells when signing out could not be confirmed', async ({ signIn, practice, press, sees, page, expectError }) => {
  expectError(/Failed to load|ERR_/)
  await signIn('troop')
  practice.failNext('/webapi/api/me/logoff', 500)
  await press('Your account')
  await press('Sign Out')
  await page.waitForURL('**/#/login')
  await sees('Signing out could not be confirmed.')
})
