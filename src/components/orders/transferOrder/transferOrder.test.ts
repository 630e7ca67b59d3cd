/*
 * Drives the transfer screen against a practice server, from what may be stored to what is
 * printed. Many tests store a transfer by a direct request, open it by its id and then act as a
 * user would. Others hold an answer back to see what happens while a request is on its way. Checks
 * look both at the screen and at the requests that the server received.
 */
import { expect, test, vi } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { detailsPrintedBy } from '@practice/testing/outputs'
import { asksAtUnload, fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import type { TransferReceiptDetails } from '../receipt/receipt'
import { linesOf } from './receiptDetails'

const server = usePractice()

/**
 * Stores a transfer without the form, so that refusals come from the server itself. The given body
 * overrides the default notes and cookies.
 */
async function store(body: object) {
  const answer = await fetch('/webapi/api/orders/transfer', {
    method: 'POST',
    body: JSON.stringify({ notes: '', cookies: [{ id: 1, quantity: 1 }], ...body }),
  })
  // An accepted transfer answers with an id, a refused one with errors.
  return await answer.json() as { id?: number, errors?: { message: string }[] }
}

// Each row is refused for a reason of its own: a girl of another troop, one party twice, somebody
// else's stock, a receiver that doesn't fit, or more than there is in stock.
test.each([
  ['troop', { type: 'T2G', from_id: 1001, to_id: 10_013 }, 'within their troop'],
  ['troop', { type: 'T2T', from_id: 1001, to_id: 1001 }, 'the one who has them'],
  ['troop', { type: 'T2T', from_id: 1002, to_id: 1003 }, 'permission'],
  ['troop', { type: 'C2T', from_id: 502, to_id: 1001 }, 'permission'],
  ['cupboard', { type: 'C2T', from_id: 503, to_id: 1001 }, 'permission'],
  ['council', { type: 'C2T', from_id: 503, to_id: 1 }, 'who gives and who receives'],
  ['council', { type: 'C2T', from_id: 503, to_id: 1001, cookies: [{ id: 1, quantity: 99_999 }] }, 'There are only'],
])('%s may not store %j', async (user, body, message) => {
  await server.signInAs(user)
  expect((await store(body)).errors?.[0]!.message).toContain(message)
})

// Without a reservation the way back leads to the total distribution, and a virtual divider has an
// address of its own.
test.each([
  [{ status: 'APPROVED' }, '| Approved Planned Order', undefined],
  [
    { divider: { id: 7, isVirtual: false, reservationId: 5 } },
    '| Tovrin Booth Divider',
    '/booths/tovrin-booth-divider/1001?reservationId=5',
  ],
  [{ divider: { id: 7, isVirtual: false } }, '| Tovrin Booth Divider', '/booths/tovrin-booth-divider/1001?isTotalDistribution=true'],
  [{ divider: { id: 7, isVirtual: true, reservationId: 5 } }, '| Virtual Tovrin Booth Divider', '/tovrin-virtual-booth-divider/5'],
])('a transfer with %j says so and leads back', async (origin, title, address) => {
  await server.signInAs('troop')
  const { id } = await store({ type: 'T2G', from_id: 1001, to_id: 10_001 })
  // The origin is written into the server's own record, as a transfer entered by hand has none.
  Object.assign(server.practice.council.orders.get(id!)!, origin)
  await openScreen(`/orders/transfer/${id}`)
  await sees(`Transfer Order ${4_000_000 + id!} ${title}`)
  if (!address) return
  await press('Tovrin Booth Divider')
  await expect.poll(() => window.location.hash).toBe(`#${address}`)
})

// G2T moves cookies that are already within a troop's reach of girls, and its type is not marked
// as owing, so no question comes even though the troop owes.
test.each([
  ['T2T', 1002, true],
  ['C2T', 502, true],
  ['G2T', 10_001, false],
])('%s from %i to a troop that owes asks first: %s', async (type, from_id, asks) => {
  server.practice.council.troops.get(1001)!.owing = true
  await server.signInAs('council')
  const { id } = await store({ type, from_id, to_id: 1001 })
  await openScreen(`/orders/transfer/${id}`)
  // The question hangs on the receiver's contact, so both contacts must be there before saving.
  await sees(/Contact:.*Contact:/)
  await press('Save')
  if (asks) {
    await sees('will increase the receiving Troop\'s financial responsibility')
    // Nothing may be sent before the question is answered.
    expect(server.sentBy('PUT')).toEqual([])
    await press('Yes')
  }
  await sees('successfully updated.')
})

test.each([
  { type: 'T2G', from_id: 1001, to_id: 10_001, notes: 'Saturday', cookies: [{ id: '1', quantity: 1, booth_quantity: 2 }] },
  { type: 'C2T', from_id: 502, to_id: 1001, receipt_number: 'A-7', cookies: [{ id: '1', quantity: 12 }] },
])('a stored $type goes back with all that it holds', async (body) => {
  await server.signInAs('council')
  await openScreen(`/orders/transfer/${(await store(body)).id}`)
  await sees(/Contact:.*Contact:/)
  await press('Save')
  await sees('successfully updated.')
  // The saved body may hold lines of further products, so only the stored ones are looked for.
  expect(server.sentBy('PUT')).toMatchObject([{ body: { ...body, cookies: expect.arrayContaining(body.cookies) } }])
})

test('a receipt values what was sold at booths too', () => {
  const products = [{ id: '1', name: 'Mints', unitCost: 5.1, packagesPerCase: 12 }]
  expect(linesOf(products, [{ id: 1, quantity: 1, booth_quantity: 2 }]))
    .toEqual([{ name: 'Mints', quantity: 1, booth: 2, packagesPerCase: 12, value: 15.3 }])
})

test('who has received cookies reads the transfer, and changes nothing', async () => {
  // The cupboard stores it, because a troop may not store a C2T; then the receiving troop signs
  // in.
  await server.signInAs('cupboard')
  const { id } = await store({ type: 'C2T', from_id: 502, to_id: 1001, receipt_number: 'A-7' })
  await server.signInAs('troop')
  await openScreen(`/orders/transfer/${id}`)
  await sees('North Fork Fire Hall')
  const buttons = [...document.querySelectorAll('main .velButton')].map(button => button.textContent!.trim())
  // Without the right to save, neither saving nor another transfer is offered.
  expect(buttons).toEqual(['Print Receipt', 'Go to Manage Orders'])
})

test('while a new transfer is on its way, it can\'t become one of another kind', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/transfer/')
  await press('Open the lists')
  await press('Zoë O\'Leary')
  await press('Apply')
  await press('One more Trail Mints Regular')
  // The answer is kept back so that the screen can be looked at between sending and saving.
  const answerNow = holdBack()
  await press('Save')
  // The request must have arrived first, or the check below would look at a form that isn't being
  // saved yet.
  await eventually(() => expect(server.changes('orders/transfer')).toHaveLength(1))
  // The waiting overlay gives up.
  await seesNoMore('Girl to Troop')
  answerNow()
  await sees('successfully saved.')
})

