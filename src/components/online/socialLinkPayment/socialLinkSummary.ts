/*
 * Chooses the closing message from the receipt and adds the order's details where there are any. A
 * payment that is complete gives the text with the girl's name; otherwise the text explains that
 * she still has to confirm and that the card isn't charged yet.
 */
import type { PaymentReceipt } from '@/widgets/payment/paymentResult'
import { receiptFacts } from '@/widgets/payment/receiptFacts'

const paid = (girl: string) => ({
  heading: 'Your cookie order has been successfully ordered and paid!',
  text: 'Dont worry, the credit card information has not been saved to this device. '
    + `${girl}, will deliver your cookies as soon as they arrive.`,
})

const placed = {
  heading: 'Your cookie order has been successfully placed!',
  text: 'Don\'t worry, the credit card information has not been saved to this device. '
    + 'The Wrenfold receiving this order will confirm via email within 6 days if she is able to make the delivery. '
    + 'Your credit card payment will be validated when you place the order, but not charged until the order is '
    + 'approved for delivery. If the order cannot be delivered, you will receive a cancellation confirmation via email.',
}

/** What the customer reads in the end. An answer without a receipt has no details. */
export function socialLinkSummary(receipt: PaymentReceipt, girl?: string | null) {
  const details = { title: 'Order Details:', facts: receiptFacts(receipt, { date: 'Date Ordered' }) }
  // Only a `payment_complete` of exactly true counts as paid, so a missing or null one gives the
  // text for a placed order. A receipt of `{}` has no keys, which leaves `sections` empty.
  return {
    ...(receipt.payment_complete === true ? paid(girl ?? '') : placed),
    sections: Object.keys(receipt).length ? [details] : [],
  }
}
