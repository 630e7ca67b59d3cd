import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { GirlOrder } from '../girlOrder'
import { displaySource, displayType } from '../orderTexts'

export interface SummaryCard {
  title: string
  /** The totals that it may show; the first of them that the server sends counts. */
  types: string[]
  /** The orders behind its figures. */
  filter: (order: GirlOrder) => boolean
}

const contains = (text: string | null | undefined, part: string) => (text ?? '').toLowerCase().includes(part.toLowerCase())
const hasStatus = (order: GirlOrder, ...statuses: string[]) => statuses.some(status => contains(order.status, status))
const stands = (order: GirlOrder) => !hasStatus(order, 'CANCELLED', 'REFUNDED')

export const summaryCards: SummaryCard[] = [
  { title: 'TOTAL PACKAGES ORDERED', types: ['ORDERS'], filter: order => !hasStatus(order, 'CANCELLED') },
  {
    title: 'TOTAL DIRECT SHIP ORDERED',
    types: ['BISCDIRECT', 'DIRECTSHIP'],
    filter: order => enumHelper.isGirlOrderTypeDirectShip(order.type) && stands(order),
  },
  {
    title: 'TOTAL GIRL DELIVERY ORDERED',
    types: ['GIRLDELIVERY'],
    filter: order => enumHelper.isGirlOrderTypeDelivery(order.type) && stands(order),
  },
  {
    title: 'ACTION NEEDED',
    types: ['ACTION'],
    filter: order => hasStatus(order, 'ORDERED') || (!order.paid && hasStatus(order, 'DELIVERED', 'PENDING')),
  },
]

/** Finds by name and by the codes, and by the words that are shown for a source or a type. */
export const searchFilter = (text: string) => ({ delivery_contact, source, type, status }: GirlOrder) => {
  const shown = [displaySource(source), displayType(type)].filter(word => word !== '-')
  const searched = [delivery_contact?.first_name, delivery_contact?.last_name, source, type, status, ...shown]
  return searched.some(field => contains(field, text))
}
