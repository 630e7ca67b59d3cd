/*
 * Plays whole card sales through the screens, at a booth and at a virtual booth, against the
 * practice server. Answers are replaced, rewritten or held back before the step that asks for
 * them, and the requests that were sent are then compared with what the customer entered.
 * `openWizard` is the way in for the booth's tests; those of the virtual booth open its pages
 * without signing in.
 */
import { expect, test } from 'vitest'
import { pickUpBoothsOf } from '@practice/boothSales/boothPayments'
import { rewriteAnswers } from '@practice/testing/answers'
import { payWithLateAnswer, useCardFields } from '@practice/testing/cardFields'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()
const fillCard = useCardFields()
const start = '/webapi/api/troops/booth-payment/init'

async function openWizard() {
  await server.signInAs('troop')
  await openScreen('/booths/boothCreditCardPayment')
}

// Three ways to have no booths: an empty list, a refusal with the server's sentences, and a
// failure with the general message. The tags in the second case must show as plain characters, and
// the sentence without a full stop gets one.
test.each([
  [200, { reservations: [] }, 'Sorry, you do not have any reservation today.'],
  [400, { errors: [{ message: 'No <b>cards</b>' }, { message: 'Ask the council.' }] }, 'No <b>cards</b>. Ask the council.'],
  [500, null, 'An error has occurred'],
])('a start that is answered with %i %o says "%s"', async (status, answer, words) => {
  // Set before the wizard opens, because the start is read at once.
  server.practice.failNext(start, status, answer)
  await openWizard()
  await sees(words)
  await seesNoMore('Please Wait')
})

test('the same booth keeps what was entered, another one empties it', async () => {
  // The index serves as id, so the Mall has 0. As the string "0" it still counts as a chosen
  // booth.
  const reservations = ['Mall', 'Depot'].map((location, id) => ({ id, location, time: '9:00 AM', address: '1 Elm' }))
  server.practice.failNext(start, 200, { reservations })
  await openWizard()
  await press('Mall at 9:00 AM')
  await press('Apply')
  await press('One more Trail Mints')
  await press('Back')
  await press('Apply')
  await press('Next')
  // Reaching the card step proves that the Trail Mints survived the second "Apply", as without
  // cookies "Next" is refused.
  await sees('Please enter the customer Credit Card information')

  await press('Back')
  await press('Back')
  await press('Depot at 9:00 AM')
  await press('Apply')
  await sees('Selected Booth : Depot, 1 Elm at 9:00 AM')
  await press('Next')
  // The refusal shows that the other booth began with no cookies.
  await sees('Please add cookies to proceed.')
})

test('a booth\'s payment has whole cents and every product, a declined one keeps its entries, the next has none', async () => {
  // Three times 5.1 is 15.299999999999999 in floating point, so an amount that isn't counted in
  // whole cents would fail the comparison with 15.3 below.
  server.practice.council.products[0]!.price = 5.1
  await openWizard()
  await press('Miller\'s Market')
  await press('Apply')
  await fill('Trail Mints Packages', '3')
  await fill('electronic receipt', 'ada@')
  await press('Next')
  await fillCard('declined')
  await press('Pay Now')
  await press('TRY AGAIN')
  // The quantity and the email aren't entered again after the decline, but the card is.
  await press('Next')
  await fillCard()
  await press('Pay Now')
  await sees(/Total Amount: \$15.30 Total Packages: 3 Transaction Number: \d+/)

  // The first POST was the declined one, so the second is the sale that went through.
  const { path, body } = server.sentBy('POST')[1]!
  // Each product in sale is expected, those not bought with 0.
  const cookies = server.practice.council.products.filter(product => product.inSale)
    .map(({ id }) => ({ id: String(id), quantity: id === 1 ? 3 : 0 }))
  expect(body).toEqual({
    id: path.split('/').pop(), amount: 15.3, customer_email: 'ada@', zip_code: '59011', token: expect.any(String), cookies,
  })

  await press('Take Another Payment')
  await press('One more Cocoa Moons')
  await press('Next')
  // The zip code must be empty for the next customer before the card is filled in again.
  await eventually(() => expect(document.querySelector('[name=cardZipCode]')).toHaveProperty('value', ''))
  await fillCard()
  await press('Pay Now')
  await sees('Total Packages: 1')
  // One package at $6.00, and no email left over from the sale before.
  expect(server.sentBy('POST')[2]!.body).toMatchObject({ amount: 6, customer_email: '' })
})

