import { fullName } from '@/filters/fullName'
import { velPhoneFilter } from '@/filters/phone'
import type { GridColumn } from '@/widgets/grid/bvDataGrid'
import type { ActionItemContact, ContactPerson } from './actionsService'

/** About a troop or about a cupboard: it has only the fields of its kind. */
export type ActionItemRow = Record<string, string>

const contactFields = (kind: string, person?: ContactPerson | null) => ({
  [`${kind}_contact`]: fullName(person),
  [`${kind}_email`]: person?.email ?? '',
  [`${kind}_phone`]: velPhoneFilter(person?.phone),
})

export function toActionRow(entry: ActionItemContact): ActionItemRow {
  if (Number(entry.cupboard_id) > 0) {
    return { cupboard_name: entry.cupboard_name ?? '', ...contactFields('cupboard', entry.cupboard_contact) }
  }
  return {
    su_name: entry.service_unit_name ?? '',
    su_contact: fullName(entry.service_unit_contact),
    troop_name: String(entry.troop_number ?? ''),
    ...contactFields('troop', entry.troop_contact),
  }
}

const columns: GridColumn<ActionItemRow>[] = [
  { key: 'su_name', caption: 'SU' },
  { key: 'su_contact', caption: 'SU Contact' },
  { key: 'troop_name', caption: 'Troop', title: true },
  { key: 'troop_contact', caption: 'Troop Contact' },
  { key: 'troop_email', caption: 'Troop Email' },
  { key: 'troop_phone', caption: 'Troop Phone', filterable: false },
  { key: 'cupboard_name', caption: 'Cupboard' },
  { key: 'cupboard_contact', caption: 'Cupboard Contact' },
  { key: 'cupboard_email', caption: 'Cupboard Email' },
  { key: 'cupboard_phone', caption: 'Cupboard Phone', filterable: false },
]

/** Those of the kinds that are among the rows. */
export const columnsFor = (rows: ActionItemRow[]) => columns.filter(({ key }) => rows.some(row => key in row))

/** Whatever the address holds, it can't add a subject or another recipient. */
export const mailLink = (address: string) => `mailto:${encodeURIComponent(address).replace('%40', '@')}`
