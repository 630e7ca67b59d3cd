/*
 * Checks that days keep their date in time zones on both sides of UTC, whatever time or zone the
 * text carries.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { fromDay, showDay, toDay, today } from './days'

afterEach(() => {
  vi.unstubAllEnvs()
  vi.useRealTimers()
})

test.each([['America/Los_Angeles', 480], ['Pacific/Auckland', -780]])('a day is the same day in %s', (place, offset) => {
  vi.stubEnv('TZ', place)
  expect(fromDay('2026-02-06').getTimezoneOffset()).toBe(offset)
  expect(fromDay('2026-02-06T23:00:00Z').getDate()).toBe(6)
  expect(toDay(fromDay('2026-02-06'))).toBe('2026-02-06')
  expect(showDay('2026-02-06T00:00:00')).toBe('02/06/2026')
  // In Los Angeles this minute is already 7 February in UTC, so today() must use the local date.
  vi.useFakeTimers({ now: new Date(2026, 1, 6, 23, 59) })
  expect(today()).toBe('2026-02-06')
})

test('no day shows nothing', () => {
  expect([null, undefined, '', 'soon'].map(day => showDay(day))).toEqual(['', '', '', ''])
})
