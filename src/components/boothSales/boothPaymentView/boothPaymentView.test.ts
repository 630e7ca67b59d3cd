/*
 * Checks the list of booth payments against the practice server, from the offers of a single row
 * to whole sales that are approved, cancelled, delivered and refunded. The offers are tested as a
 * plain function; the other tests sign in as a troop, open the screen and press what a user would
 * press. `openWith` cuts the council's payments down to one sale, so that a button's label can
 * mean just one row.
 */
import { beforeEach, expect, test } from 'vitest'
import type { BoothPayment } from '@practice/boothSales/boothSaleRecords'
import { holdBack, outwait } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { narrow } from '@/elements/narrow'
import { offersOf } from './paymentRules'

const server = usePractice()

/** Opens the list with just the virtual booth's sale that has this status. */
async function openWith(status: BoothPayment['status']) {
  // The council's data is changed before the sign-in and the opening, so the screen's first read
  // already finds the single sale.
  const { council } = server.practice
  const sale = [...council.boothPayments.values()].find(payment => payment.customer && payment.status === status)!
  council.boothPayments = new Map([[sale.id, sale]])
  await server.signInAs('troop')
  await openScreen('/booths/boothCreditCardView')
  await sees('1 Booth Payments')
  return sale
}

// Narrow screens show the rows as cards, which the tests below look for by `.velRowCard` and
// `.velSortButtons`.
beforeEach(() => { narrow.value = true })

// Each row has the fields that its case turns on. A status alone is not enough: status 5 with an
// address but no `can_refund` gives the receipt and no refund, and status 2 offers nothing when
// the sale isn't virtual.
test.each([
  [{ is_virtual: true, status_id: 2, can_refund: true }, ['Approve/Cancel']],
  [{ is_virtual: true, status_id: 1, cust_emailid: 'a@b.example' }, ['View Details', 'Set as Delivered']],
  [{ is_virtual: true, status_id: 5, cust_emailid: 'a@b.example', can_refund: true }, ['Resend Receipt', 'View Details', 'Refund']],
  [{ is_virtual: false, status_id: 5, cust_emailid: 'a@b.example' }, ['Resend Receipt']],
  [{ is_virtual: false, status_id: 5, can_refund: true }, ['Refund']],
  [{ is_virtual: true, status_id: 4, can_refund: true }, ['View Details']],
  [{ is_virtual: false, status_id: 1, can_refund: true }, ['Refund']],
  [{ is_virtual: false, status_id: 2, can_refund: true }, []],
])('%o offers %o', (row, offers) => {
  expect(offersOf(row)).toEqual(offers)
})

test('the count follows the search, whatever its letter case', async () => {
  await server.signInAs('troop')
  await openScreen('/booths/boothCreditCardView')
  await sees('7 Booth Payments')
  await fill('Search', 'mILLER')
  // The button is found by its aria-label, as "Search" also names the field.
  document.querySelector<HTMLElement>('button[aria-label=Search]')!.click()
  await sees('3 Booth Payments')
})

test('each sort button takes turns by itself', async () => {
  await server.signInAs('troop')
  await openScreen('/booths/boothCreditCardView')
  const firstCard = () => document.querySelector('.velRowCard')!.textContent
  await sees('7 Booth Payments')
  expect(firstCard()).toContain('Harold Boone')
  const sort = (label: string) => press(label, document.querySelector('.velSortButtons')!)
  await sort('Location')
  expect(firstCard()).toContain('Miller')
  // Sorting by user in between must not reset the button for the location: its second press turns
  // the order round, and the School Parking Lot comes first instead of Miller's.
  await sort('User')
  await sort('Location')
  expect(firstCard()).toContain('School Parking Lot')
})

// With undefined the practice server answers by itself and the screen's own words show. Words sent
// with a success replace them, and an error without words falls back to the general message.
test.each([
  [undefined, 'Sale has been cancelled.'],
  [{ status: 'SUCCESS', errors: [{ message: 'The order was donated.' }] }, 'The order was donated.'],
  [{ status: 'ERROR', errors: [] }, 'An error has occurred'],
])('cancelling a sale, answered with %o, tells "%s"', async (answer, words) => {
  const { id } = await openWith('PENDING')
  await press('Approve/Cancel')
  await sees('Home Address: 20 Alder Lane')
  // The status is 200 even for "ERROR", because the refusal is in the body and not in the HTTP
  // status.
  if (answer) server.practice.failNext(`/webapi/api/troops/booth-payment/approval/${id}`, 200, answer)
  await press('Cancel Sale')
  await sees(words)
  await sees('1 Booth Payments')
  // Approval and cancellation share one address, so the body `false` is what proves that the sale
  // was cancelled.
  expect(server.requests.find(({ method }) => method === 'PATCH')!.body).toBe(false)
})

test('a sale is delivered, its receipt sent again, and refunded after a warning', async () => {
  const sale = await openWith('APPROVED')
  await press('View Details')
  await sees(/\(406\) 555-0135.*Can text customer\? ?:? No.*Donation if Undeliverable\? ?:? Yes.*Paid ?:? Yes/)
  await press('Booth Payments')
  await press('Set as Delivered')
  await sees('Sale has been set as delivered.')
  // Waits until the reloaded list has the new status, since the receipt is offered for delivered
  // sales and not for approved ones.
  await seesNoMore('Approved')
  await press('Resend Receipt')
  await sees('Email is sent successfully.')
  expect(server.requests.at(-1)!.body).toBe(sale.id)

  await press('Refund')
  // The warning is the one for virtual sales; the second press of "Refund" is the answer to it.
  await sees(new RegExp(`Booth Payment ${sale.id}, .*any existing Virtual Booth Distribution will be cancelled`))
  await press('Refund')
  await sees('Refunded completed successfully.')
  await sees('Status: Refunded')
  // A refund gives the packages back: nothing of the two products counts as sold at the
  // reservation any more.
  expect(sale.reservation.sold).toEqual({ 1: 0, 3: 0 })
  await press('View Details')
  await sees(/Paid ?:? No/)
})

test('a late approval leaves what was opened since as it is, and says of which sale it speaks', async () => {
  const { id } = await openWith('PENDING')
  await press('Approve/Cancel')
  // The answer to the approval waits until `answer()` is called, so the user can go back and open
  // the detail again before it.
  const answer = holdBack('/approval/')
  await outwait(() => press('Approve Sale'))
  await press('Booth Payments')
  await press('View Details')
  await sees('Customer Details')
  answer()
  await sees(`Booth Payment ${id}: Sale has been approved.`)
  // Seen a second time, after the message, to show that the late answer didn't close the detail.
  await sees('Customer Details')
})
