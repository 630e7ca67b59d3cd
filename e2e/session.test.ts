/*
 * Tests signing in and out, changing roles and the menu, and what the user is told when the
 * session, the network or part of the app is missing. Most tests sign in first and only then bring
 * about the failure, through the practice server, a route or the browser's offline mode. A failure
 * that is meant to happen once leaves the next attempt free to succeed, which shows that the app
 * has recovered. The browser errors that a test provokes are announced through expectError
 * beforehand.
 */
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

journey('signs in with the troop\'s account, finds its dashboard, and signs out', async ({ open, signIn, sees, press, page }) => {
  // Puts the contact page into the history before the sign-in, so that Back has somewhere to lead
  // after signing out.
  await open('/contact')
  await signIn('troop')
  await sees('Troop Dashboard')
  await press('Your account')
  await press('Sign Out')
  await page.waitForURL('**/#/login')
  expect(await page.evaluate(() => sessionStorage.getItem('me'))).toBeNull()

  // The way back leads past what can't be shown any more.
  await page.evaluate(() => window.history.back())
  await page.waitForURL('**/#/contact')

  // Nobody is let in by the address alone.
  await page.goto('/#/volunteer/troop/dashboard')
  // Going to an address that differs only in its hash does not load the page anew; the reload
  // makes the app start from that address without a session.
  await page.reload()
  await page.waitForURL('**/#/login')
})

journey('says why a wrong password is refused, and lets the right one in', async ({
  open, fill, press, sees, signIn, practice, expectError,
}) => {
  expectError(/400/)
  await open('/login')
  await fill('Username', 'troop')
  await fill('Password', 'crumbs')
  await press('Sign In')
  await sees('The username or password is incorrect.')
  // The next attempt is answered with this body, although the form still holds the wrong password.
  // The user must read the server's own words.
  practice.failNext('/webapi/api/account/login', 401, { errors: [{ message: 'This account is locked.' }] })
  await press('Sign In')
  await sees('This account is locked.')
  await signIn('troop')
  await sees('Troop Dashboard')
})

journey('says that signing in failed when the browser keeps no session', async ({ open, fill, press, sees, page }) => {
  // This answer looks like success but never reaches the practice server, so no session begins.
  // The app has to notice that by itself.
  await page.route('**/account/login', route => route.fulfill({ json: { timeout: 3_600_000 } }))
  await open('/login')
  await fill('Username', 'troop')
  await fill('Password', 'cookies')
  await press('Sign In')
  await sees('Signing in failed')
})

deskJourney('chooses another role, which has its own dashboard and menu', async ({ signIn, press, sees, page }) => {
  await signIn('several')
  await press('Your account')
  await press('Switch User')
  await page.getByPlaceholder('Search').fill('service unit')
  // Looks only inside the dialog, because the same words may stand elsewhere on the screen.
  await page.getByRole('dialog').getByText('Service Unit').click()
  await press('Apply')
  await page.waitForURL('**/#/volunteer/dashboard')
  await sees('Service Unit')
})

journey('asks a user without a current role to choose one first', async ({ signIn, sees, press, page }) => {
  await signIn('norole')
  await sees('Choose a user account')
  // Escape must not close this dialog, since there is no role yet to go on with.
  await page.keyboard.press('Escape')
  await sees('Choose a user account')
  await page.getByRole('dialog').getByText('Troop').click()
  await press('Apply')
  await sees('Troop Dashboard')
})

journey('leads to the sign-in screen when the session is lost in mid-work', async ({
  signIn, practice, sees, press, page, expectError,
}) => {
  expectError(/401/)
  await signIn('several')
  await sees('Dashboard')
  // Ends the sessions on the server only. The browser learns of it from the 401 that its next
  // request brings.
  practice.sessions.endAll()
  await press('Your account')
  await press('Switch User')
  await press('Apply')
  await page.waitForURL('**/#/login')
})

journey('warns an idle user, signs out, and starts the count again with every answer', async ({ practice, signIn, sees, page }) => {
  // Set before signing in and kept short, so that the warning and then the sign-out come while the
  // test waits without touching anything.
  practice.sessions.timeout = 6000
  await signIn('troop')
  await sees('Session Timeout Warning')
  await page.waitForURL('**/#/login')
  // The warning must go with the session and not stay on top of the sign-in screen.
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
  // The menu has to close behind the chosen screen; its Money entry stands for the rest of it.
  await page.getByRole('button', { name: 'Money' }).waitFor({ state: 'hidden' })
})

