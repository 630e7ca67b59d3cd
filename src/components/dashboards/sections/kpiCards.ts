/*
 * Turns a sale summary into the texts and figures of dashboard cards. Each set lists its cards
 * with the unit they count in, and that unit has to be handed on together with the card. Both the
 * tile and its details read the summary through figuresOf, which brings the differently shaped
 * sources into one form. The card's flags then settle where money is left out and how the details
 * are headed.
 */
import { codes } from '@/services/vocabulary/codes'
import type { CookieTally } from '@/widgets/dashboard/dashboardEntries'
import { showMoney, showNumber } from '@/widgets/dashboard/figures'
import type { DashboardKpiTile } from '@/widgets/dashboard/VelDashboardKpi.vue'
import type { SaleSummary } from '../seasonService'

export interface KpiCard {
  title: string
  source: keyof SaleSummary
  /** Where its money is left out. */
  withoutMoney?: 'details' | 'anywhere'
  /** Its details aren't headed "(This Season)". */
  plainTitle?: boolean
}

export interface KpiSet {
  cards: KpiCard[]
  /** Packages in the unit that the cards count: one, or a usual case whatever the product. */
  unit: number
}

/**
 * Shared by the volunteers' and the troops' sets, so a change here shows in both.
 */
const average: KpiCard = { title: 'PER GIRL AVERAGE', source: 'per_girl_average' }
const onHand: KpiCard = { title: 'TOTAL ON HAND', source: 'onhand', plainTitle: true }

export const volunteerKpis: KpiSet = {
  unit: codes.PACKAGES_PER_CASE,
  cards: [
    average,
    { title: 'INITIAL ORDER/TRANSFERS SOLD', source: 'sold', withoutMoney: 'details' },
    { title: 'COOKIE SHARE SOLD', source: 'cookie_share' },
    { title: 'DIRECT SHIP SOLD', source: 'direct_ship' },
    { title: 'TOTAL SOLD', source: 'total_sales', plainTitle: true },
  ],
}

export const cupboardKpis: KpiSet = {
  unit: codes.PACKAGES_PER_CASE,
  cards: [
    { title: 'Inventory: Total Ordered ', source: 'ordered', withoutMoney: 'details' },
    { title: 'Total Transfer', source: 'sold', withoutMoney: 'details' },
    onHand,
  ],
}

export const troopKpis: KpiSet = {
  unit: 1,
  cards: [
    average,
    { title: 'INVENTORY: TOTAL ORDERED', source: 'ordered', withoutMoney: 'anywhere' },
    { title: 'TOTAL SOLD', source: 'sold' },
    onHand,
  ],
}

interface SeasonFigures { quantity?: number | null, value?: number | null, cookies?: CookieTally[] | null }

/** This season's and last season's, with quantities in the cards' unit. */
function figuresOf({ source }: KpiCard, unit: number, summary: SaleSummary): [SeasonFigures, SeasonFigures] {
  // The average is passed on undivided: it stays in packages even in a set that counts cases, as
  // its subtitle says.
  if (source === 'per_girl_average') {
    const { current_quantity, current_value, last_year_quantity, last_year_value } = summary[source] ?? {}
    return [{ quantity: current_quantity, value: current_value }, { quantity: last_year_quantity, value: last_year_value }]
  }
  // Rounds down to whole units: with a unit of 12, 30 packages give 2. Zero, null and undefined
  // pass through unchanged, so a missing figure doesn't turn into 0.
  const inUnit = (packages?: number | null) => packages && Math.floor(packages / unit)
  // The stock has no category around it, so it is wrapped as a current year; last season's figures
  // then come out undefined.
  const category = source === 'onhand' ? { current_year: summary.onhand } : summary[source]
  const { total_quantity, total_value, cookies } = category?.current_year ?? {}
  return [
    { quantity: inUnit(total_quantity), value: total_value, cookies },
    { quantity: inUnit(category?.last_year_quantity), value: category?.last_year_value },
  ]
}

/** Dashes until there is a summary. */
export function tileOf(card: KpiCard, unit: number, summary?: SaleSummary): DashboardKpiTile {
  const isAverage = card.source === 'per_girl_average'
  // Without a summary the figures are read from an empty object. The two functions below therefore
  // look at the summary itself to tell "not there yet" from "no figure".
  const [now, before] = figuresOf(card, unit, summary ?? {})
  const count = ({ quantity }: SeasonFigures) => (summary ? showNumber(quantity, isAverage ? 2 : 0) : '-')
  // The flag is tested first, so a card without money stays blank even while the others show a
  // dash.
  const money = ({ value }: SeasonFigures) => (card.withoutMoney === 'anywhere' ? '' : summary ? showMoney(value) : '-')
  const heading = {
    title: card.title,
    subtitle: isAverage ? '(Packages per Girl Selling)' : unit === 1 ? '(Packages)' : '(Cases)',
  }
  // Stock is only known for now, so its tile has one figure and last season's is dropped.
  if (card.source === 'onhand') return { ...heading, type: 'single', label: count(now), value: money(now) }
  return {
    ...heading,
    type: 'season',
    firstLabel: 'This Season',
    firstValue: count(now),
    firstSubValue: money(now),
    secondLabel: 'Last Season',
    secondValue: count(before),
    secondSubValue: money(before),
  }
}

/** What stands behind a card's "Details". */
export function detailsOf(card: KpiCard, unit: number, summary: SaleSummary = {}) {
  // The cookies are rounded down one by one, so they can add up to less than the quantity: with a
  // unit of 12, two products of 18 packages give 1 each beside a total of 3.
  const [{ quantity, value, cookies }] = figuresOf(card, unit, summary)
  // Either value of withoutMoney blanks the money here, whereas on the tile only 'anywhere' does.
  return {
    title: card.plainTitle ? card.title : `${card.title} (This Season)`,
    quantity,
    value: card.withoutMoney ? '' : showMoney(value),
    cookies: (cookies ?? []).map(entry => ({ ...entry, quantity: Math.floor((entry.quantity ?? 0) / unit) })),
  }
}
