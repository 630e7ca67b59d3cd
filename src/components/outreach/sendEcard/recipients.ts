/*
 * Turns a girl's contacts into recipients with two choices, builds the grids in which she makes
 * them, and groups the chosen ones into mailings. The flags on the records carry the choices:
 * send_ecard tells who gets an e-card, girl_delivery which type it is. mergeContacts takes in a
 * newly read list and keeps the records that are in use.
 */
import { reactive } from 'vue'
import { fullName } from '@/filters/fullName'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { GridOptions } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { emailColumn, languageColumn, languageOf, namesAndEmail, type Language } from '../contactColumns'
import type { EcardType } from '../ecard'

/** A contact with what the girl has chosen for her. The boxes of both lists only show these fields. */
export interface Recipient extends CustomerContact {
  send_ecard: boolean
  girl_delivery: boolean
}

export type RecipientChoice = 'send_ecard' | 'girl_delivery'

/** Those who get the same kind of e-card. */
export interface Mailing { language: Language, type: EcardType, recipients: Recipient[] }

export const languages: Language[] = ['EN', 'ES']

export const typeFor = (recipient: Recipient): EcardType => (recipient.girl_delivery ? 'DELIVERY' : 'BISCDIRECT')

/** A fresh list of contacts. Those that she sees already stay the same records, with her choices, and in their places. */
export function mergeContacts(contacts: CustomerContact[], before: readonly Recipient[]): Recipient[] {
  // Known contacts are deleted from this map as they are updated, so what remains at the end is
  // new.
  const fresh = new Map(contacts.map(contact => [contact.id, contact]))
  // A contact that is missing from the fresh list drops out here, along with her choices.
  const known = before.filter(({ id }) => fresh.has(id))
  for (const recipient of known) {
    // Writes into the old object, so the second grid, which may hold the same one, gets the new
    // details too.
    Object.assign(recipient, fresh.get(recipient.id))
    fresh.delete(recipient.id)
  }
  // New ones go to the end: [Ada, Bea] before and [Ada, Al, Bea] fresh give [Ada, Bea, Al].
  return reactive([...known, ...[...fresh.values()].map(contact => ({ ...contact, send_ecard: false, girl_delivery: false }))])
}

/**
 * Up to four groups, EN before ES and DELIVERY before BISCDIRECT within each, with empty ones left
 * out. An English reader with girl delivery and a Spanish one without it give two mailings.
 */
export const mailingsOf = (chosen: readonly Recipient[]): Mailing[] => languages
  .flatMap(language => (['DELIVERY', 'BISCDIRECT'] as const).map(type => ({
    language,
    type,
    recipients: chosen.filter(recipient => languageOf(recipient) === language && typeFor(recipient) === type),
  })))
  .filter(({ recipients }) => recipients.length)

const boxColumn = { width: 120, align: 'center', sortable: false, filterable: false } as const
const boxColumns = {
  send_ecard: [{ ...boxColumn, key: 'choice', caption: 'Send e-card', fixed: true }],
  girl_delivery: [
    { ...boxColumn, key: 'direct_ship', caption: 'Direct Ship' },
    { ...boxColumn, key: 'choice', caption: 'Girl Delivery', fixed: true },
  ],
}

/**
 * The list of all contacts brings a loader as its dataSource. The second list passes null, as its
 * rows are set from outside.
 */
export const generateRecipientGrid = (choice: RecipientChoice, dataSource: GridOptions<Recipient>['dataSource']) =>
  new DataGrid<Recipient>({
    dataSource,
    rowKey: 'id',
    pageSize: 10,
    headerFilter: true,
    searchIn: namesAndEmail,
    emptyText: 'You have no contacts yet. Add your first customer below!',
    columns: [
      { key: 'first_name', caption: 'Name', width: '28%', sorted: 'asc', filterable: false, text: fullName },
      emailColumn,
      languageColumn,
      ...boxColumns[choice],
    ],
  })
