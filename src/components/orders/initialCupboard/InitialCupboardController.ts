/*
 * Runs a cupboard's initial order from finding the cupboard to the save. init() opens the order in
 * the address, takes the user's own cupboard, or leaves the choice to the picker. A chosen
 * cupboard arrives in onCupboardSelect(), which reads the order it may already have and hands it
 * to show(), where it is settled whether an order can be filled in or a message explains why not.
 * After a save, send() may first ask for a delivery station and then reloads the page.
 */
import { watch } from 'vue'
import { state } from '@/app/state'
import { openModal } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { latest } from '@/services/requests/latest'
import { soon } from '@/services/requests/soon'
import { sessionService } from '@/services/session/sessionService'
import type { OrderKind } from '@/widgets/orderForm/orderKinds'
import { OrderForm } from '@/widgets/orderForm/OrderForm'
import type { OrderParty, Party } from '@/widgets/pickers/CupboardOrTroopController'
import { deliveryStationService, type DeliveryStation } from '../appointments/deliveryStationService'
import { orderingParty } from '../orderingParty'
import { initialCupboardService, type CupboardInitialOrderReply } from './initialCupboardService'
import VelCupboardDeliveryStation from './VelCupboardDeliveryStation.vue'

const initial: OrderKind<Party> = {
  path: 'initial/cupboard',
  type: 'INITIAL',
  // The server answers for a cupboard without an order too, with id 0; that becomes an empty list.
  async findOnly({ id }) {
    const order = await initialCupboardService.getCupboardOrder(id!)
    return Number(order.id) ? [{ stored: { id: String(order.id), order } }] : []
  },
  title: 'Cupboard Initial Order',
  beforeNumber: ': ',
  name: 'Initial order',
  unsubmitted: 'Intial order successfully Unsubmitted.',
  fields: { type: 'sent', id: 'sent' },
  unit: units => units.initialOrder?.cupboard,
  products: 'initial',
}

const needsStation = 'Cupboards require an assigned Delivery Station before placing an initial order.'

/** What a cupboard orders for the start of the season. It has one such order at most. */
export class InitialCupboardController {
  order = new OrderForm<Party, CupboardInitialOrderReply>(initial)
  /** The user's own cupboard, or that of the order in the address. */
  organization?: Party
  showPicker = false
  isCupboardRead = false
  /** In cases; 0 is no limit. */
  capacity = 0
  /**
   * Undefined while none has been read, null when a stored order's station couldn't be read.
   */
  station?: DeliveryStation | null
  loadpage = false
  velPanelMsg = 'Begin by first choosing a Cupboard'
  /** Why the server takes no new order, as markup. */
  blockingMessage = ''

  private readonly _orderOf
  private readonly _stationOf

  constructor(service = initialCupboardService, stations = deliveryStationService, private _session = sessionService) {
    this._orderOf = latest(service.getCupboardOrder)
    this._stationOf = latest(stations.getDeliveryStation)
  }

  async init() {
    // Watches the capacity as well as the cases, because the capacity is set after a stored order
    // has been loaded, and that order may already exceed it. With a capacity of 10, 121 packages
    // at 12 to a case start 11 cases and bring the warning.
    watch(() => [this.startedCases, this.capacity], () => {
      if (this.capacity && this.startedCases > this.capacity) toast('Exceeded capacity please lower Amount.', 'warning')
    })
    // The request for the user is passed on without waiting for it; its answer comes back beside
    // the opened order.
    const opened = await this.order.open(this._session.getMeInfo())
    if (!opened) return
    const { stored, answer: { role } } = opened
    const { own } = orderingParty(role)
    // A stored order's cupboard comes before the user's own.
    if (stored) this.organization = { id: stored.cupboard_id, type: 'CUPBOARD' }
    else if (own?.type === 'CUPBOARD') this.organization = own
    this.showPicker = true
    // Without a stored order nothing is read here; that waits for onCupboardSelect().
    if (stored) await this.show(stored, stored.cupboard_id, this.order.id)
  }

  get readOnly() { return !!this.organization || this.order.isFixed }

