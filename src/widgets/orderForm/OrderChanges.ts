import { state } from '@/app/state'
import type { FormRecord } from '@/forms/form'
import { alert, confirm } from '@/platform/dialogs'
import { timeToRead, toast, type MessageType } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { isChanging } from '@/services/requests/unanswered'
import type { ActOptions } from '@/services/requests/action'
import { firstMessage } from '@/services/requests/firstMessage'
import { mayBeSaved } from '@/services/requests/http'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import type { OrderKind } from './orderKinds'
import { ordersService, type OrderStatusChange } from './ordersService'

export const noQuantities = 'Please enter quantities to complete your order'

/** "Are you sure you want to delete order 123?" */
export const titleOf = ({ title, message }: { title: string, message: string }, number?: string) =>
  (number ? `${title} ${number}?` : message)

export function confirmDelete(number?: string, yes?: string) {
  const texts = i18n.getResource().common.confirmDeletePopup
  return confirm({ title: titleOf(texts, number), yes: yes ?? texts.delete, no: texts.cancel })
}

export function confirmSubmit(number?: string, text?: string) {
  const texts = i18n.getResource().common.confirmSubmitPopup
  return confirm({ title: titleOf(texts, number), text, yes: texts.submit, no: texts.cancel })
}

export function confirmOwing() {
  const { title, message, yes, no } = i18n.getResource().common.confirmTroopFundOwingWarningPopup
  return confirm({ title, text: message, yes, no })
}

const queuedTitles = { APPROVE: 'Approved all orders', SUBMIT: 'Submit all orders', UNSUBMIT: 'Unsubmit all orders' }

/** The server changes the status later, in a job of its own. */
export const tellQueued = (status: OrderStatusChange['status']) => alert(
  `Queued for processing (${queuedTitles[status]})`,
  'All orders have been queued for processing.  You may nagivate away from this screen to do other work. '
  + 'You can view the progress of your submitted job in the \'View Submitted Jobs\' screen; '
  + 'or by periodically refreshing this screen to view the updated order status.',
)

/** Every request that changes the order on a screen goes through here. */
export class OrderChanges {
  /** Why the last one wasn't done. It stays to be read after its toast has gone. */
  refusal = ''

  constructor(private _orders = ordersService) {}

  get busy() { return isChanging() }

  run<T>(work: () => Promise<T>, options: ActOptions = {}) {
    this.refusal = ''
    return act(() => work().catch((failure: unknown) => {
      this.refusal ||= (mayBeSaved(failure) && options.unanswered) || firstMessage(failure)
      throw failure
    }), options)
  }

  /** Tells why nothing is sent, or why nothing came of it. */
  refuse(text: string, type: MessageType = 'warning', duration?: number): false {
    this.refusal = text
    toast(text, type, duration)
    return false
  }

  /** A first save without an answer has made an order that can't be changed, as it was submitted with it: it shows as it is stored. */
  async reopen(name: string) {
    toast(`${name} is there already, as you first sent it.`, 'success', timeToRead)
    await state.go(state.name, state.params, { reload: true, replace: true, unasked: true })
  }

  /** Asks, deletes, and leaves for the list of orders. */
  async remove({ id, number, form }: { id: Id, number?: string, form: FormRecord }, deletion?: OrderKind['deletion']) {
    const { path, yes, done = i18n.getResource().common.confirmDeletePopup.confirmDeleteMessage } = deletion ?? {}
    if (!await this.run(() => this._orders.deleteOrder(id, path), { agrees: () => confirmDelete(number, yes), done })) return
    form.overrideUnsavedPrompt = true
    await state.go('orders', {}, { replace: true })
  }

  /** Gives the server's answer back when the order is open again now. */
  async unsubmit(id: string, done: string) {
    const sent = await this.run(() => this._orders.patchOrderStatus({ ids: [id], status: 'UNSUBMIT' }))
    if (!sent) return
    const result = sent.answer?.[0]
    if (result?.status === 'QUEUED') return void tellQueued('UNSUBMIT')
    if (result?.status !== 'SUCCESS') return void this.refuse(result?.error_code || firstMessage(null), 'error')
    toast(done, 'success')
    return result
  }
}
