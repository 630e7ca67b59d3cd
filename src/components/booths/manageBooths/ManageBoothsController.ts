/*
 * Runs the list of booths: loading, searching, switching, deleting, exporting, and uploading a
 * spreadsheet of booths. The grid holds the rows, which `toRow` has given ticks in place of codes,
 * and requests go through `act`, whose result tells whether to keep or undo a change. The upload
 * dialog's state lives here too and is cleared only by cancelling, by a wrong file type or by a
 * successful upload.
 */
import { reactive } from 'vue'
import { CONFIG } from '@/app/config'
import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { i18n } from '@/services/vocabulary/i18n'
import type { RowOption } from '@/widgets/choices/VelGridEllipsis.vue'
import type { DocumentRecord } from '@/widgets/files/VelFileUploader.vue'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { confirmDeletion } from '@/components/booths/parts/confirmDeletion'
import { allColumns, listColumns, searchFor, toRow, type BoothRow, type Switch } from './boothRows'
import { manageBoothsService } from './manageBoothsService'
import strings from './strings'

export class ManageBoothsController {
  readonly texts = i18n.getResource(strings)
  readonly grid = new DataGrid<BoothRow>({
    // The rows are made reactive because `turn` changes them in place. A null answer is passed on
    // as it is, not turned into an empty list.
    dataSource: () => this._service.getBoothInformation().then(booths => booths && reactive(booths.map(toRow))),
    columns: listColumns,
    rowKey: 'id',
    pageSize: 10,
    headerFilter: true,
    emptyText: 'No booth matches.',
  })

  /** The council had no booth when the screen opened. */
  isEmpty?: boolean
  selectOptions = 'all'
  keywords = ''
  isUploadOpen = false
  uploadfileList: DocumentRecord[] = []

  constructor(private readonly _service = manageBoothsService) {}

  async init() {
    // Only the first successful reading decides `isEmpty`. A failed one leaves it undefined, so an
    // unreadable list isn't taken for an empty one, and later deletions don't change it.
    if (await this.grid.reload()) this.isEmpty ??= !this.grid.rows.length
  }

  search() {
    // Builds a new condition from the present inputs, so typing alone filters nothing until
    // `search` is called.
    this.grid.filter = searchFor(this.keywords ?? '', this.selectOptions)
  }

  open(id?: number) {
    return state.go('councilBooth', { id, previousState: 'manage-booths' })
  }

  menuOf(row: BoothRow): RowOption[] {
    const { id, editable } = row
    const callback = () => this.open(id)
    if (!editable) return [{ label: 'Booth Details', icon: 'circle-info', callback }]
    return [
      { label: 'Delete Booth', icon: 'trash', removes: true, callback: () => this.remove(row) },
      { label: 'Edit Booth', icon: 'pen', callback },
    ]
  }

  /** The tick is put back unless the server has taken it. */
  async turn(row: BoothRow, key: Switch) {
    // The tick turns before the request goes out, and `on` keeps the wanted value for the body and
    // for putting it back.
    const on = row[key] = !row[key]
    const { id } = row
    // These are functions so that only the one picked by `key` is sent. A premium tick turned on,
    // for instance, sends PREMIUM to the location type alone.
    const requests = {
      status: () => this._service.patchBoothStatus({ id, status: on ? 'ACTIVE' : 'INACTIVE' }),
      location_type: () => this._service.patchBoothLocationType({ id, location_type: on ? 'PREMIUM' : 'REGULAR' }),
      reservation_type: () => this._service.patchBoothReservationType({ id, reservation_type: on ? 'LOTTERY' : 'FCFS' }),
    }
    const { success, errors } = this.texts
    const options = { done: success.updated, failed: () => toast(errors.updateFailed) }
    if (!await act(requests[key], options)) row[key] = !on
  }

  private remove(row: BoothRow) {
    // The request is handed to the grid, which ties the row's removal to it. `act` gets the
    // question as `agrees`, along with the store's name and street.
    const deletion = () => this.grid.deleteRows([row], () => this._service.deleteBooth(row.id))
    const agrees = () => confirmDeletion('Delete Booth', `${row.store_name}\n${row.address?.street ?? ''}`)
    return act(deletion, { agrees, done: this.texts.success.delete })
  }

  cancelUpload() {
    this.uploadfileList = []
    this.isUploadOpen = false
  }

  async upload() {
    const { success, errors } = this.texts
    const [file] = this.uploadfileList
    if (!file) return toast(errors.noFileSelected)
    // Case doesn't matter, so "XLSX" passes. Any other type empties the list, which lets the next
    // choice become the first file; a failed upload, by contrast, keeps its file for another try.
    if (file.ext.toLowerCase() !== 'xlsx') {
      this.uploadfileList = []
      return toast(errors.incorrectFileType)
    }
    const work = () => this._service.postLocationTimeslotUpload({ booth_location_data: file.data ?? '' })
    const sent = await act(work, { done: success.upload, duration: CONFIG.very_long_timeout })
    // Closed meanwhile, the dialog may hold the next file by now.
    if (sent && !sent.isLeft) this.cancelUpload()
  }

  exportToExcel() {
    return this.grid.exportToExcel('Booths', allColumns)
  }
}
