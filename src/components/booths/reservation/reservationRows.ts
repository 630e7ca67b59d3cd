/*
 * Flattens a troop's booth reservations into grid rows and its booth sales into a summary. toRows
 * yields the rows already ordered, and the predicates, filters, text search and columns further
 * down read those rows, never the reservations themselves. Packages and money in both results rest
 * on the same matching of cookie lines to products, and money is added up in cents.
 */
import { showDay } from '@/services/tools/days'
import { showCents, toCents, toDollars } from '@/services/tools/money'
import type { GridColumn } from '@/widgets/grid/bvDataGrid'
import type { ReservationType, TroopReservation } from '../boothTypes'
import { showSpan } from '@/components/booths/parts/clock'
import type { TroopBoothSales } from './reservationService'

export interface Product { id: string, name: string, shortName: string, color?: string, unitCost: number }
export type ReservationGridRow = ReturnType<typeof toRow>
export type SaleSummary = ReturnType<typeof toSummary>
type Lines = NonNullable<TroopReservation['cookies']>

/**
 * Ids are compared as numbers, so a line with id 7 matches a product whose id is '7'.
 */
const isLineOf = (product: Product) => (line: Lines[number]) => Number(line.id) === Number(product.id)
const packagesOf = (lines: Lines) => lines.reduce((sum, { quantity }) => sum + (quantity ?? 0), 0)
/**
 * Prices become cents before they are multiplied, so no fractions of a dollar are added up: 3
 * packages at 5.50 and 2 at 6.00 give 1650 + 1200 = 2850. A line whose product is not in the list
 * adds nothing.
 */
const centsOf = (lines: Lines, products: Product[]) =>
  products.reduce((sum, product) => sum + packagesOf(lines.filter(isLineOf(product))) * toCents(product.unitCost), 0)

/**
 * Takes the place of whereAndWhen in a VIRTUAL_DELIVERY row, so it has to carry the same keys.
 */
const online = {
  address: 'Online Booth Sales for delivery',
  city: ' - ',
  zip: ' - ',
  date: ' - ',
  time: ' - ',
  premium: false,
  moment: '',
}

function toRow({ id, booth, timeslot, cookies }: TroopReservation, products: Product[]) {
  const type = booth.reservation_type
  // Built for every type, even where online replaces it below, so the address and the timeslot
  // must be there. toRows filters for both before it calls.
  const whereAndWhen = {
    address: booth.address.street,
    city: booth.address.city,
    zip: booth.address.zip,
    date: showDay(timeslot.date, 'dddd, MMM DD'),
    time: showSpan(timeslot),
    premium: booth.location_type === 'PREMIUM',
    /** What the rows are ordered by. */
    moment: `${timeslot.date} ${timeslot.start_time}`,
  }
  // The status is put in capitals because isHeld and admittedBy compare it with capitals. The
  // quantity counts every cookie line, while the value takes in only lines whose product is known.
  return {
    id,
    type,
    boothId: booth.booth_id,
    store: booth.store_name,
    ...(type === 'VIRTUAL_DELIVERY' ? online : whereAndWhen),
    status: booth.status?.toUpperCase() ?? '',
    isDistributed: booth.is_distributed,
    isVirtuallyDistributed: booth.is_virtually_distributed,
    quantity: packagesOf(cookies ?? []),
    value: toDollars(centsOf(cookies ?? [], products)),
  }
}

/** Online booths first, then the others by their time. What lacks its place or its time is left out. */
export const toRows = (reservations: TroopReservation[], products: Product[]) => reservations
  .filter(({ booth, timeslot }) => booth?.address && timeslot)
  .map(reservation => toRow(reservation, products))
  .sort((a, b) => a.moment.localeCompare(b.moment))

/** The tracked Cookie Share is listed last, and counts towards neither total. */
export function toSummary(sales: TroopBoothSales, products: Product[]) {
  const lines = sales.cookies ?? []
  // Every product gets an entry, with quantity 0 when none was sold. Both totals come from sold
  // and lines rather than from the listed cookies, which keeps the tracked entry out of them.
  const sold = products.map(product => ({ ...product, quantity: packagesOf(lines.filter(isLineOf(product))) }))
  const tracked: typeof sold[number] =
    { id: 'tracked_cs', name: 'Tracked CS', shortName: 'Tracked CS', unitCost: 0, quantity: sales.tracked_cookie_share ?? 0 }
  return {
    cookies: sales.is_show_track_cshare ? [...sold, tracked] : sold,
    totalQuantity: packagesOf(sold),
    totalCents: centsOf(lines, products),
  }
}

