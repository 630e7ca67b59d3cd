/*
 * Fetches what the app knows of the signed-in user and turns the server's field names into those
 * the screens use. User, roles and menu go through `once`, which shares a running request and
 * remembers its answer; the other reads here don't. A change of role is posted first, and only
 * then is the earlier role's memory cleared. The mapping functions below the service touch no
 * shared state, so what a screen gets depends on the answer and, for products, on the order flow.
 */
import { state } from '@/app/state'
import { camelKeys } from '@/services/tools/camelKeys'
import { baseRequester } from '@/services/requests/baseRequester'
import { FailedAnswer } from '@/services/requests/http'
import { changeAccount } from './account'
import { mimicKeys } from './mimic'
import { navigationService } from './navigationService'
import { path } from '@/services/requests/path'
import type {
  CookieEntry, CouncilPreferencesEntry, GirlOrderPreferenceEntry, MenuItem, PublicCookieEntry, RoleListItem,
  TroopOrderPreferenceEntry, UserEntry,
} from './sessionEntries'
import { forget, once } from './sessionCache'

export type { MenuItem, RoleInfo, RoleListItem, TransferKind, UnitOfMeasure } from './sessionEntries'
/**
 * The exported types are derived from the mapping functions, so a field added or renamed there
 * changes the type for all who use it.
 */
export type MeInfo = ReturnType<typeof toMeInfo>
export type CookieInfo = ReturnType<typeof toCookieInfo>
export type GirlOrderPreference = Awaited<ReturnType<typeof sessionService.getGeneralGirlOrderPreference>>
export type TroopOrderPreference = Awaited<ReturnType<typeof sessionService.getGeneralTroopOrderPreference>>
export type CouncilPreferences = ReturnType<typeof toCouncilPreferences>

/** The order flow whose availability decides whether a product shows. */
export type CookieFlow = 'initial' | 'planned' | 'restock' | 'online'

/**
 * "as const" keeps the names literal, so that `entry[flag]` in toCookieInfo is checked against the
 * fields of CookieEntry.
 */
const flowFlags = {
  initial: 'available_for_initial_order',
  planned: 'available_for_planned_order',
  restock: 'available_for_restock_order',
  online: 'available_online',
} as const

/** What a change of role leaves in the storage: the earlier role's filters and choices must not act for the new one. */
const keptForNextRole = ['roles', 'sessionTimeout', ...mimicKeys]

export const sessionService = {
  // The check runs inside `once`, so an empty answer rejects like a failed request and isn't
  // remembered as a user.
  getMeInfo: () => once('me', async () => toMeInfo(needed(await navigationService.getUser()))),
  getRoles: () => once('roles', async () => needed(await navigationService.getRoles()).map(toRoleListItem)),
  getMenu: () => once('menu', async () => withoutHiddenEntries(needed(await navigationService.getMenu()))),

  async setCurrentRole(role: Parameters<typeof navigationService.postRole>[0]) {
    // A refused change throws here, before `forget`, and leaves the memory of the current role as
    // it was.
    const answer = await changeAccount(() => navigationService.postRole(role))
    forget(...keptForNextRole)
    return answer
  },

  /** The products by id. Screens that always show all of the council's say so; for others their route decides. */
  async getCookies(flow?: CookieFlow, all = state.route.allProducts) {
    // The default for `all` is read from the route at the time of the call. It also applies when
    // getCookiesAsArray passes on undefined, whereas an explicit false overrules the route.
    const entries = await (all ? navigationService.getAllCookies() : navigationService.getCookies())
    // An empty answer gives an empty record, and of two entries with the same id the later one
    // wins. Whole-number ids become text keys, which are listed in ascending order whatever the
    // order of the answer.
    return Object.fromEntries((entries ?? []).map(entry => [entry.id, toCookieInfo(entry, flow)])) as Record<string, CookieInfo>
  },

  async getCookiesAsArray(flow?: CookieFlow, all?: boolean) {
    const cookies = Object.entries(await this.getCookies(flow, all))
    // The id is put back from the key, as text. Products with the same sequence keep the order of
    // the keys, because the sort is stable.
    return inOrder(cookies.map(([id, cookie]) => ({ ...cookie, id, quantity: 0 })), cookie => cookie.sequence)
  },

  async getGeneralCookieInfo(invitationId: string) {
    const url = '/webapi/api/general/cookies'
    return toPublicCookies(await baseRequester.invoke<PublicCookieEntry[]>({ method: 'GET', url, params: { invitation_id: invitationId } }))
  },

  async getGeneralGirlOrderPreference(id: string) {
    const url = path`/webapi/api/general/order-preference/girl/${id}`
    const entry = await baseRequester.invoke<GirlOrderPreferenceEntry>({ method: 'GET', url, params: { id } })
    return {
      firstName: entry.first_name,
      lastName: entry.last_name,
      nickName: entry.nick_name,
      socialLinkDelivery: entry.social_link_girl_delivery,
      publicKey: entry.public_key,
      cookies: toPublicCookies(entry.cookies),
    }
  },

  async getGeneralTroopOrderPreference(id: string) {
    const url = path`/webapi/api/general/order-preference/troop/${id}`
    const entry = await baseRequester.invoke<TroopOrderPreferenceEntry>({ method: 'GET', url, params: { id } })
    // `cookies` has to follow the spread, or the unfiltered list of the entry would replace the
    // public one.
    return { ...camelKeys(entry), cookies: toPublicCookies(entry.cookies) }
  },

  getCouncilPreferences: async () => toCouncilPreferences(needed(await navigationService.getCouncilPreferences())),
  getLoginUserTimezone: () => navigationService.getUserTimezone(),
  // Doesn't go through `once`: a remembered answer would send nothing, and only a real answer from
  // the server starts the idle count again.
  renewSession: () => navigationService.getUser(),

  postEndImpersonationSession: (mimic: Parameters<typeof navigationService.postEndImpersonationSession>[0]) =>
    changeAccount(() => navigationService.postEndImpersonationSession(mimic)),
}

