import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'

export type OrganizationType = 'DISTRICT' | 'SERVICE_UNIT' | 'CUPBOARD' | 'TROOP'
export type CupboardType = 'REGULAR' | 'MASTER'

/** What both searches are sent. An empty list of ids doesn't narrow. */
export interface OrganizationSearchQuery {
  type: OrganizationType | 'GIRL'
  /** An empty text lists everybody. */
  query: string
  district: Id[]
  cupboard: Id[]
  service_unit: Id[]
  troop?: Id[]
  cupboard_type?: CupboardType | null
  /** Looks for a party that gives or receives cookies. */
  transfer?: boolean
  transfer_type?: string
  /** Lists districts and service units without a troop too. */
  ignore_troop_exists?: boolean
}

export interface OrganizationSearchHit {
  id: number
  description: string
  cupboard_type?: CupboardType
}

export interface AddressEntry {
  street?: string
  suite?: string
  city?: string
  state?: string
  zip?: string
  latitude?: number
  longitude?: number
}

export interface ContactEntry {
  first_name?: string
  last_name?: string
  email?: string
  /** A cupboard's numbers are told apart. */
  phone?: string | { work?: string }
  address?: AddressEntry
}

interface Holder {
  contact?: ContactEntry
  /** Packages on hand. */
  quantity?: number
  inventory?: number
  troop_id?: number
  troop_name?: string
  service_unit_id?: number
  service_unit_name?: string
  cupboard_name?: string
  owing_warning?: boolean
}

export interface OrganizationDetails extends Holder {
  name?: string
  district_name?: string
  address?: AddressEntry
  capacity?: number
  master_cupboard?: { id: number, name: string, contact?: ContactEntry, address?: AddressEntry, planned_order_uom?: string }
}

export interface UserDetails extends Holder {
  first_name?: string
  last_name?: string
  /** 3 is a girl who has registered. */
  user_status_id?: number
}

export interface EditHistoryEntry { user_name: string, timestamp: string }
export interface RoleEntry { value: Id, text: string }

const get = <T>(url: string, params?: Record<string, unknown>) => baseRequester.invoke<T>({ method: 'GET', url, params })
const search = async (url: string, data: OrganizationSearchQuery) =>
  await baseRequester.invoke<OrganizationSearchHit[] | null>({ method: 'POST', url, data, repeatable: true }) ?? []

/** Finds organisations and people, and tells more of one of them. */
export const velSearchService = {
  /** Searches the user's own council unless another one is named. */
  postOrganizationsSearch: (data: OrganizationSearchQuery, council_id?: Id) =>
    search(path`/webapi/api/organizations/search/${council_id}` || '/webapi/api/organizations/search', data),
  postUsersSearch: (data: OrganizationSearchQuery, council_id?: Id) =>
    search(path`/webapi/api/users/search/${council_id}` || '/webapi/api/users/search', data),

  getOrganizationsDetails: (id: Id, type: 'TROOP' | 'CUPBOARD') =>
    get<OrganizationDetails>(path`/webapi/api/organizations/${id}`, { organization_type: type }),
  getCupboardDetails: (id: Id) => get<OrganizationDetails>(path`/webapi/api/organizations/cupboard/${id}`),
  getUserDetails: (id: Id) => get<UserDetails>(path`/webapi/api/users/${id}`),

  getOrdersHistory: (id: Id) => get<EditHistoryEntry[]>(path`/webapi/api/orders/history/${id}`),
  /** The tracked cookie share is known by its troop. */
  getTrackedHistory: (id: Id) => get<EditHistoryEntry[]>(path`/webapi/api/cookie-shares/tracked/history/${id}`),
  getRecognitionOrdersHistory: (id: Id) => get<EditHistoryEntry[]>(path`/webapi/api/recognition-orders/history/${id}`),

  getRoles: () => get<RoleEntry[]>('/webapi/api/masterdata/roles'),
}
