/*
 * Serves the recognition item catalogue over HTTP: pictures, option lists, and the reading,
 * choosing, saving and deleting of items. Handlers look items up in the council's shared map,
 * leave saving, choosing and deleting to the catalogue functions and answer with copies made by
 * `itemEntry`. Hono tries routes in the order of registration, so the fixed GET paths stand before
 * `:id`, which would otherwise take them.
 */
import type { Context } from 'hono'
import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'
import { staff } from '../council/staff'
import type { Subject } from '../server/subject'
import { isInAPlan } from '../plans/troopPlans'
import { acting, found, type Env } from '../server/guard'
import { chooseItems, deleteItem, managedItems, mayChange, saveItem } from './catalogue'
import { chosenItems, itemEntry, itemKinds, offeredItems, sizeNames, sizesByClothing, type Item } from './itemRecords'

/**
 * A text's place gives its id: index + 1 goes out as the value, so 'Booth' is '2'. Reordering a
 * list would change what the ids stored in items mean.
 */
const optionLists = {
  types: itemKinds,
  clothtypes: ['Apparel', 'Socks'],
  patchtypes: ['Manually Tracked', 'Booth', 'Cookie Share', 'Gluten Free', 'Online'],
  cookiesharetypes: ['Virtual and Tracked', 'Virtual', 'Tracked'],
}

/** The catalogue of rewards, patches and bars. */
export const routes: Subject = (app, council) => {
  const items = '/webapi/api/recognition-items'
  const byId = (id: unknown) => found(council.recognitionItems.get(Number(id)))
  const asStaff = (c: Context<Env>) => acting(c, ...staff)
  const entry = (c: Context<Env>, item: Item) => ({ ...itemEntry(item, c.req.url), assigned_to_plan: isInAPlan(council, item.id) })

  app.get('/webapi/content/images/recognition-items/:id/:version', (c) => {
    // An empty picture does not match, and `exec` then gives null, which is turned into undefined
    // for `found`. The version in the path is not read; it merely changes the address when the
    // picture's length changes.
    const [, type, bytes] = found(/^data:(.+?);base64,(.*)$/.exec(byId(c.req.param('id')).picture) ?? undefined)
    return c.body(Buffer.from(bytes!, 'base64'), 200, { 'Content-Type': type! })
  })

  for (const [name, texts] of Object.entries(optionLists)) {
    app.get(`${items}/${name}`, c => c.json(texts.map((text, i) => ({ value: String(i + 1), text }))))
  }

  app.get(`${items}/clothsizes`, (c) => {
    const sizes = sizesByClothing[Number(c.req.query('type'))] ?? []
    return c.json(sizes.map(size => ({ value: String(size), text: sizeNames[size - 1] })))
  })

  app.get(items, (c) => {
    acting(c)
    // Any non-empty `all` asks for the managed list and needs a staff role; without it the list
    // holds the chosen items that are active.
    const list = c.req.query('all') ? managedItems(council, asStaff(c)) : offeredItems(council)
    return c.json(list.map(item => entry(c, item)))
  })

  app.get(`${items}/available`, (c) => {
    asStaff(c)
    const others = [...council.recognitionItems.values()].filter(({ id }) => !council.chosenItems.includes(id))
    return c.json(others.filter(item => item.is_vel_item).map(item => entry(c, item)))
  })

  app.get(`${items}/selected`, (c) => {
    asStaff(c)
    const chosen = chosenItems(council).filter(item => item.is_vel_item)
    // Numbered after the council's own items are filtered out, so the sequence has no gaps.
    return c.json(chosen.map((item, i) => ({ ...entry(c, item), Sequence: i + 1 })))
  })

  app.post(`${items}/selected`, async (c) => {
    asStaff(c)
    // The selected list leaves out the council's own items, so the sent ids lack them. Without
    // adding them back, each save would drop them from the selection.
    const own = chosenItems(council).filter(item => !item.is_vel_item).map(item => item.id)
    chooseItems(council, [...await c.req.json<number[]>(), ...own])
    return c.json(true)
  })

  app.get(`${items}/:id`, (c) => {
    asStaff(c)
    return c.json(entry(c, byId(c.req.param('id'))))
  })

  app.post(items, async c => c.json(entry(c, saveItem(council, asStaff(c), await c.req.json<RecognitionItem>()))))

  app.put(items, async (c) => {
    const role = asStaff(c)
    const sent = await c.req.json<RecognitionItem>()
    return c.json(entry(c, saveItem(council, role, sent, byId(sent.id))))
  })

  app.put(`${items}/togglestate/:id`, (c) => {
    // The check comes before the stored item is flipped. An inactive item stays chosen but leaves
    // `offeredItems`.
    const item = mayChange(asStaff(c), byId(c.req.param('id')))
    item.is_active = !item.is_active
    return c.json(true)
  })

  app.delete(`${items}/:id`, (c) => {
    deleteItem(council, asStaff(c), byId(c.req.param('id')))
    return c.json(true)
  })
}
