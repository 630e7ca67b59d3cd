/*
 * Runs a troop's initial order: choosing the troop, reading its order and the council's settings,
 * saving, submitting, and arranging the delivery. init() either opens a known troop's order or
 * asks for the troop, and open() fills the fields that the later steps share. onSaveClick() builds
 * its request from the sheet, the notes and isReady; orderId decides whether that creates or
 * changes an order. Where the answer asks for a delivery station, the booking dialog follows, and
 * the page is reloaded unless something was typed meanwhile.
 */
import { reactive } from 'vue'
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { openModal } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import { FirstSave, saveAgain } from '@/services/requests/FirstSave'
import { Reading } from '@/services/requests/Reading'
import { soon } from '@/services/requests/soon'
import type { OrderActions } from '@/services/session/navigationService'
import { sessionService, type CouncilPreferences } from '@/services/session/sessionService'
import { TimeZone } from '@/services/session/TimeZone'
import { showDay } from '@/services/tools/days'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import { withProductsOf } from '@/widgets/cookieCard/products'
import { noQuantities, OrderChanges } from '@/widgets/orderForm/OrderChanges'
import { deliveryStationService, type DeliveryStation } from '../appointments/deliveryStationService'
import { DeliveryBooking } from './delivery/DeliveryBooking'
import DeliveryStationOverlay from './delivery/DeliveryStationOverlay.vue'
import { initialOrderService, type InitialOrder, type InitialOrderReply } from './initialOrderService'
import { OrderSheet } from './OrderSheet'
import { strings } from './strings'

/** So long, a save waits for the stations to ask about. After that, the question shows without them. */
const patience = 5000

/** The one order with which a troop begins its season. */
export class InitialOrderController {
  /** No troop is known yet. */
  isSelecting = false
  /** Why the troop has no order to show. */
  message = ''
  readonly reading = new Reading()
  readonly timeZone = new TimeZone()
  deadline = ''
  reply: InitialOrderReply = {}
  sheet?: OrderSheet
  viewBy: 'girl' | 'cookies' = 'girl'
  notes = ''
  /** READY FOR REVIEW: the next save submits. */
  isReady = false
  actions: OrderActions = {}
  /** Null when it can't be read. */
  initialStation?: DeliveryStation | null
  /** The troop has still to say where its order is delivered. */
  lacksStation = false
  form = new FormRecord()
  changes = new OrderChanges()
  readonly _text = i18n.getResource(strings)

  private troopId: Id = 0
  private orderId = 0
  private saleType = ''
  private readonly firstSave = new FirstSave<InitialOrder, InitialOrderReply>()

  constructor(private _service = initialOrderService, private _session = sessionService) {}

  async init() {
    await this.reading.run(async () => {
      const { role } = await this._session.getMeInfo()
      // A troop user gets its own troop, whatever the address says. Others get the troop in the
      // address, but only if their role is known; without either, the troop has to be chosen.
      const troopId = enumHelper.isUserRoleTroop(role?.role) ? role?.troop_id : role && state.params.id as Id | undefined
      if (troopId) await this.open(troopId)
      else this.isSelecting = true
    })
  }

  get troopNumber() { return this.reply.troop_number || 'N/A' }
  get canSwitch() { return !!(this.actions.submittable || this.actions.unsubmittable) }

  /**
   * Until the sheet is there, no names are passed on, so the subtitle doesn't show "N/A" for a
   * troop that is still being read.
   */
  get subtitle() {
    const { troop, orderNumber } = this._text.status
    const number = this.reply.initial_order_number
    const names = this.sheet && `${troop} ${this.troopNumber}${number ? ` | ${orderNumber} ${number}` : ''}`
    return this.timeZone.above(names)
  }

  async onApplySelectTroop(id: Id) {
    // Reads the order before leaving the selection, so that a refusal can be shown here. It takes
    // all three to stay: a message, saveable being exactly false, and no stored order. A reply
    // that leaves saveable out goes on to the troop's page.
    const read = await waitFor(() => this._service.getInitialOrder(id))
    if (!read) return
    const { actions, order_id: orderId } = read.answer
    if (actions?.message && actions.saveable === false && !orderId) this.message = actions.message
    else await state.go('orders-initial-troop', { id })
  }

  clearOrderClick() {
    this.sheet?.clear()
    // Clearing only empties the sheet here; the server hears of it with a save.
    this.form.changed = true
  }

