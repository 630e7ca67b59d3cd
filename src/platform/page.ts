/** Loads the whole app anew at its start, as signing in, another role and a mimicked user need. */
export function restart() {
  window.history.replaceState(null, '', '#/home')
  window.location.reload()
}
