/*
 * Answers searches for districts, service units, cupboards, troops and girls, and gives the
 * details of single records. Those handlers first settle whose role counts, through `acting` or
 * `widestRole`, then take the records within that role's reach, and filter or look up only among
 * these. An id out of reach is therefore answered like one that doesn't exist. The query's filters
 * narrow the result, while `transfer` and `ignore_troop_exists` can choose a larger set to start
 * from.
 */
import type { Context } from 'hono'
import type {
  AddressEntry, ContactEntry, CupboardType, OrganizationDetails, OrganizationSearchHit, OrganizationSearchQuery, RoleEntry, UserDetails,
} from '@/widgets/search/velSearchService'
import type { Subject } from '../server/subject'
import { editsOf } from './editRecords'
import { acting, found, refuse, signedIn, type Env } from '../server/guard'
import type { Council, Cupboard, Girl, Person, Role, RoleName, ServiceUnit, Troop } from './model'
import { girlName, troopName } from './names'
import { cupboardsOf, girlsOf, troopsOf } from './scope'
import { isStaff } from './staff'
import { isOwing, onHand } from './stock'

const roles: RoleName[] = ['Girl', 'Troop', 'Service Unit', 'District', 'Cupboard', 'Delivery Agent', 'Council', 'Sales Rep', 'Admin']

/** Finds organisations and girls, and tells who stands behind them. */
export const routes: Subject = (app, council) => {
  app.post('/webapi/api/organizations/search/:council{[0-9]+}?', async (c) => {
    // A council id in the path asks for the wider search, with the role from `widestRole`. The id
    // of another council gives an empty list, not an error.
    const role = c.req.param('council') ? widestRole(c) : acting(c)
    const query = await c.req.json<OrganizationSearchQuery>()
    return c.json(isOther(council, c.req.param('council')) ? [] : organizations(council, role, query))
  })

  app.post('/webapi/api/users/search/:council{[0-9]+}?', async (c) => {
    const role = c.req.param('council') ? widestRole(c) : acting(c)
    const query = await c.req.json<OrganizationSearchQuery>()
    return c.json(isOther(council, c.req.param('council')) ? [] : girls(council, role, query))
  })

  app.get('/webapi/api/organizations/:id{[0-9]+}', (c) => {
    const role = widestRole(c)
    const id = Number(c.req.param('id'))
    // The query has to tell which kind of record the id belongs to; anything but CUPBOARD is
    // looked up among the troops.
    return c.json(c.req.query('organization_type') === 'CUPBOARD'
      ? cupboardDetails(byId(cupboardsNear(council, role), id))
      : troopDetails(byId(troopsNear(council, role), id)))
  })

  app.get('/webapi/api/organizations/cupboard/:id{[0-9]+}', c =>
    c.json(cupboardDetails(byId(cupboardsNear(council, acting(c)), Number(c.req.param('id'))))))

  app.get('/webapi/api/users/:id{[0-9]+}', c =>
    c.json(girlDetails(council, byId(girlsOf(council, widestRole(c)), Number(c.req.param('id'))))))

  const histories = { 'orders': 'order', 'cookie-shares/tracked': 'tracked', 'recognition-orders': 'recognition' } as const
  // Makes one route for each kind: "/webapi/api/recognition-orders/history/12" asks for the edits
  // of 'recognition' number 12.
  for (const [place, kind] of Object.entries(histories)) {
    app.get(`/webapi/api/${place}/history/:id{[0-9]+}`, (c) => {
      acting(c)
      return c.json(editsOf(council, kind, Number(c.req.param('id'))))
    })
  }

  app.get('/webapi/api/masterdata/roles', (c) => {
    acting(c)
    return c.json(roles.map((name): RoleEntry => ({ value: name, text: name })))
  })
}

