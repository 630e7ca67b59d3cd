/*
 * Checks the parts behind the orders screen, first alone and then with the practice server. The
 * tests before the `describe` block build lists, rows and menus by hand, with a search that finds
 * nothing. Those inside it sign in first, since filters and lists depend on the user's role, and
 * then work on `OrderFilters` directly or through the screen. There `searches` tells which
 * searches reached the server.
 */
import { describe, expect, test, vi } from 'vitest'
import { chooseInRow, fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import { getCookieMeasurementSize } from '@/filters/quantities'
import { sessionService, type MeInfo } from '@/services/session/sessionService'
import { chooseTransaction, everyKind, kindsQuery, turnKind, turnTransfer } from './filters/menuConfig'
import { OrderFilters } from './filters/OrderFilters'
import { OrderList } from './list/OrderList'
import { RowActions } from './list/RowActions'
import { getOrderEllipsis } from './list/rowMenu'
import { summaryOf, toRow, toRows } from './list/rows'
import { orderService, type OrderListRow } from './orderService'
import { totalsCard } from './totals/summaryCards'

/**
 * `OrderList` needs a search to be built; these tests put in the rows themselves or need none.
 */
const search = async () => []

// The texts are for cases, packages and both. Cases are cut towards zero, so -30 at 12 is -2 cases
// and -6 packages, not -3 and 6. Zero reads as a plain 0 in each unit, and without a case size the
// number stays as it is.
test.each([
  [30, 12, [2, 30, '2/6']],
  [24, 12, [2, 24, '2/0']],
  [5, 12, [0, 5, '0/5']],
  [-30, 12, [-2, -30, '-2/-6']],
  [0, 12, [0, 0, 0]],
  [30, undefined, [30, 30, 30]],
])('%i packages at %s a case read %j', (packages, perCase, texts) => {
  expect((['case', 'package', 'both'] as const).map(unit => getCookieMeasurementSize(unit, packages, perCase))).toEqual(texts)
})

test('orders sort by their packages in any unit, and are filtered and found by the words that show', () => {
  const list = new OrderList([], search)
  // The index serves as id and makes the totals $0, $36 and $72, so "$36.00" can match only order
  // 1.
  const orders = [-5, 14, -30].map((total_cases, order_id) => ({ order_id, total_cases, type: 'DIRECT_SHIP', total: 36 * order_id }))
  list.grid.rows = list.phoneGrid.rows = orders.map(order => toRow(order as OrderListRow, new Map()))
  list.measureBy('both')
  // Sorting goes by the number of packages, even while the unit is "both" and quantities read like
  // "-2/-6".
  list.grid.sortBy('totalQuantity')
  // The filter takes the words that show, with a space, although the order's type has an
  // underscore.
  list.grid.filters.set('type', { values: ['DIRECT SHIP'] })
  expect(list.grid.filtered.map(row => row.totalQuantity)).toEqual([-30, -5, 14])
  list.phoneGrid.search = '$36.00'
  expect(list.phoneGrid.filtered.map(row => row.id)).toEqual([1])
})

// The last three texts are the types, transfer types and transaction types of the query. Choosing
// nothing searches for ALL, all but one lists the rest by name, and a chosen transfer brings in
// the type TRANSFER by itself.
test.each([
  ['nothing', everyKind(), 'ALL', '', 'T C G'],
  ['ALL', everyKind(true), 'ALL', 'ALL', 'T C G'],
  [
    'all but one',
    turnKind(everyKind(true), 'restock'),
    'PLANNED INITIAL CS_DONATION DAMAGED DIRECT_SHIP COOKIE_SHARE TRANSFER',
    'ALL',
    'T C G',
  ],
  ['two transfers', turnTransfer(turnTransfer(everyKind(), 't2g'), 'c2c'), 'TRANSFER', 'C2C T2G', 'T C G'],
  ['all transfers', turnTransfer(everyKind(), 'all'), 'TRANSFER', 'ALL', 'T C G'],
  ['troops\' damage', chooseTransaction(turnKind(everyKind(), 'damaged'), 'troop'), 'DAMAGED', '', 'T'],
])('the search for %s', (_name, config, ...lists) => {
  // `Object.values` follows the order in which `kindsQuery` writes its keys, so reordering them
  // there breaks these rows.
  expect(Object.values(kindsQuery(config)).map(list => list.join(' '))).toEqual(lists)
})

/**
 * Lacks `unsubmittable`. Rows that use it show that a kind offers just the steps that it knows:
 * PLANNED has Approve but no Submit, INITIAL the other way round.
 */
const all = { saveable: true, deletable: true, submittable: true, approvable: true }
// Each row has the order, its label, the first screen that its menu opens and the first word of
// each entry. Where an order can be viewed, `saveable` makes that entry Edit instead of View. A
// shipped order has Reassign and Shuffle, but the one numbered TDS1 has an empty menu and so no
// screen.
test.each<[Partial<OrderListRow>, string, string | undefined, string]>([
  [{ type: 'INITIAL', cupboard: { id: 5 }, actions: all }, 'INITIAL', 'orders-initial-cupboard', 'Edit Delete Submit'],
  [{ type: 'INITIAL', actions: { submittable: true, unsubmittable: true } }, 'INITIAL', 'orders-initial-troop', 'View Unsubmit'],
  [{ type: 'RESTOCK', actions: { saveable: true } }, 'RESTOCK', 'orders-restock', 'Edit'],
  [{ type: 'DAMAGED', actions: { deletable: true, submittable: true } }, 'DAMAGED', 'orders-damaged', 'View Delete Submit'],
  [{ type: 'PLANNED', actions: { approvable: true } }, 'PLANNED', 'orders-planned', 'View Approve'],
  [{ type: 'PLANNED', order_type: 'T', actions: all }, 'PLANNED', 'orders-planned', 'Edit Delete Approve'],
  [{ type: 'TRANSFER', order_type: 'T', transfer_type: 'C2T' }, 'C2T', 'orders-transfer', 'View'],
  [{ type: 'TRANSFER', order_type: 'T', tovrin_divider_id: 3, virtual_booth: true }, 'T2G(VB)', 'orders-transfer', 'View Tovrin'],
  [{ type: 'CS_DONATION', actions: all }, 'CS_DONATION', 'orders-fulfilment', 'Edit Delete'],
  [{ type: 'COOKIE_SHARE', order_type: 'V', tovrin_divider_id: 3 }, 'COOKIE_SHARE(B)', 'orders-virtual', 'View Tovrin'],
  [{ type: 'DIRECT_SHIP', order_type: 'S' }, 'DIRECT_SHIP', 'orders-direct-ship', 'Reassign Shuffle'],
  [{ type: 'DIRECT_SHIP', order_type: 'S', order_number: 'TDS1' }, 'DIRECT_SHIP', undefined, ''],
])('a row of %j is labelled %s and opens %s', (order, label, screen, entries) => {
  const row = toRow({ order_id: 1, ...order }, new Map())
  const menu = getOrderEllipsis(row, true)
  expect([row.type, menu.find(entry => 'screen' in entry)?.screen[0], menu.map(entry => entry.label.split(' ')[0]).join(' ')])
    .toEqual([label, screen, entries])
})

test.each([
  [{ hasApproveOrderPermission: true }, 'Approve all'],
  [{ hasSubmitOrderPermission: true }, 'Submit All'],
  [{ hasUnSubmitOrderPermission: true }, 'Unsubmit all'],
])('%j is offered "%s" alone', (me, label) => {
  const { actionOptions } = new RowActions(me as MeInfo, new OrderList([], search), () => {})
  // Compares the whole list, so a permission must not bring in the action of another one.
  expect(actionOptions.map(({ value }) => value)).toEqual([label])
})

// Role and level count together: a Council user of level 2 gets nothing, and neither does a
// District user of level 1.
test.each([
  ['Council', 1, 2],
  ['Council', 2, 0],
  ['District', 1, 0],
])('%s of level %i has %i ways to change a shipped order', (role, role_level, ways) => {
  const actions = new RowActions({ role: { role, role_level } } as MeInfo, new OrderList([], search), () => {})
  expect(actions.menuOf(toRow({ order_id: 1, type: 'DIRECT_SHIP', order_type: 'S' }, new Map()))).toHaveLength(ways)
})

test('the bar\'s card has each product\'s whole cases and value', () => {
  // `total_cases` holds packages, so 30 becomes 2 whole cases. The product ids are strings and the
  // cookie's is a number, which must still match; TM has no line and reads zero.
  const totals = { type: 'PLANNED', total_cases: 30, total_value: 150, cookies: [{ id: 2, quantity: 30, value: 150 }] }
  expect(totalsCard(totals, [{ id: '1', shortName: 'TM' }, { id: '2', shortName: 'CC' }]))
    .toMatchObject({ totalCases: 2, totalValue: 150, cookies: [{ cases: 0, value: 0 }, { cases: 2, value: 150 }] })
})

test('a product named like a field harms no row; the last day counts whole, and the summary follows the filter', () => {
  // "ID" becomes the column key "id", the same as a field of the row. The ids expected below prove
  // that the field survives.
  const products = [{ id: '1', shortName: 'ID', packagesPerCase: 12, unitCost: 5 }]
  const list = new OrderList(products, search)
  // At 18:00 the second order is later than the start of its day, so comparing it with a bare
  // "2030-01-02" would lose it.
  const orders = ['01', '02', '03'].map((day, i) => ({ order_id: i, date: `2030-01-${day}T18:00:00`, cookies: [{ id: 1, quantity: 15 }] }))
  list.grid.rows = toRows(orders, products)
  list.to = '2030-01-02'
  list.applyDateFilter()
  expect(list.grid.filtered.map(row => row.id)).toEqual([0, 1])
  // Two orders of 15 are left, 30 packages or "2/6", once for the product and once for the total,
  // and 30 times $5 is "150.00". The third order would have made it 45.
  expect(summaryOf(list.grid.filtered, products, 'both').map(entry => entry.quantity)).toEqual(['2/6', '2/6', '150.00'])
})

describe('with the server', () => {
  const server = usePractice()
  const searches = () => server.sentTo('/orders/search')

  // The sign-in has to come first, because the role is that of whoever is signed in when
  // `getMeInfo` is asked.
  async function filtersOf(user: string) {
    await server.signInAs(user)
    return new OrderFilters((await sessionService.getMeInfo()).role, true)
  }

  test.each([
    // user, mimicked, districts, service units, troops; what is listed then of troops and girls
    ['council', false, [], [], [], 24, 288],
    ['serviceunit', false, [11], [101], [], 4, 48],
    ['troop', false, [11], [101], [1001], 1, 12],
    ['troop', true, [11], [], [], 1, 12],
  ])('the lists of %s (mimicked: %s) pick %j %j %j', async (user, isMimicked, district, service_unit, troop, troops, girls) => {
    // Set before the filters are built, so that they start out as those of a mimicked user.
    if (isMimicked) sessionStorage.setItem('impersonatingUserId', '1')
    const filters = await filtersOf(user)
    filters.openRefineMenu()
    const { lists } = filters.parties
    await eventually(() => expect([lists.troops.results.length, lists.girls.results.length]).toEqual([troops, girls]))
    expect(filters.query()!.organization).toEqual({ district, service_unit, troop, cupboard: [] })
  })

  test('a chosen service unit narrows the troops and the search, until all filters are cleared', async () => {
    await server.signInAs('council')
    await openScreen('/orders')
    await press('REFINE SEARCH')
    // This troop lies outside Cedar Ridge. It must show first, or its absence later would prove
    // nothing.
    await sees('Troop 40013')
    await press('Cedar Ridge')
    await sees('Troop 40002')
    await seesNoMore('Troop 40013')
    await press('Apply Search Parameters')
    await press('Clear all filters')
    await press('Apply Search Parameters')
    await eventually(() => expect(searches()).toMatchObject([
      { body: { organization: { service_unit: [101] } } },
      { body: { organization: { service_unit: [] } } },
    ]))

    // The same choice again, now carried over a reload, where clearing the prefilled list has to
    // bring the other troops back.
    await press('REFINE SEARCH')
    await press('Cedar Ridge')
    await press('Apply Search Parameters')
    await state.reload()
    await press('REFINE SEARCH')
    await press('Clear Prefilled List')
    await sees('Troop 40013')
  })

  test('a chosen troop outlasts the answers to its own list and to one above, but not the clearing of restored lists', async () => {
    const filters = await filtersOf('council')
    const { parties } = filters
    // Restores the troop without any search, so it is chosen before its list has an answer.
    parties.restore({ troops: [{ id: 1002, description: 'Troop 40002' }] })
    // One answer comes to the troops' own list and one to the service units above it; neither may
    // drop the chosen troop.
    await parties.lists.troops.performSearch('4000')
    await parties.lists.serviceUnits.performSearch()
    expect(filters.query()!.organization.troop).toEqual([1002])
    parties.onClearPrefilledLists()
    await eventually(() => expect(parties.lists.troops.results).toHaveLength(24))
    expect(filters.query()!.organization.troop).toEqual([])
  })

  test('where the server offers more, the lists of a mimicked user hold only the own parties', async () => {
    sessionStorage.setItem('impersonatingUserId', '1')
    // The server answers as to the council and so offers every troop, while the role below is that
    // of one troop. Only narrowing by the role's ids gets from 288 girls to 12.
    await server.signInAs('council')
    const role = { id: 1, role: 'Troop', description: '', district_id: 11, serviceunit_id: 101, troop_id: 1002 }
    const filters = new OrderFilters(role, true)
    filters.openRefineMenu()
    await eventually(() => expect(filters.parties.lists.girls.results).toHaveLength(12))
    expect(filters.query()!.organization).toEqual({ district: [11], service_unit: [101], troop: [1002], cupboard: [] })
  })

  test('the last search comes back for its role only, and none goes out for more than 1200 troops', async () => {
    const filters = await filtersOf('council')
    filters.onMenuOptionClick('damaged')
    // Exactly 1200 troops are still allowed. Their ids run from 0 to 1199, so the -1 pushed below
    // is a new one and makes 1201.
    filters.parties.restore({ troops: Array.from({ length: 1200 }, (_, id) => ({ id, description: '' })) })
    const query = filters.query()
    filters.parties.lists.troops.selected.push(-1)
    expect(filters.query()).toBeUndefined()
    // New filters for the same role start with the last query that was allowed; the refused one
    // has not replaced it. Another role id starts from ALL with no troops.
    expect(new OrderFilters(filters.role, true).query()).toEqual(query)
    expect(new OrderFilters({ ...filters.role!, id: -1 }, true).query()).toMatchObject({ types: ['ALL'], organization: { troop: [] } })
  })

  test.each([
    [[{ status: 'QUEUED' }], 'Queued for processing (Submit all orders)'],
    [[{ status: 'SUCCESS' }, { status: 'FAILED', order_number: '7', error_code: 'Too late' }], /could not be submitted.*Denial 7 Too late/],
  ])('a bulk submit that is answered %j says so and searches again', async (answer, words) => {
    await server.signInAs('serviceunit')
    await openScreen('/orders')
    await press('ALL')
    await fill('Action', 'Submit All')
    // Set after the first search and just before the action, so that the bulk submit gets this
    // answer.
    server.practice.failNext('/webapi/api/orders/status', 200, answer)
    await press('Apply action')
    await sees(words)
    // The first search came from pressing ALL, the second must follow the bulk submit, even when
    // that was partly refused.
    await eventually(() => expect(searches()).toHaveLength(2))
  })

  // Shows the given orders as the answer to a search for ALL. Ids count from 1 in the order given,
  // and an order without a type is PLANNED.
  async function listOf(orders: Partial<OrderListRow>[]) {
    await server.signInAs('council')
    await openScreen('/orders')
    await sees('Nothing to show you.')
    const rows = orders.map((order, i) => ({ order_id: i + 1, type: 'PLANNED', ...order }))
    // The screen has settled by now, so this answer goes to the search that pressing ALL starts.
    server.practice.failNext('/webapi/api/orders/search', 200, { orders: rows })
    await press('ALL')
    await sees(`${orders.length} Results`)
  }

  test.each([
    ['Submit All', 'SUBMIT', 1],
    ['Unsubmit all', 'UNSUBMIT', 2],
  ])('"%s" sends only the orders that allow it', async (label, status, id) => {
    // One order for each permission: the first can be submitted, the second unsubmitted, and the
    // third must stay out of both requests.
    await listOf([{ actions: { submittable: true } }, { actions: { unsubmittable: true } }, { actions: { approvable: true } }])
    await fill('Action', label)
    await press('Apply action')
    await eventually(() => expect(server.sentBy('PATCH')).toMatchObject([{ body: { ids: [id], status } }]))
  })

  test('who approves the order of a troop that owes is warned', async () => {
    await listOf([{ order_number: 'P-7', owing_warning: true, actions: { approvable: true } }])
    await chooseInRow('P-7', 'Approve Order')
    await sees('will increase the receiving Troop\'s financial responsibility')
    await press('No')
    // Declining the warning sends nothing, so the order stays planned.
    expect(server.sentBy('PATCH')).toEqual([])
  })

  test('a search doesn\'t wait for the products that are only shipped', async () => {
    await server.signInAs('troop')
    await openScreen('/orders')
    await sees('Nothing to show you.')
    // A promise that never settles: if the search waited for it, the result below would never
    // show.
    vi.spyOn(orderService, 'getDSOnlyProductDetails').mockReturnValueOnce(new Promise(() => {}))
    await press('Show Transactions PLANNED')
    await sees('1 Results')
  })

  test('a key figure shows its orders, and the bar their totals', async () => {
    await server.signInAs('troop')
    await openScreen('/orders')
    await press('Show Transactions PLANNED')
    await sees('1 Results')
    expect(searches()[0]!.body).toMatchObject({ types: ['PLANNED'], transfer_types: [], transaction_types: ['T', 'C', 'G'] })
    await press('More figures')
    // The troop's 84 packages make 7 cases of 12.
    await sees(/Export to Excel.*PLANNED 7 Cases Total Value \$504/)
  })
})
