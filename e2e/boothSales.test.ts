/*
 * Plays three sales through the browser and checks them on the screen as well as in
 * `practice.council`, the records the server works on in this same process. Records are set up by
 * hand before the sign-in, so that the screens load them. Counts of orders and charges are taken
 * first and compared later, which keeps the tests free of what the council held before. The last
 * journey changes sides: a customer who isn't signed in leaves an order, then the troop signs in
 * on the same page and settles it.
 */
import { expect } from 'vitest'
import { reservationsOf } from '@practice/booths/boothBook'
import { girlName } from '@practice/council/names'
import { fillCard } from './cards'
import { journey } from './journey'
import { divideAmongAll, openTill, sellOneByCard } from './steps/boothSteps'

journey('enters a booth\'s sales, divides them among 30 girls, opens them again and clears them', async (user) => {
  const { signIn, open, press, tap, goOutdoors, sees, page, practice: { council } } = user
  const troop = council.troops.get(1001)!
  // A girl has to be in the troop's list and in the council's map. The new id grows with the list,
  // so none repeats. The spread copies one level deep, so without a `stock` of her own she would
  // share the first girl's.
  while (troop.girls.length < 30) {
    const girl = { ...troop.girls[0]!, id: 900_000 + troop.girls.length, lastName: `No. ${troop.girls.length}`, stock: {} }
    troop.girls.push(girl)
    council.girls.set(girl.id, girl)
  }
  troop.stock[1] = 100
  const booth = reservationsOf(council, troop)[1]!
  const ordersBefore = council.orders.ofTroop(troop).length

  await signIn('troop')
  await sees('Troop Dashboard')
  await goOutdoors()
  await open(`/booths/tovrin-booth-divider/1001?reservationId=${booth.id}`)
  await divideAmongAll(user, { 'Trail Mints': 61 })
  await sees('30 Girls')

  // 61 packages over 30 girls are 2 each with 1 left over. The last girl gets that one by hand,
  // which makes 29 × 2 + 3 = 61 and leaves 100 - 61 = 39 with the troop.
  const last = girlName(troop.girls[29]!)
  await press(last)
  const bar = page.getByRole('button', { name: '1 Details' })
  await expect.poll(async () => (await bar.boundingBox())!.y).toBeGreaterThan(0)
  await tap(`One more Trail Mints for ${last}`)
  await sees('You have successfully distributed all of your packages.')
  await tap('Save')
  await sees('T2G transfers transactions were created.')
  expect([troop.stock[1], troop.girls[29]!.stock[1], council.orders.ofTroop(troop).length]).toEqual([39, 3, ordersBefore + 30])

  // The reload drops what the screen remembers, so the 3 packages must come from the saved
  // division. Clearing it then has to undo all three effects: the stock, the booth's sales and the
  // 30 orders.
  await page.reload()
  await page.getByRole('button', { name: `${last} 3 Packages` }).waitFor()
  await press('Cancel Distribution')
  await press('Clear Distribution')
  await page.waitForURL(url => !url.hash.includes('divider'))
  expect([troop.stock[1], booth.sold, council.orders.ofTroop(troop).length]).toEqual([100, {}, ordersBefore])
})

journey('takes two cards at a booth, one after the other', async (user) => {
  const { signIn, sees, practice: { council } } = user
  await signIn('troop')
  await sees('Troop Dashboard')
  await openTill(user, 'Miller\'s Market')
  const chargesBefore = council.charges.length

  for (const product of ['Trail Mints', 'Campfire Caramels']) await sellOneByCard(user, product)
  expect(council.charges.length - chargesBefore).toBe(2)
  // A map gives its values in the order they were added, so the last two are these sales. The
  // second holds 0 of the first product: nothing is carried over from the sale before.
  expect([...council.boothPayments.values()].slice(-2).map(({ packages }) => [packages[1], packages[2]])).toEqual([[1, 0], [0, 1]])
})

journey('a customer orders from the troop\'s link, and the volunteer approves it', async (user) => {
  const { signIn, open, press, fill, sees, page, practice: { council } } = user
  await open('/virtual-booth-landing/1001')
  await press('Request Delivery Order')
  await fill('First Name', 'Ada')
  await fill('Last Name', 'Moss')
  await fill('Email Address', 'ada@mail.example')
  await fill('Mobile Number', '4065550111')
  await page.locator('[name=address_street]').fill('7 Elm Street')
  await fill('City', 'Silver Creek')
  await page.getByLabel('State').selectOption('MT')
  await fill('Zip', '59011')
  await press('Next')
  await press('One more Trail Mints')
  await page.getByLabel('you can choose to donate your order').check()
  await press('Next')
  await fillCard(page)
  await press('Order & Pay Now')
  await sees('Your cookie order has been successfully placed!')
  // The customer's money is held at this point, and becomes a charge after the troop has approved
  // the sale.
  expect(council.charges.at(-1)!.state).toBe('held')

  await signIn('troop')
  await sees('Troop Dashboard')
  await open('/booths/boothCreditCardView')
  await page.getByRole('listitem').filter({ hasText: 'Ada Moss' }).getByRole('button', { name: 'Approve/Cancel' }).click()
  await sees('7 Elm Street')
  expect([...council.boothPayments.values()].at(-1)!.customer!.donates).toBe(true)
  await press('Approve Sale')
  await sees('Sale has been approved.')
  await sees('Set as Delivered')
  expect(council.charges.at(-1)!.state).toBe('charged')
})
