import type { Context } from 'hono'
import type { PaymentReceipt, PaymentResult } from '@/widgets/payment/paymentResult'
import type { Council } from '../council/model'
import type { Charge } from './chargeRecords'

/** The README names them. Every other valid number is approved too. */
export const cards = { approved: '4111111111111111', declined: '4000000000000002', unanswered: '4000000000000119' }

/** A single-use token; it tells the card's last digits. */
export const tokenFor = (card: string) => `practice-${card.slice(-4)}-${crypto.randomUUID()}`

interface CardRequest {
  token: unknown
  cents: number
  /** Only checks the card and holds the amount, until the order is approved. */
  hold?: boolean
}

/** Charges a card and answers the payment request. `book` runs only when the money is there, and gives the receipt. */
export function payByCard(c: Context, council: Council, request: CardRequest, book: (charge: Charge) => PaymentReceipt) {
  const refused = (response_code: string, message: string) =>
    c.json<PaymentResult>({ status: 'ERROR', response_code, errors: [{ message }] })
  const token = String(request.token)
  const digits = /^practice-(\d{4})-/.exec(token)?.[1]
  if (!digits || council.charges.some(charge => charge.token === token)) return refused('14', 'This card can\'t be read.')
  if (!(request.cents > 0)) return refused('13', 'The amount must be more than $0.00.')
  if (cards.declined.endsWith(digits)) return refused('05', 'The card was declined. Please try another card.')

  const transactionNumber = String(7_300_001 + council.charges.length)
  const charge: Charge = { token, cents: request.cents, transactionNumber, state: request.hold ? 'held' : 'charged' }
  const receipt = { transaction_number: transactionNumber, payment_complete: !request.hold, ...book(charge) }
  council.charges.push(charge)
  if (cards.unanswered.endsWith(digits)) return c.body(null, 504)
  return c.json<PaymentResult>({ status: 'SUCCESS', response_code: '00', errors: [], receipt })
}

/** Takes what was held, lets it go, or pays it back. */
export function settle(council: Council, transactionNumber: string | undefined, state: Charge['state']) {
  const charge = council.charges.find(charge => charge.transactionNumber === transactionNumber)
  if (charge) charge.state = state
}
