/*
 * Runs the screen of a transfer, new or stored. init opens the order form and either shows the
 * stored parties or offers the types that the user may make. The contacts of giver and receiver
 * then decide whether a new transfer is ready, and what is still missing. Saving may first ask
 * about a troop's debt, and afterwards the parties are shown anew because their stock has moved.
 * Printing works from the stored order and reads the parties again.
 */
import dayjs from 'dayjs'
import { state } from '@/app/state'
import { PerChoice } from '@/forms/PerChoice'
import { printPlannedOrder, printTransfer } from '@/components/orders/receipt/receipt'
import type { TransferKind } from '@/services/session/sessionService'
import { codes } from '@/services/vocabulary/codes'
import type { IconName } from '@/elements/icons'
import type { Id } from '@/services/vocabulary/id'
import { CookieCounts } from '@/widgets/cookieCard/CookieCounts'
import { confirmOwing } from '@/widgets/orderForm/OrderChanges'
import type { OrderKind } from '@/widgets/orderForm/orderKinds'
import { OrderForm } from '@/widgets/orderForm/OrderForm'
import { goToDivider } from '@/widgets/orders/goToDivider'
import { populateContact, readParty, type PartyContact } from '@/widgets/pickers/partyContact'
import { transferTypeOf } from '../transferTypes'
import { linesOf, partyOf, plannedOrderOf } from './receiptDetails'
import { transferOrderService, type TransferFields, type TransferOrigin } from './transferOrderService'

const transfer: OrderKind<TransferFields> = {
  path: 'transfer',
  type: 'TRANSFER',
  title: 'Transfer Order',
  name: 'Transfer order',
  notesLabel: 'Order Notes',
  fields: { type: 'sent', from_id: 'sent', to_id: 'sent', receipt_number: 'sent' },
  // The settings are keyed by the type in small letters, "T2G" as "t2g". Without a type or a
  // setting the unit is packages.
  unit: ({ transfer }, { type = '' }) => transfer?.[type.toLowerCase() as TransferKind] ?? codes.UNIT_OF_MEASURE_PACKAGES,
  hasBooths: ({ type }) => transferTypeOf(type).hasBooths,
  toWire: body => body,
  buttons: ['canSave', 'canDelete'],
}

/** Cookies that move from a girl, a troop or a cupboard to another one. */
export class TransferOrderController {
  order = new OrderForm<TransferFields, TransferOrigin>(transfer)
  transferTypeOptions: { code: string, value: string }[] = []
  fromContact?: PartyContact
  toContact?: PartyContact
  /** The parties of a stored transfer. */
  organizations?: { from: Id, to: Id }
  origin: TransferOrigin = {}
  /** It is known what is transferred, and by whom when it is stored. */
  isOpen = false
  /**
   * Keeps the counts entered under each type, and init starts it anew with the first type of a new
   * transfer.
   */
  private countedFor = new PerChoice<CookieCounts>(undefined)

  constructor(private _service = transferOrderService) {}

  async init() {
    const { orderId, transferType } = state.params
    // Only a new transfer needs the types. They are handed to open, which returns their answer
    // beside the stored order.
    const opened = await this.order.open(orderId ? undefined : this._service.getTransferOrderTypes())
    // Nothing was opened, so isOpen stays false and no party is shown.
    if (!opened) return
    const { stored, answer: types = [] } = opened
    if (stored) {
      this.origin = stored
      this.showParties()
    } else {
      this.transferTypeOptions = types.map(code => ({ code, value: transferTypeOf(code).label }))
      // A type from the address counts only if the user may make it, otherwise the first one is
      // taken. With no types at all it stays undefined and isOpen stays false.
      this.order.fields.type = types.find(code => code === transferType) ?? types[0]
      // It has to begin with the type just chosen, so that the first counts are kept under that
      // type when another is picked.
      this.countedFor = new PerChoice(this.order.fields.type)
    }
    this.isOpen = !!this.order.fields.type
  }

  get type() { return transferTypeOf(this.order.fields.type) }

  /** It comes from a divider of booth sales. */
  get isDivided() { return !!this.origin.tovrin_divider_id }
  /**
   * Only an explicit false makes a divider not virtual; when the server leaves the field out, it
   * counts as virtual.
   */
  get isVirtualBooth() { return this.isDivided && this.origin.virtual_booth !== false }

  get title() {
    return [
      'Transfer Order',
      this.order.number,
      this.origin.created_from_planned_order && '| Approved Planned Order',
      this.isDivided && (this.isVirtualBooth ? '| Virtual Tovrin Booth Divider' : '| Tovrin Booth Divider'),
    ].filter(Boolean).join(' ')
  }

  get orderDate() {
    const { createdTimestamp } = this.order
    return createdTimestamp && dayjs(createdTimestamp).format('MMMM D, YYYY @ h:mm A')
  }

