/*
 * Checks which recognition items can be chosen or offer sizes, and the limits of the window and
 * padding helpers.
 */
import { expect, test } from 'vitest'
import { utilityHelper } from './utilityHelper'

/**
 * These numbers go straight to enumHelper, so they must agree with its order type codes.
 */
const early = 1, main = 2, troop = 3
const reward = { type_id: 1, reward: { sizes: [{}] } }
const patch = (kind: number) => ({ type_id: 2, patch: { type_id: kind } })

test.each([
  ['a reward that comes by itself', reward, main, false, false],
  ['a mandatory extra', { ...reward, mandatory: true }, troop, true, false],
  ['an extra reward', reward, main, true, true],
  ['an extra patch that is tracked by hand', patch(1), early, true, true],
  ['an extra patch that counts itself', patch(2), early, true, false],
  ['the same in a troop order', patch(2), troop, true, true],
  ['an achievement bar', { type_id: 3 }, early, true, false],
])('whether %s can be chosen', (_, item, orderType, isExtra, expected) => {
  expect(utilityHelper.isOrderItemSelectable(item, orderType, isExtra)).toBe(expected)
})

test('only a reward with sizes offers sizes', () => {
  // The last item has a reward with sizes, but its final `type_id: 2` overrides the reward's 1:
  // the type decides, not the presence of sizes alone.
  const items = [reward, { type_id: 1, reward: { sizes: [] } }, { type_id: 1 }, { ...patch(1), ...reward, type_id: 2 }]
  expect(items.map(utilityHelper.isOrderItemShowSize)).toEqual([true, false, false, false])
})

test('window widths and zeros', () => {
  expect([767, 768].map(width => utilityHelper.isMobileWindow(width))).toEqual([true, false])
  expect([7, 1234, 0, undefined].map(number => utilityHelper.addLeadingZeroes(number, 3))).toEqual(['007', '1234', '000', '000'])
})
