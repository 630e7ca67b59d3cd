/*
 * Runs plannedDetails and plannedReceipt one after the other against the practice server, so that
 * lookups and wording are tested together. The last test feeds the receipt malformed details
 * directly.
 */
import { expect, test } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import { plannedDetails, type PlannedOrderToPrint } from './plannedDetails'
import { plannedReceipt } from './plannedReceipt'

const server = usePractice()

/**
 * The appointment has no name and no address, so the names of the parties have to come from the
 * lookups.
 */
const receiptFor = async (party: PlannedOrderToPrint['party'], placeId: number) => plannedReceipt(await plannedDetails({
  party,
  appointment: { id: placeId, date: '2030-01-09', start_time: '10:00', end_time: '11:00' },
  orderType: party.type,
  status: 'Pending Delivery',
  lastEditor: {},
  uom: 'CASES',
  cookies: [],
}))

test('a delivery goes from the master cupboard to the cupboard\'s own address', async () => {
  await server.signInAs('cupboard')
  const { title, headers, parties, handover } = await receiptFor({ id: 502, type: 'CUPBOARD' }, 501)
  expect(title).toBe('Planned Order Receipt')
  // Neither a receipt number nor an approval is given, so the two headers that depend on them are
  // left out.
  expect(headers.map(([term]) => term)).toEqual(['Planned Order #:', 'Last edited on:', 'Order Notes:', 'Status'])
  expect(parties['Delivered by']![0]).toEqual(['Master Cupboard:', 'North Fork Warehouse'])
  expect(handover.when).toBe('Wednesday, January 09, 2030 @ 10:00 AM - 11:00 AM')
  // The street is that of 502, which receives, and not that of 501, where the order is booked.
  expect(handover.where).toContain(server.practice.council.cupboards.get(502)!.address.street)
})

test('each party of an order stands with its own contact', async () => {
  const { cupboards, troops } = server.practice.council
  const [master, cupboard] = [501, 502].map(id => cupboards.get(id)!.manager)
  await server.signInAs('council')
  // Takes the text of the contact fact, the second in each party's list. The receiver comes first,
  // as the receipt adds its key first.
  const contactsOf = async (...order: Parameters<typeof receiptFor>) =>
    Object.values((await receiptFor(...order)).parties).map(([, contact]) => contact![1])
  const has = (person?: { email: string }) => expect.stringContaining(person!.email)
  expect(await contactsOf({ id: 502, type: 'CUPBOARD' }, 501)).toEqual([has(cupboard), has(master)])
  // The same cupboard 502 that received in the line before now hands over, so its manager moves to
  // the second place.
  expect(await contactsOf({ id: 1001, type: 'TROOP' }, 502)).toEqual([has(troops.get(1001)!.leader), has(cupboard)])
})

test('whatever else the address holds prints as nothing', () => {
  // Objects, numbers and null stand where text or lists belong, and the quantity is no number.
  const receipt = plannedReceipt({ toName: {}, toContact: 7, date: [], cookies: [null, { id: 1, quantity: 'many' }] })
  expect(JSON.stringify(receipt)).not.toMatch(/object|undefined|null|NaN/)
  // An empty name drops out together with its mark, while phone and email each get their own word.
  expect(receipt.parties['Planned Order for']).toEqual([['Troop:', ''], ['Contact:', 'Unavailable | Unavailable']])
})
