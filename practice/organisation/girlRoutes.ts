/*
 * Lists, shows, stores and deletes the girls of troops. What a user reaches depends on the role:
 * `girlBy` and `troopBy` look up records for that role, and `manager` shuts out troop volunteers
 * where girls are added or deleted. All saving runs through `store`, which lets a troop volunteer
 * change only part of a girl's record. Saving may also update her account or invite her to one.
 */
import type { Context } from 'hono'
import type { TroopGirl, TroopGirlListRow } from '@/components/organisation/troopGirlManagement/troopGirlService'
import { asPerson } from '../accounts/invitationRecords'
import { userOfGirl } from '../accounts/profiles'
import type { Girl, Role } from '../council/model'
import { girlName } from '../council/names'
import { girlsOf, troopsOf } from '../council/scope'
import { optionsOf } from '../office/officeForms'
import { mainPlansUnder, planIdsOf } from '../plans/troopPlans'
import { acting, found, mayNot, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { contactEntry, inviteGirl, refuseWithoutAddress, sentPerson } from './contacts'
import { moveGirl } from './moves'
import { dropRoles, idsAfter } from './register'
import { troopBy, volunteer } from './troopRoutes'

declare module '../council/model' {
  interface Girl {
    /** With the national body, where the office has entered it. */
    memberId?: string
    /** The main recognition plan that she has chosen. */
    planId?: number
  }
}

/**
 * Until a number is entered, her own id stands in, filled up to twelve digits: 57 becomes
 * 000000000057.
 */
const memberIdOf = (girl: Girl) => girl.memberId ?? String(girl.id).padStart(12, '0')

/** A troop's own volunteers have a roster. */
const mayManage = (role: Role) => role.name !== 'Troop'

export const routes: Subject = (app, council) => {
  const root = '/webapi/api/girls'
  const nextId = idsAfter(council.girls)
  const manager = (c: Context<Env>) => (mayManage(volunteer(c)) ? volunteer(c) : mayNot())
  // The search covers only the girls within the role's scope, so a girl of somebody else's troop
  // is handled like one who doesn't exist.
  const girlBy = (role: Role, id: unknown) => found(girlsOf(council, role).find(girl => girl.id === Number(id)))

  // Gathers the parties of all orders once and returns the test, so that the list needn't go
  // through the orders again for each girl. Make a new one for each request, as it doesn't see
  // later orders.
  function transactionCheck() {
    const parties = new Set(council.orders.list().flatMap(({ from, to }) => [from, to]))
    // Stock that isn't zero counts as well, even without an order.
    return (girl: Girl) => parties.has(girl) || Object.values(girl.stock).some(Boolean)
  }

  app.get('/ported/girl/permission', c => c.json(Number(mayManage(volunteer(c)))))
  app.get('/webapi/api/me/troops', c =>
    c.json(troopsOf(council, acting(c)).map(({ id, number }) => ({ value: String(id), text: number }))))

  app.get('/ported/girl/list', (c) => {
    const hasTransactions = transactionCheck()
    return c.json(girlsOf(council, volunteer(c)).map((girl): TroopGirlListRow => ({
      GirlID: girl.id,
      FirstName: girl.firstName,
      LastName: girl.lastName,
      WFNAID: memberIdOf(girl),
      Grade: String(girl.grade || 'K'),
      ParentName: girlName(girl.caregiver).trim(),
      ParentEmail: girl.caregiver.email,
      TroopDesc: girl.troop.number,
      ServiceUnitDesc: girl.troop.unit.name,
      DistrictDesc: girl.troop.unit.district.name,
      HasTransactions: hasTransactions(girl),
    })))
  })

  app.get(`${root}/main_recognition_plans`, (c) => {
    const { proceed } = planIdsOf(council, troopBy(council, volunteer(c), c.req.query('troopId')))
    return c.json(optionsOf(mainPlansUnder(council, proceed).filter(plan => plan.active)))
  })

  app.get(`${root}/create`, c =>
    manager(c) && c.json({ id: 0, recognitionplan_enabled: true, create_account: false, parent: null }))

  app.get(`${root}/info/:id`, (c) => {
    const girl = girlBy(volunteer(c), c.req.param('id'))
    // Her own choice goes before the troop's main plan. A `main` of 0 means there is none: it is
    // sent as null, and the choice of a plan is switched off.
    const { main } = planIdsOf(council, girl.troop)
    return c.json<TroopGirl>({
      id: girl.id,
      troop_id: girl.troop.id,
      first_name: girl.firstName,
      last_name: girl.lastName,
      nickname: girl.nickName,
      wfna_id: memberIdOf(girl),
      grade_id: girl.grade,
      recognitionplan_id: girl.planId ?? (main || null),
      recognitionplan_enabled: main > 0,
      clothsizes: { apparel: girl.sizes?.apparel || null, sock: girl.sizes?.sock || null },
      user_exists: Boolean(userOfGirl(council, girl)),
      parent: contactEntry(girl.caregiver)!,
    })
  })

  // Stores a new girl when `known` is missing, else changes the known one in place. The refusals
  // in this function stand before the first assignment, so a refused save leaves her record as it
  // was. A new girl enters `council.girls` only in the branch for managing roles, so callers
  // without `known` must pass a role from `manager`.
  function store(role: Role, sent: TroopGirl, known?: Girl) {
    const [troop, caregiver] = [troopBy(council, role, sent.troop_id), sentPerson(sent.parent)]
    // The comparison includes the numbers made up from ids: entering 000000000057 is refused while
    // girl 57 has no number of her own.
    const isTaken = sent.wfna_id && [...council.girls.values()].some(other => other !== known && memberIdOf(other) === sent.wfna_id)
    if (isTaken) refuse(`Another girl has the WFNAID ${sent.wfna_id}.`)
    const account = known && userOfGirl(council, known)
    // Only a new account needs the caregiver's address. A girl who has one already can be saved
    // without it.
    if (sent.create_account && !account) refuseWithoutAddress(caregiver)
    const girl: Girl = known ?? { id: nextId(), firstName: '', lastName: '', nickName: '', grade: 0, troop, caregiver, stock: {} }
    const { apparel, sock } = sent.clothsizes
    // These three are all that a troop volunteer can change; names, number, caregiver and troop
    // follow for managing roles only.
    Object.assign(girl, { grade: sent.grade_id ?? 0, planId: sent.recognitionplan_id ?? undefined, sizes: { apparel, sock } })
    if (mayManage(role)) {
      Object.assign(girl, {
        firstName: sent.first_name,
        lastName: sent.last_name,
        nickName: sent.nickname ?? '',
        memberId: sent.wfna_id ?? '',
        caregiver,
      })
      moveGirl(girl, troop)
      council.girls.set(girl.id, girl)
      // This comes after the assignments, since `asPerson` must read the new names and caregiver.
      // An existing account is brought up to date, and no second one is made even if the form asks
      // for it.
      if (account) Object.assign(account, asPerson(girl))
      else if (sent.create_account) inviteGirl(council, girl)
    }
    return { StatusCode: girl.id, Message: `${girlName(girl)} has been saved.` }
  }

  app.put(root, async (c) => {
    const sent = await c.req.json<TroopGirl>()
    return c.json(store(volunteer(c), sent, girlBy(volunteer(c), sent.id)))
  })

  // A namesake in the same troop is a question, not a refusal: -1 goes back in place of an id, and
  // nothing is stored. The route `create-forced` takes the same data and leaves the question out.
  app.post(root, async (c) => {
    const [role, sent] = [manager(c), await c.req.json<TroopGirl>()]
    const name = `${sent.first_name} ${sent.last_name}`
    const hasNamesake = troopBy(council, role, sent.troop_id).girls.some(girl => girlName(girl) === name)
    return c.json(hasNamesake ? { StatusCode: -1, Message: `This troop has a ${name} already. Add another one?` } : store(role, sent))
  })

  app.post(`${root}/create-forced`, async c => c.json(store(manager(c), await c.req.json<TroopGirl>())))

  app.delete(`${root}/:id`, (c) => {
    const girl = girlBy(manager(c), c.req.param('id'))
    if (transactionCheck()(girl)) refuse(`${girlName(girl)} has transactions.`)
    council.girls.delete(girl.id)
    // The troop keeps its own list of girls besides the council's map, so she has to leave both.
    girl.troop.girls = girl.troop.girls.filter(other => other !== girl)
    dropRoles(council, girl)
    return c.body(null, 204)
  })
}
