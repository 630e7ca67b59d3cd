/*
 * Narrows a catalogue by kind and name and keeps what is ticked in it. The catalogue is read
 * through a function whenever the cards are asked for, so entries that load later still show.
 * Typed text takes effect only once applySearchFilter has copied it. Ticks are held apart from the
 * filters, so an item that a filter hides stays ticked.
 */
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { cardOf } from '../itemCards/itemCard'
import type { RecognitionItem } from '../recognitionPlan'

export const REWARDS = { typeId: enumHelper.RECOGNITION_ITEM_TYPE_ID_REWARD, label: 'Rewards' }
export const PATCHES = { typeId: enumHelper.RECOGNITION_ITEM_TYPE_ID_PATCH, label: 'Patches' }
export const BARS = { typeId: enumHelper.RECOGNITION_ITEM_TYPE_ID_ACHIEVEMENT_BAR, label: 'Achievement Bars' }

/**
 * Ids are compared as text, so 501 and "501" are the same item.
 */
export const isSameItem = (a: Pick<RecognitionItem, 'id'>, b: Pick<RecognitionItem, 'id'>) => String(a.id) === String(b.id)

/** Finding and ticking items of the catalogue. The records themselves are never marked. */
export class ItemPicker {
  readonly filters: { typeId: number, label: string, on: boolean }[]
  /** In the order in which they were ticked. */
  selection: RecognitionItem[] = []
  searchText = ''
  private searched = ''

  constructor(private readonly offered: () => RecognitionItem[], kinds: { typeId: number, label: string }[]) {
    this.filters = kinds.map(kind => ({ ...kind, on: true }))
  }

  get cards() {
    const kinds = this.filters.filter(({ on }) => on).map(({ typeId }) => typeId)
    // An empty search is part of any name, so it lets through items without a name too.
    const matches = (item: RecognitionItem) => (item.item_name ?? '').toLowerCase().includes(this.searched)
    return this.offered().filter(item => kinds.includes(Number(item.type_id)) && matches(item)).map(cardOf)
  }

  get emptyText() {
    if (!this.filters.some(({ on }) => on)) {
      return 'Please select achievement bars, patches and extras to select the available items.'
    }
    return this.searched
      ? 'There are no items that match your search.  Please try again.'
      : 'There are no items available at this time.'
  }

  tickedOfKind(typeId: number) {
    return this.selection.filter(item => Number(item.type_id) === typeId).length
  }

  isTicked(item: RecognitionItem) {
    return this.selection.some(ticked => isSameItem(ticked, item))
  }

  onToggleSelection(item: RecognitionItem, selected: boolean) {
    // Taking the item out first keeps it from standing here twice; ticking it again moves it to
    // the end.
    this.selection = [...this.selection.filter(ticked => !isSameItem(ticked, item)), ...(selected ? [item] : [])]
  }

  applySearchFilter() {
    this.searched = this.searchText.toLowerCase()
  }

  onClearSelections() {
    this.selection = []
    // The typed text is not emptied: whatever stands in the box now becomes the search.
    this.applySearchFilter()
  }
}
