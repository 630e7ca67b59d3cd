/*
 * Tests the limit and the slot texts as plain functions, then drives the whole screen against a
 * practice server. The screen tests sign in with a role, press buttons by their names and compare
 * what is read on the screen with the requests that were sent. Several change the practice data or
 * rewrite an answer first, and this must happen before the screen that reads it is opened.
 */
import { describe, expect, test } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { detailsPrintedBy } from '@practice/testing/outputs'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import type { PlannedOrderToPrint } from '../receipt/receipt'
import { testLimit } from './limit'
import { byMonth, lengthOf } from './slotTexts'

// Each row gives a total and a limit, and a part of the text expected. With 12 packages to a case,
// 3 cases and 2 packages against 30 exceed by 8. The row with exactly 10 of 10 shows that reaching
// the limit is no excess.
test.each([
  // role, its council, new order, unit, limit in packages, cases, packages, what the user reads
  ['Troop', 1, true, 'CASES_PACKAGES', 30, 3, 2, 'max number of Cases for this pick-up time. Your total cannot exceed 2.5 Cases.'],
  ['Service Unit', 1, false, 'PACKAGES', 10, 0, 11, 'cannot exceed 10 Packages.'],
  ['District', 1, true, 'PACKAGES', 0, 0, 1, 'cannot exceed 0 Packages.'],
  ['Troop', 1, true, 'PACKAGES', 10, 0, 10, undefined],
  ['Troop', 1, false, 'CASES', null, 999, 0, 'Save Changes'],
  ['Cupboard', 1, true, 'CASES_PACKAGES', 30, 3, 2, 'limit by 0/8 Cases/Packages.'],
  ['Council', 1, false, 'CASES', 24, 3, 0, 'limit by 1 Cases.'],
  ['Delivery Agent', 1, true, 'CASES', 30, 3, 0, 'limit by 0.5 Cases.'],
  ['Delivery Agent', 1, false, 'CASES', 30, 3, 0, 'Save Changes'],
  ['Admin', 0, false, 'PACKAGES', 1, 0, 2, 'Save Changes'],
  ['Admin', 1, false, 'PACKAGES', 1, 0, 2, 'limit by 1 Packages.'],
] as const)('%s of council %i (new: %s) in %s with a limit of %s', (role, council_id, isNew, unit, limit, cases, packages, words) => {
  const { refusal, question } = testLimit({ role: { role, council_id }, isNew, unit, limit, total: { cases, packages } })
  // A new order within its limit gives neither refusal nor question, so undefined is compared with
  // undefined.
  expect(refusal ?? question?.text ?? question?.title).toEqual(words && expect.stringContaining(words))
  // The word "cannot" stands in refusals and in none of the questions, so it tells which of the
  // two a row expects.
  expect(!!refusal).toBe(!!words?.includes('cannot'))
})

test('days stand by month, and slots tell their length', () => {
  // The second day of March comes after the one of April and still joins the first group, so days
  // need not arrive sorted by month.
  expect(byMonth(['2024-03-29', '2024-04-02', '2024-03-30']))
    .toEqual([{ month: 'March', days: ['2024-03-29', '2024-03-30'] }, { month: 'April', days: ['2024-04-02'] }])
  expect(['10:45', '11:30', '12:00'].map(end_time => lengthOf({ start_time: '10:00', end_time })))
    .toEqual(['45 Minutes', '1:30 Hour', '2 Hours'])
})

