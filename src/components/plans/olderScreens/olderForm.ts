import type { Component } from 'vue'
import { state } from '@/app/state'
import { confirm, notify, openModal } from '@/platform/dialogs'
import { act, pleaseWait } from '@/services/requests/act'
import { PlanForm } from '../planForm/PlanForm'

export const yesOrNo = [{ value: true, text: 'Yes' }, { value: false, text: 'No' }]

/** The lines of a message box whose conditions hold, in their order. */
export const linesThatApply = (conditions: Record<string, unknown>) => Object.keys(conditions).filter(line => conditions[line])

/** A code as the choices of the older forms hold it. */
export const asText = (code: unknown) => String(code ?? '')

/** The form of an older editor: it tells its errors in a message box, and ends in its list. */
export class OlderForm extends PlanForm {
  /** Of the stored plan; 0 for a new one. */
  readonly planId = Math.max(0, Number(state.params.id) || 0)
  serverError = ''
  private hasDialog = false

  constructor(private readonly listState: string) {
    super()
  }

  /** What the message box says, once Save has been tried. */
  linesFor(errors: string[]) {
    return this.submitted ? [...errors, this.serverError].filter(Boolean) : []
  }

  async submit(errors: string[], send: () => Promise<unknown>) {
    this.serverError = ''
    this.invalidate()
    if (errors.length) return
    if (await this.save(send, { failed: (message) => { this.serverError = message } })) await this.cancel()
  }

  cancel() {
    return state.go(this.listState)
  }

  /** One row dialog at a time. It gives a changed copy of the row, or nothing on Cancel. */
  async editRow<Row>(dialog: Component, props: { title: string, data: Row }, size: 'small' | 'medium') {
    if (this.hasDialog) return undefined
    this.hasDialog = true
    return openModal<Row>(dialog, props, { mustAnswer: true, size }).finally(() => { this.hasDialog = false })
  }
}

export function assignToAll(title: string, text: string, send: () => Promise<unknown>) {
  const agrees = () => confirm({ title, text })
  return act(send, { text: pleaseWait, agrees, failed: message => notify(message, 'error', 7000) })
}
