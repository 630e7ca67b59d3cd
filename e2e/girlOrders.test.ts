/*
 * Follows cookie orders from the first field to the payment, as a girl takes them on her phone or
 * a customer places them herself. The helpers lead a girl through customer, cookies and payment
 * choice up to the card fields, and each journey then disturbs the payment in its own way: a
 * declined card, a lost answer, an ended session or a script that doesn't load. What the screen
 * says is compared with the practice council's orders and charges where money or duplicates are at
 * stake. Routes that disturb a request have to be in place before the press that sends it.
 */
import type { Route } from 'playwright-core'
import { expect } from 'vitest'
import { fillCard } from './cards'
import { journey, type Journey } from './journey'

async function openAsGirl({ open, signIn, sees }: Journey, address: string) {
  await signIn('girl')
  // Her name shows that the sign-in is through before the address changes.
  await sees('Zoë')
  await open(address)
}

async function takeOrderToCard(way: Journey, beforeSaving?: () => Promise<unknown>) {
  const { tap } = way
  await openAsGirl(way, '/delivery-girl-order')
  await tap('Email Address', 'nora@mail.example')
  await tap('First Name', 'Nora')
  await tap('Last Name', 'Hayes')
  await tap('Next')
  await tap('Trail Mints', '3')
  // Runs after the last entry and before Next, so a caller can cut off what the next screen needs
  // while the order's own screens are already loaded.
  await beforeSaving?.()
  await chooseCard(way)
}

async function chooseCard({ page, tap }: Journey) {
  // A name without text would be looked up among buttons and links, so these two choices are
  // handed over as locators.
  await tap(page.getByLabel('Yes'))
  await tap(page.getByLabel('Credit Card'))
  await tap('Next')
}

journey('a girl takes an order, a declined card, and a second one with two quick taps', async (way) => {
  const { page, practice: { council }, goOutdoors, press, sees } = way
  // The council may have orders from the start, so the slice from this count on holds just those
  // that the journey adds.
  const before = council.customerOrders.size
  await goOutdoors()
  await takeOrderToCard(way)
  await fillCard(page, 'declined')
  await press('Pay Now')
  await sees('The card was declined.')
  await press('TRY AGAIN')
  await sees(/Credit card payment on .* was declined/)
  await sees('$18.00')
  // The second attempt starts at the payment choice, not at the customer, and so pays for the
  // order that is already there.
  await chooseCard(way)
  await fillCard(page)
  await page.getByRole('button', { name: 'Pay Now' }).dblclick()
  await sees('Your order has been successfully paid!')
  await press('All Done!')
  await sees('One sale closer')
  // The list must match in length too: two quick taps give one charge. Three packages for $18.00
  // make 1800 cents.
  expect(council.charges).toMatchObject([{ cents: 1800 }])
  expect([...council.customerOrders.values()].slice(before)).toMatchObject([{
    girl: { id: 10001 },
    deliverTo: { first_name: 'Nora', last_name: 'Hayes', email: 'nora@mail.example' },
    packages: { 1: 3 },
  }])
})

journey('a tap on Next straight from the e-mail field shows whom the address brings up, or goes on', async (way) => {
  const { page, practice: { council }, fill, sees } = way
  // Takes a customer whom the council already knows, so that her address brings up stored details.
  const { details } = council.customers.values().next().value!
  await openAsGirl(way, '/delivery-girl-order')
  await fill('First Name', 'Nora')
  await fill('Last Name', 'Hayes')
  // The address comes last, so that the tap on Next is what takes the focus out of its field.
  await fill('Email Address', details.email!)
  await page.getByRole('button', { name: 'Next' }).tap()
  await sees('Home Address')
  // The stored last name has replaced Hayes, and the screen has stayed so that the girl can see
  // it.
  expect(await page.getByLabel('Last Name').inputValue()).toBe(details.last_name)

  // The names that she had typed are back, and she sees that too.
  await fill('Email Address', 'nora@mail.example')
  await page.getByRole('button', { name: 'Next' }).tap()
  await expect.poll(() => page.getByLabel('Last Name').inputValue()).toBe('Hayes')
  // The tap before this one only brought the names back; it takes another to go on.
  await page.getByRole('button', { name: 'Next' }).tap()
  await sees('Enter your cookie order!')
})

journey('a connection that is lost during a payment is not called a failure', async (way) => {
  const { page, fill, press, sees, expectError } = way
  expectError(/girl-orders\/payment/)
  await page.route('**/girl-orders/payment/*', async (route) => {
    // The server gets the request and handles the payment, and only then is its answer kept from
    // the page.
    await route.fetch()
    await route.abort()
  })
  await takeOrderToCard(way)
  await fillCard(page)
  await press('Pay Now')
  await sees('The result of this payment is unknown')
  // An invitation to try again could lead to a second charge, since the first may have gone
  // through.
  expect(await page.getByText(/try again/i).filter({ visible: true }).count()).toBe(0)
  await press('OK')
  await fill('Search', 'Hayes')
  await page.keyboard.press('Enter')
  // The order list shows that the payment was made, although the page never got the answer.
  await page.getByRole('listitem').filter({ hasText: 'Nora Hayes' }).getByText('Paid: Yes').waitFor()
})

