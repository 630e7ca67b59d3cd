import { expect, test } from 'vitest'
import { creationWindow, deadlineOf, firstStartAhead, type OrderDates } from './orderDates'

const [yesterday, today, tomorrow, later] = ['2026-03-04', '2026-03-05', '2026-03-06', '2026-04-01']
const troop = { role: 'Troop' }
const closed = { isOpen: false }
const open = { isOpen: true }

test.each<[string, OrderDates, object, { role?: string, council_id?: number }?, boolean?]>([
  ['no dates', {}, open],
  ['the start day and the due day', { mainOrderCreationStartDate: `${today}T18:00:00`, troopMainOrderDueDate: today }, open],
  ['the day after', { troopMainOrderDueDate: yesterday }, { ...closed, mainEnded: yesterday }],
  ['one start ahead, the other missing', { mainOrderCreationStartDate: later }, { ...closed, mainStarts: later }],
  [
    'both starts ahead',
    { earlyOrderCreationStartDate: tomorrow, mainOrderCreationStartDate: later },
    { ...closed, mainStarts: later, earlyStarts: tomorrow },
  ],
  ['only the early window', { earlyOrderCreationStartDate: today, mainOrderCreationStartDate: later }, { ...open, mainStarts: later }],
  ['an early window that isn\'t allowed', { earlyOrderCreationStartDate: today }, closed, troop, false],
  ['due dates of other levels only', { councilMainOrderDueDate: later }, closed],
  ['a council\'s administrator', { councilMainOrderDueDate: later }, open, { role: 'Admin', council_id: 4 }],
  ['the system\'s administrator', { councilMainOrderDueDate: later }, closed, { role: 'Admin', council_id: 0 }],
])('creating an order with %s', (_case, dates, outcome, role = troop, allowsEarly = true) => {
  expect(creationWindow(dates, allowsEarly, role, today)).toEqual(outcome)
})

test.each([
  ['Troop', 1, 'March 4, 2026 @ 11:59 PM'],
  ['troop', '3', 'April 1, 2026 @ 11:59 PM'],
  ['Service Unit', 2, 'March 6, 2026 @ 11:59 PM'],
  ['Service Unit', 1, ''],
  ['Admin', 2, ''],
])('the deadline of %s for type %s is "%s"', (role, type, deadline) => {
  const dates = {
    troopEarlyOrderDueDate: yesterday,
    troopMainOrderDueDate: later,
    serviceUnitMainOrderDueDate: tomorrow,
    councilMainOrderDueDate: later,
  }
  expect(deadlineOf(dates, { role, council_id: 4 }, type)).toBe(deadline)
})

test.each([
  [undefined, undefined, undefined],
  [later, tomorrow, tomorrow],
  [later, today, undefined],
  [undefined, later, later],
])('of the starts %s and %s, the one to wait for is %s', (early, main, start) => {
  expect(firstStartAhead({ earlyOrderCreationStartDate: early, mainOrderCreationStartDate: main }, today)).toBe(start)
})
