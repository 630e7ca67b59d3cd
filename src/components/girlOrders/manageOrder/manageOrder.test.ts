/*
 * Drives the screen for managing orders against a practice server, from signing in to the request
 * or stored record that results. Most tests adjust the server's records first, then open the
 * screen, pick an entry from a row's menu and wait for texts to appear. The one on the report
 * calls `getPrintDetails` directly, without a screen.
 */
import { expect, test } from 'vitest'
import type { CustomerOrder } from '@practice/girlOrders/customerRecords'
import { loseAnswer } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { today } from '@/services/tools/days'
import { getPrintDetails } from './report/getPrintDetails'

const server = usePractice()
/**
 * Gives the server's own record, not a copy, so a test can alter it beforehand and check it
 * afterwards. The `!` presumes that some order fits.
 */
const orderWhere = (is: (order: CustomerOrder) => unknown) => [...server.practice.council.customerOrders.values()].find(is)!

/**
 * Waits for all 12 orders, so that later steps don't act on a list still loading.
 */
async function open() {
  await server.signInAs('girl')
  await openScreen('/manage-order')
  await sees('12 Girl Orders')
}

async function search(text: string) {
  await fill('Search', text)
  document.querySelector('input[type=search]')!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }))
}

/** The first order of a kind, which then is the only one of Aaron. */
function aaronsOrder(is: (order: CustomerOrder) => unknown) {
  // Call this before the screen is opened, so that the list is read with the new name.
  const order = orderWhere(is)
  order.deliverTo.first_name = 'Aaron'
  return order
}

async function choose(entry: string) {
  // Narrows the list to Aaron's one order, so the first row menu in the document is his.
  await search('Aaron')
  // The leading space keeps the 1 from matching the end of a number such as 11.
  await sees(' 1 Girl Orders')
  // Without a browser, a popover doesn't open by itself.
  const opening = Object.assign(new Event('beforetoggle'), { newState: 'open' })
  // `hidePopover` is stubbed because the test's document doesn't provide it.
  const menu = Object.assign(document.querySelector('.velGridEllipsis [popover]')!, { hidePopover() {} })
  menu.dispatchEvent(opening)
  await press(entry)
}

test('the cards and the search narrow the list, each in place of the other', async () => {
  await open()
  // Direct ship and delivery share no orders, so 8 right after 2 shows that a card replaces the
  // one before; combined, the two would leave none.
  for (const [card, count] of [['PACKAGES', 11], ['DIRECT SHIP', 2], ['GIRL DELIVERY', 8]]) {
    await press(`Show Orders: TOTAL ${card}`)
    await sees(` ${count} Girl Orders`)
  }
  await press('Show Orders: ACTION NEEDED')
  await sees(' 7 Girl Orders')
  // The search for "ship" follows a card of 7 and still finds its 2 orders, and the last round
  // brings back all 12, so neither a card nor an earlier search lingers.
  for (const [text, count] of [['ship', 2], ['approval', 0], ['e-c', 2], ['', 12]] as const) {
    await search(text)
    await sees(` ${count} Girl Orders`)
  }
})

test('an order is cancelled after a yes; a failure says so and leaves the question open', async () => {
  const order = aaronsOrder(order => !order.paid && order.status === 'ORDERED')
  await open()
  await choose('Cancel Order')
  await sees(`Order Number: ${order.id}`)
  // Only the next such request fails. The second yes needs no new `choose`, because `confirm`
  // drops its question only after a success.
  server.practice.failNext('/webapi/api/girl-orders/status')
  await press('Yes')
  await sees('An error has occurred')
  await press('Yes')
  await sees('Order has been cancelled.')
  await sees('Cancelled')
  // Takes the latest PATCH, which is the second try, and checks that the single id went out in a
  // list.
  expect(server.requests.findLast(request => request.method === 'PATCH')!.body).toEqual({ id: [order.id], status: 'CANCELLED' })
})

test('the caregiver gets her mail again, and an order still changes on the last day for payments', async () => {
  const { girl } = aaronsOrder(order => order.status === 'PENDING')
  // The boundary case: the end date is today, and `paymentEnded` becomes true only on a later day,
  // so editing must still be offered.
  server.practice.council.preferences.girl_order_payment.payment_end_date = today()
  await open()
  await choose('Resend Email')
  await sees('Approval Email sent')
  expect(server.practice.council.mail.at(-1)).toMatchObject({ to: girl.caregiver.email })
  await press('Edit Order')
  await sees('Order Information')
})

test('a shipped order can only be looked at', async () => {
  // Known contents for the details: 2 packages and 1200 cents must show as "$12.00 2".
  Object.assign(aaronsOrder(order => order.type === 'DIRECTSHIP'), { packages: { 7: 2 }, cents: 1200 })
  await open()
  await choose('View Order')
  await sees(/Oatmeal Ramblers \$12\.00 2 Total.*Direct Ship Number: DS-20417/)
  // The fact about the contact list belongs to delivery orders, so a direct ship order must not
  // show it.
  await seesNoMore('Contact List')
  await press('Manage Order')
  await sees('12 Girl Orders')
})

