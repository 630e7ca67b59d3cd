/*
 * Serves a girl's order screen: listing, totals, entering, changing, paying, cancelling, refunding
 * and deleting. A single order is looked up by `orderOf`, which also checks that its girl is
 * within the scope of the acting role. Each route then tests the order's state before it changes
 * anything. Refunding and deleting ask in addition for a mimicked role.
 */
import type { Context } from 'hono'
import type { GirlOrderBody, SaveReply } from '@/components/girlOrders/deliveryGirlOrder/deliveryGirlOrderService'
import type { GirlOrderPaymentBody } from '@/components/girlOrders/payment/deliveryGirlOrderPaymentService'
import { day } from '../council/dates'
import type { Council } from '../council/model'
import { may } from '../council/rights'
import { girlsOf } from '../council/scope'
import { staff } from '../council/staff'
import { payByCard, settle } from '../outside/cardProcessor'
import { acting, mayNot, refuse, signedIn, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import {
  addCustomerOrder, customerOrderEntry, mailApprovalRequest, mailConfirmation, readPackages, receiptOf, stands,
} from './customerOrders'
import type { CustomerOrder } from './customerRecords'
import { girlMeant, hers, readContact } from './customers'
import { changeOrder, recordChoices } from './keepGirlOrders'
import { seasonTotals } from './seasonTotals'
import { dropShipment } from './shipments'

const orders = '/webapi/api/girl-orders'

function ordersAskedFor(c: Context<Env>, council: Council) {
  // With a `girl_id` the list narrows to that girl, once `girlMeant` has allowed it. Without one
  // it covers the whole scope of the role, such as several girls of a troop.
  const girls = new Set(c.req.query('girl_id') ? [girlMeant(c, council)] : girlsOf(council, acting(c)))
  return [...council.customerOrders.values()].filter(order => girls.has(order.girl))
}

/** What a girl does with her customers' orders. */
export const routes: Subject = (app, council) => {
  // The id can be passed in, because the status route takes its ids from the body instead of the
  // path.
  const orderOf = (c: Context<Env>, id: unknown = c.req.param('id')) =>
    hers(council, acting(c), council.customerOrders.get(Number(id)))
  // Looks at the role that is being mimicked. Somebody who mimics nobody gets an empty name.
  const mimicsAs = (c: Context<Env>, ...roles: string[]) => roles.includes(signedIn(c).mimic?.role?.name ?? '')
  const one = `${orders}/:id{\\d+}`

  app.get(orders, c => c.json(ordersAskedFor(c, council).map(customerOrderEntry)))
  app.get(`${orders}/kpi`, c => c.json(seasonTotals(ordersAskedFor(c, council))))
  app.get(one, c => c.json(customerOrderEntry(orderOf(c))))

  app.post(orders, async (c) => {
    const girl = girlMeant(c, council)
    if (!may(acting(c), 'has_girl_order_permission')) mayNot()
    const sent = await c.req.json<GirlOrderBody>()
    const deliverTo = readContact(sent.delivery_contact)
    // The order has to exist before `recordChoices`, which reads its girl, address and status. The
    // receipt comes last so that it shows the recorded payment.
    const order = addCustomerOrder(council, { girl, deliverTo, packages: readPackages(council, sent.cookies) })
    recordChoices(council, order, sent)
    return c.json<SaveReply>({ order_number: order.id, receipt: receiptOf(order) })
  })

  // Arguments are evaluated from left to right, so access to the order is checked before the body
  // is read.
  app.put(one, async c => c.json<SaveReply>({ receipt: changeOrder(council, orderOf(c), await c.req.json()) }))

  app.post(`${orders}/payment/:id`, async (c) => {
    const { token } = await c.req.json<GirlOrderPaymentBody>()
    const order = orderOf(c)
    if (order.paid) refuse('This order is paid already.')
    // A pending order has to be approved before its card can be charged.
    if (!stands(order) || order.status === 'PENDING') refuse('This order can\'t be paid.')
    // Stays only when the card is not approved.
    order.declined = day(council)
    return payByCard(c, council, { token, cents: order.cents }, ({ transactionNumber }) => {
      // Day, method and number are set together, and the `declined` mark from just before the
      // charge is taken off again.
      Object.assign(order, { paid: day(council), method: 3, transactionNumber, declined: undefined })
      mailConfirmation(council, order)
      return receiptOf(order)
    })
  })

  app.patch(`${orders}/status`, async (c) => {
    const { id, status } = await c.req.json<{ id: number[], status: CustomerOrder['status'] }>()
    // All orders are looked up and tested before the first one changes, so a single foreign or
    // paid order stops the whole batch.
    const chosen = id.map(orderId => orderOf(c, orderId))
    if (status !== 'CANCELLED' || chosen.some(order => order.paid || order.status !== 'ORDERED')) {
      refuse('Only an order that is neither paid nor delivered can be cancelled.')
    }
    for (const order of chosen) order.status = status
    return c.body(null)
  })

  app.put(`${orders}/refund/:id`, (c) => {
    const order = orderOf(c)
    if (!mimicsAs(c, ...staff)) mayNot()
    // Cash and checks have no card transaction to settle, so only method 3 gets past this line.
    if (!order.paid || order.method !== 3 || !stands(order)) refuse('There is no card payment to refund.')
    order.status = 'REFUNDED'
    settle(council, order.transactionNumber, 'refunded')
    // A shipped order also stands in the book of orders and would go on counting for the girl
    // there.
    dropShipment(council, order)
    return c.body(null)
  })

  app.delete(one, (c) => {
    const order = orderOf(c)
    if (!mimicsAs(c, 'Admin')) mayNot()
    // Deleting would lose the transaction number that a refund needs.
    if (order.method === 3 && stands(order)) refuse('Please refund the card payment first.')
    council.customerOrders.delete(order.id)
    return c.body(null)
  })

  app.post(`${orders}/resend-email/:id`, (c) => {
    const order = orderOf(c)
    if (order.status !== 'PENDING') refuse('This order doesn\'t wait for approval.')
    mailApprovalRequest(council, order)
    return c.body(null)
  })
}
