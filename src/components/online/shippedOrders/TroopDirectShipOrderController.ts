import { state } from '@/app/state'
import { narrow } from '@/elements/narrow'
import { readMimic } from '@/services/session/mimic'
import { TimeZone } from '@/services/session/TimeZone'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { troopDirectShipOrderService } from './shippedOrderServices'
import { creditMenu, ShippedOrders } from './ShippedOrders'
import { pending, shippedColumns, type DirectShipGridRow, type ShippedColumn } from './shippedRows'

const statusColumn: ShippedColumn = { key: 'status', caption: 'Status', status: true, align: 'center', width: 130 }

/** Only the council's staff moves an order, while it acts as one of the troop's users. */
const mayMoveOrders = () => readMimic().role === 'Council'

/** What was shipped from a troop's link. */
export class TroopDirectShipOrderController extends ShippedOrders {
  /** The same orders for a phone, which the filters of the wide list don't touch. */
  cards?: DataGrid<DirectShipGridRow>
  tdsIsenable = true
  readonly timezonedescription = new TimeZone()

  constructor(private readonly _service = troopDirectShipOrderService) {
    super()
  }

  async init() {
    const pageSize = narrow.value ? 5 : 10
    await this.load(() => {
      this._service.getTroopDirectShipIsEnable().then((isEnabled) => { this.tdsIsenable = !!isEnabled }, () => {})
      return this._service.getTroopDirectShipOrders()
    }, statusColumn)
    if (!this.grid) return
    if (!mayMoveOrders()) this.grid.remove('actions')
    const { options: { dataSource }, rows } = this.grid
    const columns = shippedColumns(statusColumn, [])
    this.cards = new DataGrid({ dataSource, columns, pageSize, emptyText: 'There is no Troop Direct Ship order' })
    this.cards.rows = rows
  }

  getOrderEllipsis(row: DirectShipGridRow) {
    const mayMove = row.status === pending && mayMoveOrders()
    return mayMove ? creditMenu(row, 'search-girl-reassign', 'search-troop-reassign') : []
  }

  onDistributeAllOnlineSales() {
    return state.go('tovrinDirectShipDivider')
  }
}
