/*
 * Checks the practice server from sign-in to the app's own screens. Most tests send requests
 * through `ask` and reach into `server.practice` for what no request offers, such as locking a
 * user or reading a mail's link. The tests of the large council and of the steering routes under
 * /practice make instances of their own.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { accounts, password } from '../council/practiceAccounts'
import { createCouncil } from '../council/createCouncil'
import { Refusal } from './guard'
import { fill, openScreen, press, sees } from '../testing/screen'
import { createServer } from './server'
import { move } from '../council/stock'
import { usePractice } from '../testing/usePractice'

const server = usePractice()
afterEach(() => { vi.useRealTimers() })

/**
 * A body, even an empty one, makes it a POST. Answers without JSON, such as the bare 401, come
 * back with the body null instead of failing the test.
 */
const ask = async (path: string, body?: unknown) => {
  const answer = await fetch(path, body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) })
  return { status: answer.status, body: await answer.json().catch(() => null) }
}
const me = async () => (await ask('/webapi/api/me')).body

// Accounts that don't say otherwise have a role from the start. With `chosen` false the user is
// signed in but has yet to pick one, and the menu answers 400 until then.
test.each(accounts)('$username signs in and has a menu', async ({ username, chosen = true }) => {
  await server.signInAs(username)
  expect(Boolean((await me()).role)).toBe(chosen)
  expect((await ask('/webapi/api/me/menu')).status).toBe(chosen ? 200 : 400)
})

test('a user acts in one of the own roles only', async () => {
  await server.signInAs('several')
  const roles = (await ask('/webapi/api/me/roles')).body
  expect(await ask('/webapi/api/me/roles', roles[2])).toMatchObject({ status: 200 })
  expect((await me()).role).toMatchObject({ role: 'Cupboard', entity_id: 502 })
  // Holds only while the id after the third role's isn't another of this user's roles.
  expect(await ask('/webapi/api/me/roles', { id: roles[2].id + 1 })).toMatchObject({ status: 400 })
})

test.each([
  ['girl', 'TRANSFER', false],
  ['troop', 'TROOP_PLANNED', true],
  ['troop', 'CUPBOARD_PLANNED', false],
  ['salesrep', 'RESTOCK', false],
  ['cupboard', 'CUPBOARD_PLANNED', true],
])('%s may start an order of the kind %s: %s', async (username, flow, may) => {
  await server.signInAs(username)
  const { actions } = (await ask(`/webapi/api/orders/init?flow=${flow}`)).body
  // The message is there only when the order is refused, so both values must equal `may`. For
  // "troop" and CUPBOARD_PLANNED, the role Troop isn't among the stores: saveable is false and a
  // message is set.
  expect([actions.saveable, actions.message === undefined]).toEqual([may, may])
})

test('a session ends with signing out and after idle time', async () => {
  expect(await ask('/webapi/api/me')).toEqual({ status: 401, body: null })
  await server.signInAs('troop')
  await ask('/webapi/api/me/logoff', {})
  expect(await ask('/webapi/api/me')).toMatchObject({ status: 401 })

  // Only the date is faked. Real timers go on, so that nothing a request waits for gets stuck.
  vi.useFakeTimers({ toFake: ['Date'] })
  await server.signInAs('troop')
  // The limit is read at each request, so it also applies to the session that is already open.
  server.practice.sessions.timeout = 60_000
  vi.setSystemTime(Date.now() + 59_000)
  expect(await ask('/webapi/api/me')).toMatchObject({ status: 200 })
  // Counts from the faked time, not from signing in. The request at 59 seconds was within the
  // limit of 60 and renewed the session; now 61 idle seconds have passed since that request, which
  // ends it.
  vi.setSystemTime(Date.now() + 61_000)
  expect(await ask('/webapi/api/me')).toMatchObject({ status: 401 })
})

