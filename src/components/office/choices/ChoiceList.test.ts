import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { ChoiceList } from './ChoiceList'

const entries = (...values: number[]) => values.map(value => ({ value, text: String(value) }))

/** Units below districts; the test answers their requests itself. */
function cascade() {
  const answers: ((values?: number[]) => void)[] = []
  const units = new ChoiceList(() => new Promise((resolve, reject) => {
    answers.push(values => (values ? resolve(entries(...values)) : reject(new Error('No answer'))))
  }))
  units.offer(entries(1, 2, 3), [1, 2])
  return { answers, units, districts: new ChoiceList(async () => [], { below: [units] }) }
}

test('only the newest answer fills the list below', async () => {
  const { answers, units, districts } = cascade()
  districts.choose([11])
  districts.choose([12])
  answers[1]!([3])
  answers[0]!([1, 2])
  await flushPromises()
  expect([units.entries, districts.busy]).toEqual([entries(3), false])
})

test('what is chosen counts as far as it is offered, and is back when its entries are', async () => {
  const { answers, units, districts } = cascade()
  const afterAnswer = async (answer?: number[]) => {
    districts.choose([])
    answers.at(-1)!(answer)
    await flushPromises()
    return [units.chosen, units.hasLostAll]
  }
  expect(await afterAnswer([2, 3])).toEqual([[2], false])
  expect(await afterAnswer()).toEqual([[], true])
  expect(await afterAnswer([4, 5])).toEqual([[], true])
  units.choose([5])
  expect(await afterAnswer([1, 2, 3])).toEqual([[1, 2], false])
  units.choose([])
  expect(await afterAnswer([1, 2, 3, 4, 5])).toEqual([[5], false])
})

test('what finished work was for goes with the first choice among other entries, and what was added for the next work stays', async () => {
  const list = new ChoiceList(async () => [])
  const offered = { north: entries(1, 2, 3), south: entries(4, 5), east: entries(6), all: entries(1, 2, 3, 4, 5) }
  const at = (place: keyof typeof offered, values?: number[]) => {
    list.entries = offered[place]
    if (values) list.choose(values)
    return list.chosen
  }
  at('north', [1])
  list.use()
  expect([at('south', [4]), at('all')]).toEqual([[4], [4]])
  list.use()
  // One of the last work is for this one too.
  at('south', [4, 5])
  at('north', [2, 3])
  expect(at('all')).toEqual([4, 5, 2, 3])
  // A part of it first, with a look at the other.
  at('north')
  list.use()
  at('south', [4, 5])
  expect(at('all')).toEqual([4, 5, 2, 3])
  // What was refused changes nothing.
  at('east')
  list.use()()
  expect(at('all')).toEqual([2, 3, 4, 5])
})
