/*
 * Drives the page of one recognition order: it reads the order named in the route, offers its girl
 * or troop lines filtered and sorted, and submits or unsubmits it. `init` has to run first, since
 * it starts the loading, or sends the user on to creation when the route has no id. Loading fills
 * the order, its last edit and the dates, and the getters derive subtitle, deadline, rows and
 * permitted actions from them. Submitting ends with the same load, so the page follows the
 * server's status instead of setting it by hand.
 */
import { state } from '@/app/state'
import { confirm, type Question } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { soon } from '@/services/requests/soon'
import { sessionService, type RoleInfo } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import type { EditHistoryEntry } from '@/widgets/search/velSearchService'
import { deadlineOf, type OrderDates } from '../../orderDates'
import { readByIds } from '../../readByIds'
import type { RecognitionOrderDetailRow, RecognitionOrderInfo } from '../../recognitionOrder'
import { createEditRecognitionOrderService } from '../createEditRecognitionOrderService'
import { listedDetails } from './listedDetails'
import strings from './strings'

/** One recognition order: its status, its deadline, and the girls or troop lines that are to be completed. */
export class RecognitionOrderController {
  readonly _text = i18n.getResource(strings)
  readonly id = state.params.id as string | undefined
  readonly previousState = state.params.previousState as string | undefined
  order?: RecognitionOrderInfo
  readonly reading = new Reading()
  lastEdit?: EditHistoryEntry
  private dates?: { role?: RoleInfo, all?: OrderDates }
  sort: string | number | null = null
  /** The search in force; the box may hold another text. */
  search = ''
  page = { rows: [] as RecognitionOrderDetailRow[], index: 0 }

  constructor(private readonly _service = createEditRecognitionOrderService, private readonly _session = sessionService) {}

  async init() {
    if (this.id) await this.load()
    else await state.go('create-recognition-order', {}, { replace: true })
  }

  /** The page shows when it is whole: what came late would push the girls away from under a finger. */
  async load() {
    // Started before the order is requested, so that the requests run side by side. The order is
    // handed on only once this promise has resolved.
    const beside = soon(Promise.all([this.loadHistory(), this.loadDates()]))
    const request = readByIds(this._service.getRecognitionOrder, this.id).then(order => beside.then(() => order))
    await this.reading.read(request, (order) => {
      this.order = order
      // A successful load drops the search, also the load that follows submitting or unsubmitting.
      this.search = ''
    }, () => { this.order = undefined })
  }

  get subtitle() {
    const { TROOP, ORDER } = this._text.TITLE
    return this.order ? `${TROOP} ${this.order.troop_desc ?? ''} | ${ORDER} ${this.order.order_number ?? ''}` : ''
  }

  get deadline() {
    // Empty until the dates are known, which is also the case when reading them has failed.
    return this.dates ? deadlineOf(this.dates.all, this.dates.role, this.order?.type_id) : ''
  }

  get isTroopOrder() {
    return enumHelper.isRecognitionOrderTypeTroop(this.order?.type_id)
  }

  get details() {
    return (this.isTroopOrder ? this.order?.troop_orders : this.order?.girl_orders) ?? []
  }

  get listed() {
    return listedDetails(this.details, this.search, this.sort)
  }

  get maySubmit() {
    // The order's own permission and its status must both agree. Without an order the result is
    // undefined, which counts as no.
    return this.order?.actions?.submittable && enumHelper.isRecognitionOrderComplete(this.order.order_status)
  }

  get mayUnsubmit() {
    return this.order?.actions?.unsubmittable && enumHelper.isRecognitionOrderSubmitted(this.order.order_status)
  }

  onPage(rows: RecognitionOrderDetailRow[], index: number) {
    // New rows under the same page index leave the scroll position alone.
    if (index !== this.page.index) window.scrollTo(0, 0)
    this.page = { rows, index }
  }

  async onSelect(row: RecognitionOrderDetailRow) {
    const { id } = this.order!
    // An unread row is marked first, and the page moves on only if that worked. A row already read
    // skips the request.
    if (!row.read && !await act(() => this._service.toggleRead({ id, detail_id: row.id }))) return
    await state.go('complete-order-items', { id, detailId: row.id, previousState: 'edit-recognition-order' })
  }

  onSubmit() {
    const { SUBMIT } = this._text.ALERT
    // `every` is true for an empty list, so an order without lines gets the plain question.
    const question = this.details.every(row => row.read)
      ? { title: SUBMIT.TITLE, yes: SUBMIT.SUBMIT }
      : { title: SUBMIT.UNREAD, text: SUBMIT.UNREAD_CONTENT, yes: SUBMIT.SUBMIT_UNREAD }
    return this.setSubmitted(true, question, SUBMIT.SUCCESS)
  }

  onUnsubmit() {
    const { UNSUBMIT } = this._text.ALERT
    return this.setSubmitted(false, { title: UNSUBMIT.TITLE, yes: UNSUBMIT.UNSUBMIT }, UNSUBMIT.SUCCESS)
  }

  toPreviousState() {
    return state.go(this.previousState ?? 'manage-recognition-orders')
  }

  private async setSubmitted(submitted: boolean, question: Question, done: string) {
    const agrees = () => confirm({ ...question, no: this._text.LABEL.CANCEL })
    await act(async () => {
      await this._service.submitOrder({ id: this.order!.id, submitted })
      await soon(this.load())
    }, { agrees, done })
  }

  private async loadHistory() {
    // The first entry counts. An empty or missing history leaves the edit that was known before.
    this.lastEdit = (await readByIds(this._service.getRecognitionOrderHistory, this.id))?.[0] ?? this.lastEdit
  }

  private async loadDates() {
    const read = Promise.all([this._session.getMeInfo(), this._session.getCouncilPreferences()])
    // If either request fails, both values are undefined and the dates known so far stay.
    const [me, preferences] = await read.catch(() => [])
    if (preferences) this.dates = { role: me?.role, all: preferences.recognitionOrderDates }
  }
}
