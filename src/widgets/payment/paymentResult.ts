import { FailedAnswer, isSessionLost } from '@/services/requests/http'

export interface PaymentReceipt {
  /** The order's number. */
  id?: number
  date?: string
  /** In dollars, as all amounts here. */
  amount?: number
  /** Packages. */
  quantity?: number
  transaction_number?: string
  /** False while the card is only checked, to be charged once the order is approved. */
  payment_complete?: boolean
  /** After a change of a paid order; below 0 it is the girl who owes. */
  customer_owes?: number | null
  original_date?: string
  original_quantity?: number
  original_amount?: number
}

/** What the server answers to a card payment. */
export interface PaymentResult {
  status?: string
  response_code?: string
  errors?: { message?: string }[] | null
  receipt?: PaymentReceipt | null
}

export interface Outcome {
  step: 'paid' | 'failed' | 'unknown'
  receipt?: PaymentReceipt | null
  /** The server's reason for a refusal, if it gave one. */
  reason?: string
  /** The sign-in screen is about to take the place of the payment's. */
  isSessionLost?: boolean
}

/** Failed is only what the server calls so: an empty or cut-off answer may stand for a card that was charged. */
export function outcomeOf(answer: PaymentResult | null): Outcome {
  const { status, errors, receipt } = answer ?? {}
  if (status === 'ERROR') return { step: 'failed', reason: errors?.[0]?.message }
  return status || receipt ? { step: 'paid', receipt } : { step: 'unknown' }
}

/** A server that broke down or ran out of time may have charged the card first. */
export function outcomeOfFailure(failure: unknown): Outcome {
  if (!(failure instanceof FailedAnswer)) console.error(failure)
  const status = failure instanceof FailedAnswer ? failure.status : 0
  const isRefusal = status >= 400 && status < 500 && status !== 408
  return { step: isRefusal ? 'failed' : 'unknown', isSessionLost: isSessionLost(failure) }
}