test('who may mimic others becomes them and returns to the own role', async () => {
  await server.signInAs('council')
  expect(await ask('/ported/user/getimpersonationlist')).toMatchObject({ status: 400 })

  // Turns just the first of several roles into Admin, to show below that one such role is enough
  // to keep a user off the list.
  server.practice.council.usersByName.get('several')!.roles[0]!.name = 'Admin'
  await server.signInAs('mimic')
  const { body: rows } = await ask('/ported/user/getimpersonationlist')
  expect(rows.some((row: { Username: string }) => ['admin', 'several'].includes(row.Username))).toBe(false)
  const { UserPermissionId: userpermissionid } = rows.find((row: { Username: string }) => row.Username === 'troop')
  const { body: begun } = await ask('/webapi/api/account/impersonate', { userpermissionid })
  expect(begun).toMatchObject({ isadminimpersonating: false, impersonatingrole: 'Council' })
  expect(await me()).toMatchObject({ username: 'troop', can_impersonate: false, role: { role: 'Troop' } })

  const { body: ended } = await ask('/webapi/api/account/impersonate/end', { impersonationid: begun.impersonationid })
  // Ending gives back the id of the former role, which has to be chosen again before `me` shows
  // it.
  expect(await ask('/webapi/api/me/roles', { id: ended.userpermissionid })).toMatchObject({ status: 200 })
  expect(await me()).toMatchObject({ username: 'mimic', role: { role: 'Council' } })
})

test('a forgotten password is changed through the link in the mail, which opens an account that was locked', async () => {
  server.practice.council.usersByName.get('girl')!.locked = true
  const known = await ask('/webapi/api/me/forgotpassword', { username: 'girl' })
  // A name that doesn't exist gets the very same answer, so the form doesn't tell which names do.
  expect(await ask('/webapi/api/me/forgotpassword', { username: 'nobody' })).toEqual(known)
  // The link's query stands behind the "#", where a URL's own search part would miss it; hence the
  // split at "?".
  const link = new URLSearchParams(server.practice.council.mail[0]!.link!.split('?')[1])
  const reset = { ...Object.fromEntries(link), password: 'trail mints' }
  expect((await ask('/webapi/api/me/resetpassword', reset)).status).toBe(200)
  // The same link a second time is refused: it works once.
  expect((await ask('/webapi/api/me/resetpassword', reset)).status).toBe(400)
  expect((await ask('/webapi/api/account/login', { username: 'girl', password })).status).toBe(400)
  expect((await ask('/webapi/api/account/login', { username: 'girl', password: 'trail mints' })).status).toBe(200)
})

test('packages move, but never more than there are', () => {
  const { council } = server.practice
  const troop = council.troops.get(1001)!
  const girl = troop.girls[0]!
  const before = [troop.stock[1]!, girl.stock[1]!] as const
  // Gives away all that the troop has of product 1, so that a single package more must be refused
  // below.
  move(council, troop, girl, { 1: before[0] })
  expect([troop.stock[1], girl.stock[1]]).toEqual([0, before[0] + before[1]])
  expect(() => move(council, troop, girl, { 1: 1 })).toThrow(Refusal)
})

test('a council can be large', () => {
  const { troops, girls, users } = createCouncil({ size: 'large' })
  expect([troops.size, girls.size, users.size >= 20_000]).toEqual([5000, 60_000, true])
})

test('over HTTP, failures can be ordered, mail read and the council started anew', async () => {
  const answer = createServer({})
  // Calls the server's fetch function directly, without a port. An empty object counts as a body,
  // which makes the reset below a POST.
  const send = (path: string, body?: unknown) =>
    answer(new Request(`http://localhost${path}`, { method: body ? 'POST' : 'GET', body: JSON.stringify(body) }))
  await send('/practice/fail', { path: '/webapi/api/me/states', status: 400, body: { errors: [{ message: 'No' }] } })
  expect((await send('/webapi/api/me/states')).status).toBe(400)
  // An ordered failure is used up by the first request to its path, so the second one gets the
  // real answer.
  expect((await send('/webapi/api/me/states')).status).toBe(200)
  await send('/webapi/api/me/forgotpassword', { username: 'girl' })
  expect(await (await send('/practice/mail')).text()).toContain('<a href="/#/ResetPassword?id=')
  await send('/practice/reset', {})
  expect(await (await send('/practice/mail')).text()).toContain('Nothing has been sent yet.')
})

test('the whole app can be used without a browser', async () => {
  await openScreen('/login')
  await fill('USERNAME', 'troop')
  await fill('PASSWORD', 'wrong')
  await press('Sign In')
  await sees('The username or password is incorrect.')
  // The user name is still filled in after the failed attempt; only the password is typed again.
  await fill('PASSWORD', password)
  await press('Sign In')
  await sees('Troop 40001')
})
