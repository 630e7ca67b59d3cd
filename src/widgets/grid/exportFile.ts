import type { Cell, SheetData } from 'write-excel-file/browser'
import type { GridColumn } from './bvDataGrid'
import { saveFile } from '@/platform/saveFile'
import { toCents, toDollars } from '@/services/tools/money'
import type { SheetAnswer, SheetRequest } from './sheetWriter'
import { numberOf, textOf, valueOf } from './values'

/** Few enough for a slow phone to answer a finger between two helpings. */
const rowsAtOnce = 500

/** Texts go out as text cells, so that "=1+1" in a name stays a name. Only numbers can be reckoned with. */
export function exportCells<Row>(columns: GridColumn<Row>[], rows: Row[]): SheetData {
  const cell = (column: GridColumn<Row>, row: Row): Cell => {
    const given = valueOf(column, row)
    const isAmount = column.type === 'money' || column.type === 'number' || (typeof given === 'number' && !column.type)
    const value = isAmount && !column.text ? numberOf(given) : NaN
    if (!Number.isFinite(value)) return textOf(column, row)
    return column.type === 'money' ? { value: toDollars(toCents(value)), format: '#,##0.00' } : value
  }
  return rows.map(row => columns.map(column => cell(column, row)))
}

function widthOf<Row>(column: GridColumn<Row>, rows: Row[]) {
  const lengths = rows.slice(0, 100).map(row => textOf(column, row).length + 2)
  return Math.min(60, Math.max(12, ...lengths))
}

/** A worker makes the file, and gets the rows in helpings: all at once, a long list would freeze the page. */
export async function writeFile<Row>(name: string, columns: GridColumn<Row>[], rows: Row[]) {
  const named = columns.filter(column => column.caption)
  const writer = new Worker(new URL('./sheetWriter.ts', import.meta.url), { type: 'module' })
  const ask = (request: SheetRequest) => new Promise<Blob | undefined>((resolve, reject) => {
    writer.onmessage = ({ data }: MessageEvent<SheetAnswer>) => (data.failure ? reject(new Error(data.failure)) : resolve(data.file))
    writer.onerror = () => reject(new Error('The writer of spreadsheets did not run'))
    writer.postMessage(request)
  })
  try {
    await ask({ rows: [named.map(({ caption }) => ({ value: caption, fontWeight: 'bold' }))] })
    for (let first = 0; first < rows.length; first += rowsAtOnce) {
      await ask({ rows: exportCells(named, rows.slice(first, first + rowsAtOnce)) })
    }
    const file = await ask({ widths: named.map(column => widthOf(column, rows)) })
    saveFile(`${name}.xlsx`, file!)
  } finally {
    writer.terminate()
  }
}