// Changing the type to T2T and back must bring the receiver and the counts of T2G again.
test('a type that is chosen by a slip costs neither the receiver nor the quantities', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/transfer/')
  for (const name of ['Open the lists', 'Zoë O\'Leary', 'Apply', 'One more Trail Mints Regular']) await press(name)
  await fill('TYPE OF TRANSFER', 'Troop to Troop')
  // Seeing both parties asked for proves that the other type really was taken up before turning
  // back.
  await sees('Choose who gives and who receives')
  await fill('TYPE OF TRANSFER', 'Troop to Girl')
  await press('Save')
  const cookies: unknown = expect.arrayContaining([{ id: '1', quantity: 1, booth_quantity: 0 }])
  await eventually(() => expect(server.changes('orders/transfer')).toMatchObject([{ body: { type: 'T2G', to_id: 10_001, cookies } }]))
})

test('what is entered while a transfer is saved counts, and is still to be saved', async () => {
  await server.signInAs('troop')
  const { id } = await store({ type: 'T2G', from_id: 1001, to_id: 10_001 })
  await openScreen(`/orders/transfer/${id}`)
  await sees('Packages: 1')
  const answerNow = holdBack('orders/transfer')
  await press('Save')
  // The first change is the one made by store, the second is this save.
  await eventually(() => expect(server.changes('orders/transfer')).toHaveLength(2))
  await press('One more Trail Mints Regular')
  answerNow()
  await sees('successfully updated.')
  // One package was stored and one was added during the save; the answer must not overwrite the
  // second.
  await sees('Packages: 2')
  // The added package was not part of the request, so leaving must still ask.
  expect(asksAtUnload()).toBe(true)
})

