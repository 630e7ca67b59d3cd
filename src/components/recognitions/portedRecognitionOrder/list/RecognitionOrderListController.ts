import { confirm, notify } from '@/platform/dialogs'
import { act, waitFor } from '@/services/requests/act'
import { doneUnlessRefused, readFormResult } from '@/services/requests/formResult'
import { soon } from '@/services/requests/soon'
import { bvDataGrid, type GridAction, type GridColumn } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { openOrderDetails } from '../details/openOrderDetails'
import type { RecognitionOrder as Order } from '../portedOrder'
import { recognitionOrderService } from '../recognitionOrderService'
import { tell } from '../tell'

const columns: GridColumn<Order>[] = [
  { key: 'district_desc', caption: 'District' },
  { key: 'serviceunit_desc', caption: 'Service Unit' },
  { key: 'troop_desc', caption: 'Troop', width: 100, title: true },
  { key: 'orderType', caption: 'Rec Order Type', width: 120 },
  { key: 'orderDate', caption: 'Order Date', type: 'day', width: 100 },
  { key: 'id', caption: 'Order Number', type: 'number', width: 110 },
  { key: 'orderCost', caption: 'Cost $', type: 'money', width: 120, total: 'Total Cost : {0}' },
  { key: 'orderStatus', caption: 'Status', status: true, width: 120 },
]

type Step = 'Commit' | 'Uncommit'

const complain = (text: string) => notify(text, 'error', 10_000)

/** The older list of recognition orders. What may be done with an order comes with it from the server. */
export class RecognitionOrderListController {
  readonly grid: DataGrid<Order>

  constructor(private readonly _service = recognitionOrderService) {
    const isDeletable = (order: Order) => !!order.delete_permission && !!order.change_orderstatus
    const actions: GridAction<Order>[] = [
      { icon: 'pen', label: 'Edit', shown: order => !!order.change_orderstatus, run: order => this.open(order) },
      { icon: 'circle-info', label: 'View', shown: order => !order.change_orderstatus, run: order => this.open(order) },
      { icon: 'trash', label: 'Delete', shown: isDeletable, run: order => this.remove(order) },
      { icon: 'check', label: 'Commit', shown: order => !!order.show_commit, run: order => this.move('Commit', order) },
      { icon: 'ban', label: 'Uncommit', shown: order => !!order.show_uncommit, run: order => this.move('Uncommit', order) },
    ]
    this.grid = new DataGrid({
      ...bvDataGrid.dxGridOptions(() => this.load(), columns),
      rowKey: 'id',
      selection: 'multiple',
      actions,
    })
  }

  /** The last row in view tells which of the buttons for several orders the user has. */
  get permissions() {
    return this.grid.lines.at(-1)?.row ?? this.grid.rows.at(-1)
  }

  async moveAll(step: Step) {
    const text = `Please wait while the selected orders are being ${step}ted...`
    const sent = await this.actOnSelected(step, ids => this._service.setCommitUnCommit(ids, step === 'Commit'), text)
    if (!sent) return
    const { answer, orders } = sent
    if (answer) complain(`${step} failed for ids - ${answer}`)
    const { length: failed } = orders.filter(({ id }) => answer.split(/\D+/).includes(String(id)))
    // Any other answer says that nothing was done.
    if (!answer || (failed && failed < orders.length)) this.grid.unselect(orders)
    await this.grid.reload()
  }

  async reviewAll() {
    const text = 'Please wait while the selected orders are being reviewed...'
    const sent = await this.actOnSelected('Update', this._service.setReview, text)
    if (!sent) return
    tell(sent.answer)
    await this.grid.reload()
  }

  private async actOnSelected<T>(step: Step | 'Update', request: (ids: number[]) => Promise<T>, text: string) {
    let orders: Order[] = []
    const question = { title: `Confirm ${step} All`, text: `You are about to ${step.toLowerCase()} selected orders.` }
    const agrees = async () => {
      if (await confirm(question)) orders = this.grid.takeSelected(() => complain('Please select atleast one order.')) ?? []
      return orders.length > 0
    }
    const sent = await act(() => request(orders.map(order => order.id)), { agrees, text })
    return sent && { ...sent, orders }
  }

  private async move(step: Step, { id }: Order) {
    const agrees = () => confirm({ title: `Confirm ${step}`, text: `You are about to ${step.toLowerCase()} order ${id}.` })
    const text = `Please wait while the order ${id} is being ${step}ted...`
    const sent = await act(() => this._service.setCommitUnCommit([id], step === 'Commit'), { agrees, text })
    if (sent?.answer) tell(`${step} failed`)
    else if (sent) await this.grid.reload()
  }

  private async remove(order: Order) {
    const { id } = order
    const question = { title: 'Delete Recognition Order', text: `Are you sure you want to delete the order: ${id} ?` }
    const deletion = () => this.grid.deleteRows([order], () => this._service.deleteRecognitionOrder(id))
    const sent = await act(deletion, { agrees: () => confirm(question), failed: text => notify(text, 'error', 5000) })
    if (!sent) return
    const { outcome, text } = readFormResult(doneUnlessRefused(sent.answer))
    if (outcome === 'refused') complain(text)
  }

  private async open({ id }: Order) {
    const read = await waitFor(() => this._service.get(id))
    const saved = read && await openOrderDetails(read.answer)
    if (saved && (saved.answer as { data?: unknown } | null)?.data !== null) await this.grid.reload()
  }

  private async load() {
    const [orders] = await Promise.all([this._service.getOrders(), soon(this.checkCostColumn())])
    return orders
  }

  private async checkCostColumn() {
    const hasCost = await this._service.showCostColumn().catch(() => undefined)
    if (hasCost === false) this.grid.remove('orderCost')
  }
}
