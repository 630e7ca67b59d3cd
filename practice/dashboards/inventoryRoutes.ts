/*
 * Answers inventory requests for a role's organisation or a place below it, with one row for each
 * direct subordinate. The organisation is modelled as a tree of branches whose children and
 * holdings are functions, so just the requested part is counted. A request builds the role's own
 * branch, searches downwards from it if another type is asked for, and then adds up the holdings
 * of the rows. Since the search starts at the role's own branch, it can't reach places outside it.
 */
import type { OrganizationInventory } from '@/components/dashboards/organisation/organizationDashboardService'
import type { Council, Cupboard, District, Girl, Role, ServiceUnit, Troop } from '../council/model'
import { girlName } from '../council/names'
import { addTo } from '../orders/packageCounts'
import { acting, found } from '../server/guard'
import type { Subject } from '../server/subject'
import { goalOfGirl, goalOfTroop } from './dashboardRecords'
import { holdingOfCupboard, holdingOfSeller, sumOfHoldings, type Holding } from './holdings'

/** A place in the council's tree. What lies below it is counted only when it is asked for. */
interface Branch {
  id: number
  name: string
  type: string
  subType?: string
  goal?: number
  below(): Branch[]
  /** Without its own, it holds what its branches hold. */
  holding?(): Holding
}

function ownBranch(council: Council, role: Role): Branch {
  const ofGirl = (girl: Girl): Branch => ({
    id: girl.id, name: girlName(girl), type: 'GIRL', goal: goalOfGirl(council, girl),
    // The empty list ends the tree here.
    below: () => [], holding: () => holdingOfSeller(council, girl),
  })
  const ofTroop = (troop: Troop): Branch => ({
    id: troop.id, name: troop.number, type: 'TROOP', subType: 'GIRL', goal: goalOfTroop(council, troop).goal,
    // A troop has a holding of its own and isn't summed from its girls, because it also has stock
    // that no girl has been given.
    below: () => troop.girls.map(ofGirl), holding: () => holdingOfSeller(council, troop),
  })
  const ofCupboard = (cupboard: Cupboard): Branch =>
    ({ id: cupboard.id, name: cupboard.name, type: 'CUPBOARD', below: () => [], holding: () => holdingOfCupboard(council, cupboard) })
  // Units and districts have no holding of their own, so theirs is the sum of what lies below.
  const ofUnit = ({ id, name, troops }: ServiceUnit): Branch =>
    ({ id, name, type: 'SERVICEUNIT', subType: 'TROOP', below: () => troops.map(ofTroop) })
  const ofDistrict = ({ id, name, units }: District): Branch =>
    ({ id, name, type: 'DISTRICT', subType: 'SERVICEUNIT', below: () => units.map(ofUnit) })

  // A role tied to no cupboard, unit or district gets the whole council.
  if (role.cupboard) return ofCupboard(role.cupboard)
  if (role.unit) return ofUnit(role.unit)
  if (role.district) return ofDistrict(role.district)
  // Cupboards stand beside the districts, directly below the council.
  const below = () => [...[...council.districts.values()].map(ofDistrict), ...[...council.cupboards.values()].map(ofCupboard)]
  return { id: council.id, name: council.name, type: 'COUNCIL', subType: 'DISTRICT', below }
}

/**
 * Descends until a branch has its own holding. Troops and cupboards do, so the recursion goes no
 * deeper than them.
 */
const holdingOf = (branch: Branch): Holding => branch.holding?.() ?? sumOfHoldings(branch.below().map(holdingOf))

/** What a cupboard has handed on is in the troops' figures: the whole counts it only there. */
const partOfWhole = ({ type }: Branch, holding: Holding): Holding =>
  (type === 'CUPBOARD' ? { ...holding, ordered: addTo({ ...holding.ordered }, holding.sold, -1), sold: {} } : holding)

function findBranch(branch: Branch, type: string, id: number): Branch | undefined {
  // Once the type matches, a wrong id ends this path, as no branch contains another of its own
  // type.
  if (branch.type === type) return branch.id === id ? branch : undefined
  // Troops are the lowest places that can be opened; a search for a girl ends here without a
  // result.
  if (branch.subType === 'GIRL') return
  return branch.below().map(lower => findBranch(lower, type, id)).find(Boolean)
}

/** The inventory of a role's organisation, and of any that lies below it. */
export const routes: Subject = (app, council) => {
  // Products without a figure get 0, so each list of cookies has the same length. Donation
  // products are left out there and reported under cookie_share.
  const entriesOf = ({ ordered, sold, donated, shared, lastSeason }: Holding) => ({
    cookies: council.products.filter(({ donation }) => !donation).map(({ id }) =>
      ({ id, ordered: ordered[id] ?? 0, sold: sold[id] ?? 0, donated: donated[id] ?? 0, last_year_sold: lastSeason[id] ?? 0 })),
    cookie_share: Object.entries(shared).map(([id, count]) => ({ id: Number(id), sold: count })),
  })

  app.get('/webapi/api/organizations/inventory', (c) => {
    const own = ownBranch(council, acting(c, 'Service Unit', 'District', 'Cupboard', 'Delivery Agent', 'Council', 'Sales Rep', 'Admin'))
    const { organization_type: type, organization_id: id } = c.req.query()
    // Without a type, or with the role's own type, the id is ignored and the role's own branch is
    // shown.
    const branch = type && type !== own.type ? found(findBranch(own, type, Number(id))) : own
    // Rows keep their full holdings; the correction for cupboards is made just for the total.
    const rows = branch.below().map(row => ({ row, holding: holdingOf(row) }))
    // A cupboard that ordered 145 and passed 40 to troops shows both figures in its row, but adds
    // 105 ordered and none sold to the council's total. Otherwise those 40 would count twice.
    return c.json<OrganizationInventory>({
      organization_name: branch.name,
      organization_type: branch.type,
      organization_subordinates_type: branch.subType ?? null,
      ...entriesOf(branch.holding?.() ?? sumOfHoldings(rows.map(({ row, holding }) => partOfWhole(row, holding)))),
      subordinates: rows.map(({ row: { id, name, type, subType, goal }, holding }) =>
        ({ id, name, type, subordinates_type: subType, goal, ...entriesOf(holding) })),
    })
  })
}
