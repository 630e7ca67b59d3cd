/*
 * Gathers the requests of the proceed plan editor, some of its own and some shared through
 * `planRequests`. A create answers with the stored plan, whose id the editor needs to open it; an
 * update names the plan by the id in its path.
 */
import type { Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import { change, getProceedPlan, getTroopLevels, read, setRecognitionPlanDefault } from '../planRequests'
import type { ProceedPlan } from '../proceedPlan'

export const createEditProceedPlanService = {
  getProceedPlan,
  createProceedPlan: (data: ProceedPlan) => change<ProceedPlan>('POST', '/webapi/api/proceedplan', data),
  saveProceedPlan: (data: ProceedPlan, id: number) => change('PUT', path`/webapi/api/proceedplan/${id}`, data),
  getPlanTypes: () => read<Choice[]>('/webapi/api/proceedplan/plantypes'),
  getRecognitionTypes: () => read<Choice[]>('/webapi/api/proceedplan/recognitiontypes'),
  getProceedPlanBasisTypes: () => read<Choice[]>('/webapi/api/proceedplan/planbasis'),
  getTroopLevels,
  setRecognitionPlanDefault,
}
