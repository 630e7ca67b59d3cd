/*
 * Runs the message strip and the waits on a faked clock, so that the moment of each change can be
 * checked. The tests share the page's one `messages` object; each therefore begins by hiding the
 * strip and ending the waits left over.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { endWaits, messages, toast, toastAbort, toastIfNotAlready, wait, type MessageType } from './messages'

const general = 'An error has occurred. Please try again.'

beforeEach(() => {
  vi.useFakeTimers()
  toastAbort()
  endWaits()
  return () => vi.useRealTimers()
})

test('a message stays for its own time, whatever came before it', () => {
  toast('Saved.', 'success')
  vi.advanceTimersByTime(2000)
  // Null becomes the general text. The first timer, due in 500 ms, is cancelled here, and the
  // strip stays for 2400 + 100 = 2500 ms more.
  toast(null)
  expect(messages).toMatchObject({ text: general, type: 'error', visible: true })
  vi.advanceTimersByTime(2400)
  expect(messages.visible).toBe(true)
  vi.advanceTimersByTime(100)
  expect(messages.visible).toBe(false)
})

test('a screen\'s own text gives way to a specific message, not to the general one', () => {
  // No known type, so it is shown as an error.
  toast('Too many cookies.', 'info' as MessageType)
  toastIfNotAlready('Not saved.')
  expect(messages).toMatchObject({ text: 'Too many cookies.', type: 'error' })
  toast()
  toastIfNotAlready('Not saved.')
  expect(messages.text).toBe('Not saved.')
})

test('each wait gives up by itself, and says so; one that has ended doesn\'t', () => {
  const first = wait('', { duration: 30_000 })
  const second = wait('Please wait...', { duration: 150_000, lastWord: 'Nothing yet.' })
  expect(messages.waitingFor).toBe('Please wait...')
  // Only the first wait runs out; the second has 120 seconds left, and its words stay.
  vi.advanceTimersByTime(30_000)
  expect(first.isOver).toBe(true)
  expect(messages).toMatchObject({ waitingFor: 'Please wait...', text: 'Connection timed out. Please try again.', visible: true })

  toastAbort()
  second.end()
  vi.advanceTimersByTime(150_000)
  expect([messages.waitingFor, messages.visible]).toEqual([undefined, false])
})
