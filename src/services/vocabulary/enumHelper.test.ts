/*
 * Checks the tests that enumHelper builds from its tables, each with values it must accept and
 * values it must refuse, then the role checks that need two values and the formatting of plan
 * figures.
 */
import { expect, test } from 'vitest'
import { enumHelper } from './enumHelper'

/**
 * Maps each member to its own name if it can be called with one value and answers a boolean,
 * otherwise to `never`, which drops out of the union. Raw codes and functions that require two
 * arguments therefore can't be named in the table below.
 */
type Predicate = {
  [Name in keyof typeof enumHelper]: (typeof enumHelper)[Name] extends (value: unknown) => boolean ? Name : never
}[keyof typeof enumHelper]

test.each<[Predicate, unknown[], unknown[]]>([
  ['isOrderPaymentMethodCreditCard', [3, '3', ' 3 ', '3.0'], ['', ' ', null, undefined, true, 'card', 2]],
  ['isAdminCouncil', [0, '0'], ['', ' ', null, undefined, false, 12]],
  ['isProccedPlanWithRecognitionPlan', [2, 3, undefined, ''], [1, '1']],
  ['isProccedPlanRangeTypeDecimalBasis', [2, 3, '4'], [1, 5]],
  ['isRecognitionPlanRangeTypeDecimalBasis', [2, '3'], [1, 4]],
  ['isProccedPlanLevelType', [5], [4]],
  ['isRecognitionPlanBasisLevelType', [4], [5]],
  ['isUserRoleServiceUnit', ['Service Unit', 'SERVICE UNIT'], ['SERVICE_UNIT', 'Service Unit ', undefined]],
  ['isRecognitionOrderSubmitted', ['t', 'S', 'D', 'C'], ['COMPLETE', '', 'TS']],
  ['isGirlOrderStatusOrdered', ['ORDERED', 'PENDING'], ['ordered', 'CONFIRMED', undefined]],
  ['isGirlOrderStatusCancelled', ['CANCELLED', 'REFUNDED'], ['CONFIRMED', 'DELIVERED']],
  ['isGirlOrderTypeDelivery', ['DELIVERY', 'DELIVERYES', 'GIRLDELIVERY'], ['DIRECTSHIP', undefined]],
  ['isGirlOrderTypeDirectShip', ['DIRECTSHIP', 'BISCDIRECT', 'BISCDIRECTES'], ['DELIVERYES', undefined]],
])('%s', (name, yes, no) => {
  // Comparing the wrongly judged values with an empty list makes a failure show which ones they
  // were.
  expect(yes.filter(value => !enumHelper[name](value))).toEqual([])
  expect(no.filter(value => enumHelper[name](value))).toEqual([])
})

test('an administrator of any council but the first is council staff', () => {
  const who = (councilId: unknown, role: string) =>
    [enumHelper.isAdminUser(councilId, role), enumHelper.isCouncilUser(councilId, role)]
  expect(who('0', 'admin')).toEqual([true, false])
  expect(who(12, 'Admin')).toEqual([false, true])
  expect(who(0, 'Council')).toEqual([false, true])
  expect(who(12, 'Troop')).toEqual([false, false])
})

test('plan figures have decimals unless packages are counted', () => {
  const figures = [[1234.4, '1'], [1234.4, 2], ['1234.4', undefined], [undefined, 1], ['', 2]] as const
  // The undefined and empty figures give an empty text, not "0" or "NaN".
  expect(figures.map(([number, basis]) => enumHelper.formatNumberByRecognitionPlanBasisType(number, basis)))
    .toEqual(['1,234', '1,234.40', '1,234.40', '', ''])
  // Basis 4 is not the packages total, so two decimals stay even when rounding carries into the
  // whole number.
  expect(enumHelper.formatNumberByProceedPlanBasisType(99.995, 4)).toBe('100.00')
})