test('a customer who is no contact yet becomes one, once', async () => {
  const order = aaronsOrder(() => true)
  // Without a linked contact there is no contact id, which makes the coming save a first one.
  order.customer = undefined
  await open()
  await choose('Update My Contact')
  await press('Update Contact List')
  await sees('Last name is required')
  // Copying marks the form as changed, which is why leaving in the next step brings up the
  // warning.
  await press('Copy above information')
  await press('Manage Order')
  await sees('all unsaved changes will be lost')
  await press('Cancel')
  // The save arrives but its answer is lost. On the next press the order is read again to learn
  // whether a contact is linked by now, instead of creating blindly.
  loseAnswer('/contacts/0')
  await press('Update Contact List')
  await sees('may have been saved')
  await press('Update Contact List')
  await sees('Contact Information has been updated.')
  await press('Spanish')
  await press('Update Contact List')
  await eventually(() => expect(order.customer?.details).toEqual({ ...order.deliverTo, language: 'ES' }))
  // One path ends in 0, for the creation; both later saves carry the new contact's id. A second 0
  // would mean that the customer was entered twice.
  const paths = server.sentBy('PUT').map(request => request.path.split('/').at(-1))
  const id = String(order.customer!.id)
  expect(paths).toEqual(['0', id, id])
})

// Product 2 is sold 3 times at 5.1 dollars, so 15.3 dollars become 1530 cents. The quantities
// follow the order of `products`, hence [0, 3]. The cancelled order keeps its row with zeros and
// adds nothing to the sums.
test('the report lists a cancelled order, counts it nowhere, and leaves it as it is', () => {
  const cookies = [{ id: 2, quantity: 3 }]
  const sold = { id: 1, status: 'ORDERED', source: 'KEYED', type: 'DELIVERY', packages: 3, amount: 15.3, cookies }
  // Frozen, so an attempt to zero the order itself would throw rather than pass unnoticed.
  const cancelled = Object.freeze({ ...sold, status: 'CANCELLED' })
  const products = ['1', '2'].map(id => ({ id, name: id, shortName: id, unitCost: 5.1 }))
  expect(getPrintDetails([sold, cancelled], products)).toMatchObject({
    rows: [{ quantities: [0, 3], cents: 1530 }, { quantities: [0, 0], packages: 0, cents: 0 }],
    products: [{ quantity: 0 }, { quantity: 3, cents: 1530 }],
    packages: 3,
    cents: 1530,
  })
})

test.each([
  ['has_girl_order_permission', 'New Girl Delivery', 'New Direct Ship'],
  ['has_girl_directship_permission', 'New Direct Ship', 'New Girl Delivery'],
] as const)('%s alone offers "%s" alone', async (right, button, other) => {
  // Leaves the role this single right, and does so before `open` signs in.
  server.practice.council.roleRights.Girl = [right]
  await open()
  await sees(button)
  await seesNoMore(other)
})

test('an administrator who acts in her name refunds a card payment, and then deletes the order', async () => {
  const order = aaronsOrder(order => order.method === 3)
  await server.signInAs('girl')
  const { sessions, council } = server.practice
  const admin = council.usersByName.get('admin')!
  // Keeps the original method bound to its object, since the next statement replaces it and still
  // has to call it.
  const session = sessions.of.bind(sessions)
  sessions.of = c => ({ ...session(c)!, mimic: { id: '1', user: admin, role: admin.role } })
  const entries = { impersonatingRole: 'Admin', isAdminImpersonating: 'true', canRefundGirlOrder: 'true' }
  for (const [key, value] of Object.entries(entries)) sessionStorage.setItem(key, value)
  // Opened directly, because `open` would sign in again; the session and storage entries have to
  // be in place by now.
  await openScreen('/manage-order')
  await choose('Refund Order')
  // Shown because a refund's facts include the payment, unlike those of a cancellation.
  await sees('Transaction Number: 7100412')
  await press('Yes')
  await sees('Order has been Refunded.')
  await sees('Refunded $')
  await choose('Delete Order')
  await press('Yes')
  await sees(' 0 Girl Orders')
  // Checks the server's records, as an empty list alone would not prove the deletion.
  expect(council.customerOrders.has(order.id)).toBe(false)
})

test('totals that could not be read say so, and can be read again', async () => {
  // Fails the first reading of the totals only. The list must still reach its 12 orders in `open`,
  // and "Try Again" then succeeds.
  server.practice.failNext('/webapi/api/girl-orders/kpi')
  await open()
  await sees('The totals could not be loaded.')
  await press('Try Again')
  await sees(/Total Value\s*\$\d/)
  await seesNoMore('The totals could not be loaded.')
})
