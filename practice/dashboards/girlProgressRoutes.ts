/*
 * Serves a girl's sales, goals and planned activities, and takes changes to the goals and
 * activities. Requests go through girlOf, which settles whose record is meant: the asking girl's
 * own when no id is given, otherwise one among the girls the role may see. The helpers hand out
 * the stored objects themselves and not copies, so writing to what they return changes the girl's
 * progress. Sales figures are counted afresh from orders for each answer, while goals come from
 * the stored record.
 */
import type { Context } from 'hono'
import { toDollars } from '@/services/tools/money'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Id } from '@/services/vocabulary/id'
import type { GirlSales, RecognitionGoals } from '@/widgets/dashboard/dashboardEntries'
import type { OrderCookieLine } from '@/widgets/orderForm/ordersService'
import { levels } from '../council/data/placeNames'
import type { Council, Girl } from '../council/model'
import { girlsOf, troopsOf } from '../council/scope'
import { customerOrdersOf, isShipped, stands } from '../girlOrders/customerOrders'
import { countOf, linesOf, readLines, sumOf } from '../orders/packageCounts'
import { salesOf } from '../orders/sales'
import { earnedRows } from '../plans/earnings'
import { plansOf } from '../plans/troopPlans'
import { itemEntry } from '../recognitions/itemRecords'
import { acting, found, invalid, mayNot, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { accountOfGirl } from './accounts'
import { progressOf, skills, type Activity } from './dashboardRecords'

export function girlSalesEntry(council: Council, girl: Girl) {
  const sales = salesOf(council, girl)
  // The sales counted above are passed on, so the account and the quantities in this entry rest on
  // the same figures.
  const { owed, paid } = accountOfGirl(council, girl, sales)
  const { goal, recognitionGoal, otherOrders } = progressOf(council, girl)
  // Shipped orders are left out here because they are reported separately under online_order.
  const deliveries = customerOrdersOf(council, girl).filter(order => stands(order) && !isShipped(order))
  const delivered = (source: string) => countOf(sumOf(deliveries.filter(order => order.source === source).map(order => order.packages)))
  // The last row earned is reported as the level reached. Without a plan or an earned row the id
  // is undefined and drops out of the JSON.
  const plan = plansOf(council, girl.troop).main
  return {
    sales: { quantity: countOf(sales.initial) + countOf(sales.transfer), total_owed: toDollars(owed), amount_paid: toDollars(paid) },
    booth: { quantity: countOf(sales.booth), cookie_share: countOf(sales.cookieShare) },
    online_order: {
      ecard_quantity: countOf(sales.shippedEcard),
      biscova_keyed: countOf(sales.shippedKeyed),
      social_link: countOf(sales.shippedSocial),
    },
    girl_delivery: { ecard_quantity: delivered('ECARD'), biscova_keyed: delivered('KEYED'), biscova_social: delivered('SOCIAL') },
    cookies: linesOf(otherOrders),
    sales_goal: goal,
    recognition_goal: recognitionGoal,
    recognition_plan_level_id: plan && earnedRows(council, plan, { packages: countOf(sales.all), level: girl.troop.level }).at(-1)?.id,
  } satisfies GirlSales
}

/**
 * Accepts one to seven digits, as a number or as text: 0 and "150" pass, while -5, 1.5, an empty
 * text and a missing goal are refused.
 */
export function readGoal(goal: unknown) {
  if (!/^\d{1,7}$/.test(String(goal))) invalid('The goal must be a whole number of packages.')
  return Number(goal)
}

/** A girl's sales, goals and activities, for herself and for her volunteers. */
export const routes: Subject = (app, council) => {
  const root = '/webapi/api/girls'
  // Starts above the ids of the suggested activities, which run from 1 to 10. The counter is
  // shared by all girls, so the first activity that a girl adds gets 101.
  let lastActivityId = 100

  /** Without an id, who asks. */
  function girlOf(c: Context<Env>, id?: unknown) {
    // The search runs over the role's own girls, so an id from elsewhere finds nobody, just like
    // an unknown one.
    const role = acting(c)
    return found(id == null ? role.girl : girlsOf(council, role).find(girl => girl.id === Number(id)))
  }
  // This is the stored array itself; the routes below push to it and splice it.
  const activitiesOf = (c: Context<Env>, girlId?: unknown) => progressOf(council, girlOf(c, girlId)).activities
  const activityOf = (c: Context<Env>, id: unknown, girlId?: unknown) =>
    found(activitiesOf(c, girlId).find(activity => activity.id === Number(id)))
  // Suggested activities never carry isOwn, so they can't be edited or deleted, and neither can an
  // own one once it is achieved.
  const isChangeable = ({ isOwn, achieved }: Activity) => !!isOwn && !achieved
  // No girl id is passed on, so this looks among the asking girl's own activities.
  function changeable(c: Context<Env>) {
    const activity = activityOf(c, c.req.param('id'))
    return isChangeable(activity) ? activity : mayNot()
  }
  async function readActivity(c: Context<Env>) {
    const { skill_id, description } = await c.req.json<{ skill_id: Id, description?: string }>()
    // Skill ids count from 1: skill 5 reads skills[4], while 0, 6 or a text that is no number
    // reads undefined and is refused. A description of blanks alone is refused too.
    if (!skills[Number(skill_id) - 1] || !description?.trim()) invalid('Please choose a skill and describe the activity.')
    return { skill_id: Number(skill_id), description }
  }

  app.get(`${root}/sales/:id{[0-9]+}?`, c => c.json(girlSalesEntry(council, girlOf(c, c.req.param('id')))))

  app.patch(`${root}/sales/:part{cookies|sales-goal|recognition-goal}`, async (c) => {
    const sent = await c.req.json<{ girl_id: unknown, cookies?: OrderCookieLine[], sales_goal?: unknown, recognition_goal?: number }>()
    const progress = progressOf(council, girlOf(c, sent.girl_id))
    const part = c.req.param('part')
    // The route's pattern admits three parts, so what reaches the last branch is the recognition
    // goal.
    if (part === 'cookies') progress.otherOrders = readLines(council, sent.cookies)
    else if (part === 'sales-goal') progress.goal = readGoal(sent.sales_goal)
    else progress.recognitionGoal = sent.recognition_goal
    return c.body(null, 204)
  })

  // Uses the first troop of the role, so a girl and her volunteers get the same troop's plan.
  // Without a main plan the answer is null.
  app.get('/webapi/api/recognition-goals', (c) => {
    const plan = plansOf(council, found(troopsOf(council, acting(c, 'Girl', 'Troop'))[0])).main
    if (!plan) return c.json(null)
    // An id that has no recognition item any more is skipped, since flatMap drops the empty array.
    const itemsOf = (ids: number[]) => ids.flatMap(id => council.recognitionItems.get(id) ?? []).map(item => itemEntry(item, c.req.url))
    return c.json<RecognitionGoals>({
      type: enumHelper.isRecognitionPlanBasisLevelType(plan.basis) ? 'LEVEL' : 'RANGE',
      plan: plan.rows.map(({ id, low, high, level, groups }) =>
        ({ id, min: low, max: high, name: levels.find(known => known.id === level)?.name, items_list: groups.map(itemsOf) })),
    })
  })

  // The list is the same for everybody; acting is called for its check on who asks.
  app.get(`${root}/skills`, c => acting(c) && c.json(skills.map((name, i) => ({ id: i + 1, name, image_url: '' }))))

  // The flags come from the same rule that the routes for editing and deleting apply, so the two
  // can't drift apart.
  app.get(`${root}/activity-plan`, c => c.json(activitiesOf(c, c.req.query('girl_id')).map(activity =>
    ({ ...activity, actions: { editable: isChangeable(activity), deletable: isChangeable(activity) } }))))

  app.post(`${root}/activity-plan`, async (c) => {
    // A new activity counts as planned at once. isOwn is what later lets the girl change or delete
    // it.
    activitiesOf(c).push({ ...await readActivity(c), id: ++lastActivityId, plans: true, achieved: false, isOwn: true })
    return c.body(null, 204)
  })

  app.put(`${root}/activity-plan/:id`, async (c) => {
    // changeable runs before the body is read, so a refused activity stays as it was. Skill and
    // description are replaced; id, plans and achieved are kept.
    Object.assign(changeable(c), await readActivity(c))
    return c.body(null, 204)
  })

  app.delete(`${root}/activity-plan/:id`, (c) => {
    const activities = activitiesOf(c)
    // changeable returns the object held in this very array, so indexOf finds it. If it refuses,
    // splice isn't reached.
    activities.splice(activities.indexOf(changeable(c)), 1)
    return c.body(null, 204)
  })

  app.patch(`${root}/activity-plan/plans`, async (c) => {
    const { id, plans } = await c.req.json<{ id: number, plans: boolean }>()
    // Planning isn't bound to isChangeable: suggested activities can be taken up or dropped as
    // well.
    activityOf(c, id).plans = plans
    return c.body(null, 204)
  })

  app.patch(`${root}/activity-plan/achieved`, async (c) => {
    // Achievements are confirmed by volunteers, not by the girl herself.
    if (acting(c).girl) mayNot()
    // Each entry names its own girl, so one request can cover several girls, and access is checked
    // for each of them.
    for (const { id, girl_id, achieved } of await c.req.json<{ id: number, girl_id: string, achieved: boolean }[]>()) {
      activityOf(c, id, girl_id).achieved = achieved
    }
    return c.body(null, 204)
  })
}
