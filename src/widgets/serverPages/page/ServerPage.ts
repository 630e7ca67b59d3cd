import { dataService } from '@/services/requests/dataService'
import type { FormMessage } from '@/services/requests/formResult'
import { readCall } from './calls'
import { isSlip } from './limits'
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

  /** Lets the page's elements call these operations under an alias, as in `bank.save()`, and Enter call `save`. */
  publish(alias: string, operations: Operations) {
    for (const element of this.all<HTMLElement>('[data-call]')) {
      // A button with a purpose of its own doesn't send the form too.
      if (element instanceof HTMLButtonElement) element.type = 'button'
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
      if (type === 'click' && !element.matches('button, input, a[href], label, summary')) actAsButton(element)
    }
    this.root.addEventListener('keydown', (event) => {
      const isEntry = event.target instanceof HTMLInputElement && !/^(button|submit|reset|image|file)$/.test(event.target.type)
      if (event.key !== 'Enter' || !isEntry || event.isComposing || event.defaultPrevented) return
      event.preventDefault()
      void operations.save?.()
    })
    this.root.addEventListener('submit', (event) => {
      event.preventDefault()
      void operations.save?.()
    })
  }

  /** Whether every editor in view holds what its limits allow. The first that doesn't says so. */
  keepsLimits() {
    const wrong = this.all('[id$=Editor]').find(control => control.getClientRects().length && breaksLimits(control))
    return wrong?.reportValidity() ?? true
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

/** Limits that only guide the user keep back nothing but what is half typed. */
function breaksLimits(control: HTMLInputElement) {
  if (!('guides' in control.dataset)) return !control.checkValidity()
  return control.validity.badInput || (control.type === 'date' && isSlip(control.value))
}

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
