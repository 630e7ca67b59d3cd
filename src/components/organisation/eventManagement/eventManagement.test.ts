import { expect, test } from 'vitest'
import { bodyOf, entryOf, lockOf } from './eventRules'
import type { EventRecord } from './eventService'

const stored: EventRecord = { ID: 7, text: 'Rally', startDate: '2027-03-12T00:00:00', endDate: '2027-03-14T23:59:59.999', ownerId: 1 }

test('an event ends with its last day, however often it is saved', () => {
  const once = bodyOf(entryOf(stored), stored)
  const saved = { ...stored, ...once }
  expect(once).toEqual({
    ID: 7, text: 'Rally', description: '', startDate: new Date(2027, 2, 12).getTime(), endDate: new Date(2027, 2, 15).getTime() - 1,
  })
  expect(bodyOf(entryOf(saved), saved)).toEqual(once)
})

test.each([
  [{ is_automated: true, can_edit: true }, 'Unable to edit automated calendar events.'],
  [{ can_edit: false }, 'Only Council users and Admins can edit calendar events.'],
  [{}, undefined],
])('an event with %o', (flags, lock) => {
  expect(lockOf({ ...stored, ...flags })).toBe(lock)
})
