import type { Match } from '@/services/requests/FirstSave'
import type { StoredAs } from './findOrders'
import type { OrderBody, OrderPath, StoredOrder } from './ordersService'
import type { CouncilPreferences } from '@/services/session/sessionService'
import type { CookieCardFlow } from '@/widgets/cookieCard/products'
import type { ActionFlags } from '@/widgets/orders/VelActions.vue'

/** What tells one kind of order from another. */
export interface OrderKind<Fields extends object = object> {
  path: OrderPath
  /** As the search for orders calls it, "DAMAGED". */
  type: string
  /** Finds the one order that a party has of this kind, in place of that search. */
  findOnly?: (fields: Partial<Fields>) => Promise<Match<StoredAs<StoredOrder>>[]>
  /** The screen's title, "Damaged Order". */
  title: string
  /** Begins the messages: "Damaged order" 123 successfully saved. */
  name: string
  /** Every one of its `Fields`, so that none is forgotten. A "sent" one is loaded and saved, a "local" one neither. */
  fields: Record<keyof Fields, 'sent' | 'local'>
  /** In which unit the council counts it. */
  unit: (units: Partial<NonNullable<CouncilPreferences['uom']>>, fields: Partial<Fields>) => string | undefined
  /** The flow that decides which products are offered. */
  products?: CookieCardFlow
  /** Whether its lines count packages of booths too. */
  hasBooths?: (fields: Partial<Fields>) => boolean | undefined
  /** Its buttons; save, submit, unsubmit and delete unless it says otherwise. */
  buttons?: (keyof ActionFlags)[]
  /** What is sent, where that isn't the body with its `action`. A new order's id is empty. */
  toWire?: (body: OrderBody & Partial<Fields>, id: string) => object
  /** Stands between title and number; " : " unless it says otherwise. */
  beforeNumber?: string
  /** The message after an unsubmit, where it doesn't begin with `name`. */
  unsubmitted?: string
  /** "Order notes" unless it says otherwise. */
  notesLabel?: string
  /** "Last edited" shows only once the order has a number. */
  hidesEmptyHistory?: boolean
  /** What the user agrees to with a submit. */
  submitText?: string
  /** Ends the message after each save; "successfully saved." or "successfully updated." unless it says otherwise. */
  saved?: string
  /** A place and words of its own for deleting it. */
  deletion?: { path: OrderPath, yes: string, done: string }
}
