/*
 * Exercises the staff's and the troop's side of direct shipping on a practice server: lists of
 * shipped orders, crediting, reassigning, reshuffling products and dividing a troop's order among
 * girls. Most tests sign in as a user, open an address, press by visible text and then compare the
 * recorded requests or the practice council's own data. Both sides matter, since a success message
 * alone doesn't show which ids were sent. Answers are replaced once with failNext, or rewritten
 * with rewriteAnswers, where the practice data has no such case.
 */
import { afterEach, expect, test } from 'vitest'
import { girlName } from '@practice/council/names'
import { salesOf } from '@practice/orders/sales'
import { rewriteAnswers } from '@practice/testing/answers'
import { sheetSavedBy } from '@practice/testing/outputs'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import { narrow } from '@/elements/narrow'
import { GirlChooser } from './GirlChooser'
import { isBetween, toRow } from './shippedOrders/shippedRows'

const server = usePractice()
const troop = (id = 1001) => server.practice.council.troops.get(id)!
/**
 * GETs are left out, so reading an address doesn't count as a change sent to it.
 */
const sent = (end: string) => server.requests.filter(({ method, path }) => method !== 'GET' && path.endsWith(end))
/**
 * Finds the direct-ship order of the troop's first girl. The practice data has to hold one, or the
 * tests that use it break here.
 */
const girlsOrder = () => server.practice.council.orders.ofTroop(troop())
  .find(({ type, to }) => type === 'DIRECT_SHIP' && to === troop().girls[0])!

/**
 * Signing in comes first, because the pages read the user while they open.
 */
async function open(username: string, address: string) {
  await server.signInAs(username)
  await openScreen(address)
}

// The width is shared by the whole module and would otherwise stay narrow for the next test.
afterEach(() => { narrow.value = false })

// Both bounds are whole days and inclusive: 18:30 on the 6th still lies within a range that ends
// on the 6th, but midnight of the 7th doesn't. An order without a date passes no range, not even
// an open one.
test.each([
  ['2026-02-06T18:30:00', '2026-02-06', '2026-02-06', true],
  ['2026-02-07T00:00:00', null, '2026-02-06', false],
  ['2026-02-05T23:59:00', '2026-02-06', null, false],
  ['2026-02-06', '2026-02-06', null, true],
  [null, null, null, false],
])('an order of %s lies between %s and %s: %s', (order_date, from, to, passes) => {
  expect(isBetween(from, to)(toRow({ order_number: 1, order_date }))).toBe(passes)
})

test('the summary follows the filters, which replace each other, and counts only known products', async () => {
  const order = { order_date: '2026-02-06T10:00:00', cust_street: '1 Elm', cust_suit: null, cust_city: 'Wrenfold' }
  // Ids come as text or as numbers. Product 99 is unknown, so its 3 packages are missing from the
  // summary, while the row still shows the total of 5 that the server sent.
  server.practice.failNext('/webapi/api/orders/directshipfail', 200, {
    orders: [
      { ...order, order_number: 12345, total: 5, cookies: [{ id: '1', quantity: 2 }, { id: 99, quantity: 3 }] },
      { ...order, order_number: 777, total: 1, cookies: [{ id: 8, quantity: 1 }] },
    ],
  })
  await open('council', '/directship-importfailed')
  // Two packages of product 1 make 12.00 and one of product 8 adds 7.00, which gives 3 packages
  // and 19.00.
  await sees(/2 Results.*02\/06\/2026 12345 1 Elm, Wrenfold 2 0 0 0 0 0 0 0 0 5.*PACKAGES 3 TOTAL \$ 19.00/)
  // Part of a number is enough: 234 is found in 12345 but not in 777.
  await fill('Keyword', '234')
  await press('Search')
  await sees(/1 Results.*PACKAGES 2 TOTAL \$ 12.00/)
  // The sheet holds the filtered rows only. toMatchObject allows more columns, but not more rows.
  expect(await sheetSavedBy('Export to Excel')).toMatchObject({
    file: 'CookieOrders.xlsx',
    rows: [{ 'DATE': '02/06/2026', 'ORDER #': 12345, 'Customer Address': '1 Elm, Wrenfold', 'TM': 2, 'TOTAL': 5 }],
  })
  await fill('Keyword', '9')
  await press('Search')
  await sees(/0 Results.*PACKAGES 0 TOTAL \$ 0.00/)
  // The other filter has no bounds and takes the place of the keyword 9, so both orders return.
  await press('Apply')
  await sees('2 Results')
})

