/*
 * Tries the grid without any markup: a test creates one, hands it rows or a data source, calls
 * what a user's presses would call, and reads the lines, counts and selection that follow. Most of
 * these are computed from the rows, so they can be read right after a change; loads, deletions and
 * exports have to be awaited. Tests that replace the clock, the time zone or a global put it back
 * when they finish. The last ones check column widths, which need no grid.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { CONFIG } from '@/app/config'
import { messages } from '@/platform/messages'
import { unseenChanges } from '@/services/requests/act'
import { showDay } from '@/services/tools/days'
import { bvDataGrid, type GridChange } from './bvDataGrid'
import { DataGrid } from './DataGrid'
import { exportCells } from './exportFile'
import { textOf } from './values'
import { columnWidths, leastWidth, lineWidth, widenForLines } from './widths'

interface Troop { id: number, troop: string, contact?: { city: string }, owed?: number | string, since?: string }

/**
 * Row 3 lacks a city, an amount and a day, and row 4 has its amount as text and its day with a
 * time. Many expected orders and sums below rest on this, so a changed row changes them too.
 */
const troops: Troop[] = [
  { id: 1, troop: 'Troop 10', contact: { city: 'Lakeshore' }, owed: 10.1, since: '12/31/2024' },
  { id: 2, troop: 'Troop 9', contact: { city: 'old town' }, owed: 20.2, since: '01/02/2025' },
  { id: 3, troop: '<b>Troop</b> 11' },
  { id: 4, troop: 'Troop 1', contact: { city: 'Lakeshore' }, owed: '$1,000.00', since: '2/1/2023 5:00:00 PM' },
]
/**
 * The ID column is hidden, so a search passes over it until it is shown.
 */
const columns = [
  { key: 'troop', caption: 'Troop' },
  { key: 'contact.city', caption: 'City' },
  { key: 'owed', caption: 'Owed', type: 'money' as const, total: 'Sum: {0}' },
  { key: 'since', caption: 'Since', type: 'day' as const },
  { key: 'id', caption: 'ID', hidden: true },
]
/**
 * The rows are set directly, without a load. Options given here replace the defaults, also the
 * columns.
 */
const create = (options = {}) => {
  const grid = new DataGrid<Troop>({ ...bvDataGrid.dxGridOptions<Troop>(null, columns), rowKey: 'id', ...options })
  grid.rows = troops
  return grid
}
/**
 * Rows show as their ids and group headings as their texts, in the order of the lines on the
 * current page.
 */
const shown = (grid: DataGrid<Troop>) => grid.lines.map(line => line.row?.id ?? line.group?.text)

// Numbers within texts count as numbers: Troop 9 comes before Troop 10. Rows 1 and 4 share a city
// and keep their order both ways, and row 3 stays last even when descending, since an empty value
// is compared apart from the direction.
test.each([
  ['troop', false, [3, 4, 2, 1]],
  ['contact.city', false, [1, 4, 2, 3]],
  ['contact.city', true, [2, 1, 4, 3]],
  ['owed', true, [4, 2, 1, 3]],
  ['since', false, [4, 1, 2, 3]],
])('sorts by %s, descending: %s, and puts what is missing last', (key, descending, ids) => {
  const grid = create()
  grid.sortBy(key, descending)
  expect(shown(grid)).toEqual(ids)
})

// A date alone is read by JavaScript as midnight UTC, which in Denver is still January 31, 17:00.
// The last two are one moment, 02:30 UTC on February 2, and that is 19:30 on February 1 there.
test.each([
  '2023-02-01', '2023-02-01T00:00:00', '2/1/2023 5:00:00 PM', 'Feb 1, 2023', '2023-02-02T02:30:00Z', '2023-02-02T03:30:00+01:00',
])('in Denver, %s shows as the first of February, in a list and elsewhere', (since) => {
  vi.stubEnv('TZ', 'America/Denver')
  onTestFinished(() => { vi.unstubAllEnvs() })
  const inList = (since: unknown) => textOf({ key: 'since', type: 'day' }, { since })
  expect([inList(since), inList(new Date(2023, 1, 1)), showDay(since)]).toEqual(Array(3).fill('02/01/2023'))
  // The later day is listed first, so the expected row can lead only if the sort puts it there.
  const grid = new DataGrid({ dataSource: null, columns: [{ key: 'since', type: 'day', sorted: 'asc' }] })
  grid.rows = [{ since: '2023-02-02' }, { since }]
  expect(grid.filtered[0]).toEqual({ since })
})

