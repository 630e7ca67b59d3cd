/*
 * Serves the requests that both kinds of plans share, with their differences handed in as a
 * PlanKind. A sent plan passes through the kind's read into the plans map, and stored plans go out
 * through entry. The map belongs to the council and is changed in place. The staff check is
 * registered before the routes, as Hono runs handlers in the order of their registration; routes
 * that a caller adds under the same root afterwards stand behind it too. The kinds call readRows
 * from their own read.
 */
import type { Context } from 'hono'
import type { RecognitionPlanRow } from '@/components/plans/recognitionPlan'
import { staff } from '../council/staff'
import { acting, found, invalid, refuse, type Env } from '../server/guard'
import { done, refused } from '../server/ported'
import type { App } from '../server/subject'
import type { Plan, PlanRow } from './planRecords'

type Named = Pick<Plan, 'id' | 'name'>

/** What the two kinds of plans differ in. */
interface PlanKind<Stored extends Plan, Sent> {
  root: string
  plans: Map<number, Stored>
  entry(plan: Stored, requestUrl: string): unknown
  /** The plan as it is to be stored. */
  read(sent: Sent, id: number, known?: Stored): Stored
  /** Why it can't be deleted now, if so. */
  keeps(plan: Stored): string | undefined
  /**
   * Runs once the plan has left the map, to clear what still refers to it.
   */
  afterDelete?(plan: Stored): void
}

/** The requests that proceed plans and recognition plans share, of the current screens and of the older ones. */
export function planResource<Stored extends Plan, Sent extends Named>(app: App, kind: PlanKind<Stored, Sent>) {
  const { root, plans } = kind
  // The digits in the pattern keep paths such as /plans or /create from being taken for an id.
  const onePlan = `${root}/:id{[0-9]+}`
  const named = (c: Context<Env>) => found(plans.get(Number(c.req.param('id') ?? c.req.query('id'))))
  // Grows with new plans and is never lowered, so a deleted plan's id isn't given again. If the
  // highest id is 12 at the start, the first new plan gets 113.
  let lastId = Math.max(...plans.keys()) + 100

  function makeDefault(chosen: Stored) {
    for (const plan of plans.values()) plan.isDefault = plan === chosen
  }

  async function save(c: Context<Env>) {
    const sent = await c.req.json<Sent>()
    // A PUT names its plan in the path or, at the bare root, in the body; a POST has no known
    // plan.
    const known = c.req.method === 'PUT' ? found(plans.get(Number(c.req.param('id') ?? sent.id))) : undefined
    const name = sent.name?.trim() || invalid('A plan needs a name.')
    // Names are compared trimmed and without regard to case, and the plan itself is left out so
    // that it can keep its name.
    const isTaken = [...plans.values()].some(plan => plan !== known && plan.name.toLowerCase() === name.toLowerCase())
    if (isTaken) refuse(`There is a plan named ${name} already.`)
    const read = kind.read({ ...sent, name }, known?.id ?? ++lastId, known)
    // A known plan is changed in place, because recognition orders hold the plan object itself and
    // other code compares plans by identity.
    const plan = known ? Object.assign(known, read) : read
    plans.set(plan.id, plan)
    if (plan.isDefault) makeDefault(plan)
    return c.json(kind.entry(plan, c.req.url))
  }

  function toggle(c: Context<Env>) {
    const plan = named(c)
    plan.active = !plan.active
    return `${plan.name} is ${plan.active ? 'active' : 'inactive'} now.`
  }

  app.use(`${root}/*`, async (c, next) => {
    acting(c, ...staff)
    await next()
  })

  app.get(`${root}/plans`, (c) => {
    const types = c.req.query('planTypeIds')?.split(',').map(Number)
    // A request without planTypeIds lists all plans; "1,3" lists types 1 and 3.
    const listed = [...plans.values()].filter(plan => types?.includes(plan.type) ?? true)
    return c.json(listed.map(plan => kind.entry(plan, c.req.url)))
  })
  app.get(onePlan, c => c.json(kind.entry(named(c), c.req.url)))
  app.post(root, save)
  app.put(root, save)
  app.put(onePlan, save)
  app.put(`${root}/togglestate/:id`, c => c.json(done(toggle(c))))
  app.post(`${root}/setactivationstate`, c => c.json(toggle(c)))

  app.put(`${root}/setdefault/:id`, (c) => {
    makeDefault(named(c))
    return c.json(true)
  })

  app.delete(onePlan, (c) => {
    const plan = named(c)
    const Message = kind.keeps(plan)
    if (Message) return c.json(refused({ Message }))
    plans.delete(plan.id)
    kind.afterDelete?.(plan)
    return c.json(done(`${plan.name} has been deleted.`))
  })

  return { named }
}

type SentRow = Pick<RecognitionPlanRow, 'id' | 'low' | 'high' | 'troop_level_id'>

/** Numbers the new rows of a plan, and puts all in their order. */
export function readRows<Sent extends SentRow, Content>(sent: Sent[], plan: Pick<Plan, 'id'>, content: (row: Sent) => Content) {
  // New rows are numbered from above both the plan's hundredfold and the highest id sent: plan 7
  // with rows 701 and one without an id gives the latter 702.
  let lastId = Math.max(plan.id * 100, ...sent.map(row => row.id ?? 0))
  const rows = sent.map((row): PlanRow & Content => ({
    id: row.id || ++lastId,
    ...(row.troop_level_id ? { level: Number(row.troop_level_id) } : { low: Number(row.low), high: Number(row.high) }),
    ...content(row),
  }))
  // Written as a negation so that a bound that is no number, which compares false with anything,
  // is turned down as well.
  if (rows.some(row => !row.level && !(row.low! <= row.high!))) invalid('A range can\'t end below its minimum.')
  return rows.sort((a, b) => (a.level ?? a.low!) - (b.level ?? b.low!))
}
