/*
 * Checks the troop reservations from the inside out. The first tests feed small reservations to
 * the functions that make rows, totals, filters and actions; one then gives the controller a
 * delayed service, and the rest work the screen against a practice server. The screen tests rely
 * on the reservations that server holds, such as those of Big Sky Hardware and Parish Hall, and
 * find them by name.
 */
import { expect, test } from 'vitest'
import { addressOpenedBy } from '@practice/testing/outputs'
import { chooseInRow, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import type { ReservationType, TroopReservation } from '../boothTypes'
import { ReservationController } from './ReservationController'
import { admittedBy, firstFilters, toRows, toSummary } from './reservationRows'
import { reservationService } from './reservationService'

const server = usePractice()
/**
 * The only product known here. Its id is text while the cookies below carry numbers, and the two
 * still have to match.
 */
const products = [{ id: '1', name: 'Trail Mints', shortName: 'TM', unitCost: 5.1 }]

/**
 * Holds just the fields these tests need, hence the cast. Unless told otherwise, it is approved
 * and has sold nothing.
 */
const reservation = (reservation_type: ReservationType, status = 'approved', date = '2026-02-07', quantity = 0) => ({
  id: 1,
  booth: { reservation_type, status, address: { street: 'Main Street' }, location_type: 'PREMIUM' },
  timeslot: { date, start_time: '09:00', end_time: '13:00' },
  cookies: [{ id: 1, quantity }],
}) as TroopReservation
/**
 * Rows are made by toRows() itself, so the tests of filters and actions work on the same shape as
 * the grid.
 */
const rowOf = (...facts: Parameters<typeof reservation>) => toRows([reservation(...facts)], products)[0]!

test('online booths come first, the others by their full date, and only known products have a value', () => {
  const sold = { ...reservation('FCFS', 'win', '2025-12-31'), cookies: [{ id: 1, quantity: 3 }, { id: 99, quantity: 2 }] }
  const placeless = { id: 2 } as TroopReservation
  // Four go in and three come out, because the one without a booth is left out. December 31 comes
  // before February 7, as it belongs to the year before. The value is 3 × 5.1 = 15.3; the two
  // cookies of the unknown id 99 raise only the quantity, to 5.
  expect(toRows([reservation('LOTTERY'), placeless, sold, reservation('VIRTUAL_DELIVERY')], products)).toMatchObject([
    { address: 'Online Booth Sales for delivery', date: ' - ', premium: false },
    { date: 'Wednesday, Dec 31', time: '09:00 AM - 01:00 PM', status: 'WIN', quantity: 5, value: 15.3 },
    { type: 'LOTTERY' },
  ])
})

test('the tracked Cookie Share is listed and not counted', () => {
  // Three cookies at 5.10 make 1530 cents; the 12 tracked ones appear as a line of their own but
  // in neither total.
  expect(toSummary({ cookies: [{ id: 1, quantity: 3 }], is_show_track_cshare: true, tracked_cookie_share: 12 }, products))
    .toMatchObject({ cookies: [{ quantity: 3 }, { name: 'Tracked CS', quantity: 12 }], totalQuantity: 3, totalCents: 1530 })
})

test.each([
  [firstFilters('TROOPSECURED'), ['TROOP_SECURED', 'VIRTUAL_PICK_UP']],
  [{ ...firstFilters(), showPendingDenied: false }, ['FCFS', 'VIRTUAL_PICK_UP']],
  [{ ...firstFilters(), showLeftToDistribute: false }, []],
])('the flags %#', (filters, types) => {
  // The lottery is lost and the secured booth pending, so switching off `showPendingDenied` drops
  // just these two. The filter for secured booths keeps the pending one.
  const rows = [rowOf('FCFS'), rowOf('LOTTERY', 'lost'), rowOf('TROOP_SECURED', 'pending'), rowOf('VIRTUAL_PICK_UP')]
  expect(rows.filter(admittedBy(filters)).map(({ type }) => type)).toEqual(types)
})

test.each([
  [rowOf('LOTTERY', 'requested'), false, ['Booth Details', 'Remove Reservation']],
  [rowOf('FCFS', 'requested'), false, ['Booth Details', 'Tovrin Booth Divider', 'Remove Reservation']],
  [rowOf('VIRTUAL_PICK_UP'), false, ['Booth Details']],
  [rowOf('VIRTUAL_PICK_UP'), true, ['Booth Details', 'Remove']],
  [rowOf('VIRTUAL_DELIVERY', 'approved', '2026-02-07', 2), true, ['Tovrin Booth Divider']],
])('the actions %#', (row, isNarrow, labels) => {
  // A request by lottery has no divider yet, while a first-come one does. The delivery has no
  // place to show, so its divider is all that remains.
  expect(new ReservationController().actionsOf(row, isNarrow).map(({ label }) => label)).toEqual(labels)
})

test('a late answer never lists one troop\'s reservations under another', async () => {
  await server.signInAs('council')
  let answerNow = () => {}
  const late = new Promise<void>((done) => { answerNow = done })
  // finally() waits for the promise its callback returns, so the answer for troop 1001 is held
  // until answerNow(). For another troop the callback returns false, which delays nothing.
  const getTroopReservations = (id: number) => reservationService.getTroopReservations(id).finally(() => id === 1001 && late)
  const vm = new ReservationController({ ...reservationService, getTroopReservations, getTovrinBoothDivider: async () => ({}) })
  // Not awaited, so that the second troop is chosen and fully read while the first is still
  // waiting.
  const first = vm.onApplyTroop(1001)
  await vm.onApplyTroop(1002)
  answerNow()
  await first
  expect(vm.grid.rows.map(({ store }) => store)).toEqual(['Silver Creek Ice Rink', 'Silver Creek Ice Rink'])
})

test('"View All" narrows the list, and either kind of division is asked about before the other replaces it', async () => {
  await server.signInAs('troop')
  const divided = { is_tovrin_booth_divider: true, is_globally_distributed: true }
  // With status 200 this is no failure but a prepared answer, which says that both kinds of
  // division exist. It must be set before the screen opens and reads it.
  server.practice.failNext('/webapi/api/troops/reservations/tovrin-booth-divider/', 200, divided)
  await openScreen('/booths/schedule')
  await press('View All: Troop Secured')
  await sees('Parish Hall')
  await seesNoMore('Miller')
  // Miller's reservation is hidden by the narrowed list and has to be shown again before its row
  // can be used.
  await press('Show Results: First Come')
  await chooseInRow('Miller', 'Tovrin Booth Divider')
  await sees('Are you sure you want to distribute sales?')
  // Refusing stays on the list, where the button for the total is still at hand.
  await press('Cancel')
  await press('Distribute Total Booth Sales')
  await sees('Are you sure you want to distribute total sales?')
})

test('the export is the troop\'s own divided sales', async () => {
  await server.signInAs('troop')
  await openScreen('/booths/reservations')
  const address = await addressOpenedBy('TRBD detail export')
  expect(address.pathname).toMatch(/\/export\/1001$/)
  // The address is fetched too, to see that it leads to a file in which accents and apostrophes
  // arrive intact.
  expect(await (await fetch(address)).text()).toContain('Zoë O\'Leary')
})

test('a reservation leaves the list only when the server has removed it', async () => {
  const { reservations } = server.practice.council
  const { id } = [...reservations.values()].find(({ slot }) => slot.booth.store_name === 'Big Sky Hardware')!
  await server.signInAs('troop')
  await openScreen('/booths/reservations')
  // Only the next request for this reservation fails, so the same steps below fail once and then
  // succeed.
  server.practice.failNext(`/webapi/api/troops/reservations/${id}`)
  for (const result of ['An error has occurred', 'Booth Deleted Successfully.']) {
    // Finding the row on the second pass also shows that the refused deletion left it in the list.
    await chooseInRow('Big Sky Hardware', 'Remove Reservation')
    await press('Delete Forever')
    await sees(result)
  }
  await seesNoMore('Big Sky Hardware')
  await sees('Miller')
  expect(reservations.has(id)).toBe(false)
  // This booth is the troop's own, so its details open on the screen for secured booths.
  await chooseInRow('Parish Hall', 'Booth Details')
  await sees('Troop Secured Booth')
})
