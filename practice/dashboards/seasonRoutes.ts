/*
 * Works out the season's figures for a dashboard: sales beside last year's, participation and
 * finances. A role is first turned into its troops by ownTroops, each troop's records are
 * gathered, and the figures are summed over them, so the same code serves one troop or a whole
 * council. A cupboard has no troops and gets its sale summary from its own holding instead.
 * Packages are added up by cookie first and only then counted and valued.
 */
import type { Context } from 'hono'
import type {
  OrganizationFinancials, OrganizationParticipation, SaleCategory, SaleSummary,
} from '@/components/dashboards/seasonService'
import { toDollars } from '@/services/tools/money'
import { sum } from '@/services/tools/sum'
import type { Council, Cupboard, Packages, Troop } from '../council/model'
import { troopsOf } from '../council/scope'
import { countOf, linesOf, sumOf, valueOf } from '../orders/packageCounts'
import { salesOf, countSellers } from '../orders/sales'
import { acting, mayNot, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { accountOfTroop, handedOut, shippedOf } from './accounts'
import { holdingOfCupboard } from './holdings'
import { lastSeasonOf } from './lastSeason'

/**
 * Gives one set of packages in three forms: how many, what they are worth and cookie by cookie.
 * The girl-by-girl sales of a troop use it too.
 */
export const talliesOf = (council: Council, packages: Packages) =>
  ({ total_quantity: countOf(packages), total_value: valueOf(council, packages), cookies: linesOf(packages) })

/**
 * Last year comes as totals only, without its cookies. Leaving it out compares with an empty set
 * of packages.
 */
const categoryOf = (council: Council, now: Packages, before: Packages = {}): SaleCategory =>
  ({ current_year: talliesOf(council, now), last_year_quantity: countOf(before), last_year_value: valueOf(council, before) })

/**
 * What came in and went out is taken from the holding, what is left from the stock. No last year
 * is passed for a cupboard.
 */
function cupboardSummary(council: Council, cupboard: Cupboard): SaleSummary {
  const { ordered, sold } = holdingOfCupboard(council, cupboard)
  return { ordered: categoryOf(council, ordered), sold: categoryOf(council, sold), onhand: talliesOf(council, cupboard.stock) }
}

/** Both seasons of each troop. */
const seasonsOf = (council: Council, troops: Troop[]) =>
  troops.map(troop => ({ troop, sellers: countSellers(council, troop), last: lastSeasonOf(council, troop) }))

/** A troop's dashboard has one card for all that is sold; the others have one for each way of selling. */
function troopsSummary(council: Council, troops: Troop[], isOwnTroop: boolean): SaleSummary {
  // Each troop's sales are looked up once here, and the cards below all draw on them.
  const seasons = seasonsOf(council, troops).map(season => ({ ...season, sales: salesOf(council, season.troop) }))
  // Takes one set of packages from each troop and adds them up by cookie.
  const all = (part: (season: typeof seasons[number]) => Packages) => sumOf(seasons.map(part))
  // This year's sales carry their own total; last year's is put together from what was sold,
  // shipped and shared.
  const [total, totalBefore] = [all(({ sales }) => sales.all), all(({ last }) => sumOf([last.sold, last.shipped, last.shared]))]
  // A troop's single card has to hold everything. The other roles see shipped and shared packages
  // on their own cards, so here they get only what was handed out.
  const [sold, soldBefore] = isOwnTroop
    ? [total, totalBefore]
    : [all(({ sales }) => handedOut(sales)), all(({ last }) => last.sold)]
  const stock = all(({ troop }) => troop.stock)
  // With no sellers the divisor becomes 1, which avoids dividing by zero. Otherwise 240 packages
  // and 12 sellers make an average of 20.
  const sellers = sum(seasons.map(season => season.sellers.selling)) || 1
  const sellersBefore = sum(seasons.map(({ last }) => last.selling)) || 1
  // The ordered figure is derived as sold plus still on hand: 100 sold and 20 in stock count as
  // 120 ordered. For last year it is what was sold, without any stock. All averages use the full
  // total, whatever the sold card holds.
  return {
    per_girl_average: {
      current_quantity: countOf(total) / sellers,
      current_value: valueOf(council, total) / sellers,
      last_year_quantity: countOf(totalBefore) / sellersBefore,
      last_year_value: valueOf(council, totalBefore) / sellersBefore,
    },
    ordered: categoryOf(council, sumOf([sold, stock]), soldBefore),
    sold: categoryOf(council, sold, soldBefore),
    cookie_share: categoryOf(council, all(({ sales }) => sales.cookieShare), all(({ last }) => last.shared)),
    direct_ship: categoryOf(council, all(({ sales }) => shippedOf(sales)), all(({ last }) => last.shipped)),
    total_sales: categoryOf(council, total, totalBefore),
    onhand: talliesOf(council, stock),
  }
}

/** The season's figures of a role: always the sum of its troops, but for a cupboard. */
export const routes: Subject = (app, council) => {
  const root = '/webapi/api/organizations'

  // A girl is refused. A cupboard gets an empty list, so participation and financials add up
  // nothing for it.
  function ownTroops(c: Context<Env>) {
    const role = acting(c)
    if (role.girl) mayNot()
    return role.cupboard ? [] : troopsOf(council, role)
  }

  app.get(`${root}/sale-summary`, (c) => {
    const { cupboard, troop } = acting(c)
    // The cupboard is dealt with first; a girl falls through to ownTroops and is refused there.
    return c.json(cupboard ? cupboardSummary(council, cupboard) : troopsSummary(council, ownTroops(c), !!troop))
  })

  app.get(`${root}/participation`, (c) => {
    const seasons = seasonsOf(council, ownTroops(c))
    // Adds up a number over the troops, whereas the troop figures below count the troops
    // themselves. Two troops with 5 and 0 selling girls give 1 selling troop and 5 selling girls.
    const count = (part: (season: typeof seasons[number]) => number) => sum(seasons.map(part))
    return c.json<OrganizationParticipation>({
      troop: {
        current_active: seasons.length,
        current_selling: seasons.filter(({ sellers }) => sellers.selling).length,
        last_year_active: seasons.filter(({ last }) => last.girls).length,
        last_year_selling: seasons.filter(({ last }) => last.selling).length,
      },
      girl: {
        current_active: count(({ troop }) => troop.girls.length),
        current_selling: count(({ sellers }) => sellers.selling),
        current_online: count(({ sellers }) => sellers.online),
        last_year_active: count(({ last }) => last.girls),
        last_year_selling: count(({ last }) => last.selling),
        last_year_online: count(({ last }) => last.online),
      },
    })
  })

  app.get(`${root}/financials`, (c) => {
    const accounts = ownTroops(c).map(troop => accountOfTroop(council, troop))
    // Adds in cents and converts the sum once, so fractions of dollars can't build up an error.
    const total = (name: keyof typeof accounts[number]) => toDollars(sum(accounts.map(account => account[name])))
    return c.json<OrganizationFinancials>({
      total_sales: total('totalSales'),
      troop_proceeds: total('troopProceeds'),
      council_proceeds: total('councilProceeds'),
      credits: total('credits'),
      deposits: total('deposits'),
      debt: total('debt'),
      amount_collected: total('collected'),
      balance_due: total('balanceDue'),
    })
  })
}
