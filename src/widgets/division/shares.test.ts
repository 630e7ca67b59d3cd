/*
 * Checks the arithmetic of dividing a sale among girls, from the even start through the wire
 * format and back to the grid. Cells belong to columns by position, so the expected lists follow
 * the order that `sale` builds: two products, then the tracked donations if there are any.
 */
import { expect, test } from 'vitest'
import {
  distributedOf, evenShares, remainingOf, saleTotal, savedShares, soldProducts, toGirlRows, totalAcross, trackedColumn,
} from './shares'

/**
 * Product ids are strings, while `sale` gives one line a numeric id and the other a string, so
 * both forms have to find their product.
 */
const products = ['1', '2'].map(id => ({ id, name: id, shortName: id, unitCost: 5.1, quantity: 0 }))
const girls = (count: number) => Array.from({ length: count }, (_, i) => ({ id: i + 1, description: `Girl ${i + 1}` }))
/**
 * A tracked count of 0 still adds a column; only leaving it out adds none.
 */
const sale = (first: number, second: number, tracked?: number) => [
  ...soldProducts(products, [{ id: 1, quantity: first }, { id: '2', quantity: second }]),
  ...(tracked === undefined ? [] : [trackedColumn(tracked)]),
]

// 25 packages among 3 girls give 8 each and leave 1; 2 among 3 give none and leave 2, so the
// figure is 3. In the last case the one tracked donation left stays out of the figure, which is 0.
test.each([
  { columns: sale(25, 2), count: 3, share: [8, 0], left: [1, 2], figure: 3 },
  { columns: sale(7, 0), count: 1, share: [7, 0], left: [0, 0], figure: 0 },
  { columns: sale(119, 30), count: 30, share: [3, 1], left: [29, 0], figure: 29 },
  { columns: sale(4, 2, 5), count: 2, share: [2, 1, 2], left: [0, 0, 1], figure: 0 },
])('$count girls start with $share each, and no package is lost or made', ({ columns, count, share, left, figure }) => {
  const rows = evenShares(columns, girls(count))
  expect(rows.map(row => row.cells)).toEqual(rows.map(() => share))
  expect(remainingOf(columns, rows)).toEqual(left)
  expect(totalAcross(columns, left)).toBe(figure)

  // The first girl takes what is left over, so the whole sale is given: in the first case 8 + 1 =
  // 9 and 0 + 2 = 2.
  rows[0]!.cells = share.map((packages, place) => packages + left[place]!)
  // One girl more than the grid had: she has no saved share and must get no row. Cells of 0 aren't
  // sent, and have to come back as 0.
  const openedAgain = savedShares(columns, girls(count + 1), toGirlRows(columns, rows))
  expect(openedAgain).toEqual(rows)
  expect(distributedOf(columns, openedAgain)).toEqual(columns.map(column => column.quantity))
})

test('a row is sent without its empty cells, and with tracked donations only where they have a column', () => {
  const row = (...cells: (number | null)[]) => [{ id: 7, description: 'Ada', cells }]
  // The strict comparison also fails on a `tracked_cookie_share` key that is present but
  // undefined.
  expect(toGirlRows(sale(1, 1), row(null, 0))).toStrictEqual([{ id: 7, cookies: [] }])
  expect(toGirlRows(sale(1, 1, 0), row(0, 1, null)))
    .toStrictEqual([{ id: 7, cookies: [{ id: '2', quantity: 1 }], tracked_cookie_share: 0 }])
})

test('the packages of a girl who has left the troop are to be given again', () => {
  // Girl 9 isn't among the two listed, so her 3 packages count as left: 5 - 2 = 3.
  const saved = [{ id: 1, cookies: [{ id: 1, quantity: 2 }] }, { id: 9, cookies: [{ id: 1, quantity: 3 }] }]
  expect(remainingOf(sale(5, 0), savedShares(sale(5, 0), girls(2), saved))).toEqual([3, 0])
})

test('a sale is worth whole cents, without its tracked donations', () => {
  // 3 packages at 510 cents make 1530; the 4 tracked donations add neither packages nor cents.
  expect(saleTotal(sale(3, 0, 4))).toEqual({ packages: 3, cents: 1530 })
})
