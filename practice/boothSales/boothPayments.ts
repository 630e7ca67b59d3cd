/*
 * Stores the payments for cookies sold at booths and turns them into receipts, list rows and
 * details. A payment that is paid from the start is counted as sold when it is added; a pending
 * one has to be counted by whoever approves it. For display, boothEntry puts the reservation into
 * words, factsOf builds the common fields on that, and paymentRow and paymentDetail add their own.
 * Amounts are not stored but worked out from the packages each time.
 */
import type {
  BoothPaymentDetail, BoothPaymentFacts, BoothPaymentRow,
} from '@/components/boothSales/boothPaymentView/boothPaymentViewService'
import { paymentStatus } from '@/components/boothSales/boothPaymentView/paymentRules'
import { velAddressFormatter } from '@/filters/address'
import { velStandardTime } from '@/filters/time'
import { showDay } from '@/services/tools/days'
import { showCents, toCents } from '@/services/tools/money'
import { isConfirmed, reservationsOf } from '../booths/boothBook'
import type { Reservation } from '../booths/boothRecords'
import { day } from '../council/dates'
import type { Council, Troop } from '../council/model'
import { addTo, countOf, valueOf } from '../orders/packageCounts'
import type { BoothPayment } from './boothSaleRecords'

export const isPaid = ({ status }: BoothPayment) => status === 'APPROVED' || status === 'DELIVERED'

/**
 * The facts are spread last, so an id or a day of creation among them wins over the new one,
 * though the counter moves on regardless. With the counter at 5000 and no id given, the payment
 * gets 5001.
 */
export function addPayment(council: Council, facts: Omit<BoothPayment, 'id' | 'created'> & Partial<BoothPayment>) {
  const payment = { id: ++council.lastBoothSaleId, created: day(council), ...facts }
  council.boothPayments.set(payment.id, payment)
  if (isPaid(payment)) countSale(payment)
  return payment
}

/** What the virtual booth has sold follows from its payments; at other booths the troop enters it, cash included. */
export function countSale({ customer, reservation, packages }: BoothPayment, factor = 1) {
  // A factor of -1 takes a sale back: 10 sold less a payment of 4 leaves 6.
  if (customer) addTo(reservation.sold, packages, factor)
}

export function mailReceipt(council: Council, payment: BoothPayment) {
  const { id, email, packages, reservation } = payment
  const amount = showCents(toCents(valueOf(council, packages)))
  // The wording follows the status at the time of mailing: a pending order reads "To pay", the
  // same order once delivered "Paid".
  const text = `Thank you for supporting Troop ${reservation.troop.number}! ${isPaid(payment) ? 'Paid' : 'To pay'}: ${amount}.`
  // Without an address no receipt is sent, and the caller isn't told.
  if (email) council.mail.push({ to: email, subject: `Your cookie purchase ${id}`, text })
}

const confirmedOf = (council: Council, troop: Troop) => reservationsOf(council, troop).filter(isConfirmed)

/**
 * Of several the last in the order of reservationsOf is taken, whatever its date; without any the
 * result is undefined.
 */
export const deliveryBoothOf = (council: Council, troop: Troop) =>
  confirmedOf(council, troop).findLast(({ type }) => type === 'VIRTUAL_DELIVERY')

/**
 * A booth of today still counts, one of yesterday doesn't.
 */
export const pickUpBoothsOf = (council: Council, troop: Troop) =>
  confirmedOf(council, troop).filter(({ type, slot }) => type === 'VIRTUAL_PICK_UP' && slot.date >= day(council))

/** A reservation in words for customers. */
export const boothEntry = ({ id, slot }: Reservation) => ({
  id,
  date: showDay(slot.date, 'ddd, MMM D'),
  time: velStandardTime(slot.start_time),
  end_time: velStandardTime(slot.end_time),
  location: slot.booth.store_name,
  address: velAddressFormatter(slot.booth.address),
})

function factsOf(council: Council, { id, reservation, packages, status, customer, created }: BoothPayment): BoothPaymentFacts {
  const { location, time, end_time } = boothEntry(reservation)
  // A delivery shows the day of the order, everything else the day of the booth. The status
  // changes from "PENDING" to "Pending" for reading, while status_id is looked up by the original
  // word.
  return {
    id,
    amount: valueOf(council, packages),
    location_info: location,
    reserved_date: `${reservation.type === 'VIRTUAL_DELIVERY' ? created : reservation.slot.date}T00:00:00`,
    reserved_time: `${time} - ${end_time}`,
    status: status[0] + status.slice(1).toLowerCase(),
    status_id: paymentStatus[status],
    is_virtual: !!customer,
    is_pickup: reservation.type === 'VIRTUAL_PICK_UP',
  }
}

export function paymentRow(council: Council, payment: BoothPayment): BoothPaymentRow {
  const facts = factsOf(council, payment)
  // Whether there is a customer is asked first, so a payment without one is "Booth" whatever the
  // type of its reservation. can_refund uses the same test as the refund route, so the two agree.
  return {
    ...facts,
    transaction_number: payment.transactionNumber,
    payment_type: !facts.is_virtual ? 'Booth' : facts.is_pickup ? 'Pick Up' : 'Delivery',
    cust_emailid: payment.email,
    package_qty: countOf(payment.packages),
    created_user: payment.createdBy,
    can_refund: isPaid(payment),
  }
}

export function paymentDetail(council: Council, payment: BoothPayment): BoothPaymentDetail {
  const { customer, packages, reservation, created } = payment
  const { address } = reservation.slot.booth
  // All products of the council are listed, those not bought with 0. At an ordinary booth the
  // customer's fields are undefined and so disappear from the JSON.
  return {
    ...factsOf(council, payment),
    location_address: { formatted: velAddressFormatter(address), latitude: address.latitude, longitude: address.longitude },
    delivery_contact: customer?.contact,
    allow_sms: customer?.allowsSms,
    is_marked_donation: customer?.donates,
    cookies: council.products.map(({ id, name, color, price }) => ({ name, color, quantity: packages[id] ?? 0, unitCost: price })),
    packages: countOf(packages),
    created_date: created,
  }
}
