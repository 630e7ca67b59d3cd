import { state } from '@/app/state'
import { confirm, notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { dataService } from '@/services/requests/dataService'
import { firstMessage } from '@/services/requests/firstMessage'
import { readFormResult, type PortedFormResult } from '@/services/requests/formResult'
import { bvDataGrid, type GridColumn } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { isRefusal } from '../planRequests'

export interface ListedPlan { id: number, name: string }

/** What the two older lists of plans differ in. */
export interface OlderPlanListOptions<Plan> {
  /** As titles write it: "Proceed Plan". */
  noun: string
  /** As the question before a deactivation writes it. */
  nounInQuestion: string
  resource: string
  /** Between "Plan Type" and "Default". */
  columns: GridColumn<Plan>[]
  createState: string
  editState: string
  toggleActiveState(id: number): Promise<unknown>
  deletePlan(id: number): Promise<unknown>
  /** How long the words of a failed request stand. */
  failureDuration: number
}

export function olderPlanGrid<Plan extends ListedPlan>(options: OlderPlanListOptions<Plan>) {
  /** Gives the answer, unless the request has failed or was refused: then it says why. */
  async function send(request: () => Promise<unknown>, agrees?: () => Promise<boolean>) {
    const sent = await act(request, { agrees, failed: message => notify(message, 'error', options.failureDuration) })
    return isRefusal(sent?.answer) ? notify(firstMessage(sent?.answer), 'error', 10_000) : sent
  }

  function remove(plan: Plan) {
    const text = `Are you sure you want to delete the plan: ${plan.name} ?`
    const agrees = () => confirm({ title: `Delete ${options.noun}`, text })
    return send(() => grid.deleteRows([plan], () => options.deletePlan(plan.id)), agrees)
  }

  async function toggle({ id, name }: Plan, active: boolean) {
    const text = `Are you sure you want to deactivate the ${options.nounInQuestion}: ${name}?`
    const agrees = async () => active || confirm({ title: `Update ${options.noun}`, text })
    const sent = await send(() => options.toggleActiveState(id), agrees)
    if (!sent) return
    // Whatever its status code: the one that refuses has been told.
    const { outcome, text: doneText } = readFormResult(sent.answer)
    const notice = outcome === 'done' ? doneText : (sent.answer as PortedFormResult | null)?.Message
    if (notice) notify(notice, 'info', 5000)
  }

  const grid: DataGrid<Plan> = new DataGrid<Plan>({
    ...bvDataGrid.dxGridOptions<Plan>(`${dataService.apiPath()}${options.resource}/plans`, [
      { key: 'is_active', caption: 'Active', type: 'boolean', width: 70, editable: true, filterable: false },
      { key: 'name', caption: 'Plan Name' },
      { key: 'type', caption: 'Plan Type', width: 140 },
      ...options.columns,
      { key: 'is_default', caption: 'Default', type: 'boolean', width: 120 },
      { key: 'id', caption: 'Id', hidden: true },
    ]),
    rowKey: 'id',
    actions: [
      { icon: 'pen', label: 'Edit', run: ({ id }) => state.go(options.editState, { id }) },
      { icon: 'trash', label: 'Delete', run: remove },
    ],
    onRowUpdating: ({ row, value }) => toggle(row, value),
  })
  return grid
}
