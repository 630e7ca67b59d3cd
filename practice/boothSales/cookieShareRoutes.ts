/*
 * Saves and shows how donated packages are credited to the girls of a troop, in two forms. A
 * tracked share is one record per troop, with its own recipients and two counts for each girl; a
 * virtual share is an order of type COOKIE_SHARE whose credits hold packages of the donation
 * product. Callers are checked through troopOf or orderOf before anything is changed. Both ways of
 * saving take girls only from the troop and quantities only as whole numbers.
 */
import type { Context } from 'hono'
import type { TrackedBody, TrackedCookieShareOrder } from '@/components/boothSales/cookieShares/tracked/trackedService'
import type { VirtualBody, VirtualCookieShareOrder } from '@/components/boothSales/cookieShares/virtual/virtualService'
import { troopFor } from '../booths/boothBook'
import { editsOf, noteEdit } from '../council/editRecords'
import type { Girl, Troop } from '../council/model'
import { saveOrder } from '../orders/keepOrders'
import type { Order } from '../orders/order'
import { aboutOrder, orderOf, volunteers } from '../orders/orderRights'
import { countOf, sumOf } from '../orders/packageCounts'
import { acting, found, invalid, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { trackedOf, trackedShareOf } from './trackedShares'

const tracked = '/webapi/api/cookie-shares/tracked'
const virtual = '/webapi/api/cookie-shares/virtual'

const girlEntry = ({ id, firstName, lastName }: Girl) => ({ id, first_name: firstName, last_name: lastName })
const girlIn = ({ girls }: Troop, id: number) => girls.find(girl => girl.id === id) ?? refuse('This girl is not in the troop.')
/**
 * Zero is allowed; 2.5, -1 and the text "2" are not, since Number.isInteger converts nothing.
 */
const whole = (count: number) => (Number.isInteger(count) && count >= 0 ? count : invalid('The quantities must be whole packages.'))

export const routes: Subject = (app, council) => {
  const troopOf = (c: Context<Env>, id: unknown) => troopFor(council, acting(c, ...volunteers), id)

  function aboutTracked(troop: Troop) {
    // A share has no id until it is first saved, and then the order number stays empty; id 5001
    // gives "T5001".
    const { id } = trackedShareOf(council, troop)
    // Takes the first entry as the last edit, so this relies on editsOf giving the newest first.
    const [edit] = editsOf(council, 'tracked', troop.id)
    return { id, order_number: id ? `T${id}` : '', last_edit_user_name: edit?.user_name, last_edit_timestamp: edit?.timestamp }
  }

  app.get(`${tracked}/:id{[0-9]+}`, (c) => {
    const troop = troopOf(c, c.req.param('id'))
    const { girls } = trackedShareOf(council, troop)
    // Goes by the troop's girls rather than the saved entries, so a girl without an entry is
    // listed too, with null as her program.
    return c.json<TrackedCookieShareOrder>({
      ...aboutTracked(troop),
      girls: troop.girls.map(girl =>
        ({ ...girlEntry(girl), program_id: girls[girl.id]?.recipient ?? null, quantity: trackedOf(council, girl) })),
    })
  })

  async function saveTracked(c: Context<Env>) {
    const body = await c.req.json<TrackedBody>()
    // The id in the path is the troop's, not the share's. A POST has none there and names the
    // troop in its body.
    const troop = troopOf(c, c.req.param('id') ?? body.troop_id)
    const share = trackedShareOf(council, troop)
    // There is a record to work with even before the first save, so its id tells whether the troop
    // has really saved one.
    if (share.id && c.req.method === 'POST') refuse('This troop has a tracked cookie share already.')
    // Replaces all entries: a girl missing from the body loses hers. The new table is complete
    // before it is assigned, so a wrong girl or quantity leaves the old one as it was.
    share.girls = Object.fromEntries(body.girls.map(({ id, program_id, quantity }) =>
      [girlIn(troop, id).id, { recipient: program_id || undefined, initial: whole(quantity.initial), other: whole(quantity.other) }]))
    // Only the first save draws an id, later ones keep it.
    share.id ??= ++council.lastBoothSaleId
    noteEdit(council, 'tracked', troop.id, acting(c).user)
    return c.json(aboutTracked(troop))
  }
  app.post(tracked, saveTracked)
  app.put(`${tracked}/:id{[0-9]+}`, saveTracked)

  app.get(`${tracked}/recipients`, c => c.json(trackedShareOf(council, troopOf(c, c.req.query('troop_id'))).recipients))

  app.post(`${tracked}/recipients`, async (c) => {
    const { troop_id, program_name = '' } = await c.req.json<{ troop_id: number, program_name?: string }>()
    const { recipients } = trackedShareOf(council, troopOf(c, troop_id))
    // A missing name has become empty text by now and fails like one of blanks. The length is
    // taken with the blanks around it: 100 characters pass, 101 don't.
    if (!program_name.trim() || program_name.length > 100) invalid('A recipient needs a name of 100 characters at most.')
    recipients.push({ id: ++council.lastBoothSaleId, program_name })
    // Nothing is awaited since the counter was raised, so it still holds the id of this recipient.
    return c.json({ id: council.lastBoothSaleId })
  })

  app.delete(`${tracked}/recipients/:id{[0-9]+}`, (c) => {
    const id = Number(c.req.param('id'))
    // The path names just the recipient, so the shares of all troops are searched. The key found
    // with the share is the troop's id, which the next line needs to check the caller before
    // anything is removed.
    const [troopId, share] = found([...council.trackedShares].find(([, { recipients }]) => recipients.some(entry => entry.id === id)))
    troopOf(c, troopId)
    share.recipients = share.recipients.filter(entry => entry.id !== id)
    // Girls credited for this recipient keep their counts and only lose the link, which would
    // otherwise point to nothing.
    for (const girl of Object.values(share.girls)) if (girl.recipient === id) girl.recipient = undefined
    return c.body(null, 204)
  })

  app.get('/webapi/api/organizations/troop/:id{[0-9]+}', c => c.json({ girls: troopOf(c, c.req.param('id')).girls.map(girlEntry) }))

  app.get(`${virtual}/:id{[0-9]+}`, (c) => {
    const order = orderOf(c, council, c.req.param('id'), 'COOKIE_SHARE')
    // The cast relies on saveVirtual, which puts a troop there.
    const { id, girls } = order.to as Troop
    return c.json<VirtualCookieShareOrder>({
      ...aboutOrder(order, acting(c, ...volunteers)),
      troop_id: id,
      notes: order.notes,
      girls: girls.map(girl => ({ ...girlEntry(girl), quantity: countOf(order.credits?.[girl.id]) })),
      tovrin_divider_id: order.divider?.id ?? null,
      virtual_booth: order.divider?.isVirtual ?? false,
      reservation_id: order.divider?.reservationId ?? null,
    })
  })

  async function saveVirtual(c: Context<Env>, stored?: Order) {
    const { troop_id, notes, girls } = await c.req.json<VirtualBody>()
    const troop = troopOf(c, troop_id)
    const product = council.products.find(({ donation }) => donation) ?? refuse('The council takes no donations.')
    // Keyed by girl, then by product: 3 packages for girl 12, with 9 as the donation product,
    // become { 12: { 9: 3 } }.
    const credits = Object.fromEntries(girls.map(({ id, quantity }) => [girlIn(troop, id).id, { [product.id]: whole(quantity) }]))
    // The order's packages are summed from the credits, not taken from the request, so the two
    // can't differ: 3 and 2 for two girls make 5.
    const entry = { type: 'COOKIE_SHARE' as const, to: troop, packages: sumOf(Object.values(credits)), credits, notes }
    const order = saveOrder(council, acting(c), entry, undefined, stored)
    return c.json({ id: order.id, ...aboutOrder(order, acting(c)) })
  }
  app.post(virtual, c => saveVirtual(c))
  // The caller must have access to the stored order, and then also to the troop that the body
  // names.
  app.put(`${virtual}/:id{[0-9]+}`, c => saveVirtual(c, orderOf(c, council, c.req.param('id'), 'COOKIE_SHARE')))
}
