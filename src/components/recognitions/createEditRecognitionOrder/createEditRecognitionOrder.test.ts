/*
 * Covers the order screens from creation to the items of one girl or troop, together with the
 * rules for listing and completeness. Pure rules are called directly; the rest runs on the
 * practice server, signed in as the user concerned. Where a test needs a special record or a
 * failure, it prepares the server's next answer before opening the screen or pressing the button
 * that asks for it. What was saved is then judged by the requests that the server has received.
 */
import { expect, test } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { messages } from '@/platform/messages'
import type { OrderedItem } from '@/widgets/recognitionItems/recognitionItem'
import { isRowComplete } from '../detailRules'
import type { RecognitionOrderDetail, RecognitionOrderDetailRow } from '../recognitionOrder'
import { listedDetails } from './order/listedDetails'

const server = usePractice()
const orders = '/webapi/api/recognition-orders'

/**
 * A reward unless told otherwise; patch below overrides both the type's id and its name.
 */
const item = (id: number, item_name: string, more: Partial<OrderedItem> = {}): OrderedItem =>
  ({ id, item_name, item_code: 'X', is_cumulative: false, type_id: 1, type: 'Reward', ...more })
const patch = (id: number, name: string, kind: number) => item(id, name, { type_id: 2, type: 'Patch', patch: { type_id: kind } })

async function openDetail(detail: Partial<RecognitionOrderDetail>) {
  await server.signInAs('troop')
  const whole = { type_id: 2, first_name: 'Ada', last_name: 'Lee', metric: { id: 1, name: 'Sold', value: 60 }, ...detail }
  // Status 200 makes this a prepared answer and not a failure: the next request for the detail
  // gets this record.
  server.practice.failNext(`${orders}/details/9001`, 200, whole)
  await openScreen('/complete-order-items/9001/10001')
  await sees(/Troop 40001 .*Recognitions .*Ada Lee/)
  // Handed back so that a test can compare what is saved with what was read.
  return whole
}

// The search ignores case and runs across the space between the names, so "E A" finds Zoe abel.
// Sort 2 goes by last name, also without regard to case: abel, Moss, Young. With no sort, Ann, the
// only complete one, comes last.
test.each([
  ['', null, ['bea', 'Zoe', 'Ann']],
  ['', '1', ['Ann', 'Zoe', 'bea']],
  ['', '2', ['Zoe', 'Ann', 'bea']],
  ['E A', null, ['Zoe']],
])('the girls with "%s" in their names, by sort %s', (search, sort, names) => {
  const rows = [['Ann', 'Moss', true], ['Zoe', 'abel', false], ['bea', 'Young', false]]
    .map(([first_name, last_name, is_complete]) => ({ first_name, last_name, is_complete }) as RecognitionOrderDetailRow)
  expect(listedDetails(rows, search, sort).map(row => row.first_name)).toEqual(names)
})

// Both limits are included: of 2 to 5, the values 2 and 5 pass while 1 and 6 don't. Without limits
// even 500 passes. The last reward comes in sizes and has none chosen, so its quantity alone is
// not enough.
test.each<[Partial<OrderedItem>, boolean]>([
  [{ quantity: { min: 2, max: 5, value: 1 } }, false],
  [{ quantity: { min: 2, max: 5, value: 2 } }, true],
  [{ quantity: { min: 2, max: 5, value: 5 } }, true],
  [{ quantity: { min: 2, max: 5, value: 6 } }, false],
  [{ quantity: { value: 500 } }, true],
  [{ quantity: { value: 1 }, reward: { sizes: [{ id: 4, type_id: 1, sku_code: 'S' }] } }, false],
])('a troop\'s reward with %j is complete: %s', (facts, isComplete) => {
  const row = { items_list: [{ id: 1, selected: true, items: [item(1, 'Apron', facts)] }] }
  expect(isRowComplete(row, 3)).toBe(isComplete)
})

test('the reason why a troop can\'t order stands in the panel, not in a toast', async () => {
  await server.signInAs('troop')
  server.practice.failNext(`${orders}/ordertypes`, 400, { errors: [{ message: 'No <b>plan</b> yet' }] })
  await openScreen('/recognition-order')
  // The tags have to appear as plain text, which shows that the server's message is not put in as
  // markup.
  await eventually(() => expect(document.querySelector('.velPanel')?.textContent).toContain('No <b>plan</b> yet'))
  expect(messages.visible).toBe(false)
})

// Dates this far ahead keep the outcome independent of the day on which the test runs.
test('before the window opens there is nothing to choose, only its dates', async () => {
  Object.assign(server.practice.council.preferences.recognition_order_dates, {
    early_order_creation_start_date: '2999-03-05', main_order_creation_start_date: '2999-04-01',
  })
  await server.signInAs('troop')
  await openScreen('/recognition-order')
  await sees(/main recognition orders on April 01, 2999\. Your early .* on March 05, 2999\./)
  await seesNoMore('Order Type:')
})

// The two presses make one request, which sends submitted as false, and the order then stands as
// complete with SUBMIT on offer again.
test('a submitted order is not submitted onward here, but can be unsubmitted', async () => {
  await server.signInAs('serviceunit')
  await openScreen('/recognition-order/9005')
  await sees(/STATUS: T DEADLINE: .* @ 11:59 PM UNSUBMIT/)
  await press('UNSUBMIT')
  await press('Unsubmit')
  await sees(/STATUS: COMPLETE .* PM SUBMIT LAST EDITED: Gwen Whitefeather/)
  expect(server.changes()).toMatchObject([{ method: 'PATCH', path: `${orders}/submit`, body: { id: 9005, submitted: false } }])
})

