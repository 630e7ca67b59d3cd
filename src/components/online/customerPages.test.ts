/*
 * Runs the pages that a customer reaches by a shared link against a practice server: the printed
 * hand-out, the landing pages, the delivery order and its approval. Each test opens an address,
 * acts through labels and button texts, and then checks the words on the screen and often the
 * requests that the server recorded. failNext replaces one coming answer, so the same press can
 * fail first and succeed when it is repeated. Leaving for the store is caught by a spy on
 * window.location.assign.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { loseAnswer } from '@practice/testing/answers'
import { useCardFields } from '@practice/testing/cardFields'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import { narrow } from '@/elements/narrow'
import { base64Json } from '@/services/tools/base64Json'

const server = usePractice()
const fillCard = useCardFields()
/**
 * Looked up at each call, so a test can change the girl's record and the page reads the same one.
 */
const girl = () => server.practice.council.usersByName.get('girl')!.roles[0]!.girl!
const approval = '/webapi/api/girl-orders/social-link/approval/practice'

// narrow belongs to a module and the tag manager's hook to window, so both would outlast the test
// that sets them.
afterEach(() => {
  narrow.value = false
  delete window.googleTagManagerInit
  vi.restoreAllMocks()
})

const code = 'data:image/png;base64,iVBO+/8='
/**
 * The encoding keeps a plus sign, slash or equals sign in the text from being changed on its way
 * through the query.
 */
const details = (QRCodeBase64String: string, LinkType = 0) =>
  encodeURIComponent(base64Json.encode({ ShortUrl: 'https://go.example/???>>>', QRCodeBase64String, LinkType }))

// The columns are the type in the address, the details, the words expected and the picture's
// source. The fourth row decodes once to %broken, which is no valid escape, and the page must
// still open with an empty link. A type of unit shows no words at all.
test.each([
  ['girl', details(code), /^ ?Order your cookies here! Scan QR code or copy link https:\/\/go.example\/\?\?\?>>>/, code],
  ['troop', details(code, 2), /Order your cookies here!/, code],
  ['troop', details('https://elsewhere.example/x.png', 3), /^ ?Scan QR code or copy link https/, undefined],
  ['girl', '%25broken', /copy link ?$/, undefined],
  ['unit', details(code), /^ ?$/, undefined],
])('hand-out %#: for a %s', async (type, details, words, picture) => {
  await openScreen(`/shareableLinkHandout/${type}?details=${details}`)
  await eventually(() => expect(document.querySelector('.shareableLinkHandout')).not.toBeNull())
  await sees(words)
  // undefined means that there is no such image; an image without a source would give null.
  expect(document.querySelector('img.code')?.getAttribute('src')).toBe(picture)
  // The hand-out is built from its address alone, without asking the server.
  expect(server.requests).toEqual([])
})

test('a troop\'s link starts the tag manager, and leads to the store only by an address of the web', async () => {
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  window.googleTagManagerInit = vi.fn()
  await openScreen('/shopify-landing-troop/1001')
  await sees('- Troop Number: 40001')
  // This answer serves the first press only. The second press gets the practice server's own
  // address, and the exact list of calls below proves that the first one never reached assign.
  server.practice.failNext('/webapi/api/troops/share/1001', 200, { url: 'javascript:alert(1)' })
  await press('Start Your Order')
  await sees('Invalid URL')
  await press('Start Your Order')
  await eventually(() => expect(leave.mock.calls).toEqual([[expect.stringMatching(/^http.*\/outside\/store\?troop=1001$/)]]))
  // Two presses, but the hook runs once for the visit.
  expect(window.googleTagManagerInit).toHaveBeenCalledOnce()
})

test('a girl\'s link leads to her own store', async () => {
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  await openScreen(`/social-link-landing/${girl().id}`)
  await sees('Start Wrenfold Cookie Delivery Order')
  await press('Start Direct Ship Order')
  await eventually(() => expect(leave.mock.calls).toEqual([[expect.stringContaining(`/outside/store?girl=${girl().id}`)]]))
})

test('before the online sale only a wide screen offers the store', async () => {
  server.practice.council.onlineSales.troopDirectShip = false
  await openScreen('/shopify-landing-troop/1001')
  await sees('- Troop Number: 40001 Start Your Order')
  // Changed while the page is open, so the button has to vanish without a reload.
  narrow.value = true
  await seesNoMore('Start Your Order')
})

test('who opens the order page of a girl that doesn\'t deliver is offered the store alone', async () => {
  server.practice.council.onlineSales.socialLinkGirlDelivery = false
  girl().nickName = 'Zozo'
  await openScreen(`/social-link-payment/${girl().id}`)
  await sees('- Zozo Start Direct Ship Order')
  await seesNoMore('Delivery Order')
  // The payment address was opened, so the page itself has moved on to the landing.
  expect(state.name).toBe('social-link-landing')
})

/**
 * Ends with Next, so the caller continues at the step where packages are entered.
 */
