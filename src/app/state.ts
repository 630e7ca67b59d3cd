import { shallowReactive, type Component } from 'vue'
import { createRouter, type RouteLocation, type Router } from 'vue-router'
import { pressedControl } from '@/platform/pressed'
import type { Feature, ScreenRoute } from './feature'
import { createPlacedHistory, isAtPlace, positionNow, settle, untilReturned } from './place'
import { addressOf, addRoute, paramsOf, pick, routeOf, routes, type KnownRoute, type Params } from './routes'

export type { Params }

/** How a screen is left. */
export interface Leaving {
  /** Back, a link, or a button that leads there at once. */
  byUser: boolean
  /** The browser's Back, the phone's most pressed button. */
  isBack: boolean
  /** The next screen's files have come. Until then she may go on typing, so a question waits for that. */
  isReady: boolean
  /** Makes the same move once more. */
  again: () => void
}

/**
 * Asked before the app leaves a screen; false keeps the user on it. It is asked at once, and again when the next screen
 * is ready: a payment may have begun until then.
 */
export type LeaveGuard = (to: ScreenRoute, how: Leaving) => boolean | Promise<boolean>

interface Move {
  /** Enters the screen afresh, also the one that is shown. */
  reload?: boolean
  /** The way back doesn't lead to the screen that is left. */
  replace?: boolean
  /** No guard can keep the user here. */
  unasked?: boolean
}

interface State {
  readonly name: string
  readonly route: Partial<ScreenRoute>
  readonly params: Params
  /** What to draw; nothing until the first screen is there. */
  readonly screen?: Component
  /** The first screen can't be had, so there is nothing to draw. */
  readonly isStuck: boolean
  /** The next screen is on its way. */
  readonly isMoving: boolean
  /** Whether the screen belongs to a signed-in user. */
  readonly authenticated: boolean
  /** Counts the screens entered, so that a screen can be entered afresh while it is shown. */
  readonly entry: number
  /** Settles when the newest `go` has ended. */
  readonly arrival?: Promise<unknown>
  /** Moves to a screen. Parameters that its route doesn't declare are dropped. */
  go(name: string, params?: Params, how?: Move): Promise<void>
  /** The address of a screen, for a window of its own. What travels beside the address stays here. */
  href(name: string, params?: Params): string
  /** Enters the shown screen afresh, with the parameters it has. */
  reload(): Promise<void>
  /** Gives the shown screen other parameters and leaves it as it is: a new order has its id now. */
  rename(params: Params): Promise<void>
  /** Asks the guards before something that ends in leaving, such as a sign-out. */
  mayLeave(name: string): Promise<boolean>
  /** Whether to drop the moves that follow at once: they come from a screen that was left before its answer. */
  stay(isStaying: boolean): void
  /** Adds a guard and gives back what removes it. */
  beforeLeave(guard: LeaveGuard): () => void
  /** Opens another screen wherever `choose` names one: there, nobody may go now. */
  divert(choose: (to: ScreenRoute) => string | undefined): void
}

type Loader = () => Promise<{ default: Feature[] }>

let router: Router
let renaming = false
let staying = false
/** The move that `go` makes now, and where to; there is none when the user follows a link or goes back. */
let move: Move & { address: string, again?: () => void } | undefined
/** Brings the routes that the app has started without. */
let loadOthers: Loader | undefined
const guards = new Set<LeaveGuard>()
let instead: Parameters<State['divert']>[0] = () => undefined

/** What travels beside the address, by the history entry that it belongs to. It dies with the page. */
const besides = new Map<unknown, Params>()
const pageLoad = Date.now().toString(36)

const current = shallowReactive({
  name: '',
  route: {} as Partial<ScreenRoute>,
  params: {} as Params,
  screen: undefined as Component | undefined,
  isStuck: false,
  isMoving: false,
  authenticated: false,
  entry: 0,
  arrival: undefined as Promise<unknown> | undefined,
})

/** Where the app is and how it moves: `state.go('receipt', { type })`, then `state.params.type` there. */
export const state: State = Object.assign(current, {
  async go(name: string, params: Params = {}, how: Move = {}) {
    if (staying && name !== 'login') return
    const again = pressedControl() && (() => void state.go(name, params, how))
    if (!routes.has(name)) await addOthers()
    const names = routeOf(name).beside ?? []
    const key = `${pageLoad}-${besides.size}`
    besides.set(key, pick(params, names))
    const returned = untilReturned()
    if (returned) await returned
    const target = addressOf(name, params)
    const own = move = { ...how, address: router.resolve(target).fullPath, again }
    const arrival = router.push({
      ...target,
      state: { beside: key },
      // The router sees only the address: with something else beside it, the same one is another screen.
      force: how.reload || names.some(name => params[name] != current.params[name]),
      replace: how.replace,
    }).finally(() => {
      // The screen that was entered may have begun a move of its own by now.
      if (move === own) move = undefined
    })
    current.arrival = arrival.catch(() => {})
    await arrival
  },
  href: (name: string, params: Params = {}) => router.resolve(addressOf(name, params)).href,
  reload: () => state.go(state.name, state.params, { reload: true, replace: true }),
  async rename(params: Params) {
    renaming = true
    await state.go(state.name, params, { replace: true }).finally(() => { renaming = false })
  },
  mayLeave: (name: string) => askGuards(name, { byUser: false, isBack: false, isReady: true, again() {} }),
  stay(isStaying: boolean) {
    staying = isStaying
    if (staying) setTimeout(() => { staying = false })
  },
  beforeLeave(guard: LeaveGuard) {
    guards.add(guard)
    return () => { guards.delete(guard) }
  },
  divert(choose: Parameters<State['divert']>[0]) { instead = choose },
})

