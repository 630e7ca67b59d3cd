/*
 * Follows recognition orders from a troop's choice to the council's bulk submission, and makes an
 * item with clothing sizes. Two journeys first shrink the troop to one girl on the server, so that
 * a single choice completes the order. The results are read from `practice.council`, either by
 * fixed ids or, for an order just made, with `newestOrder`.
 */
import { expect } from 'vitest'
import type { Practice } from '@practice/server/app'
import { deskJourney, journey } from './journey'
import { submitRecognitions } from './steps/orderSteps'

/** Makes the first troop one girl, who has earned socks or a journal by the early plan. */
function keepOneSeller({ council }: Practice) {
  // This edits the server's data directly, so it has to run before the troop signs in and loads
  // its girls.
  const troop = council.troops.get(1001)!
  const girl = troop.girls[0]!
  troop.girls = [girl]
  council.orders.enterPast({ type: 'TRANSFER', from: troop, to: girl, packages: { 1: 60 } }, 1)
  return girl
}

/**
 * A Map keeps the order of insertion, so the last value is the order added last.
 */
const newestOrder = ({ council }: Practice) => [...council.recognitionOrders.values()].at(-1)!

journey('a troop orders what its girl has earned, in her size, and submits it', async ({
  signIn, open, press, sees, seesNoMore, page, practice,
}) => {
  const girl = keepOneSeller(practice)
  await signIn('troop')
  await page.waitForURL(/dashboard/)
  await open('/recognition-order')
  await page.getByLabel('Order Type:').selectOption('Early')
  await sees('INCOMPLETE')
  await press(girl.lastName)
  await page.getByRole('radio', { name: 'Group 1' }).check()
  // The group holds an item that comes in sizes, so the choice isn't complete until one is picked.
  await sees('Required')
  await page.getByLabel('Size:').selectOption('M')
  await press('Save')
  await sees('You have successfully saved your order for this troop girl.')

  await submitRecognitions({ page, press, sees })
  await seesNoMore('COMPLETE')
  const { submittedAt, choices } = newestOrder(practice)
  // The key names the item and the number is the size: M is 5025 here, and L is 5026 in the last
  // journey. `submittedAt` becomes 1 when the troop submits, and 4 when the council does so in
  // bulk.
  expect([submittedAt, choices.get(girl.id)!.items['75021 502']?.size]).toEqual([1, 5025])
})

deskJourney('the council submits orders in bulk, exports them, and makes a shirt', async ({
  signIn, open, press, fill, sees, page, practice,
}) => {
  await signIn('council')
  await page.waitForURL(/dashboard/)
  await open('/manage-recognition-orders')
  await sees('12 Orders')
  await page.getByRole('checkbox', { name: 'Select all' }).check()
  // This button only opens the warning; the one of the same name in the dialog submits.
  await page.getByRole('button', { name: 'Submit All', exact: true }).click()
  await sees('You have not read all your recognition orders')
  await page.getByRole('dialog').getByRole('button', { name: 'Submit All' }).click()
  await sees('Incomplete orders and past submit due date orders were not submitted.')
  // 9001 is among the orders that the message says were left out, so it stays at 0.
  expect([9001, 9002, 9012].map(id => practice.council.recognitionOrders.get(id)!.submittedAt)).toEqual([0, 4, 4])
  // Listening starts along with the press, as the download may begin at once.
  const [file] = await Promise.all([page.waitForEvent('download'), press('Export to Excel')])
  expect(file.suggestedFilename()).toBe('RecognitionOrders.xlsx')

  await open('/manage-items')
  await press('Create Item')
  await fill('Item Name', 'Camp Shirt')
  await fill('Item Code', 'CAMPSHIRT')
  await page.getByLabel('Reward').check()
  await page.getByLabel('Clothing Sizes').check()
  await page.getByLabel('Clothing Item').selectOption('Apparel')
  await press('Save')
  await sees('Please enter at least one size code.')
  // Without `exact` a label matches by any part of it, so a longer size name could match too.
  await page.getByLabel('XXL Code', { exact: true }).fill('CS8')
  await page.getByLabel('XXL Price', { exact: true }).fill('11.5')
  // A screenshot is a real PNG, which the browser can show as the chosen picture; made-up bytes
  // would not load.
  const buffer = await page.getByRole('heading', { level: 1 }).screenshot()
  await page.locator('[type=file]').setInputFiles({ name: 'shirt.png', mimeType: 'image/png', buffer })
  await page.getByAltText('The chosen picture').waitFor()
  await press('Save')
  await sees('You have successfully saved your Recognition Item')
  await page.locator('img[src*="recognition-items/601"]').waitFor()
  // The array must match in length as well: of all the sizes offered, only the one with a code is
  // stored.
  expect(practice.council.recognitionItems.get(601)!.reward?.sizes).toMatchObject([{ type_id: 8, sku_code: 'CS8', price: 11.5 }])
})

deskJourney('an order is made and filled in on the older screens', async ({ signIn, open, press, sees, page, practice }) => {
  const girl = keepOneSeller(practice)
  await signIn('troop')
  await page.waitForURL(/dashboard/)
  await open('/recognitionorders/create')
  await press('Create Order')
  await sees('Please select the plan type')
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click()
  await page.getByLabel('Plan Type').selectOption('Early')
  await press('Create Order')
  await page.getByRole('radio', { name: 'Striped Socks' }).check()
  await page.getByLabel('Size', { exact: true }).selectOption('L')
  await press('Save and Exit')
  // The space before COMPLETE keeps a row that says INCOMPLETE from matching.
  await page.getByRole('row', { name: /Early.* COMPLETE/ }).waitFor()
  expect(newestOrder(practice).choices.get(girl.id)!.items['75021 502']?.size).toBe(5026)
})