test('a list that fails is not an empty one', async () => {
  server.practice.failNext('/webapi/api/orders/troopdirectship')
  await open('troop', '/directship-trooporders')
  await sees('An error has occurred')
  await seesNoMore('Nothing to show you.')
  // The second reading succeeds with no orders, and only then may the page say that there is
  // nothing.
  server.practice.failNext('/webapi/api/orders/troopdirectship', 200, { orders: [] })
  // With distribution switched off on the server, the link to it must not show either.
  server.practice.failNext('/webapi/api/orders/tdsisenable', 200, false)
  await press('Try Again')
  await sees('Nothing to show you. There is no Troop Direct Ship order')
  await seesNoMore('Distribute orders to girls')
})

// One order is distributed and one is pending, so a single menu means that the distributed order
// has none.
test.each([[null, 0], ['Admin', 0], ['Council', 1]])('while %s mimics, %i pending order has a menu', async (role, menus) => {
  const orders = [{ order_number: 1, status: true }, { order_number: 2, status: false }]
  server.practice.failNext('/webapi/api/orders/troopdirectship', 200, { orders })
  // Has to be stored before the page opens, which is when the role takes effect.
  if (role) sessionStorage.setItem('impersonatingRole', role)
  await open('troop', '/directship-trooporders')
  await sees(/Distributed.*Pending distribution/)
  expect(document.querySelectorAll('.velGridEllipsis')).toHaveLength(menus)
})