journey('Back, the menu and a reload don\'t lead away from a payment that runs', async (way) => {
  const { page, press, sees } = way
  // Resolves with the route when the payment is sent. Nothing answers that request until continue
  // is called below, so the payment runs for as long as the journey needs.
  const held = new Promise<Route>(resolve => void page.route('**/girl-orders/payment/*', resolve))
  await takeOrderToCard(way)
  await fillCard(page)
  await press('Pay Now')
  await sees('Processing Payment...')
  const address = page.url()

  // The browser goes back first, and is then sent forward again.
  await page.evaluate(() => new Promise((returned) => {
    // The first popstate is the step back and the second the app's return, so the evaluation ends
    // only when both are over.
    addEventListener('popstate', () => addEventListener('popstate', returned))
    history.back()
  }))
  await page.getByRole('button', { name: 'Menu', exact: true }).click()
  await press('My Customers')
  await press('My Orders')
  const question = page.waitForEvent('dialog')
  // Not awaited, because the dialog about leaving holds the reload up.
  void page.evaluate(() => location.reload())
  await (await question).dismiss()

  await (await held).continue()
  await sees('Your order has been successfully paid!')
  expect(page.url()).toBe(address)
})

journey('a card that a lost session has refused is told of until that is read', async (way) => {
  const { page, press, sees, seesNoMore, expectError } = way
  expectError(/401/)
  // The answer is made up here, so the payment never reaches the practice server.
  await page.route('**/girl-orders/payment/*', route => route.fulfill({ status: 401 }))
  await takeOrderToCard(way)
  await fillCard(page)
  await press('Pay Now')
  await sees('has not gone through')
  // A tap near the window's edge, beside the dialog, must not close it, and neither may the new
  // address that follows.
  await page.touchscreen.tap(5, 800)
  await way.open('/social-link-landing/10001')
  await page.getByRole('dialog').getByRole('button').click()
  await seesNoMore('has not gone through')
})

journey('an order whose card screen does not load stays saved, and Next gets there later', async (way) => {
  const { page, practice: { council }, press, sees, expectError } = way
  const before = council.customerOrders.size
  expectError(/dynamically imported module|ERR_FAILED/)
  // Scripts are blocked only once the cookies are entered, so the order can still be saved while
  // the card screen fails to load.
  await takeOrderToCard(way, () => page.route('**/assets/*.js', route => route.abort()))
  await sees('Your order is saved')
  await sees('The card has not been charged yet.')
  await sees('Please check your connection.')
  await page.unrouteAll()
  await press('Next')
  await sees('Card Number')
  // Next was pressed twice, yet there is one order more: the second press goes on with the saved
  // one.
  expect(council.customerOrders.size).toBe(before + 1)
})

journey('a customer follows her link, orders and pays in Spanish', async ({ page, practice, open, fill, press, sees }) => {
  const asked: string[] = []
  // Listens from before the first address, so that the last check covers every request of the
  // visit.
  page.on('request', request => asked.push(new URL(request.url()).pathname))
  await open('/cookie-order?invitationId=spanish&language=es&type=DELIVERY')
  await fill('Ingrese su dirección', 'cliente@mail.example')
  await page.getByLabel('I\'m not a robot').check()
  await press('Enviar')
  await fill('Ciudad', '')
  await sees('Texto del correo electrónico')
  // While the city is empty, the order can't be sent.
  await page.getByRole('button', { name: 'Pedir y pagar ahora', disabled: true }).waitFor()
  await fill('Ciudad', 'Cedar Bluff')
  await fill('Cocoa Moons', '2')
  await press('Pedir y pagar ahora')
  await fillCard(page)
  await press('Pagar ahora')
  await sees('Zoë entregará sus galletas tan pronto como lleguen.')
  await sees('$12.00')
  expect(practice.council.mail.at(-1)).toMatchObject({ to: 'cliente@mail.example' })
  // A customer without an account must not cause requests for a user's data, or for grid and
  // editor code.
  expect(asked.filter(path => /api\/me\b|grid|editor/i.test(path))).toEqual([])
})

journey('the report is printed without its buttons, and fits the sheet', async (way) => {
  const { page, press, sees, seesNoMore } = way
  await openAsGirl(way, '/manage-order')
  await sees('Edit Order & Payment')
  await press('Print Report')
  await sees('ORDER REPORT')
  // Gives the window the width of the sheet, against which the table's right edge is measured.
  await page.setViewportSize({ width: 725, height: 960 })
  await page.emulateMedia({ media: 'print' })
  await seesNoMore('Close Report')
  const table = (await page.getByRole('table').boundingBox())!
  expect(table.x + table.width).toBeLessThanOrEqual(725)
  expect(await page.getByRole('row').count()).toBe(14)
  // Print hides the Close Report button, so the screen's styles must be back before it can be
  // pressed.
  await page.emulateMedia({ media: 'screen' })
  await press('Close Report')
  await sees('TOTAL PACKAGES ORDERED')
})
