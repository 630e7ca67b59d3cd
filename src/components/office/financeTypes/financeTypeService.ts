/*
 * Reads the finance types that are available and those that are selected, and writes the selection
 * back as a full list of ids. A removal is a read followed by a write, and removals wait for one
 * another.
 */
import { dataService } from '@/services/requests/dataService'
import { inTime } from '@/services/requests/inTime'
import { inTurn } from '@/services/requests/inTurn'
import type { GridColumn } from '@/widgets/grid/bvDataGrid'

export interface FinanceTypeRow { FinanceTypeID: number, FinanceTypeName: string, Debit: boolean }

export const financeTypeColumns: GridColumn<FinanceTypeRow>[] = [
  { key: 'FinanceTypeName', caption: 'Name' },
  { key: 'Debit', caption: 'Debit', width: 80, text: type => (type.Debit ? 'Yes' : 'No') },
  { key: 'FinanceTypeID', caption: 'ID', hidden: true },
]

const list = (action: string) =>
  dataService.get<FinanceTypeRow[]>(`/ported/FinanceType/${action}`, { params: { _v: dataService.version() } })

const updateSelectedItems = (ids: number[]) => dataService.post('/ported/FinanceType/UpdateSelectedItems', ids)

export const financeTypeService = {
  getAvailableItems: () => list('GetAvailableItems'),
  getSelectedItems: () => list('GetSelectedItems'),
  updateSelectedItems,

  /** The server only takes the selection as a whole: side by side, each would bring back what the other removes. */
  deleteSelectedItems: inTurn(async (ids: number[]) => {
    const selected = await inTime(list('GetSelectedItems'))
    // With 1, 2 and 3 selected, removing 2 posts 1 and 3. An id that isn't selected changes
    // nothing, and if the read fails, nothing is posted.
    return updateSelectedItems(selected.map(type => type.FinanceTypeID).filter(id => !ids.includes(id)))
  }),
}
