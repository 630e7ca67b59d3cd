/*
 * Applies what the order form sent to an order that exists already. `recordChoices` serves new and
 * changed orders alike, while `changeOrder` first replaces address, packages and price and then
 * compares the old receipt with the new state. Both change the order in place.
 */
import type { GirlOrderBody } from '@/components/girlOrders/deliveryGirlOrder/deliveryGirlOrderService'
import { toCents, toDollars } from '@/services/tools/money'
import type { PaymentReceipt } from '@/widgets/payment/paymentResult'
import { day } from '../council/dates'
import type { Council } from '../council/model'
import { refuse } from '../server/guard'
import { priceOf, readPackages, receiptOf, stands } from './customerOrders'
import type { CustomerOrder } from './customerRecords'
import { addCustomer, customersOf, readContact } from './customers'

/** The link to a contact, the status, and cash or a check. A card counts only once it is charged. */
export function recordChoices(council: Council, order: CustomerOrder, sent: GirlOrderBody) {
  // A form without a known contact clears the link, since no customer has an undefined id.
  order.customer = customersOf(council, order.girl).find(({ id }) => id === sent.contact?.id)
  if (sent.save_to_contact) {
    order.customer ??= addCustomer(council, order.girl, order.deliverTo)
    // Overwrites the contact in either case, so a known customer takes over the address of this
    // order.
    order.customer.details = { ...order.deliverTo }
  }
  // A pending order keeps its status and payment whatever the form says.
  if (order.status === 'PENDING') return
  order.status = sent.status as CustomerOrder['status']
  if (order.method === 3) return
  const isInHand = sent.paid && sent.payment_method_id !== 3
  order.method = isInHand ? sent.payment_method_id : 0
  // An order that was paid before keeps its first day. Unticking "paid" clears the day and the
  // method.
  order.paid = isInHand ? order.paid ?? day(council) : undefined
  if (isInHand) order.declined = undefined
}

/** Gives a receipt when the order has been paid now, or when a paid one costs something else. */
export function changeOrder(council: Council, order: CustomerOrder, sent: GirlOrderBody): PaymentReceipt | undefined {
  if (!stands(order)) refuse('A cancelled order can\'t be changed.')
  // Has to be taken before `Object.assign` below, which overwrites the packages and cents that it
  // reports.
  const before = receiptOf(order)
  const wasPaid = order.paid
  const packages = readPackages(council, sent.cookies)
  // Contact and price are worked out before anything is assigned, so a refused contact leaves the
  // order as it was.
  Object.assign(order, { deliverTo: readContact(sent.delivery_contact), packages, cents: priceOf(council, packages) })
  recordChoices(council, order, sent)
  if (!order.paid) return
  if (!wasPaid) return receiptOf(order)
  // From $24 to $30 gives 6, and from $30 to $24 gives -6; both bring a receipt. An equal price
  // gives 0 and none.
  const customer_owes = toDollars(order.cents - toCents(before.amount))
  const original = { original_date: order.ordered, original_quantity: before.quantity, original_amount: before.amount }
  return customer_owes ? { ...receiptOf(order), ...original, customer_owes } : undefined
}
