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
