/*
 * Takes a damaged order from its first entry to being submitted or deleted, for a troop on a phone
 * and for a cupboard at a desk. Both journeys look at what must not get lost or happen twice:
 * entries when leaving the screen or losing the connection, and the order itself when Save is
 * pressed in haste.
 */
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

journey('reports a troop\'s damaged cookies, once for two quick presses', async ({ signIn, open, press, fill, sees, page, practice }) => {
  await signIn('troop')
  await sees('Troop Dashboard')
  await open('/orders/damaged/')
  await press('Save')
  await sees('Please enter quantities to complete your order')

  await press('One more Trail Mints')
  await fill('Order notes', 'Crushed on the way')
  // Unsaved entries make going back ask first. Cancel stays on the screen, and the order goes on
  // from there.
  await page.goBack()
  await sees('Are you sure you want to leave this page?')
  await press('Cancel')

  const { stock } = [...practice.council.troops.values()][0]!
  // `stock` is the troop's live record, so the number is copied out before it changes. One damaged
  // package may lower it by 1, even after two presses.
  const before = stock[1]!
  await page.getByRole('button', { name: 'Save' }).dblclick()
  await sees('Damaged order 4070001 successfully saved.')
  await page.waitForURL('**/#/orders/damaged/70001')
  await press('Submit')
  await sees('Are you sure you want to submit order 4070001?')
  // The screen behind the question has a Submit button too, so the search is kept to the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Submit' }).click()
  await sees('Damaged order 4070001 successfully submitted.')
  expect(stock[1]).toBe(before - 1)

  // What was submitted is only to read, and is left without a question.
  await page.reload()
  await sees('Damaged Order : 4070001')
  expect(await page.getByLabel('Order notes').getAttribute('readonly')).not.toBeNull()
  await page.goBack()
  await sees('Troop Dashboard')
})

deskJourney('orders for a cupboard through a lost connection, and deletes the order', async ({
  signIn, open, press, sees, page, expectError,
}) => {
  expectError(/Failed to load|ERR_/)
  await signIn('council')
  await sees('Dashboard')
  await open('/orders/damaged/')
  // The dashboard names the cupboards too.
  await sees('Select a Cupboard or Troop')
  await page.getByText('North Fork Library').click()
  await press('Apply')
  await press('One more Cocoa Moons')
  await page.context().setOffline(true)
  await press('Save')
  await sees('An error has occurred. Please try again.')
  await page.context().setOffline(false)
  // The failed Save must leave the count on the screen, so that a second press is enough once the
  // connection is back.
  expect(await page.getByRole('textbox', { name: 'Cocoa Moons' }).inputValue()).toBe('1')
  await press('Save')
  await sees('Damaged order 4070001 successfully saved.')

  // Nothing is left to lose in a deleted order.
  await press('One more Cocoa Moons')
  await press('Delete Order')
  await press('Delete Forever')
  await sees('Order successfully deleted.')
  await page.waitForURL('**/#/orders')
})