describe('the screen', () => {
  // A Monday; the cupboards' first day is the Wednesday after it.
  const server = usePractice({ now: new Date(2030, 0, 7, 12) })
  const changes = () => server.changes('/orders/')
  const stored = () => server.practice.council.orders.list().find(({ type }) => type === 'PLANNED')!

  // Expects the day step to be open. The Save at the end closes the time step and sends no order
  // yet, which is why tests can still count on an empty list of changes after it.
  async function chooseTime() {
    for (const name of ['Wed 09', 'Continue', '10:00 AM - 11:00 AM', 'Save']) await press(name)
  }

  test('a troop books within the limit, and its changes go without the party', async () => {
    await server.signInAs('troop')
    await openScreen('/orders/planned/')
    await sees('North Fork Library')
    await press('Continue')
    await chooseTime()
    await sees('ORDER LIMIT: 40 Cases')
    // One case more than the slot has left, so the save is refused and no request goes out.
    await fill('Trail Mints Cases', '41')
    await press('Save')
    await sees('Your total cannot exceed 40 Cases.')
    await fill('Trail Mints Cases', '40')
    await press('Save')
    await sees('Planned order 4070001 has been successfully saved.')
    // The same 40 cases once more: the limit now counts the order's own packages in, so only the
    // usual question comes up and no refusal.
    await press('Save')
    await sees('Save Changes')
    await press('Save')
    const body = {
      type: 'TROOP',
      appointment: { id: 502, date: '2030-01-09', start_time: '10:00', end_time: '11:00' },
      cookies: expect.any(Array),
    }
    // The first request carries the troop, the second the order's id and its empty notes instead.
    // Polling waits for the second one, which may still be on its way after the press.
    await expect.poll(() => changes().map(change => change.body)).toEqual([{ ...body, troop_id: 1001 }, { ...body, id: 70_001, notes: '' }])
  })

  test('what was counted is void for a cupboard with another unit, and is back with the former one', async () => {
    // The first and the third depot share a unit and the second differs, so one round shows both
    // the voiding and the return of a count.
    const places = ['CASES', 'PACKAGES', 'CASES'].map((planned_order_uom, i) => ({ id: 501 + i, name: `Depot ${i}`, planned_order_uom }))
    // The list of places asks with troop_id alone; days and times put cupboard_id first, so their
    // answers stay untouched.
    rewriteAnswers('cupboards?troop_id', () => JSON.stringify(places))
    await server.signInAs('troop')
    await openScreen('/orders/planned/')
    await sees('Depot 0')
    const counts: string[] = []
    for (const depot of ['Depot 0', 'Depot 1', 'Depot 2']) {
      // In the first round the place step is open already; later it has to be opened again.
      if (counts.length) await press('Edit place')
      for (const name of [depot, 'Continue']) await press(name)
      await chooseTime()
      const count = await eventually(() => document.querySelector<HTMLInputElement>('.velCookieCard input')!)
      counts.push(count.value)
      // Only the first depot gets a count, so the 3 read at the last one can come only from what
      // was kept for CASES.
      if (depot === 'Depot 0') await fill('Trail Mints Cases', '3')
    }
    expect(counts).toEqual(['0', '0', '3'])
  })

  test('an owing troop is blocked where the council says so; nothing of it is left for a cupboard', async () => {
    const { council } = server.practice
    // The value that makes the controller block an owing troop rather than ask.
    council.preferences.fund_owing_display_warning = 2
    council.troops.get(1001)!.stock[1] = 700
    await server.signInAs('council')
    await openScreen('/orders/planned/')
    for (const name of ['Troop 40001', 'Apply']) await press(name)
    await sees('Please contact your Council Product Sale Team')
    // Picking a cupboard after the blocked troop must clear the reason and let the steps begin.
    for (const name of ['Open the lists', 'North Fork Library', 'Apply']) await press(name)
    // Cupboard 501 is the master that hands over, so its street is shown although 503 receives the
    // cookies.
    await sees(council.cupboards.get(501)!.address.street)
    await chooseTime()
    await press('One more Trail Mints')
    await press('Save')
    await sees('successfully saved.')
    // The two ids differ on purpose: cupboard_id is the receiver, the appointment's id the place
    // of handover.
    expect(changes()[0]!.body).toMatchObject({ type: 'CUPBOARD', cupboard_id: 503, appointment: { id: 501 } })
  })

  test('where the council only warns, an owing troop is asked before its order goes, with its notes', async () => {
    server.practice.council.troops.get(1001)!.owing = true
    await server.signInAs('troop')
    await openScreen('/orders/planned/')
    await sees('North Fork Library')
    await press('Continue')
    await chooseTime()
    await press('One more Trail Mints')
    await fill('Order Notes', 'Side door')
    await press('Save')
    await sees('will increase the receiving Troop\'s financial responsibility')
    // The question is open and nothing has been sent: the request waits for the Yes.
    expect(changes()).toEqual([])
    await press('Yes')
    await sees('successfully saved.')
    expect(changes()).toMatchObject([{ body: { notes: 'Side door' } }])
  })

  // A single right leaves one kind of party to pick. The lookahead in the second pattern rejects a
  // text that goes on with "or" and so offers both.
  test.each([
    [{ create_troop_order: true }, /Select a Troop/],
    [{ create_cupboard_order: true }, /Select a Cupboard(?! or)/],
    [{}, /You currently do not have permissions/],
  ])('who may %j reads %s', async (rights, words) => {
    await server.signInAs('council')
    // With status 200 this is no failure but a way to answer the next question for rights with the
    // row's own.
    server.practice.failNext('/webapi/api/orders/planned/permission', 200, rights)
    await openScreen('/orders/planned/')
    await sees(words)
  })

  test('nothing is sent while a step is open again, and a failed approval leaves the buttons', async () => {
    await server.signInAs('cupboard')
    await openScreen(`/orders/planned/${stored().id}`)
    await sees(/ORDER LIMIT: \d+ Cases/)
    // An open step without a time leaves the handover incomplete, even though the stored order had
    // one.
    await press('Edit date')
    await press('Save')
    await sees('Please Select a Time')
    expect(changes()).toEqual([])

    // The next approval fails: its dialog must close, while the error and the buttons stay on the
    // screen.
    server.practice.failNext('/webapi/api/orders/planned/status')
    await press('Approve')
    await sees('Please ensure all changes')
    await press('Approve')
    await seesNoMore('Please ensure all changes')
    await sees(/An error has occurred.*Save Approve.*Print Receipt/)

    // The warning is read when the order is loaded, so the screen must be reloaded before the
    // other question can appear.
    Object.assign(stored().to!, { owing: true })
    await state.reload()
    await press('Approve')
    await sees('increase the receiving Troop\'s financial responsibility')
  })

  test('the receipt tells what is stored, not what was typed since', async () => {
    // Taken before anything is typed, so that the receipt can be compared with the stored values.
    const { id, packages, notes } = stored()
    await server.signInAs('cupboard')
    await openScreen(`/orders/planned/${id}`)
    await fill('Trail Mints Cases', '9')
    await fill('Order Notes', 'Side door')
    const { cookies, orderNotes } = await detailsPrintedBy<PlannedOrderToPrint>('Print Receipt')
    expect(cookies.find(line => Number(line.id) === 1)!.quantity).toBe(packages[1])
    // Empty notes are printed as "None".
    expect(orderNotes).toBe(notes || 'None')
  })

  test('a stored one is deleted after a question, and the list of orders follows', async () => {
    // Both are read up front, because they are still needed once the order is deleted.
    const { id, number } = stored()
    await server.signInAs('cupboard')
    await openScreen(`/orders/planned/${id}`)
    await press('Delete Order')
    await sees(`Are you sure you want to delete order ${number}?`)
    await press('Delete')
    await sees('Order Deleted Successfully')
    await sees('Apply Search Parameters')
    expect(changes()).toMatchObject([{ method: 'DELETE', path: `/webapi/api/orders/planned/${id}` }])
  })

  test('of two slots with one start, one is marked', async () => {
    // Equal starts and different ends: a comparison by start alone would mark both tiles.
    const times = ['11:00', '12:00'].map(end_time => ({ start_time: '10:00', end_time }))
    rewriteAnswers('date=', () => JSON.stringify({ times }))
    await server.signInAs('troop')
    await openScreen('/orders/planned/')
    await sees('North Fork Library')
    for (const name of ['Continue', 'Wed 09', 'Continue', '10:00 AM - 12:00 PM']) await press(name)
    expect([...document.querySelectorAll('.choiceTiles [aria-pressed=true]')].map(tile => tile.textContent.trim()))
      .toEqual(['10:00 AM - 12:00 PM'])
  })

  test('an approved one opens as its transfer', async () => {
    const { id } = server.practice.council.orders.list().find(({ status }) => status === 'APPROVED')!
    await server.signInAs('troop')
    await openScreen(`/orders/planned/${id}`)
    // These words belong to the receiving screen, so seeing them proves that the planned one has
    // passed the order on.
    await sees('| Approved Planned Order')
  })
})
