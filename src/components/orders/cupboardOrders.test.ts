/*
 * Drives the restock, donation and cupboard initial order screens as a user would, against a
 * practice server. A test signs in, opens an address, presses and types by visible label, and then
 * checks the page, the request bodies through sent(), or the stored orders in
 * server.practice.council. Screens and requests take their time, so a body is mostly read after
 * sees() or eventually() has waited for what follows it. Several tests expect 4070001 as the
 * number of their first order, and so count on numbering that starts afresh.
 */
import { expect, test } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()
/**
 * Searches from the newest request backwards, so after two saves it gives the second body. The
 * path need only contain the given part, which lets one call match with or without an id at the
 * end; without a match the result is undefined.
 */
const sent = (method: string, end: string) => server.requests.findLast(each => each.method === method && each.path.includes(end))?.body

/**
 * Pressing a name only marks the cupboard in the list; the order takes it over with Apply.
 */
async function applyCupboard(name: string) {
  await press(name)
  await press('Apply')
}

test('a restock order is submitted with the council\'s commitment, in packages', async () => {
  await server.signInAs('council')
  await openScreen('/orders/restock/')
  await applyCupboard('North Fork Library')
  // Filters that aren't used go out as empty lists, not left out, which toEqual would notice.
  expect(sent('POST', 'organizations/search'))
    .toEqual({ type: 'CUPBOARD', query: '', district: [], cupboard: [], service_unit: [], troop: [] })
  await fill('Trail Mints Cases', '2')
  await press('Open the lists')
  // The Grange is marked but not applied, which is what makes Submit ask before it goes on with
  // the Library.
  await press('North Fork Grange')
  await press('Submit')
  await sees('Continue without applying your new choice?')
  await press('Continue')
  await sees('authorized to commit my Wrenfold Council')
  await press('Submit')
  await sees('Restock order 4070001 successfully submitted.')
  // It has its cupboard for good, so nothing asks about the other one any more.
  await press('Unsubmit')
  await sees(/\bSubmit\b/)
  // The two cases typed above arrive as 24 packages, 12 to a case, and the id is that of the
  // applied Library.
  expect(sent('POST', 'orders/restock')).toMatchObject({
    type: 'CUPBOARD', id: 503, action: 'SUBMIT', cookies: expect.arrayContaining([{ id: '1', quantity: 24 }]),
  })
})

// The same 5 is typed in both rows: the restock card counts cases, so 5 × 12 = 60 packages are
// stored, while the donation card counts packages and stores 5.
test.each([
  ['restock', { type: 'RESTOCK', status: 'SAVED' }, 'to', 'Trail Mints Cases', 60],
  ['fulfilment', { type: 'CS_DONATION', recipientId: 2 }, 'from', 'Trail Mints Packages', 5],
] as const)('a stored %s order changes in one product, and keeps all else', async (path, kind, side, label, packages) => {
  const { orders, cupboards } = server.practice.council
  // The cupboard is the receiver of a restock order but the giver of a donation, hence the
  // computed key.
  const kept = { ...kind, [side]: cupboards.get(502), notes: 'Side door' }
  const { id, number } = orders.enterPast({ ...kept, packages: { 1: 24, 2: 12 } })
  await server.signInAs('council')
  await openScreen(`/orders/${path}/${id}`)
  await sees('North Fork Fire Hall')
  await fill(label, '5')
  await press('Save')
  // Product 2 isn't touched on the screen, so its 12 packages show that a save doesn't drop the
  // other lines.
  await eventually(() => expect(orders.get(id)!.packages).toMatchObject({ 1: packages, 2: 12 }))
  await sees(`order ${number} successfully updated.`)
  expect(orders.get(id)).toMatchObject(kept)
})

test('an order that can\'t be read offers no cupboard and no form', async () => {
  await server.signInAs('council')
  await openScreen('/orders/restock/9')
  await sees('This record was not found.')
  await seesNoMore(/Select a Cupboard|Save/)
})

test('a donation goes to the chosen recipient, and to none once that is deleted', async () => {
  await server.signInAs('cupboard')
  await openScreen('/orders/fulfilment/')
  await sees('North Fork Fire Hall')
  await press('Apply')
  await sees('Veterans\' Home')
  await press('Manage Recipients')
  await fill('Add New Recipient', 'Shelter')
  await press('Add')
  // Waits for the new entry's own delete button, since the recipient can be chosen only once the
  // server has answered with its id.
  await eventually(() => expect(document.querySelector('[aria-label="Delete Shelter"]')).toBeTruthy())
  await press('Done')
  await fill('Recipient', 'Shelter')
  await press('One more Trail Mints')
  await press('Save')
  await sees('Cookie share donation order 4070001 successfully saved.')
  // 101 is the id given to the recipient that was added a moment ago.
  expect(sent('POST', 'orders/fulfilment')).toMatchObject({ id: 502, recipient_id: 101, action: 'SAVE' })

  await fill('Recipient', 'Veterans\' Home')
  await press('Manage Recipients')
  await press('Delete Veterans\' Home')
  await seesNoMore('Veterans\' Home')
  await press('Done')
  await press('Save')
  await sees('successfully updated.')
  // Deleting the chosen recipient empties the choice, and an empty choice is sent as 0.
  expect(sent('PUT', 'orders/fulfilment')).toMatchObject({ recipient_id: 0 })
})

