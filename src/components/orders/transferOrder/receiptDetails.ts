import type { TransferReceiptDetails } from '@/components/orders/receipt/receipt'
import { toCents, toDollars } from '@/services/tools/money'
import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'
import type { CookieProduct } from '@/widgets/cookieCard/CookieCounts'
import type { PartyContact } from '@/widgets/pickers/partyContact'

export const partyOf = ({ quantity, firstName, lastName, phone, email, serviceUnit, cupboard, troop, girl }: PartyContact): TransferReceiptDetails['from'] => ({
  quantity,
  contact: { name: [firstName, lastName].filter(Boolean).join(' '), phone, email },
  serviceUnit,
  cupboard,
  troop,
  girl,
})

/** The saved lines, in the order and with the names of the products. */
export const linesOf = (products: CookieProduct[], lines: OrderCookieLine[]): TransferReceiptDetails['cookies'] =>
  products.flatMap(({ id, name, unitCost, packagesPerCase }) =>
    lines.filter(line => Number(line.id) === Number(id)).map(({ quantity, booth_quantity: booth = 0 }) =>
      ({ name, quantity, booth, packagesPerCase, value: toDollars(toCents(unitCost) * (quantity + booth)) })))
