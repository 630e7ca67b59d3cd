/*
 * Leads from a troop and an order type to a new order. init reads the user and the council's
 * preferences, checks the creation window and, for a troop user, goes straight on to the order
 * types of that troop; others pick a troop first. Choosing a type creates the order and opens it.
 * The message and disableNewOrder tell the screen what to say and whether choosing is possible,
 * and both are worked out again after each troop's types arrive.
 */
import { state } from '@/app/state'
import { toastAbort } from '@/platform/messages'
import { act } from '@/services/requests/act'
import type { ErrorReply } from '@/services/requests/baseRequester'
import { toItems } from '@/services/requests/dataService'
import { firstMessage } from '@/services/requests/firstMessage'
import { mayBeSaved } from '@/services/requests/http'
import { FailedAnswer } from '@/services/requests/http'
import { Reading } from '@/services/requests/Reading'
import { sessionService, type CouncilPreferences, type MeInfo } from '@/services/session/sessionService'
import { today } from '@/services/tools/days'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import type { Options } from '../../optionsOf'
import { creationWindow, spellDay } from '../../orderDates'
import { createEditRecognitionOrderService } from '../createEditRecognitionOrderService'
import strings from './strings'

/** A troop and an order type make an order, while the council's dates allow it. */
export class NewRecognitionOrderController {
  readonly _text = i18n.getResource(strings)
  me?: MeInfo
  preferences?: CouncilPreferences
  troopId: Id = ''
  orderTypes: Options = []
  orderType: number | string | null = null
  disableNewOrder = false
  message = this._text.MESSAGE.SELECT_TROOP_ORDER_TYPE
  /** Of the user and the council's dates, and then of a troop's order types. */
  readonly reading = new Reading()

  constructor(private readonly _service = createEditRecognitionOrderService, private readonly _session = sessionService) {}

  async init() {
    await this.reading.run(async () => {
      this.me = await this._session.getMeInfo()
      this.preferences = await this._session.getCouncilPreferences()
    })
    // The check of the window needs both answers, so nothing goes on without them.
    if (this.reading.failed) return
    this.checkCouncilPreferences(false)
    if (this.isTroopUser) await this.onApplySelectTroop(this.me?.role?.troop_id ?? '')
  }

  get isTroopUser() {
    return enumHelper.isUserRoleTroop(this.me?.role?.role)
  }

  get subtitle() {
    return this.isTroopUser ? this._text.TITLE.TROOP + (this.me?.role?.troop_name ?? '') : undefined
  }

  async onApplySelectTroop(id: Id) {
    const { MESSAGE } = this._text
    // Emptied before the request, so that the types of the former troop can't be chosen for the
    // new one.
    Object.assign(this, { troopId: id, orderTypes: [], orderType: null })
    await this.reading.read(this._service.getOrderTypes(id).then(toItems), (types) => {
      this.orderTypes = types
      // Stands only if the council has no dates; otherwise the check that follows writes the
      // message anew.
      this.message = types.length ? MESSAGE.SELECT_TROOP_ORDER_TYPE : MESSAGE.NO_ORDER_TYPES
      this.checkCouncilPreferences(!types.length)
    }, (failure) => {
      // Only a failed answer that carries a list of errors counts as a refusal. Other failures
      // remain with the reading.
      const errors = failure instanceof FailedAnswer ? (failure.data as ErrorReply | null)?.errors : undefined
      if (!errors) return
      // A refusal is an answer: there is nothing to try again.
      this.reading.skip()
      this.message = errors[0]?.message || MESSAGE.NO_ORDER_TYPES
      // The reason already stands in the message, so it needs no toast as well.
      toastAbort()
    })
  }

  async onSelectOrderType() {
    const order = { troop_id: this.troopId, type_id: this.orderType! }
    const create = () => this._service.createRecognitionOrder(order).catch((failure: unknown) => {
      // What the server hasn't refused may be tried again, and only a change of the choice does that.
      const isRefused = !mayBeSaved(failure) && firstMessage(failure) !== this._text.common.errors.generic.error
      if (!isRefused) this.orderType = null
      // Thrown on so that act still learns of the failure; returning here would count as success.
      throw failure
    })
    const created = await act(create, { unanswered: this._text.MESSAGE.UNANSWERED })
    // Replacing the address keeps the creation screen from being the step back from the new order.
    if (created) await state.go('edit-recognition-order', { id: created.answer?.id }, { replace: true })
  }

  /**
   * Without dates, the message and the flag stay as they were.
   */
  private checkCouncilPreferences(forceDisableNewOrder: boolean) {
    const { recognitionOrderDates: dates, allowsEarlyRecognitionPlan = false } = this.preferences ?? {}
    if (!dates) return
    const { MESSAGE } = this._text
    const open = creationWindow(dates, allowsEarlyRecognitionPlan, this.me?.role, today())
    // Gives nothing without a day, so that the filter below drops the sentence.
    const tell = (text: string, day?: string) => day && text.replace('{value}', spellDay(day))
    this.disableNewOrder = forceDisableNewOrder || !open.isOpen
    // What applies is joined by blank lines. If the window is open but the troop has no order
    // types, and no date needs telling, nothing is left and NO_ORDER_TYPES takes its place.
    this.message = [
      !this.disableNewOrder && MESSAGE.SELECT_TROOP_ORDER_TYPE,
      tell(MESSAGE.BEFORE_CREATION_DATE_MAIN, open.mainStarts),
      tell(MESSAGE.AFTER_DUE_DATE_MAIN, open.mainEnded),
      tell(MESSAGE.BEFORE_CREATION_DATE_EARLY, open.earlyStarts),
    ].filter(Boolean).join('\n\n') || MESSAGE.NO_ORDER_TYPES
  }
}
