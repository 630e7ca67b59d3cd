import writeExcelFile, { type SheetData } from 'write-excel-file/browser'

/** More rows, or at last the widths of the columns, which are answered with the file. This module runs as a worker. */
export type SheetRequest = { rows: SheetData } | { widths: number[] }
export interface SheetAnswer { file?: Blob, failure?: string }

const sheet: SheetData = []

async function answer(request: SheetRequest): Promise<SheetAnswer> {
  if ('rows' in request) {
    sheet.push(...request.rows)
    return {}
  }
  const columns = request.widths.map(width => ({ width }))
  return { file: await writeExcelFile(sheet, { columns, stickyRowsCount: 1 }).toBlob() }
}

self.onmessage = async ({ data }: MessageEvent<SheetRequest>) => {
  self.postMessage(await answer(data).catch((failure: unknown) => ({ failure: String(failure) })))
}
