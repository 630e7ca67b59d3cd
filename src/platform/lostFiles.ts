let hasFailedBefore = false

/**
 * For a file of the app that didn't load: why only loading the app anew can help, or nothing while trying again may.
 * A new release has taken the file away; or the browser remembers the failure, as older Chromes do, and asks no more.
 */
export async function reasonToRestart() {
  const isRepeated = hasFailedBefore
  hasFailedBefore = true
  const thisVersion = document.querySelector('script[type=module][src]')?.getAttribute('src')
  if (!thisVersion) return
  const page = await fetch(window.location.pathname, { cache: 'no-store', signal: AbortSignal.timeout(5000) })
    .then(answer => (answer.ok ? answer.text() : ''))
    .catch(() => '')
  if (!page) return
  if (!page.includes(thisVersion)) return 'release'
  if (isRepeated) return 'remembered'
}

/** The build's loader asks for a style sheet only once. One that didn't come is asked for again at the next press. */
export function retryLostStyles() {
  document.addEventListener('error', ({ target }) => {
    if (!(target instanceof HTMLLinkElement) || target.rel !== 'stylesheet') return
    document.addEventListener('click', () => target.replaceWith(target.cloneNode()), { once: true, capture: true })
  }, true)
}
