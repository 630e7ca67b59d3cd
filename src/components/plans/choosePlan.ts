import { openModal } from '@/platform/dialogs'
import PlanChoiceDialog from './PlanChoiceDialog.vue'
import type { ProceedPlan } from './proceedPlan'

export interface PlanQuestion {
  title: string
  text: string
  label: 'Proceed plan' | 'Recognition plan'
  /** Of one that has main plans, one of these is chosen too. */
  plans: Pick<ProceedPlan, 'id' | 'name' | 'recognition_plans'>[]
}

export interface PlanChoice { id: number, mainPlanId?: number }

/** Asks which plan takes another's place; gives nothing on Cancel. */
export const choosePlan = (question: PlanQuestion) =>
  openModal<PlanChoice>(PlanChoiceDialog, { ...question }, { mustAnswer: true, size: 'small' })
