import dayjs from 'dayjs'
import type { Id } from '@/services/vocabulary/id'
import { noteEdit } from '../council/editRecords'
import type { Council, Packages, Troop, User } from '../council/model'
import { move } from '../council/stock'
import { isTroop, partiesOf, troopOf, type Order, type OrderEntry, type Party } from './order'
import { addTo } from './packageCounts'

/** All orders of the council, of whatever kind. What is entered here moves packages and shows in Manage Orders. */
export class OrderBook {
  private all = new Map<number, Order>()
  private byTroop = new Map<Troop, Set<Order>>()
  /** A deleted order leaves its number to nobody. */
  private lastId = 70_000
  private lastPastId = 10_000
  private moments = new Map<number, string>()

  constructor(private council: Council) {}

  get(id: Id) { return this.all.get(Number(id)) }
  list() { return [...this.all.values()] }
  /** The orders of a troop and of its girls. */
  ofTroop(troop: Troop) { return [...this.byTroop.get(troop) ?? []] }
  ofDivider(id: number) { return this.list().filter(({ divider }) => divider?.id === id) }

  /** Refuses when the giver doesn't have the packages. */
  enter(entry: OrderEntry, editor: User): Order {
    const order = this.make(this.lastId + 1, entry, editor, this.now())
    this.shift(undefined, order)
    this.lastId = order.id
    this.file(order)
    this.sign(order, editor)
    return order
  }

  /** For what the council begins with: the stock counts it already, so nothing moves and nothing is refused. */
  enterPast(entry: OrderEntry, daysAgo = 1, editor: User = this.council.usersByName.get('council')!): Order {
    if (!this.moments.has(daysAgo)) {
      this.moments.set(daysAgo, dayjs(this.council.now()).subtract(daysAgo, 'day').format('YYYY-MM-DD[T]16:30:00'))
    }
    return this.file(this.make(++this.lastPastId, entry, editor, this.moments.get(daysAgo)!))
  }

  /** Moves only the difference, also when the order goes to somebody else now. */
  change(order: Order, changes: Partial<OrderEntry>, editor: User) {
    this.shift(order, { ...order, ...changes })
    this.unfile(order)
    this.file(Object.assign(order, changes))
    this.sign(order, editor)
  }

  /** Takes back what it has moved; refuses when the receiver no longer has it. */
  remove(order: Order) {
    this.shift(order, undefined)
    this.unfile(order)
    this.all.delete(order.id)
  }

  /** Brings every stock from what one order has made of it to what the other does: all of them, or none. */
  private shift(before?: Order, after?: Order) {
    const gains = new Map<Party, Packages>()
    for (const [order, factor] of [[before, -1], [after, 1]] as const) {
      for (const [party, packages] of order ? gainsBy(order) : []) {
        gains.set(party, addTo(gains.get(party) ?? {}, packages, factor))
      }
    }
    for (const [{ stock }, packages] of gains) move(this.council, undefined, { stock: { ...stock } }, packages)
    for (const [party, packages] of gains) move(this.council, undefined, party, packages)
  }

  private make(id: number, entry: OrderEntry, editor: User, created: string): Order {
    const { number = String(id + 4_000_000), status = 'SAVED' } = entry
    return { ...entry, id, number, status, created, edited: created, editor }
  }

  private file(order: Order) {
    this.all.set(order.id, order)
    for (const troop of partiesOf(order).map(troopOf)) {
      if (troop) this.byTroop.set(troop, (this.byTroop.get(troop) ?? new Set<Order>()).add(order))
    }
    return order
  }

  private unfile(order: Order) {
    for (const troop of partiesOf(order).map(troopOf)) {
      if (troop) this.byTroop.get(troop)?.delete(order)
    }
  }

  private sign(order: Order, editor: User) {
    Object.assign(order, { edited: this.now(), editor })
    noteEdit(this.council, 'order', Number(order.number), editor)
  }

  private now() { return dayjs(this.council.now()).format('YYYY-MM-DDTHH:mm:ss') }
}

/** These kinds count only once they are submitted. */
export const needsSubmit = ({ type }: OrderEntry) => type === 'INITIAL' || type === 'RESTOCK' || type === 'DAMAGED'

/** Cookie shares and shipped orders never pass through the council's hands, and a planned order moves as a transfer. */
const moves = (order: Order) =>
  (needsSubmit(order) ? order.status === 'SUBMITTED' : order.type === 'TRANSFER' || order.type === 'CS_DONATION')

/**
 * What an order adds to each stock, or takes from it. No lorry drives here: an initial order has arrived once it is
 * submitted, and each girl has her part of it.
 */
export function gainsBy(order: Order): [Party, Packages][] {
  if (!moves(order)) return []
  const { from, to, packages, credits = {} } = order
  const gains = (isTroop(to) ? to.girls : [])
    .flatMap((girl): [Party, Packages][] => (credits[girl.id] ? [[girl, credits[girl.id]!]] : []))
  if (to) gains.push([to, gains.reduce((rest, [, part]) => addTo(rest, part, -1), { ...packages })])
  if (from) gains.push([from, addTo({}, packages, -1)])
  return gains
}
