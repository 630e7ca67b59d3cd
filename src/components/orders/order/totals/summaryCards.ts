/*
 * Shapes the server's totals and review counts into the cards of the summary bar. Both functions
 * only compute, and turn missing numbers into zeros so that a card can always be drawn.
 */
import { codes } from '@/services/vocabulary/codes'
import type { InitialOrderReviewCounts, ListedProduct, OrderTotalsEntry } from '../orderService'

/**
 * Drops the packages that fill no case: 30 at 12 a case are 2.
 */
const convertTotalPackagesToCases = (packages?: number) => Math.floor((packages ?? 0) / codes.PACKAGES_PER_CASE)

/** What a `VelCookieSummaryCard` shows of some orders. */
export const totalsCard = ({ type, total_cases, total_value, cookies }: OrderTotalsEntry, products: ListedProduct[]) => ({
  label: type,
  totalCases: convertTotalPackagesToCases(total_cases),
  totalValue: total_value ?? 0,
  cookies: products.map(({ id, color, shortName }) => {
    // Goes by the products, not by the cookies, so each card has the same products in the same
    // order, with zeros where an order line is missing.
    const line = cookies?.find(cookie => Number(cookie.id) === Number(id))
    return { color, shortName, cases: convertTotalPackagesToCases(line?.quantity), value: line?.value ?? 0 }
  }),
})

/** How far the review of the initial orders has come. */
export function reviewCards(counts: InitialOrderReviewCounts, hasDistricts: boolean) {
  const { ready_for_review: ready, saved, missing_initial_order: missing } = counts
  const levels = [
    { label: 'Council Reviewed', value: ready?.council ?? 0 },
    { label: 'District Reviewed', value: ready?.district ?? 0 },
    { label: 'Service Unit Reviewed', value: ready?.service_unit ?? 0 },
    { label: 'Troop Reviewed', value: ready?.troop ?? 0 },
  ]
  // `hasDistricts` only hides the District line; the total still sums all four levels.
  return [
    {
      label: 'READY FOR REVIEW',
      labelCases: 'Number of Orders',
      totalCases: levels.reduce((sum, { value }) => sum + value, 0),
      list: levels.filter(({ label }) => hasDistricts || !label.startsWith('District')),
    },
    { label: 'SAVED INITIAL ORDERS', labelCases: 'Number of Orders', totalCases: saved ?? 0, noDetails: true },
    { label: 'TROOPS MISSING INITIAL ORDER', labelCases: 'Number of Troops', totalCases: missing ?? 0, noDetails: true },
  ]
}

/**
 * The two kinds of card differ in their fields, so check for one, such as `cookies`, before using
 * it.
 */
export type SummaryCard = ReturnType<typeof totalsCard> | ReturnType<typeof reviewCards>[number]
