/*
 * Exercises the council booth screen, its slots controller and the slot dialog's state against the
 * practice server. The tests sign in, often alter a stored booth before the screen reads it, act
 * through visible texts, and then compare what was sent with what is shown. `server` is shared by
 * the whole file, and `changes` and `booth` look into it at the moment they are called, so a call
 * after a save sees the result of that save.
 */
import { expect, test } from 'vitest'
import type { Document } from '@practice/council/documentRecords'
import { holdBack } from '@practice/testing/answers'
import { chooseInRow, fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { today } from '@/services/tools/days'
import type { BoothTime } from '../boothTypes'
import { SlotEditor } from '@/components/booths/parts/SlotEditor'
import { BoothSlotsController } from './BoothSlotsController'

const server = usePractice()
const changes = () => server.changes('/booths/')
/**
 * `place` is a position in the map's insertion order, not an id, so a booth added or removed
 * before it shifts what a test gets.
 */
const booth = (place: number) => [...server.practice.council.booths.values()][place]!

test('a booth is sent in the wire\'s shape, and once only, also after the overlay has given up', async () => {
  await server.signInAs('council')
  const { id, address: { street } } = booth(0)
  await openScreen(`/councilBooth/${id}`)
  await press('Location Contact')
  await press('Premium Location')
  await press('Reservation')
  await press('Service Unit')
  await sees('Willow Bend')
  await fill('Reserved For', 'Willow Bend')

  // The answer has to be held back before the first save, or that save could be over before the
  // second one is tried.
  const answerNow = holdBack()
  await press('Save')
  // The server has already taken the change here while the screen still waits, which is the moment
  // when a repeated save would do harm.
  await eventually(() => expect(booth(0).premium).toBe(true))
  // Submits the form itself a second time, without the button. A second request would add an entry
  // to `changes()` and fail the comparison below.
  document.querySelector('form')!.requestSubmit()
  answerNow()
  await sees('Save successful')

  // Comparing the whole list checks the count as well as the shape: exactly one body may have been
  // sent. The test enters no expiry date, and `toBody` sends today for an empty one.
  expect(changes().map(({ body }) => body)).toEqual([{
    store_name: 'Miller\'s Market',
    location_information: 'Main entrance',
    address: { street, suite: '', city: 'Silver Creek', state: 'MT', zip: '59011' },
    primary_contact: {
      role: 'Council',
      contact: { first_name: 'Denise', last_name: 'Okafor', email: 'booths@silvercreek.example', phone_number: '4065550100' },
      show_when_scheduling: true,
    },
    reservation_type: 'FCFS',
    location_type: 'PREMIUM',
    editable: true,
    notes: booth(0).notes,
    documents: [],
    reservation: { role: 'SERVICE_UNIT', id: 102, expiry_date: today() },
    location_contact: null,
  }])
})

test('a stored phone goes back as its field shows it, and troops still see the store\'s contact', async () => {
  await server.signInAs('council')
  // Set before the screen opens, because the form is filled from what the server holds at that
  // time.
  booth(0).primary_contact.contact.phone_number = '1.406.555.0142'
  await openScreen(`/councilBooth/${booth(0).id}`)
  await sees(booth(0).address.street!)
  await press('Save')
  await sees('Save successful')
  // Nothing is edited between opening and saving, so the new phone format comes from the form
  // alone: 1.406.555.0142 loses its leading 1 and its dots.
  expect(changes()[0]!.body).toMatchObject({
    primary_contact: { contact: { phone_number: '(406) 555-0142' } },
    location_contact: { role: 'Store manager', show_when_scheduling: true },
  })
})

test('a booth keeps for whom it is held, its type and its files; a district goes with its kind, and is back with it', async () => {
  await server.signInAs('council')
  server.practice.council.documents.set(9, { id: 9, name: 'Rules', ext: 'pdf' } as Document)
  const notes = { troop: '', restricted: 'Ask for Walt' }
  // `Object.assign` returns the stored booth itself, so this changes the practice's data in place
  // and reads `heldFor` from the same object.
  const { heldFor } = Object.assign(booth(4), { type: 'LOTTERY', notes, documents: [9] })
  await openScreen(`/councilBooth/${booth(4).id}`)
  await sees('North Fork')
  await press('Save')
  await sees('Save successful')
  const { role, id, expiry_date } = heldFor!
  expect(changes()[0]!.body).toMatchObject({
    reservation: { role, id, expiry_date }, reservation_type: 'LOTTERY', notes, documents: [9],
  })
  await press('Service Unit')
  await press('Save')
  await sees('Please choose for whom it is reserved.')
  // The save without a choice does reach the server, as the second change. Its reservation must
  // have no `id` at all, so that the district's id isn't sent under another role.
  expect((changes()[1]!.body as { reservation: object }).reservation).not.toHaveProperty('id')
  await press('District')
  await press('Save')
  // Going back to the first kind restores its id without a new choice. The wait is needed because
  // no new message is looked for after this save.
  await eventually(() => expect(changes()[2]!.body).toMatchObject({ reservation: { role, id } }))
})

test('a booth that can\'t be read can\'t be saved', async () => {
  await server.signInAs('council')
  // Arranged before the screen opens, so that the reading of the booth is the request that fails.
  server.practice.failNext(`/webapi/api/booths/${booth(0).id}`)
  await openScreen(`/councilBooth/${booth(0).id}`)
  await sees('An error has occurred')
  await seesNoMore('Save')
})

test('a troop sees the details and the times, and nothing that changes them', async () => {
  await server.signInAs('troop')
  booth(0).primary_contact.show_when_scheduling = false
  await openScreen(`/councilBooth/${booth(0).id}`)
  await sees(/Booth Details.*Location Contact/)
  await seesNoMore(/Council Contact|Special notes|Set Status|Save/)
  await press('Appointment Times')
  await sees('AVAILABLE')
  await seesNoMore(/Select All|Delete Selected/)
})

test('a slot\'s time is changed from its menu, and "Select All" marks the slots of every page', async () => {
  await server.signInAs('council')
  // The ids are noted before the deletion, since they are compared after the slots are gone. The
  // comparison needs all of them, in this order, and so covers slots beyond the visible page.
  const ids = booth(6).slots.map(({ id }) => id)
  await openScreen(`/councilBooth/${booth(6).id}`)
  await press('Appointment Times')
  await chooseInRow('AVAILABLE', 'Edit Time')
  await press('Save')
  await sees('Updated time slot')
  await press('Select All')
  await press('Delete Selected')
  await press('Delete Forever')
  await sees('This booth has no appointment times yet.')
  expect(changes()).toMatchObject([{ method: 'PUT' }, { method: 'DELETE', path: '/webapi/api/booths/timeslots', body: { ids } }])
})

test('a slot is changed in the wire\'s times, and the marks go with the reload', async () => {
  await server.signInAs('council')
  const slots = new BoothSlotsController(booth(6).id, false)
  await slots.grid.reload()
  const slot = slots.grid.rows[0]!
  slots.grid.filters.set('date', { values: [slot.date] })
  // Marks are set while the date filter is on, so the three marked rows are those of the first
  // slot's date.
  slots.grid.selection.setAll(true)
  expect(slots.grid.selected).toHaveLength(3)

  await slots.editTime(slot)
  // Only the end is changed. 01:30 PM must go out as 13:30, while the start goes back as the slot
  // had it, 10:00.
  slots.editor.end = { time: '01:30', period: 'PM' }
  await slots.saveTime()
  expect(changes()).toMatchObject([{ method: 'PUT', body: { date: slot.date, start_time: '10:00', end_time: '13:30' } }])
  expect(slots.grid.selected).toEqual([])
})

test('the dialog shows its slot at once, and a late answer for another slot changes nothing', async () => {
  const slotOn = (id: number, date: string) => ({ id, date, start_time: '09:15', end_time: '13:00', status: '' })
  const editor = new SlotEditor()
  let answer!: (time: BoothTime) => void
  // Left without `await` on purpose: its promise stays open until `answer` is called. The
  // promise's executor runs at once, so `answer` is set by then.
  const first = editor.edit(slotOn(1, '2026-02-01'), new Promise((done) => { answer = done }))
  expect(editor.time?.date).toBe('2026-02-01')
  // The second opening raises the editor's count to 2. The first call still holds 1, so its answer
  // of 9 February no longer matches and is dropped, while the second slot's newer date, 3
  // February, is taken.
  await editor.edit(slotOn(2, '2026-02-02'), Promise.resolve(slotOn(2, '2026-02-03')))
  answer(slotOn(1, '2026-02-09'))
  // Waiting for the first call makes sure that the late answer has been handled before the dialog
  // is checked.
  await first
  expect(editor.time).toEqual({ date: '2026-02-03', start_time: '09:15', end_time: '13:00' })
})
