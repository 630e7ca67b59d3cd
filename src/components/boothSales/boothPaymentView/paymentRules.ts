/*
 * Decides what a payment's status allows and how its reservation and search are read, without any
 * state. One table holds the conditions of each action, and `offersOf` applies it in the order
 * that the caller wants.
 */
import { dayAsSent, showDay } from '@/services/tools/days'
import type { BoothPaymentFacts, BoothPaymentRow } from './boothPaymentViewService'

/**
 * These numbers must match the server's `status_id`.
 */
export const paymentStatus = { APPROVED: 1, PENDING: 2, CANCELLED: 3, REFUNDED: 4, DELIVERED: 5 } as const
const { APPROVED, PENDING, CANCELLED, REFUNDED, DELIVERED } = paymentStatus

/** What can be done with a payment: in which statuses, and what must be true of it besides. */
const offers = {
  'Resend Receipt': { statuses: [DELIVERED], needs: 'cust_emailid' },
  'Approve/Cancel': { statuses: [PENDING], needs: 'is_virtual' },
  'View Details': { statuses: [APPROVED, CANCELLED, REFUNDED, DELIVERED], needs: 'is_virtual' },
  'Refund': { statuses: [APPROVED, DELIVERED], needs: 'can_refund' },
  'Set as Delivered': { statuses: [APPROVED], needs: 'is_virtual' },
} satisfies Record<string, { statuses: number[], needs: keyof BoothPaymentRow }>

export type PaymentOffer = keyof typeof offers

/**
 * Follows the order in which the table is written, so moving an entry there moves it in the menu.
 */
const menuOrder = Object.keys(offers) as PaymentOffer[]
/**
 * The same five actions, with the refund ahead of the details.
 */
export const cardOrder: PaymentOffer[] = ['Resend Receipt', 'Approve/Cancel', 'Refund', 'View Details', 'Set as Delivered']

/**
 * Both conditions must hold. A virtual sale with status 1 and no `can_refund` gives "View Details"
 * and "Set as Delivered".
 */
export const offersOf = (row: Partial<BoothPaymentRow>, order = menuOrder) =>
  order.filter(label => row[offers[label].needs] && offers[label].statuses.some(status => status === row.status_id))

/**
 * A refunded sale, with status 4, no longer counts as paid.
 */
export const isPaid = ({ status_id }: BoothPaymentFacts) => status_id === APPROVED || status_id === DELIVERED
export const awaitsApproval = ({ is_virtual, status_id }: BoothPaymentFacts) => is_virtual && status_id === PENDING

export const showSaleDay = (day?: string) => showDay(day, 'MMM D, YYYY')

/** A delivery has no time. */
export function showReservation({ is_virtual, is_pickup, reserved_date, reserved_time }: BoothPaymentFacts) {
  // A sale at a booth has its time, a virtual one just when it is picked up.
  const hasTime = (!is_virtual || is_pickup) && reserved_time
  return showSaleDay(dayAsSent(reserved_date)) + (hasTime ? ` @ ${reserved_time}` : '')
}

/**
 * A missing field counts as empty text, and an empty search matches every row.
 */
export const matchesSearch = (row: BoothPaymentRow, text: string) =>
  [row.transaction_number, row.cust_emailid, row.location_info, row.created_user]
    .some(field => String(field ?? '').toLowerCase().includes(text.toLowerCase()))
