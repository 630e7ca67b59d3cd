/*
 * Shapes booth records into rows for the grid and defines how they are searched and shown. `toRow`
 * turns three codes into booleans, which the columns from `tick` display and the controller turns
 * back into codes when it sends them. The spreadsheet's columns are the base, and the list's
 * columns are derived from them.
 */
import { fullName } from '@/filters/fullName'
import type { GridColumn } from '@/widgets/grid/bvDataGrid'
import type { BoothRecord } from '../boothTypes'

export const switches = { status: 'Active', location_type: 'Premium', reservation_type: 'Lottery' }
export type Switch = keyof typeof switches
export type BoothRow = Omit<BoothRecord, Switch> & Record<Switch, boolean>

export const toRow = (booth: BoothRecord): BoothRow => ({
  ...booth,
  status: booth.status === 'ACTIVE',
  location_type: booth.location_type === 'PREMIUM',
  reservation_type: booth.reservation_type === 'LOTTERY',
})

/** The condition of a search: `kind` is "all", "edit" or "view". */
export const searchFor = (keywords: string, kind: string) => (row: BoothRow) => {
  // A missing `editable` counts as view only, because `!!` makes it false before it is compared.
  if (kind !== 'all' && !!row.editable !== (kind === 'edit')) return false
  const { store_name, location_information, location_contact, address, reservation } = row
  const { first_name, last_name } = location_contact?.contact ?? {}
  // A missing field counts as empty text, and empty keywords match every row of the chosen kind.
  // The reservation's id is compared as text too, so "10" finds 102.
  return [store_name, first_name, last_name, address?.street, address?.city, location_information, reservation?.id]
    .some(text => String(text ?? '').toLowerCase().includes(keywords.toLowerCase()))
}

export const contactName = ({ primary_contact }: BoothRow) => fullName(primary_contact?.contact)

/**
 * `text` writes the boolean as "true" or "false", which is what the spreadsheet shows.
 */
const tick = (key: Switch): GridColumn<BoothRow> =>
  ({ key, caption: switches[key], text: row => String(row[key]), width: 90, align: 'center', filterable: false })

/** The columns of the spreadsheet. */
export const allColumns: GridColumn<BoothRow>[] = [
  tick('status'),
  { key: 'store_name', caption: 'Store Name' },
  { key: 'location_information', caption: 'Location' },
  { key: 'address.street', caption: 'Address' },
  { key: 'address.city', caption: 'City' },
  { key: 'primary_contact.contact.full_name', caption: 'Contact' },
  { key: 'location_contact.contact.last_name', caption: 'Last name', hidden: true },
  { key: 'reservation.description', caption: 'Reserved For' },
  { key: 'reservation.expiry_date', caption: 'Reserved Until', type: 'writtenDay' },
  tick('location_type'),
  tick('reservation_type'),
]

/**
 * The contact column is found by its caption, so a new caption there would silently lose the name
 * built by `contactName`.
 */
export const listColumns: GridColumn<BoothRow>[] = [
  ...allColumns.map(column => (column.caption === 'Contact' ? { ...column, text: contactName } : column)),
  { key: 'menu', width: 56, fixed: true, sortable: false, filterable: false },
]
