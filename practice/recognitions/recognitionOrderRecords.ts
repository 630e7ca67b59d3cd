import type { Day } from '@/services/tools/days'
import { day } from '../council/dates'
import type { Council, Troop } from '../council/model'
import type { Records } from '../council/records'
import type { StoredRecognitionPlan } from '../plans/planRecords'
import { plansOf } from '../plans/troopPlans'

export interface ItemChoice { size?: number | null, quantity?: number | null, taken?: boolean }

/** What was chosen for a girl or for the troop. What there is to choose from follows from the plan and the sales. */
export interface Choices {
  groups: number[]
  /** By group and item: "71031 502". Extras belong to group 0. */
  items: Record<string, ItemChoice | undefined>
}

export interface StoredRecognitionOrder {
  id: number
  troop: Troop
  /** Its type is the order's. */
  plan: StoredRecognitionPlan
  date: Day
  /** The level at which it stands submitted, from 1 (troop) to 4 (council); else 0. */
  submittedAt: number
  /** By the id of the girl, or of the troop. */
  choices: Map<number, Choices>
  read: Set<number>
  /** Of the orders that the council begins with: where nothing was chosen, the first of every choice holds. */
  isPrefilled?: boolean
}

declare module '../council/model' {
  interface Council { recognitionOrders: Map<number, StoredRecognitionOrder> }
}

export const records: Records = { recognitionOrders: () => new Map() }

export function addRecognitionOrder(council: Council, troop: Troop, plan: StoredRecognitionPlan, daysAgo = 0) {
  const id = Math.max(9000, ...council.recognitionOrders.keys()) + 1
  const order: StoredRecognitionOrder =
    { id, troop, plan, date: day(council, -daysAgo), submittedAt: 0, choices: new Map(), read: new Set() }
  council.recognitionOrders.set(id, order)
  plan.orderedBy.add(troop.id)
  return order
}

/** Without a level, the order is still to be completed. */
const firstOrders: [troop: number, plan: 'early' | 'main' | 'troop', submittedAt?: number][] = [
  [1001, 'main'], [1002, 'main', 0], [1002, 'troop'], [1003, 'early', 4], [1003, 'main', 1], [1004, 'main', 1],
  [1005, 'main', 2], [1006, 'troop', 0], [1007, 'main'], [1009, 'main', 1], [1013, 'early', 3], [1014, 'main', 0],
]

export function begin(council: Council) {
  for (const [place, [troopId, kind, submittedAt]] of firstOrders.entries()) {
    const troop = council.troops.get(troopId)!
    const order = addRecognitionOrder(council, troop, plansOf(council, troop)[kind]!, kind === 'early' ? 12 : place % 6)
    if (submittedAt === undefined) continue
    const read = new Set(submittedAt ? [troop, ...troop.girls].map(({ id }) => id) : [])
    Object.assign(order, { submittedAt, read, isPrefilled: true })
  }
}
