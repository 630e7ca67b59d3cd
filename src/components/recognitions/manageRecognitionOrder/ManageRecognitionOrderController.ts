/*
 * Runs the grid of recognition orders: opening, deleting, submitting and unsubmitting one order,
 * or submitting and unsubmitting the selected ones together. Loading the grid also reads the user,
 * on whom the bulk permissions and the cost column depend. Which action a row offers comes from
 * the `actions` flags of the order itself. Submitting and unsubmitting, single or in bulk, meet in
 * `change`, which asks, sends and reloads the grid.
 */
import { state } from '@/app/state'
import { confirm, type Question } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act, waitFor } from '@/services/requests/act'
import { soon } from '@/services/requests/soon'
import { sessionService, type MeInfo } from '@/services/session/sessionService'
import { showDay, today } from '@/services/tools/days'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import { bvDataGrid, type GridAction, type GridColumn } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { firstStartAhead, spellDay } from '../orderDates'
import type { RecognitionOrderInfo as Order } from '../recognitionOrder'
import { manageRecognitionOrderService } from './manageRecognitionOrderService'
import strings from './strings'

/**
 * `SUCCESS` may be missing, because a bulk change that left orders out reports no plain success.
 */
interface Outcomes { SUCCESS?: string, ERROR: string }
/** `SELECT_ORDER` says that some of the selected orders were left out. */
type BulkOutcomes = Outcomes & { SELECT_ORDER: string }

const columnsWith = (total: string): GridColumn<Order>[] => [
  { key: 'district_desc', caption: 'District' },
  { key: 'service_unit_desc', caption: 'SU' },
  { key: 'troop_desc', caption: 'Troop' },
  { key: 'type', caption: 'Type' },
  { key: 'order_date', caption: 'Date', type: 'day', text: order => showDay(order.order_date, 'MMMM D, YYYY') },
  { key: 'order_number', caption: 'Number' },
  { key: 'total_cost', caption: 'Cost', type: 'money', total: `${total} {0}` },
  { key: 'order_status', caption: 'Status', status: true },
]

/** All recognition orders of the user's role, and their way up to the council. */
export class ManageRecognitionOrderController {
  readonly _text = i18n.getResource(strings)
  readonly grid: DataGrid<Order>
  me?: MeInfo

  constructor(private readonly _service = manageRecognitionOrderService, private readonly _session = sessionService) {
    // `Edit` and `View` open the same page and exclude each other. An order without `actions`
    // offers only View.
    const actions: GridAction<Order>[] = [
      { icon: 'pen', label: 'Edit', shown: order => !!order.actions?.saveable, run: open },
      { icon: 'circle-info', label: 'View', shown: order => !order.actions?.saveable, run: open },
      { icon: 'trash', label: 'Delete', shown: order => !!order.actions?.deletable, run: order => this.remove(order) },
      { icon: 'check', label: 'Submit', shown: order => !!order.actions?.submittable, run: order => this.submit(order) },
      { icon: 'ban', label: 'Unsubmit', shown: order => !!order.actions?.unsubmittable, run: order => this.unsubmit(order) },
    ]
    this.grid = new DataGrid({
      ...bvDataGrid.getVelDxTableDefaultConfig(columnsWith(this._text.LABEL.TOTAL_COST), () => this.load()),
      rowKey: 'id',
      selection: 'multiple',
      actions,
    })
  }

  get allowSubmitAll() {
    // A troop user is refused even with the permission. While the user is unknown the result is
    // undefined, which counts as no.
    return this.me?.hasSubmitRecognitionOrderPermission && !enumHelper.isUserRoleTroop(this.me.role?.role)
  }

  get allowUnSubmitAll() {
    return this.me?.hasUnSubmitRecognitionOrderPermission && !enumHelper.isUserRoleTroop(this.me.role?.role)
  }

  async onRecognitionOrderClicked() {
    const read = await waitFor(() => this._session.getCouncilPreferences())
    // The answer comes wrapped, so a falsy result means that there is none to work with.
    if (!read) return
    // A start that still lies ahead is told in a warning, and the creation page stays closed.
    const start = firstStartAhead(read.answer.recognitionOrderDates, today())
    if (start) toast(this._text.MESSAGE.BEFORE_CREATION_DATE.replace('{value}', spellDay(start)), 'warning')
    else await state.go('create-recognition-order')
  }

  onSubmitAllClicked() {
    const { ALERT: { SUBMIT_ALL }, LABEL } = this._text
    // The question is built from the orders that will be sent, so an unread order that was left
    // out doesn't cause the unread warning.
    return this.changeSelected(true, SUBMIT_ALL, orders => ({
      title: SUBMIT_ALL.SUBMIT_TITLE,
      text: orders.every(order => order.read) ? undefined : SUBMIT_ALL.MESSAGE_NOT_READ,
      yes: LABEL.SUBMIT_ALL,
    }))
  }

