/*
 * Lists a troop's booth card payments in a grid and swaps in the detail of one virtual booth sale
 * while `detail` is set. The rules in `paymentRules` decide which actions a row offers; each
 * action ends in a call of the service. Refunding, delivering, approving and rejecting share
 * `change`, which sends the request and tells the user the outcome. A refund or delivery then
 * reloads the grid in place, while an approval or rejection goes back to a newly built list.
 */
import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { showFromTop } from '@/platform/page'
import { act, waitFor } from '@/services/requests/act'
import { firstMessage } from '@/services/requests/firstMessage'
import { TimeZone } from '@/services/session/TimeZone'
import { dayAsSent, showDay } from '@/services/tools/days'
import { showCents, toCents } from '@/services/tools/money'
import { i18n } from '@/services/vocabulary/i18n'
import { DataGrid } from '@/widgets/grid/DataGrid'
import {
  boothPaymentViewService, type BoothPaymentDetail, type BoothPaymentRow, type SaleChangeResult,
} from './boothPaymentViewService'
import { matchesSearch, offersOf, type PaymentOffer } from './paymentRules'

/**
 * A factory, because the controller needs a new grid at the start and again on each return from
 * the detail.
 */
const paymentsGrid = (request: () => Promise<BoothPaymentRow[] | null>) => new DataGrid<BoothPaymentRow>({
  id: 'gridContainer',
  // An answer of null becomes an empty list, so `emptyText` can show instead of the sort failing.
  // Higher ids come first.
  dataSource: async () => (await request() ?? []).sort((a, b) => b.id - a.id),
  rowKey: 'id',
  pageSize: 10,
  narrowPageSize: 5,
  headerFilter: true,
  fitted: true,
  emptyText: 'No card payments were found.',
  columns: [
    { key: 'transaction_number', caption: 'Transaction #' },
    { key: 'payment_type', caption: 'Type' },
    { key: 'cust_emailid', caption: 'Customer Email' },
    { key: 'package_qty', caption: 'Packages #', type: 'number' },
    { key: 'amount', caption: 'Amount', type: 'money' },
    { key: 'location_info', caption: 'Location' },
    {
      key: 'reserved_date',
      caption: 'Reservation Date',
      type: 'day',
      // The text goes through the same day helpers as the detail's, but in figures, as 4/9/2024.
      text: row => showDay(dayAsSent(row.reserved_date), 'M/D/YYYY'),
    },
    { key: 'status', caption: 'Status', status: true },
    { key: 'created_user', caption: 'Created By' },
    { key: 'action', caption: 'Actions', align: 'end', fixed: true, sortable: false, filterable: false },
  ],
})

/**
 * The shape that approval, rejection, refund and delivery have in common, so that `change` can run
 * any of them.
 */
type Request = (id: number) => Promise<SaleChangeResult | null>

/** A troop's card payments, and one of its virtual booth's sales in detail. */
export class BoothPaymentViewController {
  grid
  /** Shows in place of the list. */
  detail?: BoothPaymentDetail | null
  readonly timeZone = new TimeZone()

  /**
   * The service's functions are handed over without their object, here and in `change`. That works
   * because they are arrow functions that don't use `this`; a service passed in instead must keep
   * to it.
   */
  constructor(private readonly _service = boothPaymentViewService) {
    this.grid = paymentsGrid(_service.getBoothPayments)
  }

  applySearchFilter(text: string) {
    this.grid.filter = row => matchesSearch(row, text)
  }

  /**
   * Pairs each label that the row offers with its step. A pending virtual sale gets just
   * "Approve/Cancel", which opens the detail where the decision is made. `order` changes the
   * sequence of the labels, and leaves out those it doesn't name.
   */
  actionsOf(row: BoothPaymentRow, order?: PaymentOffer[]) {
    const steps: Record<PaymentOffer, () => unknown> = {
      'Resend Receipt': () => act(() => this._service.resendEmail(row.id), { done: 'Email is sent successfully.' }),
      'Approve/Cancel': () => this.selectFulfil(row.id),
      'View Details': () => this.selectFulfil(row.id),
      'Refund': () => this.selectRefund(row),
      'Set as Delivered': () => this.selectMarkDelivery(row.id),
    }
    return offersOf(row, order).map(label => ({ label, callback: steps[label] }))
  }

  onApprove() { return this.decide(this._service.postApprove, 'Sale has been approved. ') }
  onReject() { return this.decide(this._service.postReject, 'Sale has been cancelled. ') }

  /**
   * The new grid starts without the search filter, which was set on the old one.
   */
  backToListView() {
    this.grid = paymentsGrid(this._service.getBoothPayments)
    this.detail = undefined
    showFromTop()
  }

  /**
   * Without a read there is nothing to tell and the list stays; a read that answers null brings
   * the general message instead of an empty detail.
   */
  private async selectFulfil(id: number) {
    const read = await waitFor(() => this._service.getVirtualBoothPayment(id))
    if (!read) return
    if (!read.answer) return toast()
    this.detail = read.answer
    showFromTop()
  }

  private async selectRefund({ id, amount, is_virtual }: BoothPaymentRow) {
    const texts = i18n.getResource().common.confirmRefundPopup
    const text = `Booth Payment ${id}, ${showCents(toCents(amount))}\n${is_virtual ? texts.virtual_message : texts.message}`
    const agrees = () => confirm({ title: texts.title, text, no: texts.cancel, yes: texts.refund })
    if (await this.change(id, this._service.patchRefund, texts.confirmRefundMessage, agrees)) await this.grid.reload()
  }

  private async selectMarkDelivery(id: number) {
    if (await this.change(id, this._service.patchDelivered, 'Sale has been set as delivered. ')) await this.grid.reload()
  }

  private async decide(request: Request, done: string) {
    const decided = await this.change(this.detail!.id, request, done)
    // An answer with "ERROR" leads back to the list too. When the user has left the sale
    // meanwhile, the screen stays as it is.
    if (decided && !decided.isLeft) this.backToListView()
  }

  /** Tells the user what became of it. Gives something back when the server has answered, also with "ERROR". */
  private async change(id: number, request: Request, done: string, agrees?: () => Promise<boolean>) {
    const about = `Booth Payment ${id}`
    // `detail` stands for what is open, so an answer that comes after it changed counts as left,
    // and its message then names the payment.
    const changed = await act(() => request(id), { agrees, open: () => this.detail, about })
    if (!changed) return
    const { status, errors } = changed.answer || {}
    const whose = changed.isLeft ? `${about}: ` : ''
    if (status === 'ERROR') toast(whose + firstMessage(changed.answer))
    else toast(whose + ((status === 'SUCCESS' && errors?.[0]?.message) || done), 'success')
    return changed
  }
}
