/*
 * Serves recognition orders over HTTP, from listing and creating them to filling in, submitting
 * and deleting. Each request builds its own RecognitionDesk from the council and the request's
 * context. The handlers turn parameters into the desk's arguments and its results into JSON, so
 * the rules of an order sit in the desk. Only the read mark is written to the order directly.
 */
import type { Context } from 'hono'
import { refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { RecognitionDesk, typeName } from './RecognitionDesk'

/** Recognition orders, from their creation to the council. */
export const routes: Subject = (app, council) => {
  const orders = '/webapi/api/recognition-orders'
  // Digits only, so that words such as "ordertypes" are never taken for an id.
  const one = ':id{[0-9]+}'
  const deskOf = (c: Context<Env>) => new RecognitionDesk(council, c)
  const meant = (c: Context<Env>) => {
    const desk = deskOf(c)
    return { desk, order: desk.order(c.req.param('id')), detailId: Number(c.req.query('detail_id')) }
  }

  app.get(orders, (c) => {
    const desk = deskOf(c)
    return c.json(desk.orders.map(order => desk.entry(order)))
  })

  app.get(`${orders}/ordertypes`, (c) => {
    const desk = deskOf(c)
    return c.json(desk.plans(desk.troop(c.req.query('troop_id'))).map(({ type }) => ({ value: String(type), text: typeName(type) })))
  })

  app.post(orders, async (c) => {
    const desk = deskOf(c)
    const { troop_id, type_id } = await c.req.json()
    return c.json({ id: desk.create(desk.troop(troop_id), Number(type_id)).id })
  })

  app.get(`${orders}/${one}`, (c) => {
    const { desk, order } = meant(c)
    return c.json(desk.entry(order))
  })

  app.delete(`${orders}/${one}`, (c) => {
    const { desk, order } = meant(c)
    desk.remove(order)
    return c.json(true)
  })

  app.patch(`${orders}/read/${one}`, (c) => {
    const { order, detailId } = meant(c)
    order.read.add(detailId)
    return c.json(true)
  })

  app.get(`${orders}/details/${one}`, (c) => {
    const { desk, order, detailId } = meant(c)
    return c.json(desk.detail(order, detailId))
  })

  app.put(`${orders}/details/${one}`, async (c) => {
    const { desk, order, detailId } = meant(c)
    desk.save(order, detailId, await c.req.json())
    return c.json(true)
  })

  app.on('PATCH', [`${orders}/submit`, `${orders}/submit-all`], async (c) => {
    const desk = deskOf(c)
    const { id, ids = [id], submitted } = await c.req.json<{ id?: number, ids?: number[], submitted: boolean }>()
    // `map` looks up every order before `filter` changes the first one. The refusal comes after
    // the changes and doesn't undo them: if 9001 goes through and 9002 doesn't, the answer is a
    // 400 that names only R9002.
    const left = ids.map(id => desk.order(id)).filter(order => !desk.setSubmitted(order, submitted))
    if (left.length) refuse(...left.map(order => `Order R${order.id} can't be ${submitted ? 'submitted' : 'unsubmitted'} now.`))
    return c.json(true)
  })
}
