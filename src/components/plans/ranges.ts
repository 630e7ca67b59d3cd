import { toCents } from '@/services/tools/money'
import { enumHelper } from '@/services/vocabulary/enumHelper'

type Bound = number | null | undefined
export interface Range { low?: Bound, high?: Bound }

/** How finely a metric counts: packages in whole numbers, averages and percentages in hundredths. */
export interface Scale {
  decimals: number
  /** From one value to the next, in hundredths. */
  step: number
}

export const WHOLE: Scale = { decimals: 0, step: 100 }
export const HUNDREDTHS: Scale = { decimals: 2, step: 1 }
export const FIRST_LOW = 1

export const proceedScale = (basisId: unknown) =>
  (enumHelper.isProccedPlanRangeTypeDecimalBasis(basisId) ? HUNDREDTHS : WHOLE)
export const recognitionScale = (basisId: unknown) =>
  (enumHelper.isRecognitionPlanRangeTypeDecimalBasis(basisId) ? HUNDREDTHS : WHOLE)

// All sums are made in whole hundredths: 2.55 + 0.01 is not 2.56 in binary fractions.
const hundredths = toCents

/** The next value of the metric; a missing one counts as 0. */
export const addStep = (value: Bound, { step }: Scale) => (hundredths(value) + step) / 100

/** Where a range below the last one begins. While that has no maximum, its minimum stands in. */
export function lowAfterLast(ranges: Range[], scale: Scale) {
  const last = ranges.at(-1)
  return last ? addStep(last.high || last.low, scale) : FIRST_LOW
}

/** Where a range above all others begins, in whatever order they stand. */
export function lowAboveAll(ranges: Range[], scale: Scale) {
  const highest = Math.max(0, ...ranges.map(({ high }) => Number(high ?? 0)))
  return highest ? addStep(highest, scale) : FIRST_LOW
}

/** Begins exactly one step above the other's end. */
export const follows = (range: Range, before: Range, { step }: Scale) =>
  hundredths(range.low) - hundredths(before.high) === step

/** Begins above the other's end, by one step at most: the older screens take decimals for any metric. */
export function followsWithinStep(range: Range, before: Range, { step }: Scale) {
  const distance = hundredths(range.low) - hundredths(before.high)
  return distance > 0 && distance <= step
}

/** The ranges that leave a gap after the one listed before them, or overlap it. */
export const brokenRanges = <R extends Range>(ranges: R[], scale: Scale, fits = follows) =>
  ranges.filter((range, i) => i > 0 && !fits(range, ranges[i - 1]!, scale))

/** 1234.5 → "1,234.50", or "1,235" in whole numbers. */
export const showBound = (value: Bound, { decimals }: Scale) => (value == null
  ? ''
  : Number(value).toLocaleString('en-US', { minimumFractionDigits: decimals, maximumFractionDigits: decimals }))

export const byLow = (a: Range, b: Range) => Number(a.low ?? 0) - Number(b.low ?? 0)
