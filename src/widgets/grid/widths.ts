import { sum } from '@/services/tools/sum'
import type { GridColumn } from './bvDataGrid'
import { textOf } from './values'

const longestWord = (text: string) => Math.max(0, ...text.split(/\s/).map(word => word.length))

/** About the width of a letter, and the most letters for which a word is kept whole and a text on one line. */
const letter = 8.5
const wholeWord = 30
const wholeLine = 50
const paddingOf = ({ status }: { status?: boolean }) => (status ? 40 : 24)

function besideHeading<Row>({ editable, filterable, align }: GridColumn<Row>) {
  if (editable) return 24
  if (filterable !== false) return 52
  return align === 'center' ? 32 : 40
}

/** Room for the heading with the sign that opens its filter, for the longest word of these rows, and for the total. */
export function leastWidth<Row>(column: GridColumn<Row>, rows: readonly Row[], total = '') {
  const forHeading = column.caption ? longestWord(column.caption) * 9 + besideHeading(column) : 0
  const word = Math.max(longestWord(total), ...rows.map(row => longestWord(textOf(column, row))))
  const forWords = Math.ceil(Math.min(word, wholeWord) * letter) + paddingOf(column)
  return Math.max(forHeading, forWords, typeof column.width === 'number' ? column.width : 96)
}

/** Room for the longest text of these rows on one line, unless it is a long sentence. */
export function lineWidth<Row>(column: GridColumn<Row>, rows: readonly Row[]) {
  const longest = Math.max(0, ...rows.map(row => textOf(column, row).length))
  return Math.ceil(Math.min(longest, wholeLine) * letter) + paddingOf(column)
}

/** Where all columns have room for their lines, none of them wraps beside a half-empty one. */
export function widenForLines(least: number[], lines: number[], room: number) {
  const wide = least.map((width, i) => Math.max(width, lines[i]!))
  return sum(wide) <= room ? wide : least
}

/**
 * Shares out the room of a table. Each column has its least width, or what the user gave it; those without pixels part
 * the rest by their percentages. Where that is too much, the table is wider than its frame and scrolls.
 */
export function columnWidths<Row>(columns: GridColumn<Row>[], least: number[], room: number, own: Record<string, number> = {}) {
  const percents = columns.map(({ width }) => (typeof width === 'string' && Number.parseFloat(width)) || 0)
  const shares = percents.map(percent => percent || Math.max(5, (100 - sum(percents)) / percents.filter(other => !other).length))
  const widths = columns.map(({ key, width }, i) => own[key] ?? (typeof width === 'number' ? least[i]! : 0))
  for (;;) {
    const open = [...widths.keys()].filter(i => !widths[i])
    const perShare = (room - sum(widths)) / sum(open.map(i => shares[i]!))
    const tight = open.filter(i => shares[i]! * perShare < least[i]!)
    if (!tight.length) return widths.map((width, i) => width || Math.floor(shares[i]! * perShare))
    for (const i of tight) widths[i] = least[i]!
  }
}
