/*
 * Tests booth scheduling from the card figures and the slot choice up to whole screens that are
 * opened, filled and pressed. The tests that need a server sign in to the practice one first, and
 * some change its council data before the screen reads it. The screen tests wait for the map,
 * press a booth, then a day and a slot, and save. What reached the server is read back from its
 * log of requests.
 */
import dayjs from 'dayjs'
import { expect, onTestFinished, test, vi } from 'vitest'
import { loseAnswer } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { reserve } from '@practice/booths/boothBook'
import { state } from '@/app/state'
import { showDay } from '@/services/tools/days'
import type { BoothTimeSlot } from '../boothTypes'
import { isClosed, kpiCards, windowCards } from './boothCards'
import { BoothMapController } from './BoothMapController'
import { SlotChoice } from './SlotChoice'

const server = usePractice()
/**
 * Counts in the order in which the Map was filled, so 0 is the booth that was put in first.
 */
const booth = (place: number) => [...server.practice.council.booths.values()][place]!
const sent = (name: string) => server.sentTo(name).map(({ body }) => body)
/**
 * The state changes some time after a press, so this asks again until the name fits.
 */
const arrivesAt = (view: string) => eventually(() => expect(state.name).toBe(`scheduleBooth.${view}`))

/** Every address leads to the map first, and arriving there drops what was chosen. */
async function openMap(address: string) {
  await openScreen(address)
  await arrivesAt('map')
}

/**
 * A day is found by its full label, such as "Saturday, February 7, 2026".
 */
const pickDay = (day: string) => press(showDay(day, 'dddd, MMMM D, YYYY'))

test('a window shows the hour that was sent, also one that the device\'s clock skips', () => {
  // In Denver the clock jumps from 2:00 to 3:00 on March 8, 2026, so a stamp read as local time
  // could not show 02:00. The end carries a Z and must not be shifted to the local zone either.
  vi.stubEnv('TZ', 'America/Denver')
  // Registered before the first expectation, so the zone is put back even when one fails.
  onTestFinished(() => { vi.unstubAllEnvs() })
  const window = { start_timestamp: '2026-03-08T02:00:00', end_timestamp: '2026-03-09T02:00:00Z', premium_wins: 1, total_wins: 1 }
  expect(windowCards({ fcfs: [window] })[0]![0]!.figures)
    .toMatchObject({ 'Opens On:': 'Mar 08 @ 02:00 AM', 'Closes On:': 'Mar 09 @ 02:00 AM' })
})

test('a window is closed at its very start and end, and a maximum of 0 is none', () => {
  const window = { start_timestamp: '2026-02-01T09:00:00', end_timestamp: '2026-02-03T17:00:00', premium_wins: 0, total_wins: 4 }
  // The start itself, one second later, and the end itself: only the middle one lies within the
  // window.
  const moments = [window.start_timestamp, '2026-02-01T09:00:01', window.end_timestamp]
  expect(moments.map(moment => isClosed(window, dayjs(moment)))).toEqual([true, false, true])
  expect(windowCards({ fcfs: [window] }).map(([card]) => Object.values(card!.figures)))
    .toEqual([['Feb 01 @ 09:00 AM', 'Feb 03 @ 05:00 PM', 'N/A', 4]])
  expect(kpiCards({ council_reservations: { total: 1, premium: 2 } }))
    .toMatchObject([{ key: 'COUNCILRESERVATIONS', value: 1, items: { 'Non-premium': -1 } }])
})

test('the server is asked by day, time and distance; text and kind are the phone\'s', async () => {
  await server.signInAs('troop')
  const map = new BoothMapController(() => 1001)
  const { date } = booth(0).slots[0]!
  // Four digits are no whole zip code, so applying them must send nothing: the first request comes
  // from the date.
  Object.assign(map.draft, { date, zipcode: '5901' })
  await map.onApplyZip()
  await map.onApplyDate()
  // The full zip code is in the draft before the time is applied, yet the second request goes
  // without it. A draft value counts only once its own apply has run.
  Object.assign(map.draft, { zipcode: '59011', end: { time: '5', period: 'PM' } })
  await map.onApplyTime()
  await map.onApplyZip()
  expect(sent('/search')).toEqual([
    { troop_id: 1001, date },
    { troop_id: 1001, date, end_time: '17:00' },
    { troop_id: 1001, date, end_time: '17:00', proximity: { zipcode: '59011', range: '5' } },
  ])
  // The first chip is left out of the comparison. The 5 miles were not set here, so they are the
  // controller's own starting value.
  expect(map.chips.map(({ text }) => text).slice(1)).toEqual(['End Time: 5 PM', 'Within 5 miles of 59011', 'Lottery', 'FCFS'])

  // The capitals check that case does not matter: "R'S" has to find "Miller's Market".
  Object.assign(map.filters, { searchValue: 'R\'S', premium: false, lottery: false })
  map.filterLocations()
  expect(map.locations.filter(({ hide }) => !hide).map(({ name }) => name)).toEqual(['Miller\'s Market'])
})

test('each month keeps the slots of its own day, whichever answer comes last', async () => {
  // Keeps the resolver of each day's promise, so the test itself decides which answer comes first.
  const answers = new Map<string, (slots: BoothTimeSlot[]) => void>()
  const dates = ['2026-02-06', '2026-02-07', '2026-03-01']
  const choice = new SlotChoice({ editable: true, location_type: 'FCFS', dates }, day => new Promise(done => answers.set(day, done)))
  const [february, march] = choice.months
  const asked = dates.map((day, i) => choice.getAvailableTimes(day, i < 2 ? february! : march!))
  // Answers in reverse, with the id equal to the place in dates. February asked for the 6th and
  // then the 7th, so the late answer for the 6th must not replace slot 1.
  for (const id of [2, 1, 0]) answers.get(dates[id]!)!([{ id, date: '', start_time: '09:00', end_time: '13:00', status: '' }])
  await Promise.all(asked)
  expect(february!.times).toEqual([{ id: 1, label: '09:00 AM - 01:00 PM', day: '2026-02-07' }])

  // Chooses a slot in February and then one in March. First come, first served clears all months
  // before it adds, so only id 2 is left.
  for (const month of choice.months) choice.choose(month.times![0]!, month)
  expect(choice.chosen.map(({ id }) => id)).toEqual([2])
})

