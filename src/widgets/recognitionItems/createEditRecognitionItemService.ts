/*
 * Sends the catalogue's requests through baseRequester and hands back its promises, so failures
 * are left to the caller. Reads may yield null, which callers have to expect.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { RecognitionItem } from './recognitionItem'

const items = '/webapi/api/recognition-items'
const read = <T>(url: string) => baseRequester.invoke<T>({ method: 'GET', url })

/** Single items of the catalogue, and the lists that name their kinds. */
export const createEditRecognitionItemService = {
  getRecognitionItem: (id: Id) => read<RecognitionItem | null>(path`/webapi/api/recognition-items/${id}`),
  // A new item goes without an id, and the answer is the item that has one.
  createRecognitionItem: (data: Omit<RecognitionItem, 'id'>) =>
    baseRequester.invoke<RecognitionItem>({ method: 'POST', url: items, data }),
  // The address names no item, so the id inside the data tells which one is changed.
  updateRecognitionItem: (data: RecognitionItem) => baseRequester.invoke({ method: 'PUT', url: items, data }),

  getRecognitionItemTypes: () => read<Choice[] | null>(`${items}/types`),
  getClothingTypes: () => read<Choice[] | null>(`${items}/clothtypes`),
  getPatchTypes: () => read<Choice[] | null>(`${items}/patchtypes`),
  getCookieShareTypes: () => read<Choice[] | null>(`${items}/cookiesharetypes`),
}
