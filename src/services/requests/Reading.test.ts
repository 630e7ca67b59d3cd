/*
 * Drives `Reading` with requests that are refused, empty, hanging or overtaken, and looks at the
 * state a screen would show. Fake timers make the long wait pass at once.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { CONFIG } from '@/app/config'
import { generalError } from '@/platform/firstStrings'
import { timedOut } from '@/platform/messages'
import { FailedAnswer } from './http'
import { Reading } from './Reading'

const refuse = (data: unknown) => Promise.reject(new FailedAnswer({ method: 'GET', url: '/troops' }, 400, data))

test.each([
  ['The sale has ended.', () => refuse({ errors: [{ message: 'The sale has ended.' }] })],
  [generalError, () => refuse(null)],
  [generalError, async () => null],
])('a failed read says "%s" until it is tried again', async (words, request) => {
  const reading = new Reading()
  await reading.read(request(), () => {})
  expect([reading.failure, reading.isRead]).toEqual([words, false])
  // `run` sets its state before it first waits, so the old failure is gone while the new request
  // is still out.
  const again = reading.run(async () => {})
  expect([reading.failure, reading.loading]).toEqual(['', true])
  await again
  expect(reading.isRead).toBe(true)
})

test('a read that hangs can be tried again, and its late answer still counts', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const reading = new Reading()
  let answerNow!: (answer: string) => void
  const read = reading.run(() => new Promise<string>((resolve) => { answerNow = resolve }))
  vi.advanceTimersByTime(CONFIG.long_timeout)
  expect([reading.failure, reading.loading]).toEqual([timedOut, false])
  // Giving up has not raised the ticket, so this answer is still the newest and is taken.
  answerNow('late')
  expect([await read, reading.failed, reading.isRead]).toEqual(['late', false, true])

  void reading.run(() => new Promise(() => {}))
  vi.advanceTimersByTime(CONFIG.long_timeout)
  // The timeout leaves `isRead` alone, so what the late answer brought still counts.
  expect([reading.failure, reading.loading, reading.isRead]).toEqual([timedOut, false, true])
})

test('what a newer read has overtaken neither fails nor answers', async () => {
  const reading = new Reading()
  const miss = vi.fn()
  // All three start in one go and take the tickets 1, 2 and 3. Only 3 is still the newest when the
  // answers come, so the refused read gives false without a call of `miss`.
  const results = await Promise.all([
    reading.read(refuse(null), () => {}, miss),
    reading.run(async () => 'older'),
    reading.run(async () => 'newest'),
  ])
  expect([results, reading.failed]).toEqual([[false, undefined, 'newest'], false])
  expect(miss).not.toHaveBeenCalled()
})
