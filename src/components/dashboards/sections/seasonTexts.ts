/*
 * Turns an organisation's participation and financials into texts for display, and holds the
 * explanations of the financial terms. For participation, one season's counts are picked by a key
 * built from the season's name, and each becomes a value with a percentage. Nothing is kept
 * between calls.
 */
import { notAvailable, showMoney, showShare } from '@/widgets/dashboard/figures'
import type { SeasonStats } from '@/widgets/dashboard/VelStats.vue'
import type { OrganizationFinancials, OrganizationParticipation, Season } from '../seasonService'

type Count = number | null | undefined

const all = (count: Count) => ({ value: count || notAvailable, percentage: '100.0%' })
/**
 * Zero is treated like a missing count: both stop before showShare and read notAvailable twice. A
 * count of 5 in a whole of 20 goes to showShare as it is.
 */
const part = (count: Count, whole: Count) =>
  ({ value: count || notAvailable, percentage: (count && showShare(count, whole)) || notAvailable })

/** Nobody reads "N/A", as a count and as a share. */
export function statsOf({ troop, girl }: OrganizationParticipation, season: Season): SeasonStats {
  // These counts serve twice, as the registered figures and as the wholes of the shares. Online
  // sales are thus a share of the registered girls, not of the selling ones.
  const [troops, girls] = [troop?.[`${season}_active`], girl?.[`${season}_active`]]
  return {
    troopRegistered: all(troops),
    troopSelling: part(troop?.[`${season}_selling`], troops),
    girlsRegistered: all(girls),
    girlsSelling: part(girl?.[`${season}_selling`], girls),
    onlineSales: part(girl?.[`${season}_online`], girls),
  }
}

/**
 * The troop's proceeds go out as totalProceeds; the other keys are the fields' names in camel
 * case.
 */
export const financialTexts = (financials: OrganizationFinancials) => ({
  totalSales: showMoney(financials.total_sales),
  totalProceeds: showMoney(financials.troop_proceeds),
  councilProceeds: showMoney(financials.council_proceeds),
  credits: showMoney(financials.credits),
  deposits: showMoney(financials.deposits),
  debt: showMoney(financials.debt),
  amountCollected: showMoney(financials.amount_collected),
  balanceDue: showMoney(financials.balance_due),
})

/**
 * Keyed by the label with its colon, not by the keys of financialTexts.
 */
export const financialTerms = {
  'Total Sales:': 'Gross amount of all of pkg/cs distributed to and/or credited to Troops',
  'Troop Proceeds:': 'amount of sales proceeds earned by Troops',
  'Council Proceeds:': 'amount of Council sales proceeds (net Troop proceeds)',
  'Credits:': 'amount credited  from Council to Troops',
  'Deposits:': 'total of deposit/payment transactions from Troops to Council',
  'Debt:': 'total of financial transactions with negative impact to Troop balance (amount owed to Council)',
  'Amount Collected:': 'total of Council proceeds collected from Troops',
  'Balance Due:': 'total amount of Council proceeds still to be collected from Troops',
}
