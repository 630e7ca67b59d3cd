/*
 * Turns the codes of an order into the words that are shown for them. Unknown or absent codes
 * become "-", a sign that searchFilter relies on to leave such words out of the search.
 */
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Fact } from '@/widgets/lists/VelFactList.vue'
import type { GirlOrder } from './girlOrder'

/**
 * The table is read once, and the returned function looks codes up in it. String() lets the number
 * 3 find the key "3"; null becomes "null", finds nothing and gives "-".
 */
const textsBy = (table: Record<string, string>) => {
  const texts = new Map(Object.entries(table))
  return (code?: string | number | null) => texts.get(String(code)) ?? '-'
}

export function displayType(type?: string) {
  if (enumHelper.isGirlOrderTypeDelivery(type)) return 'Girl Delivery'
  if (enumHelper.isGirlOrderTypeDirectShip(type)) return 'Direct Ship'
  return type === 'OTHER' ? 'Other' : '-'
}

export const displaySource = textsBy({
  KEYED: 'Keyed', WEB: 'Keyed', MOBILE: 'Keyed', SOCIAL: 'Social', ECARD: 'e-card', BOOTH: 'Booth', OTHER: 'Other',
})

export const displayPaymentMethod = textsBy({ 1: 'Cash', 2: 'Check', 3: 'Credit Card' })

const statusText = textsBy({
  PENDING: 'Pending Approval',
  ORDERED: 'Ordered',
  DELIVERED: 'Delivered',
  REFUNDED: 'Refunded',
  CANCELLED: 'Cancelled',
  DIRECTSHIP: 'Direct Ship',
  OTHER: 'Other',
})
export const displayStatus = (order: GirlOrder) => statusText(order.status)

/**
 * Paid wins over the status: a paid order that is still pending shows "Yes".
 */
export function displayPaid({ paid, status }: GirlOrder) {
  if (paid) return 'Yes'
  return status === 'PENDING' ? 'Pending' : 'No'
}

/** A line that only orders with such a value have. */
export const factIfAny = (label: string, value: Fact[1]): Fact[] => (value ? [[label, value]] : [])

export const invalidTexts = { email: 'Invalid email address', phone: 'Invalid phone number' }