  async onSaveClick() {
    // An order without a single package isn't sent.
    if (!this.sheet?.total.value) return void this.changes.refuse(noQuantities)
    // Has to come before body(), because orderId goes into the body and decides below between
    // changing an order and creating one.
    if (this.firstSave.isOpen) {
      if (!await this.firstSave.settle(this.findStored, this.takeStored)) return
      if (this.orderId && !this.actions.saveable) return this.changes.reopen('Your order')
    }
    // Taken once and kept, both to send and to compare with the form when the answer arrives.
    const body = this.body()
    let booking: DeliveryBooking | undefined
    const { postOrder, putOrder } = this._service
    const done = body.status === 'SUBMIT' ? 'Order Saved and Submitted Successfully.' : 'Order Saved Successfully.'
    const saved = await this.changes.run(async () => {
      const answer = await (this.orderId ? putOrder(body) : this.firstSave.send(body, () => postOrder(body)))
      // What was typed meanwhile is still to be saved.
      if (JSON.stringify(this.body()) === JSON.stringify(body)) this.form.markSubmitted()
      // Must follow the comparison above. body() contains order_id, so a first save that goes from
      // 0 to, say, 70001 would otherwise look as if something had been typed meanwhile.
      this.orderId = answer.order_id || this.orderId
      this.actions = answer.actions ?? {}
      if (answer.select_delivery_station) {
        booking = this.newBooking()
        // Goes on with whichever comes first, the stations or the five seconds, so a slow list
        // can't keep the save from finishing.
        await Promise.race([booking.offerStations(), new Promise(resolve => setTimeout(resolve, patience))])
      }
      return answer
    }, { done, unanswered: saveAgain })
    if (!saved || saved.isLeft || !booking) return
    // With no station on offer there is nothing to ask, so the flag is taken back and a message
    // says so. Otherwise it stays set until book() has a booking.
    this.lacksStation = !booking.stations.isEmpty
    if (!this.lacksStation) toast('No delivery stations available.')
    // Who has gone on with the order isn't interrupted: the question waits below it.
    else if (!this.form.changed) await this.book(booking, true)
  }

  async onSwitchClick(isOn: boolean) {
    // Switching on sends nothing: it marks the form, and the next save submits. The same goes for
    // switching off an order that isn't submitted yet.
    if (isOn || !this.actions.unsubmittable) return void (this.form.changed = true)
    const result = await this.changes.unsubmit(String(this.orderId), 'Order Unsubmitted Successfully.')
    // Unsubmitting happens on the server at once. If it fails, the switch goes back on, since the
    // order is still submitted.
    if (result) this.actions = result.actions ?? {}
    else this.isReady = true
  }

  onDeleteClick() {
    // An order that was never stored has nothing to delete, so nothing is sent.
    if (this.orderId) return this.changes.remove({ id: this.orderId, number: this.reply.initial_order_number, form: this.form })
  }

  async onChangeDeliveryStation() {
    // A finished booking reloads the page, which would lose what was typed; hence the save comes
    // first.
    if (this.form.changed) return toast(this._text.delivery.saveFirst, 'warning')
    const booking = this.newBooking()
    // Not awaited, so the dialog opens at once and the stations come in while it shows.
    void booking.offerStations()
    await this.book(booking)
  }

