/*
 * Gives a troop its girls' sales in three views: by cookie, by channel and in money. The serve
 * helper finds the troop, works out each girl's sales and adds her id and names; each view
 * supplies just its own fields. Package counts come from those sales, while channels and payments
 * come from the entry that girlSalesEntry makes.
 */
import type { GirlChannelSales, GirlCookieSold, GirlFinancialSummary } from '@/components/dashboards/troop/troopDashboardService'
import { sum } from '@/services/tools/sum'
import type { Girl } from '../council/model'
import { countOf, valueOf } from '../orders/packageCounts'
import { salesOf, type Sales } from '../orders/sales'
import type { Subject } from '../server/subject'
import { girlSalesEntry } from './girlProgressRoutes'
import { talliesOf } from './seasonRoutes'
import { ownTroop } from './troopGoalRoutes'

/** A troop's sales, girl by girl. */
export const routes: Subject = (app, council) => {
  // Registers one view. The fields of entryOf are spread last, so a field called girl_id,
  // first_name or last_name there would replace the girl's own.
  const serve = <Entry>(name: string, entryOf: (sales: Sales, girl: Girl) => Entry) =>
    app.get(`/webapi/api/troops/${name}`, c => c.json(ownTroop(c).girls.map(girl =>
      ({ girl_id: girl.id, first_name: girl.firstName, last_name: girl.lastName, ...entryOf(salesOf(council, girl), girl) }))))

  serve<GirlCookieSold>('sold', sales => ({ summary: talliesOf(council, sales.all) }))

  serve<GirlChannelSales>('sales-by-channel', (sales, girl) => {
    // The entry's sales part is renamed because sales already means the girl's packages here. Both
    // are needed: the packages for initial orders and transfers, the entry for booths, online
    // orders and deliveries. Other deliveries are the sum of the entry's cookies, so quantities of
    // 3 and 4 give 7.
    const { sales: account, booth, online_order, girl_delivery, cookies, sales_goal } = girlSalesEntry(council, girl)
    return {
      sales_goal,
      sales_quantity: countOf(sales.all),
      total_owed: account.total_owed,
      initial_order_quantity: countOf(sales.initial),
      transfer_quantity: countOf(sales.transfer),
      booth_quantity: booth.quantity,
      cookie_share_quantity: booth.cookie_share,
      online_ecard_quantity: online_order.ecard_quantity,
      online_keyed_quantity: online_order.biscova_keyed,
      online_social_link_quantity: online_order.social_link,
      delivery_ecard_quantity: girl_delivery.ecard_quantity,
      delivery_keyed_quantity: girl_delivery.biscova_keyed,
      delivery_social_quantity: girl_delivery.biscova_social,
      delivery_other_quantity: sum(cookies.map(({ quantity }) => quantity)),
    }
  })

  serve<GirlFinancialSummary>('financial-summary', (sales, girl) => {
    // Only what is owed and paid is taken from the entry; the values are worked out from the
    // girl's packages.
    const { total_owed, amount_paid } = girlSalesEntry(council, girl).sales
    return {
      initial_order_quantity: countOf(sales.initial),
      initial_order_value: valueOf(council, sales.initial),
      transfer_quantity: countOf(sales.transfer),
      transfer_value: valueOf(council, sales.transfer),
      cookie_share_value: valueOf(council, sales.cookieShare),
      total_owed,
      amount_paid,
    }
  })
}
