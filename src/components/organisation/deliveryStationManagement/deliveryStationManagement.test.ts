/*
 * Tests the edit form and the weekly schedule of delivery stations through the screen, against a
 * practice server. Most steps work on one station, which is read from the server's data afterwards
 * to see what was really saved. Other checks look at the requests sent, or at the inputs that a
 * form would send.
 */
import { expect, test } from 'vitest'
import { pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'

/**
 * The clock is set to the first of January 2027, ahead of the dates the tests enter.
 */
const server = usePractice({ now: new Date(2027, 0, 1) })
/**
 * Looked up anew at each call, so a check after saving sees the current data.
 */
const station = () => server.practice.council.stations.get(801)!
const box = (id: string) => document.querySelector<HTMLInputElement>(`#${id}Editor`)!

async function open(icon: string) {
  await server.signInAs('council')
  await openScreen('/deliverystations')
  await pressInRow('North Fork Fairground', icon)
}

async function openSchedule() {
  await open('Schedule')
  await sees('First Appointment')
  // Without a browser, a select doesn't begin with the option that its markup marks.
  for (const option of document.querySelectorAll<HTMLOptionElement>('option[selected]')) option.closest('select')!.value = option.value
}

test('the dates bound each other within the delivery window, and keep back no save', async () => {
  await open('Edit')
  await fill('Open Date', '2027-02-05')
  await fill('Receiving Date', '2027-01-27')
  // The opening day is the earliest closing day and the latest receiving day, and the receiving
  // day is the earliest opening day. The latest closing day comes from the delivery window.
  expect([box('CloseDate').min, box('CloseDate').max, box('OpenDate').min, box('ReceivingDate').max])
    .toEqual(['2027-02-05', '2027-02-15', '2027-01-27', '2027-02-05'])
  // This lies past the latest day of 2027-02-15, yet it is saved below: the bounds only guide.
  await fill('Close Date', '2027-03-01')
  await fill('Schedulable', 'No')
  await seesNoMore('Maximum Lanes')
  await press('Save')
  await sees('North Fork Fairground has been saved.')
  // The lanes were hidden by then, but their number is kept.
  expect(station()).toMatchObject({ schedulable: false, openingDay: '2027-02-05', closingDay: '2027-03-01', maximumLanes: 4 })
})

test('a number over its limit keeps the form back, also once it is hidden', async () => {
  await open('Edit')
  await fill('Maximum Cases', '1000')
  await fill('Schedulable', 'No')
  await press('Save')
  // The field can't be seen any more, so the message has to name it.
  await sees('Maximum Cases is hidden now, but needs correcting. Value must be at most 999.')
  expect(server.changes()).toEqual([])
})

test('a cupboard is asked before it changes a shared station, and adds only one', async () => {
  // A second cupboard at the station is what makes it shared.
  server.practice.council.stations.get(801)!.cupboards.add(502)
  await server.signInAs('cupboard')
  await openScreen('/deliverystations')
  await pressInRow('North Fork Fairground', 'Edit')
  await press('Save')
  await sees('This delivery station is currently shared')
  await press('No')
  await press('Cancel')
  await press('Add New Delivery Station')
  await fill('Station Name', 'Fire Hall Yard')
  await press('Save')
  await seesNoMore('Add New Delivery Station')
  // After the declined change and the added station, just one POST has gone out.
  expect(server.sentBy('POST')).toHaveLength(1)
})

test('a schedule keeps its times in order, and stays open when the server refuses it', async () => {
  // Existing appointments would lock the times, so this test starts without any.
  station().hasAppointments = false
  await openSchedule()
  await fill('Monday First Appointment', '9:00 PM')
  await fill('Monday First Appointment', '4:00 PM')
  await press('Save')
  // Both times stand at 4:00 PM by now, and equal times are refused as well.
  await sees('Invalid schedule. First Appointment Time \'4:00 PM\' must be earlier than Last Appointment Time \'4:00 PM\'')
  await fill('Monday Last Appointment', '6:00 PM')
  await fill('Monday Lanes', '9')
  await sees('Maximum lanes is 4')
  await press('Save')
  await sees('An open day has from 1 to 4 lanes.')
  await fill('Monday Lanes', '3')
  await press('Save')
  await sees('The schedule of North Fork Fairground has been saved.')
  // Index 1 is Monday; 4:00 PM and 6:00 PM are minutes 960 and 1080.
  expect(station().week[1]).toMatchObject({ first: 960, last: 1080, lanes: 3 })
})

test('with appointments, lanes can only be raised, and nothing else is sent', async () => {
  station().hasAppointments = true
  await openSchedule()
  await sees('appointments exist; however, the number of lanes can be increased up to 4.')
  await press('OK')
  // Monday has 2 lanes already, so 1 is not accepted and the 2 is what would be sent. Tuesday may
  // go up to the limit of 4.
  await fill('Monday Lanes', '1')
  await fill('Tuesday Lanes', '4')
  // A form leaves disabled fields out when it is sent, so only enabled ones with a name are
  // gathered.
  const sendable = [...document.querySelectorAll<HTMLInputElement>('dialog [name]:not([disabled])')]
    .map(({ name, value }) => `${name} ${value}`)
  expect(sendable.slice(0, 3)).toEqual(['SundayLanes 2', 'MondayLanes 2', 'TuesdayLanes 4'])
  // Seven inputs are one number of lanes for each day, with no times among them.
  expect(sendable).toHaveLength(7)
  await press('Save')
  await sees('has been saved.')
})