async function enterAddress() {
  const typed = {
    'First Name': 'Ada', 'Last Name': 'Moss', 'Email Name': 'ada@mail.example',
    'Home Address': '1 Elm St', 'City': 'Wrenfold', 'State': 'MT', 'Zip': '59011',
  }
  for (const [label, text] of Object.entries(typed)) await fill(label, text)
  await press('Next')
}

test('a delivery order whose result is unknown is left for the landing', async () => {
  await openScreen(`/social-link-payment/${girl().id}`)
  await enterAddress()
  await fill('Trail Mints Packages', '1')
  await press('Next')
  await fillCard()
  // A 503 doesn't tell whether the order was placed, so the customer isn't put back before the
  // payment form.
  server.practice.failNext(`/webapi/api/girl-orders/social-Link/${girl().id}`, 503)
  await press('Pay Now')
  await press('OK')
  await sees('Start Wrenfold Cookie Delivery Order')
})

test('a delivery order is sent in whole cents with every product, and the next one begins empty', async () => {
  const { council } = server.practice
  // Five packages at 5.99 make 29.95, and toEqual below accepts no stray fraction in the amount.
  council.products[0]!.price = 5.99
  await openScreen(`/social-link-landing/${girl().id}`)
  await press('Start Wrenfold Cookie Delivery Order')
  await press('Next')
  await sees('First name is required')
  await enterAddress()
  await press('Next')
  await sees('Please add cookies to proceed.')
  await fill('Trail Mints Packages', '5')
  await press('Next')
  await fillCard('declined')
  await press('Pay Now')
  // Trying again returns to a step before the card, so Next follows and the card is filled in
  // anew. The five packages are kept.
  await press('TRY AGAIN')
  await press('Next')
  await fillCard()
  await press('Pay Now')
  await sees(/successfully placed!.* Total Amount: \$29.95 Total Packages: 5/)

  // The declined card and the second try must not ask for the preferences again.
  expect(server.requests.filter(({ path }) => path.includes('order-preference'))).toHaveLength(1)
  expect(server.sentBy('POST')[1]).toMatchObject({ path: `/webapi/api/girl-orders/social-Link/${girl().id}` })
  // Products in sale that weren't ordered are sent with quantity 0; only product 1 carries 5.
  expect(server.sentBy('POST')[1]!.body).toEqual({
    id: String(girl().id),
    delivery_contact: {
      first_name: 'Ada',
      last_name: 'Moss',
      email: 'ada@mail.example',
      address: { street: '1 Elm St', city: 'Wrenfold', state: 'MT', zip: '59011' },
    },
    amount: 29.95,
    donation_accepted: false,
    zip_code: '59011',
    token: expect.any(String),
    cookies: council.products.filter(({ inSale }) => inSale).map(({ id }) => ({ id, quantity: id === 1 ? 5 : 0 })),
  })

  await press('Place another order')
  await sees('Enter your delivery address')
  // Neither the address nor the packages of the last order may remain, nor a warning about fields
  // that are still empty.
  expect([...document.querySelectorAll('input')].filter(input => input.value)).toEqual([])
  await seesNoMore('is required')
})

test('a decision that fails can be taken again, and one that is taken closes the order', async () => {
  const order = [...server.practice.council.customerOrders.values()].find(({ approvalId }) => approvalId === 'practice')!
  order.markedDonation = true
  await openScreen('/social-link-approval/practice')
  await sees(/Source: Social Type: Girl Delivery Status: Pending Approval Payment Method: Credit Card Paid: Pending/)
  // Status 200 with an error_message counts as a failure too, and its text is shown. The 500 below
  // gives the general message instead.
  server.practice.failNext(approval, 200, { error_message: 'The card has expired.' })
  await press('Approve Order')
  await sees('The card has expired.')
  server.practice.failNext(approval, 500)
  await press('Cancel Order')
  await sees('An error has occurred')
  await press('Cancel Order')
  await sees('Delivery cancelled, donation processed.')
  await sees('You\'ve already taken action on this order - it is CANCELLED')
  // The first POST reads the details and has no body. Then come the refused approval, the failed
  // cancellation and the one that worked.
  expect(server.sentBy('POST').map(({ body }) => body)).toEqual([undefined, true, false, false])
  expect(document.querySelectorAll('.velButtonRow button:disabled')).toHaveLength(2)
})

test('a decision that was taken without an answer closes the order too', async () => {
  await openScreen('/social-link-approval/practice')
  loseAnswer(approval)
  await press('Approve Order')
  await sees('You\'ve already taken action on this order - it is ORDERED')
})

test('a crafted approval link reaches no other address', async () => {
  // The slashes must stay encoded. Decoded, the two steps up would turn the path into
  // /webapi/api/girl-orders/me/logoff.
  await openScreen('/social-link-approval/..%2F..%2Fme%2Flogoff')
  await sees('Try Again')
  expect(server.sentBy('POST').map(({ path }) => path))
    .toEqual(['/webapi/api/girl-orders/social-link/get-approval-details/..%2F..%2Fme%2Flogoff'])
})
