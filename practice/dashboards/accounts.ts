import type { Day } from '@/services/tools/days'
import { toCents } from '@/services/tools/money'
import type { Council, Girl, Packages, Troop } from '../council/model'
import { paidByGirl, paidByTroops } from '../office/financeRecords'
import { countOf, sumOf, valueOf } from '../orders/packageCounts'
import { salesOf, countSellers, type Sales } from '../orders/sales'
import { proceedsKept } from '../plans/earnings'
import { plansOf } from '../plans/troopPlans'
import { cardsAtBooths, cardsForDeliveries } from './cardPayments'

export const shippedOf = (sales: Sales) => sumOf([sales.shippedEcard, sales.shippedKeyed, sales.shippedSocial])
/** The packages that have gone from a troop's inventory to its girls. */
export const handedOut = (sales: Sales) => sumOf([sales.initial, sales.transfer, sales.booth])

const centsOf = (council: Council, packages: Packages) => toCents(valueOf(council, packages))

/**
 * How a troop stands with the council, in cents: the one reckoning behind dashboards, reports and the bank file.
 * It answers for all that it has got, also for what is still on hand.
 * What customers have paid by card or in the online store has reached the council already, and counts as a credit.
 */
export function accountOfTroop(council: Council, troop: Troop, until?: Day) {
  const sales = salesOf(council, troop)
  const glutenFree = council.products.find(({ code }) => code === 'GF')
  const packages = sumOf([sales.all, troop.stock])
  const totalSales = centsOf(council, packages)
  const paidOnline = centsOf(council, shippedOf(sales))
    + cardsForDeliveries(council, troop, until) + cardsAtBooths(council, troop, until)
  const { deposits, credits, debt, paid } = paidByTroops(council, [troop], until)
  const collected = paid + paidOnline
  const troopProceeds = proceedsKept(plansOf(council, troop).proceed, {
    packages: countOf(packages),
    glutenFree: packages[glutenFree?.id ?? 0],
    girlsSelling: countSellers(council, troop).selling,
    girlsRegistered: troop.girls.length,
    level: troop.level,
    percentCollected: totalSales && Math.min(100, collected / totalSales * 100),
  })
  const councilProceeds = totalSales - troopProceeds
  const balanceDue = councilProceeds - collected
  return { totalSales, troopProceeds, councilProceeds, credits: credits + paidOnline, deposits, debt, collected, balanceDue }
}

/** How a girl stands with her troop, in cents. At a booth and online, the money never passes through her hands. */
export const accountOfGirl = (council: Council, girl: Girl, sales = salesOf(council, girl)) => ({
  owed: centsOf(council, sumOf([sales.initial, sales.transfer, sales.cookieShare])),
  paid: paidByGirl(council, girl) + cardsForDeliveries(council, girl),
})
