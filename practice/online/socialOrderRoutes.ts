/*
 * Takes a customer's delivery order for a girl, and later the decision on it. Ordering puts a hold
 * on the card, stores the order as PENDING and mails a request for approval. The decision finds
 * the order by its approvalId and settles the held payment by its transaction number. Both
 * approval routes answer with replyOf, which after a decision shows the new status.
 */
import type { ApprovalReply } from '@/components/online/socialLinkApproval/socialLinkApprovalService'
import type { SocialLinkPaymentBody } from '@/components/online/socialLinkPayment/socialLinkPaymentService'
import { toDollars } from '@/services/tools/money'
import { townCalled } from '../council/data/placeNames'
import { day } from '../council/dates'
import {
  addCustomerOrder, customerOrderEntry, mailApprovalRequest, mailConfirmation, priceOf, readPackages, receiptOf,
} from '../girlOrders/customerOrders'
import type { CustomerOrder } from '../girlOrders/customerRecords'
import { readContact } from '../girlOrders/customers'
import { payByCard, settle } from '../outside/cardProcessor'
import { found, invalid, refuse } from '../server/guard'
import type { Subject } from '../server/subject'

/** A customer orders through a girl's link, and her caregiver decides. Neither has an account. */
export const routes: Subject = (app, council) => {
  const orderBy = (id: string) => found([...council.customerOrders.values()].find(({ approvalId }) => approvalId === id))

  function replyOf(order: CustomerOrder): ApprovalReply {
    // No address is looked up here: everybody lives in the middle of their town.
    const { latitude, longitude } = townCalled(order.deliverTo.address?.city)
    // Built as a copy, so that the coordinates go into the reply but not into the stored order.
    const delivery_contact = { ...order.deliverTo, address: { ...order.deliverTo.address, latitude, longitude } }
    return {
      order: { ...customerOrderEntry(order), delivery_contact },
      cookies: council.products.map(({ id, name, color, price }) =>
        ({ name, color, quantity: order.packages[id] ?? 0, unitCost: price })),
    }
  }

  // Expects an order that is still PENDING. The approval route checks this first, so that a
  // payment is settled once.
  function decide(order: CustomerOrder, approves: boolean) {
    order.status = approves ? 'ORDERED' : 'CANCELLED'
    // A cancelled order that is marked as a donation is charged too, and gets its day of payment.
    // Only a cancelled order without that mark releases the hold.
    const isCharged = approves || order.markedDonation
    settle(council, order.transactionNumber, isCharged ? 'charged' : 'released')
    if (isCharged) order.paid = day(council)
    if (approves) return mailConfirmation(council, order)
    const text = `${order.girl.firstName} can't deliver your order. ${isCharged ? 'It is donated.' : 'Nothing is charged.'}`
    council.mail.push({ to: order.deliverTo.email!, subject: `Your cookie order ${order.id} is cancelled`, text })
  }

  app.post('/webapi/api/girl-orders/social-Link/:id{[0-9]+}', async (c) => {
    const girl = found(council.girls.get(Number(c.req.param('id'))))
    if (!council.onlineSales.socialLinkGirlDelivery) refuse('Delivery orders are not taken at present.')
    const sent = await c.req.json<SocialLinkPaymentBody>()
    const ordered = { girl, deliverTo: readContact(sent.delivery_contact), packages: readPackages(council, sent.cookies) }
    const cents = priceOf(council, ordered.packages)
    // The price is worked out again from the packages. The card is then held for these cents, not
    // for the amount that was sent.
    if (sent.amount !== toDollars(cents)) refuse('The amount is not what these cookies cost.')
    // The order is made inside the callback because it needs the transaction number, without which
    // the decision couldn't settle the payment later.
    return payByCard(c, council, { token: sent.token, cents, hold: true }, ({ transactionNumber }) => {
      const payment = { method: 3, transactionNumber, markedDonation: sent.donation_accepted }
      const order = addCustomerOrder(council, { ...ordered, ...payment, type: 'GIRLDELIVERY', source: 'SOCIAL', status: 'PENDING' })
      mailApprovalRequest(council, order)
      return receiptOf(order)
    })
  })

  app.post('/webapi/api/girl-orders/social-link/get-approval-details/:id', c => c.json(replyOf(orderBy(c.req.param('id')))))

  app.post('/webapi/api/girl-orders/social-link/approval/:id', async (c) => {
    const order = orderBy(c.req.param('id'))
    const approves = await c.req.json<boolean>()
    // The body is a bare true or false. A text such as "false" would otherwise count as a yes,
    // being truthy.
    if (typeof approves !== 'boolean') invalid('Please approve or cancel the order.')
    // A second decision changes nothing and moves no money; it gets the order as it stands, with a
    // message.
    if (order.status !== 'PENDING') return c.json({ ...replyOf(order), error_message: 'This order has been decided already.' })
    decide(order, approves)
    return c.json(replyOf(order))
  })
}
