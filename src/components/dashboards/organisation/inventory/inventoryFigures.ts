import { toCents } from '@/services/tools/money'
import { sum } from '@/services/tools/sum'
import { mapCookies, type Named, type Product } from '@/widgets/dashboard/breakdown'
import { convertToCases, notAvailable, showShare } from '@/widgets/dashboard/figures'
import type { Holdings, InventoryEntry, OrganizationInventory } from '../organizationDashboardService'

type Entries = Named<InventoryEntry>[]
type Quantity = 'ordered' | 'sold' | 'donated'
export type Totals = Record<Quantity | 'onHand' | 'cookieShare', number>

interface Breakdowns { cookies: Entries, cookieShare: Entries }

/** How a request names an organisation: by its id and its type as the server spells it. */
export interface OrganizationKey { id: number, sentType: string }

/** An organisation directly below the one on view. Its totals are in the unit of the rows. */
export interface InventoryRow extends OrganizationKey, Breakdowns, Omit<Totals, 'cookieShare'> {
  name: string
  type: string
  subType: string
  goal: number
  shared: number
}

/** The organisation on view. Type codes are in capitals. */
export interface Organization extends OrganizationKey, Breakdowns {
  name: string
  type: string
  /** The type of its rows, which decides the unit. */
  subType: string
  hasParent: boolean
  /** Packages, also of products that the user doesn't know. */
  sold: number
  rows: InventoryRow[]
}

const words: Record<string, string> = {
  COUNCIL: 'Council', DISTRICT: 'District', SERVICEUNIT: 'Service Unit', TROOP: 'Troop', GIRL: 'Girl',
}
export const displayVolunteerType = (type: string) => words[type] ?? notAvailable
export const displayVolunteerTypePlural = (type: string) => (words[type] ? `${words[type]}s` : notAvailable)

const codeOf = (type?: string | null) => type?.toUpperCase() || notAvailable
const packagesOf = (entries: InventoryEntry[] | null | undefined, quantity: Quantity) =>
  sum((entries ?? []).map(entry => entry[quantity]))

const breakdownsOf = ({ cookies, cookie_share }: Holdings, products: Product[]): Breakdowns =>
  ({ cookies: mapCookies(cookies, products), cookieShare: mapCookies(cookie_share, products) })

export function toOrganization(id: number, reply: OrganizationInventory, products: Product[], hasParent = false): Organization {
  const type = codeOf(reply.organization_type)
  const subType = codeOf(reply.organization_subordinates_type)
  // A cupboard has nothing below it: it is its own only row.
  const subordinates = type === 'CUPBOARD' ? [{ ...reply, id, name: reply.organization_name, type }] : reply.subordinates ?? []
  const inUnit = (packages: number) => convertToCases(packages, type === 'CUPBOARD' ? type : subType)

  const rows = subordinates.map((row): InventoryRow => {
    const breakdowns = breakdownsOf(row, products)
    const total = (quantity: Quantity) => inUnit(packagesOf(row.cookies, quantity))
    return {
      ...breakdowns,
      id: row.id,
      name: row.name ?? '',
      type: codeOf(row.type),
      sentType: row.type || notAvailable,
      subType: codeOf(row.subordinates_type),
      goal: inUnit(row.goal ?? 0),
      ordered: total('ordered'),
      sold: total('sold'),
      donated: total('donated'),
      onHand: total('ordered') - total('sold') - total('donated'),
      shared: inUnit(packagesOf(breakdowns.cookieShare, 'sold')),
    }
  })
  const name = reply.organization_name || notAvailable
  const sentType = reply.organization_type || notAvailable
  const sold = packagesOf(reply.cookies, 'sold')
  return { ...breakdownsOf(reply, products), id, name, type, sentType, subType, hasParent, sold, rows }
}

function totalsBy(add: (entries: Entries, quantity: Quantity) => number, holders: Breakdowns[]): Totals {
  const total = (quantity: Quantity) => sum(holders.map(({ cookies }) => add(cookies, quantity)))
  return {
    ordered: total('ordered'),
    sold: total('sold'),
    donated: total('donated'),
    onHand: total('ordered') - total('sold') - total('donated'),
    cookieShare: sum(holders.map(({ cookieShare }) => add(cookieShare, 'sold'))),
  }
}

const centsOf = (entries: Entries, quantity: Quantity) => sum(entries.map(entry => (entry[quantity] ?? 0) * toCents(entry.unitCost)))

export interface Summary { cents: Totals, quantities: Totals }

/** The packages are added up first, and then turned into whole cases. */
export function summaryOf(organization: Organization): Summary {
  const quantities = totalsBy(packagesOf, [organization])
  for (const name of Object.keys(quantities) as (keyof Totals)[]) {
    quantities[name] = convertToCases(quantities[name], organization.subType)
  }
  return { cents: totalsBy(centsOf, [organization]), quantities }
}

/** The rows' whole cases are added up, so that the sum is that of the figures in view. */
export function summaryOfRows(rows: InventoryRow[]): Summary {
  const total = (name: Quantity | 'onHand' | 'shared') => sum(rows.map(row => row[name]))
  return {
    cents: totalsBy(centsOf, rows),
    quantities: {
      ordered: total('ordered'), sold: total('sold'), donated: total('donated'), onHand: total('onHand'), cookieShare: total('shared'),
    },
  }
}

/** Each product's figures in the unit of `type`, and its share of `totalSold`, which is in that unit already. */
export const productLines = (entries: Entries, type: string, totalSold: number, hiddenNames: string[]) => entries
  .filter(({ name }) => !hiddenNames.includes(name ?? ''))
  .map((entry) => {
    const inUnit = (packages?: number | null) => convertToCases(packages ?? 0, type)
    const [ordered, sold, donated] = [inUnit(entry.ordered), inUnit(entry.sold), inUnit(entry.donated)]
    const figures = { ordered, sold, donated, onHand: ordered - sold - donated, lastSeason: inUnit(entry.last_year_sold) }
    return { name: entry.name, color: entry.color, ...figures, share: showShare(sold, totalSold) ?? '' }
  })
