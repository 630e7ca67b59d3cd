import type { DeliveryContact } from '@/components/boothSales/boothPaymentView/boothPaymentViewService'
import type { CookieShareRecipient } from '@/components/boothSales/cookieShares/tracked/trackedService'
import type { Day } from '@/services/tools/days'
import type { Reservation } from '../booths/boothRecords'
import type { Girl, Packages, Troop } from '../council/model'
import type { Records } from '../council/records'

export { beginBoothSales as begin } from './firstBoothSales'

export interface Share { girl: Girl, packages: Packages, tracked: number }

/** How sales are divided among girls: those of one reservation, or of all the troop's booths. */
export interface SalesDivision { id: number, troop: Troop, reservation?: Reservation, shares: Share[] }

export interface BoothPayment {
  id: number
  reservation: Reservation
  packages: Packages
  status: 'APPROVED' | 'PENDING' | 'CANCELLED' | 'REFUNDED' | 'DELIVERED'
  transactionNumber: string
  created: Day
  createdBy: string
  email: string
  /** Of an order from the virtual booth. */
  customer?: { contact: DeliveryContact, allowsSms: boolean, donates: boolean }
}

export interface TrackedShare {
  /** Once it is saved. */
  id?: number
  recipients: CookieShareRecipient[]
  /** By the girl's id. What she has of booths follows from their divisions. */
  girls: Record<number, { recipient?: number, initial: number, other: number }>
}

declare module '../booths/boothRecords' {
  interface Reservation {
    /** Tracked donations that were taken there. */
    tracked?: number
  }
}

declare module '../council/model' {
  interface Council {
    divisions: Map<number, SalesDivision>
    boothPayments: Map<number, BoothPayment>
    /** By the troop's id. */
    trackedShares: Map<number, TrackedShare>
    /** The id that a division, a payment, a tracked share or a recipient was given last. */
    lastBoothSaleId: number
  }
}

export const records: Records = {
  divisions: () => new Map(),
  boothPayments: () => new Map(),
  trackedShares: () => new Map(),
  lastBoothSaleId: () => 5000,
}
