/*
 * Tells what a code means: tables pair the name of each test with the code or codes it accepts,
 * and `predicates` turns a table into functions of one value. The tables differ in how that value
 * is read before it is compared: as a number, as upper-case text, or untouched. The results are
 * gathered in `is`, on which the checks of council and role and the choice of decimals are built.
 * `enumHelper` then offers the raw codes, the tests and the formatting as one object.
 */
import { codes } from './codes'

type Code = string | number

/** Which codes each predicate accepts. Numbers may come as text, as choices in a form give them. */
const byNumber = {
  isProccedPlanTroopType: codes.PROCEED_PLAN_TYPE_TROOP,
  isProccedPlanServiceUnitType: codes.PROCEED_PLAN_TYPE_SERVICE_UNIT,
  isProccedPlanLevelType: codes.PROCEED_PLAN_BASIS_LEVEL,
  isProccedPlanTotalType: codes.PROCEED_PLAN_BASIS_TOTAL_PACKAGES_SOLD,
  isProccedPlanRangeTypeDecimalBasis: [
    codes.PROCEED_PLAN_BASIS_AVERAGE_PER_GIRL_SELLING,
    codes.PROCEED_PLAN_BASIS_AVERAGE_PER_GIRL_REGISTERED,
    codes.PROCEED_PLAN_BASIS_PERCENTAGE_MONEY_COLLECTED,
  ],
  isProceedPlanRecognitionTypeFull: codes.PROCEED_PLAN_RECOGNITION_TYPE_FULL,
  isProceedPlanRecognitionTypeOptOut: codes.PROCEED_PLAN_RECOGNITION_TYPE_OPT_OUT,
  isProccedPlanCookiesTypeAllCookies: codes.PROCEED_PLAN_COOKIES_TYPE_ALL_COOKIES,

  isRecognitionPlanBasisTotalType: codes.RECOGNITION_PLAN_BASIS_TOTAL_PACKAGES_SOLD,
  isRecognitionPlanBasisLevelType: codes.RECOGNITION_PLAN_BASIS_LEVEL,
  isRecognitionPlanRangeTypeDecimalBasis: [
    codes.RECOGNITION_PLAN_BASIS_AVERAGE_PER_GIRL_SELLING,
    codes.RECOGNITION_PLAN_BASIS_AVERAGE_PER_GIRL_REGISTERED,
  ],
  isRecognitionPlanTypeEarly: codes.RECOGNITION_PLAN_TYPE_EARLY,
  isRecognitionPlanTypeMain: codes.RECOGNITION_PLAN_TYPE_MAIN,
  isRecognitionPlanTypeTroop: codes.RECOGNITION_PLAN_TYPE_TROOP,

  isRecognitionItemTypeReward: codes.RECOGNITION_ITEM_TYPE_ID_REWARD,
  isRecognitionItemTypePatch: codes.RECOGNITION_ITEM_TYPE_ID_PATCH,
  isRecognitionItemTypeAchievementBar: codes.RECOGNITION_ITEM_TYPE_ID_ACHIEVEMENT_BAR,
  isRecognitionItemPatchTypeManuallyTracked: codes.RECOGNITION_ITEM_PATCH_TYPE_ID_MANUALLY_TRACKED,
  isRecognitionItemPatchTypeBooth: codes.RECOGNITION_ITEM_PATCH_TYPE_ID_BOOTH,
  isRecognitionItemPatchTypeCookieShare: codes.RECOGNITION_ITEM_PATCH_TYPE_ID_COOKIE_SHARE,
  isRecognitionItemPatchTypeGlutenFree: codes.RECOGNITION_ITEM_PATCH_TYPE_ID_GLUTEN_FREE,
  isRecognitionItemPatchTypeOnline: codes.RECOGNITION_ITEM_PATCH_TYPE_ID_ONLINE,
  isRecognitionItemClothTypeApparel: codes.RECOGNITION_ITEM_CLOTH_TYPE_ID_APPAREL,
  isRecognitionItemClothTypeSocks: codes.RECOGNITION_ITEM_CLOTH_TYPE_ID_SOCKS,
  isRecognitionItemPatchCookieShareTypeVirtualTracked: codes.RECOGNITION_ITEM_PATCH_COOKIE_SHARE_TYPE_ID_VIRTUAL_TRACKED,
  isRecognitionItemPatchCookieShareTypeVirtual: codes.RECOGNITION_ITEM_PATCH_COOKIE_SHARE_TYPE_ID_VIRTUAL,
  isRecognitionItemPatchCookieShareTypeTracked: codes.RECOGNITION_ITEM_PATCH_COOKIE_SHARE_TYPE_ID_TRACKED,
  isRecognitionItemRewardClothSizeTypeYouthSmall: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_YOUTH_SMALL,
  isRecognitionItemRewardClothSizeTypeYouthMedium: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_YOUTH_MEDIUM,
  isRecognitionItemRewardClothSizeTypeYouthLarge: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_YOUTH_LARGE,
  isRecognitionItemRewardClothSizeTypeRegularSmall: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_REGULAR_SMALL,
  isRecognitionItemRewardClothSizeTypeRegularMedium: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_REGULAR_MEDIUM,
  isRecognitionItemRewardClothSizeTypeRegularLarge: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_REGULAR_LARGE,
  isRecognitionItemRewardClothSizeTypeRegularXL: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_REGULAR_XL,
  isRecognitionItemRewardClothSizeTypeRegularXXL: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_REGULAR_XXL,
  isRecognitionItemRewardClothSizeTypeRegularXXXL: codes.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_REGULAR_XXXL,

  isRecognitionOrderTypeEarly: codes.RECOGNITION_ORDER_TYPE_ID_EARLY,
  isRecognitionOrderTypeMain: codes.RECOGNITION_ORDER_TYPE_ID_MAIN,
  isRecognitionOrderTypeTroop: codes.RECOGNITION_ORDER_TYPE_ID_TROOP,

  isOrderPaymentMethodCash: codes.ORDER_PAYMENT_METHOD_CASH,
  isOrderPaymentMethodCheck: codes.ORDER_PAYMENT_METHOD_CHECK,
  isOrderPaymentMethodCreditCard: codes.ORDER_PAYMENT_METHOD_CREDIT_CARD,
  isAdminCouncil: codes.ADMIN_COUNCIL_ID,
}

