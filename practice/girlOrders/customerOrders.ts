/*
 * Reads, prices, stores and shows the orders of a girl's customers, and writes the mails about
 * them. Sent lines pass through readPackages, addCustomerOrder puts the result in
 * council.customerOrders, and the entry and the receipt are derived from the stored order. Amounts
 * are held in cents and become dollars only on the way out.
 */
import { showCents, toCents, toDollars } from '@/services/tools/money'
import type { Id } from '@/services/vocabulary/id'
import type { PaymentReceipt } from '@/widgets/payment/paymentResult'
import { day } from '../council/dates'
import { nextId } from '../council/ids'
import type { Council, Girl, Packages } from '../council/model'
import { countOf } from '../orders/packageCounts'
import { invalid, refuse } from '../server/guard'
import type { CustomerOrder } from './customerRecords'
import { contactEntry } from './customers'

export interface SentLine { id: Id, quantity: number }

/** What packages cost, in cents. */
export const priceOf = (council: Council, packages: Packages) =>
  council.products.reduce((sum, { id, price }) => sum + (packages[id] ?? 0) * toCents(price), 0)

/** The packages of the lines that were sent; refuses an order of nothing. */
export function readPackages(council: Council, lines: SentLine[] = []): Packages {
  // Zero is allowed, since a form may send a line for each cookie; those lines are dropped below.
  // Fractions, negative numbers and unknown cookies make the whole order invalid.
  const isSound = ({ id, quantity }: SentLine) =>
    Number.isInteger(quantity) && quantity >= 0 && council.products.some(product => product.id === Number(id))
  if (!lines.every(isSound)) invalid('These quantities can\'t be ordered.')
  const ordered = lines.filter(line => line.quantity)
  // Reached when no lines were sent or all of them were zero.
  if (!ordered.length) refuse('An order needs at least one package.')
  // Keyed by cookie, so of two lines for the same one the later counts.
  return Object.fromEntries(ordered.map(line => [line.id, line.quantity]))
}

/**
 * The girl, the recipient and the packages must be given; anything else replaces a default.
 */
type NewOrder = Pick<CustomerOrder, 'girl' | 'deliverTo' | 'packages'> & Partial<CustomerOrder>

/** Unless told otherwise: keyed in today, to be delivered by the girl, not paid. */
export function addCustomerOrder(council: Council, facts: NewOrder) {
  // The facts are spread last so that they win over the defaults, even over the id and the price.
  // A field passed as undefined would also overwrite its default, so leave out what isn't known.
  const order: CustomerOrder = {
    id: nextId(council.customerOrders, 81_001),
    cents: priceOf(council, facts.packages),
    type: 'DELIVERY',
    source: 'KEYED',
    status: 'ORDERED',
    ordered: day(council),
    method: 0,
    ...facts,
  }
  council.customerOrders.set(order.id, order)
  return order
}

/**
 * A new list in the order in which the orders were added; the orders in it are the stored ones.
 */
export const customerOrdersOf = (council: Council, girl: Girl) =>
  [...council.customerOrders.values()].filter(order => order.girl === girl)

/** Neither cancelled nor refunded. */
export const stands = ({ status }: CustomerOrder) => status !== 'CANCELLED' && status !== 'REFUNDED'
/**
 * Any type with DELIVERY in its name is brought by the girl and doesn't count as shipped.
 */
export const isShipped = ({ type }: CustomerOrder) => !type.includes('DELIVERY')

/**
 * Facts that aren't there become null, so the fields are always present. Whether an order is paid
 * follows from its date of payment, and the method is a place in the list of names, where 0 gives
 * an empty name. Approved means no more than not pending, so a cancelled order counts as approved
 * too.
 */
export const customerOrderEntry = (order: CustomerOrder) => ({
  id: order.id,
  order_date: order.ordered,
  paid_date: order.paid ?? null,
  payment_declined_date: order.declined ?? null,
  transaction_number: order.transactionNumber ?? null,
  direct_ship_number: order.directShipNumber ?? null,
  delivery_contact: order.deliverTo,
  contact: order.customer ? contactEntry(order.customer) : null,
  status: order.status,
  paid: !!order.paid,
  payment_method_id: order.method,
  payment_method: ['', 'Cash', 'Check', 'CreditCard'][order.method],
  source: order.source,
  type: order.type,
  approved: order.status !== 'PENDING',
  marked_donation: !!order.markedDonation,
  amount: toDollars(order.cents),
  packages: countOf(order.packages),
  cookies: Object.entries(order.packages).map(([id, quantity]) => ({ id: Number(id), quantity })),
})

/**
 * An order that isn't paid yet shows the day it was ordered.
 */
export const receiptOf = (order: CustomerOrder): PaymentReceipt => ({
  id: order.id,
  date: order.paid ?? order.ordered,
  amount: toDollars(order.cents),
  quantity: countOf(order.packages),
  customer_owes: 0,
})

/**
 * Call this only for an order whose recipient has an email: the exclamation mark quiets the type
 * check and tests nothing. For 2500 cents the text says Paid or To pay, depending on whether there
 * is a date of payment.
 */
export function mailConfirmation(council: Council, { id, girl, deliverTo, cents, paid }: CustomerOrder) {
  const text = `Thank you for ordering from ${girl.firstName}! ${paid ? 'Paid' : 'To pay'}: ${showCents(cents)}.`
  council.mail.push({ to: deliverTo.email!, subject: `Your cookie order ${id}`, text })
}

export function mailApprovalRequest(council: Council, order: CustomerOrder) {
  const { girl, deliverTo } = order
  // Made at the first request and kept on the order, so a second mail carries the same link and
  // the first one still works.
  order.approvalId ??= crypto.randomUUID()
  council.mail.push({
    to: girl.caregiver.email,
    subject: `An order for ${girl.firstName} waits for your approval`,
    text: `${deliverTo.first_name} ${deliverTo.last_name} would like ${girl.firstName} to deliver cookies.`,
    link: `#/social-link-approval/${order.approvalId}`,
  })
}