  get subtitle() {
    const isSearching = this.showPicker && !this.readOnly && !this.isCupboardRead
    return isSearching ? this.order.timeZone.above('Search by Cupboard') : this.order.subtitle
  }

  /** A part of a case takes the room of a whole one. */
  get startedCases() { return this.sumOfCases(Math.ceil) }
  /**
   * Rounds to six places before cutting off, because sums of fractions can fall just short: six
   * rows of 2 packages at 12 to a case add up to 0.9999999999999999, which would count as 0 cases
   * instead of 1. Unlike startedCases, 30 packages make 2 here, not 3.
   */
  get totalUnitsinCases() { return Math.floor(Number(this.sumOfCases(cases => cases).toFixed(6))) }

  /** Another cupboard's order takes the place of what was typed. */
  mayApply() {
    return state.mayLeave(state.name)
  }

  async onCupboardSelect({ id, capacity }: OrderParty) {
    this.isCupboardRead = true
    // An order that is already open was shown by init(), so only the capacity is still needed from
    // the cupboard.
    if (!this.order.id) await this.readOrderOf(id)
    // Has to follow the read, which sets the capacity back to 0.
    this.capacity = capacity ?? 0
  }

  async send(action: 'save' | 'submit') {
    // Remembers the page visit, so that a late answer opens no dialog and reloads nothing once the
    // user has gone elsewhere.
    const { entry } = state
    const saved = await this.order[action]()
    if (!saved || state.entry !== entry) return
    const cupboardId = this.order.fields.id!
    if (saved.select_delivery_station) {
      const props = { title: 'Select A Delivery Station', orderId: Number(this.order.id), cupboardId }
      // A tap that was on its way to the order doesn't close it.
      if (!await openModal(VelCupboardDeliveryStation, props, { size: 'small', closeicon: true, mustAnswer: true })) return
    }
    // What was typed while the answer was on its way must not be loaded over.
    if (!this.order.form.changed) await state.reload()
  }

  private async readOrderOf(cupboardId: Party['id']) {
    // Clears what belonged to the cupboard before, so that its station and capacity don't stand
    // beside the new one while the answer is awaited.
    Object.assign(this, { loadpage: false, station: undefined, capacity: 0, velPanelMsg: 'One moment…' })
    this._stationOf.cancel()
    await this.order.reading.run(async () => {
      const reply = await this._orderOf(cupboardId)
      const id = Number(reply.id) ? String(reply.id) : ''
      if (id || !reply.actions?.message) return this.show(reply, cupboardId, id)
      this.blockingMessage = reply.actions.message
      this.showPicker = false
    })
  }

  /** A stored order always shows; a new one needs an open season and a station. */
  private async show(reply: CupboardInitialOrderReply, cupboardId: Party['id'], id: string) {
    // The reply's id is the order's, but the form's id field is the cupboard's, so it must be
    // overwritten after the spread. A new order starts without cookies, whatever the reply lists.
    this.order.load(id, { ...reply, id: cupboardId, type: 'CUPBOARD', cookies: id ? reply.cookies : [] })
    const { delivery_station_id: stationId, actions } = reply
    if (id) {
      this.loadpage = true
      if (stationId) await soon(this.readStation(stationId))
    } else if (actions?.season === 'ACTIVE') {
      // Unlike for a stored order, a failed read isn't caught here: without its station a new
      // order can't begin, so the error goes up to reading.run().
      if (stationId) this.station = await this._stationOf(stationId)
      // A station without a city in its address counts as none, and the panel then asks for an
      // assigned one.
      this.loadpage = !!this.station?.address?.city
      this.velPanelMsg = needsStation
    } else {
      this.velPanelMsg = 'Cupboard initial orders can\'t be placed at this time.'
    }
  }

  private async readStation(id: number) {
    // Turns a failure into null, so that a stored order shows even when its station can't be read.
    this.station = await this._stationOf(id).catch(() => null)
  }

  private sumOfCases(count: (cases: number) => number) {
    const { rows } = this.order.cookies
    // Rows without a case size add nothing, which also avoids a division by zero.
    return rows.reduce((sum, { quantity, packagesPerCase }) => sum + (packagesPerCase ? count(quantity / packagesPerCase) : 0), 0)
  }
}
