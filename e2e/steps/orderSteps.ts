import type { Journey } from '../journey'

/** What follows the first save of an initial order. */
export async function bookDelivery({ page, press, sees }: Pick<Journey, 'page' | 'press' | 'sees'>) {
  await press('North Fork Fairground')
  await press('Pick a Date')
  await page.getByRole('button', { name: /^Mon,/ }).click()
  for (const name of ['Next', 'Afternoon', '2 PM', '02:30', 'Save']) {
    await page.getByRole('dialog').getByRole('button', { name }).last().click()
  }
  await sees('2:30 PM - 3:00 PM')
}

export async function beginTransferTo({ page, open, tap, sees }: Journey, girl: string) {
  await open('/orders/transfer/')
  await sees('Choose who receives the cookies.')
  await tap('GIRL')
  // A troop's only girl is chosen already.
  const entry = page.getByRole('option', { name: girl })
  if (await entry.getAttribute('aria-selected') !== 'true') await tap(entry)
  await tap('Apply')
}

/** From a girl's page of a recognition order. */
export async function submitRecognitions({ page, press, sees }: Pick<Journey, 'page' | 'press' | 'sees'>) {
  await page.getByRole('button', { name: 'Recognition Order', exact: true }).click()
  await press('SUBMIT')
  await page.getByRole('dialog').getByRole('button', { name: 'Submit' }).click()
  await sees('You have successfully submitted the order.')
}
