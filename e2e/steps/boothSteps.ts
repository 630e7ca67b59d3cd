import { expect } from 'vitest'
import { showDay, type Day } from '@/services/tools/days'
import { fillCard } from '../cards'
import type { Journey } from '../journey'

/** From the list of booths on. */
export async function reserveNoon({ page, press, sees }: Pick<Journey, 'page' | 'press' | 'sees'>, store: string, date: Day) {
  await page.locator('.velList').getByText(store).click()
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
  await expect.poll(() => page.locator('[name=cardZipCode]').inputValue()).toBe('')
  await fillCard(page)
  await press('Pay Now')
  await sees('Your cookie purchase has been successfully paid!')
  await press('Take Another Payment')
}

/** Once a booth's sales are typed in. */
export async function divideAmongAll({ page, press }: Journey) {
  await press('Save & Distribute')
  await page.getByRole('checkbox', { name: 'All' }).check()
  await press('Continue')
}
