import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { ProductRecord } from '../productManagement/productManagement'

export const availabilities = {
  available_online: 'Available Online:',
  available_initial_order: 'Available for Initial Order:',
  available_restock_order: 'Available for Restock Order:',
  available_planned_order: 'Available for Planned Order:',
}

/** A product as the council sells it. */
export interface CouncilProductRecord extends ProductRecord, Partial<Record<keyof typeof availabilities, boolean>> {
  /** Dollars. */
  council_cost?: number | null
  /** The council may change the name and the description. */
  editable?: boolean
  /** Above 0 when the council has it already. A new one has an `id` too: the catalogue's. */
  productId?: number
}

export const councilProductService = {
  getCouncilProduct: (id: number) => dataService.get<CouncilProductRecord>(path`councilproduct/${id}`),
  saveCouncilProduct: (record: CouncilProductRecord) =>
    dataService[Number(record.productId) > 0 ? 'put' : 'post']('councilproduct', record),
  deleteCouncilProduct: (id?: number) => dataService.delete(path`councilproduct/${id}`),
}
