import type { Packages, Role } from '../council/model'
import { isGirl, isTroop, type Order } from './order'
import { gainsBy } from './orderBook'
import { speaksFor } from './orderRights'
import { addTo, sumOf } from './packageCounts'
import { creditedBy } from './sales'

/** A troop has sold what its girls are credited with, and what it has damaged; a cupboard, what it has handed out. */
function soldBy(order: Order, role: Role): Packages {
  const { type, status, from, to, packages } = order
  if (role.cupboard) {
    const isHandedOut = type === 'CS_DONATION' || (type === 'TRANSFER' && isTroop(to))
    return isHandedOut ? packages : {}
  }
  if (type === 'TRANSFER') return addTo({}, packages, Number(isGirl(to)) - Number(isGirl(from)))
  if (type === 'DAMAGED') return status === 'SUBMITTED' && isTroop(from) ? packages : {}
  return creditedBy(order)
}

const keptOf = (order: Order, role: Role) =>
  gainsBy(order).filter(([party]) => !isGirl(party) && speaksFor(role, party)).map(([, packages]) => packages)

/** What an order adds to each of a role's key figures. All that is ordered is either sold or on hand. */
export const keyFigures: Record<string, (order: Order, role: Role) => Packages> = {
  PLANNED: ({ type, packages }) => (type === 'PLANNED' ? packages : {}),
  ORDERED: (order, role) => sumOf([soldBy(order, role), ...keptOf(order, role)]),
  SOLD: soldBy,
}
