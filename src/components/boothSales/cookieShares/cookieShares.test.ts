/*
 * Drives the two cookie share screens as a user would, against a practice server, and checks both
 * what the screen shows and what was sent. Two tests go without a screen: one calls the tracked
 * controller with a delayed service, the other calls the totals alone. The helpers find girls by
 * troop and place in the practice data, and `saves` picks the sheets' own writes out of the
 * server's list of requests. Within a test the steps build on each other, since later totals and
 * bodies hold what was typed earlier.
 */
import { expect, test } from 'vitest'
import { girlName } from '@practice/council/names'
import { rewriteAnswers } from '@practice/testing/answers'
import { asksAtUnload, fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import type { Id } from '@/services/vocabulary/id'
import { TrackedController } from './tracked/TrackedController'
import { trackedService, type TrackedBody } from './tracked/trackedService'
import { calculateKpi } from './tracked/trackedTotals'

const server = usePractice()
const girlOf = (troop: number, place = 0) => server.practice.council.troops.get(troop)!.girls[place]!
const nameOf = (troop: number, place = 0) => girlName(girlOf(troop, place))
/**
 * The pattern allows no more than a number after the last word, so adding or deleting a recipient,
 * whose address goes on with "/recipients", isn't counted as a save.
 */
const saves = () => server.requests.filter(({ method, path }) => method !== 'GET' && /(tracked|virtual)(\/\d+)?$/.test(path))

/**
 * Returns once Apply is pressed, without waiting for the girls, because in some tests a question
 * or an error comes next.
 */
async function apply(troop: string) {
  await sees(troop)
  await press(troop, [...document.querySelectorAll('[role=listbox]')].at(-1))
  await press('Apply')
}

test('a recipient whose answer was lost shows in the list, so that it is not added twice', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/tracked')
  await press('Manage Recipients')
  await fill('Add New Recipient', 'Fire Hall')
  // Reading the list and adding to it share this address. The list is a JSON array and passes; the
  // answer to the addition is an object and is turned into the error that a broken connection
  // gives, so the name can reach the list only by reading it again.
  rewriteAnswers('tracked/recipients', (text) => {
    if (text.startsWith('[')) return text
    throw new TypeError('Failed to fetch')
  })
  await press('Add')
  await sees('may have been saved')
  await sees('Fire Hall')
})

test('a tracked share is posted, then put by its troop; recipients are added, given to all and deleted', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/tracked')
  await press('Manage Recipients')
  await fill('Add New Recipient', 'Fire Hall')
  await press('Add')
  await sees('Fire Hall')
  await press('Fire Hall')
  await press('Done')
  // Done gave Fire Hall to every girl, which counts as a change although no quantity was typed
  // yet.
  expect(asksAtUnload()).toBe(true)
  await fill(`Initial Order for ${nameOf(1001)}`, '2')
  await fill(`Other for ${nameOf(1001)}`, '5')
  await press('Save')
  await sees('Tracked order successfully saved.')
  await state.reload()
  await press('Troop Totals')
  // The first girl has 2 + 1 + 5 = 8, her booth package having been there before, and the other
  // girls bring the remaining 2.
  await sees('Fire Hall 10')

  await press('Manage Recipients')
  // Nothing is chosen in advance although every girl has Fire Hall by now, so Done alone gives
  // nobody a recipient.
  expect(document.querySelector('dialog :checked')).toBeNull()
  await press('Delete Fire Hall')
  await eventually(() => expect(document.querySelector('dialog[open]')!.textContent).not.toContain('Fire Hall'))
  // The deletion took the recipient from the rows as well, and that still has to be saved.
  expect(asksAtUnload()).toBe(true)
  await press('Done')
  await press('Save')
  await sees('Tracked order successfully updated.')

  const girl = { id: girlOf(1001).id, quantity: { initial: 2, booth: 1, other: 5 } }
  // The first save creates the share and the second goes to the troop's own address. The deleted
  // recipient is sent as an empty text, not left out.
  expect(saves().map(({ method, path, body }) => [method, path, (body as TrackedBody).girls[0]])).toEqual([
    ['POST', '/webapi/api/cookie-shares/tracked', { ...girl, program_id: expect.any(Number) }],
    ['PUT', '/webapi/api/cookie-shares/tracked/1001', { ...girl, program_id: '' }],
  ])
})

test('another troop is taken only after a question, and nothing can be saved while its answers are missing', async () => {
  await server.signInAs('serviceunit')
  await openScreen('/orders/tracked')
  await apply('Troop 40001')
  await fill(`Other for ${nameOf(1001)}`, '5')
  await press('Open the lists')
  await apply('Troop 40002')
  await sees('all unsaved changes will be lost')
  // Refusing must leave the first troop's girls in place.
  await press('Cancel')
  await sees(nameOf(1001))

  // The order itself is answered and only the recipients fail. The girls must not show then, as a
  // save would go out with half of what belongs to the troop.
  server.practice.failNext('/webapi/api/cookie-shares/tracked/recipients')
  await press('Apply')
  await press('Continue')
  await sees('An error has occurred')
  await seesNoMore('Save')
  await press('Try Again')
  await sees(nameOf(1002))
})

