/*
 * Checks how a list keeps, loses and names its choice when its entries change. The tests share a
 * cascade of two lists whose lower requests stay open until a test answers them.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { ChoiceList } from './ChoiceList'

const entries = (...values: number[]) => values.map(value => ({ value, text: String(value) }))

/** Units below districts; the test answers their requests itself. */
function cascade() {
  const answers: ((values?: number[]) => void)[] = []
  // Each load adds one function, so answers[0] belongs to the oldest request. Called with values
  // it resolves; without, it rejects.
  const units = new ChoiceList(() => new Promise((resolve, reject) => {
    answers.push(values => (values ? resolve(entries(...values)) : reject(new Error('No answer'))))
  }))
  units.offer(entries(1, 2, 3))
  units.choose([1, 2])
  return { answers, units, districts: new ChoiceList(async () => [], { below: [units] }) }
}

test('only the newest answer fills the list below', async () => {
  const { answers, units, districts } = cascade()
  districts.choose([11])
  districts.choose([12])
  // The second request is answered first, so the late [1, 2] must not replace [3].
  answers[1]!([3])
  answers[0]!([1, 2])
  await flushPromises()
  expect([units.entries, districts.busy]).toEqual([entries(3), false])
})

test('what isn\'t offered any more is named until it is chosen again, and a list that could not be read takes nothing away', async () => {
  const { answers, units, districts } = cascade()
  const afterAnswer = async (answer?: number[]) => {
    districts.choose([])
    answers.at(-1)!(answer)
    await flushPromises()
    return [units.chosen, units.lost.map(({ value }) => value), units.lacksChoice]
  }
  expect(await afterAnswer()).toEqual([[], [], true])
  // A look into it.
  units.choose([])
  expect(await afterAnswer([1, 2, 3])).toEqual([[1, 2], [], false])
  expect(await afterAnswer([2, 3])).toEqual([[2], [1], true])
  // Offering 1 again doesn't choose it again: it stays lost until the user's own choice below.
  expect(await afterAnswer([1, 2, 3])).toEqual([[2], [1], true])
  units.choose([1])
  expect(await afterAnswer([1, 2, 3])).toEqual([[1], [], false])
})

test('what was ticked in an open box while its entries went is named too', async () => {
  const { units } = cascade()
  // The choice made in cascade() has noted 1, 2 and 3 as known, so 3 can still be named.
  units.offer(entries(4))
  units.choose([3, 4])
  expect([units.chosen, units.lost]).toEqual([[4], entries(3)])
})
