/*
 * Runs the header against the practice server, from signing in to following menu entries and
 * changing the role. Each test starts on the home screen with a fresh router, and `header` hands
 * out the controller only once its menu has loaded. Results are polled for, because navigation and
 * requests go on after the called method has returned.
 */
import { effectScope } from 'vue'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { holdBack, outwait } from '@practice/testing/answers'
import { usePractice } from '@practice/testing/usePractice'
import { globalSetting } from '@/app/config'
import { createState, state } from '@/app/state'
import { useController } from '@/app/useController'
import { dialogs } from '@/platform/dialogs'
import { messages, toastAbort } from '@/platform/messages'
import { HeaderController } from './HeaderController'

const server = usePractice()
const opened = vi.fn()

beforeEach(async () => {
  const screen = async () => ({ default: {} })
  createState([{ name: 'app.test', routes: [
    { name: 'home', url: '/home', screen },
    { name: 'orders', url: '/orders', screen },
    { name: 'cms', url: '/cms?cmsUrl', screen },
    { name: 'edit-user', url: '/edit-user', beside: ['originState'], screen },
    { name: 'edit-girl', url: '/edit-girl', beside: ['girlId', 'originState'], screen },
  ] }])
  await state.go('home')
  // The mock is shared by all tests, and a call left from an earlier one would be read as this
  // one's target.
  opened.mockClear()
  vi.stubGlobal('open', opened)
  globalSetting.links = { helpPicture: 'https://biscova.example/help.png' }
  toastAbort()
})

const open = () => {
  // The controller sets up a watcher in `init`; stopping the scope ends it, so it can't react to
  // the screens of the next test.
  const scope = effectScope()
  onTestFinished(() => scope.stop())
  return scope.run(() => useController(new HeaderController()))!
}

async function header(username: string) {
  await server.signInAs(username)
  const vm = open()
  await expect.poll(() => vm.menuConfig.length).toBeGreaterThan(0)
  return vm
}

const refused = 'This link can\'t be opened.'
// The order of the rules in `navigateTo` decides several rows: "/cms/help/" matches the help rule
// before the one for "cms", and the council's address matches "http" before "cms". The script
// address contains "http" too, so it gets as far as `openOutside` and is refused there.
test.each([
  ['#/orders', '#/orders'],
  ['/cms/cookie-guide/', '#/cms?cmsUrl=/cms/cookie-guide/'],
  ['edit-profile', '#/edit-user'],
  ['/cms/help/', 'https://biscova.example/help.png'],
  ['https://council.example/cms/', 'https://council.example/cms/'],
  ['javascript:alert("http")', refused],
  ['/somewhere', refused],
  [undefined, '#/home'],
])('the menu entry %s leads to %s', async (address, target) => {
  const vm = await header('troop')
  vm.navigateTo(address)
  // Takes the first sign of a result: an opened window, else a visible message, else the address.
  // Without a route nothing happens, and the address is still "#/home".
  await expect.poll(() => opened.mock.calls[0]?.[0] ?? (messages.visible ? messages.text : window.location.hash)).toBe(target)
})

test('the entry of the shown screen enters it afresh, and a girl edits her own profile', async () => {
  const vm = await header('girl')
  const { entry } = state
  vm.navigateTo('#/home')
  // The address already ends with this route, so the screen is entered again and the count rises
  // by one.
  await expect.poll(() => state.entry).toBe(entry + 1)
  vm.navigateTo('edit-profile')
  await expect.poll(() => state.params).toEqual({ girlId: vm.currentUser!.role!.girl_id, originState: 'home' })
})

test('what the header could not load comes with the next screen, and nothing else again', async () => {
  server.practice.failNext('/webapi/api/me/roles', 500)
  const vm = await header('troop')
  expect(vm.roles.entries).toEqual([])
  await state.go('orders')
  await expect.poll(() => vm.roles.entries.length).toBeGreaterThan(0)
  // A refresh asks for the roles before it waits for "me", and for the menu after that. The next
  // screen repeats only the roles, which had failed; the rest is kept by the session.
  expect(server.requests.map(({ path }) => path.split('/').at(-1))).toEqual(['roles', 'me', 'menu', 'roles'])
})

test('a new role that the server takes late is told, wherever she has gone by then', async () => {
  const vm = await header('several')
  await expect.poll(() => vm.roles.entries.length).toBeGreaterThan(1)
  const role = vm.roles.entries.find(({ id }) => id !== vm.currentUser!.role!.id)!
  vm.selectedRoleId = String(role.id)
  const answer = holdBack('/me/roles')
  // Not awaited, because the answer to the role change is held back until the move to the orders
  // is done.
  await outwait(async () => { void vm.onRoleChange() })
  await state.go('orders')
  answer()
  await expect.poll(() => dialogs[0]?.props.title).toBe(`You now work as ${role.description}`)
})
