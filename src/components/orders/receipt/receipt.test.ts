/*
 * Checks the receipt at two levels. The table feeds built details straight to transferReceipt and
 * compares the texts of lines, total and columns. The second test sends encoded details through
 * the address to the real screen, first well formed, then with wrong kinds, then unreadable.
 */
import { expect, test } from 'vitest'
import { openScreen, sees } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import { base64Json } from '@/services/tools/base64Json'
import { transferReceipt, type TransferReceiptDetails } from './transferReceipt'

const server = usePractice()

/**
 * The value covers regular and booth packages together: 10 and 2 at 5 dollars make 60.
 */
const line = (quantity: number, booth = 0, packagesPerCase = 12) =>
  ({ name: 'Trail Mints', quantity, booth, packagesPerCase, value: 5 * (quantity + booth) })
const details = (uom: string, type: string, ...cookies: TransferReceiptDetails['cookies']): TransferReceiptDetails => ({
  headers: { order: '4070001', type, notes: 'Für Zoë 李 🍪 <b>' },
  from: { quantity: 30, contact: { name: 'María Núñez', phone: '4065550100' }, troop: 'Troop 40001' },
  to: { quantity: 4, contact: { name: '李 娜' }, girl: 'Zoë O\'Leary' },
  uom,
  cookies,
})

// Expected rows hold the value first, then one count per column. In cases of 12, the 7 and 8
// packages make 15, so their total is 1 / 3, while 31 in cases of 16 stay 1 / 15.
test.each([
  ['PACKAGES', 'T2G', [line(10, 2), line(7)], [['$60.00', '10', '2'], ['$35.00', '7', '0']], ['$95.00', '17', '2']],
  ['CASES_PACKAGES', 'T2T', [line(7), line(8)], [['$35.00', '0 / 7'], ['$40.00', '0 / 8']], ['$75.00', '1 / 3']],
  ['CASES_PACKAGES', 'T2T', [line(31, 0, 16)], [['$155.00', '1 / 15']], ['$155.00', '1 / 15']],
  ['CASES', 'C2C', [line(24), line(30)], [['$120.00', '2'], ['$150.00', '2 + 6 packages']], ['$270.00', '4 + 6 packages']],
] as const)('adds up in %s (%s)', (uom, type, cookies, lines, total) => {
  const receipt = transferReceipt(details(uom, type, ...cookies))
  expect(receipt.lines.map(({ value, counts }) => [value, ...counts])).toEqual(lines)
  expect([receipt.total.value, ...receipt.total.counts]).toEqual(total)
  // One entry of the total is its value, so the others must match the columns.
  expect(receipt.columns).toHaveLength(total.length - 1)
})

test('an address that anybody may have written shows texts or nothing', async () => {
  await server.signInAs('troop')
  const open = (record: string) => state.go('receipt', { type: 'transfer', details: record })
  await openScreen(`/receipt/transfer?details=${base64Json.encode(details('PACKAGES', 'T2G', line(10)))}`)
  await sees('Für Zoë 李 🍪 <b>')
  await sees('QUANTITY: 30 PACKAGES')

  // Each field is of a wrong kind here. The unit names a property that objects inherit, which a
  // plain lookup would find and print as a function.
  await open(base64Json.encode({ uom: 'constructor', headers: [], cookies: 9e9, from: { contact: 'x', quantity: {} } }))
  await sees('ORDER TRANSFER RECEIPT')
  expect(document.querySelector('main')!.textContent).not.toMatch(/object|function|undefined/)

  // Details that can't be decoded must leave the page blank.
  await open('%%%')
  expect(document.querySelector('main')!.textContent).toBe('')
})
