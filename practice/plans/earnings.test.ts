/*
 * Checks what troops keep and what girls earn against the plans that a new council starts with.
 * The council is shared and only read, so the tests can run in any order.
 */
import { expect, test } from 'vitest'
import { createCouncil } from '../council/createCouncil'
import { earnedExtras, earnedRows, proceedsKept } from './earnings'
import { plansOf } from './troopPlans'

const council = createCouncil()
const { main } = plansOf(council, { id: 1001 })

// An average of 149.9 is still in the first range, and 150 begins the second. With nobody selling
// the average is 0, below every range, and the first rate holds.
test.each([
  [61, { packages: 1499, girlsSelling: 10 }, 1499 * 80],
  [61, { packages: 1500, girlsSelling: 10 }, 1500 * 90],
  [61, { packages: 5, girlsSelling: 0 }, 5 * 80],
  [63, { packages: 100, level: 4 }, 100 * 85],
  [65, { packages: 100, percentCollected: 90 }, 100 * 90],
])('under plan %i, %o keep %i cents', (id, figures, cents) => {
  expect(proceedsKept(council.proceedPlans.get(id), figures)).toBe(cents)
})

test('a girl earns her own range, the cumulative items below it, and the extras that her sales reach', () => {
  expect(earnedRows(council, main!, { packages: 100 }).map(row => row.groups)).toEqual([[], [[501]], [], [[504], [505]]])
  expect(earnedExtras(council, main!, { packages: 100, virtualShares: 2, trackedShares: 3, online: 5 })).toEqual([513, 521, 522])
})
