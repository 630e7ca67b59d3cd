/*
 * Checks that a 24-hour time and the user's twelve-hour choice turn into one another, around
 * midnight and noon too, and that an incomplete choice gives nothing.
 */
import { expect, test } from 'vitest'
import { fromClock, toClock } from './clock'

test.each([
  ['00:00', '12:00', 'AM'],
  ['09:15', '09:15', 'AM'],
  ['12:30', '12:30', 'PM'],
  ['13:30', '01:30', 'PM'],
] as const)('%s is %s %s, and back', (wire, time, period) => {
  expect(toClock(wire)).toEqual({ time, period })
  expect(fromClock({ time, period })).toBe(wire)
})

test('a bare hour is a whole one, and half a choice is none', () => {
  expect(fromClock({ time: '5', period: 'PM' })).toBe('17:00')
  expect(fromClock({ time: '05:00', period: null })).toBeUndefined()
})
