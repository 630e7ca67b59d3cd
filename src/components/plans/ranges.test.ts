/*
 * Checks the arithmetic of ranges in one table, where each line gives the ranges as text and what
 * the functions must make of them, for both the exact and the more lenient rule of succession.
 */
import { expect, test } from 'vitest'
import { brokenRanges, followsWithinStep, HUNDREDTHS, lowAboveAll, lowAfterLast, showBound, WHOLE } from './ranges'

const scales = { whole: WHOLE, hundredths: HUNDREDTHS }
/**
 * "11-" gives a maximum of null, and an empty text gives no ranges.
 */
const rangesOf = (text: string) => text.split(' ').filter(Boolean).map((range) => {
  const [low, high] = range.split('-')
  return { low: Number(low), high: high ? Number(high) : null }
})

// In "1-10 11-" the last range has no maximum, so its minimum leads to 12, while the highest
// maximum, 10, leads to 11. In "1-10 10.5-20" the distance is half a step, which only the older
// screens accept.
test.each([
  // scale, ranges, next after the last, next above all, broken, broken for the older screens
  ['whole', '', 1, 1, '', ''],
  ['whole', '1-100 101-200', 201, 201, '', ''],
  ['whole', '1-100 102-200', 201, 201, '102-200', '102-200'],
  ['whole', '1-99 100-150 150-200', 201, 201, '150-200', '150-200'],
  ['whole', '1-10 11-', 12, 11, '', ''],
  ['whole', '11-20 1-10', 11, 21, '1-10', '1-10'],
  ['whole', '1-10 10.5-20', 21, 21, '10.5-20', ''],
  ['hundredths', '1-2.55', 2.56, 2.56, '', ''],
  ['hundredths', '1-1.13 1.14-9.99 10-20.09', 20.1, 20.1, '', ''],
  ['hundredths', '1-5.99 6.01-10', 10.01, 10.01, '6.01-10', '6.01-10'],
] as const)('in %s steps, "%s"', (name, text, afterLast, aboveAll, broken, brokenForOlder) => {
  const [scale, ranges] = [scales[name], rangesOf(text)]
  expect([lowAfterLast(ranges, scale), lowAboveAll(ranges, scale)]).toEqual([afterLast, aboveAll])
  expect(brokenRanges(ranges, scale)).toEqual(rangesOf(broken))
  expect(brokenRanges(ranges, scale, followsWithinStep)).toEqual(rangesOf(brokenForOlder))
})

test('shows a bound in the decimals of its metric', () => {
  expect([showBound(1234, WHOLE), showBound(1.5, HUNDREDTHS), showBound(null, WHOLE)]).toEqual(['1,234', '1.50', ''])
})
