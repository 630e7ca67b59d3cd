import type { Council } from './model'

/** Makes what an area adds to the council, by the names under which it stands there. */
export type Records = { [Name in keyof Council]?: (council: Council) => Council[Name] }

/** What a file named `…Records.ts` may export. */
export interface RecordsFile {
  records?: Records
  /** Runs once all records stand: for what the council begins with in those of other areas. */
  begin?: (council: Council) => void
}

/** Records are made when first read, so those of one area may build on another's in whatever order the files come. */
export function addRecords(council: Council, files: RecordsFile[]) {
  const makers = files.flatMap(({ records = {} }) => Object.entries(records))
  for (const [name, make] of makers) {
    const keep = (value: unknown) => {
      Object.defineProperty(council, name, { value, writable: true, enumerable: true })
      return value
    }
    Object.defineProperty(council, name, { configurable: true, get: () => keep(make(council)), set: keep })
  }
  for (const [name] of makers) Reflect.get(council, name)
  for (const { begin } of files) begin?.(council)
}
