import dayjs from 'dayjs'
import { noteEdit } from '../council/editRecords'
import type { Council, Packages, Troop, User } from '../council/model'
import { move } from '../council/stock'
import { partiesOf, troopOf, type Order, type OrderEntry } from './order'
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

  get(id: number | string) { return this.all.get(Number(id)) }
  list() { return [...this.all.values()] }
  /** The orders of a troop and of its girls. */
  ofTroop(troop: Troop) { return [...this.byTroop.get(troop) ?? []] }
  ofDivider(id: number) { return this.list().filter(({ divider }) => divider?.id === id) }

  /** Refuses when the giver doesn't have the packages. */
  enter(entry: OrderEntry, editor: User): Order {
    const order = this.make(this.lastId + 1, entry, editor, this.now())
    move(this.council, order.from, order.to, movedBy(order))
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
    const changed = { ...order, ...changes }
    if (changed.from === order.from && changed.to === order.to) {
      move(this.council, order.from, order.to, addTo({ ...movedBy(changed) }, movedBy(order), -1))
    } else {
      this.redirect(order, changed)
    }
    this.unfile(order)
    this.file(Object.assign(order, changes))
    this.sign(order, editor)
  }

  /** Takes back what it has moved; refuses when the receiver no longer has it. */
  remove(order: Order) {
    move(this.council, order.to, order.from, movedBy(order))
    this.unfile(order)
    this.all.delete(order.id)
  }

  private redirect(order: Order, changed: Order) {
    move(this.council, order.to, order.from, movedBy(order))
    try {
      move(this.council, changed.from, changed.to, movedBy(changed))
    } catch (refusal) {
      move(this.council, order.from, order.to, movedBy(order))
      throw refusal
    }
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

/**
 * Cookie shares and shipped orders never pass through the council's hands, initial orders are still to be delivered,
 * and a planned order moves as a transfer.
 */
function movedBy(order: Order): Packages {
  if (order.type === 'INITIAL') return {}
  const moves = needsSubmit(order) ? order.status === 'SUBMITTED' : order.type === 'TRANSFER' || order.type === 'CS_DONATION'
  return moves ? order.packages : {}
}
