import dayjs from 'dayjs'
import { mayBeNew, type Match } from '@/services/requests/FirstSave'
import { holds } from '@/services/tools/holds'
import { sum } from '@/services/tools/sum'
import type { Id } from '@/services/vocabulary/id'
import { ordersService, type OrderReply } from './ordersService'

interface Line { quantity: number, booth_quantity?: number }

/** What was sent to make an order. A cookie share has a line for each girl. */
interface Sent { cookies?: Line[], girls?: Line[] }

/** With the order's own id: that in its record may be its party's. */
export interface StoredAs<Order> { id: string, order: Order }

const everybody = {
  transaction_types: ['T', 'C', 'G'],
  organization: { district: [], cupboard: [], service_unit: [], troop: [] },
  user: { girl: [] },
}

/** The new orders of a kind, as the search calls it, that say what was sent. */
export async function findOrders<Order extends OrderReply>(type: string, sent: Sent, read: (id: Id) => Promise<Order>) {
  const transfers = type === 'TRANSFER' ? ['ALL'] : []
  const answer = await ordersService.postOrdersSearch({ ...everybody, types: [type], transfer_types: transfers })
  const listed = (answer?.orders ?? []).filter(({ date, total_cases: total }) => mayBeNew(date) && isTotalOf(sent, total))
  const orders = await Promise.all(listed.map(async ({ order_id: id }) => ({ id: String(id), order: await read(id) })))
  return orders.filter(({ order }) => holds(order, sent)).map(toMatch)
}

/** Saves reading most of the others. Whether the list counts packages of booths in is the server's to say. */
function isTotalOf({ cookies, girls }: Sent, total?: number) {
  const lines = cookies ?? girls ?? []
  const packages = sum(lines.map(line => line.quantity))
  return total == null || total === packages || total === packages + sum(lines.map(line => line.booth_quantity))
}

function toMatch<Order extends OrderReply>(stored: StoredAs<Order>): Match<StoredAs<Order>> {
  const { order_number: number, created_timestamp: created, last_edit_timestamp: edited } = stored.order
  const made = created ?? edited
  return { stored, made, name: `Order ${number}${made ? ` of ${dayjs(made).format('MMMM D, h:mm A')},` : ''}` }
}
