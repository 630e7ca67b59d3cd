/*
 * Keeps the times of a booth request in a grid, with an editor to add or change one. Without a
 * booth id the rows live only in the grid, and whoever saves the request has to read them from
 * there. With an id each change goes to the server at once, and the grid is read again after it.
 * Saving starts from the editor's time and branches on the id.
 */
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { waitsForChange } from '@/services/requests/unanswered'
import { showDay } from '@/services/tools/days'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import { DataGrid } from '@/widgets/grid/DataGrid'
import type { BoothTime, BoothTimeSlot } from '../boothTypes'
import { showShortSpan } from '@/components/booths/parts/clock'
import { confirmDeletion } from '@/components/booths/parts/confirmDeletion'
import { incompleteSlot, SlotEditor } from '@/components/booths/parts/SlotEditor'
import strings from './strings'
import { troopSecuredBoothService } from './troopSecuredBoothService'

/** The times that a troop asks for. A new request holds them here; a saved one changes each of them at the server. */
export class RequestedTimes {
  readonly texts = i18n.getResource(strings)
  readonly editor = new SlotEditor()
  readonly grid: DataGrid<BoothTimeSlot>
  /**
   * Counts up and never back, so an id is not used twice, and the list stays up even after its
   * last time is deleted.
   */
  private lastLocalId = 0

  constructor(private readonly boothId?: Id, private readonly _service = troopSecuredBoothService) {
    this.grid = new DataGrid<BoothTimeSlot>({
      dataSource: boothId ? () => this._service.getTimeslotsByBoothId(boothId) : null,
      rowKey: 'id',
      pageSize: 10,
      headerFilter: true,
      emptyText: this.texts.timeslots.requestTimes,
      columns: [
        { key: 'date', caption: 'DATE', type: 'writtenDay' },
        { key: 'start_time', caption: 'TIME', text: showShortSpan },
        { key: 'status', caption: 'BOOKING STATUS', status: true },
        { key: 'actions', caption: 'ACTIONS', sortable: false, filterable: false },
      ],
    })
  }

  /** The list of a new request stands from its first time on. */
  get isListed() {
    return this.boothId ? this.grid.loaded : this.lastLocalId > 0
  }

  /** A new request opens anew once it is saved, and only with what was sent. */
  private get isFrozen() {
    // While a change is still unanswered, a time added here would not be part of what was sent. A
    // saved request is not held back by this.
    return !this.boothId && waitsForChange()
  }

  add() {
    if (!this.isFrozen) this.editor.add()
  }

  edit(slot: BoothTimeSlot) {
    if (this.isFrozen) return
    // For a saved request the editor also gets the server's own record of the slot; a new one has
    // nothing to ask for.
    return this.editor.edit(slot, this.boothId ? this._service.getTimeslotById(slot.id) : undefined)
  }

  async onSaveAppointment() {
    const { time, slot } = this.editor
    const { success, errors } = this.texts
    if (!time) return toast(incompleteSlot)
    // Compared as text, which gives the right order only while hours have two digits: "09:00"
    // comes before "13:00".
    if (time.start_time > time.end_time) return toast(errors.invalidStartTime)
    const booth_id = this.boothId
    if (!booth_id) return this.keep(time, slot)
    if (slot) return this.change(() => this._service.putTimeslotById(time, slot.id), success.updateTimeSlot, errors.update)
    return this.change(() => this._service.postTimeSlot({ ...time, booth_id }), success.createTimeslot)
  }

  async deleteTimeslot(slot: BoothTimeSlot) {
    const { id } = slot
    // A function, so the question is put only when it is called, and for a new request not at all
    // while that is frozen.
    const agrees = () => confirmDeletion('Delete Timeslot', `${showDay(slot.date)}, ${showShortSpan(slot)}`)
    if (!this.boothId) {
      if (!this.isFrozen && await agrees()) this.grid.rows = this.grid.rows.filter(other => other.id !== id)
      return
    }
    const { success, errors } = this.texts
    const deletion = () => this.grid.deleteRows([slot], () => this._service.deleteTimeslotById(id))
    await act(deletion, { agrees, done: success.delete, failed: errors.delete })
  }

  private keep(time: BoothTime, edited?: BoothTimeSlot) {
    this.editor.isOpen = false
    // An edited time keeps its id and so replaces its row in place; a new one takes the next
    // number, starting at 1. Either way the status is PENDING.
    const slot = { ...time, id: edited?.id ?? ++this.lastLocalId, status: 'PENDING' }
    this.grid.rows = edited ? this.grid.rows.map(other => (other.id === slot.id ? slot : other)) : [...this.grid.rows, slot]
  }

  private async change(work: () => Promise<unknown>, done: string, failed?: string) {
    const changed = await act(work, { done, failed })
    // Without a result the editor stays open with what was entered, and the grid is not read
    // again.
    if (!changed) return
    // A result marked isLeft keeps the editor open too, but the grid is still reloaded.
    if (!changed.isLeft) this.editor.isOpen = false
    await this.grid.reload()
  }
}