/** An empty answer where the session needs one lets nobody in. */
function needed<T>(answer: T): NonNullable<T> {
  // Only null and undefined are refused. An empty list passes, so a user without menu entries gets
  // an empty menu and no error.
  if (answer == null) throw new FailedAnswer({ method: 'GET', url: '' })
  return answer
}

function toMeInfo(user: UserEntry) {
  // `phone` is an object even when the user has none, so its numbers can be read without a check.
  // Rights that the answer lacks stay undefined, not false.
  return {
    id: user.id,
    username: user.username,
    firstName: user.first_name,
    lastName: user.last_name,
    email: user.email,
    phone: { work: user.phone?.work, fax: user.phone?.fax, mobile: user.phone?.mobile },
    hasEditProfilePermission: user.edit_profile_permission,
    canImpersonateUsers: user.can_impersonate,
    hasCreateGirlOrderPermission: user.has_girl_order_permission,
    hasCreateDirectShipOrderPermission: user.has_girl_directship_permission,
    hasCreateRecognitionOrderPermission: user.has_permission_create_recognition_order,
    hasSubmitOrderPermission: user.has_permission_submit_order,
    hasUnSubmitOrderPermission: user.has_permission_unsubmit_order,
    hasApproveOrderPermission: user.has_permission_approve_order,
    hasSubmitRecognitionOrderPermission: user.has_permission_submit_recognition_order,
    hasUnSubmitRecognitionOrderPermission: user.has_permission_unsubmit_recognition_order,
    role: user.role ?? undefined,
  }
}

/**
 * Copies the named fields only, so anything else in the answer is dropped before the roles are
 * remembered. An empty description stays; just a missing one is replaced by the role.
 */
const toRoleListItem = (
  { id, role, description, council_id, district_id, serviceunit_id, troop_id, girl_id }: RoleListItem,
): RoleListItem =>
  ({ id, role, description: description ?? role ?? '', council_id, district_id, serviceunit_id, troop_id, girl_id })

function withoutHiddenEntries(menu: MenuItem[]) {
  // Works with positions, because a label may occur twice and only its first entry goes. A label
  // that is missing gives -1, which matches no position.
  const hidden = ['Resources', 'Cookies', 'Tips & Tools'].map(label => menu.findIndex(item => item.label === label))
  return menu.filter((_, i) => !hidden.includes(i))
}

function toCookieInfo(entry: CookieEntry, flow?: CookieFlow) {
  const flag = flow && flowFlags[flow]
  // `active` must be exactly true, but a flow's flag hides only when it is exactly false. An
  // active product with available_for_restock_order false is hidden for 'restock' and shown for
  // 'planned'; one without flags shows in every flow.
  return {
    ...shownAnywhere(entry),
    availableOnline: entry.available_online,
    isVisible: entry.active === true && !(flag && entry[flag] === false),
  }
}

const shownAnywhere = (entry: CookieEntry) => ({
  name: entry.name,
  footNote: entry.foot_note,
  sequence: entry.sequence,
  shortName: entry.short_name,
  image: entry.image,
  color: entry.color,
  unitCost: entry.unit_cost,
  packagesPerCase: entry.packages_per_case,
  nutritionInfo: entry.nutrition_info,
  cookieShare: entry.cookie_share,
})

const toPublicCookie = (entry: PublicCookieEntry) => ({ ...shownAnywhere(entry), id: entry.id, order: entry.order })

/**
 * Filters before mapping, as the mapped product no longer carries the flag. Orders 2, none, 1 come
 * out as 1, 2, none. An order of 0 counts as none, and two without a number compare as NaN, which
 * inOrder turns into a tie.
 */
const toPublicCookies = (entries?: PublicCookieEntry[] | null) =>
  inOrder((entries ?? []).filter(entry => entry.available_for_online === true).map(toPublicCookie), cookie => cookie.order)

/** Sorts by a place number; what has none comes last. */
const inOrder = <T>(list: T[], place: (item: T) => number | undefined) =>
  list.sort((a, b) => (place(a) || Infinity) - (place(b) || Infinity) || 0)

/** Groups that the answer lacks stay absent. */
function toCouncilPreferences(entry: CouncilPreferencesEntry) {
  // camelKeys renames one level only: `initial_order: { troop }` becomes `initialOrder: { troop
  // }`, and keys inside the inner record stay as sent.
  const uom = entry.unit_of_measure
  return {
    allowsOnlineMarketing: entry.allows_online_marketing,
    ...(uom && { uom: camelKeys(uom) }),
    initialOrderSaleType: entry.initial_order_sale_type,
    hasDistricts: entry.has_districts,
    ...(entry.planned_order && { plannedOrder: camelKeys(entry.planned_order) }),
    ...(entry.order_dates && { orderDates: camelKeys(entry.order_dates) }),
    ...(entry.recognition_order_dates && { recognitionOrderDates: camelKeys(entry.recognition_order_dates) }),
    ...(entry.cookie_share && { cookieShare: camelKeys(entry.cookie_share) }),
    allowsEarlyRecognitionPlan: entry.allows_early_recognition_plan,
    fundowingdisplaywarning: entry.fund_owing_display_warning,
    grossproceeds: entry.gross_proceeds,
    ...(entry.girl_order_payment && { girlOrderPayment: camelKeys(entry.girl_order_payment) }),
  }
}
