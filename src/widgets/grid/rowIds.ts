import { toRaw } from 'vue'
import type { GridOptions } from './bvDataGrid'
import { valueOf } from './values'

const serials = new WeakMap<object, number>()
let lastSerial = 0

function serial(row: object) {
  const known = serials.get(toRaw(row)) ?? ++lastSerial
  serials.set(toRaw(row), known)
  return known
}

/** One id for each row, from its key or else from its record. Rows that share a key still get ids of their own. */
export function rowIds<Row extends object>(rows: readonly Row[], rowKey: GridOptions<Row>['rowKey']): string[] {
  const taken = new Set<string>()
  return rows.map((row, place) => {
    const key = typeof rowKey === 'function' ? rowKey(row) : rowKey ? valueOf({ key: rowKey }, row) : serial(row)
    const id = taken.has(String(key)) ? `${String(key)} #${place}` : String(key)
    taken.add(id)
    return id
  })
}
