import type { GridBand, GridColumn, GridColumns } from './bvDataGrid'

export const isBand = <Row>(entry: GridColumn<Row> | GridBand<Row>): entry is GridBand<Row> => 'columns' in entry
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
