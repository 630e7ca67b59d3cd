import { state, type Params } from '@/app/state'
import { toast } from './messages'

/** The app is on its way to a new start, which the user has asked for. */
export let restarting = false

/** Loads the whole app anew at its start, as signing in, another role and a mimicked user need. */
export function restart(address = '#/home') {
  restarting = true
  window.history.replaceState(null, '', address)
  window.location.reload()
}

/** Shows a screen in a new window, to be printed there; this one stays as it is. To be called at once after a press. */
export function openWindow(name: string, params: Params) {
  newWindow(state.href(name, params))
}

/** The same where the server has to answer first: browsers allow a window only at the press, so it waits empty. */
export async function openWindowAhead(name: string, params: () => Promise<Params>) {
  const opened = newWindow('')
  try {
    opened?.location.replace(new URL(state.href(name, await params()), window.location.href).href)
  } catch (failure) {
    opened?.close()
    throw failure
  }
}

function newWindow(address: string) {
  const opened = window.open(address, '_blank')
  if (!opened) toast('Please allow this page to open new windows.', 'warning')
  return opened
}

/** How often a screen has gone on to something else without an address of its own. */
export const stepsShown = { count: 0 }

/** For a screen that shows something else now, as after its form was sent: begins at the top, like a new one. */
export function showFromTop() {
  stepsShown.count++
  window.scrollTo(0, 0)
  focusScreen()
}

/** Leads the keyboard past the menu, and tells those who can't see it which screen this is. */
export function focusScreen() {
  const main = document.querySelector('main')
  // Who has opened a menu meanwhile stays in it.
  if (!main || document.activeElement?.ariaExpanded === 'true') return
  // Only while it has the focus: else every press beside a field would bring it back here.
  main.tabIndex = -1
  main.addEventListener('blur', () => main.removeAttribute('tabindex'), { once: true })
  main.focus({ preventScroll: true })
}
