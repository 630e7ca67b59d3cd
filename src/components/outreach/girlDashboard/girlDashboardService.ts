/*
 * Gathers the requests of the girl's dashboard: the shared ones from `dashboardService`, and on
 * top of them her sales, goals, messages and activity plan. GirlDashboardController and GirlGoals
 * take this object as their default service, so another with the same methods can be passed in its
 * place.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { GirlDetails, GirlSales, MessageRecord, TroopGirlSummary } from '@/widgets/dashboard/dashboardEntries'
import { dashboardService, getList, getRecord, patch } from '@/widgets/dashboard/dashboardService'

export interface OwnActivity { skill_id: number, description: string }

const activities = '/webapi/api/girls/activity-plan'
const activity = (id: number) => path`/webapi/api/girls/activity-plan/${id}`

/** The server knows the girl by her session; only some changes name her. */
export const girlDashboardService = {
  ...dashboardService,

  getGirlInformation: () => getRecord<GirlDetails>('/webapi/api/girls'),

  getLatestTroopMessage: () => getRecord<MessageRecord>('/webapi/api/messages/latest'),

  getTroopGirlsTopSellers: (count: number) =>
    getList<TroopGirlSummary>('/webapi/api/troops/girls/top-sellers', { count }),

  getGirlSales: () => getRecord<GirlSales>('/webapi/api/girls/sales'),

  // GirlGoals sends an empty string when the box holds no number, which keeps "no goal" apart from
  // a goal of 0.
  patchGirlSales: (data: { girl_id: number, sales_goal: number | '' }) =>
    patch('/webapi/api/girls/sales/sales-goal', data),

  // The level has no value when a goal falls between two ranges, such as 220 between 100–199 and
  // 250–299.
  patchGirlRecognition: (data: { girl_id: number, recognition_goal?: number }) =>
    patch('/webapi/api/girls/sales/recognition-goal', data),

  postGirlActivityPlan: (data: OwnActivity) => baseRequester.invoke({ method: 'POST', url: activities, data }),

  putGirlActivityPlan: (id: number, data: OwnActivity) => baseRequester.invoke({ method: 'PUT', url: activity(id), data }),

  // Here the id travels in the body, unlike the PUT and DELETE, which carry it in the address.
  patchGirlActivityPlanPlans: (data: { id: number, plans: boolean }) => patch(`${activities}/plans`, data),

  deleteGirlActivityPlan: (id: number) => baseRequester.invoke({ method: 'DELETE', url: activity(id) }),
}
