/*
 * Checks how dollar amounts, typed or computed, become whole cents and how cents are printed
 * again, with rounding, signs and unreadable text among the cases.
 */
import { expect, test } from 'vitest'
import { showCents, toCents } from './money'

test.each([
  [12.99, 1299],
  [1.005, 101],
  [0.1 + 0.2, 30],
  [3 * 4.35, 1305],
  [5e-7, 0],
  ['.5', 50],
  [' $ 1,234.56 ', 123456],
  ['-4.5', -450],
  ['', 0],
  ['free', 0],
  [null, 0],
])('%j dollars are %i cents', (dollars, cents) => {
  expect(toCents(dollars)).toBe(cents)
})

test('cents are shown as dollars', () => {
  expect([123456, 5, -450].map(showCents)).toEqual(['$1,234.56', '$0.05', '-$4.50'])
})
