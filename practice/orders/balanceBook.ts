import type { Council, Packages } from '../council/model'
import { isCupboard, type Party } from './order'
import { gainsBy } from './orderBook'
import { addTo } from './packageCounts'

/**
 * The stocks that a council begins with and its past orders are made up apart. This lets the orders explain the stocks:
 * a girl has what she was given, and each first delivery brings what is missing, from the troops up to the warehouses.
 */
export function balanceBook({ orders, girls, troops, cupboards, products }: Council) {
  const gained = new Map<Party, Packages>()
  const gainOf = (party: Party) => gained.get(party) ?? gained.set(party, {}).get(party)!
  for (const [party, packages] of orders.list().flatMap(gainsBy)) addTo(gainOf(party), packages)
  for (const girl of girls.values()) {
    for (const { id } of products) girl.stock[id] = gainOf(girl)[id] ?? 0
  }

  const firstDeliveries = new Map(orders.list().reverse()
    .filter(({ type, from }) => type === 'TRANSFER' && isCupboard(from))
    .map(order => [order.to, order]))
  const all = [...cupboards.values()]
  for (const holder of [...troops.values(), ...all.filter(({ master }) => master), ...all.filter(({ master }) => !master)]) {
    const delivery = firstDeliveries.get(holder)
      ?? orders.enterPast({ type: 'RESTOCK', to: holder, packages: {}, status: 'SUBMITTED' }, 21)
    for (const { id, packagesPerCase } of products) {
      const missing = holder.stock[id]! - (gainOf(holder)[id] ?? 0)
      // The bakery sends whole cases, and no delivery brings less than nothing.
      const unit = delivery.from ? 1 : packagesPerCase
      const more = Math.max(Math.ceil(missing / unit) * unit, -(delivery.packages[id] ?? 0))
      holder.stock[id]! += more - missing
      if (!more) continue
      addTo(delivery.packages, { [id]: more })
      if (delivery.from) addTo(gainOf(delivery.from), { [id]: -more })
    }
  }
}
