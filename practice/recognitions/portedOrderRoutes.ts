/*
 * Answers the older order screens: the list, the lookups for a new order, the dialog and the
 * actions on orders. For each request `on` makes a `RecognitionDesk` from the council and the
 * request, and handlers reach troops and orders through that desk. What a handler returns, at once
 * or as a promise, goes out as JSON.
 */
import type { Context } from 'hono'
import type { RecognitionOrder } from '@/components/recognitions/portedRecognitionOrder/portedOrder'
import type { Troop } from '../council/model'
import { troopName } from '../council/names'
import { refuse, type Env } from '../server/guard'
import { done } from '../server/ported'
import type { Subject } from '../server/subject'
import { keepSelections, portedOrder, portedRow } from './portedOrders'
import { RecognitionDesk, typeName } from './RecognitionDesk'

/**
 * The set compares by reference, so a unit shared by several troops is listed once only because
 * they hold the same object.
 */
const lookUp = (parts: { id: number, name: string }[]) => [...new Set(parts)].map(({ id, name }) => ({ value: id, text: name }))
const noSuchTroop = 'There is no troop with this number among yours.'

/** The same recognition orders at the addresses of the older screens. */
export const routes: Subject = (app, council) => {
  const orders = '/webapi/api/recognitionorders'
  const on = (method: string, action: string, answer: (desk: RecognitionDesk, c: Context<Env>) => unknown) =>
    app.on(method, `${orders}/${action}`, async c => c.json(await answer(new RecognitionDesk(council, c), c) as object))
  // A given id decides alone, even if it matches nothing; without one the trimmed number is
  // compared. The search covers only the desk's own troops.
  const troopBy = ({ troops }: RecognitionDesk, id: unknown, number?: string | null): Troop | undefined =>
    troops.find(troop => (id ? troop.id === Number(id) : troop.number === number?.trim()))

  on('GET', 'orders', desk => desk.orders.map(order => portedRow(desk, order)))
  on('GET', 'showcostcolumn', desk => desk.level === 4)
  // The digits pattern keeps this route from taking the named actions registered after it, such as
  // 'create'.
  on('GET', ':id{[0-9]+}', (desk, c) => portedOrder(desk, desk.order(c.req.param('id'))))

  // Each default builds on the name before it, so the order counts: a troop supplies its unit, and
  // the unit its district. A role with none of them gets zeros.
  on('GET', 'create', ({ role: { troop, unit = troop?.unit, district = unit?.district } }) => ({
    is_default: false,
    is_TroopUser: Boolean(troop),
    troop_desc: troop?.number ?? null,
    district_id: district?.id ?? 0,
    serviceunit_id: unit?.id ?? 0,
    troop_id: troop?.id ?? 0,
  }))

  on('GET', 'districts', desk => lookUp(desk.troops.map(troop => troop.unit.district)))
  on('GET', 'serviceunits', (desk, c) =>
    lookUp(desk.troops.map(troop => troop.unit).filter(unit => unit.district.id === Number(c.req.query('defaultDistrictId')))))
  on('GET', 'troops', (desk, c) => desk.troops
    .filter(troop => troop.unit.id === Number(c.req.query('serviceUnitId')))
    .map(troop => ({ value: troop.id, text: troop.number })))

  on('GET', 'plantypes', (desk, c) => {
    const troop = troopBy(desk, c.req.query('troopId'), c.req.query('troopDesc'))
    // The message about missing plans is sent for any troop that is found, so it has a meaning
    // only when `PlanTypes` is empty.
    return {
      PlanTypes: troop ? desk.plans(troop).map(({ type }) => ({ value: type, text: typeName(type) })) : [],
      TroopValidationErrorMessage: troop ? `${troopName(troop)} has no recognition plan.` : noSuchTroop,
    }
  })

  on('POST', 'createorder', async (desk, c) => {
    const sent = await c.req.json<RecognitionOrder>()
    const troop = troopBy(desk, sent.troop_id, sent.troop_desc) ?? refuse(noSuchTroop)
    // Turns the sent name back into its number; a name that matches none goes to `create` as 0.
    const type = [1, 2, 3].find(type => typeName(type) === sent.selectedPlanType) ?? 0
    return portedOrder(desk, desk.create(troop, type))
  })

  on('POST', 'getgirlitems', async (desk, c) => {
    const sent = await c.req.json<RecognitionOrder>()
    const order = desk.order(sent.id)
    // When the dialog moves to another girl, the selections of the one being left are kept first.
    // For an order that is not open this is skipped, and the next girl is still shown.
    if (desk.isOpen(order)) keepSelections(desk, order, sent)
    return portedOrder(desk, order, Number(sent.girl_id))
  })

  on('POST', 'saveexit', async (desk, c) => {
    const sent = await c.req.json<RecognitionOrder>()
    keepSelections(desk, desk.order(sent.id), sent)
    return { data: sent.id }
  })

  on('GET', 'update', (desk, c) => {
    const order = desk.order(c.req.query('id'))
    desk.markRead(order)
    return portedOrder(desk, order)
  })

  on('POST', 'updateall', async (desk, c) => {
    for (const id of await c.req.json<number[]>()) desk.markRead(desk.order(id))
    return 'The selected orders have been reviewed.'
  })

  on('POST', 'commituncommit', async (desk, c) => {
    const ids = await c.req.json<number[]>()
    // The filter also makes the change, so it has to run for each id. The answer names the orders
    // for which `setSubmitted` gave no truthy result, as in '12, 15'.
    return ids.filter(id => !desk.setSubmitted(desk.order(id), c.req.query('commit') === 'true')).join(', ')
  })

  on('DELETE', 'delete', (desk, c) => {
    desk.remove(desk.order(c.req.query('id')))
    return done('The order has been deleted.')
  })
}
