import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { ChoiceList } from './ChoiceList'

const entries = (...values: number[]) => values.map(value => ({ value, text: String(value) }))

/** Units below districts; the test answers their requests itself. */
function cascade(keeps: boolean) {
  const answers: ((values?: number[]) => void)[] = []
  const units = new ChoiceList(() => new Promise((resolve, reject) => {
    answers.push(values => (values ? resolve(entries(...values)) : reject(new Error('No answer'))))
  }), { keeps })
  units.offer(entries(1, 2), [1, 2])
  return { answers, units, districts: new ChoiceList(async () => [], { below: [units] }) }
}

test('a change empties the list below at once, and only the newest answer fills it', async () => {
  const { answers, units, districts } = cascade(false)
  districts.choose([11])
  expect([units.chosen, districts.busy]).toEqual([[], true])
  districts.choose([12])
  answers[1]!([3])
  answers[0]!([1, 2])
  await flushPromises()
  expect([units.entries, districts.busy]).toEqual([entries(3), false])
})

test.each([[[2, 3], [2], 'loaded'], [undefined, [], 'failed']])('a keeping list that gets %j holds %j', async (answer, chosen, step) => {
  const { answers, units, districts } = cascade(true)
  districts.choose([11])
  answers[0]!(answer)
  await flushPromises()
  expect([units.chosen, units.step]).toEqual([chosen, step])
})