test('a phone shows five cards, the highest number first after one press', async () => {
  narrow.value = true
  await open('troop', '/directship-trooporders')
  await press('Order #')
  // 5200107 down to 5200103 are five cards, so 5200102 must not be among them.
  await sees(/Date Order # 5200107 .* Order # 5200103/)
  await seesNoMore('5200102')
})

test('a troop\'s order goes to a girl, who is searched for in the order\'s council', async () => {
  const girl = troop().girls[1]!
  await open('council', '/directship-trooporders/search-girl-reassign/5200101')
  // Pressed before a girl is chosen, to see that nothing is asked or sent yet.
  await press('Credit to Girl')
  await sees('Please select a Girl first.')
  await press('SERVICE UNIT')
  // The order counts: the unit brings up its troops, the troop its girls, and Apply takes the
  // choice over.
  for (const name of [troop().unit.name, 'Troop 40001', girlName(girl), 'Apply']) await press(name)
  await sees(`Contact: ${girl.caregiver.firstName}`)
  await press('Credit to Girl')
  await sees(`credit order 5200101 to ${girlName(girl)} ?`)
  await press('Credit')
  await sees(`DirectShip Order 5200101 successfully credited to ${girlName(girl)}.`)
  await eventually(() => expect(state.name).toBe('troopDirectShipOrder'))

  // The council in the path comes from the order's header. The query Reassign is what
  // CreditToGirlController gives its chooser for a troop's order.
  expect(sent(`users/search/${server.practice.council.id}`).map(({ body }) => body)).toEqual([{
    type: 'GIRL', query: 'Reassign', district: [], cupboard: [], service_unit: [troop().unit.id], troop: [1001], transfer: true,
  }])
  // Order and girl both travel in the path, so there is no body.
  expect(sent(`orders/directshiptg/5200101/${girl.id}`).map(({ body }) => body)).toEqual([undefined])
})

test('after a wrong girl, the right one is found in any troop', async () => {
  await server.signInAs('council')
  // Used without a screen and without options, so the lists are driven directly.
  const chooser = new GirlChooser()
  const { girl } = chooser.lists
  await girl.performSearch(girlName(troop().girls[0]!))
  girl.selected = [troop().girls[0]!.id]
  await chooser.onApplyToContact()
  // The girl is from the last troop on the server. Her result shows that the troop of the girl
  // applied before doesn't narrow the new search.
  const right = [...server.practice.council.troops.values()].at(-1)!.girls[0]!
  await girl.performSearch(girlName(right))
  expect(girl.results.map(({ id }) => id)).toContain(right.id)
})

test('an import without a council lists the troops of the council that is picked, and forgets them with it', async () => {
  const { council } = server.practice
  const { number } = [...council.failedImports.values()].find(({ hasCouncil }) => !hasCouncil)!
  // Ours comes first in the answer, but the page sorts by name and reads Another Ours.
  server.practice.failNext('/webapi/api/council/list', 200, [{ id: council.id, name: 'Ours' }, { id: 999, name: 'Another' }])
  async function chooseTroop() {
    await fill('Please select Council', 'Ours')
    for (const name of [troop().unit.name, 'Troop 40001', 'Apply']) await press(name)
  }
  await open('council', `/directship-importfailed/search-troop/${number}`)
  await sees('Another Ours')
  await chooseTroop()
  // A change of council clears the troop in onCouncil, so the next press must ask for one again.
  await fill('Please select Council', 'Another')
  await press('Credit to Troop')
  await sees('Please select a Troop first.')
  await chooseTroop()
  await press('Credit to Troop')
  await sees(' to Troop?')
  await press('Credit')
  await sees(`DirectShip Order ${number} successfully credited to troop.`)
  // One request in all: the press without a troop has sent nothing.
  expect(sent('directshipfailtroop').map(({ body }) => body)).toEqual([{ order_no: number, troop_id: 1001 }])
})

test('a troop\'s volunteer finds her own troop applied, and the server decides', async () => {
  await open('troop', '/directship-trooporders/search-troop-reassign/5200101')
  await sees('Select a Troop')
  // Her own troop is there without a search, so she can press the button at once.
  await sees('Troop: 40001 Name:')
  await press('Credit to Troop')
  await sees(' to Troop?')
  await press('Credit')
  // The page doesn't judge this itself. It sends the request and shows the server's refusal.
  await sees('You don\'t have permission to do this.')
  expect(sent('directshiptoanothertroop').map(({ body }) => body)).toEqual([{ order_no: '5200101', target_troop_id: 1001 }])
})

test('the council\'s staff, mimicking a troop, moves its order to another troop', async () => {
  const { council } = server.practice
  await server.signInAs('mimic')
  const userpermissionid = council.usersByName.get('troop')!.roles[0]!.id
  // The mimicking starts before the screen opens, so the page loads with the troop's rights from
  // the beginning.
  await fetch('/webapi/api/account/impersonate', { method: 'POST', body: JSON.stringify({ userpermissionid }) })
  await openScreen('/directship-trooporders/search-troop-reassign/5200101')
  await sees('Troop: 40001 Name:')
  // The troop's own lists are closed at first, and the staff has to open them to reach another
  // troop.
  await press('Open the lists')
  await sees('Willow Bend')
  for (const name of [troop(1002).unit.name, 'Troop 40002', 'Apply']) await press(name)
  await sees(troop(1002).leader.email)
  await press('Credit to Troop')
  await sees(' to Troop?')
  await press('Credit')
  await sees('DirectShip Order 5200101 successfully credited to troop.')
  // The practice server keeps the number with the prefix TDS, unlike the address and the message.
  expect(council.orders.ofTroop(troop(1002)).map(({ number }) => number)).toContain('TDS5200101')
})

// The same missing order reads differently by user. A troop's volunteer is told that she has no
// access, while the council's administrator sees the error and can still credit.
test.each([
  ['troop', '/directship-trooporders/search-girl-reassign/1', 'You do not have access to credit Direct Ship Order.'],
  ['council', '/directship-importfailed/search-girl/1', /not found.*Credit to Girl/],
  ['troop', '/orders/direct-ship/1', 'You do not have access to reassign Direct Ship Order.'],
])('%s at %s, an order that is not there, reads %s', async (username, address, words) => {
  await open(username, address)
  await sees(words)
})

test('an answer without an order is a failed read, not an empty page', async () => {
  const { id } = girlsOrder()
  // A status of 200 with null must lead to Try Again, and the second reading then gets the real
  // order.
  server.practice.failNext(`/webapi/api/orders/directship/${id}`, 200, null)
  await open('council', `/orders/direct-ship/${id}`)
  await press('Try Again')
  await sees('Order Amount: $')
})

test('a reshuffle counts and sends a product that no list holds', async () => {
  // Three packages of product 1 and two of product 2. The total of 30.00 includes both, although
  // product 2 is taken out of the catalogue on the next line.
  const order = Object.assign(girlsOrder(), { packages: { 1: 3, 2: 2 } })
  rewriteAnswers('allcookies', text => JSON.stringify((JSON.parse(text) as { id: number }[]).filter(({ id }) => id !== 2)))
  await open('council', `/orders/direct-ship/${order.id}`)
  await sees(/Product 2 No longer listed.*Totals.*\$30\.00/)
  await press('Save')
  await sees('Are you sure you want to save order')
  await press('Save')
  await sees('is successfully saved.')
  // Saving without a change must leave product 2 at its two packages, not drop it.
  expect(order.packages).toMatchObject({ 1: 3, 2: 2 })
})

test('a reshuffle keeps the total to the cent, sends whole rows, and guards later changes', async () => {
  const { products } = server.practice.council
  for (const product of products.slice(0, 2)) product.price = 5.99
  const order = Object.assign(girlsOrder(), { packages: { 1: 5 } })
  await open('council', `/orders/direct-ship/${order.id}`)
  await sees('Quantity: 5 Packages Order Amount: $29.95')
  // Two packages cost 11.98 instead of 29.95, so saving is refused. Three of the other product at
  // the same price restore 29.95.
  await fill('Trail Mints Packages', '2')
  await press('Save')
  await sees('Order Total can\'t be changed for DirectShip Order.')
  await fill('Campfire Caramels Packages', '3')
  await press('Save')
  await sees('Are you sure you want to save order')
  await press('Save')
  await sees(`DirectShip Order ${order.number} is successfully saved.`)

  const rows = sent(`orders/directShip/${order.id}`)[0]!.body as object[]
  // Products with quantity 0 are sent as well, so there is a row for each product.
  expect(rows).toHaveLength(products.length)
  expect(rows[0]).toMatchObject({ id: '1', quantity: 2, unitCost: 5.99, boothQuantity: 0, quantityCounts: { cases: 0, packages: 2 } })
  // Product 2 wasn't in the order when it was read, so its row has no booth quantity.
  expect(rows[1]).not.toHaveProperty('boothQuantity')
  expect(order.packages).toMatchObject({ 1: 2, 2: 3 })

  // The save marked the form as submitted. A change after it must count as unsaved again, so
  // leaving opens a dialog and the state stays.
  await fill('Trail Mints Packages', '1')
  await press('Go to Manage Orders')
  await eventually(() => expect(document.querySelector('dialog[open]')).not.toBeNull())
  expect(state.name).toBe('orders-direct-ship')
})

test('a girl\'s order is reassigned, but not to herself, also where her unit has one troop', async () => {
  // The second girl is skipped; the order goes from the first to the third.
  const [from, , to] = troop().girls
  // Leaves a single active troop in the unit, the case in which a list has only one entry to pick.
  for (const other of troop().unit.troops.slice(1)) other.inactive = true
  const order = girlsOrder()
  await open('council', '/directship-importfailed')
  // The action type is given as a parameter to state.go, so some other page has to be open first.
  await state.go('orders-direct-ship', { orderId: order.id, actionType: 'REASSIGN' })
  await sees('From:')
  await press('Open the lists')
  for (const name of [troop().unit.name, 'Troop 40001']) await press(name)
  // A girl's name can also stand elsewhere on the page, so the press is confined to the lists.
  const lists = document.querySelector('.velSearchGirl')!
  await press(girlName(from!), lists)
  await press('Apply')
  await sees('Please Select a Different Girl')
  await press(girlName(to!), lists)
  await press('Apply')
  await sees('Contact:')
  await press('Reassign')
  await sees('Are you sure you want to reassign order')
  await press('Reassign')
  await sees(`successfully reassigned to ${girlName(to!)}.`)
  // One PUT in all: applying the girl who already has the order has sent nothing.
  expect(sent(`orders/directShip/${order.id}`)).toMatchObject([{ method: 'PUT', body: { from_girl: from!.id, to_girl: to!.id } }])
  expect(order.to).toBe(to)
})

test('the first division is posted, the next one put, and it is cleared in the same visit', async () => {
  const girl = troop().girls[5]!
  const shipped = () => salesOf(server.practice.council, girl).shippedSocial
  await open('troop', '/tovrin-directship-divider/')
  await press(girlName(girl))
  await press('Continue')
  // Nothing is distributed yet, so this save needs no confirmation; the next one does, and goes
  // out as PUT.
  await press('Save')
  await sees('Direct Ship sales via social link successfully distributed.')
  expect(shipped()).not.toEqual({})
  await press('Save')
  await press('Save Changes')
  await eventually(() => expect(sent('divider').map(({ method }) => method)).toEqual(['POST', 'PUT']))
  // The page is still busy after the request has gone out, and the next button has to wait for it.
  await seesNoMore('Please wait...')
  await press('Cancel Total Distribution')
  await sees('Clearing the distribution will cancel')
  await press('Clear Distribution')
  await sees('Pending distribution')
  // Clearing sends empty lists and a share of 0, with the troop's id as the only thing that says
  // what to clear.
  expect(sent('divider-clear')[0]!.body).toEqual({ cookies: [], tracked_cookie_share: 0, girls: [], troop_id: 1001 })
  expect(shipped()).toEqual({})
})
