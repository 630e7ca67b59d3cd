import type { GirlRow } from '../ShareSheet'
import type { CookieShareRecipient, TrackedQuantity } from './trackedService'

/** A field is empty while it is typed in; the recipient is an empty text once it was deleted. */
export interface TrackedShareRow extends GirlRow, Record<keyof TrackedQuantity, number | null> {
  recipient?: number | '' | null
}

export const quantityOf = ({ initial, booth, other }: TrackedShareRow): TrackedQuantity =>
  ({ initial: initial ?? 0, booth: booth ?? 0, other: other ?? 0 })

export function totalsOf(rows: TrackedShareRow[]) {
  const sum = (part: keyof TrackedQuantity) => rows.reduce((all, row) => all + (row[part] ?? 0), 0)
  const [initial, booth, other] = [sum('initial'), sum('booth'), sum('other')]
  return { initial, booth, other, total: initial + booth + other }
}

/** The whole troop's packages, and those for each recipient's name in the order in which the rows have them. */
export function calculateKpi(rows: TrackedShareRow[], recipients: CookieShareRecipient[]) {
  const nameOf = (row: TrackedShareRow) => recipients.find(({ id }) => id === row.recipient)?.program_name ?? 'Unassigned'
  const names = [...new Set(rows.map(nameOf))]
  return {
    troop: totalsOf(rows),
    recipients: names.map(name => ({ name, ...totalsOf(rows.filter(row => nameOf(row) === name)) })),
  }
}

export type TrackedKpi = ReturnType<typeof calculateKpi>
