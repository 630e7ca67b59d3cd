/*
 * Serves a troop's goal and a summary of each of its girls, and lets the troop change its goal or
 * description. All routes start from ownTroop, which finds the troop of the acting role. Reading
 * is open to the troop and its girls, changing is asked for as the troop alone. Sold figures are
 * counted from the sales at each request, and only the goal record is stored.
 */
import type { Context } from 'hono'
import type { TroopGirlSummary, TroopGoal } from '@/widgets/dashboard/dashboardEntries'
import { pictureUrl } from '../accounts/profiles'
import type { Council, Girl, RoleName } from '../council/model'
import { girlName } from '../council/names'
import { countOf } from '../orders/packageCounts'
import { salesOf } from '../orders/sales'
import { acting, found, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { goalOfGirl, goalOfTroop } from './dashboardRecords'
import { readGoal } from './girlProgressRoutes'

/** The troop of who asks. */
export function ownTroop(c: Context<Env>, ...roles: RoleName[]) {
  // A troop role carries its troop directly, a girl's role leads to it through the girl. Callers
  // that also serve girls must name that role.
  const { troop, girl } = acting(c, 'Troop', ...roles)
  return found(troop ?? girl?.troop)
}

function girlSummary(council: Council, girl: Girl) {
  // Counted once, as it gives both the number and whether the girl is active: one package is
  // enough.
  const sold = countOf(salesOf(council, girl).all)
  return {
    id: girl.id,
    name: girlName(girl),
    sold,
    goal: goalOfGirl(council, girl),
    cheers: council.troopMessages.filter(message => message.girl === girl).length,
    url: pictureUrl(girl),
    status: 'REGISTERED',
    active: sold > 0,
  } satisfies TroopGirlSummary
}

/** A troop's goal, and how far each of its girls has come. */
export const routes: Subject = (app, council) => {
  const root = '/webapi/api/troops'
  const summaries = (c: Context<Env>) => ownTroop(c, 'Girl').girls.map(girl => girlSummary(council, girl))

  app.get(`${root}/girls`, c => c.json(summaries(c)))
  // The list is made anew for each request, so sorting it in place disturbs nothing. Girls with
  // equal sales keep the troop's order, and without a count the answer is empty.
  app.get(`${root}/girls/top-sellers`, c => c.json(summaries(c).sort((a, b) => b.sold - a.sold).slice(0, Number(c.req.query('count')))))

  app.get(`${root}/goals`, (c) => {
    const troop = ownTroop(c, 'Girl')
    return c.json<TroopGoal>({ ...goalOfTroop(council, troop), sold: countOf(salesOf(council, troop).all) })
  })

  app.patch(`${root}/goals/:part{goal|description}`, async (c) => {
    const troop = ownTroop(c)
    const { goal, description = '' } = await c.req.json<{ goal?: number, description?: string }>()
    // The path decides which field changes, and the other is ignored even if sent. A missing
    // description becomes an empty text.
    const change = c.req.param('part') === 'goal' ? { goal: readGoal(goal) } : { description }
    // The change is laid over the present goal, so setting one field keeps the other.
    council.troopGoals.set(troop, { ...goalOfTroop(council, troop), ...change })
    return c.body(null, 204)
  })
}
