import { getRecognitionItemCategory, getRecognitionItemImageCaption } from '../itemTexts'
import type { RecognitionItem } from '../recognitionPlan'

/** What a card shows of an item, and what it hands to the screen. */
export interface ItemCardRecord {
  id: number
  name: string
  category: string
  description?: string
  imageUrl?: string | null
  imageCaption: string
  item: RecognitionItem
}

export const cardOf = (item: RecognitionItem): ItemCardRecord => ({
  id: item.id,
  name: item.item_name,
  category: getRecognitionItemCategory(item),
  imageUrl: item.image_url,
  imageCaption: getRecognitionItemImageCaption(item),
  item,
})
