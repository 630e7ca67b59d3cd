/*
 * Drives the organisation screens against a practice server, from signing in to the messages, rows
 * and requests that follow. The tests press and fill what a user would, then compare either the
 * page or the server's own records and received requests. failNext plants the answer to a coming
 * request, with status 200 as well as with errors, and so has to stand before the step that sends
 * it. The waiting helpers come between an action and its check, because the screens load and save
 * asynchronously.
 */
import { expect, test } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { iconsOf, pressInRow } from '@practice/testing/lists'
import { chooseInMenu, fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { allAnswered, eventually, usePractice } from '@practice/testing/usePractice'
import { messages } from '@/platform/messages'
import { may } from '@practice/council/rights'
import { editPermission } from './councilPermissionManagement/editPermission'

const server = usePractice()
/**
 * Collects the buttons in the order of the page, so the tests also fix their order.
 */
const tools = () => [...document.querySelectorAll('.tools button, .selected > button')].map(button => button.textContent!.trim())
const archive = ['Manage Archive Links', 'Export Archive Links']

/**
 * For each screen, the address that answers with the user's rights and a row to look at.
 */
const screens = {
  districts: ['/ported/district/permission', 'North Fork'],
  serviceunits: ['/ported/serviceunit/permission', 'Cedar Ridge'],
  cupboards: ['/ported/cupboard/getactions', 'North Fork Library'],
  deliverystations: ['/ported/deliverystation/GetActions', 'North Fork Fairground'],
} as const

// The same number has a different effect on each screen: 1 gives districts a Delete icon, but not
// service units. A failed request still leaves icons: two for a district, and the full four for a
// delivery station.
test.each([
  ['districts', 1, ['Edit', 'Assign', 'Delete'], ['Add New District', ...archive], false],
  ['districts', 2, ['Edit', 'Assign'], archive, true],
  ['districts', 'failure', ['Edit', 'Assign'], archive, false],
  ['serviceunits', 1, ['Edit', 'Assign'], archive, false],
  ['serviceunits', 6, ['Edit', 'Assign', 'Delete'], ['Add New Service Unit'], true],
  ['cupboards', 1, ['Edit', 'Delete'], ['Add New Cupboard'], true],
  ['cupboards', 2, ['Edit', 'Assign'], ['Manage Selected Cupboards...'], true],
  ['deliverystations', '24', ['Schedule', 'Assign'], [], true],
  ['deliverystations', 'failure', ['Schedule', 'Assign', 'Edit', 'Delete'], ['Add New Delivery Station'], true],
] as const)('%s with the rights %s', async (screen, bits, icons, buttons, switches) => {
  const [rights, row] = screens[screen]
  await server.signInAs('council')
  // Planted before the screen opens, since the rights are asked for while it loads.
  server.practice.failNext(rights, bits === 'failure' ? 500 : 200, bits)
  await openScreen(`/${screen}`)
  await eventually(async () => expect([await iconsOf(row), tools()]).toEqual([icons, buttons]))
  // The switch stays visible without the right to use it, but is disabled.
  expect((await rowWith(row)).querySelector<HTMLInputElement>('[aria-label=Active]')!.disabled).toBe(!switches)
})

test('a bare text in answer to a deletion is a refusal', async () => {
  await server.signInAs('council')
  await openScreen('/districts')
  // The status is 200, so the text alone has to make this a failure.
  server.practice.failNext('/ported/district/delete', 200, 'Session expired.')
  await pressInRow('North Fork', 'Delete')
  await press('Yes')
  await sees('Session expired.')
  expect(messages.type).toBe('error')
})

test('a refused deletion is told and the row stays; a council goes only on the answer true', async () => {
  await server.signInAs('admin')
  await openScreen('/councils')
  expect(await iconsOf('Administrators')).toEqual(['Edit'])
  await pressInRow('SCC', 'Delete')
  await press('Yes')
  // This refusal comes from the practice server itself, without a planted answer.
  await sees('Silver Creek Council has users')
  expect(messages.type).toBe('error')

  // A success status with a text other than true must still count as a failure. The row has to
  // remain, because the next step presses Delete in it again; that second request gets the
  // server's real answer.
  server.practice.failNext('/ported/council/delete', 200, 'Deleted')
  await pressInRow('MBC', 'Delete')
  await press('Yes')
  await sees('An error has occurred')
  await pressInRow('MBC', 'Delete')
  await press('Yes')
  await seesNoMore('MBC')
})

test('switching a district off asks first, and archive links are kept for the selected one', async () => {
  await server.signInAs('council')
  await openScreen('/districts')
  await pressInRow('North Fork', 'Active')
  // The question has to appear before anything is switched; the message about the inactive
  // district follows the Yes.
  await sees('will be re-assigned to the council')
  await press('Yes')
  await sees('North Fork is inactive now.')

  ;(await rowWith('South Prairie')).querySelectorAll('td')[1]!.click()
  // The click on a plain cell above has selected South Prairie. The request must carry its id, 12,
  // and not that of the district switched just before.
  await press('Manage Archive Links')
  await fill('Name in', 'Old Prairie')
  await press('Save')
  await sees('The archive links of South Prairie have been saved.')
  // Takes the last POST, because switching the district off has sent one as well. Query values
  // arrive as text.
  expect(server.sentBy('POST').at(-1)).toMatchObject({ path: '/ported/ArchiveLinks/manage', query: { type: '2', id: '12' } })
})

test.each([
  ['districts', 'South Prairie'],
  ['serviceunits', 'Cedar Ridge'],
  ['troops', 'Troop 40001'],
])('the archive links of the %s are exported, each time anew', async (screen, name) => {
  const frame = () => document.querySelector('iframe')!
  await server.signInAs('council')
  await openScreen(`/${screen}`)
  await press('Export Archive Links')
  const first = frame()
  await press('Export Archive Links')
  // Compares the elements themselves: a second export needs a new frame, even if its address were
  // the same.
  expect(frame()).not.toBe(first)
  // Reads what the frame points to; the quotes and the comma show the name as a complete field of
  // the exported text.
  expect(await (await fetch(frame().src)).text()).toContain(`"${name}",`)
})

test.each([
  ['districts', 'Service Units', 'Lantern Hill', 'assigndistrict', 11, 105],
  ['serviceunits', 'Troops', 'Troop 40018', 'assignserviceunit', 101, 1018],
  ['cupboards', 'Service Units', 'Lantern Hill', 'assigncupboard', 503, 105],
  ['deliverystations', 'Service Units', 'Lantern Hill', 'assigndeliverystation', 801, 105],
] as const)('one of the %s is given one of the %s', async (screen, subject, name, form, id, givenId) => {
  await server.signInAs('council')
  await openScreen(`/${screen}`)
  await pressInRow(screens[screen][1], 'Assign')
  await fill('Assign', subject)
  // Looks inside the fieldset of available items, so that the same name elsewhere on the page
  // isn't pressed.
  await press(name, await rowWith('Available', 'fieldset'))
  await press('Assign')
  await sees(new RegExp(`Assigned \\(\\d+\\).*${name}`))
  // Exactly one change may be sent. Its ids are texts, so 801 goes out as "801", and a single
  // choice still travels as a list.
  expect(server.changes(`/ported/${form}/assignitems`).map(({ body }) => body))
    .toEqual([{ id: String(id), assignmentSubject: subject, subjectIds: [String(givenId)] }])
})

test('a service unit is given to several cupboards at once, and taken from them again', async () => {
  // Reads the server's records anew at each call, so it can be compared before and after a change.
  const served = () => [502, 503].map(id => server.practice.council.cupboards.get(id)!.units.has(105))
  await server.signInAs('council')
  await openScreen('/cupboards')
  const ticked = () => document.querySelectorAll('[aria-label="Select this row"]:checked').length
  const open = async () => {
    await chooseInMenu('Manage Selected Cupboards', 'Assign Service Units')
    await fill('Assign', 'Service Units')
  }
  const select = async () => {
    for (const name of ['North Fork Fire Hall', 'North Fork Library']) await pressInRow(name, 'Select this row')
  }
  // Selecting toggles, so it is done once here and repeated only after the ticks have gone.
  await select()
  // A look alone.
  await open()
  await press('Close')
  // Waits for open requests, so that a reload caused by closing would already have cleared the
  // ticks.
  await allAnswered()
  // Closing without a change keeps the selection; closing after an assignment clears it, as the
  // check for 0 further down shows.
  expect(ticked()).toBe(2)
  await open()
  await press('Lantern Hill')
  await press('Assign')
  await sees(/Assigned \(\d+\).*Lantern Hill/)
  expect(served()).toEqual([true, true])
  await press('Close')
  await eventually(() => expect(ticked()).toBe(0))
  await select()
  await open()
  await press('Lantern Hill')
  await press('Remove')
  // The order in the pattern is reversed: the name now stands before the heading of the assigned
  // ones, among the available.
  await sees(/Lantern Hill.*Assigned \(/)
  expect(served()).toEqual([false, false])
})

test('a service unit\'s bank is handed on to its troops', async () => {
  const { banks, units } = server.practice.council
  // Changes the server's bank in place: one service unit and no troops. Whatever troops it has at
  // the end must then come from the button.
  const bank = Object.assign(banks.get(34)!, { units: new Set([105]), troops: new Set() })
  await server.signInAs('council')
  await openScreen('/banks')
  await pressInRow('Harrow Falls', 'Assign')
  await fill('Assign', 'Service Units')
  await press('Lantern Hill')
  await press('Assign to Troops')
  await sees('4 troops were assigned')
  // Compares ids in order, so the bank must hold exactly the troops of that unit, without extra
  // ones.
  expect([...bank.troops]).toEqual(units.get(105)!.troops.map(({ id }) => id))
})

test('the icons in an agent\'s details act on the contact', async () => {
  await server.signInAs('council')
  await openScreen('/deliveryagents')
  await pressInRow('Big Sky Freight', 'Details')
  await pressInRow('Whitlock', 'Edit Contact')
  await fill('Position', 'Planner')
  await press('Save')
  // The row is found by the new position, which proves that the saved edit has reached the list.
  await pressInRow('Planner', 'Delete Contact')
  await sees('Are you sure you want to delete the Delivery Agent Contact: Rosa Whitlock?')
  await press('Yes')
  await seesNoMore('Planner')
  // One contact is left and both agents are still there: the icon has deleted the contact and not
  // its agent.
  expect([[...server.practice.council.agentContacts.keys()], server.practice.council.deliveryAgents.size]).toEqual([[412], 2])
})

test.each([
  ['district', '/district/info', true, 'North Fork has been saved.'],
  ['serviceunit', '/serviceunit/info', false, 'Cedar Ridge has been saved.'],
  ['cupboard', '/cupboard/info', true, 'North Fork Fire Hall has been saved.'],
])('%s keeps its own information', async (account, address, asks, saved) => {
  await server.signInAs(account)
  await openScreen(address)
  await fill('Phone', '4065550199')
  await press('Save')
  // District and cupboard ask before saving; the service unit saves at once.
  if (asks) await press('Yes')
  await sees(saved)
  // Compares the whole list, so a second request would fail the test too.
  expect(server.sentBy('POST').map(({ body }) => (body as URLSearchParams).get('Phone'))).toEqual(['4065550199'])
})

test('the council\'s information goes back with what the page doesn\'t know, and never without its record', async () => {
  await server.signInAs('council')
  // The first loading fails. The form must stay away then, since saving it would send a council
  // without its record.
  server.practice.failNext('/webapi/api/council')
  // Adds a field that the page doesn't know, and writes the work number with brackets and a dash.
  rewriteAnswers('/api/council', text => text.replace('{"id":1,', '{"id":1,"motto":"Fly",').replace('4065550170', '(406) 555-0170'))
  await openScreen('/council/info')
  await sees('This could not be loaded.')
  await seesNoMore('Update Information')
  await press('Try Again')
  // Nine digits, one too few: this has to be refused before anything is sent.
  await fill('Mobile', '406555010')
  await press('Update Information')
  await sees('Contact Mobile requires 10 digits.')
  await fill('Mobile', '4065550101')
  await press('Update Information')
  await sees('Council Information was updated successfully')
  // A single PUT may have gone out, after the correction. It returns the unknown field untouched
  // and the work number as digits alone.
  expect(server.sentBy('PUT'))
    .toMatchObject([{ body: { motto: 'Fly', contact: { phone: { work: '4065550170', mobile: '4065550101' } } } }])
})

test('a global permission acts on everybody in the role; a form elsewhere is not opened', async () => {
  await server.signInAs('council')
  await openScreen('/councilpermission')
  // Called directly with an address on another host, which must end in a message instead of a
  // form.
  await editPermission('https://elsewhere.example/ported/form')
  await sees('This form can\'t be opened.')
  await press('Service Unit')
  await press('Cookie Orders')
  document.querySelector<HTMLInputElement>('[name=has_permission_submit_order][value=Deny]')!.click()
  await press('Save')
  await sees('The permissions of the role Service Unit have been saved.')
  const { role } = server.practice.council.usersByName.get('serviceunit')!
  // The denied permission is off for the role, while its neighbour keeps its value.
  expect([may(role, 'has_permission_submit_order'), may(role, 'has_permission_approve_order')]).toEqual([false, true])
})
