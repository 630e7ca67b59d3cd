/*
 * Holds types only, so nothing here checks an answer at run time: a field that the server leaves
 * out is simply undefined. `navigationService` names several of them as the results of its calls.
 * `UserEntry` carries the current `RoleInfo`, and the two ids together tell whether the server
 * still works for the account on the page.
 */
import type { Id } from '@/services/vocabulary/id'

/** The session's records as the server writes them. Practice server and mappings share these types. */
export interface UserEntry {
  id: number
  username: string
  first_name: string
  last_name: string
  email: string
  phone?: { work?: string, fax?: string, mobile?: string }
  edit_profile_permission: boolean
  can_impersonate: boolean
  has_girl_order_permission: boolean
  has_girl_directship_permission: boolean
  has_permission_create_recognition_order: boolean
  has_permission_submit_order: boolean
  has_permission_unsubmit_order: boolean
  has_permission_approve_order: boolean
  has_permission_submit_recognition_order: boolean
  has_permission_unsubmit_recognition_order: boolean
  /**
   * A change of role alone makes another account: user 7 with role 3 and user 7 with role 4 differ
   * in `isShown`. Without a role, only the user's id is left to compare.
   */
  role?: RoleInfo
}

/** The current role, the scope of every screen. Levels that don't apply are absent. */
export interface RoleInfo {
  id: number
  role_level?: number
  role: string
  /**
   * Shown to the user when the account has changed elsewhere, as in "You now work as ...".
   */
  description: string
  council_id?: number
  council_name?: string
  district_id?: number
  district_name?: string
  serviceunit_id?: number
  serviceunit_name?: string
  cupboard_id?: number
  cupboard_name?: string
  troop_id?: number
  troop_name?: string
  girl_id?: number
  entity_id?: number
}

/**
 * Picked from `RoleInfo`, so a change of a field's type there holds here too. Names of levels, the
 * cupboard and `entity_id` are left out; `postRole` adds `entity_id` to its own parameter for that
 * reason.
 */
export type RoleListItem = Pick<RoleInfo,
  'id' | 'role' | 'description' | 'council_id' | 'district_id' | 'serviceunit_id' | 'troop_id' | 'girl_id'>

export interface MenuItem {
  label: string
  href?: string
  /**
   * Items nest in the same shape, so the type sets no limit to the depth.
   */
  children?: MenuItem[]
}

export interface CookieEntry {
  id: number
  name: string
  foot_note?: string
  sequence?: number
  short_name: string
  image?: string
  color?: string
  unit_cost: number
  packages_per_case: number
  nutrition_info?: string
  available_online?: boolean
  available_for_initial_order?: boolean
  available_for_planned_order?: boolean
  available_for_restock_order?: boolean
  active: boolean
  cookie_share?: boolean
}

/**
 * Can be passed wherever a `CookieEntry` is expected, since it only adds optional fields.
 */
export interface PublicCookieEntry extends CookieEntry {
  available_for_online?: boolean
  order?: number
}

export type UnitOfMeasure = 'CASES' | 'PACKAGES' | 'CASES_PACKAGES'
/**
 * These are also the keys of `unit_of_measure.transfer`, so a new kind needs a unit there as well.
 */
export type TransferKind = 'g2g' | 'g2t' | 't2g' | 't2t' | 't2c' | 'c2t' | 'c2c'

/** What follows when a troop owes money: 0 nothing, 1 a warning, 2 its orders are blocked. */
export type OwingRule = 0 | 1 | 2

export interface CouncilPreferencesEntry {
  allows_online_marketing?: boolean
  unit_of_measure?: {
    initial_order?: { troop: UnitOfMeasure, cupboard: UnitOfMeasure }
    damaged?: UnitOfMeasure
    virtual_cookie_share?: UnitOfMeasure
    restock?: UnitOfMeasure
    /**
     * Optional as a whole, but once present the type wants a unit for every `TransferKind`.
     */
    transfer?: Record<TransferKind, UnitOfMeasure>
  }
  initial_order_sale_type?: string
  has_districts?: boolean
  planned_order?: { enforceDates?: boolean, maximum_per_week?: number }
  /**
   * The keys are open, so the type doesn't tell which dates exist, and a lookup can find nothing.
   */
  order_dates?: Record<string, string>
  recognition_order_dates?: Record<string, string>
  cookie_share?: { has_virtual?: boolean, has_tracked?: boolean, name?: string }
  allows_early_recognition_plan?: boolean
  fund_owing_display_warning?: OwingRule
  gross_proceeds?: boolean
  girl_order_payment?: {
    payment_allowed?: boolean
    payment_start_date?: string
    payment_end_date?: string
    credit_card_allowed?: boolean
    credit_card_token_public_key?: string
  }
}

export interface GirlOrderPreferenceEntry {
  first_name: string
  last_name: string
  nick_name?: string
  social_link_girl_delivery?: boolean
  public_key?: string
  cookies?: PublicCookieEntry[]
}

export interface TroopOrderPreferenceEntry {
  troop_name: string
  virtual_booth_purchase?: boolean
  virtual_booth_delivery?: boolean
  virtual_booth_start?: string
  virtual_booth_end?: string
  public_key?: string
  /** Where orders can be picked up, in words for customers. */
  reservations?: ({ id: Id } & Record<'date' | 'time' | 'end_time' | 'location' | 'address', string>)[] | null
  cookies?: PublicCookieEntry[]
}
