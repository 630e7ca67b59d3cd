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
