/*
 * Prepares ordered items for display: cardsOf pairs each item with its category, and extrasByKind
 * splits the extras into one list for each kind.
 */
import { codes } from '@/services/vocabulary/codes'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import type { OrderedItem, OrderItemCard } from '@/widgets/recognitionItems/recognitionItem'
import strings from './strings'

/**
 * Items other than patches go by their own type; a patch goes by its kind.
 */
function getRecognitionItemCategory({ type, type_id, patch }: OrderedItem) {
  if (type == null) return ''
  if (!enumHelper.isRecognitionItemTypePatch(type_id)) return type
  const { LABEL } = i18n.getResource(strings)
  const kinds = [
    LABEL.MANUAL_PATCH, LABEL.BOOTH_SALE_PATCH, LABEL.COOKIE_SHARE_PATCH, LABEL.GLUTEN_FREE_PATCH, LABEL.ONLINE_PATCH,
  ]
  // Kinds count from 1, so kind 2 gives the second label, Booth Sale. A missing or unknown kind
  // gives an empty text.
  return kinds[Number(patch?.type_id) - 1] ?? ''
}

export const cardsOf = (items?: OrderedItem[] | null): OrderItemCard[] =>
  (items ?? []).map(item => ({ item, category: getRecognitionItemCategory(item) }))

/**
 * This order is also the order of the lists, and an extra of another kind is left out.
 */
const extraKinds = [
  codes.RECOGNITION_ITEM_TYPE_ID_ACHIEVEMENT_BAR,
  codes.RECOGNITION_ITEM_TYPE_ID_PATCH,
  codes.RECOGNITION_ITEM_TYPE_ID_REWARD,
]

/** A list for each kind that there are extras of, sorted by name. The record's own list keeps its order. */
export const extrasByKind = (extras: OrderedItem[]) => extraKinds
  .map(kind => extras.filter(item => Number(item.type_id) === kind))
  .filter(items => items.length)
  .map(items => items.sort((a, b) => (a.item_name ?? '').localeCompare(b.item_name ?? '')))
