import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { GridColumn } from '@/widgets/grid/bvDataGrid'

export type Language = 'EN' | 'ES'

/** Who isn't known to read Spanish is written to in English. */
export const languageOf = (contact: CustomerContact): Language => (contact.language === 'ES' ? 'ES' : 'EN')

export const languageName = (contact: CustomerContact) => ({ EN: 'English', ES: 'Spanish' })[languageOf(contact)]

/** What a search finds a contact by. */
export const namesAndEmail = (contact?: CustomerContact | null) =>
  [contact?.first_name, contact?.last_name, contact?.email]

export const emailColumn: GridColumn<CustomerContact> = { key: 'email', caption: 'Email Address', filterable: false }

export const languageColumn: GridColumn<CustomerContact> = {
  key: 'language', caption: 'Language', width: 160, value: languageOf, text: languageName,
}

/** The column in which a row's menu stands. */
export const actionColumn = {
  key: 'actions', caption: 'Action', width: 80, align: 'end', fixed: true, sortable: false, filterable: false,
} as const
