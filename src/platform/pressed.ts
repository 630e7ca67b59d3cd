let pressed: Element | null = null

/** As it is before any test replaces it. */
const later = setTimeout

// A key's press and a form that is sent arrive as clicks too.
window.addEventListener('click', ({ target }) => {
  pressed = (target as Element).closest?.('button, a') ?? null
  later(() => { pressed = null })
}, true)

/** Shows on the button or link that is being dealt with that it is at work, until what this gives back is called. */
export function markBusy() {
  const control = pressed
  control?.setAttribute('aria-busy', 'true')
  return () => control?.removeAttribute('aria-busy')
}
