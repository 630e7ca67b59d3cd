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
  if (!window.open(state.href(name, params), '_blank')) toast('Please allow this page to open new windows.', 'warning')
}

/** For a screen that shows something else now, as after its form was sent: begins at the top, like a new one. */
export function showFromTop() {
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
