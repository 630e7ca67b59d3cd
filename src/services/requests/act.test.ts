import { beforeEach, expect, test, vi } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import { messages, toastAbort } from '@/platform/messages'
import { act } from './act'
import { baseRequester } from './baseRequester'

const url = '/webapi/api/me/roles'
const server = usePractice()
const save = () => baseRequester.invoke({ method: 'POST', url, data: {} })

beforeEach(toastAbort)

test('an action shows that it runs, can\'t be started twice, and says when it is done', async () => {
  let finish!: (id: number) => void
  const work = vi.fn(() => new Promise<number>((resolve) => { finish = resolve }))
  const first = act(work, { done: 'Saved.' })
  expect([messages.waiting, await act(work)]).toEqual([true, undefined])
  finish(7)
  expect(await first).toEqual({ answer: 7 })
  expect(work).toHaveBeenCalledOnce()
  expect(messages).toMatchObject({ waiting: false, visible: true, text: 'Saved.', type: 'success' })
})

test('after a time-out the user can try again, and the late answer ends nothing', async () => {
  vi.useFakeTimers()
  let finish!: () => void
  const late = act(() => new Promise<void>((resolve) => { finish = resolve }))
  vi.advanceTimersByTime(30_000)
  expect(messages).toMatchObject({ waiting: false, text: 'Connection timed out. Please try again.' })
  let finishAgain!: () => void
  const again = act(() => new Promise<void>((resolve) => { finishAgain = resolve }))
  finish()
  await late
  expect(messages.waiting).toBe(true)
  finishAgain()
  expect(await again).toEqual({ answer: undefined })
  expect(messages.waiting).toBe(false)
  vi.useRealTimers()
})

test.each([
  ['the server\'s words', 400, { errors: [{ message: 'Too many.' }] }, 'Too many. '],
  ['the words of another refusal', 409, { errors: [{ message: 'Changed by Ada.' }] }, 'Changed by Ada.'],
  ['the general text', 0, null, 'An error has occurred. Please try again.'],
])('a failed action leaves one message: %s', async (_, status, body, text) => {
  server.practice.failNext(url, status, body)
  expect(await act(save, { done: 'Saved.' })).toBeUndefined()
  await new Promise(resolve => setTimeout(resolve))
  expect(messages).toMatchObject({ waiting: false, visible: true, text })
})

test('a screen with a place for failures keeps the strip out of it', async () => {
  server.practice.failNext(url, 500)
  const failed = vi.fn()
  await act(save, { failed })
  await new Promise(resolve => setTimeout(resolve))
  expect(failed).toHaveBeenCalledExactlyOnceWith('An error has occurred. Please try again.')
  expect(messages.visible).toBe(false)
})

test('a fault of the app is told like any other failure, and logged', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(await act(async () => { throw new TypeError('no such field') })).toBeUndefined()
  expect(messages).toMatchObject({ visible: true, text: 'An error has occurred. Please try again.' })
  expect(log).toHaveBeenCalledOnce()
  expect(await act(async () => 1)).toEqual({ answer: 1 })
})
