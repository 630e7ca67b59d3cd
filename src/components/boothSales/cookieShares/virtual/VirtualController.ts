/*
 * Shows one order of donated packages, either a new one for a chosen troop or one opened by the id
 * in the address. A new sheet starts from the troop's girls with zeros, an opened one from the
 * stored order, and from then on both are saved by the same method. `orderId` decides whether that
 * creates or updates, and `actions` which buttons are offered.
 */
import { state } from '@/app/state'
import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { FirstSave } from '@/services/requests/FirstSave'
import type { OrderActions } from '@/services/session/navigationService'
import { sessionService } from '@/services/session/sessionService'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import { findOrders, type StoredAs } from '@/widgets/orderForm/findOrders'
import { goToDivider } from '@/widgets/orders/goToDivider'
import { ShareSheet, toGirlRow, type GirlRow } from '../ShareSheet'
import { virtualService, type VirtualBody, type VirtualCookieShareOrder } from './virtualService'

export interface VirtualShareRow extends GirlRow { quantity: number | null }

/** An order of donated packages that never pass through the troop's hands. */
export class VirtualController extends ShareSheet<VirtualShareRow> {
  /** The order stood before the screen opened, so its troop is not to be chosen. */
  readonly isOpened = !!state.params.orderId
  notes = ''
  /** A blank one keeps its line free. */
  programmeName = '\u00A0'
  /**
   * A new order has no reply yet to tell its rights, so saving is allowed until a reply replaces
   * this.
   */
  actions?: Partial<OrderActions> = { saveable: true }
  /** Where the division that made the order stands. */
  divider?: { isVirtual: boolean, reservationId?: number | null }
  private orderId = state.params.orderId as Id | undefined
  private firstSave = new FirstSave<VirtualBody, StoredAs<VirtualCookieShareOrder>>()

  constructor(private readonly _service = virtualService, private readonly _session = sessionService) {
    super()
  }

  init() {
    // The name is not waited for, and if it can't be read the blank line stays.
    this._session.getCouncilPreferences().then(({ cookieShare }) => { this.programmeName = cookieShare?.name || '\u00A0' }, () => {})
    if (this.isOpened) void this.open()
  }

  get title() {
    const title = ['Virtual Cookie Share', this.orderNumber].filter(Boolean).join(': ')
    // A stored order made by a division over all booths reads "Virtual Cookie Share: 4070001 |
    // Virtual Tovrin Booth Divider".
    return this.divider ? `${title} | ${this.divider.isVirtual ? 'Virtual ' : ''}Tovrin Booth Divider` : title
  }

  get subtitle() { return this.timeZone.above(this.programmeName) }
  get quantityTotal() { return this.rows.reduce((sum, row) => sum + (row.quantity ?? 0), 0) }
  get flags() { return { canSave: !!this.actions?.saveable, canDelete: !!this.actions?.deletable } }

  async onApplyContact(troopId?: Id) {
    if (!troopId || this.isOpened) return
    this.troopId = troopId
    this.firstSave = new FirstSave()
    this.notes = ''
    const troop = await this.read(() => this._service.getTroopGirls(troopId))
    // A failed, outdated or empty answer leaves the sheet without rows.
    if (troop?.girls) this.rows = troop.girls.map(girl => ({ ...toGirlRow(girl), quantity: 0 }))
  }

  onRetry() {
    return this.isOpened ? this.open() : this.onApplyContact(this.troopId)
  }

  async onSave() {
    // This holds for updates too: an order can't be brought down to nothing by saving, only
    // deleted.
    if (!this.quantityTotal) return toast('Please enter quantities to complete your virtual order', 'warning')
    const find = (sent: VirtualBody) => findOrders('COOKIE_SHARE', sent, this._service.getVirtualCookieShare)
    // If an earlier unanswered save is found among the stored orders, its id is taken over and the
    // save below becomes an update.
    if (!await this.firstSave.settle(find, ({ id }) => { this.orderId = id })) return
    // `orderId` must be read after settling, which may have set it.
    const { orderId, notes, firstSave } = this
    // A field that was cleared is null and goes out as 0, so each girl on the sheet is sent.
    const girls = this.rows.map(({ id, quantity }) => ({ id, quantity: quantity ?? 0 }))
    const body = { troop_id: this.troopId!, notes, girls }
    const reply = orderId
      ? await this.save(() => this._service.putVirtualCookieShare(orderId, body), 'Virtual order successfully updated.')
      : await this.save(() => firstSave.send(body, () => this._service.postVirtualCookieShare(body)), 'Virtual order successfully saved.')
    if (!reply) return
    // An id that is already known stays, whatever the reply to an update holds.
    this.orderId ||= reply.id
    // A reply without rights takes both buttons away.
    this.actions = reply.actions
  }

  async onDeleteClick() {
    const { title, cancel: no, delete: yes, confirmDeleteMessage: done } = i18n.getResource().common.confirmDeletePopup
    const agrees = () => confirm({ title: `${title} ${this.orderNumber}?`, no, yes })
    if (!await act(() => this._service.deleteOrder(this.orderId!), { agrees, done })) return
    // Must come before leaving, or notes typed before the deletion would bring up the question
    // about unsaved changes.
    this.form.markSubmitted()
    await state.go('orders', {}, { replace: true })
  }

  onGoToTovrinBoothDivider() {
    return goToDivider({ troopId: this.troopId, ...this.divider })
  }

  private async open() {
    const order = await this.read(() => this._service.getVirtualCookieShare(this.orderId!))
    if (!order) return
    this.takeRecord(order)
    this.troopId = order.troop_id
    this.notes = order.notes ?? ''
    this.actions = order.actions
    this.rows = (order.girls ?? []).map(girl => ({ ...toGirlRow(girl), quantity: girl.quantity ?? 0 }))
    // Also true when the field is missing; such an order was not made by a division and its title
    // gets no addition.
    if (order.tovrin_divider_id == null) return
    this.divider = { isVirtual: order.virtual_booth !== false, reservationId: order.reservation_id }
  }
}
