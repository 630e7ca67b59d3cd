import { dataService } from '@/services/requests/dataService'
import type { FormMessage } from '@/services/requests/formResult'
import { readCall } from './calls'
import { breaksLimits } from './limits'
import { displayErrorMessages, resetFields } from './messageBox'

/** What a page's own buttons may call, by name. */
export type Operations = Record<string, (...values: never[]) => unknown>

/** A page that the server made, as it stands in the app. Everything is looked up in this page only. */
export class ServerPage {
  constructor(readonly root: HTMLElement) {}

  find<E extends HTMLElement = HTMLInputElement>(id: string) {
    return this.root.querySelector<E>(`#${CSS.escape(id)}`)
  }

  all<E extends HTMLElement = HTMLInputElement>(selector: string) {
    return [...this.root.querySelectorAll<E>(selector)]
  }

  /** What a field holds; an absent one holds nothing. */
  value(id: string) {
    return this.find(id)?.value ?? ''
  }

  get form() {
    return this.root.querySelector('form')
  }

  /** Lets the page's elements call these operations under an alias, as in `bank.save()`. */
  publish(alias: string, operations: Operations) {
    const savers: HTMLElement[] = []
    for (const element of this.all<HTMLElement>('[data-call]')) {
      // A button with a purpose of its own doesn't send the form too.
      if (element.matches('button, input[type=submit]')) element.setAttribute('type', 'button')
      // Others may ask whether the button is to be shown.
      const call = element.dataset.call!.split('\n').map(readCall)
        .find(call => call?.alias === alias && Object.hasOwn(operations, call.operation))
      if (!call) continue
      const type = eventOf(element)
      element.addEventListener(type, (event) => {
        event.preventDefault()
        if (type === 'submit') event.stopPropagation()
        operations[call.operation]!(...call.values as never[])
      })
      if (type !== 'click') continue
      if (!element.matches('button, input, a[href], label, summary')) actAsButton(element)
      if (operations[call.operation] === operations.save) savers.push(element)
    }
    if (operations.save && !savers.length) savers.push(...this.all(submitButtons))
    this.saveWithEnter(savers)
    this.root.addEventListener('submit', (event) => {
      event.preventDefault()
      void operations.save?.()
    })
  }

  /** Enter in a field is a press on the first Save that the user could press, unless that is marked "data-press-only". */
  private saveWithEnter(savers: HTMLElement[]) {
    this.root.addEventListener('keydown', (event) => {
      const field = event.target
      const isEntry = field instanceof HTMLInputElement && !/^(button|submit|reset|image|file)$/.test(field.type)
      if (event.key !== 'Enter' || !isEntry || event.isComposing || event.defaultPrevented) return
      event.preventDefault()
      // A press leaves the field first, and its rules for a change run.
      field.blur()
      field.focus()
      savers.find(saver => canBePressed(saver) && !('pressOnly' in saver.dataset))?.click()
    })
    // A browser also sends a form by itself, as for Enter in a list.
    this.root.addEventListener('submit', (event) => {
      if (event.submitter && canBePressed(event.submitter)) return
      event.preventDefault()
      event.stopPropagation()
    }, { capture: true })
  }

  /**
   * Whether every editor holds what its limits allow. The first that doesn't says so. A hidden one is sent too: it
   * counts once it has been changed.
   */
  keepsLimits() {
    const counts = (control: HTMLInputElement) => isInView(control) || control.value !== control.defaultValue
    const wrong = this.all('[id$=Editor]:not([disabled])').find(control => counts(control) && breaksLimits(control))
    if (!wrong) return true
    if (isInView(wrong)) return wrong.reportValidity()
    const name = wrong.labels?.[0]?.textContent.replace(/[\s:*]+$/, '').trim() || 'A field'
    this.tell([{ Message: `${name} is hidden now, but needs correcting. ${wrong.validationMessage}` }])
    return false
  }

  /** What the form sends, in the way of a browser. Files don't go along. */
  get entries() {
    const entries = this.form ? [...new FormData(this.form)] : []
    return new URLSearchParams(entries.flatMap(([name, value]) =>
      (typeof value === 'string' ? [[name, value.replace(/\r?\n/g, '\r\n')]] : [])))
  }

  /** Sends the form to where it says. */
  post(): Promise<unknown> {
    return dataService.post(this.form?.getAttribute('action') ?? '', this.entries)
  }

  /** Shows reasons in the form's message box, in place of earlier ones. */
  tell(messages: FormMessage[]) {
    const box = this.find<HTMLElement>('msgbox') ?? this.addBox()
    resetFields(box)
    displayErrorMessages(box, messages)
  }

  private addBox() {
    const box = document.createElement('div')
    box.id = 'msgbox'
    ;(this.form ?? this.root).prepend(box)
    return box
  }
}

const submitButtons = 'form :is([type=submit], button:not([type])):not([data-call])'
const isInView = (element: Element) => !element.closest('[hidden]') && element.getClientRects().length > 0
const canBePressed = (element: Element) =>
  isInView(element) && !element.matches(':disabled, [disabled], .disabled, [aria-disabled=true]')

/** For the keyboard, a text that acts when it is pressed is none yet. */
function actAsButton(element: HTMLElement) {
  Object.assign(element, { tabIndex: 0, role: 'button' })
  element.addEventListener('keydown', (event) => {
    if (event.target !== element || (event.key !== 'Enter' && event.key !== ' ')) return
    event.preventDefault()
    element.click()
  })
}

function eventOf(element: HTMLElement) {
  if (element instanceof HTMLFormElement) return 'submit'
  const isChoice = element.matches('select, textarea, input:not([type=button], [type=submit], [type=reset], [type=image])')
  return isChoice ? 'change' : 'click'
}
