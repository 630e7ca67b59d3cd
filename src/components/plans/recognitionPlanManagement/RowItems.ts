import { reactive } from 'vue'
import { LoadedList } from '@/services/requests/LoadedList'
import { waitFor } from '@/services/requests/act'
import type { RecognitionItem } from '../recognitionPlan'
import { recognitionPlanService as service } from './recognitionPlanService'

/** The items of an older row beside those that it could have. */
export class RowItems {
  readonly selected: RecognitionItem[]
  readonly available = new LoadedList(() => service.getRecognitionItems(this.selected))
  /** The ids that are picked among the available items, and the one that is marked among the selected. */
  picks: number[] = []
  markedId?: number = undefined
  lastPicked?: RecognitionItem = undefined
  search = ''

  constructor(items: RecognitionItem[]) {
    // Pictures arrive later, and are to show then.
    this.selected = reactive(items.map(item => ({ ...item })))
  }

  load() {
    return waitFor(() => this.available.load())
  }

  get found() {
    const search = this.search.toLowerCase()
    return this.available.entries.filter(item => (item.item_name ?? '').toLowerCase().includes(search))
  }

  onAvailableItemSelected() {
    const item = this.found.find(({ id }) => id === this.picks.at(-1))
    if (!item) return
    this.lastPicked = item
    void service.loadRecognitionItemImage(item)
  }

  onSelectRecognitionItem() {
    const { available } = this
    const picked = available.entries.filter(({ id }) => this.picks.includes(id))
    available.entries = available.entries.filter(item => !picked.includes(item))
    this.selected.push(...picked)
    this.picks = []
    const needsPicture = (item: RecognitionItem) => picked.includes(item) || item.image === ''
    for (const item of this.selected.filter(needsPicture)) void service.loadRecognitionItemImage(item)
  }

  onRemoveRecognitionItem() {
    const place = this.selected.findIndex(({ id }) => id === this.markedId)
    if (place >= 0) this.available.entries.unshift(...this.selected.splice(place, 1))
    this.markedId = undefined
  }
}
