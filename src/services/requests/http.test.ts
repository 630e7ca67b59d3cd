/*
 * Sends requests through both requesters and checks what the user is left with: the message strip,
 * the screen, the stored session and the pulse. Each case starts signed in on the home screen with
 * an empty strip. The way to the sign-in screen isn't awaited by `send`, so cases poll for it.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import { createState, state } from '@/app/state'
import { messages, toast, toastAbort } from '@/platform/messages'
import { baseRequester } from './baseRequester'
import { dataService } from './dataService'
import { onPulse } from './http'

const general = 'An error has occurred. Please try again.'
const url = '/webapi/api/me/roles'
const server = usePractice()
const pulse = vi.fn()

beforeEach(async () => {
  const screen = async () => ({ default: {} })
  createState([{ name: 'app.test', routes: [
    { name: 'home', url: '/home', screen },
    { name: 'login', url: '/login', signedOut: true, screen },
  ] }])
  await state.go('home')
  await server.signInAs('troop')
  toastAbort()
  messages.text = ''
  pulse.mockClear()
  // A set holds the same function once, so adding it before each test never doubles the count.
  onPulse.add(pulse)
})

/** What the strip says once everybody had the time to speak. */
async function said() {
  await new Promise(resolve => setTimeout(resolve))
  return messages.visible ? `${messages.type}: ${messages.text}` : ''
}

// An entry without a message adds nothing, and only a full stop counts as an ending: "No troop!"
// becomes "No troop!. ". An empty `errors` list falls through to the general text.
test.each([
  [{ errors: [{ message: 'Too many cookies' }, {}, { message: 'Try again.' }] }, 'error: Too many cookies. Try again. '],
  [{ errors: [], validation_errors: [{ message: 'No troop!' }] }, 'warning: No troop!. '],
  [{ errors: [] }, `error: ${general}`],
  [null, `error: ${general}`],
])('a rejection shows the server\'s words: %j', async (body, expected) => {
  server.practice.failNext(url, 400, body)
  await expect(baseRequester.invoke({ method: 'GET', url })).rejects.toMatchObject({ status: 400, data: body })
  expect(await said()).toBe(expected)
  // `send` pulses only after a success. This pulse comes from `invoke`, which takes a 400 as the
  // sign of a living session.
  expect(pulse).toHaveBeenCalledOnce()
})

test('a lost session forgets the user, once she has left her screen', async () => {
  sessionStorage.setItem('me', '{}')
  const allowLeaving = state.beforeLeave(() => false)
  server.practice.sessions.endAll()
  await dataService.get('me').catch(() => {})
  await said()
  // The refused leaving keeps the home screen, so `toSignIn` returns before `forget` and the
  // stored user stays.
  expect([state.name, sessionStorage.getItem('me')]).toEqual(['home', '{}'])
  allowLeaving()
  await dataService.get('me').catch(() => {})
  await expect.poll(() => [state.name, sessionStorage.getItem('me')]).toEqual(['login', null])
})

test('the log names no key of an address', async () => {
  const log = vi.spyOn(console, 'info')
  const approval = '/webapi/api/girl-orders/social-link/get-approval-details/secret?code=secret'
  await baseRequester.invoke({ method: 'POST', url: approval, quiet: true }).catch(() => {})
  // The query is cut off first, then all that follows the first segment under "/webapi/api/"
  // becomes "…".
  expect(log).toHaveBeenLastCalledWith(expect.stringMatching(/^INVOKING: POST \S+\/girl-orders\/…$/))
})

test('a lost session leads to the sign-in screen, without a message', async () => {
  server.practice.failNext(url, 401)
  // `send` looks for a 401 before it looks for a failed change, so even a PUT gets no general
  // text.
  await expect(dataService.put('me/roles', {})).rejects.toMatchObject({ status: 401 })
  await expect.poll(() => state.name).toBe('login')
  expect(await said()).toBe('')
  expect(pulse).not.toHaveBeenCalled()
})

describe.each([['no network', 0], ['a fault of the server', 500], ['a refusal', 400]])('%s', (_, status) => {
  beforeEach(() => server.practice.failNext(url, status))

  test('is silent for a read, and never for a change', async () => {
    await expect(dataService.get('me/roles')).rejects.toMatchObject({ status })
    expect(await said()).toBe('')
    // The read has used up the failure set before the test, so the change needs one of its own.
    server.practice.failNext(url, status)
    await expect(dataService.post('me/roles', {})).rejects.toMatchObject({ status })
    // Status 0 leaves open whether the server has acted, so it warns; 500 and 400 are answers and
    // give the general error.
    expect(await said()).toMatch(status ? `error: ${general}` : /^warning: .* may have been saved/)
  })

  test('leaves the word to the screen that has one', async () => {
    await dataService.post('me/roles', {}).catch(() => toast('Not saved.', 'warning'))
    expect(await said()).toBe('warning: Not saved.')
  })

  test('is silent for a change that is marked so', async () => {
    await expect(dataService.post('me/roles', {}, { quiet: true })).rejects.toMatchObject({ status })
    expect(await said()).toBe('')
  })
})

test('without a path nothing is sent', async () => {
  await expect(baseRequester.invoke({ method: 'GET', url: '' })).rejects.toMatchObject({ status: 0 })
  await expect(dataService.delete('')).rejects.toMatchObject({ status: 0 })
  expect(server.requests).toEqual([])
})

test('the query carries what has a value, and the console none of it', async () => {
  const log = vi.spyOn(console, 'info')
  // The address has a "?" already, so the parameters are joined with "&". Zero is a value and
  // stays, while null and undefined are dropped.
  await baseRequester.invoke({ method: 'get', url: `${url}?key=secret`, params: { id: 0, from: null, to: undefined, name: 'a&b' } })
  expect(server.requests).toEqual([{ method: 'GET', path: url, query: { key: 'secret', id: '0', name: 'a&b' } }])
  expect(log.mock.calls.flat().join()).not.toMatch(/secret|a&b/)
})

test('a list in the query repeats its key', async () => {
  const fetched = vi.spyOn(globalThis, 'fetch')
  await dataService.get('me/roles', { params: { troop: [1, 2] } })
  expect(fetched.mock.calls[0]![0]).toMatch(/\?troop=1&troop=2$/)
})

// A page needs a leading "<" and a tag such as html or form. "<b>Done</b>" has only the first and
// comes back as text.
test.each([
  ['The account was activated.', 'The account was activated.'],
  ['{"StatusCode":0}', { StatusCode: 0 }],
  ['<b>Done</b>', '<b>Done</b>'],
  ['\n<!DOCTYPE html><title>Hotspot</title>', 'no answer'],
])('of what calls itself a page, only a real one is no answer: %j', async (body, expected) => {
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(body, { headers: { 'content-type': 'text/html' } }))
  expect(await dataService.get('me/roles').catch(() => 'no answer')).toEqual(expected)
})