test('written days show as they came and sort by time; a column may have an order of its own', () => {
  const since = { key: 'since', type: 'writtenDay' as const }
  const grid = create({ columns: [since, { key: 'troop', order: ({ id }: Troop) => -id }] })
  grid.sortBy('since')
  // Sorted as texts, 01/02/2025 would come first.
  expect(grid.filtered.map(row => textOf(since, row))).toEqual(['2/1/2023 5:00:00 PM', '12/31/2024', '01/02/2025', ''])
  grid.sortBy('troop')
  expect(shown(grid)).toEqual([4, 3, 2, 1])
})

test('search, filters and the screen\'s condition narrow the list together, and totals follow', () => {
  const grid = create()
  grid.search = ' LAKE '
  // The search ignores case and outer spaces. The sum takes the text $1,000.00 as a number: 10.10
  // + 1,000.00.
  expect([shown(grid), grid.count, grid.totals.owed]).toEqual([[1, 4], 2, 'Sum: $1,010.10'])
  grid.filters.set('troop', { text: '10' })
  expect(grid.filtered).toEqual([troops[0]])
  // The values offered for a column leave its own filter out of account but follow the search. So
  // Troop 1 is still offered although the filter for 10 hides it.
  expect(grid.filters.valuesOf(columns[0]!)).toMatchObject([{ text: 'Troop 1', count: 1 }, { text: 'Troop 10', count: 1 }])
  grid.filter = row => row.id > 1
  expect(grid.count).toBe(0)
  // Clearing ends the search and the column filters, but the screen's condition stays: row 1
  // remains hidden.
  grid.filters.clear()
  expect(shown(grid)).toEqual([2, 3, 4])
  // The 4 in row 1's year would match, but the condition holds that row back. Row 4 has its 4 only
  // in the hidden ID.
  grid.search = '4'
  expect(shown(grid)).toEqual([])
  grid.show('id')
  expect(shown(grid)).toEqual([4])
})

test('a column that is hidden leaves only the screen\'s own filter behind', () => {
  const grid = create({ columns: [columns[0]!, { ...columns[1]!, filtered: 'Lakeshore' }] })
  // `turnColumn` looks for the column object itself among those in view, so it is taken from the
  // grid.
  const [, city] = grid.allColumns
  grid.filters.set('troop', { text: '10' })
  grid.filters.set('contact.city', { values: ['old town'] })
  grid.show('troop', false)
  grid.turnColumn(city!)
  // The filter for 10 is gone with its column, and the city's is back from old town to the
  // screen's Lakeshore.
  expect(shown(grid)).toEqual([1, 4])
})

test('a page is left with a filter that ends, and not when a column without one is hidden', () => {
  const grid = create({ pageSize: 1, columns: [columns[0]!, { ...columns[1]!, filtered: 'Lakeshore' }] })
  // Troop 10 and Troop 1 both contain a 1 and are in Lakeshore, which makes two pages of one row.
  grid.filters.set('troop', { text: '1' })
  const pageAfter = (change: () => void) => {
    grid.pages.current = 1
    change()
    return grid.pages.current
  }
  // Hiding the city sets the filter it already has, so the page stays. Hiding the troop ends a
  // filter and leads to the first page; doing it again changes nothing.
  const pages = ['contact.city', 'troop', 'troop'].map(key => pageAfter(() => grid.show(key, false)))
  expect(pages).toEqual([1, 0, 1])
})

