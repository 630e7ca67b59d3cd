import { beforeEach, expect, test, vi } from 'vitest'
import { spinnerService } from '@/services/tools/spinnerService'
import { loading, messages, toast, toastAbort, toastIfNotAlready, type MessageType } from './messages'

const general = 'An error has occurred. Please try again.'

beforeEach(() => {
  vi.useFakeTimers()
  toastAbort()
  loading(false)
  return () => vi.useRealTimers()
})

test('a message stays for its own time, whatever came before it', () => {
  toast('Saved.', 'success')
  vi.advanceTimersByTime(2000)
  toast(null)
  expect(messages).toMatchObject({ text: general, type: 'error', visible: true })
  vi.advanceTimersByTime(2400)
  expect(messages.visible).toBe(true)
  vi.advanceTimersByTime(100)
  expect(messages.visible).toBe(false)
})

test('a screen\'s own text gives way to a specific message, not to the general one', () => {
  toast('Too many cookies.', 'info' as MessageType)
  toastIfNotAlready('Not saved.')
  expect(messages).toMatchObject({ text: 'Too many cookies.', type: 'error' })
  toast()
  toastIfNotAlready('Not saved.')
  expect(messages.text).toBe('Not saved.')
})

test('waiting gives up once, counted from the last call', () => {
  loading(true)
  vi.advanceTimersByTime(20_000)
  loading(true)
  vi.advanceTimersByTime(29_999)
  expect(messages).toMatchObject({ waiting: true, visible: false })
  vi.advanceTimersByTime(1)
  expect(messages).toMatchObject({ waiting: false, text: 'Connection timed out. Please try again.', visible: true })

  toastAbort()
  loading(true)
  loading(false)
  vi.advanceTimersByTime(60_000)
  expect(messages.visible).toBe(false)
})

test('an announced wait ends with the last of its callers', () => {
  spinnerService.hide()
  spinnerService.show('Please wait...')
  spinnerService.show('Please wait while the orders are being reviewed...')
  spinnerService.hide()
  expect(messages).toMatchObject({ waiting: true, waitingFor: 'Please wait while the orders are being reviewed...' })
  loading(true)
  spinnerService.hide()
  expect(messages).toMatchObject({ waiting: true, waitingFor: undefined })
  loading(false)
  expect(messages.waiting).toBe(false)
})

test('a wait that never ends doesn\'t keep the overlay over later ones', () => {
  loading(true)
  spinnerService.show('Please wait...')
  vi.advanceTimersByTime(30_000)
  spinnerService.show('Loading...')
  spinnerService.hide()
  expect(messages.waiting).toBe(false)
})
