/*
 * Puts many lists through the same four checks: adding, editing, switching off and on, and
 * deleting. Tables supply the cases, and each test works through the screen and then compares the
 * practice server's own records with what is expected. Both the sign-in and the lookup of records
 * go through the lists table, so a list needs its entry there before it can appear in a case.
 * Expected values depend on the ids and names that the practice council starts with.
 */
import { expect, test, vi } from 'vitest'
import type { Council } from '@practice/council/model'
import { pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, rowWith, sees } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

// The editor needs a real browser; without it the text area serves.
vi.mock('@/widgets/richText/richTextBox')

const server = usePractice()

/** Who keeps each list, and where the council stores its records. */
const lists = {
  councils: ['admin', 'councils'],
  products: ['admin', 'catalogue'],
  recognitionitemsadmin: ['admin', 'recognitionItems'],
  banks: ['council', 'banks'],
  bulkmail: ['council', 'bulkEmails'],
  cupboards: ['council', 'cupboards'],
  deliveryagents: ['council', 'deliveryAgents'],
  deliverystations: ['council', 'stations'],
  districts: ['council', 'districts'],
  financials: ['council', 'transactions'],
  messages: ['council', 'officeMessages'],
  proceedplans: ['council', 'proceedPlans'],
  recognitionitems: ['council', 'recognitionItems'],
  recognitionorders: ['troop', 'recognitionOrders'],
  recognitionplans: ['council', 'recognitionPlans'],
  serviceunits: ['council', 'units'],
  tasks: ['council', 'officeTasks'],
  troops: ['council', 'troops'],
} as const satisfies Record<string, [account: string, records: keyof Council]>
type List = keyof typeof lists

/**
 * Gives the server's own map and not a copy, so a later look sees what the screen has changed, and
 * a test can plant a record in it.
 */
const recordsOf = (list: List): Map<number, object> => server.practice.council[lists[list][1]]

/**
 * The key of the list is also its address, and the table tells which account may open it.
 */
async function open(list: List) {
  await server.signInAs(lists[list][0])
  await openScreen(`/${list}`)
}

async function save(entries: Record<string, string>) {
  // Until the form is there, a label would find its column's filter.
  await rowWith('Save', 'dialog[open]')
  for (const [label, text] of Object.entries(entries)) await fill(label, text)
  await press('Save')
}

// The typed and the stored form can differ: the phone number "(406) 555-0123" is kept as
// "4065550123".
test.each([
  ['councils', 'Add New Council', { 'Council Name': 'Pine Lake', 'Abbreviation': 'PLC', 'Phone': '(406) 555-0123' },
    { name: 'Pine Lake', abbreviation: 'PLC', inactive: false, hasCardKeys: false, contact: { phone: '4065550123' } }],
  ['deliveryagents', 'Add New Delivery Agent', { 'Agent Name': 'Swift Vans', 'Ship To': '70414', 'Zip': '59011' },
    { name: 'Swift Vans', shipTo: '70414', address: { zip: '59011' } }],
] as const)('%s: a new one is stored and listed', async (list, button, entries, stored) => {
  // Counted before anything is added. A map keeps the order of insertion, so what follows the
  // first known records is new, and matching against a list of one also proves that nothing was
  // stored twice.
  const known = recordsOf(list).size
  await open(list)
  await press(button)
  await save(entries)
  await rowWith(stored.name)
  expect([...recordsOf(list).values()].slice(known)).toMatchObject([stored])
})

// The practice server adds a position to every address.
const withAddress = (known: object) => expect.objectContaining({ address: expect.objectContaining(known) })
// Only a real browser passes over the line break with which a text area begins.
const inTextArea = (text: string) => expect.stringContaining(text)

// The last column holds what may differ afterwards. Mostly that is the typed value in its stored
// form, such as 335.75 as 33_575 cents. The matchers for addresses and text areas allow for
// differences that come from the test's surroundings and not from the edit.
test.each<[List, id: number, row: string, label: string, typed: string, change: object]>([
  ['councils', 2, 'MBC', 'Abbreviation', 'MBAY', { abbreviation: 'MBAY', contact: withAddress({ street: '4 Heron Way' }) }],
  ['deliveryagents', 42, 'Lindell', 'Street', '9 Mill Road', { address: expect.objectContaining({ street: '9 Mill Road' }) }],
  ['districts', 12, 'South Prairie', 'District Name', 'High Prairie', { name: 'High Prairie', contact: withAddress({}) }],
  ['serviceunits', 104, 'Prairie Rose', 'Service Unit Name', 'Elm Bend', { name: 'Elm Bend', contact: withAddress({}) }],
  ['banks', 34, 'Harrow Falls', 'Bank', 'Harrow Savings', { name: 'Harrow Savings', notes: inTextArea('"cookie drawer"') }],
  ['financials', 9003, 'Slip 412', 'Amount', '335.75', { cents: 33_575 }],
  ['messages', 203, 'End of season', 'Subject', 'Picnic', { title: 'Picnic', body: inTextArea('<p>Save the date.</p>') }],
  ['recognitionitems', 509, 'Weekend at Camp', 'Price', '62.25', { price: 62.25 }],
  ['recognitionitemsadmin', 504, 'Star Seller', 'Item Name', 'Top Seller Shirt', { item_name: 'Top Seller Shirt' }],
])('%s: %i changes in what was typed, and in nothing else', async (list, id, row, label, typed, change) => {
  // Copied before the edit, because the map may hold the same object, altered, afterwards.
  const before = { ...recordsOf(list).get(id) }
  await open(list)
  await pressInRow(row, 'Edit')
  await save({ [label]: typed })
  await rowWith(typed)
  // Compares the whole record, so a field that the form drops or resets fails the test even though
  // nobody typed in it.
  expect(recordsOf(list).get(id)).toEqual({ ...before, ...change })
})

