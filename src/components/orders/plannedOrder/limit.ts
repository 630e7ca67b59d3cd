/*
 * Compares an order's total with the packages a slot has left and words the outcome in the
 * cupboard's unit. The comparison is made in packages; the unit matters only for the texts. The
 * user's role decides whether an excess is refused or put as a question.
 */
import type { CookieQuantity } from '@/forms/cookieQuantity'
import type { Question } from '@/platform/dialogs'
import type { RoleInfo } from '@/services/session/sessionService'
import { codes } from '@/services/vocabulary/codes'
import { enumHelper } from '@/services/vocabulary/enumHelper'

const perCase = codes.PACKAGES_PER_CASE
const unitTexts = { CASES: 'Cases', PACKAGES: 'Packages', CASES_PACKAGES: 'Cases/Packages' }
export type PlannedUnit = keyof typeof unitTexts

export const unitOf = (code?: string | null): PlannedUnit => (code === 'CASES' || code === 'CASES_PACKAGES' ? code : 'PACKAGES')
/**
 * CASES_PACKAGES is shortened to "Cases", which fits the fraction that limitText gives for it.
 */
const shortText = (unit: PlannedUnit) => unitTexts[unit === 'PACKAGES' ? unit : 'CASES']

/** 30 packages are "2.5 Cases". */
export const limitText = (packages: number, unit: PlannedUnit) =>
  `${unit === 'PACKAGES' ? packages : packages / perCase} ${shortText(unit)}`

function excessText(packages: number, unit: PlannedUnit) {
  // With 12 packages to a case, an excess of 8 reads "8 Packages" or "0/8 Cases/Packages".
  const figures = {
    PACKAGES: packages,
    CASES: packages / perCase,
    CASES_PACKAGES: `${Math.floor(packages / perCase)}/${packages % perCase}`,
  }
  return `${figures[unit]} ${unitTexts[unit]}`
}

export interface LimitCase {
  /** In packages. */
  limit?: number | null
  total: CookieQuantity
  unit: PlannedUnit
  role?: Pick<RoleInfo, 'role' | 'council_id'>
  isNew: boolean
}

/** What stands between a press on Save and the request: a refusal, a question, or nothing. */
export function testLimit({ limit, total, unit, role, isNew }: LimitCase): { refusal?: string, question?: Question } {
  const buttons = { yes: 'Save', no: 'Cancel' }
  const usual = isNew ? {} : { question: { title: 'Save Changes', ...buttons } }
  // 3 cases and 2 packages against 30 make 38 - 30 = 8. A missing limit gives -Infinity and
  // passes, whereas a limit of 0 stays a limit.
  const excess = total.cases * perCase + total.packages - (limit ?? Infinity)
  if (excess <= 0) return usual

  const name = role?.role
  // For these roles the limit is firm, for new and stored orders alike.
  if (enumHelper.isUserRoleTroop(name) || enumHelper.isUserRoleServiceUnit(name) || enumHelper.isUserRoleDistrict(name)) {
    const most = `Your total cannot exceed ${limitText(limit!, unit)}.`
    return { refusal: `You have exceeded the max number of ${shortText(unit)} for this pick-up time. ${most}` }
  }
  const keepsCupboard = enumHelper.isCouncilUser(role?.council_id, name) || enumHelper.isUserRoleCupboard(name)
  // Other users without a say over the cupboard get only the usual question when they change a
  // stored order; for a new one they are asked about the excess.
  if (!isNew && !keepsCupboard) return usual
  return {
    question: {
      title: 'Are you sure you want to exceed your cupboard order limit?',
      text: `You have exceeded your cupboard order limit by ${excessText(excess, unit)}.\n`
        + 'Are you sure you want to continue saving this order?',
      important: isNew,
      ...buttons,
    },
  }
}
