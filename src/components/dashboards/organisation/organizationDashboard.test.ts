/*
 * Checks the organisation dashboard and the action items against a practice server, and the
 * inventory arithmetic directly. Screen tests sign in under a role, queue replies where exact
 * figures matter, and read the page's text or the recorded requests. The others call the figure
 * functions or fetch from the practice server without a screen. A queued reply serves the next
 * request for its path, so it has to be set before the press or the opening that causes the
 * request.
 */
import { expect, test } from 'vitest'
import { fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import type { Product } from '@/widgets/dashboard/breakdown'
import { statsOf } from '../sections/seasonTexts'
import { productLines, summaryOf, summaryOfRows, toOrganization } from './inventory/inventoryFigures'

const server = usePractice()
const inventory = '/webapi/api/organizations/inventory'
/**
 * Lists the queries of the inventory requests so far in order, which shows the steps through the
 * tree.
 */
const asked = () => server.requests.filter(({ path }) => path === inventory).map(({ query }) => query)
/**
 * failNext with status 200 delivers a reply of the test's choice instead of an error.
 */
const answerNext = (path: string, body: unknown) => server.practice.failNext(path, 200, body)

async function openAs(username: string) {
  await server.signInAs(username)
  await openScreen('/volunteer/dashboard')
}

test('a message of the office shows on the dashboards of its roles only', async () => {
  await openAs('delivery')
  await sees('Delivery Agent Dashboard')
  await sees('Welcome to the sale')
  await sees('Total Transfer')
  await seesNoMore(/Snow on the pass|Financial Summary|Donated/)
  // A delivery agent's id is that of the cupboard. The inventory request waits for role and
  // products, so it may go out after the texts have appeared.
  await eventually(() => expect(asked()).toEqual([{ organization_id: '501', organization_type: '' }]))
  expect(server.requests.find(({ path }) => path.endsWith('/messages'))!.query).toEqual({ type: 'MESSAGE', start_date: '' })
})

test('cards count whole cases, and their details leave out unknown products', async () => {
  // 66 packages make 5 whole cases, and last season's 11 make none. Product 2 has 30 packages, so
  // 2 cases, and 2 of 5 is 40.0%. Products 77 and 78 are unknown: they have no line in the details
  // but still count in the 5.
  const cookies = [{ id: 77, quantity: 24 }, { id: 78, quantity: 12 }, { id: 2, quantity: 30 }]
  answerNext('/webapi/api/organizations/sale-summary', {
    per_girl_average: { current_quantity: 12.5 },
    sold: { current_year: { total_quantity: 66, total_value: 0, cookies }, last_year_quantity: 11 },
  })
  await openAs('salesrep')
  await sees('This Season 12.50 N/A')
  await sees('This Season 5 $0.00 Last Season 0 N/A')
  await press('Details')
  await sees(/SOLD \(This Season\) 5 Less Campfire Caramels 2 \| 40.0% Important Dates/)
  // This role ends up with no organisation id, so 0 is sent.
  await eventually(() => expect(asked()[0]!.organization_id).toBe('0'))
})

test('each amount of the financial summary stands under its own name', async () => {
  // Eight different amounts, so that two swapped fields would show.
  answerNext('/webapi/api/organizations/financials', {
    total_sales: 1, troop_proceeds: 2, council_proceeds: 3, credits: 4, deposits: 5, debt: 6, amount_collected: 7, balance_due: 8,
  })
  await openAs('council')
  const names = ['Total Sales', 'Troop Proceeds', 'Council Proceeds', 'Credits', 'Deposits', 'Debt', 'Amount Collected', 'Balance Due']
  for (const [i, name] of names.entries()) await sees(`${name} $${i + 1}.00`)
})

test('nobody reads "N/A"', () => {
  const counts = { girl: { current_active: 40, current_selling: 25, current_online: 0 }, troop: { current_selling: 3 } }
  // 25 of 40 girls is 62.5%. A count of 0 reads N/A just as a missing one does, and 3 selling
  // troops have no percentage while the number of registered troops is missing.
  expect(statsOf(counts, 'current')).toEqual({
    girlsRegistered: { value: 40, percentage: '100.0%' },
    girlsSelling: { value: 25, percentage: '62.5%' },
    onlineSales: { value: 'N/A', percentage: 'N/A' },
    troopRegistered: { value: 'N/A', percentage: '100.0%' },
    troopSelling: { value: 3, percentage: 'N/A' },
  })
})

const sold = (packages: number) => ({ cookies: [{ id: 1, sold: packages }] })
/**
 * The organisation has sold 36 packages and each row 18, whatever the number of rows. Row ids
 * start at 5 on every level, so a row and its parent can share an id.
 */
const level = (type: string, below: string, names: string[]) => ({
  organization_name: `The ${type}`,
  organization_type: type,
  organization_subordinates_type: below,
  ...sold(36),
  subordinates: names.map((name, i) => ({ id: 5 + i, name, type: below, subordinates_type: 'TROOP', ...sold(18) })),
})

test('the summary sums the rows once they are narrowed; a step and a refresh start unfiltered', async () => {
  answerNext(inventory, level('COUNCIL', 'DISTRICT', ['North', 'South']))
  await openAs('council')
  // 36 packages at $6 are $216 and 3 cases. Narrowed to districts, each row's 18 packages count as
  // 1 case, so the same $216 stands beside 2. The search then leaves North alone with $108 and 1.
  await sees('Sold $216 / 3')
  await press('District')
  await sees('Sold $216 / 2')
  await fill('Search the inventory', 'nor')
  await press('Search')
  await sees('Sold $108 / 1')

  answerNext(inventory, level('DISTRICT', 'SERVICEUNIT', ['Creek', 'Ridge']))
  await press('Troops of North')
  // Back to 3 cases and with Ridge in view: neither the choice of rows nor the search has survived
  // the step.
  await sees(/District The DISTRICT .* Sold \$216 \/ 3 .* Ridge/)

  // A service unit may have its district's id.
  answerNext(inventory, level('SERVICEUNIT', 'TROOP', ['40001']))
  await press('Troops of Creek')
  // Above troops the unit is the package, hence 36 instead of 3.
  await sees(/Service Unit The SERVICEUNIT Summary \(Packages\) .* Sold \$216 \/ 36/)

  // The step up fails, so the service unit must stay on view beside the error. The request itself
  // still named the district, whose id is 5.
  server.practice.failNext(inventory, 400, { errors: [{ message: 'Busy' }] })
  await press('Service Units', document.querySelector('main')!)
  await sees(/Service Unit The SERVICEUNIT.*Busy/)
  expect(asked().at(-1)).toEqual({ organization_id: '5', organization_type: 'DISTRICT' })

  await press('Refresh the figures')
  // The caption with both names shows that the council is on view again and that the choice is
  // back at ALL.
  await sees('Districts & Cupboards')
  await seesNoMore('The DISTRICT')
})

test('what is sold or donated is no longer on hand: in the summary, in a row and for a product', () => {
  // All quantities are multiples of 12 and there is a single row, so adding before or after the
  // conversion to cases gives the same result and both summaries can be held against one object.
  const holdings = { cookies: [{ id: 1, ordered: 120, sold: 36, donated: 24 }], cookie_share: [{ id: 1, sold: 12 }] }
  const reply = { ...level('COUNCIL', 'DISTRICT', []), ...holdings, subordinates: [{ id: 5, ...holdings }] }
  // The product's id is a string and the entries' ids are numbers, yet they must find each other.
  // At 5 a package, 120 ordered come to 60,000 cents.
  const council = toOrganization(1, reply, [{ id: '1', name: 'Mints', unitCost: 5 } as Product])
  // 120, 36 and 24 packages are 10, 3 and 2 cases, which leaves 10 - 3 - 2 = 5 on hand.
  const cases = { ordered: 10, sold: 3, donated: 2, onHand: 5 }
  const summary = {
    quantities: { ...cases, cookieShare: 1 },
    cents: { ordered: 60_000, sold: 18_000, donated: 12_000, onHand: 30_000, cookieShare: 6000 },
  }
  expect(summaryOf(council)).toEqual(summary)
  expect(summaryOfRows(council.rows)).toEqual(summary)
  // The total of 12 is given in cases already, so the share is 3 / 12 = 25.0%.
  expect(productLines(council.cookies, 'DISTRICT', 12, [])).toMatchObject([{ ...cases, share: '25.0%' }])
})

test('a troop\'s figures add up to its service unit\'s, and a transfer changes both', async () => {
  const { council } = server.practice
  const troop = council.troops.get(1001)!
  // Fetches as the signed-in user, so the sign-in decides whose figures come back.
  const read = async (name: string) => (await fetch(`/webapi/api/organizations/${name}`)).json()
  await server.signInAs('serviceunit')
  const before = await read('sale-summary')
  // Takes a product of which the troop has at least 7, enough for the transfer.
  const [id] = Object.entries(troop.stock).find(([, count]) => count >= 7)!
  // Packages passed on to a girl count as sold by the troop but not as ordered, so only the first
  // total rises by 7.
  council.orders.enter({ type: 'TRANSFER', from: troop, to: troop.girls[0], packages: { [id]: 7 } }, council.usersByName.get('troop')!)
  const after = await read('sale-summary')
  expect(after.sold.current_year.total_quantity).toBe(before.sold.current_year.total_quantity + 7)
  expect(after.ordered.current_year.total_quantity).toBe(before.ordered.current_year.total_quantity)

  const rows: { cookies: { sold: number }[] }[] = (await read('inventory')).subordinates
  // Adds up the sold packages of each product in each troop row; the sum must equal the service
  // unit's own total after the transfer.
  expect(rows.flatMap(row => row.cookies).reduce((sum, entry) => sum + entry.sold, 0)).toBe(after.sold.current_year.total_quantity)
})

test('action items: the columns follow the rows, and a failed change of type is taken back', async () => {
  await server.signInAs('council')
  await openScreen('/actions/NO_INITIAL_ORDER')
  await sees('Troop Email')
  // The row is found by the troop's number, 40002, while the practice data keeps the same troop
  // under 1002.
  expect((await rowWith('40002')).querySelector('a')!.href).toBe(`mailto:${server.practice.council.troops.get(1002)!.leader.email}`)
  await fill('Action Item', 'Cupboards with an unsubmitted restock order')
  await sees('Cupboard Email')
  const [cupboard] = [...server.practice.council.cupboards.values()].filter(({ name }) => name.includes('Grange'))
  expect((await rowWith('Grange')).querySelector('a')!.href).toBe(`mailto:${cupboard!.manager.email}`)
  // Capitals on purpose: the search has to find "Grange" all the same.
  await fill('Search', 'GRANGE')
  document.querySelector<HTMLElement>('button[aria-label=Search]')!.click()
  await seesNoMore('Fire Hall')
  await sees('Grange')

  server.practice.failNext('/webapi/api/actions/contacts')
  await fill('Action Item', 'Troops with a balance due')
  await sees('The contacts could not be loaded.')
  // The select returns to the last type whose contacts were loaded.
  await eventually(() => expect(document.querySelector('select')!.value).toBe('RESTOCK_OPEN'))
})

test('a step names the type as the server spelled it, down and up', async () => {
  answerNext(inventory, level('Council', 'District', ['North']))
  await openAs('council')
  await sees('North')
  answerNext(inventory, level('District', 'ServiceUnit', ['Glen']))
  await press('Troops of North')
  await sees('Glen')
  await press('Districts', document.querySelector('main')!)
  // The user's own organisation is asked for without a type. The step down repeats the row's
  // spelling, and the step up that of the council's own reply, although the code compares types in
  // capitals.
  await eventually(() => expect(asked().map(query => query.organization_type)).toEqual(['', 'District', 'Council']))
})
