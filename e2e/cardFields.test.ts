import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { fillCard, hosted } from './cards'
import { journey } from './journey'

const screen = '/control-gallery/outside'

/** Holds back the card processor's tokens until `release`. */
async function holdTokens(page: Page) {
  const held: (() => Promise<void>)[] = []
  await page.route('**/outside/tokens', (route) => { held.push(() => route.continue()) })
  return { held, release: () => Promise.all(held.map(go => go())) }
}

journey('pays once for one press, also after going back and with impatient thumbs', async ({ page, open, press, sees }) => {
  await page.clock.install()
  await open(screen)
  const tokens = await holdTokens(page)
  await hosted(page, 'Card number').waitFor()
  await press('Pay Now')
  await sees('* Invalid Card Number')
  await sees('Please complete all required fields.')
  expect(tokens.held).toHaveLength(0)

  await fillCard(page)
  await press('Back')
  await press('Pay by card')
  await fillCard(page)
  await page.evaluate(() => {
    const form = document.querySelector<HTMLFormElement>('.velCardFields')!
    form.requestSubmit()
    form.requestSubmit()
  })
  await expect.poll(() => tokens.held.length).toBe(1)
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))
  await tokens.release()
  await page.getByRole('button', { name: 'Back', disabled: true }).waitFor()
  await page.clock.resume()
  await sees('Paid.')
  await sees('1 payments')
  expect(tokens.held).toHaveLength(1)
  expect(new URL(page.url()).hash).toBe(`#${screen}`)
})

journey('drops a token that comes after the user has left, or after the time is up', async ({ page, open, press, sees }) => {
  await page.clock.install()
  await open(screen)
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
  await page.evaluate(() => [...document.querySelectorAll('button')].find(({ textContent }) => textContent.includes('Back'))!.click())
  const answered = page.waitForResponse('**/outside/tokens')
  await tokens.release()
  await (await answered).finished()
  await press('Pay by card')
  await hosted(page, 'Card number').waitFor()
  await sees('0 payments')
})

journey('says when the card fields can\'t be had, keeps the page, and tries again', async ({ page, open, press, sees, expectError }) => {
  expectError(/tokeniser/)
  await page.route('**/tokeniser.js', route => route.abort())
  await open(screen)
  await sees('The card fields can\'t be shown.')
  await page.getByRole('button', { name: 'Pay Now', disabled: true }).waitFor()
  await page.unroute('**/tokeniser.js')
  await press('Try Again')
  await fillCard(page)
  await press('Pay Now')
  await sees('1 payments')
})
