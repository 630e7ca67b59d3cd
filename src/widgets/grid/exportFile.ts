import writeExcelFile, { type SheetData } from 'write-excel-file/browser'
import type { GridColumn } from './bvDataGrid'
import { toCents, toDollars } from '@/services/tools/money'
import { numberOf, textOf, valueOf } from './values'

/** Texts go out as text cells, so that "=1+1" in a name stays a name. Only numbers can be reckoned with. */
export function exportCells<Row>(columns: GridColumn<Row>[], rows: Row[]): SheetData {
  const cell = (column: GridColumn<Row>, row: Row) => {
    const given = valueOf(column, row)
    const isAmount = column.type === 'money' || column.type === 'number' || (typeof given === 'number' && !column.type)
    const value = isAmount && !column.text ? numberOf(given) : NaN
    if (!Number.isFinite(value)) return { type: String, value: textOf(column, row) }
    return column.type === 'money' ? { type: Number, value: toDollars(toCents(value)), format: '#,##0.00' } : { type: Number, value }
  }
  return [
    columns.map(column => ({ type: String, value: column.caption ?? '', fontWeight: 'bold' as const })),
    ...rows.map(row => columns.map(column => cell(column, row))),
  ]
}

export async function writeFile<Row>(name: string, columns: GridColumn<Row>[], rows: Row[]) {
  const data = columns.filter(column => column.caption)
  await writeExcelFile(exportCells(data, rows), {
    columns: data.map(column => ({ width: Math.min(60, Math.max(12, ...rows.slice(0, 100).map(row => textOf(column, row).length + 2))) })),
    stickyRowsCount: 1,
  }).toFile(`${name}.xlsx`)
}
