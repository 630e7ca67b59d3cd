import { inflateRawSync } from 'node:zlib'

/** A line of a file, by the headings of its first line. */
export type Line = Record<string, string | undefined>

/** The cells of a comma-separated text. Within quotes, commas and line breaks are a cell's own. */
export function readCsv(file: Buffer): string[][] {
  const rows: string[][] = [[]]
  const cell = /(?:"((?:[^"]|"")*)"|([^,\r\n]*))(,|\r?\n|\r|$)/g
  for (const [, quoted, bare, end] of new TextDecoder().decode(file).matchAll(cell)) {
    rows.at(-1)!.push(quoted?.replace(/""/g, '"') ?? bare!)
    if (end !== ',') rows.push([])
  }
  return rows
}

/** The files of a zip folder, by their paths. */
export function readZip(zip: Buffer) {
  const files = new Map<string, Buffer>()
  const end = zip.lastIndexOf('PK\x05\x06')
  if (end < 0) throw new Error('It is no zip folder')
  let entry = zip.readUInt32LE(end + 16)
  for (let left = zip.readUInt16LE(end + 10); left > 0; left--) {
    const [nameLength, extraLength, commentLength] = [28, 30, 32].map(at => zip.readUInt16LE(entry + at)) as [number, number, number]
    const header = zip.readUInt32LE(entry + 42)
    const start = header + 30 + zip.readUInt16LE(header + 26) + zip.readUInt16LE(header + 28)
    const packed = zip.subarray(start, start + zip.readUInt32LE(entry + 20))
    const isDeflated = zip.readUInt16LE(entry + 10) === 8
    files.set(zip.toString('utf8', entry + 46, entry + 46 + nameLength), isDeflated ? inflateRawSync(packed) : packed)
    entry += 46 + nameLength + extraLength + commentLength
  }
  return files
}

const entities: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: '\'' }
const textOf = (xml: string) => [...xml.matchAll(/<[tv](?: [^>]*)?>([^<]*)</g)].map(([, text]) => text).join('')
  .replace(/&(\w+);/g, (whole, name: string) => entities[name] ?? whole)

/** The cells of a workbook's first sheet, columns A to Z. */
export function readSheet(file: Buffer): string[][] {
  const parts = readZip(file)
  const sheet = parts.get('xl/worksheets/sheet1.xml')?.toString()
  if (!sheet) throw new Error('It is no workbook')
  const shared = (parts.get('xl/sharedStrings.xml')?.toString() ?? '').split('</si>').map(textOf)
  const rows: string[][] = []
  for (const [, attributes = '', content = ''] of sheet.matchAll(/<c ([^>]*?)(?:\/>|>(.*?)<\/c>)/gs)) {
    const [, column, row] = /\br="([A-Z])(\d+)"/.exec(attributes) ?? []
    if (!column) continue
    const cells = rows[Number(row) - 1] ??= []
    cells[column.charCodeAt(0) - 65] = attributes.includes('t="s"') ? shared[Number(textOf(content))]! : textOf(content)
  }
  return Array.from(rows, cells => cells ?? [])
}
