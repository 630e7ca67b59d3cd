import type { Records } from '../council/records'

export interface Charge {
  token: string
  cents: number
  transactionNumber: string
  state: 'held' | 'charged' | 'released' | 'refunded'
}

declare module '../council/model' {
  interface Council {
    /** What the card processor has approved since the start. */
    charges: Charge[]
  }
}

export const records: Records = { charges: () => [] }
