/*
 * Translates between the server's proceed plans and the shape that the older form edits. Reading
 * narrows an answer to the fields the form sends back, and saving passes the held plan on
 * unchanged. The remaining calls fetch lists of choices, switch, delete or assign plans, or lend
 * the form its conversions between prices and text.
 */
import { dataService, type Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { ProceedPlan, ProceedPlanRow } from '../proceedPlan'

/** A proceed plan as the older form holds and sends it: without notes, and with both lists of rows. */
export interface OlderProceedPlan extends Partial<ProceedPlan> {
  /**
   * -1 while the plan is not stored.
   */
  id: number
  range_items: ProceedPlanRow[]
  level_items: ProceedPlanRow[]
  existingMin?: number
}

export const proceedPlanService = {
  async getProceedPlan(planId: number): Promise<OlderProceedPlan> {
    const plan = await dataService.get<ProceedPlan>(path`proceedplan/${planId}`)
    const { id, name, is_active, is_default, recognition_type_id, type_id, basis_id } = plan
    // A missing list becomes an empty one, so the form can count, sort and add rows without
    // checking for null.
    const rows = { range_items: plan.range_items ?? [], level_items: plan.level_items ?? [] }
    return { id, name, is_active, is_default, recognition_type_id, type_id, basis_id, ...rows, existingMin: 0 }
  },
  // The server's defaults may be null, which counts as not being the default plan. The recognition
  // type is text, like the codes of the forms' choices.
  async newProceedPlan(): Promise<OlderProceedPlan> {
    const defaults = await dataService.get<{ is_default?: boolean } | null>('proceedplan/create')
    return { id: -1, range_items: [], level_items: [], is_default: Boolean(defaults?.is_default), recognition_type_id: '1' }
  },
  // The id decides: 62 is put as a change, -1 is posted as a new plan.
  saveProceedPlan: (plan: OlderProceedPlan) => dataService[plan.id > 0 ? 'put' : 'post']('proceedplan', plan),
  toggleActiveState: (id: number) => dataService.post(path`proceedplan/setactivationstate?id=${id}`),
  deleteProceedPlan: (id: number) => dataService.delete(path`proceedplan/${id}`),
  assignProceedPlanToAllTroops: (id: number) => dataService.post(path`proceedplan/assigntotroops?id=${id}`),
  assignProceedPlanToAllServiceUnits: (id: number) => dataService.post(path`proceedplan/assigntoserviceunits?id=${id}`),

  getPlanTypes: () => dataService.get<Choice[]>('proceedplan/plantypes'),
  getRecognitionTypes: () => dataService.get<Choice[]>('proceedplan/recognitiontypes'),
  getProceedPlanBasisTypes: () => dataService.get<Choice[]>('proceedplan/planbasis'),
  getCookieTypes: () => dataService.get<Choice[]>('proceedplan/cookietypes'),
  getTroopLevels: () => dataService.get<Choice[]>('troops/troop_levels'),

  isRewardPlanLevelType: enumHelper.isProccedPlanLevelType,
  proceedDecimalToText: dataService.decimalToPriceAsText,
  proceedTextToDecimal: dataService.priceAsTextToDecimal,
}
