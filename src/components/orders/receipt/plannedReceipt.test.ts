import { expect, test } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import { plannedDetails } from './plannedDetails'
import { plannedReceipt } from './plannedReceipt'

const server = usePractice()

test('a delivery goes from the master cupboard to the cupboard\'s own address', async () => {
  await server.signInAs('cupboard')
  const { title, headers, parties, handover } = plannedReceipt(await plannedDetails({
    party: { id: 502, type: 'CUPBOARD' },
    appointment: { id: 501, date: '2030-01-09', start_time: '10:00', end_time: '11:00' },
    orderType: 'CUPBOARD',
    status: 'Pending Delivery',
    lastEditor: {},
    uom: 'CASES',
    cookies: [],
  }))
  expect(title).toBe('Planned Order Receipt')
  expect(headers.map(([term]) => term)).toEqual(['Planned Order #:', 'Last edited on:', 'Order Notes:', 'Status'])
  expect(parties['Delivered by']![0]).toEqual(['Master Cupboard:', 'North Fork Warehouse'])
  expect(handover.when).toBe('Wednesday, January 09, 2030 @ 10:00 AM - 11:00 AM')
  expect(handover.where).toContain(server.practice.council.cupboards.get(502)!.address.street)
})

test('whatever else the address holds prints as nothing', () => {
  const receipt = plannedReceipt({ toName: {}, toContact: 7, date: [], cookies: [null, { id: 1, quantity: 'many' }] })
  expect(JSON.stringify(receipt)).not.toMatch(/object|undefined|null|NaN/)
  expect(receipt.parties['Planned Order for']).toEqual([['Troop:', ''], ['Contact:', 'Unavailable | Unavailable']])
})
