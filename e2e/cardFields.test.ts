/*
 * Tests the card payment at a booth at its awkward moments: two submits at once, a token that
 * comes late, and a script that won't load. `goToCard` brings the sale up to the card, and
 * `holdTokens` stops the token requests on their way, so that a journey can act while a payment is
 * pending and then let it go on. The council's charges tell in the end how often money was taken.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { fillCard, hosted } from './cards'
import { journey, type Journey } from './journey'

const screen = '/booths/boothCreditCardPayment'
const paid = 'Your cookie purchase has been successfully paid!'

/** Sells one package at a booth, up to the card. */
async function goToCard({ page, signIn, open, press }: Journey) {
  await signIn('troop')
  await open(screen)
  await page.getByRole('radio', { name: 'Miller\'s Market' }).check()
  await press('Apply')
  await press('One more Trail Mints')
  await press('Next')
}

/** Holds back the card processor's tokens until `release`. */
async function holdTokens(page: Page) {
  const held: (() => Promise<void>)[] = []
  // A request stays open until its `continue` is called, so the length of `held` counts the
  // payments that wait. `release` doesn't empty the list, so a list that is used again must be
  // cleared first: a route can't be continued twice.
  await page.route('**/outside/tokens', (route) => { held.push(() => route.continue()) })
  return { held, release: () => Promise.all(held.map(go => go())) }
}

journey('pays once for one press, also after going back and with impatient thumbs', async (user) => {
  const { page, press, sees, practice: { council } } = user
  const chargesBefore = council.charges.length
  await goToCard(user)
  const tokens = await holdTokens(page)
  await hosted(page, 'Card number').waitFor()
  await press('Pay Now')
  await sees('* Invalid Card Number')
  await sees('Please complete all required fields.')
  // Empty fields must be turned down before a token is asked for.
  expect(tokens.held).toHaveLength(0)

  await fillCard(page)
  await press('Back')
  await press('Next')
  await fillCard(page)
  // Both submits happen in one go, before the page can answer the first by disabling its button.
  // One token request may come of them.
  await page.evaluate(() => {
    const form = document.querySelector<HTMLFormElement>('.velCardFields')!
    form.requestSubmit()
    form.requestSubmit()
  })
  await expect.poll(() => tokens.held.length).toBe(1)
  // Going back while the payment is pending must neither leave the screen nor ask about leaving
  // it.
  await page.evaluate(() => history.back())
  await sees('Please wait...')
  expect(await page.getByText('leave this page').count()).toBe(0)
  await tokens.release()
  await sees(paid)
  expect(council.charges.length - chargesBefore).toBe(1)
  expect(tokens.held).toHaveLength(1)
  expect(new URL(page.url()).hash).toBe(`#${screen}`)
})

journey('drops a token that comes after the user has left, or after the time is up', async (user) => {
  const { page, press, sees, practice: { council } } = user
  const chargesBefore = council.charges.length
  // The page's timers run on a clock the test controls from here on, so the 30 seconds below pass
  // at once.
  await page.clock.install()
  await goToCard(user)
  const tokens = await holdTokens(page)
  await fillCard(page)
  await press('Pay Now')
  await expect.poll(() => tokens.held.length).toBe(1)
  await page.clock.fastForward(30_000)
  await sees('Connection timed out. Please try again.')
  await tokens.release()
  expect(await hosted(page, 'Card number').inputValue()).toBe('')

  tokens.held.length = 0
  await fillCard(page)
  await press('Pay Now')
  await expect.poll(() => tokens.held.length).toBe(1)
  // A click from script reaches the button even if something lies over it, where `press` could
  // wait.
  await page.evaluate(() => [...document.querySelectorAll('button')].find(({ textContent }) => textContent.includes('Back'))!.click())
  // Listens before the release, so the answer can't slip by. Going on after it has fully arrived
  // gives the late token its chance to do harm.
  const answered = page.waitForResponse('**/outside/tokens')
  await tokens.release()
  await (await answered).finished()
  await press('Next')
  await hosted(page, 'Card number').waitFor()
  expect(council.charges).toHaveLength(chargesBefore)
})

journey('says when the card fields can\'t be had, keeps the page, and tries again', async (user) => {
  const { page, press, sees, expectError } = user
  expectError(/tokeniser/)
  await page.route('**/tokeniser.js', route => route.abort())
  await goToCard(user)
  await sees('The card fields can\'t be shown.')
  await page.getByRole('button', { name: 'Pay Now', disabled: true }).waitFor()
  // The page isn't loaded anew, so Try Again has to fetch the script itself.
  await page.unroute('**/tokeniser.js')
  await press('Try Again')
  await fillCard(page)
  await press('Pay Now')
  await sees(paid)
})
