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
  expect(await afterAnswer([1, 2, 3])).toEqual([[1, 2], false])
  await afterAnswer([4, 5])
  units.choose([5])
  expect(await afterAnswer([1, 2, 3, 4, 5])).toEqual([[5], false])
})
