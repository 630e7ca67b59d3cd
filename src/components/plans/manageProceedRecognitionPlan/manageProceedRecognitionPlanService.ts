/*
 * Gathers the requests of the manage-plans screen in one object: lists come through `read`, most
 * changes through `change`, and `path` puts the ids into the addresses. Two members are taken over
 * unchanged from other modules, so callers need only this object.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { DocumentRecord } from '@/widgets/files/VelFileUploader.vue'
import { velFileUploaderService } from '@/widgets/files/velFileUploaderService'
import { change, read, setRecognitionPlanDefault } from '../planRequests'
import type { ProceedPlan } from '../proceedPlan'
import type { RecognitionPlan } from '../recognitionPlan'

export interface DocumentLink { document_ids: number[], record_type_id: number, record_id: number }

export const manageProceedRecognitionPlanService = {
  getProceedPlans: () => read<ProceedPlan[]>('/webapi/api/proceedplan/plans'),
  // The ids travel as one parameter: [1, 2] becomes "1,2".
  getRecognitionPlansByPlanTypes: (planTypeIds: number[]) =>
    read<RecognitionPlan[]>('/webapi/api/recognitionplan/plans', { planTypeIds: planTypeIds.join(',') }),
  exportAddress: () => baseRequester.getUrl('/webapi/api/proceedplan/export'),

  // Names no target state, so sending it twice undoes the change. Callers must know the current
  // state and not repeat it blindly; the same holds for the main plans' toggle below.
  toggleProceedPlanActive: (id: number) => change('PUT', path`/webapi/api/proceedplan/togglestate/${id}`),
  setProceedPlanDefault: (id: number) => change('PUT', path`/webapi/api/proceedplan/setdefault/${id}`),
  deleteProceedPlan: (id: number) => change('DELETE', path`/webapi/api/proceedplan/${id}`),
  toggleRecognitionPlanActive: (id: number) => change('PUT', path`/webapi/api/recognitionplan/togglestate/${id}`),
  setRecognitionPlanDefault,
  deleteRecognitionPlan: (id: number) => change('DELETE', path`/webapi/api/recognitionplan/${id}`),

  getDocumentsInfo: (type: number) => read<DocumentRecord[]>('/webapi/api/documents/info', { type }),
  // Goes to `baseRequester` directly with a body and a query, so whatever `change` does for the
  // other requests does not happen here.
  linkUploadedDocument: (data: DocumentLink) =>
    baseRequester.invoke({ method: 'PUT', url: '/webapi/api/documents', params: { notify: true }, data }),
  deleteDocument: velFileUploaderService.deleteFileById,
}
