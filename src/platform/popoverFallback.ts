import { stripHolder } from './messages'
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
  for (const panel of dismissible()) if (panel !== wanted && !panel.contains(pressed)) turn(panel, false)
  if (wanted) turn(wanted)
}, true)

document.addEventListener('keydown', (event) => {
  const panel = event.key === 'Escape' && dismissible().at(-1)
  if (!panel) return
  event.preventDefault()
  turn(panel, false)
}, true)

// Nothing else gets above a modal dialog here, so the message strip moves into the topmost.
const holder = Object.assign(document.createElement('div'), { className: 'stripHolder' })
let modals: Element[] = []

new MutationObserver((changes) => {
  const turned = changes.map(({ target }) => target as Element)
  modals = [...modals.filter(modal => !turned.includes(modal)), ...turned].filter(modal => modal.matches('dialog[open]'))
  const topmost = modals.at(-1)
  topmost?.prepend(holder)
  stripHolder.value = topmost && holder
}).observe(document.body, { subtree: true, attributeFilter: ['open'] })