test('a troop wishes for lottery slots on several days, and a slot given up leaves no mark', async () => {
  await server.signInAs('troop')
  // Moves the end to tomorrow, so the lottery has not ended on whatever day the test runs.
  server.practice.council.boothWindows.lottery!.end_timestamp = dayjs().add(1, 'day').format('YYYY-MM-DDTHH:mm:ss')
  // Takes the slots at places 0, 3 and 4. The last two share a day, as both are pressed under the
  // date of the second.
  const [first, , , second, third] = booth(2).slots
  await openMap('/booths/schedule/lottery')
  await fill('Search booths', 'pharmacy')
  await seesNoMore('Miller')
  await press('Corner Pharmacy')
  await arrivesAt('lottery')
  // Saving with nothing chosen must show the message and stay on this view.
  await press('Save')
  await sees('Please select an appointment time.')
  expect(state.name).toBe('scheduleBooth.lottery')

  await pickDay(first!.date)
  await press('10:00 AM - 12:00 PM')
  // The second press gives the slot up again, so this day must carry no mark at the end.
  await press('10:00 AM - 12:00 PM')
  await pickDay(second!.date)
  // The same hours may be listed for another day as well, so the list is found by the day in its
  // text. While it is not there, unreachable throws and eventually tries again.
  const times = await eventually(() => {
    const found = [...document.querySelectorAll('.times')].find(({ textContent }) => textContent.includes(showDay(second!.date, 'MMMM DD')))
    return found ?? expect.unreachable()
  })
  await press('12:00 PM - 02:00 PM', times)
  await press('10:00 AM - 12:00 PM', times)
  expect(document.querySelectorAll('.day.marked')).toHaveLength(1)
  await press('Save')
  await sees('You have successfully requested this LOTTERY booth')
  await sees('Miller')
  // The ids go out in the order of the presses, noon before ten, and the slot that was given up is
  // not among them.
  expect(sent('/booths/reservation')).toEqual([{ troop_id: 1001, type: 'LOTTERY', timeslots: [third!.id, second!.id] }])
})

test('a closed window takes no booking', async () => {
  await server.signInAs('troop')
  server.practice.council.boothWindows.fcfs.shift()
  // One slot from each of two booths, because the answer must hold one outcome per slot and not
  // one for the whole request.
  const timeslots = [booth(0), booth(2)].map(({ slots }) => slots[0]!.id)
  const answer = await fetch('/webapi/api/booths/reservation', { method: 'POST', body: JSON.stringify({ troop_id: 1001, timeslots }) })
  expect(await answer.json()).toEqual(timeslots.map(() => ({ status: 'FAILED', error_code: 'Reservations are closed.' })))
})

test('a first-come slot goes to one troop only', async () => {
  await server.signInAs('troop')
  const { council } = server.practice
  const slot = booth(0).slots[0]!
  await openMap('/booths/schedule')
  await press('Miller')
  await arrivesAt('fcfs')
  await pickDay(slot.date)
  await press('10:00 AM - 12:00 PM')
  // Another troop takes the slot after it was chosen and before it is saved, so the screen still
  // offers what the server must refuse.
  reserve(council, council.troops.get(1002)!, slot, 'APPROVED')
  await press('Save')
  await sees('This time is no longer available.')
  expect([state.name, slot.reservations.length]).toEqual(['scheduleBooth.fcfs', 1])
})

test('a booking that got no answer counts in the troop\'s figures', async () => {
  await server.signInAs('troop')
  // Reads the second figure card afresh on each call, and gives undefined until it is drawn.
  const figure = () => document.querySelector('.velBoothKpi:nth-child(2) .velFigure')?.textContent
  await openMap('/booths/schedule')
  await press('Miller')
  await arrivesAt('fcfs')
  // The figure must be there before the booking, or there is nothing to compare with; fail throws,
  // so eventually keeps waiting.
  const before = await eventually(() => figure() ?? expect.fail())
  await pickDay(booth(0).slots[0]!.date)
  await press('10:00 AM - 12:00 PM')
  loseAnswer('/booths/reservation')
  await press('Save')
  await sees('may have been saved')
  // The answer was lost but the booking stands, so the figure must rise by one without another
  // press.
  await eventually(() => expect(Number(figure())).toBe(Number(before) + 1))
})

test('of many booths the list draws some, more as it is scrolled, and a search finds the last', async () => {
  await server.signInAs('troop')
  const many = Array.from({ length: 100 }, (_, id) => ({ id, store_name: `Store ${id}.`, reservation_type: 'FCFS' }))
  // With status 200 and a body, this call serves the list as the next search answer instead of an
  // error.
  server.practice.failNext('/webapi/api/booths/search', 200, many)
  await openMap('/booths/schedule')
  // Ids start at 0, so Store 29 is the thirtieth and the last that is drawn at first.
  await sees('Store 29.')
  await seesNoMore('Store 30.')
  document.querySelector('.velList')!.dispatchEvent(new Event('scroll'))
  await sees('Store 30.')
  // Store 99 has not been drawn yet, so the search must go through the whole list and not just the
  // rows on the page.
  await fill('Search booths', '99')
  await sees('Store 99.')
})