  private async open(troopId: Id) {
    // These three don't depend on each other, so they are read together. The sale itself has to
    // wait, because the council's sale type decides which request gets it.
    const [reply, preferences, offered] = await Promise.all([
      this._service.getInitialOrder(troopId),
      this._session.getCouncilPreferences(),
      this._session.getCookiesAsArray('initial'),
    ])
    const { actions = {}, order_id: orderId = 0, notes } = reply
    // The server's refusal counts only for a troop that opens its own page without a stored order.
    // Whoever comes with a troop in the address has had that check in onApplySelectTroop(), or
    // sees the page regardless.
    const isClosed = !state.params.id && !actions?.saveable && !orderId
    this.message = (isClosed && actions?.message) || missingSettings(preferences)
    if (this.message) return

    // Can't be null at this point, since missingSettings() would have given a message and ended
    // the method.
    this.saleType = preferences.initialOrderSaleType!.toUpperCase()
    const isDirectSale = this.saleType === 'DIRECT'
    // Any setting other than CASES, in whatever letter case, means packages.
    const unit = preferences.uom?.initialOrder?.troop?.toUpperCase() === 'CASES' ? 'CASES' : 'PACKAGES'
    const stored = await (isDirectSale ? this._service.getDirectSale : this._service.getPreSale)(troopId)
    // Collects the lines of the troop, its booths and its girls into one list; each of these may
    // be absent, also when nothing is stored.
    const cookies = [stored, stored?.booths, ...stored?.girls ?? []].flatMap(row => row?.cookies ?? [])
    const products = await withProductsOf(cookies, offered)
    const dueDay = showDay(preferences.orderDates?.troopDueDate, 'MMMM D, YYYY')
    // Set only after every read above has succeeded, so a failure doesn't leave a half-filled
    // order behind.
    Object.assign(this, { troopId, reply, orderId: orderId ?? 0, actions: actions ?? {}, notes: notes ?? '' })
    this.isReady = !!actions?.submitted
    // An empty day leaves the deadline empty, so the time never stands alone.
    this.deadline = dueDay && `${dueDay} @ 11:59 PM`
    this.viewBy = isDirectSale ? 'cookies' : 'girl'
    this.sheet = new OrderSheet(products, stored ?? {}, unit, isDirectSale)

    // Comes last because readStation() takes the reply, orderId and troopId from the fields set
    // above.
    await soon(this.readStation())
  }

  /**
   * An order with an appointment has its station read. A stored order without one lacks a station
   * if the troop has any on offer, and also if that can't be found out, so that the question isn't
   * lost. An order that isn't stored yet is asked about nothing.
   */
  private async readStation() {
    const { reply, orderId, troopId } = this
    const stationId = reply.delivery_appointment?.station_id
    if (stationId) this.initialStation = await deliveryStationService.getDeliveryStation(stationId).catch(() => null)
    else if (orderId) this.lacksStation = await this._service.getDeliveryStations(troopId).then(hasStations, () => true)
  }

  /** A troop has one such order at most. */
  async findStored() {
    // A reply without an order id means there is none, and gives an empty list.
    const reply = await this._service.getInitialOrder(this.troopId)
    return reply.order_id ? [{ stored: reply }] : []
  }

  takeStored(reply: InitialOrderReply) {
    // Takes over the order's id and what may be done with it, but leaves the sheet and the notes
    // as typed.
    Object.assign(this, { reply, orderId: reply.order_id, actions: reply.actions ?? {} })
  }

  /**
   * Needs the sheet, so it can be called only after open() has finished. A new order goes out with
   * order_id 0.
   */
  private body(): InitialOrder {
    return {
      order_id: this.orderId,
      sale_type: this.saleType,
      troop_id: this.troopId,
      status: this.isReady ? 'SUBMIT' : 'SAVE',
      notes: this.notes,
      unit_of_measure: this.sheet!.unit,
      ...this.sheet!.toWire(),
    }
  }

  /**
   * Made reactive because the dialog is shown while the stations are still being added to it.
   */
  private newBooking() { return reactive(new DeliveryBooking(this.troopId, this.orderId)) as DeliveryBooking }

  /** The question that follows a save isn't closed by a tap that was on its way to the order. */
  private async book(booking: DeliveryBooking, mustAnswer = false) {
    // Undefined means that no station was booked. A station that couldn't be read is null, so it
    // still counts as one to edit.
    const title = this.initialStation === undefined ? 'Select Delivery Station' : 'Edit Delivery Station'
    const { entry } = state
    await openModal(DeliveryStationOverlay, { title, booking }, { size: 'large', closeicon: true, mustAnswer })
    // The dialog may have been closed before the answer, or for want of one.
    if (!await booking.mayBeBooked || state.entry !== entry) return
    // Cleared by hand as well, because the reload is skipped when something has been typed since.
    this.lacksStation = false
    if (!this.form.changed) await state.reload()
  }
}

/**
 * A missing answer, a missing list and an empty list all count as no stations.
 */
const hasStations = (answer: { stations?: unknown[] | null } | null) => !!answer?.stations?.length

/**
 * Both the sale type and the troop's unit must be set, since open() derives the sheet from them;
 * an empty text means that nothing is missing.
 */
const missingSettings = ({ initialOrderSaleType, uom }: CouncilPreferences) =>
  (initialOrderSaleType == null || !uom?.initialOrder?.troop ? 'Your council has not set up its initial orders yet.' : '')
