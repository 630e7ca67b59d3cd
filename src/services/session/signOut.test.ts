/*
 * Follows an unconfirmed sign-out through the real screens: the login screen replaces the one
 * asked for, and the next sign-in first has to wait for the overdue sign-out.
 */
import { expect, test } from 'vitest'
import { fill, openScreen, press, sees } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()
const logoff = '/webapi/api/me/logoff'

test('after signing out without reception no screen opens, and the session ends before anything else is sent', async () => {
  await server.signInAs('troop')
  await openScreen('/girls')
  await press('Your account')
  server.practice.failNext(logoff, 0)
  await press('Sign Out')
  await sees('Signing out could not be confirmed.')

  // Emptied so that the check below sees only what opening the screen sends, which must be
  // nothing.
  server.requests.length = 0
  await openScreen('/girls')
  await sees('USERNAME')
  expect(server.requests).toEqual([])

  await fill('USERNAME', 'troop')
  await fill('PASSWORD', 'cookies')
  await press('Sign In')
  await sees('Troop Dashboard')
  expect(server.requests.slice(0, 2).map(({ path }) => path)).toEqual([logoff, '/webapi/api/account/login'])
  await eventually(() => expect(localStorage.getItem('signOutDue')).toBeNull())
})
