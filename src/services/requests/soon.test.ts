/*
 * Runs `soon` on fake timers to check both sides of its limit.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { soon } from './soon'

test('what a screen can do without holds it back for five seconds, and is taken when it comes', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  let answerNow = () => {}
  const taken = vi.fn()
  const shows = vi.fn()
  void soon(new Promise<void>((resolve) => { answerNow = resolve }).then(taken)).then(shows)
  await vi.advanceTimersByTimeAsync(4999)
  expect(shows).not.toHaveBeenCalled()
  // At 5000 ms the wait ends without an answer, so `shows` has run and `taken` has not.
  await vi.advanceTimersByTimeAsync(1)
  expect([shows.mock.calls.length, taken.mock.calls.length]).toEqual([1, 0])
  answerNow()
  // Advancing by zero lets the promise callbacks run.
  await vi.advanceTimersByTimeAsync(0)
  expect(taken).toHaveBeenCalled()
})
