import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import { latest } from '@/services/requests/latest'
import { Loaded } from '@/widgets/dashboard/Loaded'
import { Refresh } from '@/widgets/dashboard/Refresh'
import { bvDataGrid } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { fold } from '@/widgets/grid/values'
import { columnsFor, toActionRow, type ActionItemRow } from './actionRows'
import { actionsService } from './actionsService'

/** Whom to get in touch with about one kind of thing that is still to be done. */
export class ActionsController {
  /** The type whose rows are shown, and the one in the select: they differ while its rows are on their way. */
  actionType = state.params.type as string | undefined || undefined
  chosenType = this.actionType
  grid?: DataGrid<ActionItemRow>
  /** There are no rows to show, since the first ones didn't come. */
  hasFailed = false
  search = ''
  refresh?: Refresh
  readonly types = new Loaded(actionsService.getActionTypes)
  private searched = ''
  private _contacts = latest(actionsService.getActionsByType)

  init() {
    this.refresh = new Refresh({ reload: this.loadAction, done: 'Action data has been refreshed.' })
    void this.refresh.load()
    void this.types.load()
    return this.loadAction()
  }

  destroy() {
    this._contacts.cancel()
    this.refresh?.stop()
  }

  get actionList() {
    return this.types.value?.map(({ code, label }) => ({ code, value: label })) ?? []
  }

  get title() {
    return this.types.value?.find(({ code }) => code === this.actionType)?.label ?? ''
  }

  /** Fetches the rows of the chosen type. */
  async loadAction() {
    const type = this.chosenType
    this.hasFailed = false
    try {
      const rows = (await this._contacts(type) ?? []).map(toActionRow)
      this.actionType = type
      this.grid = new DataGrid({ ...bvDataGrid.getVelDxTableDefaultConfig(columnsFor(rows), rows), emptyText: 'Nobody was found.' })
      this.applySearchFilter(this.searched)
    } catch {
      this.chosenType = this.actionType
      this.hasFailed = !this.grid
      if (this.grid) toast('The contacts could not be loaded.')
    }
  }

  applySearchFilter(text: string) {
    this.searched = text
    if (this.grid) this.grid.filter = row => Object.values(row).some(value => fold(value).includes(fold(text)))
  }

  exportToExcel() {
    return waitFor(async () => this.grid?.exportToExcel('ActionItems'))
  }
}
