/*
 * Carries out what a user can do to listed orders: open, delete, change the status, or go to a
 * booth divider. A menu entry leads either to a screen or to an action, and `run` sends it the
 * right way. Single and bulk status changes use the same request, one with a single id and the
 * other with all eligible ids. Both read the results per order, tell the user how it went and then
 * have the list searched again.
 */
import { state } from '@/app/state'
import { confirm, openModal } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act, waitFor } from '@/services/requests/act'
import type { MeInfo } from '@/services/session/sessionService'
import { i18n } from '@/services/vocabulary/i18n'
import { confirmDelete, confirmOwing, confirmSubmit, tellQueued, titleOf } from '@/widgets/orderForm/OrderChanges'
import { ordersService, type OrderStatusChange } from '@/widgets/orderForm/ordersService'
import { goToDivider } from '@/widgets/orders/goToDivider'
import { orderService } from '../orderService'
import FailedOrders from './FailedOrders.vue'
import type { OrderList } from './OrderList'
import { getOrderEllipsis, type MenuEntry } from './rowMenu'
import type { OrderGridRow } from './rows'

export type Status = OrderStatusChange['status']

/**
 * `right` names the user's permission that offers the action, `flag` the mark in a row's actions
 * that makes the order eligible, and `done` the word for the messages.
 */
const bulkActions = {
  APPROVE: { label: 'Approve all', right: 'hasApproveOrderPermission', flag: 'approvable', done: 'approved' },
  SUBMIT: { label: 'Submit All', right: 'hasSubmitOrderPermission', flag: 'submittable', done: 'submitted' },
  UNSUBMIT: { label: 'Unsubmit all', right: 'hasUnSubmitOrderPermission', flag: 'unsubmittable', done: 'unsubmitted' },
} as const

/** Without a number it asks about all orders. */
function confirmApprove(number?: string) {
  const texts = i18n.getResource().common.confirmApprovePopup
  return confirm({ title: titleOf(texts, number), yes: texts.submit, no: texts.cancel })
}

/** What is done to the listed orders, one by one or in bulk. After each change the list is searched again. */
export class RowActions {
  constructor(private me: MeInfo, private list: OrderList, private searchAgain: () => unknown, private _orders = ordersService) {}

  get actionOptions() {
    // Options for which the user lacks the permission are left out, so the list can be empty.
    const allowed = Object.entries(bulkActions).filter(([, { right }]) => this.me[right])
    return allowed.map(([code, { label }]) => ({ code: code as Status, value: label }))
  }

  menuOf(row: OrderGridRow) {
    const { role } = this.me
    // The second argument is true for a council user of role level 1, which matters just for
    // orders that fit none of the menu's kinds.
    return getOrderEllipsis(row, role?.role === 'Council' && role.role_level === 1)
      .map(entry => ({
        label: entry.label,
        removes: 'action' in entry && entry.action === 'DELETE',
        callback: () => void this.run(entry, row),
      }))
  }

  async goToTovrinDivider(dividerId: number) {
    const found = await waitFor(() => orderService.getReservationByTovrinDivider(dividerId))
    if (!found) return
    const { id: reservationId, troop_id: troopId, is_virtual: isVirtual } = found.answer
    await goToDivider({ troopId, reservationId, isVirtual })
  }

  async onApplyAction(status: Status) {
    const { flag, done } = bulkActions[status]
    const rows = this.list.grid.takeAll()
    if (!rows) return
    // Of five rows with three approvable, three ids are sent. The others are passed over without a
    // message.
    const ids = rows.filter(row => row.actions[flag]).map(row => row.id)
    if (!ids.length) return toast(`None of the listed orders can be ${done}.`, 'warning')
    // Approval is the one bulk action here that comes with a question.
    const agrees = status === 'APPROVE' ? () => confirmApprove() : undefined
    const sent = await act(() => this._orders.patchOrderStatus({ ids, status }), { agrees })
    if (!sent) return
    const results = sent.answer ?? []
    // QUEUED counts as not yet successful, so it is looked for first. A single queued order brings
    // up the queue message in place of the list of failures.
    const failed = results.filter(result => result.status !== 'SUCCESS')
    if (failed.some(result => result.status === 'QUEUED')) void tellQueued(status)
    else if (results.length && !failed.length) toast(`All eligible orders have been successfully ${done}`, 'warning')
    else void openModal(FailedOrders, { title: `The following orders could not be ${done}`, failed })
    // Also reached when some orders failed, since others in the same request may have changed.
    this.searchAgain()
  }

  private run(entry: MenuEntry, row: OrderGridRow) {
    if ('screen' in entry) return state.go(...entry.screen)
    // The id is there, because the menu offers this entry just for rows that have one.
    if (entry.action === 'DIVIDER') return this.goToTovrinDivider(row.tovrinBoothDividerId!)
    return entry.action === 'DELETE' ? this.deleteOrder(row) : this.updateStatus(row, entry.action)
  }

  private deleteOrder(row: OrderGridRow) {
    // The request runs inside the grid's own deletion, so the grid knows which row is going while
    // the server is asked.
    const deletion = () => this.list.grid.deleteRows([row], () => this._orders.deleteOrder(row.id))
    return act(deletion, { agrees: () => confirmDelete(row.order) })
  }

  private async updateStatus({ id, order, owingwarning, actions }: OrderGridRow, status: Status) {
    // UNSUBMIT has no question and goes ahead without one. Approving an order with an owing
    // warning asks about that instead of the usual approval.
    const questions: Partial<Record<Status, () => Promise<boolean>>> = {
      SUBMIT: () => confirmSubmit(order),
      APPROVE: () => (owingwarning ? confirmOwing() : confirmApprove(order)),
    }
    const sent = await act(() => this._orders.patchOrderStatus({ ids: [id], status }), { agrees: questions[status] })
    if (!sent) return
    // One id was sent, so the first result is the one for this order.
    const result = sent.answer?.[0]
    // A queued order keeps its row as it is. A failure shows its error code and ends here without
    // a new search. A success updates the row at once, and keeps the old actions if the answer
    // brings none.
    if (result?.status === 'QUEUED') void tellQueued(status)
    else if (result?.status !== 'SUCCESS') return toast(result?.error_code)
    else this.list.change(id, { status: result.order_status ?? '', actions: result.actions ?? actions })
    this.searchAgain()
  }
}
