/*
 * Supplies made-up figures, places and people for the dashboard widgets in the gallery. Nearly all
 * of it is fixed text that is already formatted, so figures that belong together agree only
 * because they were written that way. Entries with zeros, dashes, N/A or absent fields stand among
 * the full ones, to show how a widget copes with them.
 */
import { reactive } from 'vue'
import { notify } from '@/platform/dialogs'
import type { DashboardKpiTile } from '@/widgets/dashboard/VelDashboardKpi.vue'
import type { KpiBoxTile } from '@/widgets/dashboard/VelKpiBox.vue'

/** This season and last, each as figure and value. */
const season = (title: string, subtitle: string, figures: string[], label = 'Details'): DashboardKpiTile => ({
  type: 'season',
  title,
  subtitle,
  firstLabel: 'This Season',
  firstValue: figures[0],
  firstSubValue: figures[1],
  secondLabel: 'Last Season',
  secondValue: figures[2],
  secondSubValue: figures[3],
  button: { label, callback: () => notify(title) },
})

/**
 * The four figures run in the order this season's figure and value, then last season's: 212.50
 * with $1,275.00, against 198.07 with $1,188.42. A fifth argument replaces the button's label,
 * which is otherwise Details.
 */
export const council = [
  season('PER GIRL AVERAGE', '(Packages per Girl Selling)', ['212.50', '$1,275.00', '198.07', '$1,188.42'], 'Goals & Online Activities'),
  season('INITIAL ORDER/TRANSFERS SOLD', '(Cases)', ['104,318', '$7,510,896.00', '98,204', '$7,070,688.00']),
  season('COOKIE SHARE SOLD', '(Cases)', ['0', '$0.00', '1,902', '$136,944.00']),
  season('DIRECT SHIP SOLD', '(Cases)', ['N/A', 'N/A', 'N/A', 'N/A']),
  season('TOTAL SOLD', '(Cases)', ['118,746', '$8,549,712.00', '112,387', '$8,091,864.00']),
]
/**
 * Mixes both types of tile: the single one has one label and value in place of two seasons.
 */
export const cupboard: DashboardKpiTile[] = [
  season('Inventory: Total Ordered', '(Cases)', ['-', '-', '-', '-']),
  season('Total Transfer', '(Cases)', ['2,316', '$166,752.00', '1,988', '$143,136.00']),
  { type: 'single', title: 'TOTAL ON HAND', subtitle: '(Cases)', label: '412', value: '$29,664.00', button: { label: 'Details', callback: () => notify('On hand') } },
]
/**
 * The last cookie has no quantity, value or figure for last year, so code that reads these must
 * allow for undefined.
 */
export const cookies = [
  { color: '#2f6b4f', name: 'Trail Mints', quantity: 29664, value: 177984, ordered: 340, sold: 212, last_year_sold: 300 },
  { color: '#9a4f17', name: 'Campfire Caramels', quantity: 1204, value: 7224.5, ordered: 120, sold: 130, last_year_sold: 96 },
  { color: '#c2702a', name: 'Peanut Butter Paws', ordered: 48, sold: 0 },
]
/**
 * The first tile has one line of text in place of figures, and the last one also carries the
 * cookies and a button. The keys firstLable and secondLable are part of KpiBoxTile and must be
 * spelled as they are there.
 */
export const box: KpiBoxTile[] = reactive([
  { title: 'TOTAL SOLD LAST SEASON', firstLable: null, oneRow: 'No Data' },
  { title: 'PER GIRL AVERAGE', firstLable: 'This Season', firstValue: '18.25', secondLable: 'Last Season', secondValue: '16.00' },
  { title: 'TROOP INITIAL ORDER CASES', firstLable: 'This Season', firstValue: '42', secondLable: 'Last Season', secondValue: 'N/A' },
  { title: 'TROOP INITIAL ORDER VALUE', firstLable: 'This Season', firstValue: '$3,024.00', secondLable: 'Last Season', secondValue: '$2,880.00', cookies, button: { label: 'Products', callback: () => {} } },
])
/**
 * The amounts fit together: proceeds of $1,282,456.80 and $7,267,255.20 make the total sales of
 * $8,549,712.00, and the council's share less the $6,904,118.35 collected leaves $363,136.85 due.
 * Nothing computes this, so a change to one means changing the others by hand.
 */
export const financials = {
  totalSales: '$8,549,712.00',
  totalProceeds: '$1,282,456.80',
  councilProceeds: '$7,267,255.20',
  credits: '$0.00',
  deposits: '$6,904,118.35',
  debt: 'N/A',
  amountCollected: '$6,904,118.35',
  balanceDue: '$363,136.85',
}
export const of = (value: number | string, percentage: string) => ({ value, percentage })
/**
 * The percentages are typed in, not computed: 1043 of 1204 troops is 86.6%. Whoever changes a
 * count has to work out its percentage again.
 */
export const stats = {
  thisSeason: { troopRegistered: of(1204, '100.0%'), troopSelling: of(1043, '86.6%'), girlsRegistered: of(14816, '100.0%'), girlsSelling: of(11902, '80.3%'), onlineSales: of('N/A', 'N/A') },
  lastSeason: { troopRegistered: of(1187, '100.0%'), troopSelling: of(998, '84.1%'), girlsRegistered: of(14102, '100.0%'), girlsSelling: of(11007, '78.1%'), onlineSales: of(6210, '44.0%') },
}
/**
 * Types alternate by position, and only the first booth is premium. Index 0 gives 14 Quay Street
 * and LOTTERY, index 1 gives 15 Quay Street and FCFS.
 */
export const booths = ['Harbour Market', 'Mill Lane Grocery', 'Depot Street Pharmacy', 'Oakhurst Library', 'Quay Street Bakery', 'Summit Hardware'].map((name, i) => ({
  name, street: `${i + 14} Quay Street`, city: 'Billings', state: 'MT', zip: '59101', type: i % 2 ? 'FCFS' : 'LOTTERY', premium: i === 0,
}))
export const cupboards = [
  { entity: 'Harbour Cupboard', street: '14 Quay Street', city: 'Billings', state: 'MT', zip: '59101' },
  { entity: 'Summit Cupboard', street: '2 Hill Road', city: 'Laurel', state: 'MT', zip: '59044' },
]
/**
 * "Fri 06" is split into "Fri" and "06". The space at index 3 belongs to neither part, and the
 * value stays text with its leading zero.
 */
export const days = ['Fri 06', 'Sat 07', 'Fri 13'].map(day => ({ description: day.slice(0, 3), value: day.slice(4) }))
export const staff = {
  first_name: 'Denise', last_name: 'Okafor', email: 'council@example.org',
  address: { street: '14 Quay Street', city: 'Billings', state: 'MT', zip: '59101' },
  phone: { work: '4065550100', fax: '', mobile: '' },
}
