/*
 * Turns a troop into the record that its page shows, together with the flags for what the viewer
 * may do. troopRecord gathers the troop, its file, its plans and its bank account, and asks
 * actionsOf whether the banking part belongs in it. blankTroop gives the start of a new troop with
 * the same flags. The flags depend on the role and the council's preferences, not on the troop.
 */
import type { TroopActions, TroopRecord } from '@/components/organisation/troopManagement/troopService'
import { day } from '../council/dates'
import type { Council, Role, Troop } from '../council/model'
import { isStaff } from '../council/staff'
import { isOwing } from '../council/stock'
import { countSellers } from '../orders/sales'
import { planIdsOf } from '../plans/troopPlans'
import { contactEntry } from './contacts'

/**
 * Merges the optional file into the Troop type and creates nothing at run time. A troop has no
 * file until its form is first stored, so readers need a fallback, as troopRecord has with its
 * empty object.
 */
declare module '../council/model' {
  interface Troop {
    /** What only its own forms ask for. */
    file?: {
      alternate?: Person
      expectedGirls?: number
      hasDocuments?: boolean
      keepsLinkToItself?: boolean
      notes?: string
    }
  }
}

/**
 * The flags steer the page, and the troop routes ask for the same ones before they change a troop
 * or its bank account. A change here therefore changes what the server accepts as well.
 */
export function actionsOf(council: Council, role: Role): TroopActions {
  // Banking is for the staff and for the troop itself, so standing above the troop isn't enough
  // for it. Level and primary contact are the reverse: they are for the roles above, not for the
  // troop.
  const isAbove = role.name !== 'Troop'
  return {
    can_edit: true,
    can_manage_troop: isStaff(role) || role.name === 'District',
    can_manage_troop_level: isAbove,
    can_manage_proceed_plan: true,
    can_manage_primary_contact: isAbove,
    can_manage_alternate_contact: true,
    show_banking_info: isStaff(role) || !isAbove,
    can_edit_bank_info: isStaff(role) || !isAbove,
    require_girls_selling: true,
    fund_owing_display_warning: council.preferences.fund_owing_display_warning > 0,
  }
}

/** All but the last four digits are hidden. */
export const masked = (digits = '') => digits.slice(-4).padStart(digits.length, '*')

/**
 * The id 0 and the null unit mean that nothing is chosen yet. The page gets them as defaults, and
 * nothing is stored here.
 */
export const blankTroop = (council: Council, role: Role) => ({
  id: 0,
  troopdesc: '',
  trooplevel_id: 0,
  serviceunit_id: null,
  active: true,
  ach_approved: false,
  owing_warning: false,
  share_directship_link_with_wfna: true,
  action: actionsOf(council, role),
})

/** `site` is where the app is served. */
export function troopRecord(council: Council, role: Role, troop: Troop, site: string) {
  const { file = {}, virtualBooth } = troop
  // May be undefined. masked then falls back to an empty string, whereas an account 123456789 is
  // shown as *****6789.
  const bank = council.troopAccounts.get(troop.id)
  const plans = planIdsOf(council, troop)
  const action = actionsOf(council, role)
  // Where banking isn't shown, spreading false adds no keys, so the masked fields are absent
  // rather than empty. Without an expected number the count of girls stands in for it. The booth's
  // days get a midnight time for the page, and the range on offer runs from 30 days before the
  // council's day to 60 days after it.
  return {
    id: troop.id,
    troopdesc: troop.number,
    trooplevel_id: troop.level,
    serviceunit_id: troop.unit.id,
    serviceunitdesc: troop.unit.name,
    proceedplan_id: plans.proceed,
    main_recognitionplan_id: plans.main,
    early_recognitionplan_id: plans.early,
    troop_recognitionplan_id: plans.troop,
    girls_active: troop.girls.length,
    girls_selling: countSellers(council, troop).selling,
    expected_girls_selling: file.expectedGirls ?? troop.girls.length,
    active: !troop.inactive,
    ach_approved: file.hasDocuments ?? false,
    owing_warning: isOwing(troop),
    share_directship_link_with_wfna: !file.keepsLinkToItself,
    ...(action.show_banking_info && { masked_account: masked(bank?.account), masked_routing: masked(bank?.routing) }),
    primary_contact: contactEntry(troop.leader),
    alternate_contact: contactEntry(file.alternate),
    notes: file.notes ?? '',
    action,
    troop_social_link: `${site}/#/shopify-landing-troop/${troop.id}`,
    virtual_booth_url: `${site}/#/virtual-booth-landing/${troop.id}`,
    show_virtual_booth_option: council.onlineSales.virtualBooth,
    show_virtual_booth_link: Boolean(virtualBooth),
    virtual_booth_start: virtualBooth ? `${virtualBooth.start}T00:00:00` : null,
    virtual_booth_end: virtualBooth ? `${virtualBooth.end}T00:00:00` : null,
    virtual_booth_range_start: `${day(council, -30)}T00:00:00`,
    virtual_booth_range_end: `${day(council, 60)}T00:00:00`,
    allow_virtual_booth_delivery: virtualBooth?.delivers ?? true,
  } satisfies Omit<TroopRecord, 'primary_contact' | 'alternate_contact'> & Record<string, unknown>
}
