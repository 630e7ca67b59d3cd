/*
 * Checks on faked timers when debounced work runs, and how long an upload is followed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { debounce } from './debounce'
import { velUploadPolling } from './velUploadPolling'

const server = usePractice()

beforeEach(() => {
  // Only timeouts and intervals are faked. The returned function runs after each test and brings
  // the real ones back.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  return () => vi.useRealTimers()
})

test('work waits until its function is left alone', () => {
  const work = vi.fn()
  const run = debounce(work, 0)
  for (let i = 0; i < 3; i++) {
    run()
    vi.advanceTimersByTime(300)
  }
  // The calls came at 0, 300 and 600 ms, and the loop ended at 900. An interval of 0 means 1000,
  // so the work is due at 1600, and this step stops at 1599.
  vi.advanceTimersByTime(699)
  expect(work).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(work).toHaveBeenCalledOnce()
})

/** Starts an upload; the server is done with it at a status request, or never. */
async function upload(doneAt?: number) {
  const result = vi.fn()
  server.practice.failNext('/uploads', 200, { id: 'a/b' })
  velUploadPolling({ name: 'Booths' }, '/uploads', '/uploads/status/').then(() => result('done'), result)
  await eventually(() => expect(server.requests).toHaveLength(1))
  // 25 rounds of five seconds make 125 seconds, enough to pass the two-minute limit. The id "a/b"
  // must be escaped in the address, or the prepared answers wouldn't be met.
  for (let round = 1; round <= 25; round++) {
    server.practice.failNext('/uploads/status/a%2Fb', 200, { completed: round === doneAt })
    await vi.advanceTimersByTimeAsync(5000)
  }
  return { result: result.mock.calls, asked: server.requests.length - 1 }
}

test('an upload is followed until the server is done with it, for two minutes at most', async () => {
  expect(await upload(2)).toEqual({ result: [['done']], asked: 2 })
  expect(server.requests[0]).toMatchObject({ method: 'POST', query: { notify: 'true' }, body: { name: 'Booths' } })
  // `upload` waits for exactly one recorded request and counts from there, so the first upload's
  // requests have to go.
  server.requests.length = 0
  expect(await upload()).toEqual({ result: [[new Error('TIMEDOUT')]], asked: 23 })
})
