/*
 * Gathers the requests of the older order screens, from the lookups that lead from a district to a
 * plan type up to saving, committing and reviewing. An order that is opened or begun passes
 * through `orderFrom` or `newOrderFrom`, so its screen gets a known set of fields; other answers
 * aren't reshaped that way. Orders are sent just as they are given, so pictures have to be taken
 * out beforehand with `withoutPictures`.
 */
import { dataService, type Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import { newOrderFrom, orderFrom, type RecognitionOrder } from './portedOrder'

export interface PlanTypeLookup { PlanTypes?: { text: string }[] | null, TroopValidationErrorMessage?: string | null }

export const recognitionOrderService = {
  getOrders: () => dataService.get<RecognitionOrder[]>('recognitionorders/orders'),
  get: (id: Id) => dataService.get<RecognitionOrder>(path`recognitionorders/${id}`).then(orderFrom),
  // A null answer is replaced by an empty object, because reading fields from null would throw.
  // The result is then a blank order with id -1 and no scope.
  newRecognitionOrder: async () => newOrderFrom(await dataService.get<object | null>('recognitionorders/create') ?? {}),

  getDistricts: () => dataService.get<Choice[] | null>('recognitionorders/districts'),
  getServiceUnits: (id: Id) => dataService.get<Choice[] | null>(path`recognitionorders/serviceunits?defaultDistrictId=${id}`),
  getTroops: (id: Id) => dataService.get<Choice[] | null>(path`recognitionorders/troops?serviceUnitId=${id}`),
  getPlanTypes: (id: Id) => dataService.get<PlanTypeLookup | null>(path`recognitionorders/plantypes?troopId=${id}`),
  getPlanTypesOnTroopDesc: (text: string) =>
    dataService.get<PlanTypeLookup | null>(path`recognitionorders/plantypes?troopDesc=${text}`),

  getRecPlanForGirls: (order: RecognitionOrder) =>
    dataService.post<RecognitionOrder>('recognitionorders/getgirlitems', order, { repeatable: true }),
  // A new order has the id -1 and is posted; one with an id such as 9001 is put to the same
  // address.
  save: (order: RecognitionOrder) =>
    dataService[order.id > 0 ? 'put' : 'post']<RecognitionOrder | null>('recognitionorders/createorder', order),
  saveexit: (order: RecognitionOrder) => dataService.post('recognitionorders/saveexit', order),
  /** It changes the order, so no kept answer may stand in for it. */
  reviewRecognitionOrder: (id: Id) =>
    dataService.get<RecognitionOrder | null>(path`recognitionorders/update?id=${id}`, { uncached: true }),
  deleteRecognitionOrder: (id: Id) => dataService.delete(path`recognitionorders/delete?id=${id}`),
  /** Answers the ids for which it has failed, as text. */
  setCommitUnCommit: async (ids: number[], commit: boolean) =>
    String(await dataService.post(path`recognitionorders/commituncommit?commit=${commit}`, ids) ?? ''),
  // Callers can count on text: null becomes an empty string, and a bare number such as 9002
  // becomes "9002".
  setReview: async (ids: number[]) => String(await dataService.post('recognitionorders/updateall', ids) ?? ''),
  showCostColumn: () => dataService.get<boolean>('recognitionorders/showcostcolumn'),
}
