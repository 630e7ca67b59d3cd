/*
 * Drives the idle count and the sign-out with a fake clock and a time-out of one hour. The service
 * is one shared object, subscribed once to the server's answers, so beforeEach starts a fresh
 * count and the function it returns stops it again. The tests then move the clock, send requests
 * or change the route, and look at the notice, the current screen and the requests.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { createState, state } from '@/app/state'
import { messages, toastAbort } from '@/platform/messages'
import { sessionService } from './sessionService'
import { cancelSessionTimeOutNotifier, sessionTimeoutService, watchIdleTime } from './sessionTimeoutService'
import { signOut } from './signOut'

const hour = 3_600_000
const logoff = '/webapi/api/me/logoff'
const unconfirmed = 'Signing out could not be confirmed. Please connect, and keep this page open.'
const server = usePractice()
// Called once for the whole file, since each call adds another listener for visibilitychange to
// the document.
watchIdleTime()

beforeEach(async () => {
  const screen = async () => ({ default: {} })
  createState([{ name: 'app.test', routes: [
    { name: 'home', url: '/home', screen },
    { name: 'login', url: '/login', signedOut: true, screen },
    { name: 'shop', url: '/shop', signedOut: true, screen },
  ] }])
  // The count doesn't start on a route marked signedOut, so a signed-in screen must be open before
  // `invoke`.
  await state.go('home')
  await server.signInAs('troop')
  toastAbort()
  // Date is faked along with the timers, because the time left is worked out from the clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  sessionTimeoutService.invoke(hour)
  return () => {
    // Must come before the real timers return, as the pending timer belongs to the fake ones.
    cancelSessionTimeOutNotifier()
    vi.useRealTimers()
  }
})

const signedOut = () => server.requests.some(({ path }) => path === logoff)

test('who leaves the server unasked is warned and then signed out', async () => {
  // Leaves 3001 ms, one more than the notice needs. The next millisecond brings it up, and 3000
  // more use up the time.
  await vi.advanceTimersByTimeAsync(hour - 3001)
  expect(sessionTimeoutService.showTimeoutOverlay).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect([sessionTimeoutService.showTimeoutOverlay, signedOut()]).toEqual([true, false])
  await vi.advanceTimersByTimeAsync(3000)
  await eventually(() => expect(state.name).toBe('login'))
  expect([sessionTimeoutService.showTimeoutOverlay, signedOut()]).toEqual([false, true])

  // The single request is the sign-out itself: once on the login screen, nothing counts or asks
  // any more.
  await vi.advanceTimersByTimeAsync(2 * hour)
  expect(server.requests).toHaveLength(1)
})

test('every answer starts the count again, also while the notice shows', async () => {
  await vi.advanceTimersByTimeAsync(hour - 1000)
  await sessionService.renewSession()
  expect(sessionTimeoutService.showTimeoutOverlay).toBe(false)
  // Counted from the renewal, this again ends 1 ms before the notice. Had the count not restarted,
  // the user would be long signed out.
  await vi.advanceTimersByTimeAsync(hour - 3001)
  expect([sessionTimeoutService.showTimeoutOverlay, signedOut()]).toEqual([false, false])
})

test.each([[true, 1], [false, 0]])('a pulse (renewing: %s) keeps the session, with %i requests', async (renew, count) => {
  await vi.advanceTimersByTimeAsync(hour - 1000)
  await sessionTimeoutService.pulseServer(renew)
  await vi.advanceTimersByTimeAsync(hour - 3001)
  expect([sessionTimeoutService.showTimeoutOverlay, server.requests.length]).toEqual([false, count])
})

test('who works in another window of the browser is not idle here', async () => {
  await vi.advanceTimersByTimeAsync(hour - 5000)
  // Stands for an answer in another window, 5000 ms before the end here. Nothing notifies this
  // window; it finds the later time when its own timer fires. The end moves to 5000 ms before the
  // second hour is over, so the next step stops 1 ms short of the notice.
  localStorage.setItem('lastAnswer', String(Date.now()))
  await vi.advanceTimersByTimeAsync(hour - 3001)
  expect([sessionTimeoutService.showTimeoutOverlay, signedOut()]).toEqual([false, false])
  await vi.advanceTimersByTimeAsync(3001)
  await eventually(() => expect(state.name).toBe('login'))
})

test('a phone that slept through the time signs out as soon as it is back', async () => {
  // Moves the clock without firing a timer, as on a halted phone. Only the event that follows
  // makes the service look at the time.
  vi.setSystemTime(Date.now() + 2 * hour)
  document.dispatchEvent(new Event('visibilitychange'))
  await eventually(() => expect(state.name).toBe('login'))
})

test('nobody is torn off a page that is open to everybody', async () => {
  await state.go('shop')
  await vi.advanceTimersByTimeAsync(2 * hour)
  expect([state.name, sessionTimeoutService.showTimeoutOverlay, signedOut()]).toEqual(['shop', false, false])
})

test.each([NaN, 0, 3000])('a time-out of %d ms counts as none', async (timeout) => {
  cancelSessionTimeOutNotifier()
  // beforeEach has already set an hour. Without this reset the refused value would leave that hour
  // in force, and the renewal would start it again.
  sessionTimeoutService.timeoutDuration = 0
  sessionTimeoutService.invoke(timeout)
  await sessionService.renewSession()
  await vi.advanceTimersByTimeAsync(2 * hour)
  expect(signedOut()).toBe(false)
})

test.each([
  ['is confirmed', 204, ''],
  ['finds the session gone', 401, ''],
  ['fails', 500, unconfirmed],
  ['finds no network', 0, unconfirmed],
])('signing out forgets the session, also when it %s', async (_, status, text) => {
  sessionStorage.setItem('me', '{}')
  if (status !== 204) server.practice.failNext(logoff, status)
  await signOut()
  // An unconfirmed sign-out is tried again only after a pause, and the fake clock stands still, so
  // exactly one request is seen in all four cases.
  expect(server.requests).toEqual([{ method: 'POST', path: logoff, query: {}, body: undefined }])
  expect([state.name, sessionStorage.getItem('me'), messages.visible ? messages.text : '']).toEqual(['login', null, text])
})

test('the session ends here also when the server never answers the sign-out', async () => {
  await sessionService.getMeInfo()
  // This fetch settles only when the request is aborted. The 5000 ms beyond the hour leave time
  // for that, after which the session must be forgotten as after any failure.
  globalThis.fetch = (_url, init) => new Promise((_, reject) => init?.signal?.addEventListener('abort', reject))
  await vi.advanceTimersByTimeAsync(hour + 5000)
  expect([state.name, sessionStorage.getItem('me'), sessionTimeoutService.showTimeoutOverlay]).toEqual(['login', null, false])
})

test('a storage that refuses spoils no answer', async () => {
  // Both storages throw on writing, so neither remembering the user nor noting the time of the
  // answer may reach the caller as an error.
  const refusals = [localStorage, sessionStorage].map(storage =>
    vi.spyOn(storage, 'setItem').mockImplementation(() => { throw new Error('Full') }))
  expect((await sessionService.getMeInfo()).username).toBe('troop')
  refusals.forEach(refusal => refusal.mockRestore())
})
