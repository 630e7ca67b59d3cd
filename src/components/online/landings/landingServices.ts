/*
 * Reads a troop's store details and asks the server where the store is. Both landings get that
 * address through `askForStore` and differ only in what is shared, a troop or an e-card.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'

export interface TroopStoreInfo {
  troop_id?: number
  troop_number?: string | number | null
  is_online_sale_started?: boolean
  online_start_date?: string | null
  online_end_date?: string | null
}

/**
 * The reply or its `url` may be missing, so a caller can't count on an address.
 */
const askForStore = (url: string) =>
  baseRequester.invoke<{ url?: string | null } | null>({ method: 'POST', url, repeatable: true })

export const shopifyLandingTroopService = {
  // Here the id travels in `params`, not in the path.
  getTroopInfo: (id: string) =>
    baseRequester.invoke<TroopStoreInfo | null>({ method: 'GET', url: '/webapi/api/troops/directship', params: { id } }),
  postShopify: (id: string) => askForStore(path`/webapi/api/troops/share/${id}`),
}

export const socialLinkLandingService = {
  postShopify: (id: string) => askForStore(path`/webapi/api/ecards/share/${id}`),
}
