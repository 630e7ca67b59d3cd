import type { Council } from '../council/model'
import { isGirl, type Order, type OrderEntry } from '../orders/order'
import { addCustomerOrder } from './customerOrders'
import type { CustomerOrder } from './customerRecords'

// What the online store ships for a girl stands in two places: among her customers' orders, and in the book of orders.

export function shipmentOf({ girl, packages, source, directShipNumber, deliverTo }: CustomerOrder): OrderEntry {
  const { street, city, zip } = deliverTo.address ?? {}
  return {
    type: 'DIRECT_SHIP',
    status: 'SUBMITTED',
    to: girl,
    packages,
    source: source === 'ECARD' ? 'ecard' : source === 'KEYED' ? 'keyed' : 'social',
    number: directShipNumber,
    shipTo: { name: `${deliverTo.first_name} ${deliverTo.last_name}`, street: street!, city: city!, zip: zip! },
  }
}

const sources = { ecard: 'ECARD', keyed: 'KEYED', social: 'SOCIAL' } as const

/** Shows a girl the shipped order that has been credited to her. */
export function listShipment(council: Council, shipment: Order) {
  const { to: girl, packages, source = 'social', number, created, shipTo } = shipment
  if (!isGirl(girl)) return
  const { name = '', ...address } = shipTo ?? {}
  const [first_name, ...lastNames] = name.split(' ')
  const ordered = created.slice(0, 10)
  addCustomerOrder(council, {
    girl,
    deliverTo: { first_name, last_name: lastNames.join(' '), address: { ...address, state: 'MT' } },
    packages,
    type: 'DIRECTSHIP',
    source: sources[source],
    status: 'DELIVERED',
    ordered,
    paid: ordered,
    method: 3,
    directShipNumber: number,
    shipment,
  })
}

/** A shipped order that is paid back no longer counts for the girl. */
export function dropShipment(council: Council, order: CustomerOrder) {
  if (order.shipment) council.orders.remove(order.shipment)
  order.shipment = undefined
}
