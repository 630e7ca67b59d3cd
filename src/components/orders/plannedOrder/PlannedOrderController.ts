/*
 * Steers one planned order from opening to approval. An OrderForm holds the fields, the cookies
 * and what was saved, while a Handover walks through place, day and time. Opening ends either in a
 * restored appointment or in a choice of party, and picking a party for a new order creates its
 * handover. Saving copies the outcome of the handover into the form's fields first, because the
 * form sends only what stands there. The appointment last confirmed is kept in booked, which tells
 * whether a slot differs from it and is what the receipt shows.
 */
import { watch } from 'vue'
import { state } from '@/app/state'
import { PerChoice } from '@/forms/PerChoice'
import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { sessionService, type RoleInfo } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import { CookieCounts } from '@/widgets/cookieCard/CookieCounts'
import type { OrderKind } from '@/widgets/orderForm/orderKinds'
import { confirmOwing } from '@/widgets/orderForm/OrderChanges'
import { OrderForm } from '@/widgets/orderForm/OrderForm'
import type { OrderParty, Party } from '@/widgets/pickers/CupboardOrTroopController'
import { printPlannedOrder } from '../receipt/receipt'
import { Handover, type Step } from './Handover'
import { limitText, testLimit, unitOf } from './limit'
import { plannedOrderService, type PlannedFields, type PlannedOrder, type PlannedRights } from './plannedOrderService'

const planned: OrderKind<PlannedFields> = {
  path: 'planned',
  type: 'PLANNED',
  title: 'Planned Order',
  beforeNumber: ': ',
  name: 'Planned order',
  saved: 'has been successfully saved.',
  hidesEmptyHistory: true,
  notesLabel: 'Order Notes',
  fields: { type: 'sent', appointment: 'sent', troop_id: 'sent', cupboard_id: 'sent', planned_order_uom: 'local' },
  // A missing or unknown code counts as PACKAGES, so the form has a unit even before a place is
  // chosen.
  unit: (_units, { planned_order_uom }) => unitOf(planned_order_uom),
  products: 'planned',
  buttons: ['canSave', 'canApprove', 'canDelete'],
  deletion: { path: 'planned', yes: 'Delete', done: 'Order Deleted Successfully' },
  // The party goes out only with a new order. There, empty notes become undefined and drop out of
  // the JSON, while a stored order sends them even as '', so emptied notes reach the server.
  toWire: ({ troop_id, cupboard_id, notes, ...body }, id) =>
    (id ? { ...body, notes, id: Number(id) } : { ...body, notes: notes || undefined, troop_id, cupboard_id }),
}

/** The council's code for: a troop that owes funds plans no order. */
const blocksOwing = 2

/** Cookies that are booked for a place, a day and a time, and become a transfer with their approval. */
export class PlannedOrderController {
  order = new OrderForm<PlannedFields, PlannedOrder>(planned)
  handover?: Handover
  /** The party of a stored order, or the user's own troop. */
  organization?: Party
  /**
   * Set only when the user holds exactly one of the two rights; it then names the type of party
   * she may not order for.
   */
  columnToHide?: Party['type']
  showSearch = false
  isPartyRead = false
  flow = ''
  isApproved = false
  /** Why no order can be planned. */
  private deadEnd = ''
  /**
   * Comes from the picked party and is replaced by the answer to each save. It decides on the
   * question before a new order and on the wording before an approval.
   */
  private owingWarning = false
  private role?: RoleInfo
  /** Where and when, as the server has it. */
  private booked?: PlannedOrder['appointment']
  /**
   * One count for each unit: going from CASES to PACKAGES and back to CASES brings the first count
   * back.
   */
  private readonly countedIn = new PerChoice<CookieCounts>(undefined)

  constructor(private _service = plannedOrderService, private _session = sessionService) {}

