/*
 * Turns the dashboards' reads and changes into typed requests, all of which go through
 * `baseRequester.invoke`. Reads of one record may give null, which the caller has to handle, while
 * reads of lists turn an empty answer into an empty list. That replacement covers only an answer
 * of null or undefined: a rejected request still rejects, so a failure is not mistaken for an
 * empty list. Nothing is kept between calls.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type {
  ActivityPlanEntry, CookieTally, DashboardRefresh, GirlSkill, MessageRecord, RecognitionGoals, Sparse, TaskRecord,
  TroopGirlSummary, TroopGoal,
} from './dashboardEntries'

/**
 * Values may be undefined, as `girl_id` is when a girl asks for her own activity plan.
 */
type Query = Record<string, unknown>

export const getRecord = <T>(url: string, params?: Query) => baseRequester.invoke<T | null>({ method: 'GET', url, params })
/** An empty answer is an empty list. */
export const getList = async <T>(url: string, params?: Query) => await getRecord<T[]>(url, params) ?? []
export const patch = (url: string, data: unknown) => baseRequester.invoke({ method: 'PATCH', url, data })

/** The `type` of the document that holds the council's recognition plan. */
export const recognitionPlanDocument = 2

/** The server calls that the volunteers' dashboards and the girl's share. */
export const dashboardService = {
  getLastRefresh: () => getRecord<DashboardRefresh>('/webapi/api/dashboard'),
  // Posts to the address that `getLastRefresh` reads and is typed with the same record, so either
  // reply can fill the same state.
  postRefreshAllData: () =>
    baseRequester.invoke<DashboardRefresh | null>({ method: 'POST', url: '/webapi/api/dashboard', repeatable: true }),

  getMessages: (type = '', start_date = '') => getList<MessageRecord>('/webapi/api/messages', { type, start_date }),
  deleteMessageById: (id: number) => baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/messages/${id}` }),
  // `recipient_id` is the girl's id; `handleCheerSend` sends an empty subject with it.
  postGirlCheer: (data: { recipient_id: number, subject: string, message: string }) =>
    baseRequester.invoke({ method: 'POST', url: '/webapi/api/cheers', data }),
  getTasks: () => getList<TaskRecord>('/webapi/api/tasks'),

  getTroopGoals: () => getRecord<TroopGoal>('/webapi/api/troops/goals'),
  getTroopGirlsList: () => getList<TroopGirlSummary>('/webapi/api/troops/girls'),
  getRecognitionPlan: () => getRecord<RecognitionGoals>('/webapi/api/recognition-goals'),
  // `recognitionPlanDocument` is a value for `type`. Both fields of an entry may be null or
  // missing, so check `docguid` before using it.
  getDocumentsInfo: (type: number | '' = '') =>
    getList<Sparse<{ id: number, docguid: string }>>('/webapi/api/documents/info', { type }),
  getDSOnlyProductDetails: () => getList<{ name: string }>('/webapi/api/orders/ds-only-orderproduct/'),

  // Takes tallies by product id, whose quantity may be null or missing as well as 0.
  patchGirlCookiesSales: (data: { girl_id: Id, cookies: CookieTally[] }) =>
    patch('/webapi/api/girls/sales/cookies', data),
  getGirlSkills: () => getList<GirlSkill>('/webapi/api/girls/skills'),
  /** A girl gets her own without an id. */
  getGirlActivityPlan: (id?: Id) => getList<ActivityPlanEntry>('/webapi/api/girls/activity-plan', { girl_id: id }),
}
