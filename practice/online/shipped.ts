/*
 * Picks the direct ship orders that count for a troop itself, and turns orders into two shapes for
 * replies, a full entry and a short header. Both shapes accept a stored order as well as a failed
 * import; councilOf settles which council is shown for either.
 */
import type { DirectShipOrderHeader } from '@/components/online/creditOrder/creditServices'
import type { DirectShipOrderRecord } from '@/components/online/shippedOrders/shippedOrderServices'
import { showDay } from '@/services/tools/days'
import type { Council, Troop } from '../council/model'
import type { Order } from '../orders/order'
import { countOf, linesOf } from '../orders/packageCounts'
import type { FailedImport } from './shippedRecords'

/** In the book of orders it stands before the store's number of an order that is a troop's. */
export const troopPrefix = 'TDS'
/**
 * A number without the prefix comes back as it is: TDS5200101 and 5200101 both give 5200101.
 */
export const storeNumberOf = ({ number }: { number: string }) => number.replace(troopPrefix, '')

/** What was shipped from the troop's own link. */
export const shippedFor = (council: Council, troop: Troop) =>
  council.orders.ofTroop(troop).filter(({ type, to }) => type === 'DIRECT_SHIP' && to === troop)

/**
 * An order without the field hasCouncil gets this council, and so does an import that has it set
 * to true.
 */
const councilOf = ({ id, name }: Council, order: Order | FailedImport) =>
  ('hasCouncil' in order && !order.hasCouncil ? { id: 0, name: null } : { id, name })

/**
 * A stored order may lack shipTo, which leaves the address fields undefined; only the suite
 * becomes null.
 */
export const shippedEntry = (council: Council, order: Order | FailedImport): DirectShipOrderRecord => ({
  order_date: order.created,
  order_number: storeNumberOf(order),
  council: councilOf(council, order).name,
  cust_name: order.shipTo?.name,
  cust_street: order.shipTo?.street,
  cust_suit: order.shipTo?.suite ?? null,
  cust_city: order.shipTo?.city,
  cust_province: 'MT',
  cust_country: 'US',
  cust_zip: order.shipTo?.zip,
  total: countOf(order.packages),
  cookies: linesOf(order.packages),
})

export const shippedHeader = (council: Council, order: Order | FailedImport): DirectShipOrderHeader => ({
  order_date: showDay(order.created),
  order_number: storeNumberOf(order),
  cust_name: order.shipTo?.name,
  council_desc: councilOf(council, order).name,
  council_id: councilOf(council, order).id,
})
