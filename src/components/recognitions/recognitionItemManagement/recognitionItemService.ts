/*
 * Holds the addresses and requests for recognition items, both for the catalogue and for the
 * council's selection from it. The two full lists and the form pages are given as addresses, while
 * the selection's lists and the changes are sent from here. Changes resolve to a form result, in
 * which a refusal can arrive as an ordinary answer.
 */
import { dataService } from '@/services/requests/dataService'
import type { PortedFormResult } from '@/services/requests/formResult'
import { path } from '@/services/requests/path'

export interface PortedRecognitionItemRow {
  RecognitionItemID: number
  Name: string
  ItemCode: string
  Description: string
  Price: number | null
  Cumulative: boolean
  /** Of the maker's catalogue, not the council's own. */
  VELItem: boolean
  /** Its place in the council's selection. */
  Sequence?: number
}

const items = '/ported/recognitionitem'
const list = (action: string) =>
  dataService.get<PortedRecognitionItemRow[]>(`${items}/${action}`, { params: { _v: dataService.version() } })

export const recognitionItemService = {
  councilList: `${items}/GetSelectedRecognitionItems`,
  adminList: `${items}/getRecognitionItems`,
  // Only undefined leads to the page for a new item; an id of 0 would still open the edit page.
  formPage: (id?: number) => (id === undefined ? `${items}/create` : path`/ported/recognitionitem/edit?id=${id}`),

  getAvailableRecognitionItems: () => list('GetAvailableRecognitionItems'),
  getSelectedRecognitionItems: () => list('GetSelectedRecognitionItems'),
  // Takes the ids of the whole selection in their order, not just those that were added.
  updateSelectedItems: (ids: number[]) => dataService.post<PortedFormResult>(`${items}/updateselecteditems`, ids),
  deleteSelectedItems: (ids: number[]) => dataService.post<PortedFormResult>(`${items}/deleteselecteditems`, ids),
  deleteRecognitionItem: (id: number) => dataService.post<PortedFormResult>(path`/ported/recognitionitem/delete?id=${id}`),
}
