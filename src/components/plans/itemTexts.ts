import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { RecognitionItem, RecognitionPlanRow } from './recognitionPlan'

const inPackages = { onCard: 'Packages', inList: 'Packages' }

/** By patch kind: its name, and what its value counts on a card and in the list of plans. */
const patchKinds: Record<number, { name: string, onCard?: string, inList?: string }> = {
  [enumHelper.RECOGNITION_ITEM_PATCH_TYPE_ID_MANUALLY_TRACKED]: { name: 'Manual Patch' },
  [enumHelper.RECOGNITION_ITEM_PATCH_TYPE_ID_BOOTH]: { name: 'Booth Sale Patch', onCard: 'Booths', inList: 'Booth' },
  [enumHelper.RECOGNITION_ITEM_PATCH_TYPE_ID_COOKIE_SHARE]: { name: 'Cookie Share Patch', ...inPackages },
  [enumHelper.RECOGNITION_ITEM_PATCH_TYPE_ID_GLUTEN_FREE]: { name: 'Gluten Free Patch', ...inPackages },
  [enumHelper.RECOGNITION_ITEM_PATCH_TYPE_ID_ONLINE]: { name: 'Online Patch', ...inPackages },
}

const isReward = (item: RecognitionItem) => enumHelper.isRecognitionItemTypeReward(item.type_id)
const isPatch = (item: RecognitionItem) => enumHelper.isRecognitionItemTypePatch(item.type_id)
const isBar = (item: RecognitionItem) => enumHelper.isRecognitionItemTypeAchievementBar(item.type_id)
const isManualPatch = (item: RecognitionItem) =>
  isPatch(item) && enumHelper.isRecognitionItemPatchTypeManuallyTracked(item.patch?.type_id)
const patchKindOf = (item: RecognitionItem) => patchKinds[Number(item.patch?.type_id)]

/** What sales earn by themselves can only be an extra. */
export const mayStandInRow = (item: RecognitionItem) =>
  !isBar(item) && !(isPatch(item) && item.patch?.type_id != null && !isManualPatch(item))

/** "(A + B) OR (C)" */
export const getRecognitionPlanItemsToString = (row?: Pick<RecognitionPlanRow, 'items_list'> | null) => (row?.items_list ?? [])
  .filter(group => group?.length)
  .map(group => `(${group.map(item => item.item_name).join(' + ')})`)
  .join(' OR ')

/** "Reward | C", "Booth Sale Patch | NC" */
export function getRecognitionItemCategory(item: RecognitionItem) {
  if (!item.type || item.is_cumulative == null) return ''
  if (isPatch(item) && item.patch?.type_id == null) return ''
  const kind = isPatch(item) ? patchKindOf(item)?.name ?? '' : item.type
  return `${kind} | ${item.is_cumulative ? 'C' : 'NC'}`
}

/** What earns a patch or a bar: "3 Booths", "50+". */
function threshold(item: RecognitionItem, place: 'onCard' | 'inList') {
  if (!item.type) return ''
  if (isBar(item)) return item.achievement_bar?.min == null ? '' : `${item.achievement_bar.min}+`
  const unit = isPatch(item) && patchKindOf(item)?.[place]
  return unit && item.patch?.value != null ? `${item.patch.value} ${unit}` : ''
}

export const getRecognitionItemImageCaption = (item: RecognitionItem) => threshold(item, 'onCard')

/** Of an extra in the editor. */
export function getExtraSalesText(item: RecognitionItem) {
  if (isReward(item) || isManualPatch(item)) return ' - '
  const caption = getRecognitionItemImageCaption(item)
  return isBar(item) && caption ? `${caption} Packages` : caption
}

/** Of an extra in the list of plans. A patch that is tracked by hand has no value. */
export function getRecognitionItemSalesDescription(item: RecognitionItem) {
  if (isReward(item)) return 'Additional Items'
  return item.type && isManualPatch(item) ? 'Manually Tracked' : threshold(item, 'inList')
}
