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

/** What tells a row from the others. */
export function keyOf<Row extends object>(row: Row, rowKey: GridOptions<Row>['rowKey']) {
  if (typeof rowKey === 'function') return rowKey(row)
  return rowKey ? valueOf({ key: rowKey }, row) : serial(row)
}

/** One id for each row, from its key or else from its record. Rows that share a key still get ids of their own. */
export function rowIds<Row extends object>(rows: readonly Row[], rowKey: GridOptions<Row>['rowKey']): string[] {
  const taken = new Set<string>()
  return rows.map((row, place) => {
    const key = String(keyOf(row, rowKey))
    const id = taken.has(key) ? `${key} #${place}` : key
    taken.add(id)
    return id
  })
}
