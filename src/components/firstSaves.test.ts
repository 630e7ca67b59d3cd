/*
 * Checks that a record is not stored twice when the answer to its first save gets lost. A table
 * describes records from many screens by their user, address and steps of entry, and one test runs
 * through it: it loses the answer, saves again and expects a change of the stored record. Two more
 * tests cover a first submit, and the case in which only the user can tell whether an earlier
 * order is the one meant.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { deliveryBoothOf } from '@practice/boothSales/boothPayments'
import { reservationsOf } from '@practice/booths/boothBook'
import { girlName } from '@practice/council/names'
import { loseAnswer } from '@practice/testing/answers'
import { asksAtUnload, fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()
/**
 * This and the lookups below are functions, so that they read the council while a test runs and
 * not while the file is loaded.
 */
const troop = () => server.practice.council.troops.get(1001)!
const girl = () => girlName(troop().girls[0]!)
/**
 * Searches are left out because they change nothing. What remains are the methods of the saves, in
 * the order in which they were sent.
 */
const saves = (address: string) => server.changes(address).filter(({ path }) => !path.endsWith('/search')).map(({ method }) => method)

/** "Apply", or "Email = ada@mail.example". */
async function does(...steps: string[]) {
  // The steps run strictly one after another, as a later one may need what an earlier one has
  // opened.
  for (const step of steps) {
    // A step without the spaced equals sign has no text and is pressed. An empty text would be
    // pressed as well, so a field cannot be cleared this way.
    const [name, text] = step.split(' = ')
    await (text ? fill(name!, text) : press(name!))
  }
}

const customer = ['First Name = Ada', 'Last Name = Lee', 'Email = ada@mail.example']
/**
 * Takes the troop's second reservation, so the practice data must hold at least two.
 */
const reservation = () => reservationsOf(server.practice.council, troop())[1]!.id
const virtualBooth = () => deliveryBoothOf(server.practice.council, troop())!.id

/** Records that somebody makes on a screen. "yes" answers what is asked before the second save. */
const records: { name: string, by: string, at: () => string, sentTo: string, enter: () => string[], save?: string, yes?: string }[] = [
  {
    name: 'transfer',
    by: 'troop',
    at: () => '/orders/transfer/',
    sentTo: 'orders/transfer',
    // The girl's name has no text after it, so it is pressed, while the last step fills a field
    // with 10.
    enter: () => ['Open the lists', girl(), 'Apply', 'Trail Mints Regular = 10'],
  },
  {
    name: 'planned order',
    by: 'troop',
    at: () => '/orders/planned/',
    sentTo: 'orders/planned',
    enter: () => {
      // The day is found by its label, such as Sat 07. It is counted from today, so the test does
      // not depend on a fixed date.
      const day = dayjs().add(2, 'day').format('ddd DD')
      return ['Continue', day, 'Continue', '10:00 AM - 11:00 AM', 'Save', 'Trail Mints Cases = 4']
    },
    yes: 'Save',
  },
  {
    name: 'customer\'s order',
    by: 'girl',
    at: () => '/delivery-girl-order',
    sentTo: 'girl-orders',
    enter: () => [...customer, 'Next', 'Trail Mints = 3'],
    yes: 'Yes, This One',
  },
  {
    name: 'damaged order',
    by: 'troop',
    at: () => '/orders/damaged/',
    sentTo: 'orders/damaged',
    enter: () => ['One more Trail Mints'],
  },
  {
    name: 'restock order',
    by: 'cupboard',
    at: () => '/orders/restock/',
    sentTo: 'orders/restock',
    enter: () => ['Apply', 'One more Trail Mints'],
  },
  {
    name: 'donation',
    by: 'cupboard',
    at: () => '/orders/fulfilment/',
    sentTo: 'orders/fulfilment',
    enter: () => ['Apply', 'One more Trail Mints'],
  },
  {
    name: 'initial order of a cupboard',
    by: 'cupboard',
    at: () => '/orders/initial-cupboard/',
    sentTo: 'orders/initial',
    enter: () => ['Trail Mints Cases = 2'],
  },
  {
    name: 'initial order of a troop',
    by: 'troop',
    at: () => '/orders/initial-troop/',
    sentTo: 'orders/initial',
    enter: () => ['Troop Order Trail Mints Cases = 4'],
  },
  {
    name: 'cookie share',
    by: 'troop',
    at: () => '/orders/virtual/',
    sentTo: 'cookie-shares/virtual',
    enter: () => [`Total for ${girl()} = 6`],
  },
  {
    name: 'tracked cookie share',
    by: 'troop',
    at: () => '/orders/tracked',
    sentTo: 'cookie-shares/tracked',
    enter: () => [`Other for ${girl()} = 5`],
  },
  { name: 'contact', by: 'girl', at: () => '/contacts', sentTo: '/contacts', enter: () => ['Add Contact', ...customer] },
  { name: 'contact for an e-card', by: 'girl', at: () => '/send-ecard', sentTo: '/contacts', enter: () => customer, save: 'Add Contact' },
  {
    name: 'sale',
    by: 'troop',
    // The address needs the id of a reservation, which is why at is a function in the whole table.
    at: () => `/booths/tovrin-booth-divider/1001?reservationId=${reservation()}`,
    sentTo: 'booth-divider',
    enter: () => ['Trail Mints sold = 4'],
    save: 'Save and Distribute Sales',
  },
  {
    name: 'division',
    by: 'troop',
    at: () => `/tovrin-virtual-booth-divider/${virtualBooth()}`,
    sentTo: 'tovrin-divider',
    enter: () => [girl(), 'Continue'],
  },
  {
    name: 'division of shipped orders',
    by: 'troop',
    at: () => '/tovrin-directship-divider/',
    sentTo: 'directship-divider',
    enter: () => [girl(), 'Continue'],
  },
]

