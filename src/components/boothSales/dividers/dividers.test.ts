/*
 * Drives the divider screens through their visible texts against a practice server, then checks
 * the requests sent and the state left there. The tests sign in as a troop, open an address, press
 * and fill by label, and compare the logged changes whose address matches `divider`. Some tests
 * alter stock, sales or answers before opening the screen, because the screen reads them as it
 * loads. Failures and held answers are set up just before the step that they must hit.
 */
import { beforeEach, expect, test } from 'vitest'
import { deliveryBoothOf } from '@practice/boothSales/boothPayments'
import { divisionsOf } from '@practice/boothSales/divisions'
import { reservationsOf } from '@practice/booths/boothBook'
import { girlName } from '@practice/council/names'
import { holdBack, outwait, rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'

const server = usePractice()
const root = '/webapi/api/troops/reservations/tovrin-booth-divider'
/**
 * A function rather than a constant, so that each use looks the troop up in the practice data of
 * that moment.
 */
const troop = () => server.practice.council.troops.get(1001)!
const booths = () => reservationsOf(server.practice.council, troop())
const changes = () => server.changes('divider')
const openBooth = (id: number) => openScreen(`/booths/tovrin-booth-divider/1001?reservationId=${id}`)
/**
 * Matches a part of the first label's text. `labels` is null on hidden inputs, which the optional
 * chaining passes over.
 */
const field = (label: string) => [...document.querySelectorAll('input')].find(input => input.labels?.[0]?.textContent?.includes(label))!

/**
 * Places are indexes into the troop's girls. Called with none, it presses Continue on an empty
 * choice, which is how the refusal of an empty selection is tested.
 */
async function choose(...places: number[]) {
  await sees('Select Troop Girls')
  for (const place of places) await press(girlName(troop().girls[place]!))
  await press('Continue')
}

beforeEach(() => server.signInAs('troop'))

test('sales are posted, and divided only when the tracked donations are given too', async () => {
  const { id } = booths()[1]!
  const [first, second] = troop().girls
  await openBooth(id)
  // Tracked donations alone are no physical cookies, so this first save must be refused before
  // anything is posted.
  await fill('Tracked CS sold', '3')
  await press('Save and Distribute Sales')
  await sees('must have physical cookies sold')
  await fill('Trail Mints sold', '4')
  await fill('Cookie Share sold', '2')
  await press('Save and Distribute Sales')
  // The refusal leaves the choice open, so the next call finds the same dialog again.
  await choose()
  await sees('Please Select at least One Girl')
  await choose(0, 1)
  await press('Save')
  await sees('You have not distributed all the packages')
  // Three tracked donations don't split evenly between two girls: each starts with 1 and one is
  // left over, hence the message above. Giving the first girl 2 makes 2 + 1 = 3.
  await fill(`Tracked CS for ${girlName(first!)}`, '2')

  // A choice that is cancelled changes nothing.
  await press('Edit Girls')
  await sees('Select Troop Girls')
  // Would take the second girl out of the division if the choice were kept; the PUT below still
  // has to name both.
  await press(girlName(second!))
  await press('Cancel')
  await press('Save')
  await sees('T2G transfers and Virtual Cookie Share transactions were created, '
    + 'and Tracked Cookie Share was updated for each girl selected.')

  // Each girl's half of the 4 Trail Mints and 2 Cookie Shares that were sold.
  const cookies = [{ id: '1', quantity: 2 }, { id: '9', quantity: 1 }]
  // Two changes in this order: the sales without girls, then the division without sales. The
  // refused attempts must have left no request between them.
  expect(changes().map(({ method, path, body }) => [method, path, body])).toEqual([
    [
      'POST',
      `${root}/`,
      { id: String(id), girls: [], cookies: [{ id: '1', quantity: 4 }, { id: '9', quantity: 2 }], tracked_cookie_share: 3 },
    ],
    ['PUT', `${root}/${id}`, {
      girls: [{ id: second!.id, cookies, tracked_cookie_share: 1 }, { id: first!.id, cookies, tracked_cookie_share: 2 }],
      cookies: [],
    }],
  ])
})

test.each([
  ['more than was sold', '3', '1'],
  ['the right total of the wrong products', '3', '0'],
])('a division that gives out %s is not sent', async (_, mints, others) => {
  // Two girls start with 2 of product 1 and 1 of product 3 each. With 3 and 1 for the first girl,
  // 5 of product 1 are given out though 4 were sold. With 3 and 0 the sum is 5 + 1 = 6, as sold,
  // but the products are wrong.
  const booth = Object.assign(booths()[1]!, { sold: { 1: 4, 3: 2 } })
  const name = girlName(troop().girls[0]!)
  await openBooth(booth.id)
  await press('Save and Distribute Sales')
  await choose(0, 1)
  await fill(`Trail Mints for ${name}`, mints)
  await fill(`${server.practice.council.products[2]!.name} for ${name}`, others)
  // Empties the log in place, so that the sales posted a moment ago don't count as a change below.
  server.requests.length = 0
  await press('Save')
  await sees('You have not distributed all the packages')
  expect(changes()).toEqual([])
})

test('a saved division whose girls can\'t be read is not lost without a question', async () => {
  const booth = booths().find(({ distributed }) => distributed)!
  // Has to be set before the screen opens, since the girls are read while it loads.
  server.practice.failNext('/webapi/api/users/search')
  await openBooth(booth.id)
  await sees('Try Again')
  await seesNoMore('Save and Go Back')
  // The saved sales stay locked although the girls are missing, so they can be changed only
  // through the question that follows.
  expect(field('Trail Mints sold').readOnly).toBe(true)

  await press('Edit Booth Sales')
  await press('Edit Sales')
  await press('Clear All')
  await press('Save and Go Back')
  await sees('you will lose all existing booth sales')
  await press('Continue')
  await eventually(() => expect(state.name).toBe('reservation'))
  // Clearing is an ordinary PUT with both lists empty and the tracked donations set to 0.
  expect(changes()).toMatchObject([{ method: 'PUT', body: { girls: [], cookies: [], tracked_cookie_share: 0 } }])
  expect(booth.distributed).toBe(false)
})

test('the troop\'s total replaces the division of its booths, and is cleared without losing the sales', async () => {
  const { council } = server.practice
  // A total covers all booths of the troop, so every product gets stock enough for the division to
  // be accepted.
  troop().stock = Object.fromEntries(council.products.map(({ id }) => [id, 100]))
  // A copy, because comparing the booth's own object with itself at the end would prove nothing.
  const sold = { ...booths()[0]!.sold }
  await openScreen('/booths/tovrin-booth-divider/1001?isTotalDistribution=true')
  await sees('Select Troop Girls')
  expect(field('Trail Mints sold').readOnly).toBe(true)
  await choose(4)
  await press('Save')
  await sees('You have successfully distributed the packages sold')
  // One entry without a reservation shows two things: the total is stored for no single booth, and
  // the divisions of single booths are gone.
  expect(divisionsOf(council, troop()).map(division => division.reservation)).toEqual([undefined])

  await press('Cancel Total Distribution')
  await sees('By cancelling this total booth sale distribution')
  // Makes the first clearing fail; the second press shows that the question is still open and can
  // be answered again.
  server.practice.failNext(root)
  await press('Clear Distribution')
  await sees('An error has occurred')
  await press('Clear Distribution')
  await eventually(() => expect(divisionsOf(council, troop())).toEqual([]))
  // The total is cleared by troop in the query, with no id in the path. The empty `cookies` here
  // must not wipe the booths' own sales, which the last line checks.
  expect(changes().at(-1)).toMatchObject({ path: root, query: { troop_id: '1001' }, body: { cookies: [], girls: [] } })
  expect(booths()[0]!.sold).toEqual(sold)
})

test('a division that the troop has no packages for leaves everything as it was', async () => {
  const booth = booths()[1]!
  booth.sold = { 1: 4 }
  // One package fewer than the 4 sold, so the division can't be covered.
  troop().stock[1] = 3
  await openBooth(booth.id)
  await press('Save and Distribute Sales')
  await choose(0, 1)
  await press('Save')
  await sees('packages of Trail Mints to give')
  // Stock still at 3 proves that nothing was taken for the girl who could have been served before
  // the shortage.
  expect([troop().stock[1], booth.distributed]).toEqual([3, false])
})

test('the virtual booth\'s sales are posted first and put afterwards, without tracked donations', async () => {
  const { id } = deliveryBoothOf(server.practice.council, troop())!
  await openScreen(`/tovrin-virtual-booth-divider/${id}`)
  // The choice of girls opens unasked, as nothing has been divided yet.
  await sees('Select Troop Girls')
  await press('Cancel')
  await seesNoMore('You have successfully distributed all')
  await press('Add Girls')
  await choose(2)
  await press('Save')
  await sees('You have successfully distributed the packages to the troop girls.')
  // Saving the same division again asks for confirmation first, since one is stored by now.
  await press('Save')
  await press('Save Changes')

  // A single girl receives everything sold, 4 and 2.
  const girls = [{ id: troop().girls[2]!.id, cookies: [{ id: '1', quantity: 4 }, { id: '3', quantity: 2 }] }]
  // The address opened above holds no troop id, yet both bodies must carry it.
  const body = { girls, cookies: [], troop_id: 1001 }
  await eventually(() => expect(changes().map(request => [request.method, request.body])).toEqual([['POST', body], ['PUT', body]]))
})

// The first address has a troop but no reservation, the second ends where its id should stand.
test.each(['/booths/tovrin-booth-divider/1001', '/tovrin-virtual-booth-divider/'])('%s names no booth and leads back', async (address) => {
  await openScreen(address)
  await eventually(() => expect(state.name).toBe('reservation'))
  // The pattern wants at least one character after `divider/`, so it finds requests that name a
  // booth.
  expect(server.requests.filter(({ path }) => /divider\/./.test(path))).toEqual([])
})

test('a product that has left the sale stays in a saved division, and is cleared with the rest', async () => {
  // Taken out of sale before the screen opens, while the booth's saved sales still count it.
  server.practice.council.products[1]!.inSale = false
  const booth = booths().find(({ distributed }) => distributed)!
  await openBooth(booth.id)
  // Both totals must keep the withdrawn product; leaving it out on one side would block the save
  // that follows.
  await sees('Total Distributed 57 Total Sold 57')
  await press('Save')
  await press('Save Changes')
  await sees('You have successfully distributed the packages sold')

  await press('Edit Booth Sales')
  await press('Edit Sales')
  await seesNoMore('3 Girls')
  await press('Clear All')
  await press('Save and Go Back')
  await press('Continue')
  // An empty record shows that the withdrawn product was cleared too and not left behind unseen.
  await eventually(() => expect(booth.sold).toEqual({}))
})

test('a booth is divided whole, also with a product that no list holds', async () => {
  // With an empty product list the screen has no name to show, which is why the label below is
  // made from the id.
  rewriteAnswers('allcookies', () => '[]')
  const booth = Object.assign(booths()[1]!, { sold: { 1: 2, 7: 6 } })
  // Covers the 6 sold, so that a lack of stock can't be what stops the division.
  troop().stock[7] = 6
  await openBooth(booth.id)
  await sees('Product 7 sold')
  await press('Save and Distribute Sales')
  await choose(0, 1)
  await press('Save')
  await sees('You have successfully distributed the packages sold')
  // Halves of 2 and 6, expected alike for both girls.
  const share = { cookies: [{ id: '1', quantity: 1 }, { id: '7', quantity: 3 }] }
  expect(changes().at(-1)!.body).toMatchObject({ girls: [share, share] })
})

test.each([
  ['their save', 'booth-divider/'],
  ['the girls', 'users/search'],
])('counts stay as they were sent while they wait for %s', async (_, address) => {
  await openBooth(booths()[1]!.id)
  await fill('Trail Mints sold', '10')
  // Holds the matching answer until `release` is called, which keeps the screen in its waiting
  // state.
  const release = holdBack(address)
  await outwait(() => press('Save and Distribute Sales'))
  // Typing too early would test nothing: the request has to be on its way first.
  await eventually(() => expect(server.changes(address)).toHaveLength(1))
  const typing = new InputEvent('beforeinput', { bubbles: true, cancelable: true })
  // `dispatchEvent` returns false when a listener has cancelled the event, so this proves that the
  // input was refused.
  expect(field('Trail Mints sold').dispatchEvent(typing)).toBe(false)
  await sees('Still waiting for your last change')
  release()
  await sees('Select Troop Girls')
  // The second press during the wait must not have sent the sales again.
  expect(changes()).toHaveLength(1)
})

test('a division whose save got no answer is cleared at the server', async () => {
  await openBooth(booths()[1]!.id)
  await fill('Trail Mints sold', '4')
  await press('Save and Distribute Sales')
  await choose(0, 1)
  // A 504 leaves open whether the division was stored, so the screen can only say that it may have
  // been.
  server.practice.failNext(`${root}/${booths()[1]!.id}`, 504)
  await press('Save')
  await sees('may have been saved')
  await press('Cancel Distribution')
  await press('Clear Distribution')
  await eventually(() => expect(state.name).toBe('reservation'))
  // Cancelling must reach the server even though the screen never had the division confirmed.
  expect(changes().at(-1)!.body).toMatchObject({ girls: [], tracked_cookie_share: 0 })
})
