/*
 * Reads and stores how a troop's direct ship orders are divided among its girls. One address
 * serves the read and both kinds of save, and clearing has an address of its own, made with a
 * suffix.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { Id } from '@/services/vocabulary/id'
import type { DividerDistribution, DividerGirlRow, SoldLine } from '@/widgets/division/shares'

export interface DirectShipDivision {
  troop_id?: Id
  girls: DividerGirlRow[]
  /** Always empty: what was sold is the server's to say. */
  cookies: SoldLine[]
}

const url = '/webapi/api/troops/directship/tovrin-directship-divider'

export const tovrinDirectShipDividerService = {
  getTroopDirectShipOrders: () => baseRequester.invoke<DividerDistribution | null>({ method: 'GET', url }),
  postTovrinDirectShipDivider: (data: DirectShipDivision) => baseRequester.invoke({ method: 'POST', url, data }),
  putTovrinDirectShipDivider: (data: DirectShipDivision) => baseRequester.invoke({ method: 'PUT', url, data }),
  // Clearing takes a whole division too, not just the troop's id.
  putTovrinDirectShipDividerClear: (data: DirectShipDivision) =>
    baseRequester.invoke({ method: 'PUT', url: `${url}-clear`, data }),
}
