/*
 * Takes orders from the form to the stock: a troop's initial order, a planned pick-up and a
 * submission of several orders at once. Amounts are typed in cases and checked in packages, 12 to
 * the case. The tests hold on to the council's own objects from before the first click and read
 * them again at the end, so a change made by the server shows in them without another lookup.
 */
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'
import { bookDelivery } from './steps/orderSteps'

journey('places a troop\'s initial order girl by girl and books its delivery', async ({
  signIn, open, press, fill, sees, page, practice,
}) => {
  await signIn('serviceunit')
  await page.waitForURL(/dashboard/)
  await open('/orders/initial-troop/')
  await sees('first selecting a troop')
  await page.getByRole('button', { name: 'TROOP', exact: true }).click()
  await page.getByRole('dialog').getByText('Troop 40001').click()
  await press('Apply')

  await press('Zoë O\'Leary')
  await fill('Zoë O\'Leary Trail Mints Cases', '3')
  await page.getByLabel('Cookies', { exact: true }).check()
  await press('Trail Mints')
  await press('One more Booth Trail Mints')
  await sees('Cases: 4')
  await press('Save')

  await bookDelivery({ page, press, sees })
  await sees('Troop: 40001 | Order Number: 4070001')
  // Three cases for the girl and one for the booth make 4 × 12 = 48 packages. Only her 3 × 12 = 36
  // are credited to her. The number on the page, 4070001, belongs to the order kept under 70001.
  expect(practice.council.orders.get(70_001)).toMatchObject({ packages: { 1: 48 }, credits: { 10_001: { 1: 36 } } })
})

deskJourney('plans a pick-up, approves it and prints the receipt', async ({ signIn, open, press, fill, sees, page, practice }) => {
  const { stock } = practice.council.troops.get(1001)!
  // The number is copied now, as the stock object itself changes with the approval.
  const before = stock[1]!
  // Just enough for the two cases ordered below.
  practice.council.cupboards.get(503)!.stock[1] = 24
  await signIn('council')
  await page.waitForURL(/dashboard/)
  await open('/orders/planned/')
  await page.getByText('Troop 40001').click()
  await press('Apply')
  await sees('Pick up from:')
  await press('North Fork Library')
  await press('Continue')
  // Takes the first day on offer, whatever today is: a button named by three letters and two
  // digits, such as Mon 05.
  await page.getByRole('button', { name: /^\w{3} \d\d$/ }).first().click()
  await press('Continue')
  await press('4:00 PM - 5:00 PM')
  await press('Save')
  await fill('Trail Mints Cases', '2')
  await press('Save')
  await sees('has been successfully saved.')

  await press('Approve')
  // The button that opened the dialog has the same name, so this one is looked for inside it.
  await page.getByRole('dialog').getByRole('button', { name: 'Approve' }).click()
  await sees('Transfer Order 4070001 | Approved Planned Order')
  expect(stock[1]).toBe(before + 24)
  // The receipt opens in a window of its own, and the wait for it has to begin before the press.
  const [receipt] = await Promise.all([page.waitForEvent('popup'), press('Print Receipt')])
  for (const text of ['(Approved Planned Order)', 'North Fork Library', '4:00 PM - 5:00 PM', '$144.00']) {
    await receipt.getByText(text).first().waitFor()
  }
})

deskJourney('submits all that the typed keyword leaves, and nothing else', async ({ signIn, open, press, fill, sees, page, practice }) => {
  const initials = practice.council.orders.list().filter(({ type, to }) => type === 'INITIAL' && [1002, 1004].includes(to!.id))
  await signIn('serviceunit')
  await page.waitForURL(/dashboard/)
  await open('/orders')
  await press('INITIAL ORDER')
  await press('Apply Search Parameters')
  await sees('3 Results')
  // The keyword is typed but the search is not applied again, so the list still has 3 results when
  // the action is chosen. The action must go by what the field says now.
  await fill('Keyword', '40002')
  await page.getByLabel('Action', { exact: true }).selectOption('Submit All')
  await press('Apply action')
  await page.getByRole('cell', { name: 'SUBMITTED' }).waitFor()
  await sees('1 Results')
  // Troop 1002's order is submitted and troop 1004's stays saved, though both were in the list
  // before the keyword.
  expect(initials.map(order => order.status)).toEqual(['SUBMITTED', 'SAVED'])
})
