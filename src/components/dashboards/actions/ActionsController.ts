import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { Reading } from '@/services/requests/Reading'
import { Loaded } from '@/services/requests/Loaded'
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
  readonly reading = new Reading()
  search = ''
  refresh?: Refresh
  readonly types = new Loaded(actionsService.getActionTypes)
  private searched = ''

  init() {
    this.refresh = new Refresh({ reload: this.loadAction, done: 'Action data has been refreshed.' })
    void this.refresh.load()
    void this.types.load()
    return this.loadAction()
  }

  destroy() {
    this.reading.forget()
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
    const request = actionsService.getActionsByType(type).then(contacts => (contacts ?? []).map(toActionRow))
    await this.reading.read(request, (rows) => {
      this.actionType = type
      this.grid = new DataGrid({ ...bvDataGrid.getVelDxTableDefaultConfig(columnsFor(rows)), emptyText: 'Nobody was found.' })
      this.grid.rows = rows
      this.applySearchFilter(this.searched)
    }, () => {
      this.chosenType = this.actionType
      if (this.grid) toast('The contacts could not be loaded.')
    })
  }

  applySearchFilter(text: string) {
    this.searched = text
    if (this.grid) this.grid.filter = row => Object.values(row).some(value => fold(value).includes(fold(text)))
  }

  exportToExcel() {
    return this.grid?.exportToExcel('ActionItems')
  }
}
