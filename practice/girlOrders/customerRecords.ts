import type { Day } from '@/services/tools/days'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { Girl, Packages } from '../council/model'
import type { Records } from '../council/records'
import type { Order } from '../orders/order'
import { beginSeason } from './season'

/** An entry of a girl's contact list. */
export interface Customer {
  id: number
  girl: Girl
  details: CustomerContact
}

/** An e-card that was sent: it lets one customer order from one girl. */
export interface Ecard {
  /** The `invitationId` of its link. */
  id: string
  customer: Customer
  type: 'DELIVERY' | 'BISCDIRECT'
  /** Markup. */
  message: string
  sent: Day
  /** Handed out for each passed e-mail check. */
  visits: Set<string>
}

export interface CustomerOrder {
  id: number
  girl: Girl
  /** As the order has it; the contact list may say something else by now. */
  deliverTo: CustomerContact
  customer?: Customer
  ecard?: Ecard
  packages: Packages
  cents: number
  type: 'GIRLDELIVERY' | 'DELIVERY' | 'DELIVERYES' | 'DIRECTSHIP' | 'BISCDIRECT' | 'BISCDIRECTES'
  source: 'KEYED' | 'SOCIAL' | 'ECARD' | 'BOOTH' | 'OTHER'
  /** "PENDING" waits for the caregiver's approval. */
  status: 'PENDING' | 'ORDERED' | 'DELIVERED' | 'CANCELLED' | 'REFUNDED'
  ordered: Day
  /** 1 cash, 2 check, 3 card, 0 none yet. */
  method: number
  /** Absent until the money is there. */
  paid?: Day
  declined?: Day
  transactionNumber?: string
  directShipNumber?: string
  /** Of a shipped order: its entry in the book of orders, by which it counts for the girl. */
  shipment?: Order
  /** The customer agrees that it is given away if it can't be delivered. */
  markedDonation?: boolean
  /** What the caregiver's link carries. */
  approvalId?: string
}

declare module '../council/model' {
  interface Council {
    customers: Map<number, Customer>
    ecards: Map<string, Ecard>
    customerOrders: Map<number, CustomerOrder>
  }
}

export const records: Records = {
  customers: () => new Map(),
  ecards: () => new Map(),
  customerOrders: () => new Map(),
}

export const begin = beginSeason