test('a selection spans pages, outlives a reload by the rows\' key, and holds no hidden row', () => {
  const grid = create({ selection: 'multiple', pageSize: 2 })
  grid.selection.set('1')
  grid.pages.current = 1
  expect(shown(grid)).toEqual([3, 4])
  grid.selection.set('4')
  grid.selection.set('2')
  // Row 2 is dropped from the selection as soon as the search hides it, and emptying the search
  // doesn't bring it back.
  grid.search = 'lake'
  grid.search = ''
  expect(grid.selected.map(row => row.id)).toEqual([1, 4])
  // The copies are new objects, so only their keys can tie them to the selection. The selected
  // rows follow the new list's order.
  grid.rows = structuredClone([troops[3]!, troops[2]!, troops[0]!])
  expect(grid.selected.map(row => row.id)).toEqual([4, 1])
  grid.search = 'lake'
  // Row 1 no longer matches the search that is still on, so the reload hides it and it doesn't
  // count as selected.
  grid.rows = [troops[3]!, { ...troops[0]!, contact: { city: 'Old Town' } }]
  expect(grid.selected.map(row => row.id)).toEqual([4])
})

test('rows without a key are new rows after a reload', () => {
  const grid = create({ rowKey: undefined, selection: 'multiple' })
  grid.selection.setAll(true)
  // Without `rowKey` a copy has nothing in common with the row that was selected.
  grid.rows = structuredClone(troops)
  expect(grid.selected).toEqual([])
})

test('deleted rows go at once, each by itself, and one that was refused comes back', async () => {
  let stored = troops
  const grid = create({ dataSource: async () => stored })
  const answers: (() => void)[] = []
  const answered = () => new Promise<void>(resolve => answers.push(resolve))
  const refuse = () => Promise.reject(new Error('refused'))
  const deletions = [
    grid.deleteRows([troops[1]!], answered),
    grid.deleteRows([troops[3]!], () => answered().then(refuse)),
  ]
  expect(shown(grid)).toEqual([1, 3])
  // Changed before the answers come, so that a load after them finds row 2 gone and row 4 still
  // there.
  stored = troops.filter(({ id }) => id !== 2)
  for (const answer of answers) answer()
  await Promise.allSettled(deletions)
  expect(shown(grid)).toEqual([1, 3, 4])
})

test('a list is read anew after a change whose answer came late or never, also while it is out of sight', async () => {
  let stored: Troop[] = []
  // No component owns this grid, so the scope holds what it watches and stops it after the test.
  const scope = effectScope()
  onTestFinished(() => scope.stop())
  const grid = scope.run(() => create({ dataSource: async () => stored }))!
  await grid.reload()
  stored = troops
  unseenChanges.value++
  await vi.waitFor(() => expect(grid.count).toBe(4))
})

test('groups fold, and rows in them still export, count and sort', () => {
  const grid = create()
  grid.groupBy('contact.city')
  // Grouping also sorts by the column, and the group without a city comes last.
  expect(shown(grid)).toEqual(['Lakeshore', 1, 4, 'old town', 2, '', 3])
  grid.turnGroup(grid.lines[0]!.id)
  expect(shown(grid)).toEqual(['Lakeshore', 'old town', 2, '', 3])
  // Folding takes rows 1 and 4 from the lines only; they still pass the filters.
  expect([grid.count, grid.filtered.length]).toEqual([4, 4])
})

test('a change inside the screen\'s own reactive rows shows, and no row is ever written to', async () => {
  // Tests run as modules, in strict mode, so writing to a frozen row would throw.
  const rows = reactive(troops.map(row => Object.freeze({ ...row })) as Troop[])
  const grid = create()
  grid.rows = rows
  rows.push({ id: 5, troop: 'Troop 5' })
  await nextTick()
  expect(grid.count).toBe(5)
  // The grid must hand out the screen's own reactive row, not the plain object behind it, or
  // changes made through it would go unnoticed.
  expect(grid.lines[4]!.row).toBe(rows[4])
})

