/*
 * Works the users screen as a council user would, against a practice server whose data the tests
 * can read and change. Every test starts signed in and on a freshly opened screen. Steps build on
 * one another within a test, so their order matters. What the screen says is checked together with
 * what the server holds afterwards, waiting where the answer takes time.
 */
import { beforeEach, expect, test } from 'vitest'
import { pressInRow } from '@practice/testing/lists'
import { chooseInMenu, fill, openScreen, press, rowWith, sees } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()

beforeEach(async () => {
  await server.signInAs('council')
  await openScreen('/users')
})

test('somebody who has an account gets the new role added to it, after a question', async () => {
  // A user name with an @ is an email address, so entering it again as Email meets an existing
  // account.
  const known = [...server.practice.council.users.values()].find(({ username }) => username.includes('@'))!
  await press('Add New User')
  const fields = {
    'User type': 'Cupboard',
    'First name': known.firstName,
    'Last name': known.lastName,
    'Email': known.username,
  }
  // The type comes first, because it decides which places and positions can be chosen below.
  for (const [label, text] of Object.entries(fields)) await fill(label, text)
  await fill('Cupboard', 'North Fork Library')
  await fill('Position', 'Cupboard Manager')
  await press('Save')
  await sees('has an account already. Do you want to add this role to it')
  await press('Yes')
  await sees(`The role has been added to ${known.username}.`)
  // The first role was there before, so what follows it is what this form added.
  expect(known.roles.slice(1)).toMatchObject([{ name: 'Cupboard', position: 'Cupboard Manager', cupboard: { id: 503 } }])
  // No search was applied: the reload after the save has filled the list, which began empty.
  await fill('Search this list', known.username)
  await pressInRow('North Fork Library', 'Delete')
  await press('Yes')
  // The old role is still there, so the deletion took the role of the pressed row and not the
  // user.
  await eventually(() => expect(known.roles).toMatchObject([{ name: 'Troop' }]))
})

test('a user is denied all rights, until everybody\'s own permissions are reset after a question', async () => {
  // `role` is the server's own object, so the later checks see what the requests change in it.
  const { username, roles: [role] } = [...server.practice.council.users.values()].find(({ username }) => username.includes('@'))!
  await press('REFINE SEARCH')
  await press('Apply Search Parameters')
  await fill('Search this list', username)
  await pressInRow(username, 'Select this row')
  await chooseInMenu('Manage Selected Users', 'User Permissions')
  for (const [button, state] of [['Grant all', 'Grant'], ['As the role', 'Inherit'], ['Deny all', 'Deny']] as const) {
    await press(button)
    const chosen = [...document.querySelectorAll<HTMLInputElement>('[type=radio]:checked')].map(({ value }) => value)
    // A set of one value proves that no group of radios was left in another state. Deny comes last
    // and is what gets saved.
    expect(new Set(chosen)).toEqual(new Set([state]))
  }
  await press('Save')
  await eventually(() => expect(role!.permissions?.has_permission_submit_order).toBe('Deny'))
  await chooseInMenu('Manage Selected Users', 'Report Permissions')
  // The saved permissions have unselected the user, so he must be ticked again for the next
  // action.
  await sees('Please select one or more users to manage.')
  await pressInRow(username, 'Select this row')
  await chooseInMenu('Manage Selected Users', 'Report Permissions')
  await eventually(() => expect(document.querySelector('[name=report_troop_sales]')).not.toBeNull())
  await press('Cancel')
  await press('Reset User Permissions')
  await sees('You are about to reset all permissions')
  // Nothing may be sent while the question is still open.
  expect(server.changes('ResetPermissions')).toEqual([])
  await press('Yes')
  await eventually(() => expect(role!.permissions).toBeUndefined())
})

test('the selected user stays so after a No and a refusal, and is marked as registered alone; a locked one is unlocked', async () => {
  // The second invited user is never selected. He is there to show that only the selected one gets
  // registered.
  const [invited, other] = [...server.practice.council.users.values()].filter(({ invitation }) => invitation)
  invited!.locked = true
  await press('REFINE SEARCH')
  await press('Apply Search Parameters')
  await fill('Search this list', invited!.username)
  await pressInRow(invited!.username, 'Select this row')
  await chooseInMenu('Manage Selected Users', 'Delete User')
  await press('No')
  // The request itself succeeds with status 200, and the refusal stands in the answer's
  // `StatusCode`.
  server.practice.failNext('/ported/user/delete', 200, { StatusCode: -1, Message: 'There are open orders.' })
  await chooseInMenu('Manage Selected Users', 'Delete User')
  await press('Yes')
  await sees('There are open orders.')
  // Links that were never shown do not count as seen, so the user stays selected after this too.
  server.practice.failNext('/ported/user/getregistrationlinks')
  await chooseInMenu('Manage Selected Users', 'Retrieve Registration Link')
  await sees('This page could not be loaded.')
  await press('Close')
  await pressInRow(invited!.username, 'Active')
  await press('No')
  // Works without ticking the user again, which proves that the No answers, the refusal and the
  // failed page left him selected.
  await chooseInMenu('Manage Selected Users', 'Set User Status to Registered')
  await sees('update the 1 selected user\'s status to Registered?')
  await press('Yes')
  await sees('1 user is registered now.')
  await eventually(async () => expect((await rowWith(invited!.username)).textContent).not.toContain('Not Registered'))
  expect([invited!.invitation, other!.invitation]).toEqual([undefined, expect.anything()])
  // This time the action was done, so nobody is selected any more.
  await chooseInMenu('Manage Selected Users', 'Delete User')
  await sees('Please select one or more users to manage.')
  await pressInRow(invited!.username, 'Unlock')
  await eventually(() => expect(invited!.locked).toBe(false))
})
