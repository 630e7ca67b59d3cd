/*
 * Gathers the server calls of the recognition plan editor: reads go through read, changes through
 * change, and two reads are passed on as planRequests has them.
 */
import type { Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import { change, getProceedPlan, getTroopLevels, read } from '../planRequests'
import type { Code, RecognitionItem, RecognitionPlan } from '../recognitionPlan'

export const createEditRecognitionPlanService = {
  getRecognitionPlan: (id: unknown) => read<RecognitionPlan>(path`/webapi/api/recognitionplan/${id}`),
  getProceedPlan,
  // The metrics on offer depend on the plan type, so this has to be asked again for another type.
  getPlanBasisTypes: (planTypeId: Code) => read<Choice[]>('/webapi/api/recognitionplan/planbasis', { planTypeId }),
  getPlanTypes: (all: boolean) => read<Choice[]>('/webapi/api/recognitionplan/plantypes', { all }),
  getTroopLevels,
  getRecognitionItems: () => read<RecognitionItem[]>('/webapi/api/recognition-items'),
  newRecognitionPlan: (data: RecognitionPlan) => change<RecognitionPlan>('POST', '/webapi/api/recognitionplan', data),
  // The address decides which plan is replaced; the id is given apart from the data.
  saveRecognitionPlan: (data: RecognitionPlan, id: number) => change('PUT', path`/webapi/api/recognitionplan/${id}`, data),
}
