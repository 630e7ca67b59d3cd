/*
 * Checks what orders do to stocks and sales, partly over the web API and partly on the order book
 * itself. The tests set the stocks they need, then enter, change or remove orders and compare the
 * exact numbers left. The steps within a test build on each other, since each one starts from the
 * stock that the one before has left.
 */
import { expect, test } from 'vitest'
import { customerOrdersOf, isShipped } from '../girlOrders/customerOrders'
import { usePractice } from '../testing/usePractice'
import { countOf, sumOf } from './packageCounts'
import { salesOf } from './sales'

const server = usePractice()

async function send(method: string, path: string, body?: unknown) {
  const answer = await fetch(`/webapi/api/orders/${path}`, { method, body: JSON.stringify(body) })
  return { status: answer.status, body: await answer.json().catch(() => null) }
}
/**
 * The 1001 is the troop whose stock the tests watch, and '1' is the product they count.
 */
const damaged = (quantity: number, action = 'SUBMIT') =>
  ({ id: 1001, type: 'TROOP', notes: '', cookies: [{ id: '1', quantity }], action })
const stock = () => server.practice.council.troops.get(1001)!.stock

test('damaged packages leave the stock with the submit, and come back when that is taken back', async () => {
  // Exactly 10, so that asking for 11 is one too many and the refusal can name the number.
  stock()[1] = 10
  await server.signInAs('troop')
  expect(await send('POST', 'damaged', damaged(11))).toMatchObject({
    status: 400,
    body: { errors: [{ message: expect.stringContaining('only 10 packages') }] },
  })
  const { body: { id, actions } } = await send('POST', 'damaged', damaged(4, 'SAVE'))
  // A saved damage report moves nothing yet: the stock is still 10, not 6.
  expect([stock()[1], actions]).toEqual([10, { saveable: true, submittable: true, unsubmittable: false, deletable: true }])

  // The order was only saved until now, so the submit takes its full new quantity: 10 - 6 = 4.
  await send('PUT', `damaged/${id}`, damaged(6))
  expect(stock()[1]).toBe(4)
  expect((await send('PUT', `damaged/${id}`, damaged(1))).status).toBe(400)

  await server.signInAs('council')
  expect((await send('PATCH', 'status', { ids: [id], status: 'UNSUBMIT' })).body)
    .toMatchObject([{ status: 'SUCCESS', order_status: 'SAVED' }])
  // Unsubmitting gives the 6 packages back, 4 + 6 = 10. The order is then merely saved, so
  // deleting it moves nothing more.
  expect(stock()[1]).toBe(10)
  expect((await send('DELETE', String(id))).status).toBe(204)
  expect((await send('GET', `damaged/${id}`)).status).toBe(404)
})

test('only who has to do with an order\'s party reads or changes it', async () => {
  await server.signInAs('troop')
  const { body: { id } } = await send('POST', 'damaged', damaged(1, 'SAVE'))
  expect((await send('POST', 'damaged', { ...damaged(1), id: 502, type: 'CUPBOARD' })).status).toBe(400)
  await server.signInAs('several')
  expect((await send('GET', `damaged/${id}`)).status).toBe(400)
  expect((await send('DELETE', String(id))).status).toBe(400)
})

test('a girl\'s sales follow the book by channel, and her troop\'s are those of its girls', () => {
  const { council } = server.practice
  const troop = council.troops.get(1001)!
  // The season's opening transfers leave out the sixth girl of a troop, so her transfer sales come
  // from this test alone.
  const girl = troop.girls[5]!
  const user = council.usersByName.get('troop')!
  const before = countOf(salesOf(council, troop).all)
  troop.stock[1] = 50

  council.orders.enter({ type: 'TRANSFER', from: troop, to: girl, packages: { 1: 10 }, booth: { 1: 4 } }, user)
  council.orders.enter({ type: 'TRANSFER', from: girl, to: troop, packages: { 1: 1 } }, user)
  council.orders.enter({ type: 'COOKIE_SHARE', to: troop, packages: { 9: 3 }, credits: { [girl.id]: { 9: 3 } } }, user)
  // Entered and removed at once: the 7 packages go out and come back, and must leave no trace in
  // stock or sales.
  council.orders.remove(council.orders.enter({ type: 'TRANSFER', from: troop, to: girl, packages: { 1: 7 } }, user))

  // 50 - 10 to the girl + 1 back = 41. The cookie share doesn't touch the stock.
  expect(troop.stock[1]).toBe(41)
  // 10 received - 1 returned + 3 shared = 12.
  expect(countOf(salesOf(council, troop).all)).toBe(before + 12)
  // 10 received - 4 sold at booths - 1 returned = 5.
  expect(salesOf(council, girl).transfer).toEqual({ 1: 5 })
  expect(salesOf(council, troop).all).toEqual(sumOf(troop.girls.map(each => salesOf(council, each).all)))
})

test('a submitted initial order is with the troop and its girls, and is taken back whole or not at all', () => {
  const { council } = server.practice
  const to = council.troops.get(1001)!
  const girl = to.girls[0]!
  const user = council.usersByName.get('council')!
  const stocks = () => [to.stock[1], girl.stock[1]]
  to.stock[1] = girl.stock[1] = 0
  const order = council.orders.enter({ type: 'INITIAL', to, packages: { 1: 36 }, credits: { [girl.id]: { 1: 12 } } }, user)
  expect(stocks()).toEqual([0, 0])
  council.orders.change(order, { status: 'SUBMITTED' }, user)
  // Of the 36 packages 12 are credited to the girl, and the troop keeps the other 24.
  expect(stocks()).toEqual([24, 12])

  const transfer = council.orders.enter({ type: 'TRANSFER', from: to, to: girl, packages: { 1: 1 } }, user)
  // Taking the order back needs 24 packages from the troop, which has 23 since the transfer. The
  // girl could give her 12, yet her stock must stay as it is too.
  expect(() => council.orders.change(order, { status: 'SAVED' }, user)).toThrow()
  expect(stocks()).toEqual([23, 13])
  // With the transfer gone the stocks are 24 and 12 again, just what the order has to take back.
  council.orders.remove(transfer)
  council.orders.change(order, { status: 'SAVED' }, user)
  expect(stocks()).toEqual([0, 0])
})

test('what is shipped for a girl is the same in her customers\' orders and in her sales', async () => {
  const { council } = server.practice
  const [order_no] = council.failedImports.keys()
  await server.signInAs('council')
  expect((await send('POST', 'directshipfail', { order_no, girl_id: 10_003 })).status).toBe(200)
  for (const girl of council.troops.get(1001)!.girls.slice(0, 3)) {
    const { shippedEcard, shippedKeyed, shippedSocial } = salesOf(council, girl)
    const listed = sumOf(customerOrdersOf(council, girl).filter(isShipped).map(({ packages }) => packages))
    // Without this, two empty sums would count as equal.
    expect(countOf(listed)).toBeGreaterThan(0)
    expect(sumOf([shippedEcard, shippedKeyed, shippedSocial])).toEqual(listed)
  }
})
