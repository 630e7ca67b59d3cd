import type { GridBand, GridColumn, GridColumns } from './bvDataGrid'

const isBand = <Row>(entry: GridColumn<Row> | GridBand<Row>): entry is GridBand<Row> => 'columns' in entry
export const nameOf = <Row>(entry: GridColumn<Row> | GridBand<Row>) => entry.key ?? entry.caption ?? ''

/** The columns themselves, without the bands over them. */
export const columnsOf = <Row>(entries: GridColumns<Row>): GridColumn<Row>[] =>
  entries.flatMap(entry => (isBand(entry) ? columnsOf(entry.columns) : [entry]))

/** The keys of the columns that a name stands for: one column, or all of a band. */
export const keysOf = <Row>(entries: GridColumns<Row>, name: string): string[] =>
  entries.flatMap(entry => (nameOf(entry) === name
    ? columnsOf([entry]).map(column => column.key)
    : isBand(entry) ? keysOf(entry.columns, name) : []))

export const hiddenKeys = <Row>(entries: GridColumns<Row>): string[] =>
  entries.flatMap(entry => (entry.hidden
    ? columnsOf([entry]).map(column => column.key)
    : isBand(entry) ? hiddenKeys(entry.columns) : []))

export const without = <Row>(entries: GridColumns<Row>, name: string): GridColumns<Row> =>
  entries.filter(entry => nameOf(entry) !== name)
    .map(entry => (isBand(entry) ? { ...entry, columns: without(entry.columns, name) } : entry))

/** Amounts stand under each other at their end. */
export const alignOf = <Row>({ align, type }: GridColumn<Row>) => align ?? (type === 'number' || type === 'money' ? 'end' : 'start')

export interface Heading<Row> { id: string, span: number, caption: string, column?: GridColumn<Row> }

/** The bands over a column, the highest first; nothing when it isn't among these entries. */
function bandsOver<Row>(entries: GridColumns<Row>, column: GridColumn<Row>): GridBand<Row>[] | undefined {
  for (const entry of entries) {
    if (entry === column) return []
    const below = isBand(entry) && bandsOver(entry.columns, column)
    if (below) return [entry as GridBand<Row>, ...below]
  }
}

/** The headings of the columns in view, line by line: bands above, columns below. */
export function headingsOf<Row>(entries: GridColumns<Row>, columns: GridColumn<Row>[]): Heading<Row>[][] {
  const bands = columns.map(column => bandsOver(entries, column) ?? [])
  const height = Math.max(0, ...bands.map(over => over.length))
  const bandLines = Array.from({ length: height }, (_, line) => {
    const headings: Heading<Row>[] = []
    const inLine = bands.map(over => over[line])
    inLine.forEach((band, i) => {
      if (band && band === inLine[i - 1]) headings.at(-1)!.span++
      else headings.push({ id: columns[i]!.key, span: 1, caption: band?.caption ?? '' })
    })
    return headings
  })
  return [...bandLines, columns.map(column => ({ id: column.key, span: 1, caption: column.caption ?? '', column }))]
}
