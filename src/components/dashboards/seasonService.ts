/*
 * Describes and fetches three records of an organisation: its sale summary, its participation and
 * its financials. Each method makes its own getRecord call and keeps nothing here, so holding the
 * answer is up to the caller.
 */
import type { CookieTally, Figures, Sparse } from '@/widgets/dashboard/dashboardEntries'
import { getRecord } from '@/widgets/dashboard/dashboardService'

export type Tallies = Figures<'total_quantity' | 'total_value'> & Sparse<{ cookies: CookieTally[] }>
export type SaleCategory = Sparse<{ current_year: Tallies }> & Figures<'last_year_quantity' | 'last_year_value'>
export type CategoryName = 'ordered' | 'sold' | 'cookie_share' | 'direct_ship' | 'total_sales'

/**
 * The last two stand outside the categories: the average has flat figures for both seasons, and
 * the stock on hand has none for last year.
 */
export type SaleSummary = Sparse<Record<CategoryName, SaleCategory> & {
  per_girl_average: Figures<'current_quantity' | 'current_value' | 'last_year_quantity' | 'last_year_value'>
  onhand: Tallies
}>

export type Season = 'current' | 'last_year'

/**
 * The keys are spelled from Season, as in last_year_selling, so that statsOf can build one from a
 * season and still be type-checked.
 */
export type OrganizationParticipation = Sparse<{
  troop: Figures<`${Season}_${'active' | 'selling'}`>
  girl: Figures<`${Season}_${'active' | 'selling' | 'online'}`>
}>

export type OrganizationFinancials = Figures<
  'total_sales' | 'troop_proceeds' | 'council_proceeds' | 'credits' | 'deposits' | 'debt' | 'amount_collected' | 'balance_due'
>

/** The season's figures of the current role's organisation, be it a troop or the council. */
export const seasonService = {
  getSaleSummary: () => getRecord<SaleSummary>('/webapi/api/organizations/sale-summary'),
  getOrganizationParticipation: () => getRecord<OrganizationParticipation>('/webapi/api/organizations/participation'),
  getOrganizationFinancials: () => getRecord<OrganizationFinancials>('/webapi/api/organizations/financials'),
}
