/*
 * Runs the grid of recognition items and the changes made from its rows: switching an item on or
 * off, removing it from the council's choice, or deleting it. Loading the grid also finds out
 * whether the user is an administrator, and that one reactive value decides about locks, icons and
 * a column. Each change goes through `act` with a question, a success text and a failure text.
 */
import { reactive } from 'vue'
import { state } from '@/app/state'
import { act } from '@/services/requests/act'
import { soon } from '@/services/requests/soon'
import { i18n } from '@/services/vocabulary/i18n'
import { bvDataGrid, type GridAction, type GridColumn } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import type { RecognitionItem as Item } from '@/widgets/recognitionItems/recognitionItem'
import { isAdministrator } from '../isAdministrator'
import { confirmLoss } from './confirmLoss'
import { manageRecognitionItemService } from './manageRecognitionItemService'
import strings from './strings'

/** The items that the user keeps. A council can't change or delete the maker's, only take them out of its choice. */
export class ManageRecognitionItemController {
  readonly _text = i18n.getResource(strings)
  readonly grid: DataGrid<Item>
  /** Reactive by itself, since the grid's columns and icons read it too. Empty until the user is known. */
  private readonly user = reactive<{ isAdmin?: boolean }>({})

  constructor(private readonly _service = manageRecognitionItemService) {
    // Needed apart from `isMakers`, which is false while the user is unknown: `!isMakers` alone
    // would already offer Delete then.
    const isKnown = () => this.user.isAdmin !== undefined
    // False for an administrator even on the maker's items, so she gets Delete where a council
    // gets Remove.
    const isMakers = (item: Item) => this.isCouncil && item.is_vel_item === true
    const columns: GridColumn<Item>[] = [
      { key: 'is_active', caption: 'Active', type: 'boolean', width: 100, editable: true, locked: isMakers },
      { key: 'item_name', caption: 'Name', width: '35%' },
      { key: 'type', caption: 'Type', width: 120 },
      { key: 'item_code', caption: 'Code', width: 120 },
      { key: 'price', caption: 'Price', type: 'money', width: 80, filterable: false },
      { key: 'is_cumulative', caption: 'Cumulative', type: 'boolean', width: 120 },
      { key: 'is_vel_item', caption: 'VEL Item', type: 'boolean', width: 120 },
    ]
    // `Remove` and `Delete` exclude each other: a council sees Remove on the maker's items and
    // Delete on its own.
    const actions: GridAction<Item>[] = [
      { icon: 'pen', label: 'Edit', shown: isKnown, run: ({ id }) => state.go('edit-recognition-item', { id }) },
      { icon: 'xmark', label: 'Remove', shown: isMakers, run: item => this.drop('REMOVE', item) },
      { icon: 'trash', label: 'Delete', shown: item => isKnown() && !isMakers(item), run: item => this.drop('DELETE', item) },
    ]
    this.grid = new DataGrid({
      ...bvDataGrid.getVelDxTableDefaultConfig(columns, () => this.load()),
      rowKey: 'id',
      actions,
      onRowUpdating: ({ row, value }) => this.setActive(row, value),
    })
  }

  get isCouncil() {
    return this.user.isAdmin === false
  }

  /** With the user, who decides about columns and buttons. */
  private async load() {
    // Both run at the same time. An unknown user doesn't fail the list, as `isAdministrator` turns
    // a failure into undefined.
    const [items] = await Promise.all([this._service.getRecognitionItems(), soon(this.readUser())])
    return items
  }

  private async readUser() {
    this.user.isAdmin = await isAdministrator()
    if (this.user.isAdmin) this.grid.show('is_vel_item', false)
  }

  private async setActive(item: Item, isActive: boolean) {
    // Switching on needs no question; only switching off can take an item out of a plan.
    const agrees = async () => isActive || confirmLoss('DEACTIVATE', item)
    const { ACTIVATE, DEACTIVATE } = this._text.ALERT
    const { SUCCESS: done, ERROR: failed } = isActive ? ACTIVATE : DEACTIVATE
    // The request carries only the id and flips the state, so sending it twice would turn the item
    // back.
    await act(() => this._service.toggleRecognitionItemState(item.id), { agrees, done, failed })
  }

  private async drop(action: 'REMOVE' | 'DELETE', item: Item) {
    // Both names lead to the same request in the service; the action mainly decides which texts
    // are shown.
    const request = action === 'REMOVE' ? this._service.removeSelectedItem : this._service.deleteRecognitionItem
    const { SUCCESS: done, ERROR: failed } = this._text.ALERT[action]
    const agrees = () => confirmLoss(action, item)
    // After a failure the grid is read again without waiting, and the failure is thrown on so that
    // `act` still learns of it.
    const deletion = () => this.grid.deleteRows([item], () => request(item.id)).catch((failure: unknown) => {
      void this.grid.reload()
      throw failure
    })
    return act(deletion, { agrees, done, failed })
  }
}
