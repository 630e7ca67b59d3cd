/*
 * Turns an order to approve into two lists of labels and values, one about the customer and one
 * about the order. Codes are translated through the tables, where several may share a label, as
 * `DELIVERY` and `GIRLDELIVERY` do. A code that no table has gives undefined, which is left to the
 * list that shows it.
 */
import { velPhoneFilter } from '@/filters/phone'
import { showDay } from '@/services/tools/days'
import type { Fact } from '@/widgets/lists/VelFactList.vue'
import type { OrderToApprove } from './socialLinkApprovalService'

/**
 * The undefined in the type is a reminder that a code from the server may be in none of the
 * tables.
 */
type Names = Record<string, string | undefined>

const statuses: Names = {
  PENDING: 'Pending Approval',
  ORDERED: 'Ordered',
  DELIVERED: 'Delivered',
  REFUNDED: 'Refunded',
  CANCELLED: 'Cancelled',
  OTHER: 'Other',
}
const types: Names = {
  DELIVERY: 'Girl Delivery',
  DELIVERYES: 'Girl Delivery',
  GIRLDELIVERY: 'Girl Delivery',
  DIRECTSHIP: 'Direct Ship',
  BISCDIRECT: 'Direct Ship',
  BISCDIRECTES: 'Direct Ship',
  OTHER: 'Other',
}
const sources: Names = {
  WEB: 'Keyed', MOBILE: 'Keyed', KEYED: 'Keyed', SOCIAL: 'Social', ECARD: 'e-card', BOOTH: 'Booth', OTHER: 'Other',
}
/**
 * The keys are strings in the end, but a number finds them: 3 gives `Credit Card`.
 */
const paymentMethods: Names = { 1: 'Cash', 2: 'Check', 3: 'Credit Card' }

/** Stands where the list would put its dash. */
const blank = ' '

/**
 * Without an order the labels still come out, because the order, its contact and its address may
 * each be missing.
 */
export function customerFacts({ delivery_contact: contact }: OrderToApprove = {}): Fact[] {
  const { street, suite, city, state, zip } = contact?.address ?? {}
  return [
    ['Email Address', contact?.email || blank],
    ['First Name', contact?.first_name || blank],
    ['Last Name', contact?.last_name || blank],
    ['Home Address', street],
    ['Suite/Apt. #', suite],
    ['City', city],
    ['State', state],
    ['Zip', zip],
    ['Phone Number', velPhoneFilter(contact?.phone_number)],
  ]
}

/**
 * `paid` counts before the status. An unpaid order reads `Pending` while it awaits approval, as
 * the card is charged only afterwards, and `No` in any other status.
 */
const displayPaid = ({ paid, status }: OrderToApprove) => (paid ? 'Yes' : status === 'PENDING' ? 'Pending' : 'No')

export function orderFacts(order: OrderToApprove = {}): Fact[] {
  // Null becomes 0 and a missing id NaN; both are falsy, so the row is left out. An unlisted id
  // such as 4 keeps the row, with no value.
  const method = Number(order.payment_method_id)
  const payment: Fact[] = method ? [['Payment Method', paymentMethods[method]]] : []
  return [
    ['Order Number', order.id ?? blank],
    ['Date Ordered', showDay(order.order_date, 'MMM D, YYYY') || blank],
    ['Source', sources[order.source ?? '']],
    ['Type', types[order.type ?? '']],
    ['Status', statuses[order.status ?? '']],
    ...payment,
    ['Paid', displayPaid(order)],
    ['Selected for Donation if Undeliverable? ', order.marked_donation ? 'Yes' : 'No'],
  ]
}