// A second press counts as one after more than 10 and less than 300 ms. It also ends the pair: in
// the last case the press at 200 starts anew, and the one at 250 completes it.
test.each([
  [[0, 5], ['click', 'click']],
  [[0, 150], ['click', 'edit']],
  [[0, 400], ['click', 'click']],
  [[0, 150, 200, 250], ['click', 'edit', 'click', 'edit']],
])('presses at %s ms mean %s', (times, events) => {
  const happened: string[] = []
  const grid = create({
    onRowClick: () => happened.push('click'),
    actions: [{ icon: 'pen', label: 'Edit', run: () => happened.push('edit') }],
  })
  times.forEach(time => grid.press('1', troops[0]!, time))
  expect(happened).toEqual(events)
})

test('an export holds texts as texts and numbers as numbers', () => {
  // The text =1+1 stays a plain text and doesn't become a formula; only the number gets a format.
  const cells = exportCells(columns.slice(0, 3), [{ id: 1, troop: '=1+1', contact: { city: '<i>City</i>' }, owed: 2.5 }])
  expect(cells).toEqual([['=1+1', '<i>City</i>', { value: 2.5, format: '#,##0.00' }]])
})

test('a long export is waited for longer than a request, and says when it fails', async () => {
  const writer = { postMessage: vi.fn(), terminate: vi.fn(), onerror() {} }
  // An arrow function can't be called with `new`. The object that this one returns takes the place
  // of the new worker.
  vi.stubGlobal('Worker', function () { return writer })
  vi.useFakeTimers()
  onTestFinished(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
  })
  const grid = create()
  // Each row adds 3 ms to the usual time limit, so 20,000 rows add 60 seconds, and 31 seconds are
  // not yet too long.
  grid.rows = Array.from({ length: 20_000 }, (_, id) => ({ id, troop: 'Fox' }))
  const exported = grid.exportToExcel()
  await vi.waitFor(() => expect(writer.postMessage).toHaveBeenCalled(), 20_000)
  vi.advanceTimersByTime(31_000)
  expect(messages).toMatchObject({ waitingFor: '', visible: false })
  writer.onerror()
  // The failure ends as a message, and the promise doesn't reject.
  await exported
  expect(messages).toMatchObject({ waitingFor: undefined, text: 'An error has occurred. Please try again.' })
})

test('columns move, hide by their band, and go for good', () => {
  const grid = create({ columns: [columns[0]!, { caption: 'Money', hidden: true, columns: [columns[2]!, columns[3]!] }, columns[1]!] })
  const keys = () => grid.columns.map(column => column.key)
  grid.show('Money')
  // The target's place is taken before the column is lifted out. The city is fourth, so the troop
  // is put in fourth place and stands after it; a column moved to the left would stand before its
  // target.
  grid.move('troop', 'contact.city')
  expect(keys()).toEqual(['owed', 'since', 'contact.city', 'troop'])
  // The arranged order still names the removed columns, and keys without a column are passed over.
  grid.remove('Money')
  expect([keys(), grid.allColumns.length]).toEqual([['contact.city', 'troop'], 2])
})

test('only the newest of two loads counts', async () => {
  const answers: ((rows: Troop[]) => void)[] = []
  const onLoad = vi.fn()
  const grid = create({ dataSource: () => new Promise((resolve) => { answers.push(resolve) }), onLoad })
  const loads = [grid.reload(), grid.reload()]
  // The newer load answers first. The older answer must then neither replace its rows nor call
  // `onLoad` again.
  answers[1]!([troops[1]!])
  answers[0]!([troops[0]!])
  await Promise.all(loads)
  expect([shown(grid), onLoad.mock.calls.length, grid.loading]).toEqual([[2], 1, false])
})

