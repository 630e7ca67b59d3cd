/*
 * Tests the booth request first through its plain functions, then through RequestedTimes, and last
 * on the whole screen as a troop, a service unit and the council. The screen tests sign in before
 * they open the booth, press what a user would, and compare the practice server's booth or its
 * list of changes. The tests of a saved request share one booth, which hall looks up.
 */
import { expect, test } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { messages } from '@/platform/messages'
import { contactOf } from '@/components/booths/parts/boothForm'
import { contactRoleOf, faultOf, toForm, toRequest } from './boothRequestForm'
import { RequestedTimes } from './RequestedTimes'

const server = usePractice()
/**
 * Searches anew at each call, so a test that calls it after a save sees the booth as the server
 * holds it then.
 */
const hall = () => [...server.practice.council.booths.values()].find(({ store_name }) => store_name.includes('Parish Hall'))!

/**
 * Has no fault by itself, so that each case below adds just the change it is about. The role is
 * given as its text, which toForm turns into the code.
 */
const whole = {
  store_name: 'Hall',
  address: { street: '1 Main Street', city: 'Silver Creek', state: 'MT', zip: '59011' },
  primary_contact: contactOf({ role: 'Troop Leader' }),
}

// The first case lacks a name and an address, and the name wins. In the last two, an empty
// description falls back to "Troop", which is no known code, while "Troop Cookie Manager of 7" is
// cut at " of " and loses its spaces, which gives the code TroopCookieManager.
test.each([
  [{ store_name: '', address: {} }, 'storeDetails'],
  [{ address: { ...whole.address, zip: '' } }, 'address'],
  [{ location_contact: contactOf({ role: 'Owner' }) }, 'locationContact'],
  [{ primary_contact: contactOf({ role: contactRoleOf({ role: 'Troop', description: '' }) }) }, 'role'],
  [{ primary_contact: contactOf({ role: contactRoleOf({ role: 'Troop', description: 'Troop Cookie Manager of 7' }) }) }, undefined],
])('a request with %o lacks %s', (change, fault) => {
  expect(faultOf(toForm({ ...whole, ...change }))).toBe(fault)
})

test('a virtual booth is never shared, and a role travels as its code', () => {
  expect(toRequest(toForm({ ...whole, is_virtual_booth: true, booth_sharing: true }), []))
    .toMatchObject({ booth_sharing: false, primary_contact: { role: 'TroopLeader' }, location_contact: null, timeslots: [] })
})

test('a new request holds its times itself', async () => {
  // Made without a booth id, so the times stay in this object and the list of server requests is
  // still empty at the end.
  const times = new RequestedTimes()
  const save = async (change: object) => {
    Object.assign(times.editor, change)
    await times.onSaveAppointment()
    return messages.text
  }
  times.editor.add()
  // The end is still missing here. The next call adds one at 1 PM, an hour before the start.
  expect(await save({ date: '2026-02-07', start: { time: '02:00', period: 'PM' } })).toMatch('All fields must be filled')
  expect(await save({ end: { time: '01:00', period: 'PM' } })).toMatch('Start date cannot be after')
  // An end equal to the start is accepted, and the row it makes is the one edited next.
  await save({ end: { time: '02:00', period: 'PM' } })
  await times.edit(times.grid.rows[0]!)
  await save({ start: { time: '12:00', period: 'AM' } })
  // 12:00 AM is stored as 00:00 and 02:00 PM as 14:00. The edit replaces the row, so there is
  // still just one.
  expect(times.grid.rows).toEqual([{ id: 1, date: '2026-02-07', start_time: '00:00', end_time: '14:00', status: 'PENDING' }])
  expect(server.requests).toEqual([])
})

test('a saved request changes in what was typed, and keeps all else; closed times can only be read', async () => {
  const booth = hall()
  booth.notes.troop = 'Ring twice'
  const { address: { street, city, zip }, primary_contact: { role, contact }, slots, notes } = booth
  // The slots and notes are copied because booth is the server's own object: a save that altered
  // them in place would otherwise alter the expected values too.
  const before = {
    address: { street, city, zip }, primary_contact: { role, contact }, slots: [...slots], notes: { ...notes }, shared: true,
  }
  await server.signInAs('troop')
  // Must come before the screen opens, since it changes the answers from which the screen learns
  // that a time can be edited.
  rewriteAnswers('/timeslots', text => text.replaceAll('"editable":true', '"editable":false'))
  await openScreen(`/booths/troop-secured/${booth.id}`)
  await fill('Location Information', 'By the steps')
  await press('Next')
  await sees('PENDING')
  await seesNoMore(/Edit|Delete/)
  await press('Save')
  await sees('Succesfully requested troop secured booth.')
  expect(booth).toMatchObject({ ...before, location_information: 'By the steps' })
  await press('Go to Troop Reservations')
  await sees('Share Booth Locations')
})

test('a saved request changes each time at the server; a troop can\'t edit an approved one', async () => {
  await server.signInAs('troop')
  // Taken before the deletion, while both slots are still there to give their ids.
  const [approved, pending] = hall().slots
  await openScreen(`/booths/troop-secured/${hall().id}`)
  await press('Next')
  await sees(/APPROVED Delete .*PENDING Edit Delete/)
  await press('Edit')
  await press('AM')
  await press('Save')
  await sees('4:00 AM - 6:00 PM')
  await press('Delete')
  await press('Delete Forever')
  await seesNoMore('APPROVED')
  expect(server.changes()).toMatchObject([
    { method: 'PUT', path: `/webapi/api/troops/booth-requests/timeslots/${pending!.id}`, body: { start_time: '04:00' } },
    { method: 'DELETE', path: `/webapi/api/troops/booth-requests/timeslots/${approved!.id}` },
  ])
})

test('a further time of a saved request goes to the server at once', async () => {
  await server.signInAs('troop')
  const { id, slots: [first] } = hall()
  // With the id of a saved booth, the same save as above goes to the server, so the booth's two
  // slots become three.
  const times = new RequestedTimes(id)
  times.editor.add()
  Object.assign(times.editor, {
    date: first!.date, start: { time: '07:00', period: 'PM' }, end: { time: '08:30', period: 'PM' },
  })
  await times.onSaveAppointment()
  expect(times.grid.rows).toContainEqual(expect.objectContaining({ start_time: '19:00', end_time: '20:30' }))
  expect(hall().slots).toHaveLength(3)
})

test('a service unit only reads the request of its troop', async () => {
  await server.signInAs('serviceunit')
  await openScreen(`/booths/troop-secured/${hall().id}`)
  await press('Appointment Times')
  await sees(/Booth Details.*PENDING/)
  await seesNoMore(/Save|Add Appointment Time|Edit/)
})

test('the council takes a shared booth over', async () => {
  await server.signInAs('council')
  const { id } = hall()
  await openScreen(`/booths/troop-secured/${id}`)
  // This press only opens the question, whose own button has the same label. The second press
  // confirms it.
  await press('Assign to Council')
  await sees('An email will be sent to Troop 40001 to notify')
  await press('Assign to Council')
  await sees('Succesfully assigned booth to council')
  expect(server.changes()).toMatchObject([{ method: 'PATCH', path: '/webapi/api/troops/booth-requests/', body: { id } }])
})
