import { enumHelper } from '@/services/vocabulary/enumHelper'

/** What decides about the columns and choices of an item in a recognition order. */
export interface OrderItem {
  type_id: number
  mandatory?: boolean
  reward?: { sizes?: unknown[] | null } | null
  patch?: { type_id?: number } | null
}

export const utilityHelper = {
  isOrderItemShowSize: (item: OrderItem) =>
    enumHelper.isRecognitionItemTypeReward(item.type_id) && !!item.reward?.sizes?.length,
  isOrderItemShowQuantity: (orderTypeId: unknown) => enumHelper.isRecognitionOrderTypeTroop(orderTypeId),
  isOrderItemShowCategory: (item: OrderItem) => enumHelper.isRecognitionItemTypePatch(item.type_id),

  /** Only extras can be chosen. Troops choose among all of them, girls among rewards and patches tracked by hand. */
  isOrderItemSelectable(item: OrderItem, orderTypeId: unknown, isExtra: boolean) {
    if (!isExtra || item.mandatory) return false
    return enumHelper.isRecognitionOrderTypeTroop(orderTypeId)
      || enumHelper.isRecognitionItemTypeReward(item.type_id)
      || (enumHelper.isRecognitionItemTypePatch(item.type_id)
        && enumHelper.isRecognitionItemPatchTypeManuallyTracked(item.patch?.type_id))
  },

  isMobileWindow: (width = window.innerWidth) => width < 768,

  isCurrentlyInViewport(element: Element) {
    const { top, bottom } = element.getBoundingClientRect()
    return top >= 0 && bottom <= window.innerHeight
  },

  /** 7 → "007"; no number counts as 0. */
  addLeadingZeroes: (number: number | null | undefined, size: number) => String(number || 0).padStart(size, '0'),
}