test('quantities that are held while a party is reset are not left without the question', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/transfer/')
  for (const name of ['Open the lists', 'Zoë O\'Leary', 'Apply', 'One more Trail Mints Regular']) await press(name)
  // Only the receiver is reset; the giver and the counted package stay, and are still worth a
  // question.
  await press('Reset', document.querySelector('[aria-label="TO:"]')!)
  await sees('Choose who receives the cookies.')
  expect(asksAtUnload()).toBe(true)
})

test('a party that can\'t be read is told, and nothing is saved until it is there', async () => {
  await server.signInAs('troop')
  const { id } = await store({ type: 'T2G', from_id: 1001, to_id: 10_001 })
  // Only the next request for the girl fails, so that trying again succeeds.
  server.practice.failNext('/webapi/api/users/10001')
  await openScreen(`/orders/transfer/${id}`)
  await sees('This could not be loaded.')
  // Looked up at each call, since the bar may be drawn anew in between.
  const isLocked = () => document.querySelector<HTMLFieldSetElement>('.velOrderBar fieldset')!.disabled
  await eventually(() => expect(isLocked()).toBe(true))
  await press('Try Again')
  await eventually(() => expect(isLocked()).toBe(false))
})

test('a girl can\'t stand on both sides', async () => {
  await server.signInAs('troop')
  await openScreen('/orders/transfer/')
  await fill('TYPE OF TRANSFER', 'Girl to Girl')
  for (const side of ['FROM:', 'TO:']) {
    // Failing while the picker is absent makes eventually try again until it is drawn.
    const picker = await eventually(() => document.querySelector(`[aria-label="${side}"]`) ?? expect.fail())
    await press('Open the lists', picker)
    await press('Zoë O\'Leary', picker)
    await press('Apply', picker)
    // The contact must have arrived before the other side is filled, as the comparison needs both.
    await eventually(() => expect(picker.textContent).toContain('Contact:'))
  }
  await sees('can\'t be transferred to the one who has them')
  await seesNoMore('Save')
})

test('a receipt tells the stock after the save, and further presses meanwhile begin nothing anew', async () => {
  await server.signInAs('troop')
  const { id } = await store({ type: 'T2G', from_id: 1001, to_id: 10_001 })
  await openScreen(`/orders/transfer/${id}`)
  await press('One more Trail Mints')
  // Holds the reading of organizations but not the save, which goes to another address.
  const release = holdBack('/organizations/')
  await press('Save')
  await sees('successfully')
  const asked = () => server.sentTo('/organizations/').length
  const printed = detailsPrintedBy<TransferReceiptDetails>('Print Receipt')
  // The window opens at the press, while the parties are still being read.
  await eventually(() => expect(window.open).toHaveBeenCalledTimes(1))
  const askedAtFirst = asked()
  await press('Print Receipt')
  // The second press adds neither a request nor a window while the first is still running.
  expect([asked(), vi.mocked(window.open).mock.calls.length]).toEqual([askedAtFirst, 1])

  release()
  const { from, cookies } = await printed
  // One stored package and the one added before saving.
  expect(cookies[0]!.quantity).toBe(2)
  // The stock on the receipt must be the one that the screen shows after the save.
  await sees(`Quantity: ${from.quantity} Packages`)
})
