/*
 * Checks how LevelBar matches goals and sales to levels, and which page it opens.
 */
import { expect, test } from 'vitest'
import type { GirlSales } from '@/widgets/dashboard/dashboardEntries'
import { LevelBar } from './LevelBar'

function barOf(ranges: [min: number, max: number][], sales?: GirlSales) {
  const bar = new LevelBar()
  bar.fit(false)
  bar.build({ type: 'RANGE', plan: ranges.map(([min, max], id) => ({ id, min, max })) }, sales)
  return bar
}
/**
 * The ranges share 100 and leave 200 to 249 uncovered, to test both overlap and gap.
 */
const ranges: [number, number][] = [[10, 100], [100, 199], [250, 299]]

// For a goal, the first range holding 100 wins; 5 falls to the first level and 500 to the last.
test.each([[5, 0], [100, 0], [150, 1], [220, undefined], [500, 2]])('a goal of %i stands for level %s', (goal, id) => {
  expect(barOf(ranges).levelFor(goal)?.id).toBe(id)
})

// Here 90 and 10 make 100, and the last range holding it wins. A level id of 0 counts as given.
test.each([
  [{}, undefined],
  [{ sales: { quantity: 90 }, booth: { cookie_share: 10 } }, 1],
  [{ sales: { quantity: 900 } }, 2],
  [{ sales: { quantity: 900 }, recognition_plan_level_id: 0 }, 0],
])('with %j she has reached level %s', (sales, id) => {
  const bar = barOf(ranges, sales)
  expect([bar.reached?.id, bar.viewed?.id]).toEqual([id, id ?? 0])
})

test('the bar opens at the level reached, and keeps its first entry in view on a narrower screen', () => {
  const bar = barOf(Array.from({ length: 20 }, (_, i) => [i * 10, i * 10 + 9]), { recognition_plan_level_id: 16 })
  // Entry 16 is on page 2 of eight, and on page 5 of three.
  expect(bar.currentPage.map(({ id }) => id)).toEqual([16, 17, 18, 19])
  bar.fit(true)
  expect(bar.currentPage.map(({ id }) => id)).toEqual([15, 16, 17])
})
