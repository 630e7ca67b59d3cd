/*
 * Plays the wizard through its screens against a practice server, then checks what is shown, what
 * was sent and what the server's records hold. A test picks a customer or an order from those
 * records, may alter it, signs in and presses its way through the steps. Held-back answers and
 * single failures stand in for slow and broken connections. The payment screen and the list are
 * covered as far as the wizard leads to them.
 */
import { expect, test } from 'vitest'
import type { CustomerOrder } from '@practice/girlOrders/customerRecords'
import { holdBack } from '@practice/testing/answers'
import { payWithLateAnswer, useCardFields } from '@practice/testing/cardFields'
import { fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import { CustomerDetails } from './CustomerDetails'

const server = usePractice()
const fillCard = useCardFields()
const lookUps = () => server.sentTo('/contacts')
/**
 * Gives the server's own record, not a copy. A change to it alters what the server answers, and
 * after a save it can be read for the result.
 */
const orderWhere = (is: (order: CustomerOrder) => unknown) => [...server.practice.council.customerOrders.values()].find(is)!
const leaveEmail = () => document.querySelector('[name=email]')!.dispatchEvent(new Event('blur'))

async function open(order?: CustomerOrder) {
  await server.signInAs('girl')
  await openScreen(`/delivery-girl-order${order ? `/${order.id}` : ''}`)
}

test.each([['Admin', true], ['Council', false]])('%s, acting in her name, can take a paid delivery back: %s', async (role, isAdmin) => {
  const order = Object.assign(orderWhere(({ method }) => method === 3), { status: 'DELIVERED' })
  // Both entries have to stand before the screen opens, as the choices depend on who acts in her
  // name.
  sessionStorage.setItem('impersonatingRole', role)
  sessionStorage.setItem('isAdminImpersonating', String(isAdmin))
  await open(order)
  // Waits for the customer to be filled in. Next on an empty form would only report the missing
  // fields.
  await eventually(() => expect(document.querySelector('[name=email]')).toHaveProperty('value', order.deliverTo.email))
  await press('Next')
  await sees('Delivered')
  // For an order both paid and delivered, `admin` is the one condition that still offers ORDERED.
  expect(!!document.querySelector('input[value=ORDERED]')).toBe(isAdmin)
})

test('a known customer is filled in, and her order goes out as the server reads it', async () => {
  const { id, details } = server.practice.council.customers.values().next().value!
  await open()
  // Pressed on the empty form to bring up the errors that the look-up then has to clear.
  await press('Next')
  await sees('First name is required')
  await fill('Email Address', details.email!)
  // She leaves the address by tapping the next box.
  const firstName = document.querySelector<HTMLInputElement>('[name=first_name]')!
  firstName.focus()
  leaveEmail()
  await seesNoMore('First name is required')
  // The name arrives while its box has the focus and is selected from 0 to its full length, so
  // typing replaces it.
  expect([firstName.value, firstName.selectionStart, firstName.selectionEnd]).toEqual([details.first_name, 0, details.first_name!.length])
  await fill('Phone Number', '4065550188')
  await press('Next')
  await sees('Trail Mints')
  // No cookies are chosen yet, so this press ends in the warning and sends nothing.
  await press('Save')
  await sees('Your order total is $0.')
  await fill('Trail Mints', '3')
  // Cancelled sets the order to unpaid and Ordered takes that back. The check below with `paid:
  // true` and method 2 shows that both choices have survived.
  for (const choice of ['Yes', 'Check', 'Cancelled', 'Ordered', 'Next']) await press(choice)
  await sees('One sale closer')
  // Exactly one POST may have gone out. Three packages at $6 make 18, and a product left at zero
  // is sent along with quantity 0.
  expect(server.sentBy('POST').map(request => request.body)).toEqual([{
    id: null,
    delivery_contact: { ...details, phone_number: '4065550188' },
    amount: 18,
    packages: 3,
    source: 'KEYED',
    type: 'DELIVERY',
    paid: true,
    status: 'ORDERED',
    payment_method_id: 2,
    cookies: expect.arrayContaining([{ id: '1', quantity: 3 }, { id: '2', quantity: 0 }]),
    save_to_contact: false,
    contact: { id },
  }])
})

test('quantities that the other step holds are not lost without the question', async () => {
  await open(orderWhere(order => order.status === 'ORDERED' && !order.paid))
  await sees('Order Information')
  await press('Next')
  await fill('Trail Mints', '17')
  await press('Back')
  await sees('Order Information')
  // Not awaited yet: the move waits for the question, so awaiting it here would keep Continue from
  // being pressed.
  const left = state.go('manage-order')
  await sees('all unsaved changes will be lost')
  await press('Continue')
  await left
})

test('a look-up that is answered when she has gone on fills in only what is empty', async () => {
  const { details } = server.practice.council.customers.values().next().value!
  await server.signInAs('girl')
  const customer = new CustomerDetails()
  const typed = { first_name: 'Nora', last_name: 'Hayes', address: { street: '5 New Road' } }
  // Cloned, because the look-up can write into the contact's address, and `typed` has to stay as
  // it was for the comparison.
  Object.assign(customer.deliveryContact, structuredClone(typed), { email: details.email })
  const answer = holdBack('/contacts')
  const lookedUp = customer.lookUp()
  // Has to stand between the request and its answer. It confirms the entry, after which names and
  // street are kept and the empty phone number is still filled.
  customer.check()
  answer()
  await lookedUp
  expect(customer.deliveryContact).toEqual({ ...typed, email: details.email, phone_number: details.phone_number })
})

test('a product tells what is in it', async () => {
  await open(orderWhere(order => order.status === 'PENDING'))
  await sees('Order Information')
  await press('Next')
  await press('About Trail Mints')
  await sees(/Nutritional Information Trail Mints Baked in small batches.*Ingredients Flour.*shared facility with Milk/)
  await press('Close')
  await seesNoMore('Ingredients')
})

test('an order that waits for approval keeps its card and its customer', async () => {
  const order = orderWhere(order => order.status === 'PENDING')
  // Differs from the "EN" that `toSend` puts in for a missing language, so a lost value would
  // show.
  order.deliverTo.language = 'ES'
  await open(order)
  await sees('Order Information')
  leaveEmail()
  await press('Next')
  await sees('Trail Mints')
  await press('Save')
  await sees('Manage Girl Orders')
  // Neither leaving the field nor Next may look up an address that has not changed.
  expect(lookUps()).toEqual([])
  // The pending order goes out as ORDERED. Though unpaid, it keeps method 3, where an ordinary
  // unpaid order would send 0.
  expect(server.sentBy('PUT')[0]!.body).toMatchObject({
    status: 'ORDERED',
    paid: false,
    payment_method_id: 3,
    source: 'SOCIAL',
    contact: { id: order.customer!.id },
    delivery_contact: { language: 'ES' },
  })
})

test('an order that is cancelled after a question is not paid, whatever was chosen', async () => {
  // Set to ordered and unpaid, since a paid or delivered order does not offer Cancelled.
  await open(Object.assign(orderWhere(({ method }) => method === 1), { status: 'ORDERED', paid: false }))
  await sees('Order Information')
  // Yes comes before Cancelled on purpose: the cancellation has to overrule it in the body.
  for (const name of ['Next', 'Yes', 'Cancelled', 'Save']) await press(name)
  await sees('Are you sure you want to cancel your order?')
  await press('Yes')
  await eventually(() => expect(server.sentBy('PUT')).toMatchObject([{ body: { status: 'CANCELLED', paid: false } }]))
})

test('a changed paid order tells who owes what', async () => {
  const order = orderWhere(order => order.method === 2)
  // Three packages for 1800 cents are $6 each. Going down to one leaves $6.00, so $12.00 has to go
  // back to the customer.
  Object.assign(order, { packages: { 1: 3 }, cents: 1800 })
  await open(order)
  await press('Next')
  await fill('Trail Mints', '1')
  await press('Save')
  await sees('You owe your customer $12.00!')
  await sees(/Original Order.*\$18\.00.*Updated Order.*\$6\.00.*Girl owes/)
})

test('taking a payment back asks first, and a failed save keeps the choices', async () => {
  const order = orderWhere(order => order.method === 2)
  await open(order)
  await press('Next')
  await sees('Trail Mints')
  await press('No')
  const saveAndAnswer = async (answer: string) => {
    await press('Save')
    // Yes is also a choice in the form behind, so the press is limited to the open dialog.
    await press(answer, await rowWith(answer, 'dialog[open]'))
  }
  await saveAndAnswer('Cancel')
  expect(server.sentBy('PUT')).toEqual([])
  // Set after Cancel, so that it meets the first save that is really sent. The next one goes
  // through.
  server.practice.failNext(`/webapi/api/girl-orders/${order.id}`)
  await saveAndAnswer('Yes')
  await sees('Error could not save your order.')
  // No is not pressed again. That the question returns shows that the failed save has kept the
  // choice.
  await saveAndAnswer('Yes')
  await eventually(() => expect(order).toMatchObject({ paid: undefined, method: 0 }))
})

test('an unpaid order is paid only by its charge', async () => {
  const order = orderWhere(order => !order.paid && order.status === 'ORDERED')
  await open(order)
  await press('Next')
  await sees('Trail Mints')
  await press('Yes')
  await press('Credit Card')
  await press('Next')
  await fillCard()
  // Next has already saved the order and a card is filled in, yet the record must stay unpaid
  // until the charge.
  expect(order.paid).toBeUndefined()
  await press('Pay Now')
  await sees(`Order Number: ${order.id}`)
  expect(server.sentBy('POST').at(-1)!.body).toEqual({ token: expect.any(String), id: String(order.id), zip_code: '59011' })
  expect(server.practice.council.charges).toMatchObject([{ cents: order.cents }])
  // Entered again, as by the browser's Back and Forward, the screen asks for no second card.
  await state.reload()
  await sees('Manage Girl Orders')
})

/**
 * Pays, leaves the charge without its answer and ends on the list. The answer comes back as a
 * function, so a test can change the records before it arrives.
 */
async function payAndReturnToList() {
  const order = orderWhere(order => !order.paid && order.status === 'ORDERED')
  await server.signInAs('girl')
  await openScreen('/manage-order')
  await state.go('pay-delivery-girl-order', { id: order.id, displayCreditCard: true })
  await fillCard()
  const answer = await payWithLateAnswer('/payment/')
  await sees(/Total Value \$\d/)
  return { order, answer }
}

test('her list is read anew when a payment is answered late', async () => {
  const { order, answer } = await payAndReturnToList()
  // A million cents are $10,000. The pattern below takes $10,000 to $10,999, with or without the
  // comma, so the old total can't pass for the new one.
  order.cents += 1_000_000
  answer()
  await sees(/Total Value \$10,?\d{3}/)
  await press('OK')
})

test('an order that is open again when its payment goes through is read anew', async () => {
  const { order, answer } = await payAndReturnToList()
  const { paid } = order
  // Undone for a moment, so that the order opens as unpaid. It is put back before the answer, and
  // only a fresh reading can then show the remark about the payment.
  order.paid = undefined
  await state.go('edit-delivery-girl-order', { id: order.id })
  await sees('Order Information')
  order.paid = paid
  answer()
  await sees('The earlier card payment has gone through')
  await press('OK')
  await press('Next')
  await sees('This order is paid on')
})

test('a product that has left her list is still shown and counted', async () => {
  const order = orderWhere(order => !order.paid && order.status === 'ORDERED')
  order.packages = { 1: 3, 2: 2 }
  // Taken out of the sale after it was ordered, so the list of products alone no longer brings it.
  server.practice.council.products[1]!.inSale = false
  await open(order)
  await press('Next')
  await sees('Campfire Caramels')
  await press('Save')
  await sees('Manage Girl Orders')
  // Three and two packages at $6 make 30 and 5. Without the missing product it would be 18 and 3.
  expect(server.sentBy('PUT')[0]!.body).toMatchObject({ amount: 30, packages: 5 })
})

test('a lost session leaves a payment that runs, and its result is told all the same', async () => {
  const { id } = orderWhere(order => !order.paid && order.status === 'ORDERED')
  await open()
  await state.go('pay-delivery-girl-order', { id, displayCreditCard: true })
  await fillCard()
  const answer = holdBack('/payment/')
  await press('Pay Now')
  await sees('Processing Payment...')
  // Leaves the payment screen while the charge is still held back. The result has to appear on the
  // sign-in screen.
  await state.go('login')
  await sees('Sign In')
  answer()
  await sees('The earlier card payment has gone through')
  await press('OK')
})

test('an address that is sent with Enter is looked up first, and a new order without an answer may be saved', async () => {
  const { details } = server.practice.council.customers.values().next().value!
  await open()
  await fill('Email Address', details.email!)
  await press('Next')
  // The first Next stays on this step, because the look-up brings up a name that she has not seen
  // yet.
  await sees('Home Address')
  await fill('Email Address', 'her.sister@mail.example')
  await press('Save to my contact list')
  await press('Next')
  // The new address belongs to nobody known, so the name filled in for the former one has been
  // taken back.
  await sees('First name is required')
  await fill('First Name', 'Rosa')
  await fill('Last Name', 'Lind')
  await press('Next')
  await fill('Trail Mints', '1')
  // A gateway's timeout leaves open whether the order was stored, so the message may not call it a
  // plain failure.
  server.practice.failNext('/webapi/api/girl-orders', 504)
  await press('Save')
  await sees('may have been saved')
  const { body } = server.sentBy('POST')[0]!
  expect(body).toMatchObject({ save_to_contact: true })
  expect(body).toHaveProperty('delivery_contact', {
    first_name: 'Rosa', last_name: 'Lind', email: 'her.sister@mail.example', language: 'EN', address: {},
  })
  // The former customer's id has to go with her name, or the order would be tied to the wrong
  // contact.
  expect(body).not.toHaveProperty('contact')
})

test('who corrects the address that has replaced a customer sees the former one before she goes on', async () => {
  // The order needs a street of its own, as the test tells the two customers apart by it.
  const order = orderWhere(({ status, paid, deliverTo }) => status === 'ORDERED' && !paid && deliverTo.address?.street)
  const { details: other } = [...server.practice.council.customers.values()].find(({ id }) => id !== order.customer!.id)!
  const { first_name, last_name, address } = order.deliverTo
  // Somebody has two addresses.
  Object.assign(other, { first_name, last_name, address: { ...address, street: '1 Office Park' } })
  await open(order)
  await fill('Email Address', other.email!)
  leaveEmail()
  const street = () => document.querySelector<HTMLInputElement>('[name=address_street]')?.value
  await eventually(() => expect(street()).toBe('1 Office Park'))
  await fill('Email Address', 'new@work.example')
  await press('Next')
  // This Next has brought the order's own address back and stays on the step. The second one finds
  // nothing new and goes on.
  expect(street()).toBe(address!.street)
  await press('Next')
  await sees('Trail Mints')
})

test('an order that did not load can not be saved', async () => {
  const order = orderWhere(() => true)
  // Fails a single request, so Try Again gets the order.
  server.practice.failNext(`/webapi/api/girl-orders/${order.id}`)
  await open(order)
  await sees('This page could not be loaded.')
  await seesNoMore('Next')
  await press('Try Again')
  await sees('Order Information')
})

test('a council that takes no more orders says so', async () => {
  server.practice.council.preferences.allows_online_marketing = false
  await open(orderWhere(() => true))
  await sees('You can no longer create new girl delivery orders.')
  // The address names an order, but the preferences are read first and end the start before it is
  // asked for.
  expect(server.requests.some(request => request.path.includes('girl-orders'))).toBe(false)
})

test('the payment\'s address alone leads to the list', async () => {
  await server.signInAs('girl')
  // Opened this way, the payment screen gets neither a receipt nor the wish for a card from the
  // wizard, so it has nothing to settle.
  await openScreen('/delivery-girl-order/payment/81003')
  await sees('Manage Girl Orders')
})