/** Names of roles and statuses, in any case: "Service Unit". */
const byName = {
  isUserRoleAdmin: codes.USER_ROLE_ADMIN,
  isUserRoleCouncil: codes.USER_ROLE_COUNCIL,
  isUserRoleMain: codes.USER_ROLE_MAIN,
  isUserRoleServiceUnit: codes.USER_ROLE_SERVICE_UNIT,
  isUserRoleDistrict: codes.USER_ROLE_DISTRICT,
  isUserRoleTroop: codes.USER_ROLE_TROOP,
  isUserRoleCupboard: codes.USER_ROLE_CUPBOARD,

  isRecognitionOrderComplete: codes.RECOGNITION_ORDER_COMPLETE,
  isRecognitionOrderIncomplete: codes.RECOGNITION_ORDER_INCOMPLETE,
  isRecognitionOrderSubmitted: [
    codes.RECOGNITION_ORDER_SUBMITTED_TROOP,
    codes.RECOGNITION_ORDER_SUBMITTED_SERVICE_UNIT,
    codes.RECOGNITION_ORDER_SUBMITTED_DISTRICT,
    codes.RECOGNITION_ORDER_SUBMITTED_COUNCIL,
  ],
}

/** Compared exactly as they are. */
const byText = {
  isGirlOrderTypeDelivery: [
    codes.GIRL_ORDER_TYPE_DELIVERY, codes.GIRL_ORDER_TYPE_DELIVERYSPANISH, codes.GIRL_ORDER_TYPE_GIRLDELIVERY,
  ],
  isGirlOrderTypeDirectShip: [
    codes.GIRL_ORDER_TYPE_DIRECTSHIP, codes.GIRL_ORDER_TYPE_BISCDIRECT, codes.GIRL_ORDER_TYPE_BISCDIRECTSPANISH,
  ],
  isGirlOrderStatusOrdered: [codes.GIRL_ORDER_STATUS_ORDERED, codes.GIRL_ORDER_STATUS_PENDING],
  isGirlOrderStatusDelivered: codes.GIRL_ORDER_STATUS_DELIVERED,
  isGirlOrderStatusCancelled: [codes.GIRL_ORDER_STATUS_CANCELLED, codes.GIRL_ORDER_STATUS_REFUNDED],
}

