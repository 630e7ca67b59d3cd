import { dataService } from '@/services/requests/dataService'
import type { GridColumn } from '@/widgets/grid/bvDataGrid'

export interface FinanceTypeRow { FinanceTypeID: number, FinanceTypeName: string, Debit: boolean }

export const financeTypeColumns: GridColumn<FinanceTypeRow>[] = [
  { key: 'FinanceTypeName', caption: 'Name' },
  { key: 'Debit', caption: 'Debit', width: 80, text: type => (type.Debit ? 'Yes' : 'No') },
  { key: 'FinanceTypeID', caption: 'ID', hidden: true },
]

const list = (action: string) =>
  dataService.get<FinanceTypeRow[]>(`/ported/FinanceType/${action}`, { params: { _v: dataService.version() } })

export const financeTypeService = {
  getAvailableItems: () => list('GetAvailableItems'),
  getSelectedItems: () => list('GetSelectedItems'),
  updateSelectedItems: (ids: number[]) => dataService.post('/ported/FinanceType/UpdateSelectedItems', ids),

  /** The server only takes the selection as a whole. */
  async deleteSelectedItems(ids: number[]) {
    const selected = await financeTypeService.getSelectedItems()
    return financeTypeService.updateSelectedItems(selected.map(type => type.FinanceTypeID).filter(id => !ids.includes(id)))
  },
}
