import type { Cupboard, Girl, Packages, Troop, User } from '../council/model'
import { girlName, troopName } from '../council/names'

export type Party = Girl | Troop | Cupboard

export type OrderType =
  'INITIAL' | 'PLANNED' | 'RESTOCK' | 'CS_DONATION' | 'DAMAGED' | 'TRANSFER' | 'COOKIE_SHARE' | 'DIRECT_SHIP'

/** What is said of an order to enter it into the book. An area adds what only its kind has by `declare module`. */
export interface OrderEntry {
  type: OrderType
  /** Without one side, the packages come from outside or leave the sale. */
  from?: Party
  to?: Party
  /** All of its packages, those of `booth` and `credits` too. */
  packages: Packages
  /** Of a transfer: how many of its packages were sold at booths. */
  booth?: Packages
  /** Of a troop's initial, cookie-share or direct-ship order: what counts for which girl, by her id. */
  credits?: Record<number, Packages>
  /** Of a direct-ship order: how its customer came. */
  source?: 'ecard' | 'keyed' | 'social'
  /** The division of booth sales that made it; only that one changes it. */
  divider?: { id: number, isVirtual: boolean, reservationId?: number }
  notes?: string
  status?: 'SAVED' | 'SUBMITTED' | 'APPROVED'
  /** In place of the next free one. */
  number?: string
}

export interface Order extends OrderEntry {
  id: number
  number: string
  status: NonNullable<OrderEntry['status']>
  created: string
  edited: string
  editor: User
}

export const isGirl = (party?: Party): party is Girl => !!party && 'troop' in party
export const isTroop = (party?: Party): party is Troop => !!party && 'girls' in party
export const isCupboard = (party?: Party): party is Cupboard => !!party && !isGirl(party) && !isTroop(party)

export const letterOf = (party?: Party) => (isGirl(party) ? 'G' : isTroop(party) ? 'T' : 'C')
export const nameOf = (party: Party) => (isGirl(party) ? girlName(party) : isTroop(party) ? troopName(party) : party.name)
export const troopOf = (party?: Party) => (isGirl(party) ? party.troop : isTroop(party) ? party : undefined)

/** "T2G": from a troop to a girl. */
export const transferTypeOf = ({ from, to }: OrderEntry) => `${letterOf(from)}2${letterOf(to)}`
export const partiesOf = ({ from, to }: OrderEntry) => [to, from].filter(party => party !== undefined)