/**
 * Builds the router from the features' routes; an address that matches none goes to "/home". Features that the first
 * screen may not need can come later, by `others`.
 */
export function createState(features: Feature[], others?: Loader): Router {
  const history = createPlacedHistory()
  router = createRouter({ history, sensitive: true, routes: [{ path: '/:unknown(.*)*', component: {} }] })
  routes.clear()
  staying = false
  Object.assign(current, { screen: undefined, authenticated: false, isMoving: false })
  features.forEach(addRoutes)
  loadOthers = others
  /** How far the user has just gone in the browser's history; 0 for a link. */
  let steps = 0
  history.listen((_to, _from, { delta }) => { steps = delta })
  router.beforeEach(async (to) => {
    if (to.name) return
    fetchFor(to)
    return await addOthers() ? { path: to.path, query: to.query, replace: true } : { path: '/home', replace: true }
  })
  router.beforeEach((to) => {
    const name = instead(routeOf(String(to.name)))
    if (name) return { name, replace: true }
  })
  router.beforeEach(async (to, from) => {
    leavings.set(to, leavingBy(steps, to))
    steps = 0
    if (!await mayMove(to, from)) return false
    if (!isHere(to, from)) fetchFor(to)
  })
  router.beforeResolve((to, from) => {
    endFetching(to)
    leavings.get(to)!.isReady = true
    return mayMove(to, from)
  })
  router.afterEach((to, from, failure) => {
    endFetching(to)
    const route = routes.get(String(to.name))
    if (!failure && route && !isHere(to, from)) enter(route, to)
  })
  // Until its first screen is there, the router itself doesn't notice another address.
  const stopFollowing = history.listen(to => void router.replace(to).catch(() => {}))
  void router.isReady().then(stopFollowing, stopFollowing)
  router.onError((_failure, to) => {
    endFetching(to)
    current.isStuck = !current.entry
    // The address of a followed link stands already. Pressed again, the link would lead nowhere.
    if (current.entry && !moveTo(to)) history.go(-1, false)
  })
  return router
}

/** How each move was begun. */
const leavings = new WeakMap<RouteLocation, Leaving>()

function leavingBy(steps: number, to: RouteLocation): Leaving {
  const own = moveTo(to)
  const byUser = !!current.screen && (!own || !!own.again)
  const place = positionNow()
  // The place in the history counts: the app may have moved on by then.
  const follow = () => {
    const distance = place! - positionNow()!
    if (!steps) void router.push(to.fullPath)
    // A step of 0 would load the page anew.
    else if (distance) window.history.go(distance)
  }
  return { byUser, isBack: byUser && steps < 0, isReady: false, again: own?.again ?? follow }
}

const mayMove = (to: RouteLocation, from: RouteLocation) =>
  renaming || !!moveTo(to)?.unasked || isHere(to, from) || askGuards(String(to.name), leavings.get(to)!)

async function askGuards(name: string, how: Leaving) {
  for (const guard of [...guards]) if (!await guard(routeOf(name), how)) return false
  return true
}

/** The move whose files are on their way. */
let fetching: RouteLocation | undefined

function fetchFor(to: RouteLocation) {
  fetching = to
  current.isMoving = true
}

function endFetching(to: RouteLocation) {
  if (fetching === to) current.isMoving = false
}

/** What the app has said of this move, if it isn't the user's. */
const moveTo = (to: RouteLocation) => (move?.address === to.fullPath ? move : undefined)

function addRoutes(feature: Feature) {
  for (const { name, path, screen } of feature.routes.map(addRoute)) router.addRoute({ name, path, component: screen })
}

/** False when all are there already. */
async function addOthers() {
  const load = loadOthers
  if (!load) return false
  const { default: features } = await load()
  if (loadOthers === load) features.forEach(addRoutes)
  loadOthers = undefined
  return true
}

/** Who goes back and forward again, before the next screen is there, finds hers as it was. */
const isHere = (to: RouteLocation, from: RouteLocation) => !moveTo(to) && to.fullPath === from.fullPath && isAtPlace()

const isOneScreen = (a: ScreenRoute, b: Partial<ScreenRoute>) =>
  !!(a.viewOf ?? b.viewOf) && (a.viewOf ?? a.name) === (b.viewOf ?? b.name)

function enter(route: KnownRoute, to: RouteLocation) {
  const { isStepBack } = settle()
  // A new screen begins at its top. On the way back, the browser returns to where the user was.
  if (!renaming && !isStepBack) window.scrollTo(0, 0)
  const stays = renaming || (!moveTo(to)?.reload && isOneScreen(route, current.route))
  current.name = route.name
  current.route = route
  current.params = { ...paramsOf(route, to), ...besides.get(window.history.state?.beside) }
  current.screen = to.matched[0]?.components?.default as Component
  current.authenticated = !route.signedOut
  if (!stays) current.entry++
  document.title = route.title ? `${route.title} · Biscova` : 'Biscova'
}
