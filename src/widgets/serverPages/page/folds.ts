import type { ServerPage } from './ServerPage'
import './folds.css'

/** Lets the groups of a page of permissions fold: the groups begin shut, their parts open. */
export function foldPermissions(page: ServerPage) {
  for (const group of page.all<HTMLElement>('.permission-group')) {
    makeFold(group, '.Header', '.tab', ['minimize', 'maximize'], false)
  }
  for (const group of page.all<HTMLElement>('.permission-subgroup')) {
    makeFold(group, '.SubHeader', '.subtab', ['subminimize', 'submaximize'], true)
  }
}

/** A press on the header or a toggle opens and closes the body, and shows the toggle for the way back. */
function makeFold(group: HTMLElement, header: string, body: string, toggles: [open: string, closed: string], isOpen: boolean) {
  const head = group.querySelector<HTMLElement>(header)
  const contents = [...group.querySelectorAll<HTMLElement>(body)]
  const [closer, opener] = toggles.map(toggle => group.querySelector<HTMLElement>(`[id="${toggle}"]`))
  if (!head || !contents.length) return
  // A header may hold controls of its own, such as a box that ticks the whole group.
  const controls = [...head.querySelectorAll<HTMLInputElement>('input, select, textarea, button, [data-call]')]
    .filter(control => !closer?.contains(control) && !opener?.contains(control))
    .flatMap(control => [control, ...control.labels ?? []])
  // A screen reader finds no control inside a button.
  const handle = [head, ...head.querySelectorAll<HTMLElement>('th, td')]
    .find(part => !controls.some(control => part.contains(control))) ?? head
  const show = () => {
    for (const content of contents) content.hidden = !isOpen
    closer?.toggleAttribute('hidden', !isOpen)
    opener?.toggleAttribute('hidden', isOpen)
    handle.setAttribute('aria-expanded', String(isOpen))
  }
  const turn = (event: Event) => {
    if (controls.some(control => control.contains(event.target as Node))) return
    event.preventDefault()
    isOpen = !isOpen
    show()
  }
  // All of the header folds, so a double tap is one tap beside its handle too.
  head.dataset.once = ''
  head.addEventListener('click', turn)
  head.addEventListener('keydown', event => (event.key === 'Enter' || event.key === ' ') && turn(event))
  for (const toggle of [closer, opener]) if (!head.contains(toggle ?? null)) toggle?.addEventListener('click', turn)
  handle.setAttribute('role', 'button')
  handle.tabIndex = 0
  show()
}
