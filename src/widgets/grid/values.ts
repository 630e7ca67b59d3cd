import type { GridColumn } from './bvDataGrid'
import { dayAt, showDay, type Day } from '@/services/tools/days'
import { showCents, toCents } from '@/services/tools/money'

function field(row: unknown, key: string): unknown {
  const own = (row as Record<string, unknown>)[key]
  if (own !== undefined || !key.includes('.')) return own
  return key.split('.').reduce<unknown>((record, name) => (record as Record<string, unknown> | null | undefined)?.[name], row)
}

export const valueOf = <Row>(column: GridColumn<Row>, row: Row): unknown =>
  (column.value ? column.value(row) : field(row, column.key))

/** Servers also send numbers as they show them, "$1,234.50". */
export const numberOf = (value: unknown) => Number(String(value ?? '').replace(/[$,\s]/g, '') || NaN)
const isNumber = (value: unknown) => Number.isFinite(typeof value === 'number' ? value : numberOf(value))

/** A moment in any form, such as "1/2/2025 5:00 PM", as the day that it falls on here; a day stays what it is. */
function dayOf(value: unknown): Day {
  // Most need no reckoning, which a long list would feel.
  const withoutZone = /^(\d{4}-\d\d-\d\d)(T[\d:.]+)?$/.exec(String(value))
  return withoutZone?.[1] ?? dayAt(value as string | number | Date)
}

/** A long list holds the same few hundred days over and over. */
const shownDays = new Map<string, string>()

function shownDay(value: unknown) {
  const day = dayOf(value)
  const shown = shownDays.get(day) ?? shownDays.set(day, showDay(day)).get(day)
  return shown || String(value)
}

/** What the cell says. Filters, groups and exports go by it too, so that they mean what the user sees. */
export function textOf<Row>(column: GridColumn<Row>, row: Row): string {
  if (column.text) return column.text(row) ?? ''
  const value = valueOf(column, row)
  if (value == null) return ''
  if (typeof value === 'string' && !column.type) return value
  if (typeof value === 'boolean' || column.type === 'boolean') return value && value !== 'false' ? 'Yes' : 'No'
  if (column.type === 'money' && isNumber(value)) return showCents(toCents(value as number))
  if (column.type === 'day') return shownDay(value)
  return typeof value === 'object' ? '' : String(value)
}

/** Without capitals and accents: what a search compares. */
export const fold = (text: string) =>
  (/[^ -~]/.test(text) ? text.normalize('NFD').replace(/\p{M}/gu, '') : text).toLowerCase()

/** Plain comparison puts such texts in order, "Troop 9" before "Troop 10"; a collator would take ten times as long. */
const sortable = (text: string) => fold(text).replace(/\d+/g, digits => digits.padStart(12, '0'))

/** A plain day begins at midnight here; left alone, it would be read as in UTC. */
const timeOf = (moment: string) => Date.parse(/^\d{4}-\d\d-\d\d$/.test(moment) ? `${moment}T00:00` : moment)

/** What the column sorts by: numbers by size, days by time, texts as a reader expects. */
export function orderOf<Row>(column: GridColumn<Row>, row: Row): number | string {
  const given = column.order ? column.order(row) : valueOf(column, row)
  const value = given instanceof Date ? given.getTime() : given
  if (typeof value === 'boolean' || (typeof value === 'number' && !Number.isNaN(value))) return Number(value)
  if (value == null || value === '' || typeof value === 'object') return sortable(textOf(column, row))
  const isDay = column.type === 'day' || column.type === 'writtenDay'
  const size = isDay ? timeOf(String(value)) : column.type ? numberOf(value) : NaN
  return Number.isNaN(size) ? sortable(String(value)) : size
}

/** Numbers come before texts. */
export function compare(a: number | string, b: number | string) {
  if (typeof a !== typeof b) return typeof a === 'number' ? -1 : 1
  return a < b ? -1 : a > b ? 1 : 0
}

/** The sum below a column, in words; money is added up in cents. */
export function totalOf<Row>(column: GridColumn<Row>, rows: Row[]): string {
  const values = rows.map(row => valueOf(column, row)).filter(isNumber)
  const sum = column.type === 'money'
    ? showCents(values.reduce<number>((cents, value) => cents + toCents(value as number), 0))
    : String(Number(values.reduce<number>((all, value) => all + numberOf(value), 0).toFixed(6)))
  return typeof column.total === 'string' ? column.total.replace('{0}', () => sum) : sum
}

export interface FoundValue { text: string, count: number }

/** The different texts of a column, in its order, and how many rows have each. */
export function valuesFound<Row>(column: GridColumn<Row>, rows: Row[]): FoundValue[] {
  const found = new Map<string, FoundValue & { order: number | string }>()
  for (const row of rows) {
    const text = textOf(column, row)
    const known = found.get(text)
    if (known) known.count++
    else found.set(text, { text, count: 1, order: orderOf(column, row) })
  }
  return [...found.values()].sort((a, b) => compare(a.order, b.order))
}
