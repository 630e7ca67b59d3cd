/*
 * Shapes a stored transfer into the details that a receipt carries. partyOf and linesOf serve the
 * plain transfer receipt: saved lines are matched to products by numeric id, follow the products'
 * order, and are valued in cents with booth packages included. plannedOrderOf serves a transfer
 * that came from a planned order, joining that order with the stored transfer.
 */
import type { PlannedOrder } from '@/components/orders/plannedOrder/plannedOrderService'
import type { PlannedOrderToPrint, TransferReceiptDetails } from '@/components/orders/receipt/receipt'
import { toCents, toDollars } from '@/services/tools/money'
import type { OrderForm } from '@/widgets/orderForm/OrderForm'
import { ordersService, type OrderCookieLine } from '@/widgets/orderForm/ordersService'
import type { CookieProduct } from '@/widgets/cookieCard/CookieCounts'
import type { PartyContact } from '@/widgets/pickers/partyContact'
import type { TransferFields, TransferOrigin } from './transferOrderService'

/**
 * Missing parts of the name are left out before joining, so that a lone first name gets no stray
 * space.
 */
export const partyOf = (
  { quantity, firstName, lastName, phone, email, serviceUnit, cupboard, troop, girl }: PartyContact,
): TransferReceiptDetails['from'] => ({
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

/** The planned order that a transfer comes from, with what the transfer has saved since. */
export async function plannedOrderOf(transfer: OrderForm<TransferFields>, origin: TransferOrigin): Promise<PlannedOrderToPrint> {
  // Party, appointment, order number, status and last editor come from the planned order, which is
  // read anew for each print.
  const planned = await ordersService.getOrder<PlannedOrder>('planned', origin.planned_order_id ?? '')
  // Notes, cookies and receipt number come from the stored transfer, as they may have changed
  // after the approval.
  const { type, notes, cookies, receipt_number: receiptNumber } = transfer.stored!
  // The party is the one that receives: the troop for C2T, otherwise a cupboard.
  const isPickUp = type?.toUpperCase() === 'C2T'
  return {
    party: isPickUp ? { id: planned.troop_id!, type: 'TROOP' } : { id: planned.cupboard_id!, type: 'CUPBOARD' },
    appointment: planned.appointment,
    orderType: isPickUp ? 'Cupboard to Troop' : 'Cupboard to Cupboard',
    orderNumber: planned.order_number,
    receiptNumber: receiptNumber || 'None',
    orderNotes: notes,
    status: planned.status,
    lastEditor: { name: planned.last_edit_user_name, date: planned.last_edit_timestamp },
    uom: transfer.unit!,
    cookies,
  }
}