/** The council's staff moves a troop's shipped order while it mimics the troop, and looks in the whole council then. */
function widestRole(c: Context<Env>) {
  // While someone mimics, `mimic` holds their own role. Only a Council role counts here: an Admin
  // who mimics a troop still searches as that troop.
  const own = signedIn(c).mimic?.role
  return own?.name === 'Council' ? own : acting(c)
}

/** A record among those that the role may see, or 404. */
const byId = <T extends { id: number }>(records: T[], id: number) => found(records.find(record => record.id === id))

/** There is only one council here; without an id the user's own is meant. */
const isOther = (council: Council, id: string | undefined) => id !== undefined && Number(id) !== council.id

/** The troops with which a role can trade cookies: those of its neighbourhood, not only its own. A girl has but one. */
function troopsNear(council: Council, role: Role): Troop[] {
  // A troop reaches its whole district by way of its unit. Roles with neither unit nor troop, such
  // as a district or a cupboard, already get their full area from `troopsOf`.
  const unit = role.unit ?? role.troop?.unit
  return unit ? unit.district.units.flatMap(({ troops }) => troops) : troopsOf(council, role)
}

/**
 * Lets a cupboard look around as its district would, so that it finds its neighbours and not just
 * itself and those under it. `cupboard` has to be cleared, since `cupboardsOf` tests it first and
 * would never come to the district. The spread leaves the real role unchanged.
 */
const cupboardsNear = (council: Council, role: Role): Cupboard[] =>
  (role.cupboard ? cupboardsOf(council, { ...role, cupboard: undefined, district: role.cupboard.district }) : cupboardsOf(council, role))

function organizations(council: Council, role: Role, query: OrganizationSearchQuery): OrganizationSearchHit[] {
  const { type, transfer } = query
  // The type comes from the request body, where TypeScript checks nothing. Without this test an
  // unknown word would fall through to the districts at the end.
  if (!['DISTRICT', 'SERVICE_UNIT', 'CUPBOARD', 'TROOP'].includes(type)) refuse('This kind of organisation is unknown.')
  const fits = matcher(query.query)
  const inDistrict = within(query.district)
  const inUnit = within(query.service_unit)
  if (type === 'CUPBOARD') {
    const isNamed = within(query.cupboard)
    // A cupboard belongs to a district, not to a unit, so it passes the unit filter when any unit
    // of its district is wanted.
    return (transfer ? cupboardsNear : cupboardsOf)(council, role)
      .filter(({ inactive }) => !inactive)
      .filter(({ id, district }) => inDistrict(district.id) && isNamed(id) && inUnit(...district.units.map(unit => unit.id)))
      .map(cupboard => ({ id: cupboard.id, description: cupboard.name, cupboard_type: typeOf(cupboard) }))
      .filter(hit => fits(hit.description) && (!query.cupboard_type || query.cupboard_type === hit.cupboard_type))
  }

  // A cupboard serves the troops of its district.
  const isServed = within(query.cupboard?.map(id => council.cupboards.get(Number(id))?.district.id ?? 0))
  // An unknown cupboard id has become 0 above rather than being dropped: an emptied list would let
  // every district through, while 0 matches none unless a district has that id.
  const isWanted = ({ id, district }: ServiceUnit) => inUnit(id) && inDistrict(district.id) && isServed(district.id)
  const troops = (transfer ? troopsNear : troopsOf)(council, role).filter(({ unit, inactive }) => !inactive && isWanted(unit))
  if (type === 'TROOP') return troops.map(troop => ({ id: troop.id, description: troopName(troop) })).filter(hit => fits(hit.description))

  // Units are usually read off the troops found, so one without an active troop in reach stays
  // hidden unless staff asks for it. The Set keeps each unit once: three troops of one unit give
  // one hit.
  const units = query.ignore_troop_exists && isStaff(role)
    ? [...council.units.values()].filter(unit => !unit.inactive && isWanted(unit))
    : [...new Set(troops.map(({ unit }) => unit))]
  const places = type === 'SERVICE_UNIT' ? units : [...new Set(units.map(({ district }) => district))]
  return places.map(({ id, name }) => ({ id, description: name })).filter(hit => fits(hit.description))
}

