/*
 * Holds a catalogue item while its form is open, and turns it into the body of a save. The choices
 * are kept as text beside the record, because changing one swaps whole parts of it. What was
 * entered under a former choice is remembered for the kind, the clothing kind and the patch type,
 * and comes back when that choice is made again. The body is put together at each reading without
 * touching the draft.
 */
import { PerChoice } from '@/forms/PerChoice'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { PatchPart, RecognitionItem, RewardPart } from '@/widgets/recognitionItems/recognitionItem'
import { offeredSizes, sizeInputs, sizesToSend, type SizeInput } from './rewardSizes'

const DEFAULT_PATCH_TYPE_ID = '1'

type Choice = string | number | null
export type NewItem = Omit<RecognitionItem, 'id'>
type EditedItem = NewItem & { reward: RewardPart, patch: PatchPart, achievement_bar: { min?: number | null } }

/**
 * The constructor recognises this very object as the mark of a new item, so a copy of it would be
 * treated as a stored one.
 */
const blankItem: NewItem = { item_name: '', item_code: '', price: '', notes: '', image: '', is_cumulative: false, type_id: 0 }
/**
 * Both 0 and a missing code become an empty choice, so a blank item starts without a kind.
 */
const asChoice = (code?: number | null): Choice => (code ? String(code) : '')
const asCode = (choice: Choice) => (choice ? Number(choice) : undefined)

/** An item while it is edited: the record, and beside it the form's choices and the inputs of the sizes. */
export class ItemDraft {
  readonly item: EditedItem
  kind: Choice
  hasSizes: boolean
  clothingKind: Choice
  patchKind: Choice
  rewardSizes
  private readonly detailsOf: PerChoice<{ hasSizes: boolean, parts: Pick<EditedItem, 'patch' | 'achievement_bar'> }>
  private readonly sizesOf: PerChoice<SizeInput[]>
  private readonly criteriaOf: PerChoice<PatchPart>

  constructor(read = blankItem) {
    const { reward, patch, achievement_bar, image_url } = read
    // The parts are copied too, or edits would reach the item that was read, and the blank one
    // that new drafts share.
    this.item = { ...read, reward: { ...reward }, patch: { ...patch }, achievement_bar: { ...achievement_bar } }
    // The web view may keep an older picture under the same address.
    if (read !== blankItem) this.item.image = image_url ? `${image_url}?=${Date.now()}` : null
    this.kind = asChoice(read.type_id)
    this.hasSizes = Boolean(reward?.size_type_id)
    this.clothingKind = asChoice(reward?.size_type_id)
    this.patchKind = asChoice(patch?.type_id) || DEFAULT_PATCH_TYPE_ID
    this.rewardSizes = sizeInputs(this.hasSizes ? reward?.sizes : [])
    // Each memory starts at the stored choice, so that the first change files the present details
    // under it.
    this.detailsOf = new PerChoice(this.kind)
    this.sizesOf = new PerChoice(this.clothingKind)
    this.criteriaOf = new PerChoice(this.patchKind)
  }

  get isReward() {
    return enumHelper.isRecognitionItemTypeReward(this.kind)
  }

  get isPatch() {
    return enumHelper.isRecognitionItemTypePatch(this.kind)
  }

  get isBar() {
    return enumHelper.isRecognitionItemTypeAchievementBar(this.kind)
  }

  /** The sizes to ask for; none until a reward has its clothing kind. */
  get sizes() {
    return this.isReward && this.hasSizes && this.clothingKind ? offeredSizes(this.rewardSizes, this.clothingKind) : []
  }

  get lacksSizeCode() {
    // False when no sizes are asked for; true when some are and none of them is fit to send.
    return this.sizes.length > 0 && !sizesToSend(this.sizes).length
  }

  /** A press on the kind that is chosen already begins its details anew. */
  switchKind(kind: Choice) {
    // The old parts are handed over before new objects replace them below, so the remembered ones
    // aren't emptied.
    const { item, hasSizes } = this
    const { patch, achievement_bar } = item
    const former = this.detailsOf.turnTo(kind, { hasSizes, parts: { patch, achievement_bar } })
    // The turn is made even for the same kind, but its answer is then ignored, which is what
    // starts the details anew.
    const earlier = kind === this.kind ? undefined : former
    Object.assign(item, { reward: {}, patch: {}, achievement_bar: {} }, earlier?.parts)
    this.hasSizes = earlier?.hasSizes ?? false
    this.kind = kind
  }

  onRewardClothingItemChanged() {
    // The new clothing kind must be set already when this runs, as it is the key for the sizes
    // that come back.
    this.rewardSizes = this.sizesOf.turnTo(this.clothingKind, this.rewardSizes) ?? sizeInputs()
  }

  onPatchTypeChanged() {
    this.item.patch = this.criteriaOf.turnTo(this.patchKind, this.item.patch) ?? {}
  }

  /** What is sent. The draft stays as it is, for the case that the save fails. */
  get body(): NewItem {
    const { item, sizes } = this
    // Only an emptied picture or freshly chosen data is sent. The address that the constructor
    // stamped with the time goes as null.
    const isNewPicture = item.image === '' || item.image?.startsWith('data:')
    // The entries after each spread override the stored values, so a reward without sizes sends no
    // size type, and an item that is no patch sends no patch type.
    return {
      ...item,
      type_id: Number(this.kind),
      image: isNewPicture ? item.image : null,
      reward: {
        ...item.reward,
        size_type_id: this.hasSizes ? asCode(this.clothingKind) : undefined,
        ...(sizes.length > 0 && { sizes: sizesToSend(sizes) }),
      },
      patch: {
        ...item.patch,
        type_id: this.isPatch ? asCode(this.patchKind) : undefined,
        cookie_share_type_id: item.patch.cookie_share_type_id || undefined,
      },
    }
  }
}
