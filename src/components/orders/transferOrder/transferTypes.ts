/*
 * Describes a transfer to the order form and lists what sets each type apart. The unit comes from
 * the settings by type, and the booth column from the table below, whose keys are the type codes.
 */
import { codes } from '@/services/vocabulary/codes'
import type { TransferKind } from '@/services/session/sessionService'
import type { OrderKind } from '@/widgets/orderForm/orderKinds'
import type { strings } from './strings'
import type { TransferFields } from './transferOrderService'

export const transfer: OrderKind<TransferFields> = {
  path: 'transfer',
  title: 'Transfer Order',
  name: 'Transfer order',
  notesLabel: 'Order Notes',
  fields: { type: 'sent', from_id: 'sent', to_id: 'sent', receipt_number: 'sent' },
  unit: ({ transfer }, { type = '' }) => transfer?.[type.toLowerCase() as TransferKind] ?? codes.UNIT_OF_MEASURE_PACKAGES,
  // A type that isn't in the table has no booths, rather than failing.
  hasBooths: ({ type = '' }) => transferTypes[type]?.hasBooths,
  toWire: body => body,
  buttons: ['canSave', 'canDelete'],
}

interface TransferType {
  /** It tells apart what was sold at booths. */
  hasBooths?: boolean
  /** It has a receipt number, under this label. */
  receiptLabel?: keyof typeof strings.EN & `${string}_label`
  /** It makes a troop owe more. */
  owes?: boolean
}

/**
 * The marks are independent of each other: C2T has both a receipt number and a debt, T2T only the
 * debt, and G2G none.
 */
export const transferTypes: Record<string, TransferType> = {
  G2G: {},
  C2C: { receiptLabel: 'r2v_label' },
  T2C: { receiptLabel: 'transfer_receipt_label' },
  T2T: { owes: true },
  C2T: { receiptLabel: 'transfer_receipt_label', owes: true },
  G2T: { hasBooths: true },
  T2G: { hasBooths: true },
}
