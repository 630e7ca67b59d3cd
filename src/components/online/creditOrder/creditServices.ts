import { baseRequester } from '@/services/requests/baseRequester'
import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'

export interface DirectShipOrderHeader {
  /** Shown as it comes. */
  order_date?: string | null
  order_number?: string | number | null
  cust_name?: string | null
  council_desc?: string | null
  /** 0 or absent where the order has no council. */
  council_id?: number | null
}

export interface CouncilEntry { id: number, name: string }

const getHeader = (url: string) => baseRequester.invoke<DirectShipOrderHeader | null>({ method: 'GET', url })
const post = (url: string, data?: object) => baseRequester.invoke<string | number | null>({ method: 'POST', url, data })

export const getCouncils = () => dataService.get<CouncilEntry[] | null>('council/list')

/** For an order that the server could credit to nobody. */
export const failedImportService = {
  getHeader: (order: string) => getHeader(path`/webapi/api/orders/directshipfail/${order}`),
  creditGirl: (order_no: string, girl_id: Id) => post('/webapi/api/orders/directshipfail', { order_no, girl_id }),
  creditTroop: (order_no: string, troop_id: Id) => post('/webapi/api/orders/directshipfailtroop', { order_no, troop_id }),
}

/** For an order that a troop has not divided yet. */
export const troopOrderService: typeof failedImportService = {
  getHeader: order => getHeader(path`/webapi/api/orders/directshipreassign/${order}`),
  creditGirl: (order, girl) => post(path`/webapi/api/orders/directshiptg/${order}/${girl}`),
  creditTroop: (order_no, target_troop_id) =>
    post('/webapi/api/orders/directshiptoanothertroop', { order_no, target_troop_id }),
}
