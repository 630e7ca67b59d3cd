/*
 * Sums up a list of orders into the four rows of the season's figures. Orders that don't pass
 * `stands` are dropped first, so they count in no row. Amounts are added in cents and turned into
 * dollars once, at the end.
 */
import type { GirlOrderKpi } from '@/components/girlOrders/manageOrder/manageOrderService'
import { toDollars } from '@/services/tools/money'
import { countOf } from '../orders/packageCounts'
import { isShipped, stands } from './customerOrders'
import type { CustomerOrder } from './customerRecords'

const packagesOf = (orders: CustomerOrder[]) => orders.reduce((sum, order) => sum + countOf(order.packages), 0)
const dollarsOf = (orders: CustomerOrder[]) => toDollars(orders.reduce((sum, order) => sum + order.cents, 0))
const total = (type: string, orders: CustomerOrder[]) =>
  ({ type, total_packages: packagesOf(orders), total_value: dollarsOf(orders) })

export function seasonTotals(all: CustomerOrder[]): GirlOrderKpi[] {
  const orders = all.filter(stands)
  // Shipped and not shipped split the orders in two, so these rows add up to "ORDERS". An order
  // needs action until it is both paid and delivered: a delivered but unpaid one counts there and
  // in `total_unpaid`, but not among the undelivered packages.
  return [
    total('ORDERS', orders),
    total('DIRECTSHIP', orders.filter(isShipped)),
    total('GIRLDELIVERY', orders.filter(order => !isShipped(order))),
    {
      type: 'ACTION',
      total_orders_need_action: orders.filter(order => !order.paid || order.status !== 'DELIVERED').length,
      total_packages_not_delivered: packagesOf(orders.filter(order => order.status !== 'DELIVERED')),
      total_unpaid: dollarsOf(orders.filter(order => !order.paid)),
    },
  ]
}