test('a cupboard\'s initial order needs a station, and asks which where there are two', async () => {
  // Both stations serve cupboard 502 alone, so the Warehouse has none and the Fire Hall has two to
  // choose from.
  const [first, second] = server.practice.council.stations.values()
  second!.cupboards = new Set([502])
  first!.cupboards = new Set([502])
  await server.signInAs('council')
  await openScreen('/orders/initial-cupboard/')
  await applyCupboard('North Fork Warehouse')
  await sees('Cupboards require an assigned Delivery Station')

  await press('Open the lists')
  await applyCupboard('North Fork Fire Hall')
  // Going over the capacity brings a warning but doesn't hold the order back: the same 2001 cases
  // are saved below.
  await fill('Trail Mints Cases', '2001')
  await sees('Exceeded capacity please lower Amount.')
  await press('Open the lists')
  await applyCupboard('North Fork Library')
  await sees('all unsaved changes will be lost')
  // Cancel keeps the Fire Hall's order and what was typed in it, so the Save that follows is still
  // for that cupboard.
  await press('Cancel')
  await press('Save')
  await sees('Select A Delivery Station')
  // This Save belongs to the dialog and is pressed with no station chosen, which must bring the
  // objection and leave the dialog open.
  await press('Save')
  await sees('Please select a delivery station')
  await press(second!.name)
  await press('Save')
  await sees(new RegExp(`Cupboard Initial Order: 4070001.*Name: ${second!.name}`))
  // The station goes out in a request of its own after the order's save. It names the order by its
  // id 70001, not by the number 4070001 that the page shows.
  expect(sent('PATCH', 'delivery-station')).toEqual({ id: 70_001, delivery_station_id: second!.id })
})

test('a recipient stays when the cupboard is corrected, and can be taken back; the header has the cupboard\'s own address', async () => {
  // Gives the cupboard an address and its contact another one, so that the check for 1 Dock Road
  // fails if the header takes the contact's.
  rewriteAnswers('organizations/cupboard/', text =>
    JSON.stringify({ ...JSON.parse(text), address: { street: '1 Dock Road' }, contact: { address: { street: '2 Home Lane' } } }))
  await server.signInAs('council')
  await openScreen('/orders/fulfilment/')
  await applyCupboard('North Fork Library')
  await sees(/1 Dock Road.*Veterans' Home/)
  await fill('Recipient', 'Veterans\' Home')
  // The first option that can be chosen is blank: it is the way back to no recipient, used further
  // down.
  expect(document.querySelector('.recipient option:not(:disabled)')!.textContent.trim()).toBe('')
  await press('Open the lists')
  await applyCupboard('North Fork Fire Hall')
  await sees('North Fork Fire Hall')
  expect(document.querySelector<HTMLSelectElement>('.recipient select')!.selectedOptions[0]!.text).toBe('Veterans\' Home')
  await fill('Recipient', '')
  await press('One more Trail Mints')
  await press('Save')
  await eventually(() => expect(sent('POST', 'orders/fulfilment')).toMatchObject({ recipient_id: 0 }))
})

test('a cupboard\'s initial order is submitted', async () => {
  const { orders, cupboards } = server.practice.council
  const { id } = orders.enterPast({ type: 'INITIAL', to: cupboards.get(502), packages: { 1: 24 }, status: 'SAVED' })
  await server.signInAs('council')
  await openScreen(`/orders/initial-cupboard/${id}`)
  await press('Submit')
  await sees('Are you sure you want to submit order')
  // The second Submit answers the confirmation; the first one only opened it.
  await press('Submit')
  await eventually(() => expect(orders.get(id)).toMatchObject({ status: 'SUBMITTED', packages: { 1: 24 } }))
})

test('after a failed read the next cupboard starts afresh, and the server\'s objection is formatted', async () => {
  const path = '/webapi/api/orders/initial/cupboard'
  await server.signInAs('council')
  await openScreen('/orders/initial-cupboard/')
  // The failure has to be arranged before Apply, because applying the cupboard is what starts the
  // read.
  server.practice.failNext(path)
  await applyCupboard('North Fork Library')
  await sees('Try Again')
  await press('Open the lists')
  await applyCupboard('North Fork Warehouse')
  await sees('Order notes')

  // With status 200 this isn't a failed read: id 0 together with a message means that no order can
  // be begun. The line break and the bold type must take effect and not show up as tags.
  server.practice.failNext(path, 200, { id: 0, actions: { message: 'Closed.<br>Call <b>us</b>' } })
  await press('Open the lists')
  await applyCupboard('North Fork Fire Hall')
  await sees('Closed. Call us')
})

test('a stored initial order shows its form without a station, and is the only one that is read', async () => {
  const { council } = server.practice
  // Without any station a new order would be refused, so the form can only come from the order
  // being stored already.
  council.stations.clear()
  const { id } = council.orders.enterPast({ type: 'INITIAL', to: council.cupboards.get(502), packages: { 1: 30 } })
  await server.signInAs('cupboard')
  await openScreen(`/orders/initial-cupboard/${id}`)
  await sees('Fire Hall')
  await fill('Order notes', 'Side door')
  await press('Save')
  await eventually(() => expect(council.orders.get(id)).toMatchObject({ notes: 'Side door', packages: { 1: 30 } }))
  // The pattern ends at "cupboard", so it catches a search for the cupboard's order but not a path
  // that goes on with an order's id. Neither that search nor a read of stations may have happened.
  expect(server.requests.filter(({ path }) => /initial\/cupboard$|delivery-stations/.test(path))).toEqual([])
})