/**
 * Builds one test per table entry. Only the incoming value goes through `read`, never the accepted
 * codes, so a table must hold them in the form that `read` returns: numbers for `toNumber`,
 * upper-case text for the names. A code in another form would never match.
 */
function predicates<Table extends Record<string, Code | Code[]>>(table: Table, read: (value: unknown) => unknown) {
  const tests = Object.entries(table).map(([name, accepted]) => {
    // A single code and a list end up alike: 3 becomes [3], and [2, 3] stays [2, 3].
    const list: unknown[] = [accepted].flat()
    // `includes` compares without conversion, so the text "3" matches the number 3 only because
    // `read` has converted it first.
    return [name, (value: unknown) => list.includes(read(value))]
  })
  // `Object.fromEntries` forgets the key names; the cast restores them, so that a misspelt test
  // name is a compile error.
  return Object.fromEntries(tests) as { [Name in keyof Table]: (value: unknown) => boolean }
}

/** A number, also when it is written out; an empty text, null and false are no 0. */
function toNumber(value: unknown): number {
  // `Number` turns blank text into 0, which `isAdminCouncil` would take for a council id; hence
  // the check with `trim`. " 3 " gives 3, while "card" gives NaN and so matches no code.
  if (typeof value === 'string' && value.trim()) return Number(value)
  return typeof value === 'number' ? value : NaN
}

/**
 * Kept apart from `enumHelper` so that its members can call these tests while that object is still
 * being put together. The spreads share one set of names: the same name in two tables would leave
 * only the later test. A missing role is read as an empty text, and "Service Unit" as "SERVICE
 * UNIT".
 */
const is = {
  ...predicates(byNumber, toNumber),
  ...predicates(byName, value => String(value ?? '').toUpperCase()),
  ...predicates(byText, value => value),
}

/**
 * Writes a figure with US separators and a fixed number of decimals, or nothing when there is no
 * figure.
 */
function format(number: unknown, decimals: number) {
  const value = toNumber(number)
  // Catches the NaN that `toNumber` gives for undefined or blank input, and infinite values too,
  // so no "NaN" reaches the screen.
  if (!Number.isFinite(value)) return ''
  // Equal minimum and maximum both pad and round: 1234.4 becomes "1,234.40" with two decimals and
  // "1,234" with none.
  return value.toLocaleString('en-US', { minimumFractionDigits: decimals, maximumFractionDigits: decimals })
}

/** The codes, what tests a value against them, and the figures of the plans. */
export const enumHelper = {
  ...codes,
  ...is,
  /** True also while no type is chosen. */
  isProccedPlanWithRecognitionPlan: (recognitionTypeId: unknown) =>
    toNumber(recognitionTypeId) !== codes.PROCEED_PLAN_RECOGNITION_TYPE_NO,
  // Both must hold: council "0" with role "admin" passes, council 12 with the same role does not.
  isAdminUser: (councilId: unknown, role: unknown) => is.isAdminCouncil(councilId) && is.isUserRoleAdmin(role),
  // The council role is enough in whichever council; the admin role counts only outside the admin
  // council. A missing council id is not the admin council, so an admin without one is taken as
  // council staff.
  isCouncilUser: (councilId: unknown, role: unknown) =>
    is.isUserRoleCouncil(role) || (is.isUserRoleAdmin(role) && !is.isAdminCouncil(councilId)),
  /** "1,234" for packages, "1,234.40" for averages and percentages. */
  formatNumberByProceedPlanBasisType: (number: unknown, planBasisId: unknown) =>
    format(number, is.isProccedPlanTotalType(planBasisId) ? 0 : 2),
  // Recognition plans have basis codes of their own, so the id must not be tested with the proceed
  // plan's predicate. An unknown or missing basis gets two decimals.
  formatNumberByRecognitionPlanBasisType: (number: unknown, planBasisId: unknown) =>
    format(number, is.isRecognitionPlanBasisTotalType(planBasisId) ? 0 : 2),
}
