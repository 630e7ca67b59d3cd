/*
 * Builds the texts and facts that the girl sees after a payment or a change to an order. The sign
 * of customer_owes steers everything: zero or absent means that the order is paid, a positive
 * amount is owed by the customer, a negative one by the girl. Both kinds of summary share one
 * shape and get the same button.
 */
import type { Id } from '@/services/vocabulary/id'
import type { Fact } from '@/widgets/lists/VelFactList.vue'
import type { PaymentReceipt } from '@/widgets/payment/paymentResult'
import { receiptFacts, showAmount, showReceiptDay } from '@/widgets/payment/receiptFacts'

interface Summary { heading: string, emphasis?: string, text?: string, sections: { title: string, facts: Fact[] }[] }

/**
 * The receipt's own number is preferred; the id of the order steps in when it has none.
 */
const paid = (receipt: PaymentReceipt, orderId: Id): Summary => ({
  heading: 'Your order has been successfully paid!',
  text: 'An email has been sent to your customer with the order details. '
    + 'Don’t worry, the credit card information has not been saved to this device. ',
  sections: [{ title: 'Order Details:', facts: [...receiptFacts(receipt), ['Order Number', receipt.id ?? orderId]] }],
})

/**
 * Expects an amount other than zero: 0 would read as a debt of the girl.
 */
function owing(receipt: PaymentReceipt, customerOwes: number): Summary {
  // The sign is told in words, so the amount loses it: -12 is shown as 12 with "Girl owes".
  const value = showAmount(Math.abs(customerOwes))
  const original: Fact[] = [
    ['Date Ordered', showReceiptDay(receipt.original_date)],
    ['Total Packages', receipt.original_quantity],
    ['Total Amount', showAmount(receipt.original_amount)],
  ]
  const updated: Fact[] = [
    ['Total Packages', receipt.quantity],
    ['Total Amount', showAmount(receipt.amount)],
    [customerOwes > 0 ? 'Customer owes' : 'Girl owes', value],
  ]
  return {
    heading: 'Some changes were made to the order.',
    emphasis: customerOwes > 0 ? `Your customer owes ${value}!` : `You owe your customer ${value}!`,
    sections: [{ title: 'Original Order', facts: original }, { title: 'Updated Order', facts: updated }],
  }
}

/** What a receipt tells the girl. */
export const summaryOf = (receipt: PaymentReceipt, orderId: Id) =>
  ({ button: 'All Done!', ...(receipt.customer_owes ? owing(receipt, receipt.customer_owes) : paid(receipt, orderId)) })
