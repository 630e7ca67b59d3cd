/*
 * Fills the shared list with the orders that failed on import and gives each row a menu to credit
 * it. The council is this list's own column, in the place where the troop's list has its status.
 */
import { directShipImportFailedService } from './shippedOrderServices'
import { creditMenu, ShippedOrders } from './ShippedOrders'
import type { DirectShipGridRow } from './shippedRows'

/** The shipped orders that the server could credit to nobody. */
export class DirectShipImportFailedController extends ShippedOrders {
  constructor(private readonly _service = directShipImportFailedService) {
    super()
  }

  init() {
    return this.load(this._service.getDirectShipFailOrders, { key: 'council', caption: 'Council', width: 116 })
  }

  getOrderEllipsis(row: DirectShipGridRow) {
    return creditMenu(row, 'search-girl', 'search-troop')
  }
}
