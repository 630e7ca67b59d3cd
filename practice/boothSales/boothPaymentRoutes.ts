/*
 * Takes card payments at a troop's booths and its virtual booth, and lets volunteers decide,
 * deliver and refund them. Both kinds of sale go through pay, which checks the amount, has the
 * card processed and stores the payment. A sale at a booth starts as APPROVED, while a virtual
 * order starts as PENDING with its money on hold until the approval route charges or releases it.
 * After that it can be DELIVERED, and a paid sale can be REFUNDED. Routes that name a payment get
 * it from paymentOf, which also checks that the caller has a say in its troop.
 */
import type { Context } from 'hono'
import type { SaleChangeResult } from '@/components/boothSales/boothPaymentView/boothPaymentViewService'
import type {
  BoothPaymentBody, BoothPaymentInit, CardPaymentRequest, VirtualBoothPaymentBody,
} from '@/components/boothSales/cardSales/cardSaleServices'
import { fullName } from '@/filters/fullName'
import { showDay } from '@/services/tools/days'
import { toCents } from '@/services/tools/money'
import { isConfirmed, isVirtual, reservationsOf, troopFor } from '../booths/boothBook'
import { day } from '../council/dates'
import { troopsOf } from '../council/scope'
import { volunteers } from '../orders/orderRights'
import { countOf, readLines, valueOf } from '../orders/packageCounts'
import { payByCard, settle } from '../outside/cardProcessor'
import { acting, found, invalid, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import {
  addPayment, boothEntry, countSale, deliveryBoothOf, isPaid, mailReceipt, paymentDetail, paymentRow, pickUpBoothsOf,
} from './boothPayments'
import type { BoothPayment } from './boothSaleRecords'
import { salesAt, undivide } from './divisions'

const root = '/webapi/api/troops/booth-payment'
const done: SaleChangeResult = { status: 'SUCCESS', errors: [] }
const decidedAlready: SaleChangeResult = { status: 'ERROR', errors: [{ message: 'This sale has been changed meanwhile.' }] }

type Sale = Pick<BoothPayment, 'reservation' | 'status' | 'createdBy' | 'email' | 'customer'>

export const routes: Subject = (app, council) => {
  const boothsOfToday = (c: Context<Env>) => reservationsOf(council, acting(c, 'Troop').troop!)
    .filter(booth => isConfirmed(booth) && !isVirtual(booth) && booth.slot.date === day(council))

  function paymentOf(c: Context<Env>) {
    const role = acting(c, ...volunteers)
    const payment = found(council.boothPayments.get(Number(c.req.param('id'))))
    // Called for its refusal only. The troop comes from the stored payment, so the request can't
    // name another one.
    troopFor(council, role, payment.reservation.troop.id)
    return payment
  }

  function pay(c: Context<Env>, { cookies, amount, token }: CardPaymentRequest, sale: Sale) {
    const packages = readLines(council, cookies)
    // The price is worked out here from the cookies, and the amount sent must equal it as a
    // number: two packages at 5 need 10, and the text "10" is refused.
    if (amount !== valueOf(council, packages)) refuse('The amount is not what these cookies cost.')
    // The payment is stored in the callback, as it needs the transaction number: settle uses that
    // later to charge, release or refund.
    return payByCard(c, council, { token, cents: toCents(amount), hold: sale.status === 'PENDING' }, ({ transactionNumber }) => {
      const payment = addPayment(council, { ...sale, packages, transactionNumber })
      mailReceipt(council, payment)
      return { id: payment.id, date: payment.created, amount, quantity: countOf(packages) }
    })
  }

  app.get(`${root}/init`, c => c.json<BoothPaymentInit>({
    heading: showDay(day(council), 'dddd, MMMM D'),
    public_key: council.preferences.girl_order_payment.credit_card_token_public_key,
    reservations: boothsOfToday(c).map(boothEntry),
  }))

  app.post(`${root}/:id{[0-9]+}`, async (c) => {
    // Searches the same list that init offers, so a booth of another day or troop is refused even
    // if its id exists.
    const reservation = boothsOfToday(c).find(({ id }) => id === Number(c.req.param('id'))) ?? refuse('This booth is not yours today.')
    const body = await c.req.json<BoothPaymentBody>()
    const { firstName, lastName } = acting(c).user
    return pay(c, body, { reservation, status: 'APPROVED', createdBy: `${firstName} ${lastName}`, email: body.customer_email })
  })

  // Open to everybody.
  app.post('/webapi/api/troops/virtual_booth/:id{[0-9]+}', async (c) => {
    const troop = found(council.troops.get(Number(c.req.param('id'))))
    const body = await c.req.json<VirtualBoothPaymentBody>()
    const { booth_id, delivery_contact: contact } = body
    // With a booth_id the customer picks the cookies up there, without one they are delivered.
    const reservation = booth_id
      ? pickUpBoothsOf(council, troop).find(({ id }) => id === Number(booth_id))
      : deliveryBoothOf(council, troop)
    if (!reservation || !council.onlineSales.virtualBooth) refuse('This booth is closed.')
    // An email is needed in both cases, a street only for a delivery.
    if (!contact?.email || !(booth_id || contact.address?.street)) invalid('Please tell us how to reach you.')
    // Having a customer is what marks a payment as virtual from here on: countSale, delivery and
    // refund all look at it.
    const customer = { contact, allowsSms: body.allow_sms, donates: body.donation_accepted }
    return pay(c, body, { reservation, status: 'PENDING', createdBy: fullName(contact), email: contact.email, customer })
  })

  app.get(root, (c) => {
    const troops = new Set(troopsOf(council, acting(c, ...volunteers)))
    const payments = [...council.boothPayments.values()].filter(({ reservation }) => troops.has(reservation.troop))
    return c.json(payments.map(payment => paymentRow(council, payment)))
  })

  app.get(`${root}/:id{[0-9]+}`, c => c.json(paymentDetail(council, paymentOf(c))))

  app.patch(`${root}/approval/:id{[0-9]+}`, async (c) => {
    const payment = paymentOf(c)
    const approves = await c.req.json<boolean>()
    // Text such as "false" would count as true further down and approve the sale.
    if (typeof approves !== 'boolean') invalid('Please approve or cancel the sale.')
    // Only the first decision counts. A second one gets an error as its answer and doesn't reach
    // settle again.
    if (payment.status !== 'PENDING') return c.json(decidedAlready)
    payment.status = approves ? 'APPROVED' : 'CANCELLED'
    settle(council, payment.transactionNumber, approves ? 'charged' : 'released')
    // addPayment left this sale out while it was pending, so it is counted now; a cancelled one
    // stays uncounted.
    if (approves) countSale(payment)
    return c.json(done)
  })

  app.patch(`${root}/delivered/:id{[0-9]+}`, (c) => {
    const payment = paymentOf(c)
    // A sale at an ordinary booth has no customer and so nothing to deliver.
    if (!payment.customer || payment.status !== 'APPROVED') return c.json(decidedAlready)
    payment.status = 'DELIVERED'
    mailReceipt(council, payment)
    return c.json(done)
  })

  app.patch(`${root}/refund/:id{[0-9]+}`, (c) => {
    const payment = paymentOf(c)
    // The status set below is not a paid one, so a second refund ends here.
    if (!isPaid(payment)) refuse('This payment can\'t be refunded.')
    if (payment.customer) undivide(council, salesAt(payment.reservation))
    // Takes the packages out of what the virtual booth has sold; for other booths it changes
    // nothing.
    countSale(payment, -1)
    payment.status = 'REFUNDED'
    settle(council, payment.transactionNumber, 'refunded')
    return c.body(null, 204)
  })

  app.post(`${root}/resend-email/:id{[0-9]+}`, (c) => {
    mailReceipt(council, paymentOf(c))
    return c.body(null, 204)
  })
}
