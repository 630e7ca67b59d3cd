import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { mainPlansOf, MAX_MAIN_RECOGNITION_PLANS, type ProceedPlan } from './proceedPlan'

/** The tabs of the list of plans. The route's `tab` names one by its label. */
export const PROCEED_MAIN_TAB = 'Proceed & Main Plans'
export const TROOP_EARLY_TAB = 'Troop & Early Plans'

/** Opens the editor of a new main plan, while the proceed plan has room for one. */
export function addMainPlan(plan: ProceedPlan, previousState: string) {
  if (mainPlansOf(plan).length >= MAX_MAIN_RECOGNITION_PLANS) {
    return toast('You have reached your maximum recognition plans.', 'warning')
  }
  const planTypeId = enumHelper.RECOGNITION_PLAN_TYPE_MAIN
  return state.go('create-recognition-plan', { proceedPlanId: plan.id, planTypeId, previousState })
}
