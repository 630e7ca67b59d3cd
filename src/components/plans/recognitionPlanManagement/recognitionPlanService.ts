/*
 * Carries the requests of the older plan screens and brings a plan into the older form as it is
 * read. Pictures are fetched item by item and written into the objects passed in, so whoever holds
 * these items sees them arrive.
 */
import { dataService, type Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { RecognitionItem, RecognitionPlan } from '../recognitionPlan'
import { toOlderPlan, type OlderRecognitionPlan } from './olderRecognitionPlan'

export const recognitionPlanService = {
  get: async (id: number) => toOlderPlan(await dataService.get<RecognitionPlan>(path`recognitionplan/${id}`)),
  // Each call makes fresh lists, so that no two plans share rows. The -1 makes the save a POST.
  create: (): OlderRecognitionPlan => ({ id: -1, range_items: [], level_items: [], is_barpatch: false, is_default: false }),
  save: (plan: OlderRecognitionPlan) => dataService[plan.id > 0 ? 'put' : 'post']('recognitionplan', plan),
  toggleActiveState: (id: number) => dataService.post(path`recognitionplan/setactivationstate?id=${id}`),
  deleteRecognitionPlan: (id: number) => dataService.delete(path`recognitionplan/${id}`),
  assignRecognitionPlanToAllTroops: (id: number) => dataService.post(path`recognitionplan/assigntotroops?id=${id}`),

  getRecognitionItem: (id: number) => dataService.get<RecognitionItem | null>(path`recognitionplan/item?id=${id}`),

  /** Gives the item its picture; when that can't be had, it stays without. */
  async loadRecognitionItemImage(item: RecognitionItem) {
    // Called through the constant rather than "this", so that the method also works when it is
    // passed on by itself. A failed request counts as no answer.
    const answer = await recognitionPlanService.getRecognitionItem(item.id).catch(() => null)
    if (answer) item.image = answer.image
  },

  /** The catalogue without the selected items, which get their pictures on the way. */
  async getRecognitionItems(selected: RecognitionItem[] = []) {
    // Not awaited, so that slow pictures don't hold up the catalogue. An item that has the field
    // at all is passed over, even if it is empty.
    for (const item of selected) if (!('image' in item)) void recognitionPlanService.loadRecognitionItemImage(item)
    const others: RecognitionItem[] = []
    for (const entry of await dataService.get<RecognitionItem[] | null>('recognitionplan/items') ?? []) {
      // Ids are compared as numbers, since one side may hold text. A selected item takes its
      // picture from the catalogue and is left out of the result.
      const held = selected.find(item => Number(item.id) === Number(entry.id))
      if (held) held.image = entry.image
      else others.push(entry)
    }
    return others
  },

  getPlanTypes: (includeAll: boolean) => dataService.get<Choice[]>(path`recognitionplan/plantypes?all=${includeAll}`),
  getPlanBasisTypes: (planTypeId: unknown) =>
    dataService.get<Choice[]>(path`recognitionplan/planbasis?planTypeId=${planTypeId}`),
  getTroopLevels: () => dataService.get<Choice[]>('troops/troop_levels'),

  isPlanLevelType: enumHelper.isRecognitionPlanBasisLevelType,
  isMainRecognitionPlan: enumHelper.isRecognitionPlanTypeMain,
}
