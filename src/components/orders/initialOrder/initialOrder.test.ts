/*
 * Tests the initial order at three levels: the sums and the round trip of the sheet, the choices
 * of a delivery booking, and the whole screen against a practice server. The first two build their
 * objects directly from small data. The screen tests mostly change the practice council or its
 * answers first, then open the page, act on it by its labels, and check both the visible text and
 * the changes that were sent.
 */
import { describe, expect, test } from 'vitest'
import { girlName } from '@practice/council/names'
import { sumOf } from '@practice/orders/packageCounts'
import { holdBack, outwait, rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees } from '@practice/testing/screen'
import { allAnswered, eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import { HeaderController } from '@/navigation/HeaderController'
import { DeliveryBooking } from './delivery/DeliveryBooking'
import { hoursIn, partsOfDay } from './delivery/startTimes'
import { initialOrderService, type DeliveryDay } from './initialOrderService'
import { kpiTiles } from './kpiTiles'
import { OrderSheet } from './OrderSheet'

/**
 * Pies are hidden and come 8 to a case, so they appear only where a row holds them and show that
 * case sizes differ. Cookie Share has no flag and is taken for a donation by its name.
 */
const products = [
  { id: '1', name: 'Mints', unitCost: 5, packagesPerCase: 12 },
  { id: '2', name: 'Pies', unitCost: 6, packagesPerCase: 8, isVisible: false },
  { id: '9', name: 'Cookie Share', unitCost: 5, packagesPerCase: 12 },
]
const lines = (packages: Record<number, number>) => ({ cookies: Object.entries(packages).map(([id, quantity]) => ({ id, quantity })) })
/**
 * Girls get their position as id, starting at 0, and no name.
 */
const presale = (booth: Record<number, number>, ...girls: Record<number, number>[]) =>
  ({ booths: lines(booth), girls: girls.map((packages, id) => ({ id, ...lines(packages) })) })

describe('the sheet', () => {
  // In the fourth case the booth's 2 and the girls' 5 and 4 make 11 Mints, so 1 extra fills the
  // case: 12 packages, 60 dollars. In the fifth, 5 Mints get 7 extra while 3 donations get none:
  // 15 units, of which 12 are delivered. In the sixth, 3 Pies get 5 extra for their case of 8,
  // worth 48 dollars, yet totalCases is 0.
  test.each([
    // unit, direct sale, stored; extras, units, delivered units, dollars, cases
    ['PACKAGES', true, lines({ 1: 13 }), [11], 24, 24, 120, 2],
    ['PACKAGES', true, lines({ 1: 24, 9: 5 }), [0], 24, 24, 120, 2],
    ['CASES', true, lines({ 1: 30 }), [0], 2.5, 2.5, 150, 2.5],
    ['PACKAGES', false, presale({ 1: 2 }, { 1: 5 }, { 1: 4 }), [1, 0], 12, 12, 60, 1],
    ['PACKAGES', false, presale({}, { 1: 5, 9: 3 }), [7, 0], 15, 12, 75, 1],
    ['PACKAGES', false, presale({}, {}, { 2: 3 }), [0, 5, 0], 8, 8, 48, 0],
    ['CASES', false, presale({ 1: 12 }, { 1: 24 }), [], 3, 3, 180, 3],
  ] as const)('in %s (direct: %s) tops %j up by %j', (unit, isDirect, stored, extras, units, delivered, dollars, cases) => {
    const sheet = new OrderSheet(products, stored, unit, isDirect)
    // The extras follow the order of the sheet's products. A presale in cases sends none at all, a
    // direct sale in cases sends zeros.
    expect(sheet.toWire().extra!.cookies!.map(line => line.quantity)).toEqual(extras)
    expect([sheet.total.units, sheet.delivered.units, sheet.total.value / 100, sheet.totalCases])
      .toEqual([units, delivered, dollars, cases])
  })

  test('a girl\'s average is in packages, also where the order is in cases', () => {
    // 36 packages are 3 cases. Shared by 8 girls they make 4.50 packages each, where dividing the
    // cases would give 0.38.
    const sheet = new OrderSheet(products, lines({ 1: 36 }), 'CASES', true)
    const tiles = kpiTiles(sheet, { troop_size: 8, last_year_average: 4, last_year_units: 2, last_year_value: 120.5 })
    expect(tiles.slice(1).map(tile => [tile.firstValue, tile.secondValue])).toEqual([['4.50', 4], [3, 2], ['$180.00', '$120.50']])
  })

  test('a product that no list holds goes back as it came, with its extra', () => {
    const unknown = { id: '77', name: '', unitCost: 0, packagesPerCase: 12, isUnknown: true }
    // The stored extra is 3 on purpose: worked out from 5 packages of 12 it would be 7, so the
    // test shows that it is passed through.
    const stored = { ...lines({ 77: 5 }), extra: lines({ 77: 3 }) }
    const sheet = new OrderSheet([unknown], stored, 'PACKAGES', true)
    // Even clearing the sheet must not touch the unknown product. Its lines also go back without a
    // case size, or the comparison would fail.
    sheet.clear()
    expect(sheet.toWire()).toEqual(stored)
  })

  test('sends packages, and loses no part of a case', () => {
    // The first girl's 30 packages are 2.5 cases and must not be rounded, since nobody edits her
    // row.
    const sheet = new OrderSheet(products, presale({}, { 1: 30 }, { 2: 8 }), 'CASES', false)
    // The booth comes last, so row 1 is the second girl. Her 2 cases become 24 Mints, and her 8
    // Pies stay although the product is hidden.
    sheet.enter(sheet.rows[1]!, products[0]!, 2)
    expect(sheet.toWire().girls!.map(girl => girl.cookies!.filter(line => line.quantity))).toEqual([
      [{ id: '1', quantity: 30, packages_per_case: 12 }],
      [{ id: '1', quantity: 24, packages_per_case: 12 }, { id: '2', quantity: 8, packages_per_case: 8 }],
    ])
  })
})

describe('the delivery', () => {
  test('start times fall into the parts of the day', () => {
    // 05:59 and 23:01 lie just outside the bounds and vanish. 17:00 and 17:30 share one hour, so
    // "5 PM" shows up once.
    const times = ['05:59', '06:00', '11:59', '12:00', '16:59', '17:00', '17:30', '23:00', '23:01']
    expect(partsOfDay.map(part => hoursIn(part, times))).toEqual([['6 AM', '11 AM'], ['12 PM', '4 PM'], ['5 PM', '11 PM']])
  })

  test.each([
    [true, { stepBefore: 'map', stepAfter: 'appointment', isStepDone: false }],
    [false, { stepBefore: 'map', stepAfter: undefined, isStepDone: true }],
  ])('on a phone, only a station with appointments (%s) needs a day and a third step', (schedulable, expected) => {
    // Only the request for days is replaced, as selecting a station with appointments sends it at
    // once.
    const booking = new DeliveryBooking(1, 1, { ...initialOrderService, getDeliveryDaysAvailable: async () => [] })
    booking.onSelectLocation({ id: 1, name: '', schedulable })
    booking.step = 'date'
    expect(booking).toMatchObject(expected)
  })

  test('the late days of one station don\'t stand for another', async () => {
    // Collects the resolvers, so that the test can answer the two requests in any order.
    const answers: ((days: DeliveryDay[]) => void)[] = []
    const getDeliveryDaysAvailable = () => new Promise<DeliveryDay[]>((answer) => { answers.push(answer) })
    const booking = new DeliveryBooking(1, 1, { ...initialOrderService, getDeliveryDaysAvailable })
    for (const id of [1, 2]) booking.onSelectLocation({ id, name: '', schedulable: true })
    // The second station's days arrive first and the first station's after them. The late answer
    // must not replace the list of the station now chosen.
    answers[1]!([{ date: '2030-02-02', slot_duration: 15 }])
    answers[0]!([{ date: '2030-01-01', slot_duration: 15 }])
    await eventually(() => expect(booking.days.ready).toBe(true))
    expect(booking.days.entries).toMatchObject([{ date: '2030-02-02' }])
  })
})

describe('the screen', () => {
  const server = usePractice()

  // Signs in as a service unit, which reaches an order through the troop's id in the address, and
  // waits until the order is on screen.
  async function openOrderOf(troopId: number) {
    await server.signInAs('serviceunit')
    await openScreen('/orders/initial-troop/')
    await state.go('orders-initial-troop', { id: troopId })
    await sees('Order Number:')
  }
  const isOn = () => document.querySelector<HTMLInputElement>('.velSwitch input')!.checked

  test('a troop that may not begin its order is told why', async () => {
    // Must be set before the screen opens, because the order's dates decide what it shows.
    server.practice.council.preferences.order_dates.troop_end_date = '2000-01-01'
    await server.signInAs('troop')
    await openScreen('/orders/initial-troop/')
    await sees('The time for initial orders is over.')
  })

  test('the menu leads from one troop\'s order to the choice of the next troop', async () => {
    await openOrderOf(1002)
    // Same screen, but without an id, so the open order has to give way to the choice of a troop.
    new HeaderController().navigateTo('#/orders/initial-troop/')
    await sees('first selecting a troop')
  })

  test('a new order that a gateway gave up on may have arrived, and the user is told so', async () => {
    server.practice.council.preferences.initial_order_sale_type = 'DIRECT'
    await server.signInAs('troop')
    await openScreen('/orders/initial-troop/')
    await fill('Troop Order Trail Mints Cases', '3')
    // Clearing takes the 3 back to nothing, so the first save must be refused. Only then is a
    // quantity entered that can be sent.
    await press('Clear Order')
    await press('Save')
    await sees('Please enter quantities to complete your order')
    await fill('Troop Order Trail Mints Cases', '4')
    // Set after the refused save, so that the failure meets the request that carries the 4 cases.
    // A 504 leaves open whether the server stored the order.
    server.practice.failNext('/webapi/api/orders/initial', 504)
    await press('Save')
    await sees('may have been saved')
  })

  test('a product that has left the sale is shown, counted and sent, with the notes', async () => {
    server.practice.council.preferences.initial_order_sale_type = 'DIRECT'
    // Product 7 is in the stored order only. The answer is rewritten before the screen loads it.
    rewriteAnswers('direct-sale', () => JSON.stringify(lines({ 1: 12, 7: 24 })))
    await openOrderOf(1002)
    await sees(/Oatmeal Ramblers.*\$216\.00/)
    await fill('Order Notes', 'By the gate')
    await press('Save')
    // The order is in cases, yet the quantity goes out in packages: 24, not 2.
    const cookies = expect.arrayContaining([{ id: '7', quantity: 24, packages_per_case: 12 }])
    const body = { troop_id: 1002, sale_type: 'DIRECT', status: 'SAVE', unit_of_measure: 'CASES', notes: 'By the gate', cookies }
    await eventually(() => expect(server.changes('orders/initial')).toMatchObject([{ body }]))
  })

  test.each([['saveable', 'Save'], ['deletable', 'Delete Order']])('an order that is only %s offers only "%s"', async (right, button) => {
    // Replaces all rights by a single one, so any other button that still appears makes the
    // comparison fail.
    rewriteAnswers('orders/initial?', text => JSON.stringify({ ...JSON.parse(text), actions: { [right]: true } }))
    await openOrderOf(1002)
    await sees(button)
    expect([...document.querySelectorAll('.velActions button')].map(each => each.textContent.trim())).toEqual([button])
  })

  test('a stored order changes for one girl, keeps the others\' cookies, and is submitted', async () => {
    const { orders, troops } = server.practice.council
    const troop = troops.get(1002)!
    const girl = troop.girls[0]!
    const order = orders.ofTroop(troop).find(({ type }) => type === 'INITIAL')!
    order.notes = 'By the gate'
    // 7 cases of 12 are 84 packages. The expectation is built before the save and takes over the
    // girl's other cookies and those of the other girls, so a lost line would show.
    const credits = { ...order.credits, [girl.id]: { ...order.credits![girl.id], 1: 84 } }
    await openOrderOf(troop.id)
    await press(girlName(girl))
    await fill(`${girlName(girl)} Trail Mints Cases`, '7')
    await press('READY FOR REVIEW')
    await press('Save')
    await sees('Order Saved and Submitted Successfully.')
    // An order that already exists is changed by PUT under its own id; a new one would be a POST.
    expect(server.changes('orders/initial')).toMatchObject([{ method: 'PUT', body: { order_id: order.id } }])
    expect(order).toMatchObject({ status: 'SUBMITTED', notes: 'By the gate', credits, packages: sumOf(Object.values(credits)) })
  })

  test('the switch goes back when the order stays submitted', async () => {
    await openOrderOf(1003)
    // The request itself succeeds with 200 and the refusal stands in the body, so the status code
    // alone doesn't tell that the order stayed submitted.
    server.practice.failNext('/webapi/api/orders/status', 200, [{ status: 'FAILED', error_code: 'Too late.' }])
    await press('READY FOR REVIEW')
    await sees('Too late.')
    // The switch has to return to on by itself. The second press then meets no failure and takes
    // the submission back.
    await eventually(() => expect(isOn()).toBe(true))
    await press('READY FOR REVIEW')
    await sees('Order Unsubmitted Successfully.')
    expect(isOn()).toBe(false)
  })

  test('a submitted order asks for its delivery station, also whoever was about to leave, and can be asked again', async () => {
    const { orders, troops } = server.practice.council
    // Without a delivery, submitting has to lead on to the choice of a station.
    orders.ofTroop(troops.get(1002)!).find(({ type }) => type === 'INITIAL')!.delivery = undefined
    await openOrderOf(1002)
    await press('READY FOR REVIEW')
    // Holding back the stations keeps the save unfinished while the user tries to leave.
    const answerNow = holdBack('initial/delivery-stations')
    await press('Save')
    await eventually(() => expect(server.sentTo('initial/delivery-stations')).toHaveLength(2))
    // Changes the address and sends the event by hand, as the browser's back button would. The
    // screen must wait instead of leaving.
    window.location.hash = '#/orders/transfer/'
    window.dispatchEvent(new PopStateEvent('popstate'))
    await sees('Still waiting for your last change...')
    answerNow()
    await sees('1. Choose a Location')
    await allAnswered()
    await press('Close')

    // After the dialog was closed without a choice, a fresh load must still offer it.
    await state.reload()
    await sees('No delivery station has been chosen yet.')
    await press('Select Delivery Station')
    await sees('1. Choose a Location')
  })

  test('the delivery of a large order takes two slots, and shows also when its dialog was closed before the answer', async () => {
    const { orders, troops } = server.practice.council
    // 1200 packages are enough for the practice server to ask for two slots.
    orders.ofTroop(troops.get(1002)!).find(({ type }) => type === 'INITIAL')!.packages = { 1: 1200 }
    await openOrderOf(1002)
    await press('Edit Delivery Location')
    await sees('1. Choose a Location')
    const dialog = document.querySelector('.deliveryStationOverlay')!.closest('dialog')!
    // One name for each choice, in order: station, day, part of the day, hour, time. Each list
    // depends on the choice before, so the loop waits for the answers and looks the button up
    // again on every try.
    for (const name of ['North Fork Fairground', 'Mon,', 'Afternoon', '2 PM', '02:30']) {
      const tile = () => [...dialog.querySelectorAll('button')].find(each => each.textContent.trim().startsWith(name))
      await allAnswered()
      await eventually(() => tile()!.click())
    }
    const answerNow = holdBack('initial/delivery-stations')
    // The answer is held back until the dialog is closed, so the screen behind it has to pick up
    // the booking by itself.
    await outwait(() => press('Save', dialog))
    await press('Close', dialog)
    answerNow()
    await sees('2:30 PM - 3:30 PM')
    // Of the requests to this address, the one with a date asks for start times. Its slots are
    // text in the query, but a number in the saved body.
    const asked = server.sentTo('/delivery-stations').find(({ query }) => query.date)
    expect([asked!.query.slots, server.changes('delivery-stations')]).toMatchObject(['2', [{ body: { slots: 2 } }]])
  })

  test('unsaved changes outlive a cancelled delete, and keep the delivery from being changed', async () => {
    await openOrderOf(1002)
    await fill('Order Notes', 'By the gate')
    await press('Delete Order')
    await press('Cancel')
    await press('Edit Delivery Location')
    // The pattern needs the message twice on the page.
    await sees(/Please save any changes.*Please save any changes/)
    // dispatchEvent returns false when a listener prevented the event, which is how a page asks
    // the browser to confirm before it closes.
    expect(window.dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(false)
  })
})
