import type { Journey } from '../journey'

/** On the screen of transactions. */
export async function beginTransaction({ page, press, fill }: Journey, troop: string, type: string, amount: string) {
  await press('Add Troop Transaction')
  await fill('Find a troop', troop)
  await page.keyboard.press('Enter')
  await page.getByLabel('Bank *').selectOption({ index: 1 })
  await page.getByLabel('Type *').selectOption(type)
  await fill('Amount *', amount)
}

export async function bookForTroop(user: Journey, troop: string, type: string, amount: string) {
  await beginTransaction(user, troop, type, amount)
  await user.press('Save')
  await user.page.getByRole('dialog', { name: 'Troop Transaction' }).waitFor({ state: 'hidden' })
}
