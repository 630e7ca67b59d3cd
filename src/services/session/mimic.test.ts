/*
 * Mimics a user through the screen with one right granted at a time, and reads back what the
 * storage keeps of it.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, press, rowWith } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { readMimic } from './mimic'

const server = usePractice()

// The second right turns on neither flag, because `readMimic` doesn't read its key.
test.each([
  ['canrefundgirlorder', { mayRefund: true, isAdmin: false }],
  ['canrefundboothpayment', { mayRefund: false, isAdmin: false }],
  ['isadminimpersonating', { mayRefund: false, isAdmin: true }],
])('who mimics with %s alone acts as %j', async (right, rights) => {
  await server.signInAs('mimic')
  await openScreen('/impersonate')
  // With the reload replaced, the page stays, and the call shows that the storage can be read.
  const restart = vi.spyOn(window.location, 'reload').mockImplementation(() => {})
  const row = await rowWith('Troop 40001') as HTMLElement
  row.click()
  await press('Mimic User')
  server.practice.failNext('/webapi/api/account/impersonate', 200, { impersonatingrole: 'Council', [right]: true })
  await press('Yes')
  await eventually(() => expect(restart).toHaveBeenCalled())
  expect(readMimic()).toMatchObject({ role: 'Council', ...rights })
})