test('what is done to many takes no row of a list that is about to go', async () => {
  let answer!: (rows?: Troop[]) => void
  // Each load replaces `answer`, so it belongs to the latest one.
  const grid = create({ dataSource: () => new Promise((resolve) => { answer = resolve }) })
  const load = grid.reload()
  expect([grid.takeAll(), messages.text]).toEqual([undefined, 'The list is still loading. Please try again when it is there.'])
  // An answer without rows counts as a failed load, which forbids taking all just as a running one
  // does.
  answer()
  await load
  expect([grid.takeAll(), messages.text]).toEqual([undefined, expect.stringContaining('could not be loaded')])
  const secondLoad = grid.reload()
  answer([troops[1]!])
  await secondLoad
  expect(grid.takeAll()).toEqual([troops[1]])
})

test('a check box waits for its own answer, and for no other\'s', () => {
  // The answer never comes, so each box stays waiting. Only the second press on the same box of
  // the same row is held back.
  const onRowUpdating = vi.fn<(change: GridChange<Troop>) => Promise<never>>(() => new Promise(() => {}))
  const grid = create({ onRowUpdating })
  const boxes = [[0, 'active'], [0, 'active'], [0, 'premium'], [1, 'active']] as const
  for (const [place, key] of boxes) void grid.change(String(place), troops[place]!, { key })
  expect(onRowUpdating.mock.calls.map(([{ row, key }]) => [row.id, key])).toEqual([[1, 'active'], [1, 'premium'], [2, 'active']])
})

test('a check box is free again when the list that would show its change never comes', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const grid = create({ dataSource: () => new Promise(() => {}) })
  // Without `onRowUpdating` the change goes straight on to the reload, which hangs until its time
  // limit.
  void grid.change('1', troops[0]!, { key: 'active' })
  await vi.advanceTimersByTimeAsync(CONFIG.long_timeout - 1)
  expect(grid.isWaiting('1', { key: 'active' })).toBe(true)
  await vi.advanceTimersByTimeAsync(1)
  expect([grid.isWaiting('1', { key: 'active' }), grid.failed]).toEqual([false, true])
})

test('bands stand over their columns, also after one has moved away', () => {
  const grid = create({ columns: [columns[0]!, { caption: 'Money', columns: [columns[2]!, columns[3]!] }] })
  const bands = () => grid.headings[0]!.map(({ caption, span }) => [caption, span])
  expect(bands()).toEqual([['', 1], ['Money', 2]])
  // Owed now stands before the troop and since after it, so the band is no longer in one piece and
  // its caption appears twice.
  grid.move('owed', 'troop')
  expect(bands()).toEqual([['Money', 1], ['', 1], ['Money', 1]])
})

test('a column is wide enough for its words, and those with room to spare give it', () => {
  const three = [{ key: 'role', width: 60 }, { key: 'mail', width: '10%' }, { key: 'note', width: '90%' }]
  const least = three.map(column => leastWidth(column, [{ role: 'Cupboard', mail: 'nadia.ferreira@mail.example', note: '' }]))
  // The words need 92 and 254 pixels, more than the 60 and 100 asked for. The note gives up part
  // of its 900 and gets what is left: 1000 - 92 - 254 = 654.
  expect(columnWidths(three, least, 1000)).toEqual([92, 254, 654])
})

// At 1000 pixels the bank's column grows from 150 to the 237 that its whole name needs. At 400 it
// stays at 150 and the name wraps.
test.each([[1000, [237, 763]], [400, [150, 250]]])('a name keeps its line where there is room: %i px', (room, widths) => {
  const two = [{ key: 'bank', width: 150 }, { key: 'note' }]
  const rows = [{ bank: 'Harrow Falls Credit Union', note: 'Closed on Wednesdays' }]
  const least = widenForLines(two.map(column => leastWidth(column, rows)), two.map(column => lineWidth(column, rows)), room)
  expect(columnWidths(two, least, room)).toEqual(widths)
})