test.each(records)('a new $name that was stored without an answer is changed by the next save', async (record) => {
  // Records without their own button use Save, and yes stays undefined where the second save asks
  // nothing.
  const { by, at, sentTo, enter, save = 'Save', yes } = record
  server.practice.council.preferences.initial_order_sale_type = 'DIRECT'
  await server.signInAs(by)
  await openScreen(at())
  await does(...enter())
  // Arranged after the entry, so that it meets the save and not an earlier request to the same
  // address. The server stores the record; only its answer goes missing.
  loseAnswer(sentTo)
  await press(save)
  await sees('may have been saved. Please save again')
  await press(save)
  if (yes) await press(yes)
  // The record exists since the first save, so the second must change it. Two POSTs would leave it
  // there twice.
  await eventually(() => expect(saves(sentTo)).toEqual(['POST', 'PUT']))
})

test('a first submit that was stored without an answer shows as it was sent, and is not sent again', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/damaged/')
  await press('One more Trail Mints')
  loseAnswer('/orders/damaged')
  await does('Submit', 'Submit')
  await sees('may have been saved')
  await does('Order notes = Wet', 'Submit')
  await sees('order 4070001 is there already, as you first sent it.')
  await sees('This Order was Submitted')
  // The note was written after the order had been sent, so it is not part of what the server holds
  // and must not look as if it were.
  await seesNoMore('Wet')
  expect(saves('/orders/')).toEqual(['POST'])
  // The order counts as submitted, so leaving the page raises no question about unsaved work.
  expect(asksAtUnload()).toBe(false)
})

// The answer decides the second request: yes changes the order that was found, no stores another
// one.
test.each([
  ['Yes, This One', ['POST', 'PUT']],
  ['No, Save Another', ['POST', 'POST']],
])('where an earlier order may be meant, the user is asked: %s', async (answer, sent) => {
  const { orders, usersByName } = server.practice.council
  await server.signInAs('troop')
  await openScreen('/orders/damaged/')
  await press('One more Trail Mints')
  server.practice.failNext('/webapi/api/orders/damaged', 504)
  await press('Save')
  await sees('may have been saved')
  const earlier = orders.enter({ type: 'DAMAGED', from: troop(), packages: { 1: 1 } }, usersByName.get('troop')!)
  // Dated an hour back, the order is older than the attempt to save, so it may or may not be the
  // one the user means.
  earlier.created = dayjs().subtract(1, 'hour').format('YYYY-MM-DDTHH:mm:ss')
  // The search for an order already stored fails once. Until it has been answered nothing more may
  // be sent, so the list of saves still holds a single POST.
  server.practice.failNext('/webapi/api/orders/search')
  await press('Save')
  await sees('could not find out whether this is saved already')
  expect(saves('/orders/')).toEqual(['POST'])
  await press('Save')
  await sees(`Order ${earlier.number} of`)
  await press(answer)
  await eventually(() => expect(saves('/orders/')).toEqual(sent))
})
