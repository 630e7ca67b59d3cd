/*
 * Lets a council move items between an available and a selected list and saves the ids of the
 * selected ones. Ticking items that belong to a plan asks for confirmation at once, before they
 * are moved. After a successful save the same screen is loaded afresh.
 */
import { state } from '@/app/state'
import { mayLeaveUnfinished } from '@/forms/unfinished'
import { act } from '@/services/requests/act'
import { i18n } from '@/services/vocabulary/i18n'
import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'
import { TwoLists } from '@/widgets/twoLists/TwoLists'
import { inSequence } from '../inSequence'
import { confirmLoss } from './confirmLoss'
import { manageRecognitionItemService } from './manageRecognitionItemService'
import strings from './strings'

/** Which of the maker's items the council offers. */
export class SelectVelItemsController {
  readonly _text = i18n.getResource(strings)
  readonly lists: TwoLists<RecognitionItem>

  constructor(private readonly _service = manageRecognitionItemService) {
    this.lists = new TwoLists<RecognitionItem>({
      id: 'id',
      columns: [
        { key: 'item_name', caption: 'Name', sortable: false },
        { key: 'item_code', caption: 'Code', sortable: false },
        { key: 'price', caption: 'Price', type: 'money', width: 60, sortable: false },
        { key: 'is_cumulative', caption: 'Cumulative', type: 'boolean', width: 100 },
      ],
      // What isn't chosen counts as in no plan.
      available: async () => (await _service.getAvailableRecognitionItems()).map(item => ({ ...item, assigned_to_plan: null })),
      // Sorted by `Sequence`, because the saved ids follow the order of this list.
      selected: async () => inSequence(await _service.getSelectedRecognitionItems()),
    })
  }

  async onTicked(items: RecognitionItem[]) {
    const inPlans = items.filter(item => item.assigned_to_plan)
    // Refusing unticks only the items that are in a plan; others ticked with them stay ticked.
    if (inPlans.length && !await confirmLoss('REMOVE', ...inPlans)) this.lists.selected.unselect(inPlans)
  }

  /** A failed save keeps the moves. */
  async submit() {
    const { SUCCESS: done, ERROR: failed } = this._text.ALERT.SAVE
    const saved = await act(() => this._service.updateSelectedItems(this.lists.ids), { agrees: mayLeaveUnfinished, done, failed })
    // `reload` is needed because the target is the screen the user is already on.
    if (saved) await state.go('select-recognition-items', {}, { reload: true, replace: true })
  }

  toPreviousState() {
    return state.go(String(state.params.previousState ?? 'manage-recognition-items'))
  }
}
