/*
 * Walks through the order page behind an e-card's link, with a practice server and with mocks for
 * the captcha and for leaving the site. The helper check enters an address, sets a captcha for it
 * and submits; from there the tests go on to an order, a card payment or the store. Several hold
 * an answer back and release it once the customer has moved on, to see what a late answer may
 * still change.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { holdBack, outwait } from '@practice/testing/answers'
import { payWithLateAnswer, useCardFields } from '@practice/testing/cardFields'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { allAnswered, eventually, usePractice } from '@practice/testing/usePractice'
import { leaveFor } from '@/platform/outside'
import { i18n } from '@/services/vocabulary/i18n'

/**
 * Vitest moves vi.mock above the other statements, so an object that its factory uses has to come
 * from vi.hoisted.
 */
const captcha = vi.hoisted(() => ({ response: '' }))
vi.mock('@/platform/captcha', () => ({
  // The response is read at each call, so a test can change it at any time. After reset it is
  // empty, and Submit asks for a new captcha.
  showCaptcha: async () => ({ response: () => captcha.response, reset() { captcha.response = '' } }),
}))
// Only leaveFor is replaced, and it reports success without leaving the page.
vi.mock('@/platform/outside', async original => ({ ...await original<object>(), leaveFor: vi.fn(() => true) }))

const server = usePractice()
const fillCard = useCardFields()
// The page sets the language in the shared i18n object, where it would carry over into the next
// test.
afterEach(() => { i18n.lang = 'EN' })

async function check(email = 'customer@mail.example') {
  await fill('Email Address', email)
  captcha.response = `practice-${email}`
  await press('Submit')
}

test('only the invited address gets in, and a refusal asks for the captcha again', async () => {
  const { customer } = server.practice.council.ecards.get('english')!
  // Without a language of her own the customer gets that of the page, which is EN even though the
  // link says fr.
  customer.details.language = null
  await openScreen('/cookie-order?invitationId=english&language=fr')
  await check('other@mail.example')
  await sees('This e-card was sent to another email address.')
  // The refusal has reset the captcha, so this press stops before a request is sent.
  await press('Submit')
  await sees('Please enter Recaptcha.')
  await check()
  await sees('cookie time')
  await press('Order & Pay on Delivery')
  await sees('Please enter quantities to complete your order')
  await fill('Lemon Sunrise', '2')
  server.practice.failNext('/webapi/api/girl-orders/delivery', 504)
  await press('Order & Pay on Delivery')
  await sees('your order may have been received')
  await press('Order & Pay on Delivery')
  await sees('Your order has been confirmed.')
  expect(server.requests.at(-1)!.body).toEqual({
    invitation_id: 'english',
    token: expect.any(String),
    contact: { id: customer.id, ...customer.details, language: 'EN' },
    cookies: expect.arrayContaining([{ id: 4, quantity: 2 }, { id: 9, quantity: 0 }]),
  })
})

test('a declined card orders nothing and keeps the quantities; the next order begins empty', async () => {
  const { council } = server.practice
  const before = council.customerOrders.size
  await openScreen('/cookie-order?invitationId=english')
  await check()
  await fill('Trail Mints', '2')
  // The quantity is entered once, before the loop, so the second round can only order what the
  // declined card has left in the form.
  for (const card of ['declined', 'approved'] as const) {
    await press('Order & Pay Now')
    await fillCard(card)
    await press('Pay Now')
    if (card === 'declined') await press('TRY AGAIN')
  }
  await sees('will deliver your cookies as soon as they arrive.')
  expect(server.requests.at(-1)!.body).toMatchObject({
    token: [...council.ecards.get('english')!.visits][0],
    credit_card_token: council.charges[0]!.token,
    amount: 12,
    zip_code: '59011',
    customer_email: '',
  })
  expect(council.customerOrders.size).toBe(before + 1)
  await press('Order More Cookies')
  await press('Order & Pay Now')
  await sees('Please enter quantities')
})

test('a payment that goes through after all is told, and takes its order from under a second card', async () => {
  await openScreen('/cookie-order?invitationId=english')
  await check()
  await fill('Trail Mints', '2')
  await press('Order & Pay Now')
  await fillCard()
  // The first payment stays open until answer is called, which happens after the second card has
  // been filled in.
  const answer = await payWithLateAnswer('order-and-pay')
  await press('Order & Pay Now')
  await sees('Please enter quantities')
  await fill('Trail Mints', '2')
  await press('Order & Pay Now')
  await fillCard()
  answer()
  await sees('The earlier card payment has gone through Total $12.00')
  await press('OK')
  await sees('Delivery Details')
  await seesNoMore('$12.00')
})

test('an address that is corrected while it is checked needs a new captcha, and says so', async () => {
  await openScreen('/cookie-order?invitationId=english')
  const answer = holdBack('/validate/')
  await check('custmer@mail.example')
  await fill('Email Address', 'customer@mail.example')
  await press('Submit')
  // The answer belongs to the misspelt address, so it must not open the order form, although no
  // newer check was sent.
  answer()
  await sees('Please enter Recaptcha.')
  await check()
  await sees('cookie time')
})

test('the late answer to an earlier check takes nobody away from her payment', async () => {
  await openScreen('/cookie-order?invitationId=english')
  // Kept before the first answer is held back and restored afterwards, so that the second check is
  // answered while the first still waits.
  const send = globalThis.fetch
  const answerFirst = holdBack('/validate/')
  await outwait(() => check())
  globalThis.fetch = send
  // The controller tells attempts apart by their captcha, so the second one needs a different
  // value.
  captcha.response = 'practice-again'
  await press('Submit')
  await fill('Trail Mints', '2')
  await press('Order & Pay Now')
  await sees('Pay Now')
  answerFirst()
  await allAnswered()
  // Had the late answer been accepted, the page would be back at the order form, where this button
  // is.
  await seesNoMore('Order & Pay Now')
})

test('who has ordered before sees that first', async () => {
  const order = [...server.practice.council.customerOrders.values()].find(order => order.ecard)!
  // The list shows whole dollars, so 1250 cents read $13.
  order.cents = 1250
  await openScreen(`/cookie-order?invitationId=${order.ecard!.id}`)
  await check(order.deliverTo.email!)
  await sees(new RegExp(`${order.id} .* \\$13 Ordered`))
  await press('Yes! Place New order')
  await sees('Delivery Details')
})

test('an e-card for shipping leads on to the store', async () => {
  await openScreen('/cookie-order?invitationId=english&type=BISCDIRECT')
  await check()
  await eventually(() => expect(leaveFor).toHaveBeenCalledWith(expect.stringMatching(/\/outside\/store/)))
})