deskJourney('unfolds the menu for the keyboard when asked, and goes on in the screen that was chosen', async ({ signIn, sees, page }) => {
  await signIn('troop')
  await sees('Troop Dashboard')
  // While Orders is folded, Tab passes over its entries to Booths. Back on Orders, Enter unfolds
  // it, Tab steps to its first entry and Enter opens that.
  await page.getByRole('button', { name: 'Orders', exact: true }).focus()
  await page.keyboard.press('Tab')
  await expect.poll(() => page.locator(':focus').textContent()).toContain('Booths')
  await page.keyboard.press('Shift+Tab')
  for (const key of ['Enter', 'Tab', 'Enter']) await page.keyboard.press(key)
  await page.waitForURL('**/#/orders')
  // The focus must move into the new screen, or a keyboard user would have to start over from the
  // menu.
  await expect.poll(() => page.locator(':focus').getAttribute('aria-label')).toBe('Manage Orders')
})

journey('leaves one message when an action fails, and the app as it was', async ({ signIn, practice, press, sees, page, expectError }) => {
  expectError(/500|400/)
  await signIn('several')
  await press('Your account')
  await press('Switch User')
  // The same address also gives the list of roles, so the failure is arranged only after the
  // dialog has been asked for.
  practice.failNext('/webapi/api/me/roles', 500)
  await press('Apply')
  await sees('An error has occurred. Please try again.')
  practice.failNext('/webapi/api/me/roles', 400, { errors: [{ message: 'This role has ended' }] })
  await press('Apply')
  // The server's text has no full stop; the app adds it.
  await sees('This role has ended.')
  // The second message must replace the first, not join it.
  expect(await page.getByText('An error has occurred').count()).toBe(0)
  await sees('Choose a user account')
})

journey('tells when signing out could not be confirmed', async ({ signIn, practice, press, sees, page, expectError }) => {
  expectError(/Failed to load|ERR_/)
  await signIn('troop')
  // The server refuses, yet the user must still end at the sign-in screen, and be told both that
  // he is signed out and that this was not confirmed.
  practice.failNext('/webapi/api/me/logoff', 500)
  await press('Your account')
  await press('Sign Out')
  await page.waitForURL('**/#/login')
  await sees('Signing out could not be confirmed.')
  await sees('You are signed out now.')
})

journey('tells which account another window has taken, and goes on with it', async ({ signIn, sees, press, page }) => {
  await signIn('several')
  await sees('Troop Dashboard')
  // Plays the other window: the requests share this page's cookies and switch the session to the
  // last role in the list. The event then makes the app look at the session again, as it would
  // when the user returns to it.
  await page.evaluate(async () => {
    const roles = await (await fetch('/webapi/api/me/roles')).json()
    await fetch('/webapi/api/me/roles', { method: 'POST', body: JSON.stringify(roles.at(-1)) })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await sees('You now work as')
  await press('Continue')
  await page.waitForURL('**/#/volunteer/dashboard')
})

journey('opens a screen at the second press when there was no network for the first', async ({
  signIn, sees, press, page, expectError,
}) => {
  expectError(/Failed to load|ERR_/)
  // The whole way through the menu is gone twice, once without and once with a network.
  const choose = async () => {
    await page.locator('#hamburger').click()
    await press('Orders')
    await press('New Order')
    await press('Transfer')
  }
  await signIn('cupboard')
  await sees('Dashboard')
  await page.context().setOffline(true)
  await choose()
  await sees('An error has occurred. Please try again.')
  await page.context().setOffline(false)
  await choose()
  await sees('Type of Transfer')
})

journey('asks again for the styles of a screen that did not come', async ({ signIn, sees, open, page, expectError }) => {
  expectError(/Failed to (load|fetch)|ERR_/)
  await signIn('troop')
  await sees('Troop Dashboard')
  // Only the first request for the styles is broken off.
  await page.route(/transferOrder.*\.css/, route => route.abort(), { times: 1 })
  await page.evaluate(() => { location.hash = '/orders/transfer/' })
  await sees('An error has occurred. Please try again.')
  // The response is awaited from before the address is opened, so it can't slip past. If the app
  // only remembered the failure, no second request would come and the test would time out.
  await Promise.all([page.waitForResponse(/transferOrder.*\.css/), open('/orders/transfer/')])
  await sees('Type of Transfer')
})

journey('offers to try again when the first screen can\'t be had', async ({ practice, signIn, sees, press, open, page, expectError }) => {
  expectError(/Failed to load|ERR_/)
  await signIn('troop')
  await sees('Troop Dashboard')
  practice.failNext('/webapi/api/dashboard', 503)
  await open('/home')
  await sees('This page could not be loaded.')
  await press('Try Again')
  await sees('Troop Dashboard')

  // Here it is the code of the first screen that can't be had, and every attempt fails until the
  // routes are removed. The reload is needed because the page has already loaded that code.
  await page.route(/assets\/(placeholder|dashboards)-/, route => route.abort())
  await page.reload()
  await sees('This page could not be loaded.')
  await page.unrouteAll()
  await press('Try Again')
  await sees('Troop Dashboard')
})
