/*
 * Fills in the card form: number, expiration and CVV each sit in an iframe found by its title,
 * while the zip code is a field of the page itself.
 */
import type { Page } from 'playwright-core'
import { cards } from '@practice/outside/cardProcessor'

export const hosted = (page: Page, title: string) => page.frameLocator(`iframe[title="${title}"]`).getByRole('textbox')

/** As a phone does it, without any key. */
export async function fillCard(page: Page, card: keyof typeof cards = 'approved') {
  await hosted(page, 'Card number').fill(cards[card])
  await hosted(page, 'Card expiration').fill('12 / 2099')
  await hosted(page, 'Card CVV').fill('123')
  await page.locator('[name=cardZipCode]').fill('59011')
}
