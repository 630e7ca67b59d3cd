/*
 * Steps at a cookie booth, from reserving it to selling by card and dividing the sales among the
 * girls. The till has to be open before anything is sold, and each sale ends where the next can
 * begin.
 */
import { expect } from 'vitest'
import { showDay, type Day } from '@/services/tools/days'
import { fillCard } from '../cards'
import type { Journey } from '../journey'

/** From the list of booths on. */
export async function reserveNoon({ page, press, sees }: Pick<Journey, 'page' | 'press' | 'sees'>, store: string, date: Day) {
  await page.locator('.velList').getByText(store).click()
  // The day is pressed by its written-out date, so this format must match the screen's exactly.
  await press(showDay(date, 'dddd, MMMM D, YYYY'))
  await press('12:00 PM - 02:00 PM')
  await press('Save')
  await sees('You have successfully requested this FCFS booth')
}

export async function openTill({ page, open, press }: Journey, store: string) {
  await open('/booths/boothCreditCardPayment')
  await page.getByRole('radio', { name: store }).check()
  await press('Apply')
}

/** Nothing of the customer before is left in the form. */
export async function sellOneByCard({ page, press, sees }: Journey, product: string) {
  await press(`One more ${product}`)
  await press('Next')
  // Polled, since the form may still be clearing itself after the sale before.
  await expect.poll(() => page.locator('[name=cardZipCode]').inputValue()).toBe('')
  await fillCard(page)
  await press('Pay Now')
  await sees('Your cookie purchase has been successfully paid!')
  // Returns to the empty till, so this step can be repeated without opening it again.
  await press('Take Another Payment')
}

/** What was sold by product, for all of the troop's girls. */
export async function divideAmongAll({ page, tap }: Journey, sold: Record<string, number>) {
  // The keys are product names as the screen writes them; each count goes into the field labelled
  // with the name and "sold".
  for (const [product, count] of Object.entries(sold)) await tap(`${product} sold`, String(count))
  await tap('Save & Distribute')
  await tap(page.getByRole('checkbox', { name: 'All' }))
  await tap('Continue')
}
