import { showDay } from '@/services/tools/days'
import { showCents, toCents } from '@/services/tools/money'
import type { Fact } from '@/widgets/lists/VelFactList.vue'
import type { PaymentReceipt } from './paymentResult'

/** "Monday, Mar 05, 2018" */
export const showReceiptDay = (day?: string) => showDay(day, 'dddd, MMM DD, YYYY')

/** An amount that the server has left out is not $0.00. */
export const showAmount = (dollars?: number | null) => (dollars == null ? '' : showCents(toCents(dollars)))

/** The lines with which every receipt begins, under the screen's own labels where they differ. */
export const receiptFacts = (
  receipt: PaymentReceipt,
  { date = 'Date Paid', amount = 'Total Amount', quantity = 'Total Packages' } = {},
): Fact[] => [
  [date, showReceiptDay(receipt.date)],
  [amount, showAmount(receipt.amount)],
  [quantity, receipt.quantity],
]
