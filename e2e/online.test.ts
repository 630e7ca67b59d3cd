/*
 * Follows cookie orders made through a girl's link and orders shipped directly, across the people
 * who handle them. One journey passes from customer to caregiver to girl, and each takes up what
 * the one before left on the practice server: an order, a mail, an approval. The other two hand
 * shipped packages to girls and compare the sales reckoned from the council's data with what was
 * credited or divided. Girls, numbers and packages are read from that data and not written out,
 * except for a few names of troops and counts of results.
 */
import { expect } from 'vitest'
import { girlName } from '@practice/council/names'
import { countOf } from '@practice/orders/packageCounts'
import { salesOf } from '@practice/orders/sales'
import { fillCard } from './cards'
import { deskJourney, journey } from './journey'

journey('a customer orders from a girl\'s link, her caregiver approves, and she finds the order', async (user) => {
  const { signIn, open, press, fill, sees, page, practice: { council } } = user
  const girl = council.usersByName.get('girl')!.roles[0]!.girl!
  await open(`/social-link-landing/${girl.id}`)
  await press('Start Wrenfold Cookie Delivery Order')
  const typed = {
    'First Name': 'Ada', 'Last Name': 'Mossgrove', 'Email Name': 'ada@mail.example',
    'Home Address': '1 Elm St', 'City': 'Wrenfold', 'Zip': '59011',
  }
  for (const [label, text] of Object.entries(typed)) await fill(label, text)
  await page.getByLabel('State').selectOption('MT')
  await press('Next')
  await fill('Trail Mints Packages', '3')
  await page.keyboard.press('Enter')
  await press('Next')
  // Going back and forth once must lose nothing: the three packages are still charged below.
  await press('Back')
  await press('Next')
  await fillCard(page, 'approved')
  await press('Pay Now')
  await sees('Your cookie order has been successfully placed!')
  // Three packages come to 1800 cents, 600 each. The money is only held at this point, and the
  // single entry shows that paying made one charge.
  expect(council.charges).toMatchObject([{ cents: 1800, state: 'held' }])

  // The newest mail to the caregiver is the one about this order, and its link is what lets the
  // caregiver in without signing in.
  const mail = council.mail.findLast(({ to }) => to === girl.caregiver.email)!
  await open(mail.link!.slice(1))
  await sees('Pending Approval')
  await press('Approve Order')
  await sees('You\'ve already taken action on this order - it is ORDERED')
  // Approving turns the held charge into a charged one. A second entry would fail the comparison.
  expect(council.charges).toMatchObject([{ state: 'charged' }])

  await signIn('girl')
  await page.getByRole('button', { name: /menu/i }).first().waitFor()
  await open('/manage-order')
  await sees('Mossgrove')
})

deskJourney('credits a failed import to a girl', async ({ signIn, open, press, sees, seesNoMore, page, practice: { council } }) => {
  const girl = council.troops.get(1001)!.girls[5]!
  // Read before anything is credited, because the import leaves the list afterwards, which goes
  // from 12 results to 11.
  const { number, packages } = [...council.failedImports.values()][0]!
  await signIn('council')
  await sees('Orders')
  await open('/directship-importfailed')
  await sees('12 Results')
  await page.getByRole('row', { name: number }).getByRole('button', { name: 'Actions' }).click()
  await press('Credit to Girl')
  await sees(`Import DirectShip Order # ${number}`)
  await press('Open the lists')
  // The lists open one under the other, so the order has to be unit, troop, girl.
  for (const name of [girl.troop.unit.name, 'Troop 40001', girlName(girl)]) await page.getByText(name, { exact: true }).click()
  await press('Apply')
  await sees(girl.caregiver.email)
  await press('Credit to Girl')
  // Without the exact name, the button Credit to Girl would match too.
  await page.getByRole('button', { name: 'Credit', exact: true }).click()
  await sees('11 Results')
  await seesNoMore(`Order # ${number}`)
  // The girl's shipped sales must equal the import's packages exactly, so she has to start without
  // any.
  expect(salesOf(council, girl).shippedSocial).toEqual(packages)
})

journey('divides a troop\'s shipped orders, and clears the division', async (user) => {
  const { signIn, open, press, sees, page, practice: { council } } = user
  const [first, second] = council.troops.get(1001)!.girls.slice(2)
  // A function, so that the sales are reckoned anew at each call and show what the last save did.
  const shipped = () => [first!, second!].map(girl => countOf(salesOf(council, girl).shippedSocial))
  await signIn('troop')
  await sees('Troop 40001')
  await open('/directship-trooporders')
  await sees('Pending distribution')
  await press('Distribute orders to girls')
  for (const girl of [first!, second!]) await page.getByRole('dialog').getByText(girlName(girl)).click()
  await press('Continue')
  await press('Save')
  await sees('You have not distributed all the packages')

  await press(girlName(first!))
  const sold = council.orders.ofTroop(first!.troop).filter(({ type, to }) => type === 'DIRECT_SHIP' && to === first!.troop)
  // An even split between two girls leaves one package over wherever a product's total is odd. Of
  // 5 packages each girl gets 2, and the save is refused until the fifth has an owner.
  const unevenly = council.products.filter(({ id }) => sold.reduce((sum, { packages }) => sum + (packages[id] ?? 0), 0) % 2)
  for (const { name } of unevenly) await press(`One more ${name} for ${girlName(first!)}`)
  await press('Save')
  await sees('Direct Ship sales via social link successfully distributed.')
  // The first girl took the odd package of each such product, so she is ahead by exactly their
  // number.
  expect(shipped()[0]! - shipped()[1]!).toBe(unevenly.length)

  await press('Troop Direct Ship')
  await sees('Status: Distributed')
  await press('Distribute orders to girls')
  await sees('have already been distributed')
  await press('Cancel Total Distribution')
  await press('Clear Distribution')
  await sees('Pending distribution')
  expect(shipped()).toEqual([0, 0])
})