function girls(council: Council, role: Role, query: OrganizationSearchQuery): OrganizationSearchHit[] {
  // Who moves a troop's shipped order asks for all of its girls with this word.
  const fits = matcher(query.query === 'Reassign' ? '' : query.query)
  // Ids within one list are alternatives, but all three lists have to agree.
  const [inTroop, inUnit, inDistrict] = [within(query.troop), within(query.service_unit), within(query.district)]
  return girlsOf(council, role)
    .filter(({ troop }) => inTroop(troop.id) && inUnit(troop.unit.id) && inDistrict(troop.unit.district.id))
    .map(girl => ({ id: girl.id, description: girlName(girl) }))
    .filter(hit => fits(hit.description))
    .sort((a, b) => (a.description < b.description ? -1 : 1))
}

/** "zoe" finds "Zoë". */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()

/**
 * The query is prepared once and each text when it is tested. A blank query fits everything. Words
 * have to stand together as typed: "ann lee" doesn't find "Ann Marie Lee".
 */
function matcher(query = '') {
  const words = plain(query.trim())
  return (text: string) => !words || plain(text).includes(words)
}

/** Whether one of some ids is among those that narrow a search; an empty list lets all through. */
function within(ids: (number | string)[] = []) {
  // Ids may come as strings, and a Set doesn't take "7" for 7, hence the conversion. With 7 and 9
  // wanted, a record that offers 3 and 9 passes, as one match is enough.
  const wanted = new Set(ids.map(Number))
  return (...own: number[]) => !wanted.size || own.some(id => wanted.has(id))
}

/**
 * A cupboard with no master above it counts as a master itself.
 */
const typeOf = ({ master }: Cupboard): CupboardType => (master ? 'REGULAR' : 'MASTER')

const contactOf = ({ firstName, lastName, email, phone }: Person, address?: AddressEntry): ContactEntry =>
  ({ first_name: firstName, last_name: lastName, email, phone, address })

/** Where a troop stands, as its own details and those of its girls tell it. */
const placeOf = (troop: Troop) => ({
  troop_id: troop.id,
  troop_name: troop.number,
  service_unit_id: troop.unit.id,
  service_unit_name: troop.unit.name,
  owing_warning: isOwing(troop),
})

const troopDetails = (troop: Troop): OrganizationDetails => ({
  ...placeOf(troop),
  district_name: troop.unit.district.name,
  contact: contactOf(troop.leader),
  quantity: onHand(troop.stock),
})

const keeperOf = ({ manager, address }: Cupboard) => ({ ...contactOf(manager, address), phone: { work: manager.phone } })

function cupboardDetails(cupboard: Cupboard): OrganizationDetails {
  // Without a master, the spread at the end adds nothing, so the answer has no `master_cupboard`
  // key at all.
  const { name, district, address, stock, master } = cupboard
  return {
    name,
    cupboard_name: name,
    district_name: district.name,
    contact: keeperOf(cupboard),
    address,
    capacity: master ? 2000 : 20_000,
    quantity: onHand(stock),
    ...(master && {
      master_cupboard: {
        id: master.id, name: master.name, contact: keeperOf(master), address: master.address, planned_order_uom: 'CASES',
      },
    }),
  }
}

/**
 * The status depends on whether some role in the council points at this very girl object; a copy
 * of her with the same id would not count.
 */
const girlDetails = (council: Council, girl: Girl): UserDetails => ({
  ...placeOf(girl.troop),
  first_name: girl.firstName,
  last_name: girl.lastName,
  contact: contactOf(girl.caregiver),
  inventory: onHand(girl.stock),
  user_status_id: [...council.roles.values()].some(role => role.girl === girl) ? 3 : 1,
})
