/*
 * Checks isAtLeast from both sides: the first list of roles must be turned down, the second let
 * through whole, with unranked names and a missing role among them.
 */
import { expect, test } from 'vitest'
import { isAtLeast } from './permissions'

test.each([
  ['TROOP', ['Girl'], ['Troop', 'Service Unit', 'District', 'Cupboard', 'Council', 'Admin']],
  ['SERVICE_UNIT', ['Girl', 'Troop'], ['Service Unit', 'Cupboard', 'Delivery Agent']],
  ['DISTRICT', ['Troop', 'Service Unit'], ['District', 'Cupboard', 'Sales Rep', undefined]],
] as const)('%s and above', (lowest, below, others) => {
  expect(below.filter(role => isAtLeast(role, lowest))).toEqual([])
  expect(others.filter(role => isAtLeast(role, lowest))).toEqual(others)
})
