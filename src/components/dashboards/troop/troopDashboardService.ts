/*
 * Gathers the requests behind the troop's dashboard in one object, made of the shared dashboard
 * and season services and the troop's own addresses. Reads go through getList or getRecord and
 * changes of the goal through patch, while a message is posted with baseRequester directly. The
 * row types describe the answers to the reads, and those about sales and money build on the same
 * fields of a girl.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { Figures, Sparse } from '@/widgets/dashboard/dashboardEntries'
import { dashboardService, getList, getRecord, patch } from '@/widgets/dashboard/dashboardService'
import { seasonService, type Tallies } from '../seasonService'

export type TroopActionLink = Sparse<{ title: string, due_date: string, status: string, link: string }>
export type GirlRow = Sparse<{ girl_id: number, first_name: string, last_name: string }>

/**
 * Each template stands for one field per combination, such as online_ecard_quantity. The names
 * differ between the groups: online has social_link where delivery has social.
 */
export type GirlChannelSales = GirlRow & Figures<
  | 'sales_goal' | 'sales_quantity' | 'total_owed'
  | `${'initial_order' | 'transfer' | 'booth' | 'cookie_share'}_quantity`
  | `online_${'ecard' | 'keyed' | 'social_link'}_quantity`
  | `delivery_${'ecard' | 'keyed' | 'social' | 'other'}_quantity`
>

export type GirlCookieSold = GirlRow & Sparse<{ summary: Tallies }>

export type GirlFinancialSummary = GirlRow
  & Figures<`${'initial_order' | 'transfer'}_${'quantity' | 'value'}` | 'cookie_share_value' | 'total_owed' | 'amount_paid'>

type Profile = Sparse<Record<'first_name' | 'last_name' | 'image_url' | 'image', string>>

/**
 * The two services are spread first, so a method written below them replaces one of the same name.
 */
export const troopDashboardService = {
  ...dashboardService,
  ...seasonService,
  getTroopCookieSold: () => getList<GirlCookieSold>('/webapi/api/troops/sold'),
  getTroopChannelSold: () => getList<GirlChannelSales>('/webapi/api/troops/sales-by-channel'),
  getTroopFinancialSummary: () => getList<GirlFinancialSummary>('/webapi/api/troops/financial-summary'),
  patchTroopGoal: (body: { goal: number }) => patch('/webapi/api/troops/goals/goal', body),
  patchTroopGoalDescription: (body: { description: string }) => patch('/webapi/api/troops/goals/description', body),
  getTroopActionInformation: () => getList<TroopActionLink>('/webapi/api/troops/actions'),
  getTroopMessages: () => dashboardService.getMessages('MESSAGE_TROOP'),
  getNonTroopVolunteerMessages: () => dashboardService.getMessages('MESSAGE'),
  postTroopMessage: (data: { subject: string, message: string }) =>
    baseRequester.invoke({ method: 'POST', url: '/webapi/api/messages', data }),
  getMyProfile: () => getRecord<Profile>('/webapi/api/me'),
}
