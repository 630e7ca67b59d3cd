/*
 * Drives `state` and the router from `createState` through hash addresses, with three small
 * screens and no drawing. A new router is built before each test and taken to "home", but `state`,
 * its guards and its `entry` count live in the module and outlast a test. So guards have to be
 * removed again, and `entry` is compared with its earlier value. Most checks read `state` together
 * with the window's address, since the two must agree.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { Router } from 'vue-router'
import { createPlacedHistory, settle } from './place'
import { createState, state } from './state'

/**
 * Resolves like a dynamic import; an empty component is enough, as nothing draws it.
 */
const screen = async () => ({ default: {} })
let router: Router

beforeEach(async () => {
  router = createState([{
    name: 'app.test',
    routes: [
      { name: 'home', url: '/home', title: 'Home', screen },
      { name: 'receipt', url: '/receipt/:type?order', beside: ['lines'], screen },
      { name: 'login', url: '/login', signedOut: true, screen },
    ],
  }])
  // A shown screen to start from: leaving, refusing and staying need one.
  await state.go('home')
})

test('a screen gets the parameters that it declares, in the address and beside it', async () => {
  const lines = [{ id: 1 }]
  await state.go('receipt', { type: 'a/b', order: 7, lines, other: 'x' })
  // The slash in "a/b" is encoded, or it would split the path into one more segment.
  expect(window.location.hash).toBe('#/receipt/a%2Fb?order=7')
  // `order` went through the address and comes back as the string "7"; `lines` stayed in memory,
  // and the undeclared `other` is gone.
  expect(state.params).toEqual({ type: 'a/b', order: '7', lines })
  expect(state.params.lines).toBe(lines)
  expect([state.authenticated, document.title]).toEqual([true, 'Biscova'])
})

test('what travels beside an address makes another screen of it, and comes back with the way back', async () => {
  await state.go('receipt', { type: 'new', lines: [1] })
  // The entry's state holds the key under which `[1]` is kept beside the address.
  const before = window.history.state
  await state.go('receipt', { type: 'new', lines: [2] })
  expect(state.params.lines).toEqual([2])

  // What the browser does for "back".
  window.history.replaceState(before, '', '#/receipt/new')
  // `replaceState` fires no event, so the router has to be told by hand.
  window.dispatchEvent(new PopStateEvent('popstate', { state: before }))
  await expect.poll(() => state.params.lines).toEqual([1])
})

test('going to the shown screen does nothing, entering it afresh does', async () => {
  await state.go('receipt', { type: 'new', lines: [1] })
  const { entry, params } = state
  // `lines` is compared by reference: the same array makes no new move, an equal copy would.
  await state.go('receipt', params)
  expect(state.entry).toBe(entry)
  await state.reload()
  expect(state).toMatchObject({ entry: entry + 1, params })
})

test('a guard keeps the user on the screen until it is removed', async () => {
  const asked: string[] = []
  const remove = state.beforeLeave((to) => {
    asked.push(to.name)
    return false
  })
  await state.go('login')
  // A refused `go` still resolves. The guard was asked once, since a refusal at the start ends the
  // move before the second question.
  expect([state.name, window.location.hash, asked]).toEqual(['home', '#/home', ['login']])
  remove()
  await state.go('login')
  expect([state.name, state.authenticated]).toEqual(['login', false])
})

test('a guard is asked once the next screen is there: what was entered meanwhile may keep her', async () => {
  let arrive: (part: { default: object }) => void = () => {}
  const late = new Promise<{ default: object }>((resolve) => { arrive = resolve })
  // Takes the place of the router's "receipt" route, while the name stays known to the guards'
  // lookup.
  router.addRoute({ name: 'receipt', path: '/late', component: () => late })
  let isTyped = false
  onTestFinished(state.beforeLeave(() => !isTyped))
  const gone = router.push('/late')
  // `isMoving` turns true only after the guards have first agreed, so the typing below falls
  // between the two questions.
  await expect.poll(() => state.isMoving).toBe(true)
  isTyped = true
  arrive({ default: {} })
  await gone
  expect([state.name, state.isMoving]).toEqual(['home', false])
})

test('two refused steps are taken back by one of their length: WebKit makes one of two at once', () => {
  const go = vi.spyOn(window.history, 'go').mockImplementation(() => {})
  onTestFinished(() => go.mockRestore())
  const at = (position: number) => window.history.replaceState({ ...window.history.state, position }, '')
  at(5)
  // Settled at 5, then found at 3: the way back is 5 - 3 = 2, the single step expected below.
  settle()
  at(3)
  const history = createPlacedHistory()
  history.go(1, false)
  history.go(1, false)
  expect(go.mock.calls).toEqual([[2]])
})

// None of the three matches a route: "/Home" fails because addresses are case-sensitive. Starting
// from "login" makes the arrival at "home" a real move.
test.each(['/nowhere/7', '/Home', '/'])('the address "%s" leads home', async (address) => {
  await state.go('login')
  await router.push(address)
  expect([state.name, window.location.hash]).toEqual(['home', '#/home'])
})

test('screens that come later are found by their address and by their name, also after a failure', async () => {
  const others = vi.fn(async () => ({ default: [{ name: 'app.later', routes: [
    { name: 'home', url: '/home', screen }, { name: 'banks', url: '/banks/:id?status', screen },
  ] }] }))
  const open = [{ name: 'app.open', routes: [{ name: 'login', url: '/login', signedOut: true, screen }] }]
  const start = async (address: string) => {
    router = createState(open, others)
    await router.push(address)
    return state.name
  }
  // "/login" is among the open routes, so the loader isn't called.
  expect([await start('/login'), others.mock.calls.length]).toEqual(['login', 0])
  await state.go('banks', { id: 7 })
  expect([state.name, state.params]).toEqual(['banks', { id: '7' }])
  // A new router has its loader again: one call for "banks" above and one for "/nowhere" make 2.
  expect([await start('/nowhere'), others.mock.calls.length]).toEqual(['home', 2])

  // A failed load leaves the loader in place, so the next push on the same router fetches again.
  others.mockRejectedValueOnce(new TypeError('no network'))
  await expect(start('/banks/8')).rejects.toThrow('no network')
  await router.push('/banks/8?status=new')
  expect([state.name, state.params]).toEqual(['banks', { id: '8', status: 'new' }])
})
