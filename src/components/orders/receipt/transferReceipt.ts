/*
 * Turns the untyped details from a receipt's address into the texts to show. The reader makes
 * missing or wrongly typed fields empty, so the rest works on plain texts, numbers and lists. The
 * type of transfer decides whether booth quantities get a column, and the unit decides how countOf
 * writes packages. Lines and total go through the same two helpers, countsOf and valueOf, so that
 * they can't differ in form.
 */
import { velPhoneFilter } from '@/filters/phone'
import { asTotal } from '@/forms/cookieQuantity'
import { codes } from '@/services/vocabulary/codes'
import { i18n } from '@/services/vocabulary/i18n'
import { showCents, toCents } from '@/services/tools/money'
import { splitPackages } from '@/widgets/cookieCard/packages'
import { transferTypeOf } from '../transferTypes'
import { own, reader, type Reader } from './reader'
import { strings } from './strings'

interface ReceiptParty {
  /** The stock on hand, in the transfer's unit. */
  quantity?: number | string
  contact: { name: string, phone?: string, email?: string }
  serviceUnit?: string
  cupboard?: string
  troop?: string
  girl?: string
}

export interface TransferReceiptDetails {
  headers: { order: string, receiptNumber?: string | null, date?: string | null, type: string, notes: string }
  from: ReceiptParty
  to: ReceiptParty
  uom: string
  /** Quantities in packages, the value in dollars for all of them. */
  cookies: { name: string, quantity: number, booth?: number, packagesPerCase: number, value: number }[]
}

/** What something is called, and the texts that tell it. */
export type Fact = [term: string, ...texts: string[]]

/** What stands on the receipt of a transfer, made of what came in its address. */
export function transferReceipt(details: unknown) {
  const { text, list } = reader(details)
  const uom = text('uom')
  // Only the table's own keys count, so a unit such as "constructor" gives an empty name instead
  // of an inherited function.
  const unit = String(own(i18n.getResource(strings).uom, uom) ?? '')
  const { hasBooths } = transferTypeOf(text('headers.type'))
  const lines = list('cookies')
  // These are field names of a cookie line, and their order is that of the headings and counts
  // below.
  const columns = hasBooths ? ['quantity', 'booth'] : ['quantity']

  const partyOf = (side: string): Fact[] => {
    const contact = [text(`${side}.contact.name`), velPhoneFilter(text(`${side}.contact.phone`)), text(`${side}.contact.email`)]
    const places: Fact[] = [
      ['SERVICE UNIT:', text(`${side}.serviceUnit`)],
      ['CUPBOARD:', text(`${side}.cupboard`)],
      ['TROOP:', text(`${side}.troop`)],
      ['GIRL:', text(`${side}.girl`)],
    ]
    // Quantity and contact stay even when they are empty, while a place without a name is dropped.
    return [
      ['QUANTITY:', `${text(`${side}.quantity`)} ${unit}`],
      ['CONTACT:', ...contact.filter(Boolean)],
      ...places.filter(([, name]) => name),
    ]
  }

  const countsOf = (lines: Reader[]) => columns.map(column => countOf(lines, column, uom))
  // Values are added in cents, so that fractions of a dollar gather no rounding error.
  const valueOf = (line: Reader) => toCents(line.number('value'))
  const headers: Fact[] = [
    ['TRANSFER ORDER #:', text('headers.order')],
    ['RECEIPT NUMBER:', text('headers.receiptNumber')],
    ['ORDER DATE:', text('headers.date')],
    ['TYPE OF TRANSFER:', text('headers.type')],
    ['ORDER NOTES:', text('headers.notes')],
  ]
  return {
    headers,
    parties: { FROM: partyOf('from'), TO: partyOf('to') },
    columns: hasBooths ? [unit, `BOOTH ${unit}`] : [unit],
    lines: lines.map(line => ({ name: line.text('name'), value: showCents(valueOf(line)), counts: countsOf([line]) })),
    total: { value: showCents(lines.reduce((sum, line) => sum + valueOf(line), 0)), counts: countsOf(lines) },
  }
}

/** Packages in the unit: "30", "2 / 6", or "2 + 6 packages" where only whole cases are counted. */
function countOf(lines: Reader[], column: string, uom: string) {
  // A missing or unknown unit ends here too and counts plain packages.
  if (!uom.startsWith('CASES')) return String(lines.reduce((sum, line) => sum + line.number(column), 0))
  const sum = { cases: 0, packages: 0 }
  for (const line of lines) {
    // Each line is split by its own case size before anything is added, as products may differ in
    // it: 31 packages are 1 / 15 in cases of 16.
    const part = splitPackages(line.number(column), codes.UNIT_OF_MEASURE_CASES_PACKAGES, line.number('packagesPerCase'))
    sum.cases += part.cases
    sum.packages += part.packages
  }
  // Leftovers of several lines can fill another case: 7 and 8 in cases of 12 give 0 / 15, which
  // becomes 1 / 3. A single line is already split by its own case size and stays as it is.
  const { cases, packages } = lines.length > 1 ? asTotal(sum, uom) : sum
  if (uom === codes.UNIT_OF_MEASURE_CASES_PACKAGES) return `${cases} / ${packages}`
  // Leftovers are named only when there are some: 24 packages in cases of 12 give "2", and 30 give
  // "2 + 6 packages".
  return `${cases}${packages ? ` + ${packages} packages` : ''}`
}
