import type { GridColumn } from './bvDataGrid'

const sum = (numbers: number[]) => numbers.reduce((all, number) => all + number, 0)

/** Room for the longest word of the heading, and for the sign that opens its filter. */
function least<Row>({ caption = '', editable }: GridColumn<Row>) {
  const longest = Math.max(0, ...caption.split(/\s/).map(word => word.length))
  return longest * 8 + (editable ? 24 : 52)
}

/**
 * Shares out the room of a table. Columns with pixels have them, the others part the rest by their percentages, and
 * none gets too narrow for its heading: then the table is wider than its frame and scrolls.
 */
export function columnWidths<Row>(columns: GridColumn<Row>[], room: number, own: Record<string, number> = {}): number[] {
  const pixels = columns.map(column => own[column.key]
    ?? (typeof column.width === 'number' ? Math.max(column.width, column.caption ? least(column) : 0) : 0))
  const rest = Math.max(0, room - sum(pixels))
  const shares = columns.map(({ width }, i) => (pixels[i] ? 0 : (Number.parseFloat(String(width)) || 0) * room / 100))
  const free = columns.filter((_column, i) => !pixels[i] && !shares[i]).length
  const forFree = Math.max(120, (rest - sum(shares)) / free)
  const wanted = shares.map((share, i) => (pixels[i] ? 0 : share || forFree))
  return columns.map((column, i) => pixels[i]! || Math.max(least(column), 120, Math.floor(wanted[i]! * rest / sum(wanted))))
}
