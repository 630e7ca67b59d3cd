/*
 * Mounts the grid component on a real grid and works it as a user would, by clicks, keys and
 * typing, while a stubbed fetch plays the server. What that server holds sits in one variable that
 * is refilled before each test; a test that replaces it sees the new rows only after the list
 * loads again. Dialogs, messages and the phone switch are module state shared by the tests, so
 * whoever turns the switch on turns it off again.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { fill, openPopover, press, sees } from '@practice/testing/screen'
import { state } from '@/app/state'
import { dialogs } from '@/platform/dialogs'
import { messages } from '@/platform/messages'
import { bvDataGrid } from './bvDataGrid'
import { narrow } from '@/elements/narrow'
import { DataGrid } from './DataGrid'
import VelDataGrid from './VelDataGrid.vue'

interface Bank { BankID: number, Active: boolean, BankName: string }

const address = 'http://localhost/ported/bank/list'
let stored: Bank[]
/**
 * Reads `stored` at the moment of the request, not when the mock is made. Its calls count the
 * loads.
 */
const answer = vi.fn(() => Response.json(stored))

beforeEach(() => {
  // The markup in the first name must come out as plain text wherever a test looks for it.
  stored = [{ BankID: 1, Active: true, BankName: '<img src=x> Bank' }, { BankID: 2, Active: false, BankName: 'Second' }]
  // The reset also drops call counts and one-time answers left over, so each test counts its loads
  // from 0.
  answer.mockReset().mockImplementation(() => Response.json(stored))
  vi.stubGlobal('fetch', vi.fn(async () => answer()))
})
afterEach(() => vi.unstubAllGlobals())

/**
 * Returns once the first load has settled. `boxes` reads the ticks from the page rather than from
 * the rows, so it shows what the user sees.
 */
async function show(toggle = vi.fn(async (): Promise<unknown> => ({ StatusCode: 0, Message: 'Bank updated.' }))) {
  const grid = new DataGrid<Bank>({
    ...bvDataGrid.dxGridOptions<Bank>(address, [
      { key: 'Active', caption: 'Active', editable: true },
      { key: 'BankName', caption: 'Bank' },
    ]),
    // Only turning a bank off opens a dialog; turning one on calls `toggle` straight away.
    onRowUpdating: change => bvDataGrid.toggleActiveState(change, toggle, 'Update Bank', `Deactivate ${change.row.BankName}?`),
  })
  // Only elements within the document can take the focus, which the keyboard test looks at.
  const page = mount(VelDataGrid<Bank>, { props: { grid }, attachTo: document.body })
  await flushPromises()
  const boxes = () => page.findAll<HTMLInputElement>('tbody input').map(box => box.element.checked)
  return { grid, page, toggle, boxes }
}

test.each([
  ['a page', () => new Response('<html>Sign in</html>', { headers: { 'content-type': 'text/html' } })],
  ['a record', () => Response.json({ Message: 'Busy' })],
  ['a lost session', () => new Response(null, { status: 401 })],
])('an address that answers %s is a failure that can be tried again', async (_name, bad) => {
  const go = vi.spyOn(state, 'go').mockResolvedValue()
  // Only the first load goes wrong, so the button in the alert gets the stored list.
  answer.mockImplementationOnce(bad)
  const { page } = await show()
  expect(page.get('[role=alert]').text()).toContain('The list could not be loaded.')
  // `bad()` makes a fresh answer just to read its status: 401 expects one move to the login, the
  // other two none.
  expect(go.mock.calls.map(([name]) => name)).toEqual(bad().status === 401 ? ['login'] : [])
  await page.get('[role=alert] button').trigger('click')
  await flushPromises()
  expect(page.text()).toContain('<img src=x> Bank')
  expect(page.find('[role=alert]').exists()).toBe(false)
  page.unmount()
  go.mockRestore()
})

test('a list that the server refuses is refused in its words', async () => {
  answer.mockImplementationOnce(() => Response.json({ errors: [{ message: 'Banks are closed.' }] }, { status: 400 }))
  const { page } = await show()
  expect(page.get('[role=alert]').text()).toContain('The list could not be loaded. Banks are closed.')
  page.unmount()
})

test('a refused change leaves the box as the list says, and loads the list anew', async () => {
  const { page, toggle, boxes } = await show()
  // The first bank is active, so this click asks to turn it off and waits for the dialog.
  void page.findAll('tbody input')[0]!.trigger('click')
  await flushPromises()
  expect(dialogs[0]!.props).toMatchObject({ title: 'Update Bank', text: 'Deactivate <img src=x> Bank?' })
  dialogs[0]!.close(false)
  await flushPromises()
  // Two loads: the one on mounting, and the one that follows the refusal although nothing was
  // sent.
  expect([boxes(), toggle.mock.calls.length, answer.mock.calls.length]).toEqual([[true, false], 0, 2])
  page.unmount()
})