// Each order is given only the right that doesn't fit its status, so neither may show a button.
test.each([
  [9002, 'COMPLETE', 'unsubmittable'],
  [9005, 'T', 'submittable'],
])('order %i, %s, has no button with only %s', async (id, status, right) => {
  rewriteAnswers(`${orders}/${id}`, text => JSON.stringify({ ...JSON.parse(text), actions: { [right]: true } }))
  await server.signInAs('serviceunit')
  await openScreen(`/recognition-order/${id}`)
  await sees(`STATUS: ${status} DEADLINE`)
  await seesNoMore('SUBMIT')
})

// Marking as read fails here, so the address must stay that of the order.
test('a girl is opened only once she is marked as read', async () => {
  await server.signInAs('troop')
  server.practice.failNext(`${orders}/read/9001`)
  await openScreen('/recognition-order/9001')
  await press('UNREAD')
  await sees('An error has occurred')
  expect(location.hash).toBe('#/recognition-order/9001')
  const [{ query, body }] = server.changes() as [typeof server.requests[0]]
  // The detail's id travels in the query as text and in the body as a number, and both must agree.
  expect(body).toEqual({ id: 9001, detail_id: Number(query.detail_id) })
})

// The first address names a detail that can't be had. In the second, %2F decodes to a slash, so
// the id would climb to another path; no request with such a path may leave.
test.each(['/complete-order-items/9001/1', '/complete-order-items/..%2Fme/10001'])('%s can\'t be read, nor saved', async (address) => {
  await server.signInAs('troop')
  await openScreen(address)
  await sees(/Troop 40001 .*Recognitions .*could not be loaded/)
  await seesNoMore('Save')
  expect(server.requests.filter(({ path }) => path.includes('..'))).toEqual([])
})

test('a troop\'s detail goes back whole and in its order, with one group a row', async () => {
  const quantity = { min: 2, max: 5, value: 3 }
  // Groups 7 and 8 both come selected, and only 7 may still be selected when the detail goes back.
  const groups = [7, 8, 9].map(id => ({ id, selected: id < 9, items: [item(id, `Item ${id}`, { quantity })] }))
  const read = await openDetail({
    type_id: '3',
    range_items: [{ low: 60, high: 99, items_list: groups }],
    extra_items: [item(1, 'Zither', { quantity }), item(2, 'Apron', { quantity: { min: 1, max: 2 } })],
  })
  await seesNoMore('Incomplete')
  await press('Group 1')
  // 9 is over the maximum of 5, so the row turns incomplete and the body below has no value for
  // this item.
  await fill('Quantity: *', '9')
  await sees('Incomplete')
  await press('Extras')
  // Apron has no quantity, but that matters only once it is taken. Ticking it makes the header
  // count one extra and call it incomplete.
  await seesNoMore('Required')
  document.querySelector<HTMLElement>('[aria-label=Apron] [type=checkbox]')!.click()
  await sees(/Reward \(1\) Incomplete .*Required/)

  // Prepared only now, as the read has used the earlier answer. The refusal keeps the screen as it
  // is, and the body sent can still be compared.
  server.practice.failNext(`${orders}/details/9001`, 400, { errors: [{ message: 'Too late.' }] })
  await press('Save')
  await sees('Too late.')
  const [first, second, third] = groups
  expect(server.changes()[0]!.body).toEqual({
    ...read,
    range_items: [{
      low: 60,
      high: 99,
      items_list: [{ ...first, items: [item(7, 'Item 7', { quantity: { min: 2, max: 5 } })] }, { ...second, selected: false }, third],
    }],
    extra_items: [read.extra_items![0], { ...read.extra_items![1], selected: true }],
  })
})

// The quantity is typed and left while the extra is still unticked; the error has to show after
// the tick, and the extra goes out selected but without its value.
test('a quantity over its limit isn\'t sent, also when it was typed before the extra was taken', async () => {
  await openDetail({ type_id: 3, range_items: [], extra_items: [item(1, 'Zither', { quantity: { min: 1, max: 14 } })] })
  await press('Extras')
  await fill('Quantity:', '500')
  document.querySelector('[aria-label=Zither] .box')!.dispatchEvent(new Event('blur'))
  document.querySelector<HTMLElement>('[aria-label=Zither] [type=checkbox]')!.click()
  await sees('Max is 14')
  await press('Save')
  await eventually(() => expect(server.changes()[0]!.body).toMatchObject({ extra_items: [{ selected: true }] }))
  expect(server.changes()[0]!.body).not.toHaveProperty('extra_items.0.quantity.value')
})

// Sales of 60 lie just below the lower range, which starts at 61 and is listed second. Of the two
// patches only the booth patch counts without being selected, hence "Patch (1)"; the manual one
// would have to be chosen.
test('a girl below every range still has her extras, and those that are earned count', async () => {
  await openDetail({
    range_items: [{ low: 100, high: 199 }, { low: 61, high: 99 }],
    extra_items: [patch(1, 'Booth Crew', 2), patch(2, 'Goal Getter', 1)],
    actions: { saveable: false },
  })
  await sees('Ada has not yet reached a recognition plan level.')
  await press('Extras')
  await sees('Patch (1) Booth Crew Booth Sale Goal Getter Manual')
  await seesNoMore('Save')
})
