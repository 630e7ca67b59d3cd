import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'

export type { RecognitionItem }

/** Answers carry a code as a number, the forms' choices as its digits. */
export type Code = number | string

/** What is earned within one range of the plan's metric, or at one troop level. */
export interface RecognitionPlanRow {
  /** Absent while the row is not stored. */
  id?: number
  low?: number | null
  high?: number | null
  troop_level_id?: Code | null
  troop_level?: string
  /** One of these groups is chosen, with all of its items. */
  items_list?: RecognitionItem[][] | null
}

/** What girls or troops earn for their sales. The labels and all that begins with "has" come only in answers. */
export interface RecognitionPlan {
  id: number
  name: string
  type_id: Code
  type?: string
  basis_id: Code
  basis?: string
  /** Of a main plan; else 0. */
  proceed_plan_id?: number | null
  is_active?: boolean
  is_default: boolean
  is_barpatch?: boolean
  allow_early_plan?: boolean
  allow_troop_plan?: boolean
  has_orders?: boolean
  has_early_plan_orders?: boolean
  has_troop_plan_orders?: boolean
  range_items?: RecognitionPlanRow[] | null
  level_items?: RecognitionPlanRow[] | null
  extra_items?: RecognitionItem[] | null
}
