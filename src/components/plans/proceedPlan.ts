import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Code, RecognitionPlan } from './recognitionPlan'

/** What is kept of a package within one range of the plan's metric, or at one troop level. */
export interface ProceedPlanRow {
  /** 0 while the row is not stored. */
  id: number
  low?: number | null
  high?: number | null
  troop_level_id?: Code | null
  troop_level?: string
  /** Dollars. */
  proceed?: number | null
  cookie_type_id?: Code | null
  cookie_type?: string
  /** Sent by the older form only. */
  existingMin?: number
}

/** What a troop or a service unit keeps of each package. The labels and `recognition_plans` come only in answers. */
export interface ProceedPlan {
  id: number
  name: string
  type_id: Code
  type?: string
  basis_id: Code
  basis?: string
  recognition_type_id: Code
  recognition_type?: string
  is_active?: boolean
  /** Imported troops get this plan. */
  is_default: boolean
  notes?: string | null
  range_items?: ProceedPlanRow[] | null
  level_items?: ProceedPlanRow[] | null
  recognition_plans?: RecognitionPlan[] | null
}

export const MAX_MAIN_RECOGNITION_PLANS = 5

export const takesMainPlans = ({ recognition_type_id: kind }: ProceedPlan) =>
  enumHelper.isProceedPlanRecognitionTypeFull(kind) || enumHelper.isProceedPlanRecognitionTypeOptOut(kind)

export const mainPlansOf = (plan?: ProceedPlan) => plan?.recognition_plans ?? []
