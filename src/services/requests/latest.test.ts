/*
 * Settles the requests by hand and out of order, to see which answers get through `latest`.
 */
import { expect, test } from 'vitest'
import { latest } from './latest'

test('only the newest answer arrives, and none once it was dropped', async () => {
  const answers: ((text: string) => void)[] = []
  const seen: string[] = []
  const search = latest((text: string) => new Promise<string>((resolve) => { answers.push(end => resolve(text + end)) }))
  const ask = (text: string) => void search(text).then(answer => seen.push(answer))

  ask('a')
  ask('ab')
  answers[1]!('!')
  answers[0]!('!')
  await expect.poll(() => seen).toEqual(['ab!'])

  ask('abc')
  search.cancel()
  answers[2]!('!')
  // A timer fires after the waiting promise callbacks, so an answer let through by mistake would
  // be in `seen` by now.
  await new Promise(resolve => setTimeout(resolve))
  expect(seen).toEqual(['ab!'])
})
