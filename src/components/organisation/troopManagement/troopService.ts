/*
 * Describes a troop as the server sends it and gathers the requests about troops. A record that is
 * read goes back whole, with the user's changes in it; `plain` reduces the contacts' phones to
 * digits on the way out. The lists of plans build on each other: the level leads to the proceed
 * plans, one of these to the main plans, and both together to the troop's and the early plan.
 */
import { dataService, type Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { ContactRecord } from '@/widgets/contact/contactFields'
import { withPlainPhones } from '../plainPhones'

/** What the user may change. The server decides all but the last two, which follow the plans on offer. */
export type TroopActions = Partial<Record<
  | 'can_edit' | 'can_manage_troop' | 'can_manage_troop_level' | 'can_manage_proceed_plan' | 'can_manage_primary_contact'
  | 'can_manage_alternate_contact' | 'can_edit_bank_info' | 'show_banking_info' | 'require_girls_selling'
  | 'fund_owing_display_warning' | 'can_edit_main_plan' | 'can_edit_troop_plan',
  boolean
>>

/** 0 is no plan. */
export interface TroopPlanAssignment {
  proceedplan_id: number
  main_recognitionplan_id: number
  early_recognitionplan_id?: number | null
  troop_recognitionplan_id: number
}

/** What else the server has put into it goes back unchanged. */
export interface TroopRecord extends TroopPlanAssignment {
  /**
   * Decides how `saveTroop` sends the record: above 0 it updates, otherwise it adds.
   */
  id: number
  troopdesc: string
  trooplevel_id?: number | null
  /**
   * Null is no unit. The dialog turns a new troop's 0 into null.
   */
  serviceunit_id: number | null
  serviceunitdesc?: string
  girls_active?: number
  girls_selling?: number
  expected_girls_selling?: number | string | null
  active?: boolean
  ach_approved?: boolean
  owing_warning?: boolean
  share_directship_link_with_wfna?: boolean
  masked_account?: string | null
  masked_routing?: string | null
  /**
   * The server may leave a contact out; the base controller then puts an empty one here, so forms
   * can rely on both.
   */
  primary_contact: ContactRecord
  alternate_contact: ContactRecord
  /**
   * This and the next are what the server reads. While a form is open, the choice stands in the
   * contact's `create_account`, and the controllers copy it over when they save.
   */
  create_primary_contact?: boolean
  create_alternate_contact?: boolean
  notes?: string | null
  action: TroopActions
  troop_social_link?: string | null
  virtual_booth_url?: string | null
  show_virtual_booth_option?: boolean
  show_virtual_booth_link?: boolean
  virtual_booth_start?: string | null
  virtual_booth_end?: string | null
  virtual_booth_range_start?: string | null
  virtual_booth_range_end?: string | null
  allow_virtual_booth_delivery?: boolean
}

/**
 * A row of the list is read as it comes, without the defaults that a single record gets, so its
 * contact and its rights may be null.
 */
export interface TroopListRow extends Pick<TroopRecord, 'id' | 'active' | 'troopdesc' | 'serviceunitdesc'> {
  districtdesc: string
  primary_contact: ContactRecord | null
  has_girls?: boolean
  has_transactions?: boolean
  action?: { can_manage_troop?: boolean, can_manage_girls?: boolean } | null
}

/** 1 is the troop's ship-only link, 2 that of its virtual booth. */
export type LinkType = 1 | 2

type Choices = Choice[] | null

/**
 * Returns copies, so the phones in the open form stay as they were typed. The `&&` lets a contact
 * that is missing pass as it is.
 */
const plain = (troop: TroopRecord) => ({
  ...troop,
  primary_contact: troop.primary_contact && withPlainPhones(troop.primary_contact),
  alternate_contact: troop.alternate_contact && withPlainPhones(troop.alternate_contact),
})

/**
 * These functions don't use `this`, so they can be handed over bare, as `loadChoices` does with
 * the two lists. `saveTroop` therefore calls its neighbour by the service's name.
 */
export const troopService = {
  /** Without an id, the signed-in volunteer's own. */
  getTroop: (id = 0) => dataService.get<TroopRecord>(id > 0 ? path`troops/${id}` : 'troops/current'),
  createTroop: () => dataService.get<TroopRecord>('troops/create'),
  saveTroop: (troop: TroopRecord) =>
    (troop.id > 0 ? troopService.updateTroop(troop) : dataService.post('troops', plain(troop))),
  updateTroop: (troop: TroopRecord) => dataService.put('troops', plain(troop)),
  // A refusal can come as a successful HTTP answer with a StatusCode and a message in its body.
  deleteTroop: (id: number) => dataService.post(path`/ported/troop/delete?id=${id}`),

  getTroopLevels: () => dataService.get<Choices>('troops/troop_levels'),
  getServiceUnits: () => dataService.get<Choices>('troops/service_units'),
  // Without a level the query holds the word 'null', since `String(null)` is 'null'.
  getProceedPlans: (level: number | null) =>
    dataService.get<Choices>(path`troops/proceed_plans?troopLevelID=${String(level)}`),
  getMainRecognitionPlans: (proceedPlanId: number) =>
    dataService.get<Choices>(path`troops/main_recognition_plans?id=${proceedPlanId}`),
  getTroopRecognitionPlans: (proceedPlanId: number, mainPlanId: number) =>
    dataService.get<Choices>(path`troops/troop_recognition_plans?proceedPlanId=${proceedPlanId}&recognitionPlanId=${mainPlanId}`),
  // Answers with one plan or null, not with a list: the early plan follows from the other two.
  getEarlyRecognitionPlan: (proceedPlanId: number, mainPlanId: number) =>
    dataService.get<Choice | null>(path`troops/early_recognition_plan?proceedPlanId=${proceedPlanId}&recognitionPlanId=${mainPlanId}`),
  getProceedPlanNotes: (proceedPlanId: number) =>
    dataService.get<{ notes?: string | null } | null>(path`troops/proceed_plan_notes?id=${proceedPlanId}`),

  getTroopSocialLinkHandout: (troopId: number, url: string, type: LinkType) =>
    dataService.get<object>(path`troops/shareable-details?troopId=${troopId}&url=${url}&type=${type}`),
}
