/*
 * Checks that the debug route is absent by default, and how the answer to a sign-in changes the
 * cookie and the session's stored data.
 */
import { expect, test } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import feature from './debug.public'
import { signInByToken } from './signInByToken'

const server = usePractice()

test('a build has no debug page unless it asks for one', () => expect(feature.routes).toEqual([]))

test.each([[400, null, ''], [200, { access_token: '' }, ''], [200, { access_token: 'abc' }, '.Biscova.AuthCookie=abc']])(
  'the answer %i %j leaves the cookie "%s"',
  async (status, answer, cookie) => {
    // This entry shows whether the session's cache was emptied: it goes only when a token has
    // come.
    sessionStorage.setItem('me', '{}')
    server.practice.failNext('/webapi/api/account/login', status, answer)
    await signInByToken()
    expect(String(server.requests[0]!.body)).toBe('grant_type=password&username=&password=')
    expect([document.cookie, sessionStorage.getItem('me')]).toEqual([cookie, cookie ? null : '{}'])
  },
)
