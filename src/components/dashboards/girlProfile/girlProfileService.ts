/*
 * Gathers the requests behind the girl's profile and gives each reply its type. Skills and the
 * activity plan come unchanged from the shared dashboardService, while the rest is addressed by
 * the girl's id.
 */
import { path } from '@/services/requests/path'
import type { GirlDetails, GirlSales, MessageRecord } from '@/widgets/dashboard/dashboardEntries'
import { dashboardService, getList, getRecord, patch } from '@/widgets/dashboard/dashboardService'

export const girlProfileService = {
  getGirlInformation: (id: string) => getRecord<GirlDetails>(path`/webapi/api/girls/${id}`),
  getGirlSales: (id: string) => getRecord<GirlSales>(path`/webapi/api/girls/sales/${id}`),
  getGirlSkills: dashboardService.getGirlSkills,
  getGirlActivityPlan: dashboardService.getGirlActivityPlan,
  // The address names no girl, so each entry carries its girl_id.
  patchGirlActivityPlanAchieved: (body: { id: number, girl_id: string, achieved: boolean | null }[]) =>
    patch('/webapi/api/girls/activity-plan/achieved', body),
  getGirlCheers: (id: string) => getList<MessageRecord>(path`/webapi/api/cheers/${id}`),
}
