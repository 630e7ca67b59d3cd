/*
 * Checks how ticked rows move within and between the two lists, and that moves last while a list
 * reads itself again, until `reload` drops them.
 */
import { expect, test } from 'vitest'
import { TwoLists } from './TwoLists'

/**
 * Lists must be loaded before a move, which does nothing until both are ready. Each request maps
 * the array anew, so an id pushed later arrives with the next read.
 */
async function listsOf(available: number[], selected: number[]) {
  const answer = (ids: number[]) => async () => ids.map(id => ({ id }))
  const lists = new TwoLists({ id: 'id', columns: [{ key: 'id' }], available: answer(available), selected: answer(selected) })
  await lists.reload()
  return lists
}

// Ticked blocks move one place each: 2 and 4 both pass a neighbour, while 1 and 2 at the start
// stay.
test.each([
  ['moveUp', [2, 4], [2, 1, 4, 3]],
  ['moveUp', [1, 2, 4], [1, 2, 4, 3]],
  ['moveUp', [3, 4], [1, 3, 4, 2]],
  ['moveDown', [1, 2], [3, 1, 2, 4]],
  ['moveDown', [3, 4], [1, 2, 3, 4]],
] as const)('%s with %j ticked gives %j', async (move, ticked, order) => {
  const lists = await listsOf([], [1, 2, 3, 4])
  for (const id of ticked) lists.selected.selection.set(String(id))
  lists[move]()
  expect(lists.ids).toEqual(order)
})

// As after a save that got no answer, when every shown list loads anew.
test.each([
  ['moveRight', 'available', '1', [[2], [3, 4, 1]]],
  ['moveLeft', 'selected', '3', [[1, 2, 3], [4]]],
  ['moveUp', 'selected', '4', [[1, 2], [4, 3]]],
] as const)('%s outlives each list being read again by itself', async (move, side, ticked, expected) => {
  const lists = await listsOf([1, 2], [3, 4])
  lists[side].selection.set(ticked)
  lists[move]()
  // Each grid is reloaded by itself here, because `lists.reload()` would forget the moves.
  await Promise.all([lists.available.reload(), lists.selected.reload()])
  expect([lists.available.rows.map(({ id }) => id), lists.ids]).toEqual(expected)
})

test('a moved row stands once, at the end of the other list, also when more has become available', async () => {
  const available = [1, 2]
  const lists = await listsOf(available, [3, 4])
  lists.available.selection.set('1')
  lists.moveRight()
  lists.selected.selection.set('3')
  lists.moveLeft()
  available.push(5)
  await lists.available.reload()
  expect(lists.ids).toEqual([4, 1])
  // The server still answers 1, 2 and 5. Row 1 is left out as moved, and 3 is put behind the
  // answer.
  expect(lists.available.rows.map(({ id }) => id)).toEqual([2, 5, 3])

  await lists.reload()
  expect([lists.available.rows.map(({ id }) => id), lists.ids]).toEqual([[1, 2, 5], [3, 4]])
})
