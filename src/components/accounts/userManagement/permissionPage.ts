import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { dataService } from '@/services/requests/dataService'
import { placeBeside } from '@/elements/placeBeside'
import './userPages.css'

const { Deny, Inherit, Grant } = dataService.ENUMS.PERMISSIONSTATE
const states = { btnDenyAll: Deny, btnGlobalAll: Inherit, btnGrantAll: Grant }

/** Brings the server's page of rights to life: its groups fold, its hints show, and its buttons work. */
export function dressPermissions(page: ServerPage) {
  for (const group of page.all<HTMLElement>('.permission-group')) makeFold(group, '.Header', '.tab', ['#minimize', '#maximize'], false)
  for (const group of page.all<HTMLElement>('.permission-subgroup')) makeFold(group, '.SubHeader', '.subtab', ['#subminimize', '#submaximize'], true)
  showHints(page)
  for (const [id, state] of Object.entries(states)) {
    page.find(id)?.addEventListener('click', (event) => {
      event.preventDefault()
      for (const radio of page.all('[type=radio]')) radio.checked = radio.value === state
    })
  }
  page.find('btnSave')?.setAttribute('data-call', 'permission.save()')
  page.find('btnCancel')?.setAttribute('data-call', 'permission.cancel()')
}

/** A press on the header opens and closes the body, and shows the toggle for the way back. */
function makeFold(group: HTMLElement, header: string, body: string, toggles: [open: string, closed: string], isOpen: boolean) {
  const find = (selector: string) => group.querySelector<HTMLElement>(selector)
  const [head, content] = [find(header), find(body)]
  if (!head || !content) return
  const show = () => {
    content.hidden = !isOpen
    find(toggles[0])?.toggleAttribute('hidden', !isOpen)
    find(toggles[1])?.toggleAttribute('hidden', isOpen)
    head.ariaExpanded = String(isOpen)
  }
  const turn = (event: Event) => {
    event.preventDefault()
    isOpen = !isOpen
    show()
  }
  // The second press of a double one belongs to the first.
  head.addEventListener('click', event => event.detail > 1 || turn(event))
  head.addEventListener('keydown', event => (event.key === 'Enter' || event.key === ' ') && turn(event))
  Object.assign(head, { role: 'button', tabIndex: 0 })
  show()
}

/** One pop-over for all hints, beside the mark that is pointed at or reached with the Tab key. */
function showHints(page: ServerPage) {
  const hint = document.createElement('div')
  Object.assign(hint, { className: 'permissionHint', popover: 'manual', role: 'tooltip' })
  ;(page.find('popupContainer') ?? page.root).append(hint)
  const hide = () => hint.hidePopover()
  for (const mark of page.all<HTMLElement>('.info')) {
    const text = mark.dataset.tooltip ?? ''
    const show = () => {
      hint.textContent = text
      Object.assign(hint.style, { top: '', bottom: '', ...placeBeside(mark, 300) })
      hint.showPopover()
    }
    Object.assign(mark, { tabIndex: 0, role: 'img', ariaLabel: text })
    for (const event of ['mouseenter', 'focus']) mark.addEventListener(event, show)
    for (const event of ['mouseleave', 'blur']) mark.addEventListener(event, hide)
  }
}
