import { utilityHelper } from '@/services/tools/utilityHelper'
import type { OrderedItem } from '@/widgets/recognitionItems/recognitionItem'
import type { DetailPlanRow, RecognitionOrderDetail } from './recognitionOrder'

/** Its ranges, or else its levels. */
export const rowsOf = ({ range_items, level_items }: RecognitionOrderDetail) =>
  (range_items?.length ? range_items : level_items ?? [])

/** The figure lies below every range. Levels have no bounds. */
export function hasInsufficientSales(detail: RecognitionOrderDetail) {
  const bounds = rowsOf(detail).flatMap(row => row.low ?? [])
  return bounds.length > 0 && Number(detail.metric?.value) < Math.min(...bounds)
}

/** Where several are marked, the last one counts. */
export const chosenGroup = (row: DetailPlanRow) => row.items_list?.filter(group => group.selected).at(-1)

/** An extra is part of the order while it is taken, and always when there is no choice. */
export const isOrderedExtra = (item: OrderedItem, orderType: unknown) =>
  Boolean(item.selected) || !utilityHelper.isOrderItemSelectable(item, orderType, true)

/** It has its size and its quantity, as far as it needs them. */
function isItemComplete(item: OrderedItem, orderType: unknown) {
  if (utilityHelper.isOrderItemShowSize(item) && item.reward?.selected_size_id == null) return false
  if (!utilityHelper.isOrderItemShowQuantity(orderType)) return true
  const { value, min, max } = item.quantity ?? {}
  return value != null && value >= (min ?? 0) && value <= (max ?? Infinity)
}

export function isRowComplete(row: DetailPlanRow, orderType: unknown) {
  const chosen = chosenGroup(row)
  return chosen ? (chosen.items ?? []).every(item => isItemComplete(item, orderType)) : !row.items_list?.length
}

export const areExtrasComplete = (extras: OrderedItem[], orderType: unknown) =>
  extras.every(item => !isOrderedExtra(item, orderType) || isItemComplete(item, orderType))
