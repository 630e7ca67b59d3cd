/*
 * Fills a new council with sample customers, e-cards and orders for its first troop. `beginSeason`
 * walks through `kinds`, and `sell` turns each into a customer, perhaps an e-card, an order and
 * perhaps a shipment. Troops and products must be in the council before it runs. All random
 * choices come from one seeded source, so the same council data gives the same season.
 */
import { grownUpNames, lastNames } from '../council/data/people'
import { streets, towns } from '../council/data/placeNames'
import { day } from '../council/dates'
import type { Council, Girl } from '../council/model'
import { seeded, type Random } from '../council/random'
import { addCustomerOrder, isShipped } from './customerOrders'
import type { CustomerOrder } from './customerRecords'
import { addCustomer, addEcard } from './customers'
import { shipmentOf } from './shipments'

/** One order of each kind that a girl meets. Those with a method are paid, unless they wait for approval. */
const kinds: Partial<CustomerOrder>[] = [
  { status: 'DELIVERED', method: 1 },
  { method: 3, transactionNumber: '7100412' },
  {},
  { type: 'DIRECTSHIP', source: 'SOCIAL', status: 'DELIVERED', method: 3, directShipNumber: 'DS-20417' },
  { status: 'DELIVERED' },
  { method: 2 },
  { type: 'GIRLDELIVERY', source: 'ECARD' },
  { type: 'GIRLDELIVERY', source: 'SOCIAL', status: 'PENDING', method: 3, approvalId: 'practice' },
  { status: 'CANCELLED' },
  { type: 'BISCDIRECT', source: 'ECARD', method: 3, directShipNumber: 'DS-20533' },
  { status: 'REFUNDED', method: 3, transactionNumber: '7100498' },
  { type: 'GIRLDELIVERY', source: 'SOCIAL', status: 'DELIVERED', method: 3, transactionNumber: '7100520' },
]

const message = '<p>Hello!</p><p>It is <b>cookie time</b> again. Our troop is saving for summer camp. Will you help?</p>'
const mensaje = '<p>¡Hola!</p><p>Ya es <b>temporada de galletas</b>. Ahorramos para el campamento. ¿Nos ayudas?</p>'

/**
 * Draws from `random` in a fixed order; one more draw here would change all the people and orders
 * after it.
 */
function someCustomer(council: Council, girl: Girl, random: Random, language = 'EN') {
  const [first_name, last_name] = [random.pick(grownUpNames), random.pick(lastNames)]
  const town = random.pick(towns)
  // Accents are split off by NFD and dropped with spaces and hyphens, so "Zoë" "Del Rio" would
  // become zoe.delrio.
  return addCustomer(council, girl, {
    first_name,
    last_name,
    email: `${`${first_name}.${last_name}`.normalize('NFD').replace(/[^a-z.]/gi, '').toLowerCase()}@mail.example`,
    language,
    phone_number: `40655501${random.int(10, 99)}`,
    address: { street: `${random.int(2, 480)} ${random.pick(streets)}`, city: town.name, state: 'MT', zip: town.zip },
  })
}

function sell(council: Council, girl: Girl, random: Random, kind: Partial<CustomerOrder>) {
  const customer = someCustomer(council, girl, random)
  const products = council.products.filter(product => product.inSale)
  // The same product may be picked twice. The later amount then replaces the earlier, so an order
  // holds one to three products.
  const packages = Object.fromEntries([1, 2, 3].map(() => [random.pick(products).id, random.int(1, 4)]))
  const daysAgo = random.int(1, 20)
  const ordered = day(council, -daysAgo)
  // Method 3 with "PENDING" gives no day, and neither does a kind without a method.
  const paid = kind.method && kind.status !== 'PENDING' ? ordered : undefined
  // An e-card knows only two types, so a "GIRLDELIVERY" order gets a "DELIVERY" card.
  const type = kind.type === 'BISCDIRECT' ? kind.type : 'DELIVERY'
  const ecard = kind.source === 'ECARD' ? addEcard(council, { customer, type, message, sent: ordered }) : undefined
  const deliverTo = { ...customer.details }
  // `kind` is spread last, so its type, status and method win. What it leaves out is up to
  // `addCustomerOrder`.
  const order = addCustomerOrder(council, { girl, customer, ecard, deliverTo, packages, ordered, paid, ...kind })
  // The shipment is linked to the order so that a later refund can find it and remove it from the
  // book.
  if (isShipped(order)) order.shipment = council.orders.enterPast(shipmentOf(order), daysAgo)
}

/** The first troop has begun to sell, and its first girl most of all. */
export function beginSeason(council: Council) {
  const random = seeded(13)
  // Needs at least one troop with at least one girl.
  const [first, ...others] = council.troops.values().next().value!.girls as [Girl, ...Girl[]]
  for (const kind of kinds) sell(council, first, random, kind)
  // By `i % 4` the other girls get none, one, two or three orders, and the fifth of them starts at
  // none again.
  others.forEach((girl, i) => kinds.slice(0, i % 4).forEach(kind => sell(council, girl, random, kind)))

  // Two cards with fixed ids, so their links are known in advance. The drawn e-mail address is
  // replaced because the customer must type it to get in.
  for (const [id, language, email] of [['english', 'EN', 'customer@mail.example'], ['spanish', 'ES', 'cliente@mail.example']]) {
    const customer = someCustomer(council, first, random, language)
    customer.details.email = email
    addEcard(council, { id, customer, type: 'DELIVERY', message: language === 'ES' ? mensaje : message, sent: day(council, -2) })
  }
}