  async init() {
    // Each cupboard has its own unit, and what was counted in another one is void. While she chooses anew there is none.
    watch(() => this.handover?.place, (place) => {
      const { order, countedIn } = this
      if (!place) return
      // order.unit is derived from this field, so it must be set before the count is turned to the
      // new unit. The sync flush makes both happen before the code that chose the place goes on.
      order.fields.planned_order_uom = place.planned_order_uom
      // A stored order keeps its cookies whatever the place; a new one starts from zero in a unit
      // that has no count yet.
      if (!order.id) order.cookies = countedIn.turnTo(order.unit, order.cookies) ?? new CookieCounts()
    }, { flush: 'sync' })
    watch(() => this.handover?.slot, (slot) => {
      // Without booked there is nothing to compare with, so a new order is left alone until its
      // first save. The ||= keeps an earlier mark: going back to the booked slot does not undo
      // other changes.
      if (slot && this.booked) this.order.form.changed ||= !this.isBooked()
    })

    // The rights matter only for a new order; for a stored one undefined passes through
    // Promise.all without a request.
    const rights = state.params.orderId ? undefined : this._service.getPlannedOrderPermissions()
    const opened = await this.order.open(Promise.all([this._session.getMeInfo(), rights]))
    if (!opened) return
    const { stored, answer: [{ role }, granted] } = opened
    this.role = role
    // An answer of null counts as no rights at all.
    if (stored) await this.loadPlannedOrder(stored)
    else this.offerParties(granted ?? {})
  }

  get readOnly() { return !!this.organization || this.order.isFixed }
  get showSteps() { return !this.deadEnd && !!this.handover && !this.handover.places.isEmpty }
  /**
   * A new order shows its cookies once the time is settled; a stored one keeps them in view even
   * while a step is open again.
   */
  get showCookieCard() { return this.showSteps && (!!this.order.id || this.handover?.step === 'done') }

  get panelText() {
    if (this.handover?.places.isEmpty) return 'There are no cupboards available for your troop planned order for this time'
    return this.deadEnd || 'Please complete the section above to create your Planned Order'
  }

  get orderLimit() {
    const left = this.handover?.step === 'done' ? this.handover.slot?.quantity_left : null
    // The check is for null and undefined only, so a slot with 0 packages left still reads "0
    // Packages".
    return left == null ? '' : limitText(left, unitOf(this.order.unit))
  }

  onApplysearchPanel({ id, type, owing_warning: owes, master_cupboard: master }: OrderParty) {
    this.isPartyRead = true
    this.owingWarning = type === 'TROOP' && !!owes
    this.flow = `${type}_PLANNED`
    // For a stored order the panel only tells about its party; the handover restored from the
    // server must not be replaced.
    if (this.order.id) return
    // A new pick starts over: the former reason and the former handover go, so no place or slot of
    // another party is carried along.
    this.deadEnd = ''
    this.handover = new Handover({ id, type })
    if (type === 'TROOP') {
      // A troop is stopped only when it owes and the preference equals blocksOwing; in other cases
      // the places are fetched without waiting for them here.
      if (!this.owingWarning || this.order.preferences.fundowingdisplaywarning !== blocksOwing) void this.handover.offerPlaces()
      else this.deadEnd = 'Please contact your Council Product Sale Team to place a planned order'
    } else if (master) {
      // A cupboard has no choice of place: its master hands over. Street and town come from the
      // master's contact, the coordinates from the master's own address.
      const { latitude, longitude } = master.address ?? {}
      this.handover.beginAt({ ...master, address: { ...master.contact?.address, latitude, longitude } })
    } else {
      this.deadEnd = 'Selected Cupboard has no assigned Master Cupboard'
      toast(this.deadEnd, 'warning')
    }
  }

  onEdit(step: Step) {
    if (this.order.isEditable) this.handover?.open(step)
    else toast('Cannot Edit after order is Saved', 'warning')
  }

  async onSaveOrder() {
    const { order } = this
    const handover = this.handover!
    // Refused before anything is copied or asked, so an open step without a time sends no request.
    if (handover.missing) return void order.changes.refuse(handover.missing)
    // A time may be chosen but not yet confirmed; Save then closes that step as well.
    if (handover.step !== 'done') handover.goOn()
    const { appointment, party: { id, type } } = handover
    // Exactly one of the two ids is set, and the other is null, so an id left from an earlier
    // attempt with another party is overwritten.
    const party = type === 'TROOP' ? { troop_id: id, cupboard_id: null } : { troop_id: null, cupboard_id: id }
    Object.assign(order.fields, { type, appointment, ...party })

    // The question about owing comes first, and the limit is tested only if she agrees. Either one
    // can stop the request.
    const saved = await order.save(async () => await this.mayOweMore() && this.keepsLimit())
    if (!saved) return
    // Name and address come from the place, date and times from the appointment, which is spread
    // last and wins on shared keys.
    this.booked = { ...handover.place, ...appointment }
    this.owingWarning = !!saved.owing_warning
    // The new figure counts this order's own packages in. With 40 cases free and 40 booked, saving
    // the same 40 again is therefore no excess.
    if (handover.slot) handover.slot.quantity_left = saved.quantity_left
  }

