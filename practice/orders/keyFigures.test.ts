/*
 * Checks that the figures a role reads on different pages agree with each other. Each test that
 * goes through the server signs an account in first, because the answers depend on who asks, and
 * then compares the dashboard's totals with those of another address. The last test reads the
 * practice council directly and sends no request.
 */
import { expect, test } from 'vitest'
import type { OrganizationInventory } from '@/components/dashboards/organisation/organizationDashboardService'
import type { SaleSummary } from '@/components/dashboards/seasonService'
import type { OrderTotalsEntry } from '@/components/orders/order/orderService'
import { sum } from '@/services/tools/sum'
import { usePractice } from '../testing/usePractice'
import { handedOut } from '../dashboards/accounts'
import { countOf } from './packageCounts'
import { salesOf } from './sales'

const server = usePractice()
const read = async <Answer>(path: string) => await (await fetch(`/webapi/api/${path}`)).json() as Answer

async function keyFiguresOf(account: string) {
  await server.signInAs(account)
  const entries = await read<OrderTotalsEntry[]>('orders/dashboard')
  return Object.fromEntries(entries.map(({ type, total_cases }) => [type, total_cases ?? 0]))
}

// ORDERED and SOLD are added up from the orders, ONHAND from the stocks, so the equation fails as
// soon as a stock and the book drift apart. Both parts must be above zero, or 0 = 0 + 0 would
// pass.
test.each(['troop', 'serviceunit', 'cupboard', 'delivery', 'council'])('all that %s has ordered is sold or on hand', async (account) => {
  const { ORDERED, SOLD, ONHAND } = await keyFiguresOf(account)
  expect(Math.min(SOLD!, ONHAND!)).toBeGreaterThan(0)
  expect(ORDERED).toBe(SOLD! + ONHAND!)
})

test('a troop reads the same figures at Home as in Manage Orders', async () => {
  const { ORDERED, SOLD, ONHAND } = await keyFiguresOf('troop')
  expect(await read('troops/goals')).toMatchObject({ sold: SOLD })
  expect(await read<SaleSummary>('organizations/sale-summary')).toMatchObject({
    ordered: { current_year: { total_quantity: ORDERED } },
    sold: { current_year: { total_quantity: SOLD } },
    onhand: { total_quantity: ONHAND },
  })
})

test('the council\'s inventory counts once what went from a cupboard through a troop to a girl', async () => {
  const { ONHAND } = await keyFiguresOf('council')
  const sold = (await read<SaleSummary>('organizations/sale-summary')).sold?.current_year?.total_quantity
  const { cookies } = await read<OrganizationInventory>('organizations/inventory')
  // Adds one figure over all cookies; a cookie that lacks it counts as 0.
  const total = (figure: 'ordered' | 'sold' | 'donated') => sum(cookies!.map(cookie => cookie[figure] ?? 0))
  expect(total('sold')).toBe(sold)
  expect(total('ordered') - total('sold') - total('donated')).toBe(ONHAND)
})

test('a girl begins with what she was given', () => {
  const { council } = server.practice
  const girls = [...council.girls.values()]
  // Both lists run over `girls` in the same order, so each girl's stock is compared with her own
  // sales.
  expect(girls.map(({ stock }) => countOf(stock))).toEqual(girls.map(girl => countOf(handedOut(salesOf(council, girl)))))
})
