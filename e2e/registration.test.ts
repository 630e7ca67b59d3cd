/*
 * Takes invited people from their link to their first dashboard, and tries links that are wrong,
 * used or cut off. The token in the address decides whose form opens: a girl chooses a username,
 * while a volunteer signs in with the email address. `signInNext` finishes both registrations from
 * the last page, which opens the sign-in screen in a popup.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'
import { choosePassword, fillHomeAddress } from './steps/accountSteps'

/** Follows the link of the last page to the sign-in screen. */
async function signInNext(page: Page, username: string, password: string) {
  // The promise is made before the click and awaited after it, so the popup can't slip by.
  const opened = page.waitForEvent('popup')
  await page.getByRole('main').getByRole('link', { name: 'http' }).click()
  const next = await opened
  await next.getByRole('textbox', { name: 'USERNAME' }).fill(username)
  await next.getByRole('textbox', { name: 'PASSWORD' }).fill(password)
  await next.getByRole('button', { name: 'Sign In' }).click()
  await next.waitForURL(/dashboard/i)
}

journey('registers a girl, who then signs in with the name and password of her choice', async ({
  open, fill, press, sees, page, practice,
}) => {
  await open('/registration?token=girl')
  await sees(/^Welcome .+!/)
  await press('Submit')
  for (const message of ['Please select an option', 'User name is required', 'Password is required', 'Please re-enter your password']) {
    await sees(message)
  }

  await page.getByLabel('Yes').check()
  await fill('Username', 'zoe@mail.example')
  // The second argument goes into the field that repeats the password. `trailmints` has ten
  // characters, within the 6 to 12 allowed, and is refused for having no digit.
  await choosePassword(page, 'trailmints', 'trailmints7')
  await press('Submit')
  await sees('User name can\'t be an email address')
  await sees('Passwords must contain 6-12 alphanumeric characters')
  await sees('Passwords do not match')

  await fill('Username', 'cookie.queen')
  await choosePassword(page, 'trailmints7')
  await page.getByLabel('Sock').selectOption('Small')
  await press('Upload your picture here')
  await press('Picture 3')
  await press('Save')
  // Two presses at once must register her only once. If the second were sent too, it would find
  // the link used, which the count of "has been used" below rules out.
  await page.getByRole('button', { name: 'Submit' }).dblclick()
  await sees('You\'ve successfully registered!')
  // The new screen must start at its top with the focus on its main part, so that keyboard and
  // screen reader users begin there.
  expect(await page.evaluate(() => [window.scrollY, document.activeElement?.tagName])).toEqual([0, 'MAIN'])
  expect(await page.getByText('has been used').count()).toBe(0)

  await signInNext(page, 'cookie.queen', 'trailmints7')
  const { girl } = practice.council.usersByName.get('cookie.queen')!.role!
  expect(girl).toMatchObject({ sizes: { sock: 4 }, deliversForLink: true, picture: expect.stringContaining('pb.svg') })
})

deskJourney('registers a volunteer with a photo; the used link then leads to the sign-in screen', async ({
  open, fill, press, sees, page, practice,
}) => {
  const email = 'nadia.ferreira@mail.example'
  await open('/registration?token=volunteer')
  await fillHomeAddress({ page, fill }, '5901')
  await fill('Fax', '1065550100')
  await choosePassword(page, 'trailmints7')
  await press('Submit')
  await sees('Invalid zip code')
  // The fax number has ten digits and still fails, so more than its length is checked. Left empty,
  // as below, it passes.
  await sees('Invalid Fax number')
  await fill('Zip Code', '59011')
  await fill('Fax', '')

  await press('Upload your picture here')
  // Ready-made pictures are offered to girls only; a volunteer has to bring a file.
  expect(await page.getByText('select one of ours').count()).toBe(0)
  await page.locator('input[type=file]').setInputFiles({ name: 'me.png', mimeType: 'image/png', buffer: Buffer.alloc(2_000_000, 7) })
  await press('Save')

  // The answer gets lost: what was typed is still there.
  practice.failNext('/webapi/api/registration')
  // Both run together, so the message is caught even if it shows only briefly.
  await Promise.all([sees('An error has occurred. Please try again.'), press('Submit')])
  await press('Submit')
  await sees('Let’s get started with your Wrenfold Cookie Program, Nadia!')
  expect(practice.council.usersByName.get(email)).toMatchObject({ phone: '4065550142', address: { suite: null, state: 'MT' } })
  await signInNext(page, email, 'trailmints7')

  // The first page still holds the link, which is used by now.
  await page.reload()
  await page.waitForURL('**/#/login')
})

journey('says what is wrong with a link, and tries again after a lost connection', async ({ open, press, sees, page, expectError }) => {
  expectError(/ERR_CONNECTION_RESET|404/)
  await open('/registration')
  await sees('An email was sent to your address')
  await open('/registration?token=somebody-elses')
  await sees('Registration link may not be valid anymore!')
  // Trying again can't mend a bad link, so the button is offered only after a lost connection.
  expect(await page.getByRole('button', { name: 'Try Again' }).count()).toBe(0)
  await page.route('**/api/registration?*', route => route.abort('connectionreset'), { times: 1 })
  await open('/registration?token=volunteer')
  await press('Try Again')
  await sees('A few steps to complete your profile...')
})

journey('leads to the sign-in screen when the server redirects an invitation', async ({ page, open, sees }) => {
  await page.route(/api\/registration/, route => route.fulfill({ status: 302, headers: { location: '/' } }))
  await open('/registration?token=girl')
  await page.waitForURL(/#\/login$/)
  await sees('Sign In')
})
