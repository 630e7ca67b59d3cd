import { getRecognitionPlanItemsToString } from '../itemTexts'
import type { RecognitionItem, RecognitionPlan, RecognitionPlanRow } from '../recognitionPlan'

/** A row of the older form: one list of items, of which all or one is earned. */
export interface OlderRow extends Omit<RecognitionPlanRow, 'id' | 'items_list'> {
  /** 0 while it is not stored; -1 for extra items. */
  id: number
  items_list: RecognitionItem[]
  /** True is "And", false "Or". Absent where the row's groups are neither. */
  select_items_operator?: boolean
  /** The items in words. */
  items?: string
  is_extra?: boolean
}

type Kept = 'name' | 'is_active' | 'is_default' | 'is_barpatch' | 'type_id' | 'basis_id'

export interface OlderRecognitionPlan extends Partial<Pick<RecognitionPlan, Kept>> {
  id: number
  range_items: OlderRow[]
  level_items: OlderRow[]
}

/** A server may answer with rows of either form. */
export type AnsweredRow = RecognitionPlanRow | OlderRow

export const isExtraRow = (row: OlderRow) => row.id < 0
const hasGroups = (row: AnsweredRow): row is RecognitionPlanRow => Boolean(row.items_list?.some(Array.isArray))

export function recognitionItemsToString(row: OlderRow) {
  const names = row.items_list.map(item => item.item_name).join(row.select_items_operator ? ' And ' : ' Or ')
  return isExtraRow(row) ? `Extra Items - ${names}` : names
}

/** What the older list shows of a row's items. */
export const itemsTextOf = (row: AnsweredRow) =>
  (row as OlderRow).items ?? (hasGroups(row) ? getRecognitionPlanItemsToString(row) : toOlderRow(row).items)

/** One group reads as "And", groups of one item each as "Or". Any other row is only put in words. */
export function toOlderRow(row: AnsweredRow): OlderRow {
  if (!hasGroups(row)) return withText({ select_items_operator: true, ...row, items_list: row.items_list ?? [] })
  const groups = row.items_list!.filter(group => group?.length)
  const flat = { ...row, id: row.id ?? 0, items_list: groups.flat() }
  const isAnd = groups.length <= 1
  if (isAnd || groups.every(group => group.length === 1)) return withText({ ...flat, select_items_operator: isAnd })
  return { ...flat, items: getRecognitionPlanItemsToString(row) }
}

const withText = (row: OlderRow) => ({ ...row, items: row.items ?? recognitionItemsToString(row) })

export function toOlderPlan(plan: RecognitionPlan): OlderRecognitionPlan {
  const { id, name, is_active, is_default, is_barpatch, type_id, basis_id } = plan
  const rows = { range_items: (plan.range_items ?? []).map(toOlderRow), level_items: (plan.level_items ?? []).map(toOlderRow) }
  return { id, name, is_active, is_default, is_barpatch, type_id, basis_id, ...rows }
}

/** Saving any other plan in the older form would lose its groups. */
export const fitsOlderForm = ({ range_items, level_items }: OlderRecognitionPlan) =>
  [...range_items, ...level_items].every(row => row.select_items_operator !== undefined)