test('a booth is named by the texts that it has, and a sale whose answer is late makes room for the next', async () => {
  // Without an address the banner goes from the place straight to the time, with no comma or
  // "null" between.
  rewriteAnswers(start, text => text.replace(/"address":"[^"]*"/g, '"address":null'))
  await openWizard()
  await press('Miller\'s Market')
  await press('Apply')
  await sees(/Selected Booth : Miller's Market at \d/)
  await press('One more Trail Mints')
  await press('Next')
  await fillCard()
  // The payment is sent but not yet answered, and the volunteer goes on to the next sale.
  const answer = await payWithLateAnswer('booth-payment')
  await press('Next')
  await sees('Please add cookies to proceed.')
  await fill('Cocoa Moons Packages', '2')
  answer()
  // The late answer speaks of the first sale's $6.00; the second one must still stand at two
  // packages for $12.00 afterwards.
  await sees('The earlier card payment has gone through Total $6.00')
  await press('OK')
  await press('Next')
  await sees(/Credit Card information Total\s\$12.00/)
})

test('a closed booth offers no order, also to who comes to its purchase page', async () => {
  server.practice.council.onlineSales.virtualBooth = false
  // Opened directly, the purchase page has no preference, so it leads to the landing page, which
  // tells that the booth is closed.
  await openScreen('/virtual-booth-purchase/1001')
  await sees('- Troop : 40001 We\'re not open currently')
  await seesNoMore('Request')
})

test('an order to pick up needs its contact and its booth, and is sent without an address', async () => {
  const { council } = server.practice
  await openScreen('/virtual-booth-landing/1001')
  await press('Request Pick Up Order')
  await press('Next')
  // One press brings both complaints, the one about the booth and those about the contact.
  await sees('Please select a pick up location to proceed.')
  await sees('Mobile number is required')
  const contact = { 'First Name': 'Ada', 'Last Name': 'Moss', 'Email Address': 'ada@mail.example', 'Mobile Number': '4065550111' }
  for (const [label, text] of Object.entries(contact)) await fill(label, text)
  await press('School Parking Lot')
  await press('Next')
  await press('One more Trail Mints')
  await press('Back')
  // Consent is given on the way back, after the contact was accepted once, and must still arrive
  // as `allow_sms`.
  await press('I consent')
  await press('Next')
  await sees(/Selected Booth : School Parking Lot, .* between 4:00 PM and 6:00 PM/)
  await press('Next')
  await fillCard()
  await press('Order & Pay Now')
  await sees('will only be charged once order is confirmed.')

  // The whole list is compared, so exactly one payment may have been sent. The address is absent
  // because a pick-up has none.
  expect(server.sentBy('POST').map(({ body }) => body)).toEqual([{
    id: '1001',
    delivery_contact: { first_name: 'Ada', last_name: 'Moss', email: 'ada@mail.example', phone: { mobile: '(406) 555-0111' } },
    amount: council.products[0]!.price,
    donation_accepted: false,
    allow_sms: true,
    zip_code: '59011',
    token: expect.any(String),
    cookies: expect.arrayContaining([{ id: 1, quantity: 1 }, { id: 2, quantity: 0 }]),
    booth_id: String(pickUpBoothsOf(council, council.troops.get(1001)!)[0]!.id),
  }])
  await press('Place another order')
  await sees('Request Delivery Order')
})

test('a pick-up booth is named by the texts that it has, and a troop that doesn\'t deliver offers only that', async () => {
  // Takes the address and the end of the hours away and turns delivery off, so the label has to do
  // with the start and the place.
  rewriteAnswers('order-preference', text =>
    text.replace(/"(address|end_time)":"[^"]*"/g, '"$1":null').replace('"virtual_booth_delivery":true', '"virtual_booth_delivery":false'))
  await openScreen('/virtual-booth-landing/1001')
  await sees('Request Pick Up Order')
  await seesNoMore('Request Delivery Order')
  await press('Request Pick Up Order')
  await sees(/, 4:00 PM School Parking Lot/)
  await seesNoMore('null')
})
