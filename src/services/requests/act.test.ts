import { beforeEach, expect, test, vi } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import { messages, toastAbort } from '@/platform/messages'
import { act, waitFor } from './act'
import { baseRequester } from './baseRequester'

const url = '/webapi/api/me/roles'
const server = usePractice()
const stillWaiting = 'Still waiting for your last change...'
const save = () => baseRequester.invoke({ method: 'POST', url, data: {} })

beforeEach(toastAbort)

test('an action shows that it runs, can\'t be started twice, and says when it is done', async () => {
  let finish!: (id: number) => void
  const work = vi.fn(() => new Promise<number>((resolve) => { finish = resolve }))
  const first = act(work, { done: 'Saved.' })
  expect([messages.waitingFor, await act(work), messages.waitingFor]).toEqual(['', undefined, stillWaiting])
  finish(7)
  expect(await first).toEqual({ answer: 7, isLeft: false })
  expect(work).toHaveBeenCalledOnce()
  expect(messages).toMatchObject({ waitingFor: undefined, visible: true, text: 'Saved.', type: 'success' })
})

/** An action whose wait has given up. */
function overdue(options = {}) {
  vi.useFakeTimers()
  let finish!: () => void
  const result = act(() => new Promise<void>((resolve) => { finish = resolve }), options)
  vi.advanceTimersByTime(30_000)
  vi.useRealTimers()
  expect(messages).toMatchObject({ waitingFor: undefined, text: 'Connection timed out. Please try again.' })
  return { result, finish }
}

test('after a time-out a press sends nothing and says so, until the answer ends the wait', async () => {
  const { result, finish } = overdue({ done: 'Saved.' })
  const again = vi.fn(save)
  expect([await act(again), messages.waitingFor]).toEqual([undefined, stillWaiting])
  finish()
  expect(await result).toBeDefined()
  expect(again).not.toHaveBeenCalled()
  expect(messages).toMatchObject({ waitingFor: undefined, visible: true, text: 'Saved.' })
})

test('an unanswered change keeps back no read and no other row, and its late answer is told', async () => {
  const { result, finish } = overdue({ row: 1 })
  expect(await waitFor(async () => 'read')).toMatchObject({ answer: 'read' })
  expect(await act(async () => 'changed', { row: 2 })).toMatchObject({ answer: 'changed' })
  expect(await act(async () => 'twice', { row: 1 })).toBeUndefined()
  finish()
  await result
  await expect.poll(() => messages.text).toBe('Your last change has reached the server.')
})

test('a read with a row isn\'t begun twice at once, and holds nothing else back', async () => {
  const finish: (() => void)[] = []
  const work = vi.fn(() => new Promise<void>((resolve) => { finish.push(resolve) }))
  const first = waitFor(work, { row: 'receipt' })
  expect(await waitFor(work, { row: 'receipt' })).toBeUndefined()
  const others = [waitFor(work), act(work)]
  expect(work).toHaveBeenCalledTimes(3)
  finish.forEach(end => end())
  expect(await Promise.all([first, ...others])).toMatchObject([{}, {}, {}])
})

test('a late answer belongs to what was open when it was asked for, and names it', async () => {
  let shown = 'Miller\'s Market'
  const open = () => shown
  const { result, finish } = overdue({ open, about: shown, done: 'Saved.' })
  let answer!: (text: string) => void
  const older = waitFor(() => new Promise<string>((resolve) => { answer = resolve }), { open })
  const newest = waitFor(async () => 'newest', { open })
  expect(await newest).toMatchObject({ answer: 'newest' })
  answer('older')
  expect(await older).toBeUndefined()

  const tooLate = waitFor(async () => 'read', { open })
  shown = 'Big Sky Hardware'
  expect(await tooLate).toBeUndefined()
  finish()
  expect(await result).toMatchObject({ isLeft: true })
  expect(messages.text).toBe('Miller\'s Market: Saved.')
})

test('the very same change goes out once, also without `act`; a search goes out again', async () => {
  const search = () => baseRequester.invoke({ method: 'POST', url, data: {}, repeatable: true })
  await server.signInAs('troop')
  await Promise.allSettled([save(), save()])
  expect(server.changes()).toHaveLength(1)
  await Promise.allSettled([save(), search(), search()])
  expect(server.changes()).toHaveLength(4)
})

test.each([
  [0, false, 'may have been saved'],
  [504, false, 'may have been saved'],
  [504, true, 'Please try again'],
])('no answer (%i), repeatable %s: "%s"', async (status, repeatable, text) => {
  server.practice.failNext(url, status)
  await act(() => baseRequester.invoke({ method: 'POST', url, repeatable }))
  expect(messages.text).toContain(text)
})

test.each([
  ['the server\'s words', 400, { errors: [{ message: 'Too many.' }] }, 'Too many. '],
  ['the words of another refusal', 409, { errors: [{ message: 'Changed by Ada.' }] }, 'Changed by Ada.'],
  ['the general text', 500, null, 'An error has occurred. Please try again.'],
])('a failed action leaves one message: %s', async (_, status, body, text) => {
  server.practice.failNext(url, status, body)
  expect(await act(save, { done: 'Saved.' })).toBeUndefined()
  await new Promise(resolve => setTimeout(resolve))
  expect(messages).toMatchObject({ waitingFor: undefined, visible: true, text })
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
  expect(await act(async () => 1)).toMatchObject({ answer: 1 })
})