test('a change is sent once and shows what the server then holds; its refusal shows as an error', async () => {
  const { page, toggle, boxes } = await show()
  toggle.mockImplementationOnce(async () => {
    // The server's rows change before the reply, so the load that follows finds both banks active.
    stored = stored.map(bank => ({ ...bank, Active: true }))
    return { StatusCode: 0, Message: 'Bank updated.' }
  })
  // Looks the box up anew at each click, as loading may have drawn the rows again.
  const second = () => page.findAll('tbody input')[1]!.trigger('click')
  void second()
  // This click comes before the first one's promises settle, and must not send a second request.
  void second()
  await flushPromises()
  expect([boxes(), toggle.mock.calls.length]).toEqual([[true, true], 1])
  expect(messages).toMatchObject({ text: 'Bank updated.', type: 'none' })

  // Both banks are off again at the server, so the next click turns one on and needs no dialog.
  stored = stored.map(bank => ({ ...bank, Active: false }))
  await bvDataGrid.reload()
  toggle.mockResolvedValueOnce({ StatusCode: -1, Messages: [{ Message: 'The bank is in use.' }] })
  void second()
  await flushPromises()
  expect([boxes(), messages.text, messages.type]).toEqual([[false, false], 'The bank is in use.', 'error'])
  page.unmount()
})

test('a filter that hides everything can be cleared, and rows are chosen from the keyboard', async () => {
  const { grid, page } = await show()
  await page.get('input[type=search]').setValue('nowhere')
  expect(page.text()).toContain('Nothing matches')
  await page.findAll('button').find(button => button.text() === 'Clear filters')!.trigger('click')
  const rows = page.findAll('tbody tr')
  await rows[0]!.trigger('keydown', { key: 'ArrowDown' })
  expect(document.activeElement).toBe(rows[1]!.element)
  await rows[1]!.trigger('keydown', { key: ' ' })
  expect(grid.selected).toEqual([stored[1]])
  expect(bvDataGrid.getSelectedRowData()).toEqual([stored[1]])
  page.unmount()
})

test('a heading sorts, and its menu keeps a value and groups the rows', async () => {
  const { grid, page } = await show()
  onTestFinished(() => page.unmount())
  const heading = page.findAll('.gridHeading')[1]!
  await press('Bank', heading.element)
  // Ascending order would leave the rows as they were loaded, since "<" sorts before "S"; only the
  // second press puts the other bank on top.
  await press('Bank', heading.element)
  expect(page.findAll('tbody tr')[0]!.text()).toContain('Second')

  openPopover(heading.get('[popover]').element)
  await press('Second', heading.element)
  expect(grid.filtered).toEqual([stored[1]])
  await press('Group by this column')
  await sees('Bank: Second (1)')
})

test('on a phone a sheet sorts the cards', async () => {
  narrow.value = true
  // The index serves as the id, and the names are in neither order to begin with.
  stored = ['Cedar', 'Alder', 'Dogwood', 'Birch'].map((BankName, BankID) => ({ BankID, BankName, Active: true }))
  const { page } = await show()
  onTestFinished(() => {
    page.unmount()
    narrow.value = false
  })
  await press('Filter')
  await fill('Sort by', 'Bank')
  // The button names the order in force, and pressing it turns it round: the cards end up from
  // Dogwood down to Alder.
  await press('Ascending')
  await press('Show 4 rows')
  await sees(/Dogwood.*Cedar.*Birch.*Alder/)
})

test('on a phone a short list has no toolbar, unless a search has been typed into it', async () => {
  narrow.value = true
  const { grid, page } = await show()
  expect(page.find('.gridToolbar').exists()).toBe(false)
  // Two rows are too few for a toolbar, four bring it up and with it the search box.
  grid.rows = [...stored, ...stored]
  await flushPromises()
  await page.get('input[type=search]').setValue('Second')
  await grid.reload()
  await flushPromises()
  // The list is back to two rows, yet the toolbar must stay when the box is emptied, or it would
  // vanish under the user's hands.
  await page.get('input[type=search]').setValue('')
  expect([grid.count, page.find('.gridToolbar').exists()]).toEqual([2, true])
  page.unmount()
  narrow.value = false
})

test('a screen draws its own rows, as table cells and, on a phone, as cards with the row\'s actions', async () => {
  const edit = vi.fn()
  const grid = new DataGrid<Bank>({
    columns: [{ key: 'BankName', caption: 'Bank' }, { key: 'BankID', caption: 'Number' }],
    dataSource: null,
    actions: [{ icon: 'pen', label: 'Edit', run: edit, shown: bank => bank.BankID === 2 }],
  })
  grid.rows = stored
  const page = mount(VelDataGrid<Bank>, {
    props: { grid },
    slots: { 'row': '<td>own row</td>', 'cell-BankID': 'No. {{ params.row.BankID }}' },
  })
  // The row slot replaces the cells of both columns; the empty text after it is the cell of the
  // actions, which show as icons.
  expect(page.findAll('tbody td').map(cell => cell.text())).toEqual(['own row', '', 'own row', ''])
  narrow.value = true
  await flushPromises()
  // Cards leave the row slot aside but use the cell's. The first ends with its number because
  // `shown` holds back the action for bank 1.
  expect(page.findAll('li').map(card => card.text())).toEqual([
    expect.stringMatching(/<img src=x> Bank.*Number.*No\. 1$/s), expect.stringMatching(/Second.*No\. 2.*Edit$/s),
  ])
  await page.findAll('li')[1]!.get('footer button').trigger('click')
  expect(edit).toHaveBeenCalledWith(stored[1])
  narrow.value = false
})
