/*
 * Lists the time slots of one booth in a grid and lets them be edited singly or deleted together.
 * Editing goes through `SlotEditor`, which reads the slot afresh and holds the changed time until
 * `saveTime` sends it. Requests that change something run through `act` with their texts for
 * success and failure. The grid is then brought up to date, by a reload after an edit and through
 * `deleteRows` after a deletion.
 */
import { velStandardTime } from '@/filters/time'
import { toast, toastIfNotAlready } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import { DataGrid } from '@/widgets/grid/DataGrid'
import type { BoothTimeSlot } from '../boothTypes'
import { confirmDeletion } from '@/components/booths/parts/confirmDeletion'
import { incompleteSlot, SlotEditor } from '@/components/booths/parts/SlotEditor'
import { councilBoothService } from './councilBoothService'
import strings from './strings'

/** The time slots of a saved booth. */
export class BoothSlotsController {
  readonly texts = i18n.getResource(strings)
  readonly editor = new SlotEditor()
  readonly grid: DataGrid<BoothTimeSlot>

  /**
   * A read-only booth loses both ways to change slots: rows can't be selected, and the menu column
   * is left out.
   */
  constructor(private readonly boothId: Id, readOnly: boolean, private readonly _service = councilBoothService) {
    this.grid = new DataGrid<BoothTimeSlot>({
      dataSource: () => this.readSlots(),
      // Rows chosen before a reload may be gone after it, so the selection starts empty.
      onLoad: () => this.grid.selection.clear(),
      rowKey: 'id',
      selection: readOnly ? undefined : 'multiple',
      pageSize: 10,
      headerFilter: true,
      emptyText: 'This booth has no appointment times yet.',
      columns: [
        { key: 'date', caption: 'DATE', type: 'writtenDay' },
        { key: 'start_time', caption: 'STARTING TIME', text: slot => velStandardTime(slot.start_time) },
        { key: 'end_time', caption: 'END TIME', text: slot => velStandardTime(slot.end_time) },
        { key: 'status', caption: 'BOOKING STATUS', status: true },
        ...(readOnly ? [] : [{ key: 'menu', width: 56, sortable: false, filterable: false }]),
      ],
    })
  }

  private readSlots() {
    return this._service.getTimeslotsByBoothId(this.boothId).catch((failure: unknown) => {
      // Only a list that has never loaded gets this message. The failure is thrown on in both
      // cases, so the grid still learns of it.
      if (!this.grid.loaded) toastIfNotAlready(this.texts.errors.timeSlotList)
      throw failure
    })
  }

  editTime(slot: BoothTimeSlot) {
    return this.editor.edit(slot, this._service.getTimeslotById(slot.id))
  }

  async saveTime() {
    // Taken before the request starts, so the time and the slot sent belong together even if the
    // editor moves on meanwhile.
    const { time, slot } = this.editor
    if (!time) return toast(incompleteSlot)
    const { success, errors } = this.texts
    const work = () => this._service.putTimeslotById(time, slot!.id)
    const changed = await act(work, { done: success.updateTimeSlot, failed: errors.update })
    // Without a result the editor stays open with what was typed, and the grid isn't read again.
    if (!changed) return
    // `isLeft` only spares the editor from being closed; the reload below follows every successful
    // change.
    if (!changed.isLeft) this.editor.isOpen = false
    await this.grid.reload()
  }

  async deleteSelected() {
    // May yield nothing, in which case no question is asked.
    const selected = this.grid.takeSelected()
    if (!selected?.length) return
    const ids = selected.map(({ id }) => id)
    const count = ids.length === 1 ? 'One appointment time' : `${ids.length} appointment times`
    const { success, errors } = this.texts
    const agrees = () => confirmDeletion('Delete Timeslot', `${count} will be deleted.`)
    // The rows go to the grid together with the request, so both concern the same slots; the ids
    // were taken from this very selection.
    const deletion = () => this.grid.deleteRows(selected, () => this._service.deleteSelected({ ids }))
    await act(deletion, { agrees, done: success.delete, failed: errors.delete })
  }
}
