import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import type { Council, Packages } from '@practice/council/model'
import { accountOfTroop } from '@practice/dashboards/accounts'
import { nameOf } from '@practice/orders/order'
import { toCents } from '@/services/tools/money'
import type { Journey } from '../journey'

type Figures = Record<string, string>

/** Each term with what stands behind it. */
const figuresIn = (place: Locator): Promise<Figures> => place.locator('dt').evaluateAll(terms =>
  Object.fromEntries(terms.map(term => [term.textContent.trim(), term.nextElementSibling!.textContent.trim()])))

export const shows = (place: Locator, figures: Figures) =>
  expect.poll(() => figuresIn(place), { timeout: 20_000 }).toMatchObject(figures)

/** Anew, also when it is the screen that shows. */
export async function openDashboard({ page, open }: Journey) {
  await open('/home')
  await page.waitForURL(/dashboard/)
}

export const financialSummary = ({ page }: Journey) => page.locator('.velFinancialSummary')

/** A dashboard's financial summary, in cents. */
export async function readMoney(volunteer: Journey) {
  await openDashboard(volunteer)
  await financialSummary(volunteer).getByText(/\$\d/).first().waitFor()
  const figures = Object.entries(await figuresIn(financialSummary(volunteer)))
  return Object.fromEntries(figures.map(([name, amount]) => [name, toCents(amount.replace(/[$,]/g, ''))]))
}

/** All figures of a dashboard's card: this season's, then the last one's. */
export async function cardShows({ page }: Journey, title: string, figures: string[]) {
  const card = page.locator('.kpi').filter({ has: page.getByRole('heading', { name: title, exact: true }) })
  const read = async () => (await card.locator('dd').allTextContents()).map(text => text.trim())
  await expect.poll(read, { timeout: 20_000 }).toEqual(figures)
}

const withoutZeros = (stock: Packages) => Object.fromEntries(Object.entries(stock).filter(([, count]) => count))

/** Every stock and every troop's account as the server has them now, by their holders. */
export function booksOf(council: Council) {
  const holders = [...council.cupboards.values(), ...council.troops.values(), ...council.girls.values()]
  return {
    stocks: Object.fromEntries(holders.map(holder => [`${nameOf(holder)} (${holder.id})`, withoutZeros(holder.stock)])),
    accounts: Object.fromEntries([...council.troops.values()].map(troop => [troop.number, accountOfTroop(council, troop)])),
  }
}
