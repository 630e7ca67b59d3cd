import { placeBeside } from '@/elements/placeBeside'
import type { ServerPage } from './ServerPage'
import './hints.css'

/** One bubble for all hints of a page, beside the mark that is pointed at, tapped, or reached with the Tab key. */
export function showHints(page: ServerPage, marks: string) {
  const hint = Object.assign(document.createElement('p'), { className: 'pageHint', hidden: true })
  hint.setAttribute('role', 'tooltip')
  ;(page.find('popupContainer') ?? page.root).append(hint)
  const hide = () => { hint.hidden = true }
  for (const mark of page.all<HTMLElement>(marks)) {
    const text = mark.dataset.tooltip ?? ''
    const show = () => {
      hint.textContent = text
      Object.assign(hint.style, { top: '', bottom: '', ...placeBeside(mark, 300) })
      hint.hidden = false
    }
    mark.classList.add('hintMark')
    mark.tabIndex = 0
    mark.setAttribute('role', 'img')
    mark.setAttribute('aria-label', text)
    for (const event of ['mouseenter', 'focus']) mark.addEventListener(event, show)
    for (const event of ['mouseleave', 'blur']) mark.addEventListener(event, hide)
  }
}
