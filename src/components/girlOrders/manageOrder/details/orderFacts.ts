/*
 * Turns an order into the caption and value pairs of its detail lists: the customer, the address
 * and the order itself. Each function only reads the order. Plain pairs keep their row even if the
 * value is undefined, while those made with `factIfAny` are spread in, as they depend on there
 * being a value.
 */
import { velPhoneFilter } from '@/filters/phone'
import { showDay } from '@/services/tools/days'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Fact } from '@/widgets/lists/VelFactList.vue'
import type { GirlOrder } from '../../girlOrder'
import { displayPaymentMethod, displaySource, displayStatus, displayType, factIfAny } from '../../orderTexts'

const shortDay = 'MMM D, YYYY'

/**
 * An order without a delivery contact still gives three rows, with undefined values.
 */
export function personFacts(order: GirlOrder): Fact[] {
  const { email, first_name, last_name } = order.delivery_contact ?? {}
  return [['Email Address', email], ['First Name', first_name], ['Last Name', last_name]]
}

/**
 * Only a delivery order gets a Yes or No here, according to whether it is linked to a contact.
 */
export const contactListFact = (order: GirlOrder) =>
  factIfAny('Contact List', enumHelper.isGirlOrderTypeDelivery(order.type) ? (order.contact ? 'Yes' : 'No') : '')

/**
 * The two captions can be replaced one by one: passing only `phone` renames the last row and
 * leaves "Zip" as it is.
 */
export function addressFacts(order: GirlOrder, { zip = 'Zip', phone = 'Phone Number' } = {}): Fact[] {
  const { address, phone_number } = order.delivery_contact ?? {}
  return [
    ['Home Address', address?.street],
    ['Suite/Apt. #', address?.suite],
    ['City', address?.city],
    ['State', address?.state],
    [zip, address?.zip],
    [phone, velPhoneFilter(phone_number)],
  ]
}

/**
 * A missing payment method id is passed on as it is, so `displayPaymentMethod` is not asked to
 * name it. The direct ship number is considered for direct ship orders alone.
 */
export const orderFacts = (order: GirlOrder): Fact[] => [
  ['Order Number', order.id],
  ...factIfAny('Date Paid', showDay(order.paid_date, shortDay)),
  ['Date Ordered', showDay(order.order_date, shortDay)],
  ['Source', displaySource(order.source)],
  ['Type', displayType(order.type)],
  ['Status', displayStatus(order)],
  ...factIfAny('Payment Method', order.payment_method_id && displayPaymentMethod(order.payment_method_id)),
  ...factIfAny('Direct Ship Number', enumHelper.isGirlOrderTypeDirectShip(order.type) ? order.direct_ship_number : ''),
  ...factIfAny('Transaction Number', order.transaction_number),
]
