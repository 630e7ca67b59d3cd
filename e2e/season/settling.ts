/*
 * Plays the money and reward steps of the season: cash taken from a girl, a deposit booked for the
 * troop, and a reward ordered. Each step opens its own screen, so it needs only a signed-in user
 * who may use that screen.
 */
import type { Journey } from '../journey'
import { bookForTroop } from '../steps/moneySteps'
import { submitRecognitions } from '../steps/orderSteps'
import { mira, miraInFull, troopNumber } from './cast'

export async function takeGirlsCash({ page, open, press, fill, sees }: Journey, amount: string) {
  await open('/financials')
  await press('Girl Transactions')
  await press('Add Girl Transaction')
  // selectOption compares with an option's value or label, so miraInFull must equal one of them
  // exactly.
  await page.getByLabel('Girl *').selectOption(miraInFull)
  await fill('Amount *', amount)
  await press('Save')
  await sees('The transaction has been saved.')
}

export async function bookDeposit(office: Journey, amount: string) {
  await office.open('/financials')
  await bookForTroop(office, troopNumber, 'Deposit', amount)
}

export async function orderReward(leader: Journey, reward: string) {
  const { page, open, press, sees } = leader
  await open('/recognition-order')
  await page.getByLabel('Order Type:').selectOption('Main')
  await press(mira.lastName)
  await press('Expand All')
  // The reward only has to be visible once all is expanded; nothing is chosen here before
  // submitting.
  await sees(reward)
  await submitRecognitions(leader)
}