  async onApproveClick() {
    const { order } = this
    const { title, messageApprove, approve, cancel } = i18n.getResource().common.confirmTroopFundOwingWarningPopup
    // A party that owes gets the warning text in place of the general question; the buttons are
    // the same for both.
    const question = this.owingWarning
      ? { title, text: messageApprove }
      : {
          title: `Are you sure you want to approve order ${order.number}?`,
          text: 'Please ensure all changes to your order have been saved.',
          important: true,
        }
    const approved = await order.changes.run(() => this._service.approvePlannedOrder({ id: Number(order.id), status: 'APPROVED' }), {
      agrees: () => confirm({ ...question, yes: approve, no: cancel }),
      done: 'Order was Successfully Approved',
    })
    // A declined question or a failed request ends here, with the order and its buttons as they
    // were.
    if (!approved) return
    order.processActions()
    this.isApproved = true
    // The answer carries the id of the transfer, which is not this order's id.
    await state.go('orders-transfer', { orderId: approved.answer.id }, { replace: true })
  }

  /** What was typed since the last save stands on no receipt. */
  onPrintClick() {
    const { order, handover, booked } = this
    const { party, isCupboardOrder } = handover!
    // Relies on an order that was loaded or saved: before that, booked is undefined.
    const { notes, cookies } = order.stored!
    const pending = isCupboardOrder ? 'Pending Delivery' : 'Pending Pick-Up'
    return printPlannedOrder(async () => ({
      party,
      appointment: booked!,
      orderType: party.type,
      orderNumber: order.number,
      orderNotes: notes,
      status: this.isApproved ? 'APPROVED' : pending,
      lastEditor: order.lastEditor,
      uom: order.unit!,
      cookies,
    }))
  }

  private offerParties({ create_cupboard_order: forCupboards, create_troop_order: forTroops }: PlannedRights) {
    // A troop user orders for her own troop whatever the rights say, so this case comes before
    // they are looked at.
    if (enumHelper.isUserRoleTroop(this.role?.role)) {
      this.organization = { id: this.role!.troop_id!, type: 'TROOP' }
      this.flow = 'TROOP_PLANNED'
    } else if (!forCupboards && !forTroops) {
      this.deadEnd = 'You currently do not have permissions to create a Planned Order'
    } else if (!forCupboards || !forTroops) {
      this.columnToHide = forTroops ? 'CUPBOARD' : 'TROOP'
    }
    // With a dead end there is no party to pick, and the panel text gives the reason instead.
    this.showSearch = !this.deadEnd
  }

  private async loadPlannedOrder(stored: PlannedOrder) {
    // Comes before any handover is built, since an approved order is shown as a transfer under the
    // same id.
    if (stored.status?.toUpperCase() === 'APPROVED') return state.go('orders-transfer', { orderId: stored.id }, { replace: true })
    if (!stored.appointment) return this.order.reading.fail('This order has no place and time.')
    const isCupboard = stored.type?.toUpperCase() === 'CUPBOARD'
    this.organization = isCupboard ? { id: stored.cupboard_id!, type: 'CUPBOARD' } : { id: stored.troop_id!, type: 'TROOP' }
    this.booked = stored.appointment
    this.handover = new Handover(this.organization)
    this.handover.restore(stored)
    this.showSearch = true
  }

  private isBooked() {
    const { handover, booked } = this
    return handover!.day === booked!.date && handover!.hasTimesOf(booked!)
  }

  /**
   * Asked only for a new order of an owing troop; later saves of it pass without this question.
   */
  private async mayOweMore() {
    return !!this.order.id || !this.owingWarning || confirmOwing()
  }

  private async keepsLimit() {
    const { order, handover, role } = this
    const limit = handover?.slot?.quantity_left
    // A slot without a figure sets no limit. A refusal goes before a question, and with neither of
    // them the save goes on unasked.
    const { refusal, question } = testLimit({ limit, total: order.cookies.total, unit: unitOf(order.unit), role, isNew: !order.id })
    if (refusal) return order.changes.refuse(refusal)
    return !question || confirm(question)
  }
}
