/*
 * Completes what the printing screen knows of a planned order with names and contacts looked up
 * for both parties. The kind of party decides who hands over and which address counts: a troop
 * picks up at the booked place, a cupboard is delivered to at its own address. The result is a
 * plain object for plannedReceipt.
 */
import dayjs from 'dayjs'
import { showDay } from '@/services/tools/days'
import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'
import type { Party } from '@/widgets/pickers/CupboardOrTroopController'
import { velSearchService, type AddressEntry, type ContactEntry } from '@/widgets/search/velSearchService'

/** What the screen that prints knows of a planned order. */
export interface PlannedOrderToPrint {
  party: Party
  appointment: { id: number, name?: string | null, address?: AddressEntry | null, date: string, start_time: string, end_time: string }
  orderType: string
  orderNumber?: string
  receiptNumber?: string
  orderNotes?: string
  status?: string
  lastEditor: { name?: string, date?: string }
  uom: string
  cookies: OrderCookieLine[]
}

/**
 * The phone is either a plain string or an object of which the work number is taken. Without a
 * contact the fields are undefined.
 */
const contactOf = (contact?: ContactEntry | null) => ({
  first_name: contact?.first_name,
  last_name: contact?.last_name,
  phone: typeof contact?.phone === 'string' ? contact.phone : contact?.phone?.work,
  email: contact?.email,
})

async function partiesOf({ party, appointment: { id, name, address } }: PlannedOrderToPrint, search = velSearchService) {
  if (party.type === 'CUPBOARD') {
    const cupboard = await search.getCupboardDetails(party.id)
    // The giver is the master known from the cupboard's details, and the address is the receiver's
    // own; the booked place is not used here.
    const master = cupboard.master_cupboard
    return {
      toName: cupboard.name,
      toContact: contactOf(cupboard.contact),
      fromName: master?.name,
      fromContact: contactOf(master?.contact),
      address: cupboard.address,
    }
  }
  // The two lookups do not depend on each other, so they run at once; if one fails, the whole
  // receipt does.
  const [troop, cupboard] = await Promise.all([
    search.getOrganizationsDetails(party.id, 'TROOP'),
    search.getOrganizationsDetails(id, 'CUPBOARD'),
  ])
  // The coordinates are renamed to lat and lag, and the receipt reads these names first.
  const { latitude: lat, longitude: lag, ...street } = address ?? {}
  return {
    toName: troop.troop_name,
    toContact: contactOf(troop.contact),
    fromName: name || cupboard.cupboard_name,
    fromContact: contactOf(cupboard.contact),
    address: { id, name, ...street, lat, lag },
  }
}

/** Adds who stands behind both parties. */
export async function plannedDetails(order: PlannedOrderToPrint) {
  // Pulls out what needs another shape, so that only the rest is passed on as it is. The
  // appointment returns below without name and address.
  const { party, appointment: { id, date, start_time, end_time }, lastEditor, orderNotes, ...told } = order
  // 2030-01-09 splits into "Wednesday", "January", "09" and "2030".
  const part = (format: string) => showDay(date, format)
  return {
    ...told,
    ...await partiesOf(order),
    isCupboardOrder: party.type === 'CUPBOARD',
    orderNotes: orderNotes || 'None',
    lastEditor: lastEditor.name,
    lastEditDate: lastEditor.date && dayjs(lastEditor.date).format('MMMM DD, YYYY @ hh:mm A'),
    appointment: { id, date, start_time, end_time },
    date: { day: part('dddd'), month: part('MMMM'), dayNum: part('DD'), year: part('YYYY'), date },
  }
}
