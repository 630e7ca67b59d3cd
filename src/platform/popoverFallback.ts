/*
 * Shows and hides panels by a class, which is the only record of whether one is open. Each way to
 * open or close one goes through `turn`, which sends the toggle events before and after the
 * change. Loading the module installs the methods and both listeners.
 */
import './popoverFallback.css'

/** Gives browsers that lack them as much of the `popover` attribute and its methods as the app uses. */
const shownClass = 'shownPopover'

function turn(panel: HTMLElement, open = !panel.classList.contains(shownClass)) {
  if (open === panel.classList.contains(shownClass)) return
  const tell = (type: string) => panel.dispatchEvent(Object.assign(new Event(type), { newState: open ? 'open' : 'closed' }))
  tell('beforetoggle')
  panel.classList.toggle(shownClass, open)
  tell('toggle')
}

const dismissible = () => [...document.querySelectorAll<HTMLElement>(`.${shownClass}:not([popover=manual])`)]

HTMLElement.prototype.showPopover = function () { turn(this, true) }
HTMLElement.prototype.hidePopover = function () { turn(this, false) }

document.addEventListener('click', ({ target }) => {
  const pressed = target as Element
  const wanted = document.getElementById(pressed.closest('[popovertarget]')?.getAttribute('popovertarget') ?? '')
  // The wanted panel is spared here: closed already, it would be opened again by its own button
  // below.
  for (const panel of dismissible()) if (panel !== wanted && !panel.contains(pressed)) turn(panel, false)
  if (wanted) turn(wanted)
}, true)

document.addEventListener('keydown', (event) => {
  const panel = event.key === 'Escape' && dismissible().at(-1)
  if (!panel) return
  event.preventDefault()
  turn(panel, false)
}, true)
