const controls = 'button, a, input, select, [role=button], [data-once]'

/** What the user has pressed or chosen, for as long as the page deals with it. */
let pressed: Element | undefined

/** As it is before any test replaces it. */
const later = setTimeout

export const pressedControl = () => pressed

/** What follows now is about this control, as what follows a question is about the press that has led to it. */
export function dealWith(control?: Element) {
  pressed = control
  later(() => { if (pressed === control) pressed = undefined })
}

// A key's press and a form that is sent arrive as clicks too; a file or an entry of a list is chosen without any.
for (const type of ['click', 'change']) {
  window.addEventListener(type, ({ target }) => {
    if (target instanceof Element) dealWith(target.closest(controls) ?? target)
  }, true)
}

/** Shows on the button or link that it is at work, until what this gives back is called. */
export function markBusy(control?: Element) {
  const button = control?.closest('button, a')
  button?.setAttribute('aria-busy', 'true')
  return () => button?.removeAttribute('aria-busy')
}
