/*
 * Holds a draft of one row, so that the plan's own row stays as it was until Save. Items ticked in
 * the picker move into the group named by targetGroup, and onSave turns the groups into a new row
 * for the caller to put in the plan. When something is missing or too much, a toast says so and
 * the draft is left as it is.
 */
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import type { LoadedList } from '@/services/requests/LoadedList'
import { cardOf } from '../itemCards/itemCard'
import { mayStandInRow } from '../itemTexts'
import { labelOf } from '../choices'
import { INCOMPLETE } from '../planForm/editorQuestions'
import { addStep, FIRST_LOW, lowAfterLast, type Scale } from '../ranges'
import type { RecognitionItem, RecognitionPlanRow } from '../recognitionPlan'
import { isSameItem, ItemPicker, PATCHES, REWARDS } from './ItemPicker'

export interface RowDialogProps {
  title: string
  /** The plan's rows, and the one of them that is changed. */
  rows: RecognitionPlanRow[]
  row?: RecognitionPlanRow
  isByLevel: boolean
  scale: Scale
  catalogue: LoadedList<RecognitionItem>
  troopLevels: LoadedList
}

const GROUPS = 4
/**
 * Places count from 0: Group 1 takes 10 items, each later group 4.
 */
const limitOf = (place: number) => (place ? 4 : 10)

/** One row of a recognition plan while it is made or changed. The plan gets it only on Save. */
export class RecognitionRowController {
  readonly form = new FormRecord()
  readonly picker: ItemPicker
  readonly groups: { id: string, limit: number, items: RecognitionItem[] }[]
  /** The first range begins at 1, and may offer nothing. */
  readonly isFirst: boolean
  targetGroup = '1'
  low: number | null | undefined
  high: number | null | undefined
  troopLevel: string

  constructor(private readonly _props: RowDialogProps) {
    const { rows, row, isByLevel, scale } = _props
    this.picker = new ItemPicker(() => _props.catalogue.entries.filter(mayStandInRow), [REWARDS, PATCHES])
    // The older editor can store more alternatives than this one makes: none of them is dropped.
    const stored = row?.items_list ?? []
    // Two stored groups still give max(4, 2) = 4, and six give 6. The item lists are copied
    // because adding pushes into them, which would otherwise change the plan's row before Save.
    this.groups = Array.from({ length: Math.max(GROUPS, stored.length) }, (_, place) =>
      ({ id: String(place + 1), limit: limitOf(place), items: [...stored[place] ?? []] }))
    // A new row is the first when the plan has none yet; a changed one must also begin at the
    // lowest value.
    this.isFirst = !isByLevel && (row ? row === rows[0] && row.low === FIRST_LOW : !rows.length)
    this.low = row ? row.low : lowAfterLast(rows, scale)
    this.high = row?.high
    this.troopLevel = String(row?.troop_level_id ?? '')
  }

  get leastHigh() {
    return addStep(this.low, this._props.scale)
  }

  get noDuplicationLevelValues() {
    const { rows, row } = this._props
    // The row itself is passed over by identity, so the dialog must be given the very object that
    // stands in rows.
    return !rows.some(other => other !== row && String(other.troop_level_id) === this.troopLevel)
  }

  cardsOf(items: RecognitionItem[]) {
    return items.map(cardOf)
  }

  onClickAddButton() {
    const group = this.groups.find(({ id }) => id === this.targetGroup)!
    const { selection } = this.picker
    // Only the target group is looked at, so an item may stand in several groups. Items it already
    // holds are left out before the limit is checked and take up no room.
    const added = selection.filter(item => !group.items.some(held => isSameItem(held, item)))
    // With 5 new items for an empty Group 3, 0 + 5 > 4 refuses them all; the ticks stay, so some
    // can be taken off.
    if (group.items.length + added.length > group.limit) {
      return toast(`You can select up to ${group.limit} recognition items to add in a Group.`, 'warning')
    }
    if (added.length < selection.length) toast('Your duplicate item(s) within the group were not added.', 'warning')
    group.items.push(...added)
    this.picker.onClearSelections()
  }

  onDelete(group: { items: RecognitionItem[] }, item: RecognitionItem) {
    group.items = group.items.filter(held => !isSameItem(held, item))
  }

  /** The row, when it is complete. */
  onSave(): RecognitionPlanRow | void {
    const { row, isByLevel, troopLevels } = this._props
    this.form.invalidate()
    if (!this.form.valid) return toast(INCOMPLETE)
    // Empty groups close up: items in Groups 1 and 3 are saved as the first and second list, and
    // open next time as Groups 1 and 2.
    const items_list = this.groups.map(({ items }) => items).filter(items => items.length)
    if (!items_list.length && !this.isFirst) return toast('Please select and add recognition items to available groups.')
    const place = isByLevel
      ? { troop_level_id: this.troopLevel, troop_level: labelOf(troopLevels, this.troopLevel) ?? row?.troop_level }
      : { low: this.low, high: this.high }
    // The old id goes along, so a changed row is still the same row to the server; a new one has
    // none.
    return { id: row?.id, ...place, items_list }
  }
}
