/*
 * Checks for whom each role may order, and how the damaged order screen saves, reopens and
 * unsubmits. Most screen tests look at changes(), the requests under /orders/ that change
 * something, because their number and sequence matter as much as their bodies. store() puts an
 * order on the server without the screen, so that a test can begin with one that exists.
 */
import { expect, test } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { asksAtUnload, fill, openScreen, press, sees } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import type { Id } from '@/services/vocabulary/id'
import { orderingParty } from '../orderingParty'

const server = usePractice()
const changes = () => server.changes('/orders/')

/** An order of the first product and of the donations, which the card doesn't list. */
async function store(action: 'SAVE' | 'SUBMIT') {
  // Product 9 gets a stock of two, as many as the order below reports.
  server.practice.council.troops.get(1001)!.stock[9] = 2
  const cookies = [{ id: 1, quantity: 3 }, { id: 9, quantity: 2 }]
  const body = JSON.stringify({ id: 1001, type: 'TROOP', notes: '', cookies, action })
  const answer = await fetch('/webapi/api/orders/damaged', { method: 'POST', body })
  // Forgets the request made here, so that changes()[0] is the first one that the screen itself
  // sends.
  server.requests.length = 0
  return (await answer.json() as { id: number }).id
}

/** Closing the page now would lose something. */

test.each([
  [{ role: 'Troop', troop_id: 7 }, { own: { id: 7, type: 'TROOP' } }],
  [{ role: 'Cupboard', cupboard_id: 8 }, { own: { id: 8, type: 'CUPBOARD' } }],
  [{ role: 'Delivery Agent', cupboard_id: 8 }, { own: { id: 8, type: 'CUPBOARD' } }],
  [{ role: 'Service Unit' }, { onlyTroops: true }],
  [{ role: 'District' }, { onlyTroops: true }],
  [{ role: 'Council' }, {}],
  [undefined, {}],
])('%o orders for %o', (role, party) => {
  expect(orderingParty(role)).toEqual(party)
})

test('a press while a save runs sends no second order, and what is typed meanwhile is still to be saved', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/damaged/')
  await press('One more Trail Mints')
  // Answers are held until answerNow() is called, which keeps the first save under way while the
  // test types and presses again.
  const answerNow = holdBack()
  await press('Save')
  await eventually(() => expect(changes()).toHaveLength(1))
  await fill('Order notes', 'Wet')
  await press('Save')
  await sees('Still waiting for your last change')
  // Still one: the second press was turned down, not queued for later.
  expect(changes()).toHaveLength(1)

  answerNow()
  await sees('What you have entered since is not saved yet.')
  expect(asksAtUnload()).toBe(true)
  await press('Save')
  await sees('successfully updated.')
  expect(asksAtUnload()).toBe(false)
  // The first answer brought the id 70001, so the later save changes that order instead of
  // creating another.
  expect(changes()).toMatchObject([
    { method: 'POST' },
    { method: 'PUT', path: '/webapi/api/orders/damaged/70001', body: { id: 1001, notes: 'Wet' } },
  ])
})

test('an order that is opened again keeps what its card doesn\'t list', async () => {
  await server.signInAs('troop')
  await openScreen(`/orders/damaged/${await store('SAVE')}`)
  await fill('Order notes', 'Wet')
  await press('Save')
  await sees('successfully updated.')
  const { cookies } = changes()[0]!.body as { cookies: { id: Id, quantity: number }[] }
  // Lines with quantity 0 are left aside. Product 1 comes back from the card with its id as text,
  // while product 9, which has no row there, returns just as it was stored.
  expect(cookies.filter(line => line.quantity)).toEqual([{ id: '1', quantity: 3 }, { id: 9, quantity: 2 }])
})

// Undefined lets the practice server answer by itself. A FAILED entry comes with status 200 yet
// counts as a refusal and shows its own words, and an empty list, which confirms nothing, gives
// the general error.
test.each([
  [undefined, 'Damaged order successfully Unsubmitted.'],
  [[{ status: 'FAILED', error_code: 'The sale has ended.' }], 'The sale has ended.'],
  [[], 'An error has occurred. Please try again.'],
])('unsubmitting, answered with %o, tells "%s"', async (answer, words) => {
  await server.signInAs('council')
  await openScreen(`/orders/damaged/${await store('SUBMIT')}`)
  await sees('This Order was Submitted on')
  if (answer) server.practice.failNext('/webapi/api/orders/status', 200, answer)
  await press('Unsubmit')
  await sees(words)
  // The order's id goes out as text in a list, though a single order is meant.
  expect(changes()[0]!.body).toEqual({ ids: ['70001'], status: 'UNSUBMIT' })
})
