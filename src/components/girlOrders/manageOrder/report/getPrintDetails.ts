/*
 * Turns orders and a product list into the data of a printed report. Each order becomes a row of
 * text cells and numbers, and the totals are then summed from those rows, not from the orders. A
 * row that must not count carries zeros, so the sums need no check of the status.
 */
import { fullName } from '@/filters/fullName'
import { velPhoneFilter } from '@/filters/phone'
import { today } from '@/services/tools/days'
import { toCents } from '@/services/tools/money'
import { sum } from '@/services/tools/sum'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { quantityOf, type GirlOrder } from '../../girlOrder'
import { displayPaid, displayPaymentMethod, displayStatus, displayType } from '../../orderTexts'

interface ReportProduct { id: string, name: string, shortName: string, unitCost?: number }
export type OrderReport = ReturnType<typeof getPrintDetails>

/**
 * Drops whatever is falsy (absent, empty, false, 0), so a missing value leaves no blank line in a
 * cell.
 */
const given = (...texts: unknown[]) => texts.filter(Boolean).map(String)

function kindLines({ id, type, direct_ship_number }: GirlOrder) {
  const number = type === 'DIRECTSHIP' && direct_ship_number ? ` (${direct_ship_number})` : ''
  return given(id, displayType(type) + number)
}

function paymentLines(order: GirlOrder) {
  const method = order.payment_method_id
  const transaction = enumHelper.isOrderPaymentMethodCreditCard(method) && order.transaction_number
  return given(displayPaid(order), displayStatus(order), method && displayPaymentMethod(method), transaction)
}

/**
 * The inner call joins state and zip, the outer one puts the city before them: "Salem, OR 97301",
 * or just "OR 97301" without a city, with no stray comma.
 */
function contactLines({ delivery_contact: contact }: GirlOrder) {
  const { street, suite, city, state, zip } = contact?.address ?? {}
  const town = given(city, given(state, zip).join(' ')).join(', ')
  return given(street, suite && `Suite ${suite}`, town, contact?.email, velPhoneFilter(contact?.phone_number))
}

/**
 * Quantities keep the order of the products, one entry for each, even when the order doesn't
 * count. The totals rely on that position.
 */
function rowOf(order: GirlOrder, products: ReportProduct[]) {
  const counts = !enumHelper.isGirlOrderStatusCancelled(order.status)
  const cells = [kindLines(order), [fullName(order.delivery_contact)], paymentLines(order), contactLines(order)]
  return {
    id: order.id,
    /** The cells before those of the products. */
    texts: cells.map(lines => lines.join('\n')),
    quantities: products.map(({ id }) => (counts ? quantityOf(order, id) : 0)),
    packages: counts ? order.packages ?? 0 : 0,
    cents: counts ? toCents(order.amount) : 0,
  }
}

/** The report of some orders. Cancelled and refunded ones are listed, and count nowhere. */
export function getPrintDetails(orders: GirlOrder[], products: ReportProduct[]) {
  const rows = orders.map(order => rowOf(order, products))
  return {
    printed: today(),
    rows,
    products: products.map((product, i) => {
      // Column i belongs to product i. Rows with 2, 0 and 3 give 5, and at a unit cost of 600
      // cents the product comes to 3000.
      const quantity = sum(rows.map(row => row.quantities[i]!))
      return { ...product, quantity, cents: quantity * toCents(product.unitCost) }
    }),
    packages: sum(rows.map(row => row.packages)),
    cents: sum(rows.map(row => row.cents)),
  }
}
