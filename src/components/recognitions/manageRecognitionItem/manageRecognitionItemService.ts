/*
 * Sends the requests for recognition items: reading the lists, switching an item, removing or
 * deleting it, and saving the council's choice. Removing and deleting share one function, so
 * callers differ only in the name they use.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'

const items = '/webapi/api/recognition-items'
/**
 * A null answer becomes an empty list, so callers can map and sort without a check.
 */
const list = async (url: string) => await baseRequester.invoke<RecognitionItem[] | null>({ method: 'GET', url }) ?? []

/** Whether the item is deleted or only leaves the council's choice is the server's decision. */
const remove = (id: number) => baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/recognition-items/${id}` })

export const manageRecognitionItemService = {
  getRecognitionItems: () => list(`${items}?all=true`),
  toggleRecognitionItemState: (id: number) =>
    baseRequester.invoke({ method: 'PUT', url: path`/webapi/api/recognition-items/togglestate/${id}` }),
  removeSelectedItem: remove,
  deleteRecognitionItem: remove,
  getAvailableRecognitionItems: () => list(`${items}/available`),
  getSelectedRecognitionItems: () => list(`${items}/selected`),
  // The ids go out in the order given, which carries the council's sequence.
  updateSelectedItems: (ids: number[]) => baseRequester.invoke({ method: 'POST', url: `${items}/selected`, data: ids }),
}
