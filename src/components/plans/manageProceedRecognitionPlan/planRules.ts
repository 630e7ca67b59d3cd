import { enumHelper } from '@/services/vocabulary/enumHelper'
import { mainPlansOf, takesMainPlans, type ProceedPlan } from '../proceedPlan'
import type { RecognitionPlan } from '../recognitionPlan'

const MAX_PROCEED_PLANS_TROOP = 10
const MAX_PROCEED_PLANS_SERVICE_UNIT = 1
const MAXIMUM_EARLY_RECOGNITION_PLAN = 1

const isTroopPlan = (plan: ProceedPlan) => enumHelper.isProccedPlanTroopType(plan.type_id)
const hasActiveMainPlan = (plan: ProceedPlan) => mainPlansOf(plan).some(main => main.is_active)

/** How the editor opens for one more proceed plan; nothing when the council has all that it may have. */
export function newProceedPlanParams(plans: ProceedPlan[]) {
  const troopPlans = plans.filter(isTroopPlan).length
  const unitPlans = plans.filter(plan => enumHelper.isProccedPlanServiceUnitType(plan.type_id)).length
  const openTypes = [
    ...(troopPlans < MAX_PROCEED_PLANS_TROOP ? [enumHelper.PROCEED_PLAN_TYPE_TROOP] : []),
    ...(unitPlans < MAX_PROCEED_PLANS_SERVICE_UNIT ? [enumHelper.PROCEED_PLAN_TYPE_SERVICE_UNIT] : []),
  ]
  if (!openTypes.length) return undefined
  return { default: !troopPlans, typeId: openTypes.length === 1 ? openTypes[0] : undefined }
}

export const mayAddEarlyPlan = (plans: RecognitionPlan[]) =>
  plans.filter(plan => enumHelper.isRecognitionPlanTypeEarly(plan.type_id)).length < MAXIMUM_EARLY_RECOGNITION_PLAN

/** What a proceed plan lacks to become active, if anything. */
export function lackOf(plan: ProceedPlan): 'rows' | 'mainPlan' | 'activeMainPlan' | undefined {
  if (!plan.range_items?.length && !plan.level_items?.length) return 'rows'
  if (!isTroopPlan(plan) || !takesMainPlans(plan) || hasActiveMainPlan(plan)) return undefined
  return mainPlansOf(plan).length ? 'activeMainPlan' : 'mainPlan'
}

/**
 * The plans of which one must become the default before this one is switched off or deleted. Nothing when it needs no
 * successor; an empty list when it needs one and there is none.
 */
export function successorsOf(plan: ProceedPlan, plans: ProceedPlan[], before: 'deactivation' | 'deletion') {
  const others = plans.filter(other => other.id !== plan.id && isTroopPlan(other))
  if (!plan.is_default || !isTroopPlan(plan) || !others.length) return undefined
  return before === 'deletion' ? others : others.filter(other => other.is_active && hasActiveMainPlan(other))
}

/** The same for a main plan, among those of its proceed plan. */
export const mainSuccessorsOf = (main: RecognitionPlan, proceedPlan?: ProceedPlan) =>
  (proceedPlan && main.is_default ? mainPlansOf(proceedPlan).filter(other => other.id !== main.id) : undefined)