  onUnsubmitAllClicked() {
    const { ALERT: { UNSUBMIT_ALL }, LABEL } = this._text
    return this.changeSelected(false, UNSUBMIT_ALL, () => ({ title: UNSUBMIT_ALL.UNSUBMIT_TITLE, yes: LABEL.UNSUBMIT_ALL }))
  }

  /** With the user, who decides about columns and buttons. */
  private async load() {
    const [orders] = await Promise.all([this._service.getRecognitionOrders(), soon(this.readUser())])
    return orders
  }

  private async readUser() {
    // A failed read clears the user instead of failing the list; both bulk permissions are then
    // off.
    this.me = await this._session.getMeInfo().catch(() => undefined)
    const { role } = this.me ?? {}
    // Without a role the cost column stays as it was; otherwise only council users see it.
    if (role) this.grid.show('total_cost', enumHelper.isCouncilUser(role.council_id, role.role))
  }

  private remove(order: Order) {
    const { DELETE } = this._text.ALERT
    const text = `Order ${order.order_number}, Troop ${order.troop_desc}`
    const agrees = () => this.confirm({ title: DELETE.ORDER_TITLE, text, yes: DELETE.DELETE })
    // The request is handed to the grid as a function, so it isn't sent before the question is
    // answered.
    const deletion = () => this.grid.deleteRows([order], () => this._service.deleteRecognitionOrder(order.id))
    return act(deletion, { agrees, done: DELETE.SUCCESS, failed: DELETE.ERROR })
  }

  private submit({ id, read, type_id }: Order) {
    const { SUBMIT } = this._text.ALERT
    // Matters only for an unread order; a read one gets the short question without a text.
    const text = enumHelper.isRecognitionOrderTypeTroop(type_id) ? SUBMIT.MESSAGE_NOT_READ_TROOP : SUBMIT.MESSAGE_NOT_READ
    const question = read
      ? { title: SUBMIT.TITLE, yes: SUBMIT.SUBMIT }
      : { title: SUBMIT.TITLE_NOT_READ, text, yes: SUBMIT.SUBMIT_ORDER }
    return this.change(question, () => this._service.setSubmitUnsubmit({ id, submitted: true }), SUBMIT)
  }

  private unsubmit({ id }: Order) {
    const { UNSUBMIT } = this._text.ALERT
    const request = () => this._service.setSubmitUnsubmit({ id, submitted: false })
    return this.change({ title: UNSUBMIT.TITLE, yes: UNSUBMIT.UNSUBMIT }, request, UNSUBMIT)
  }

  /** Sends those of the selected orders that allow it, and says so when others were left out. */
  private async changeSelected(submitted: boolean, texts: BulkOutcomes, ask: (orders: Order[]) => Question) {
    const selected = this.grid.takeSelected(() => toast(this._text.ALERT.COMMON_LABEL.SELECT_ORDER, 'warning'))
    if (!selected) return
    // With five selected and three that allow the change, three ids are sent and `isWhole` is
    // false.
    const orders = selected.filter(({ actions }) => (submitted ? actions?.submittable : actions?.unsubmittable))
    // If none allows it, the warning takes the place of the question and nothing is sent.
    if (!orders.length) return toast(texts.SELECT_ORDER, 'warning')

    const isWhole = orders.length === selected.length
    const sent = await this.change(ask(orders), async () => {
      await this._service.setSubmitUnsubmitAll({ ids: orders.map(order => order.id), submitted })
      // Stands after the request, so the warning about left out orders appears only when the
      // others went through.
      if (!isWhole) toast(texts.SELECT_ORDER, 'warning')
    }, isWhole ? texts : { ERROR: texts.ERROR })
    // Clears the whole selection, including the orders left out. After a refusal or a failure it
    // stays for another try.
    if (sent) this.grid.unselect(selected)
  }

  private confirm(question: Question) {
    // Adds the cancel button and demands an answer for deleting as well as for each change of
    // status.
    return confirm({ ...question, no: this._text.ALERT.COMMON_LABEL.CANCEL, mustAnswer: true })
  }

  private change(question: Question, request: () => Promise<unknown>, { SUCCESS: done, ERROR: failed }: Outcomes) {
    // The grid is reloaded after a failure too, as the server's state may differ from the rows
    // shown. `finally` passes the outcome on to `act`, which doesn't wait for the reload.
    const work = () => request().finally(() => void this.grid.reload())
    return act(work, { agrees: () => this.confirm(question), done, failed })
  }
}

/**
 * Passes the state to return to, which the order page uses for its way back.
 */
function open({ id }: Order) {
  return state.go('edit-recognition-order', { id, previousState: 'manage-recognition-orders' })
}
