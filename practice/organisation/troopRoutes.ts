/*
 * Serves the troop list, the single troop with the choices for its form, and the saving, switching
 * and deleting of troops. Requests pass through a role check first, and troopBy then searches only
 * the troops within that role's scope. A save runs in a fixed order: find role, troop and unit,
 * refuse what is wrong, and only then change anything. store writes what the role may change,
 * guided by the same actionsOf flags that the page receives. A troop's data is spread over the
 * troop itself, its file, and the council's plans and accounts, which are kept by troop id.
 */
import type { Context } from 'hono'
import type { TroopListRow, TroopRecord } from '@/components/organisation/troopManagement/troopService'
import { levels } from '../council/data/placeNames'
import type { Council, Role, Troop } from '../council/model'
import { troopName } from '../council/names'
import { troopsOf } from '../council/scope'
import { isStaff, staff } from '../council/staff'
import { isOwing } from '../council/stock'
import { optionsOf } from '../office/officeForms'
import { linkDetails } from '../online/linkDetails'
import { plansOnOffer } from '../plans/troopPlans'
import { acting, found, mayNot, refuse, type Env } from '../server/guard'
import { done, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { inviteVolunteer, refuseSharedAddress, sentPerson } from './contacts'
import { moveTroop } from './moves'
import { dropRoles, idsAfter } from './register'
import { actionsOf, blankTroop, masked, troopRecord } from './troopRecord'

/**
 * Gives the role of whoever is signed in, if it is one of these. Handlers use the returned role to
 * narrow what they read.
 */
export const volunteer = (c: Context<Env>) => acting(c, ...staff, 'District', 'Service Unit', 'Troop')
/**
 * A troop outside the role's scope is treated just like one that doesn't exist. The id may come as
 * text from path or query, hence the conversion.
 */
export const troopBy = (council: Council, role: Role, id: unknown) =>
  found(troopsOf(council, role).find(troop => troop.id === Number(id)))

export const routes: Subject = (app, council) => {
  const root = '/webapi/api/troops'
  const nextId = idsAfter(council.troops)
  const hasTransactions = (troop: Troop) => council.orders.ofTroop(troop).length > 0
  // The units a role may choose from: all for the staff, a district's own, and otherwise a single
  // one, which for a troop is the unit it belongs to.
  const unitsOf = (role: Role) =>
    (isStaff(role) ? [...council.units.values()] : role.district?.units ?? [role.unit ?? role.troop!.unit])
  const record = (c: Context<Env>, troop: Troop) =>
    c.json(troopRecord(council, volunteer(c), troop, new URL(c.req.url).origin))
  // Gives the role like volunteer does, but only if it may manage troops; otherwise mayNot ends
  // the request.
  const manager = (c: Context<Env>) => (actionsOf(council, volunteer(c)).can_manage_troop ? volunteer(c) : mayNot())
  // The main plans' route passes its id parameter as the proceed plan. If that is undefined, the
  // default takes over and proceedPlanId is read instead.
  const offer = (c: Context<Env>, proceed = c.req.query('proceedPlanId')) =>
    volunteer(c) && plansOnOffer(council, Number(proceed), Number(c.req.query('recognitionPlanId')))

  app.get(root, (c) => {
    const role = volunteer(c)
    const action = { can_manage_troop: actionsOf(council, role).can_manage_troop, can_manage_girls: true }
    return c.json(troopsOf(council, role).map((troop): TroopListRow => ({
      id: troop.id,
      active: !troop.inactive,
      districtdesc: troop.unit.district.name,
      serviceunitdesc: troop.unit.name,
      troopdesc: troop.number,
      primary_contact: { first_name: troop.leader.firstName, last_name: troop.leader.lastName, email: troop.leader.email },
      has_girls: troop.girls.length > 0,
      has_transactions: hasTransactions(troop),
      action,
    })))
  })

  app.get(`${root}/create`, c => c.json(blankTroop(council, manager(c))))
  app.get(`${root}/current`, c => record(c, acting(c, 'Troop').troop!))
  // The pattern takes digits only, so that words such as create, current or troop_levels can't be
  // mistaken for an id.
  app.get(`${root}/:id{[0-9]+}`, c => record(c, troopBy(council, volunteer(c), c.req.param('id'))))

  app.get(`${root}/troop_levels`, c => acting(c) && c.json(levels.map(({ id, name }) => ({ value: String(id), text: name }))))
  app.get(`${root}/service_units`, c => c.json(optionsOf(unitsOf(volunteer(c)))))
  app.get(`${root}/proceed_plans`, c =>
    volunteer(c) && c.json(optionsOf([...council.proceedPlans.values()].filter(plan => plan.active && plan.type === 1))))
  app.get(`${root}/proceed_plan_notes`, c =>
    volunteer(c) && c.json({ notes: council.proceedPlans.get(Number(c.req.query('id')))?.notes }))
  app.get(`${root}/main_recognition_plans`, c => c.json(optionsOf(offer(c, c.req.query('id')).main)))
  app.get(`${root}/troop_recognition_plans`, c => c.json(optionsOf(offer(c).troop)))
  app.get(`${root}/early_recognition_plan`, (c) => {
    const { early } = offer(c)
    // optionsOf works on lists, so the single plan is wrapped and unwrapped again. Null tells the
    // page that there is no early plan.
    return c.json(early ? optionsOf([early])[0] : null)
  })

  app.get(`${root}/shareable-details`, (c) => {
    // Called for its check alone: a troop out of the role's reach ends the request before any link
    // details are given.
    troopBy(council, volunteer(c), c.req.query('troopId'))
    return c.json(linkDetails(c.req.query('url'), Number(c.req.query('type'))))
  })

  app.on(['POST', 'PUT'], root, async (c) => {
    const sent = await c.req.json<TroopRecord>()
    // Making a troop needs the right to manage troops, while changing one is open to any volunteer
    // role that has it in scope. What such a role can change is narrowed further down.
    const role = c.req.method === 'POST' ? manager(c) : volunteer(c)
    const known = c.req.method === 'POST' ? undefined : troopBy(council, role, sent.id)
    // Searched among the role's own units, so a troop can't be put into a unit beyond them. The
    // ids are compared strictly, so a number sent as text finds nothing.
    const unit = unitsOf(role).find(({ id }) => id === sent.serviceunit_id) ?? refuse('Please choose a service unit.')
    // Has to come before the first assignment, since the lines below change the stored troop
    // directly and nothing would undo them.
    refuseWrong(council, sent, known)
    // Number, level and leader are only placeholders for a new troop. The role has passed manager,
    // so the lines below and store replace them.
    const troop = known ?? { id: nextId(), number: '', level: 1, unit, leader: sentPerson(), girls: [], stock: {} }
    // Without this right the number, the active state and the unit sent along are ignored, and the
    // rest is still saved.
    if (actionsOf(council, role).can_manage_troop) {
      Object.assign(troop, { number: sent.troopdesc, inactive: !sent.active })
      moveTroop(troop, unit)
    }
    council.troops.set(troop.id, troop)
    store(council, role, troop, sent)
    return c.body(null, 204)
  })

  app.post('/ported/troop/setactivationstate', (c) => {
    const troop = troopBy(council, manager(c), c.req.query('id'))
    // Flips the state instead of taking one from the request, so sending the same request twice
    // restores the first state.
    troop.inactive = !troop.inactive
    return c.json(`${troopName(troop)} is ${troop.inactive ? 'inactive' : 'active'} now.`)
  })

  app.post('/ported/troop/delete', (c) => {
    const troop = troopBy(council, manager(c), c.req.query('id'))
    // Girls and orders refer to the troop, so it must have neither before it goes.
    if (troop.girls.length || hasTransactions(troop)) return c.json(refused({ Message: `${troopName(troop)} has girls or orders.` }))
    council.troops.delete(troop.id)
    // The unit keeps its own list of troops. Taking the troop out of the council's map alone would
    // leave it there.
    troop.unit.troops = troop.unit.troops.filter(other => other !== troop)
    dropRoles(council, troop)
    return c.json(done(`${troopName(troop)} has been deleted.`))
  })
}

/**
 * The troop being saved is left out of the comparison, so it can keep its number. 999 expected
 * girls pass and 1000 don't. The booth's days compare as text, which works because year, month and
 * day stand in that order; two nulls are equal and pass.
 */
function refuseWrong(council: Council, sent: TroopRecord, known?: Troop) {
  const isTaken = [...council.troops.values()].some(other => other !== known && other.number === sent.troopdesc)
  const reasons = [
    isTaken && `Troop ${sent.troopdesc} exists already.`,
    Number(sent.expected_girls_selling) > 999 && 'At most 999 girls can be expected to sell.',
    String(sent.virtual_booth_end) < String(sent.virtual_booth_start) && 'The virtual booth can\'t end before it begins.',
  ].filter(reason => reason !== false)
  // The reasons are collected first, so that they are told together. The addresses are checked
  // only if there are none.
  if (reasons.length) refuse(...reasons)
  refuseSharedAddress(council, [
    ...sent.create_primary_contact ? [sentPerson(sent.primary_contact)] : [],
    ...sent.create_alternate_contact ? [sentPerson(sent.alternate_contact)] : [],
  ])
}

/** Takes what this role may change. */
function store(council: Council, role: Role, troop: Troop, sent: TroopRecord) {
  // Creates the file on first use. The constant refers to the troop's own object, so the
  // assignments below reach the troop.
  const file = troop.file ??= {}
  const alternate = sentPerson(sent.alternate_contact)
  // Zero or a blank becomes undefined, and the record then shows the number of girls instead.
  Object.assign(file, { alternate, notes: sent.notes, expectedGirls: Number(sent.expected_girls_selling) || undefined })
  council.troopPlans.set(troop.id, {
    proceed: sent.proceedplan_id,
    main: sent.main_recognitionplan_id,
    early: sent.early_recognitionplan_id ?? 0,
    troop: sent.troop_recognitionplan_id,
  })
  // The page holds only masked digits and sends them back. If 123456789 is stored and *****6789
  // comes back, nothing was typed and the stored number stays; anything else replaces it. If both
  // numbers end up empty, the account is removed.
  if (actionsOf(council, role).can_edit_bank_info) {
    const bank = council.troopAccounts.get(troop.id)
    const unmasked = (shown?: string | null, stored = '') => (shown === masked(stored) ? stored : shown ?? '')
    const [account, routing] = [unmasked(sent.masked_account, bank?.account), unmasked(sent.masked_routing, bank?.routing)]
    if (account || routing) council.troopAccounts.set(troop.id, { account, routing })
    else council.troopAccounts.delete(troop.id)
  }
  if (sent.virtual_booth_start && sent.virtual_booth_end) {
    // Cuts off the time that troopRecord adds, so that the booth keeps plain days and the time
    // isn't added twice.
    const [start, end] = [sent.virtual_booth_start.slice(0, 10), sent.virtual_booth_end.slice(0, 10)]
    troop.virtualBooth = { start, end, delivers: sent.allow_virtual_booth_delivery === true }
  }
  if (sent.create_alternate_contact) inviteVolunteer(council, alternate, troop)
  // A troop's own role ends here. It may invite an alternate contact, which is why that happens
  // above, but level, leader, documents and the owing warning belong to the roles above it.
  if (role.name === 'Troop') return
  Object.assign(troop, { level: sent.trooplevel_id, leader: sentPerson(sent.primary_contact) })
  Object.assign(file, { hasDocuments: sent.ach_approved, keepsLinkToItself: !sent.share_directship_link_with_wfna })
  // Written only if the staff sent something other than what isOwing says now, so an ordinary save
  // leaves the troop's owing value alone.
  if (isStaff(role) && sent.owing_warning !== isOwing(troop)) troop.owing = sent.owing_warning
  // Reads the troop's leader and so has to follow the assignment above; earlier it would invite
  // the previous one.
  if (sent.create_primary_contact) inviteVolunteer(council, troop.leader, troop)
}
