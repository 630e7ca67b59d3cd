/*
 * Runs the session service against a practice server on which beforeEach has signed in a user with
 * several roles. The tests cover what is remembered and asked for again, what a change of role
 * clears, and how answers are renamed, filtered and sorted. Where a test needs a particular answer
 * or failure, failNext puts it in place of the next one for that address. What was really sent is
 * read from server.requests.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { usePractice } from '@practice/testing/usePractice'
import { CONFIG } from '@/app/config'
import { createState, state } from '@/app/state'
import type { MenuItem } from './sessionEntries'
import { sessionService } from './sessionService'

const server = usePractice()
beforeEach(() => server.signInAs('several'))

const asked = () => server.requests.map(({ method, path }) => `${method} ${path.replace('/webapi/api/', '')}`)

test('the session is asked for once, whoever wants it and when', async () => {
  // Both calls begin before an answer has come, so they have to share one running request. The
  // third call, after it has settled, must do with what is remembered.
  const [first, second] = await Promise.all([sessionService.getMeInfo(), sessionService.getMeInfo()])
  expect(first).toEqual(second)
  expect(await sessionService.getMeInfo()).toEqual(first)
  expect(asked()).toEqual(['GET me'])

  // Text that is cut off can't be parsed. The stored value then counts as absent and the user is
  // fetched anew, instead of the error reaching the caller.
  sessionStorage.setItem('me', '{"cut')
  expect(await sessionService.getMeInfo()).toMatchObject({ firstName: first.firstName, role: { role: 'Troop' } })
})

test.each([
  ['edit_profile_permission', 'hasEditProfilePermission'],
  ['can_impersonate', 'canImpersonateUsers'],
  ['has_girl_order_permission', 'hasCreateGirlOrderPermission'],
  ['has_girl_directship_permission', 'hasCreateDirectShipOrderPermission'],
  ['has_permission_create_recognition_order', 'hasCreateRecognitionOrderPermission'],
  ['has_permission_submit_order', 'hasSubmitOrderPermission'],
  ['has_permission_unsubmit_order', 'hasUnSubmitOrderPermission'],
  ['has_permission_approve_order', 'hasApproveOrderPermission'],
  ['has_permission_submit_recognition_order', 'hasSubmitRecognitionOrderPermission'],
  ['has_permission_unsubmit_recognition_order', 'hasUnSubmitRecognitionOrderPermission'],
])('%s gives %s and no other right', async (sent, right) => {
  // With status 200 failNext simply supplies the body. It holds a single right, so one that was
  // read from the wrong field would show up in the list below as missing or extra.
  server.practice.failNext('/webapi/api/me', 200, { [sent]: true })
  const granted = Object.entries(await sessionService.getMeInfo()).filter(([, value]) => value === true)
  expect(granted).toEqual([[right, true]])
})

test('what fails is asked for again, and an empty answer lets nobody in', async () => {
  server.practice.failNext('/webapi/api/me', 500)
  await expect(sessionService.getMeInfo()).rejects.toMatchObject({ status: 500 })
  // Status 200 without a body is no network failure, yet it must reject too. The last call shows
  // that neither failure was remembered.
  server.practice.failNext('/webapi/api/me', 200)
  await expect(sessionService.getMeInfo()).rejects.toThrow()
  expect(await sessionService.getMeInfo()).toMatchObject({ username: 'several' })
})

test('whoever tries again isn\'t tied to the answer that hangs', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  const { fetch } = globalThis
  holdBack('/me')
  void sessionService.getMeInfo()
  // The fetch from before holdBack is put back at once, so only the first request hangs. After
  // CONFIG.timeout a new call must send its own request rather than wait for the old one.
  globalThis.fetch = fetch
  vi.advanceTimersByTime(CONFIG.timeout)
  expect(await sessionService.getMeInfo()).toMatchObject({ username: 'several' })
})

test('another role begins with nothing of the earlier one but what belongs to the user', async () => {
  const [, unit] = await sessionService.getRoles()
  sessionStorage.setItem('manageOrderSelectedUsers', '[7]')
  sessionStorage.setItem('sessionTimeout', '3600000')
  // A refused change throws before anything is forgotten, so the choices made in the current role
  // must still be there.
  server.practice.failNext('/webapi/api/me/roles', 500)
  await expect(sessionService.setCurrentRole(unit!)).rejects.toMatchObject({ status: 500 })
  expect(sessionStorage.getItem('manageOrderSelectedUsers')).toBe('[7]')

  const send = globalThis.fetch
  let release!: () => void
  const held = new Promise<void>((resolve) => { release = resolve })
  // The request reaches the server at once and only its answer is held. It therefore describes the
  // earlier role, but arrives after the change. Only the address ending in "/me" waits, or the
  // change of role couldn't finish before the release.
  globalThis.fetch = async (...request) => {
    const answer = await send(...request)
    if (String(request[0]).endsWith('/me')) await held
    return answer
  }
  const late = sessionService.getMeInfo()
  await sessionService.setCurrentRole(unit!)
  release()
  expect((await late).role?.role).toBe('Troop')
  // The late answer goes to its caller but must not be stored: a "me" among these keys would bring
  // the earlier role back. The next call has to ask again and gets the new one.
  expect(Object.keys({ ...sessionStorage }).sort()).toEqual(['roles', 'sessionTimeout'])
  expect((await sessionService.getMeInfo()).role?.role).toBe('Service Unit')
})

test('the menu loses the first of each entry that has its own place', async () => {
  const labels = ['Home', 'Resources', 'Orders', 'Resources', 'Tips & Tools']
  // "Resources" stands at 1 and 3, and only the first goes. "Tips & Tools" goes as well, and
  // "Cookies", which is missing, must not take another entry with it.
  server.practice.failNext('/webapi/api/me/menu', 200, labels.map((label): MenuItem => ({ label, href: '#/home' })))
  expect((await sessionService.getMenu()).map(({ label }) => label)).toEqual(['Home', 'Orders', 'Resources'])
})

test('products stand in their order and show where they are sold', async () => {
  const products = [
    { id: 3, sequence: 2, active: true, available_for_restock_order: false },
    { id: 9, active: true },
    { id: 7, sequence: 1, active: false },
    { id: 5, sequence: 1, active: true, available_for_planned_order: false },
  ]
  const visible = async (...flow: Parameters<typeof sessionService.getCookiesAsArray>) => {
    server.practice.failNext('/webapi/api/me/cookies', 200, products)
    return (await sessionService.getCookiesAsArray(...flow)).map(({ id, isVisible }) => `${id} ${isVisible}`)
  }
  // Products 5 and 7 share place 1 and stay in the order of their ids; 9 has no place and comes
  // last. Without a flow only "active" counts. With one, an explicit false hides the product,
  // while a missing flag, as for 9, doesn't.
  expect(await visible()).toEqual(['5 true', '7 false', '3 true', '9 true'])
  expect(await visible('restock')).toEqual(['5 true', '7 false', '3 false', '9 true'])
  expect(await visible('planned')).toEqual(['5 false', '7 false', '3 true', '9 true'])
})

test('some screens show every product of the council', async () => {
  await sessionService.getCookies()
  await sessionService.getCookies('online', true)
  const screen = async () => ({ default: {} })
  createState([{ name: 'app.test', routes: [{ name: 'dashboard', url: '/dashboard', allProducts: true, screen }] }])
  await state.go('dashboard')
  // No argument is given here, so the route's allProducts decides. The three requests also show
  // that products are fetched anew on each call.
  await sessionService.getCookies()
  expect(asked()).toEqual(['GET me/cookies', 'GET me/allcookies', 'GET me/allcookies'])
})

test('preferences that the council lacks are absent', async () => {
  expect(await sessionService.getCouncilPreferences()).toMatchObject({
    uom: { initialOrder: { troop: 'CASES' }, transfer: { g2g: 'PACKAGES' } },
    plannedOrder: { enforceDates: true, maximumPerWeek: 2 },
    cookieShare: { hasVirtual: true },
  })
  server.practice.failNext('/webapi/api/me/council-preferences', 200, { has_districts: false, unit_of_measure: { damaged: 'CASES' } })
  const { hasDistricts, uom, ...rest } = await sessionService.getCouncilPreferences()
  expect([hasDistricts, uom]).toEqual([false, { damaged: 'CASES' }])
  // Asks for the keys themselves, since a group that is present but undefined would also look
  // absent when read.
  expect(['plannedOrder', 'orderDates', 'recognitionOrderDates', 'cookieShare', 'girlOrderPayment'].filter(group => group in rest))
    .toEqual([])
})

test('a buyer sees exactly what is sold online, in its own order', async () => {
  server.practice.failNext('/webapi/api/general/cookies', 200, [
    { id: 1, order: 2, available_for_online: true },
    { id: 2, order: 1, available_for_online: 'true' },
    { id: 3, available_for_online: true },
    { id: 4, order: 1, available_for_online: true },
  ])
  // Product 2 drops out because its flag is the text 'true' and not the boolean. Product 3 has no
  // order and goes to the end.
  expect((await sessionService.getGeneralCookieInfo('abc')).map(({ id }) => id)).toEqual([4, 1, 3])
  expect(server.requests[0]!.query).toEqual({ invitation_id: 'abc' })
})

test('a role without a description and a link without cookies break nothing', async () => {
  server.practice.failNext('/webapi/api/me/roles', 200, [{ id: 1, role: 'Troop' }])
  expect(await sessionService.getRoles()).toMatchObject([{ description: 'Troop' }])
  server.practice.failNext('/webapi/api/general/order-preference/girl/7', 200, { cookies: null })
  expect((await sessionService.getGeneralGirlOrderPreference('7')).cookies).toEqual([])
})
