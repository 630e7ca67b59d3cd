/*
 * Fills in a troop transaction and, for the plain case, saves it too. A journey that has more to
 * enter uses the first step alone and saves by itself.
 */
import type { Journey } from '../journey'

/** On the screen of transactions. */
export async function beginTransaction({ page, tap }: Journey, troop: string, type: string, amount: string) {
  await tap('Add Troop Transaction')
  await tap('Find a troop', troop)
  await page.keyboard.press('Enter')
  // Index 1 passes over the first entry.
  await page.getByLabel('Bank *').selectOption({ index: 1 })
  await page.getByLabel('Type *').selectOption(type)
  await tap('Amount *', amount)
}

export async function bookForTroop(user: Journey, troop: string, type: string, amount: string) {
  await beginTransaction(user, troop, type, amount)
  await user.tap('Save')
  await user.page.getByRole('dialog', { name: 'Troop Transaction' }).waitFor({ state: 'hidden' })
}