export const isVirtual = ({ type }: ReservationGridRow) => !!type?.startsWith('VIRTUAL')
/**
 * Compares strictly with false, so a virtual row whose flag is missing does not count as waiting.
 */
export const awaitsDistribution = (row: ReservationGridRow) =>
  isVirtual(row) && row.isVirtuallyDistributed === false && row.quantity !== 0

/** The troop has the booth, so there can be sales. */
export const isHeld = ({ status, type }: ReservationGridRow) =>
  status !== 'DENIED' && status !== 'PENDING' && !(status === 'REQUESTED' && type === 'LOTTERY')
/**
 * A held virtual booth needs sales before this is true; a held booth of another kind passes with a
 * quantity of 0.
 */
export const showTovrinDivider = (row: ReservationGridRow) => isHeld(row) && !(isVirtual(row) && !row.quantity)

export type ReservationFilters = ReturnType<typeof firstFilters>

/** Coming from a card of figures, only that card's kind shows beside the virtual booths. */
export function firstFilters(queryType?: unknown) {
  // Without a query type every kind shows. The card's keys are not the type names: 'TROOPSECURED'
  // switches on TROOP_SECURED and leaves LOTTERY, FCFS and COUNCIL_RESERVED off.
  const shows = (key: string) => !queryType || queryType === key
  const types: Record<ReservationType, boolean> = {
    LOTTERY: shows('LOTTERY'),
    FCFS: shows('FCFS'),
    TROOP_SECURED: shows('TROOPSECURED'),
    COUNCIL_RESERVED: shows('COUNCILRESERVATIONS'),
    VIRTUAL_DELIVERY: true,
    VIRTUAL_PICK_UP: true,
  }
  return { types, showConfirmed: true, showPendingDenied: true, showLeftToDistribute: true }
}

/**
 * Type, status and distribution must all let the row through. A row without a status passes the
 * second test, but one in neither list, such as 'CANCELLED', fails it even with both switches on.
 */
export const admittedBy = (filters: ReservationFilters) => ({ type, status, isDistributed }: ReservationGridRow) => {
  const isStatusShown = !status
    || (['WIN', 'APPROVED'].includes(status) && filters.showConfirmed)
    || (['DENIED', 'PENDING', 'REQUESTED'].includes(status) && filters.showPendingDenied)
  return !!filters.types[type] && isStatusShown && (isDistributed || filters.showLeftToDistribute)
}

/** "TROOP_SECURED" reads "Troop Secured". */
export const typeInWords = ({ type }: ReservationGridRow) => (type === 'FCFS'
  ? type
  : (type ?? '').split('_').map(word => word.charAt(0) + word.slice(1).toLowerCase()).join(' '))

const searched = ['store', 'address', 'city', 'zip', 'date', 'time', 'premium', 'type', 'status', 'quantity', 'value'] as const

/**
 * One matching field is enough, whatever the case. Raw and displayed forms are both searched, so a
 * type is found by "troop_secured" as well as by "troop secured".
 */
export const containing = (text: string) => (row: ReservationGridRow) =>
  [...searched.map(key => row[key]), typeInWords(row), showCents(toCents(row.value))]
    .some(value => String(value ?? '').toLowerCase().includes(text.toLowerCase()))

/**
 * Date and time hand the grid a part of moment as their value and the readable form as their text.
 * The time is the last five characters, '16:30' out of '2030-03-01 16:30', so moment must go on
 * ending in hours and minutes.
 */
export const reservationColumns: GridColumn<ReservationGridRow>[] = [
  { key: 'store', caption: 'STORE', filterable: false },
  { key: 'address', caption: 'ADDRESS' },
  { key: 'city', caption: 'CITY' },
  { key: 'zip', caption: 'ZIP CODE' },
  { key: 'date', caption: 'DATE', value: row => row.moment, text: row => row.date },
  { key: 'time', caption: 'TIME', value: row => row.moment.slice(-5), text: row => row.time },
  { key: 'premium', caption: 'PREMIUM', align: 'center' },
  { key: 'type', caption: 'TYPE', text: typeInWords },
  { key: 'status', caption: 'STATUS', status: true },
  { key: 'quantity', caption: 'QTY SOLD', align: 'end', filterable: false },
  { key: 'value', caption: 'TOTAL $', type: 'money', align: 'end', filterable: false },
  { key: 'menu', width: 56, fixed: true, sortable: false, filterable: false },
]