test('one troop\'s notes don\'t go with another\'s order', async () => {
  await server.signInAs('serviceunit')
  await openScreen('/orders/virtual/')
  await apply('Troop 40001')
  await fill('Order notes', 'From the bake sale')
  await press('Open the lists')
  await apply('Troop 40002')
  await press('Continue')
  await fill(`Total for ${nameOf(1002)}`, '1')
  await press('Save')
  // The notes typed for the first troop would show up here if choosing another one didn't empty
  // them.
  await eventually(() => expect(saves()).toMatchObject([{ body: { troop_id: 1002, notes: '' } }]))
})

test('a late answer about an earlier troop is dropped', async () => {
  await server.signInAs('council')
  let answerNow = () => {}
  const wait = new Promise<void>((done) => { answerNow = done })
  // What `finally` returns is waited for, so the answer about troop 1001 is held back until
  // `answerNow` runs, while the `false` for any other troop delays nothing.
  const getTrackedCookieShare = (id: Id) => trackedService.getTrackedCookieShare(id).finally(() => id === 1001 && wait)
  const vm = new TrackedController({ ...trackedService, getTrackedCookieShare })
  const earlier = vm.onApplyContact(1001)
  // The second troop is completely read before the first one's answer is let through.
  await vm.onApplyContact(1002)
  answerNow()
  await earlier
  expect(vm.rows[0]!.id).toBe(girlOf(1002).id)
})

test('recipients of one name share a line of the totals, and an unknown one is unassigned', () => {
  const rows = [7, 1, 2].map(recipient => ({ id: recipient, name: '', recipient, initial: 1, booth: 2, other: null }))
  const { troop, recipients } = calculateKpi(rows, [1, 2].map(id => ({ id, program_name: 'Home' })))
  // Each row has 1 + 2 and an empty field, thus 3. Recipient 7 isn't in the list and stands first
  // because its row does; 1 and 2 are both called Home and make 6 together.
  expect([troop.total, ...recipients.map(({ name, total }) => [name, total])]).toEqual([9, ['Unassigned', 3], ['Home', 6]])
})

test('a virtual share is saved with its zeros, changed, and deleted without a second question', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/virtual/')
  // All quantities are still 0, so this press must end in the warning and not in a request.
  await press('Save')
  await sees('Please enter quantities to complete your virtual order')
  await fill(`Total for ${nameOf(1001, 1)}`, '6')
  // A gateway's time-out leaves open whether the order was stored, so the next press of Save has
  // to find that out before it sends anything.
  server.practice.failNext('/webapi/api/cookie-shares/virtual', 504)
  await press('Save')
  await sees('may have been saved')
  await press('Save')
  await sees('Virtual Cookie Share: 4070001')
  await fill('Order notes', 'From the bake sale')
  await press('Save')
  await sees('Virtual order successfully updated.')
  // Opens the order by its address, so that the next update starts from what was read and not from
  // what was just saved.
  await state.go('orders-virtual', { orderId: 70001 })
  await press('Save')
  await sees('Virtual order successfully updated.')
  const girls = girlOf(1001).troop.girls.map(({ id }, place) => ({ id, quantity: place === 1 ? 6 : 0 }))
  const changed = { method: 'PUT', path: '/webapi/api/cookie-shares/virtual/70001', body: { notes: 'From the bake sale', girls } }
  expect(saves().slice(-3)).toMatchObject([{ method: 'POST', body: { troop_id: 1001, notes: '', girls } }, changed, changed])

  // The note is left unsaved on purpose: after the deletion the screen must leave without asking
  // about it.
  await fill('Order notes', 'Wrong troop')
  await press('Delete Order')
  await press('Delete Forever')
  await eventually(() => expect(state.name).toBe('orders'))
  expect(server.practice.council.orders.get(70001)).toBeUndefined()
})

// Each case replaces the order's rights by a single one, to show that the two buttons don't depend
// on each other.
test.each([
  ['saveable', 'Save'],
  ['deletable', 'Delete Order'],
])('a virtual share that is only %s offers only "%s"', async (right, button) => {
  const { id } = server.practice.council.orders.list().find(({ type }) => type === 'COOKIE_SHARE')!
  rewriteAnswers(`virtual/${id}`, text => JSON.stringify({ ...JSON.parse(text), actions: { [right]: true } }))
  await server.signInAs('troop')
  await openScreen(`/orders/virtual/${id}`)
  // The buttons are looked up anew at each try, since they appear only when the order has been
  // read.
  const buttons = () => [...document.querySelectorAll('.velActions button')].map(each => each.textContent.trim())
  await eventually(() => expect(buttons()).toEqual([button]))
})

test('a virtual share that a division made is only read, and leads to its divider', async () => {
  const order = server.practice.council.orders.list().find(({ type, divider }) => type === 'COOKIE_SHARE' && divider)!
  await server.signInAs('troop')
  await openScreen(`/orders/virtual/${order.id}`)
  await sees(`Virtual Cookie Share: ${order.number} | Tovrin Booth Divider`)
  await sees('Total 3')
  await seesNoMore('Save')
  await press('Tovrin Booth Divider')
  await sees('3 Girls')
  expect(state.params).toEqual({ troopId: '1001', reservationId: String(order.divider!.reservationId) })
})