// whenOff is the stored value that means switched off, since the lists differ in sense: a council
// off has inactive true, a product off has is_active false.
test.each<[List, id: number, row: string, field: string, whenOff: boolean]>([
  ['councils', 1, 'SCC', 'inactive', true],
  ['districts', 12, 'South Prairie', 'inactive', true],
  ['serviceunits', 102, 'Willow Bend', 'inactive', true],
  ['troops', 1002, '40002', 'inactive', true],
  ['cupboards', 503, 'North Fork Library', 'inactive', true],
  ['deliverystations', 801, 'North Fork Fairground', 'inactive', true],
  ['products', 11, 'Gift Tin', 'is_active', false],
  ['tasks', 303, 'Make the first deposit', 'active', false],
  ['recognitionplans', 76, 'Troop Goal', 'active', false],
])('%s: %i is switched off after a question, and on without one', async (list, id, row, field, whenOff) => {
  // Reads the box in the row together with the stored field, so that a screen which runs ahead of
  // the server, or lags behind it, is noticed. The row is looked up anew at each call, as the list
  // may have been redrawn.
  const shownAndStored = async () => [
    (await rowWith(row)).querySelector<HTMLInputElement>('[aria-label=Active]')!.checked,
    Reflect.get(recordsOf(list).get(id)!, field),
  ]
  await open(list)
  await pressInRow(row, 'Active')
  await sees(/Are you sure you want to deactivate/)
  await press('Yes')
  await eventually(async () => expect(await shownAndStored()).toEqual([false, whenOff]))
  // No "Yes" follows this press: switching on has to reach the server without a question.
  await pressInRow(row, 'Active')
  await eventually(async () => expect(await shownAndStored()).toEqual([true, !whenOff]))
})

/** With `unused` the row is a copy of the list's first record, without what keeps that from being deleted. */
test.each<[List, id: number, row: string, unused?: object]>([
  ['districts', 99, 'Spare', { name: 'Spare', units: [] }],
  ['serviceunits', 99, 'Spare', { name: 'Spare', troops: [] }],
  ['troops', 99, '39999', { number: '39999', girls: [] }],
  ['cupboards', 99, 'Spare', { name: 'Spare', stock: {} }],
  ['deliverystations', 99, 'Spare', { name: 'Spare', units: new Set(), hasAppointments: false }],
  ['deliveryagents', 42, 'Lindell Movers'],
  ['messages', 202, 'Snow on the pass'],
  ['tasks', 303, 'Make the first deposit'],
  ['bulkmail', 402, 'Last call for deposits'],
  ['proceedplans', 65, 'Early Payers'],
  ['recognitionplans', 77, 'All Hands'],
  ['recognitionitems', 533, 'Movie Night Ticket'],
  ['recognitionitemsadmin', 531, 'Picnic Blanket'],
  ['recognitionorders', 9001, '9001'],
])('%s: %i is deleted after a question, and no other', async (list, id, row, unused) => {
  const records = recordsOf(list)
  // Taken before the press, in the map's order, as the exact list of ids that must be left.
  const others = [...records.keys()].filter(other => other !== id)
  // The spare record is planted before the list is opened, so that the screen loads it. The id and
  // the emptied fields come after the copied ones and override them: a spare district has id 99
  // and no units, whatever the first district has.
  if (unused) records.set(id, { ...records.get(others[0]!), id, ...unused })
  await open(list)
  await pressInRow(row, 'Delete')
  await sees('Are you sure you want to delete')
  // The question alone must not delete; the request may go out just after the "Yes".
  expect(server.changes('delete')).toEqual([])
  await press('Yes')
  // Comparing all remaining ids shows both that the record is gone and that no other went with it.
  await eventually(() => expect([...records.keys()]).toEqual(others))
  await eventually(() => expect(document.querySelector('.velDataGrid')?.textContent).not.toContain(row))
})
