/*
 * Lets a customer open an e-card, see earlier orders and place new ones. A validate call checks
 * captcha and e-mail address, then hands out a token that is kept in the card's `visits`. Both
 * order routes ask for that token through `readOrder`, so validation has to come first. The girl
 * and the customer are taken from the card, not from what was sent.
 */
import type { Context } from 'hono'
import type {
  CustomerDeliveryOrder, CustomerInvitation, CustomerOrderPayment, EmailCheck,
} from '@/components/girlOrders/deliveryCookieOrder/deliveryCookieOrderService'
import { toCents, toDollars } from '@/services/tools/money'
import { day } from '../council/dates'
import { payByCard } from '../outside/cardProcessor'
import { storeAddress } from '../outside/store'
import { found, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import { addCustomerOrder, customerOrdersOf, mailConfirmation, priceOf, readPackages, receiptOf } from './customerOrders'
import { contactEntry, isSameAddress, readContact } from './customers'

/** What a customer does from the link of an e-card, without an account. */
export const routes: Subject = (app, council) => {
  // Shared by all requests to these routes, so a captcha works once across both validate calls.
  const usedCaptchas = new Set<string>()
  const ecardOf = (id = '') => council.ecards.get(id) ?? refuse('This invitation is not valid.')

  async function checked(c: Context) {
    const { captcha, email } = await c.req.json<EmailCheck>()
    if (!captcha?.startsWith('practice-') || usedCaptchas.has(captcha)) refuse('Please solve the captcha again.')
    // The captcha is spent before the card and the address are checked, so a mistyped address
    // needs a new one.
    usedCaptchas.add(captcha)
    const ecard = ecardOf(c.req.param('id'))
    if (!isSameAddress(ecard.customer.details.email, email)) refuse('This e-card was sent to another email address.')
    return ecard
  }

  function readOrder(sent: CustomerDeliveryOrder) {
    const ecard = ecardOf(sent.invitation_id)
    // The token must belong to this very card. It stays in the set, so one visit can place several
    // orders.
    if (!ecard.visits.has(sent.token ?? '')) refuse('Please open the link of your e-card again.')
    const { customer } = ecard
    // Delivery details come from the form and may differ from the contact, which stays as it is.
    const ordered = { deliverTo: readContact(sent.contact), packages: readPackages(council, sent.cookies) }
    return { ...ordered, ecard, customer, girl: customer.girl, type: 'GIRLDELIVERY', source: 'ECARD' } as const
  }

  app.post('/webapi/api/girl-orders/delivery/validate/:id', async (c) => {
    const { customer, visits, message } = await checked(c)
    const token = crypto.randomUUID()
    visits.add(token)
    const payment = council.preferences.girl_order_payment
    // Earlier orders are matched by the e-mail address they were delivered to, within this girl's
    // orders, so those keyed by her for the same address show up too.
    return c.json<CustomerInvitation>({
      girl: { first_name: customer.girl.firstName },
      contact: contactEntry(customer),
      orders: customerOrdersOf(council, customer.girl)
        .filter(order => isSameAddress(order.deliverTo.email, customer.details.email))
        .map(({ id, ordered, cents, status }) => ({
          order_date: ordered, order_number: id, amount: toDollars(cents), status,
        })),
      token,
      is_credit_card_enabled: payment.payment_allowed && payment.credit_card_allowed,
      credit_card_token_public_key: payment.credit_card_token_public_key,
      messages: message,
    })
  })

  app.post('/webapi/api/girl-orders/biscdirect/validate/:id', async c =>
    c.json({ url: storeAddress(c, 'girl', (await checked(c)).customer.girl.id) }))

  app.post('/webapi/api/ecards/share/:id{\\d+}', c =>
    c.json({ url: storeAddress(c, 'girl', found(council.girls.get(Number(c.req.param('id')))).id) }))

  app.post('/webapi/api/girl-orders/delivery', async (c) => {
    const order = addCustomerOrder(council, readOrder(await c.req.json()))
    mailConfirmation(council, order)
    return c.json({ order_number: order.id })
  })

  app.post('/webapi/api/girl-orders/delivery/order-and-pay/:id', async (c) => {
    const sent = await c.req.json<CustomerOrderPayment>()
    const facts = readOrder(sent)
    // The price is worked out from the packages here, and the sent amount serves only as a
    // comparison. Comparing in cents avoids fractions of a dollar that don't match exactly.
    const cents = priceOf(council, facts.packages)
    if (toCents(sent.amount) !== cents) refuse('The prices have changed. Please open the link of your e-card again.')
    // The order is added inside the callback, together with its payment, so it doesn't exist
    // before the charge has gone through.
    return payByCard(c, council, { token: sent.credit_card_token, cents }, ({ transactionNumber }) => {
      const order = addCustomerOrder(council, { ...facts, method: 3, paid: day(council), transactionNumber })
      mailConfirmation(council, order)
      return receiptOf(order)
    })
  })
}