  get subtitle() { return this.order.timeZone.above(this.orderDate && `Order Date: ${this.orderDate}`) }

  /**
   * A stored transfer is ready by its id alone, while a new one needs two different parties.
   */
  get isReady() { return Boolean(this.order.id || (this.fromContact && this.toContact && !this.isOneParty)) }
  /**
   * The first and third letters of the type are the kinds of giver and receiver. Ids are compared
   * only when the kinds agree, since a girl and a troop are different parties even with the same
   * id, and as texts, since an id may be a number or a string.
   */
  get isOneParty() {
    const [giver, , receiver] = this.order.fields.type ?? ''
    return giver === receiver && !!this.fromContact && String(this.fromContact.id) === String(this.toContact?.id)
  }

  /**
   * The same party on both sides is told first, because both contacts are there and nothing else
   * would be left to choose.
   */
  get missing() {
    if (this.isOneParty) return 'Cookies can\'t be transferred to the one who has them. Choose another receiver.'
    const open = [!this.fromContact && 'who gives', !this.toContact && 'who receives'].filter(Boolean)
    return this.isOpen ? `Choose ${open.join(' and ')} the cookies.` : undefined
  }

  /** The parties belong to the type, and so do the quantities in its unit. */
  changeTransferType() {
    const { order } = this
    // Puts the present counts aside and takes up those of the new type, or empty ones when it has
    // none yet. Going from T2G to T2T and back brings the first counts again.
    order.cookies = this.countedFor.turnTo(order.fields.type, order.cookies) ?? new CookieCounts()
  }

  async onSaveTransfer() {
    const { order, fromContact, toContact } = this
    // Only a new transfer takes its parties from the contacts; a stored one keeps the ids it came
    // with.
    if (!order.id) Object.assign(order.fields, { from_id: fromContact?.id, to_id: toContact?.id })
    // The question is passed as a function, for save to call. When nothing is saved, fields and
    // parties stay as they are.
    const saved = await order.save(() => this.mayOweMore())
    if (!saved) return
    // The server's receipt number replaces the entered one.
    order.fields.receipt_number = saved.receipt_number
    this.showParties()
  }

  private async mayOweMore() {
    // Asks only if the type makes a troop owe and the receiver carries a warning; in other cases
    // the answer is yes at once.
    return !this.type.owes || !this.toContact?.owingWarning || confirmOwing()
  }

  /** Shows the stored parties, with the stock that they have now. */
  private showParties() {
    const { from_id: from, to_id: to } = this.order.fields
    this.organizations = { from: from!, to: to! }
  }

  /**
   * Needs a stored order. A transfer made from a planned order prints that order's receipt
   * instead. Lines come from what was stored, so quantities entered since the last save are not
   * printed.
   */
  onPrint() {
    if (this.origin.created_from_planned_order) return printPlannedOrder(() => plannedOrderOf(this.order, this.origin))
    const { order, orderDate: date } = this
    const uom = order.unit!
    const { type = '', receipt_number: receiptNumber, from_id: giver, to_id: receiver } = order.fields
    const headers = { order: order.number, receiptNumber, date, type, notes: order.notes }
    const { cookies: lines } = order.stored!
    // The shown parties may still have the stock from before the last save.
    const read = async (kind: string | undefined, id: Id) => partyOf(populateContact(await readParty(kind, id), id, uom))
    return printTransfer(async () => {
      // Both parties are read side by side, and if either fails there are no details to print. For
      // "T2G" the giver is read as "T" and the receiver as "G".
      const [from, to] = await Promise.all([read(type[0], giver!), read(type[2], receiver!)])
      return { headers, from, to, uom, cookies: linesOf(order.cookies.rows, lines) }
    })
  }

  /** What may follow once the transfer is stored. */
  get nextSteps(): { label: string, icon?: IconName, go: () => unknown }[] {
    // Another transfer is offered only to those who may save this one, and the divider only if the
    // transfer came from one.
    return [
      { label: 'Print Receipt', icon: 'print', go: this.onPrint },
      { label: 'Go to Manage Orders', go: this.onGoToOrders },
      ...(this.order.actions.canSave ? [{ label: 'Make Another Transfer', go: this.onGoToTransfers }] : []),
      ...(this.isDivided ? [{ label: 'Tovrin Booth Divider', go: this.onGoToTovrinBoothDivider }] : []),
    ]
  }

  onGoToOrders() { return state.go('orders') }
  onGoToTransfers() { return state.go('orders-transfer', { transferType: this.order.fields.type }) }

  onGoToTovrinBoothDivider() {
    const { reservation_id: reservationId } = this.origin
    // The giver of the stored transfer is the troop whose divider is opened, so the parties must
    // have been shown before.
    return goToDivider({ troopId: this.organizations?.from, reservationId, isVirtual: this.isVirtualBooth })
  }
}
