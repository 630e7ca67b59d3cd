import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { RewardSize } from '@/widgets/recognitionItems/recognitionItem'

/** What the editor holds for one size. */
export interface SizeInput {
  type_id: number
  name: string
  isYouth: boolean
  forSocks: boolean
  /** XL has a price too, which goes back as it was stored. */
  asksPrice: boolean
  code: string
  price?: number | null
}

const names = ['Small', 'Medium', 'Large', 'Small', 'Medium', 'Large', 'XL', 'XXL', 'XXXL']
const SMALL = enumHelper.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_REGULAR_SMALL
const XL = enumHelper.RECOGNITION_ITEM_REWARD_CLOTH_SIZE_TYPE_ID_REGULAR_XL

/** The inputs of all nine sizes, filled from those that are stored. */
export const sizeInputs = (stored?: RewardSize[] | null) => names.map((name, place): SizeInput => {
  const type_id = place + 1
  const size = stored?.find(size => Number(size.type_id) === type_id)
  return {
    type_id,
    name,
    isYouth: type_id < SMALL,
    forSocks: type_id >= SMALL && type_id <= XL,
    asksPrice: type_id > XL,
    code: size?.sku_code ?? '',
    price: type_id >= XL ? size?.price : undefined,
  }
})

export const offeredSizes = (inputs: SizeInput[], clothingKind: unknown) =>
  inputs.filter(input => input.forSocks || enumHelper.isRecognitionItemClothTypeApparel(clothingKind))

/** One entry for each size that has a code. */
export const sizesToSend = (inputs: SizeInput[]): RewardSize[] =>
  inputs.filter(input => input.code).map(({ type_id, code, price }) => ({ type_id, sku_code: code, price }))
