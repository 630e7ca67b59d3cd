import { expect, test } from 'vitest'
import type { SaleSummary } from '@/components/dashboards/seasonService'
import type { OrderTotalsEntry } from '@/components/orders/order/orderService'
import { usePractice } from '../testing/usePractice'

const server = usePractice()
const read = async <Answer>(path: string) => await (await fetch(`/webapi/api/${path}`)).json() as Answer

async function keyFiguresOf(account: string) {
  await server.signInAs(account)
  const entries = await read<OrderTotalsEntry[]>('orders/dashboard')
  return Object.fromEntries(entries.map(({ type, total_cases }) => [type, total_cases ?? 0]))
}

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
