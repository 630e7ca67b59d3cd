/*
 * Drives the orders screen as a signed-in user against the practice server and checks both what
 * shows and what the server got or holds. `list` signs in, picks a kind and searches; a test then
 * acts on the row that it finds by its order number. Troops are looked up by id, such as 1002, but
 * show by number, such as 40002.
 */
import { expect, onTestFinished, test } from 'vitest'
import type { Order } from '@practice/orders/order'
import { loseAnswer } from '@practice/testing/answers'
import { sheetSavedBy } from '@practice/testing/outputs'
import { chooseInRow, fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { allAnswered, eventually, usePractice } from '@practice/testing/usePractice'
import { narrow } from '@/elements/narrow'

const server = usePractice()
const troop = (id: number) => server.practice.council.troops.get(id)!
/**
 * Gives the first order of that type as the practice server itself holds it, not a copy: tests
 * change it to prepare a case and read it again after an action.
 */
const orderOf = (troopId: number, type: Order['type']) =>
  server.practice.council.orders.ofTroop(troop(troopId)).find(order => order.type === type)!
/**
 * The row is looked up inside the retried callback, so that each attempt reads the list as it then
 * stands.
 */
const listedAs = (order: Order, text: string) =>
  eventually(async () => expect((await rowWith(order.number)).textContent).toContain(text))

/**
 * `kind` is the text on the screen, "INITIAL ORDER", not the order's type, "INITIAL".
 */
async function list(username: string, kind: string) {
  await server.signInAs(username)
  await openScreen('/orders')
  await press(kind)
  await press('Apply Search Parameters')
}

test('a row is submitted after a question, taken back without one, and opened to be edited', async () => {
  const order = orderOf(1002, 'INITIAL')
  await list('council', 'INITIAL ORDER')
  await chooseInRow(order.number, 'Submit Order')
  await sees(`Are you sure you want to submit order ${order.number}`)
  await press('Submit')
  await listedAs(order, 'SUBMITTED')
  await chooseInRow(order.number, 'Unsubmit Order')
  await listedAs(order, 'SAVED')
  // The whole list of bodies is compared, so exactly one request went out for each change, with
  // the single order's id in an array.
  expect(server.sentBy('PATCH').map(({ body }) => body))
    .toEqual([{ ids: [order.id], status: 'SUBMIT' }, { ids: [order.id], status: 'UNSUBMIT' }])

  await chooseInRow(order.number, 'Edit Order')
  await sees(`Troop: 40002 | Order Number: ${order.number}`)
})

test('a row\'s refused change is told in the server\'s words', async () => {
  const order = orderOf(1002, 'INITIAL')
  await list('council', 'INITIAL ORDER')
  await chooseInRow(order.number, 'Submit Order')
  await sees('Are you sure')
  // The order changes on the server while the question is open, so the row still offers a step
  // that the server now refuses.
  order.status = 'SUBMITTED'
  await press('Submit')
  await sees('The status of this order can\'t be changed.')
})

test.each([
  [false, 'Are you sure you want to approve order', 'Approve'],
  [true, 'will increase the receiving Troop\'s financial responsibility', 'Yes'],
])('a planned order (its troop owes: %s) is approved from its row after "%s"', async (owing, question, yes) => {
  const order = orderOf(1001, 'PLANNED')
  // Set before the search, whose answer decides which of the two questions the row asks.
  troop(1001).owing = owing
  await list('council', 'PLANNED')
  await chooseInRow(order.number, 'Approve Order')
  await sees(question)
  await press(yes)
  // Approval turns the planned order into a transfer, so it drops out of a list of planned orders.
  await seesNoMore(order.number)
  expect(order).toMatchObject({ type: 'TRANSFER', status: 'APPROVED' })
})

test('a row is deleted only after a yes', async () => {
  const order = orderOf(1002, 'INITIAL')
  await list('serviceunit', 'INITIAL ORDER')
  await chooseInRow(order.number, 'Delete Order')
  await sees('Are you sure')
  await press('Cancel')
  await seesNoMore('Are you sure')
  await chooseInRow(order.number, 'Delete Order')
  await sees(`Are you sure you want to delete order ${order.number}`)
  // By now the question was opened twice and cancelled once, and none of that may have sent
  // anything.
  expect(server.sentBy('DELETE')).toEqual([])
  await press('Delete Forever')
  await sees('2 Results')
  expect(server.practice.council.orders.get(order.id)).toBeUndefined()
})

test('orders whose submission got no answer are searched again, so that the user can check', async () => {
  const order = orderOf(1002, 'INITIAL')
  await list('council', 'INITIAL ORDER')
  await chooseInRow(order.number, 'Submit Order')
  // Only the answer is lost, the change itself is made. The row can read SUBMITTED only once a new
  // search has fetched it.
  loseAnswer('/orders/status')
  await press('Submit')
  await sees('may have been saved')
  await allAnswered()
  await listedAs(order, 'SUBMITTED')
})

test('until the initial orders are due, the bar tells how far their review is', async () => {
  // The four levels differ so that a mix-up would show; the card's total is 1 + 2 + 3 + 4 = 10.
  const ready = { council: 1, district: 2, service_unit: 3, troop: 4 }
  const counts = { ready_for_review: ready, saved: 5, missing_initial_order: 6 }
  // With status 200 `failNext` doesn't fail anything: it puts the given answer in place of the
  // server's own.
  server.practice.failNext('/webapi/api/orders/summary/initial-order', 200, counts)
  await list('serviceunit', 'INITIAL ORDER')
  await press('More figures')
  await sees(/READY FOR REVIEW 10 .*SAVED INITIAL ORDERS 5 .*TROOPS MISSING INITIAL ORDER 6 /)
  await press('Details', await rowWith('READY FOR REVIEW', '.velCookieSummaryCard'))
  await sees('Council Reviewed 1 District Reviewed 2 Service Unit Reviewed 3 Troop Reviewed 4')
})

test('the export holds the orders that were found', async () => {
  await list('troop', 'PLANNED')
  const order = { 'ORDER #': orderOf(1001, 'PLANNED').number, 'TO': 'Troop 40001', 'TOTAL': 84, 'TOTAL $': 504 }
  // `toMatchObject` wants arrays of equal length, so the sheet has exactly one order, though it
  // may have more columns than those named here.
  expect(await sheetSavedBy('Export to Excel')).toMatchObject({ file: 'CookieOrders.xlsx', rows: [order] })
})

test('on a phone the orders are cards, which are narrowed, searched and opened', async () => {
  narrow.value = true
  // `narrow` is shared by the whole module. Resetting it here works even when the test fails
  // halfway, so later tests get the wide screen back.
  onTestFinished(() => { narrow.value = false })
  const order = orderOf(1004, 'TRANSFER')
  await server.signInAs('serviceunit')
  await openScreen('/orders')
  await fill('Search By Order Type', 'TRANSFER')
  await press('REFINE SEARCH')
  for (const name of ['Troops: 0 selected', 'Troop 40002', 'Troop 40004', 'Apply']) await press(name)
  await sees('Troops: 2 selected')
  await press('Apply Search Parameters')
  await sees('Order Number:')
  // The troops are picked by their names, but the search sends their ids.
  expect(server.sentTo('/orders/search'))
    .toMatchObject([{ body: { types: ['TRANSFER'], organization: { troop: [1002, 1004] } } }])

  await fill('Search this list', order.number)
  // The search was for TRANSFER, yet the card says C2T, since an undivided transfer is labelled by
  // its `transfer_type`.
  await sees(new RegExp(`1 Results.*Order Number: ${order.number} .*To: Troop 40004 Type: C2T`))
  await press('View/Edit Order')
  await eventually(() => expect(window.location.hash).toBe(`#/orders/transfer/${order.id}`))
})
