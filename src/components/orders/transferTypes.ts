import type { TransferKind } from '@/services/session/sessionService'

interface TransferType {
  label: string
  /** It tells apart what was sold at booths. */
  hasBooths?: boolean
  /** It has a receipt number, under this label. */
  receiptLabel?: string
  /** It makes a troop owe more. */
  owes?: boolean
}

/** In the order in which a search offers them. */
const types: Record<TransferKind, TransferType> = {
  c2c: { label: 'Cupboard to Cupboard', receiptLabel: 'R2V ticket number' },
  g2g: { label: 'Girl to Girl' },
  t2c: { label: 'Troop to Cupboard', receiptLabel: 'Receipt Number' },
  t2t: { label: 'Troop to Troop', owes: true },
  c2t: { label: 'Cupboard to Troop', receiptLabel: 'Receipt Number', owes: true },
  g2t: { label: 'Girl to Troop', hasBooths: true },
  t2g: { label: 'Troop to Girl', hasBooths: true },
}

export const transferKinds = Object.keys(types) as TransferKind[]

/** By the server's "T2G". One that isn't known here is called by its code. */
export function transferTypeOf(code = ''): TransferType {
  const known: Partial<Record<string, TransferType>> = types
  return known[code.toLowerCase()] ?? { label: code }
}
