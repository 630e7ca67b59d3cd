import { camelCase } from '@/services/tools/camelKeys'

/** The value, or what stands in for it when there is none. 0 and an empty text are values. */
export const subEmptyValue = <T, S>(value: T | null | undefined, substitute?: S) => value ?? substitute ?? ''

/** order_number → orderNumber, in the record itself and at every depth. */
export const toCamelCase = (record: unknown) => renameKeys(record, camelCase)

/** orderNumber → order_number, in the record itself and at every depth. */
export const toDelimiterCase = (record: unknown) =>
  renameKeys(record, key => key.replace(/[A-Z]/g, letter => `_${letter.toLowerCase()}`))

function renameKeys(record: unknown, rename: (key: string) => string): unknown {
  if (typeof record !== 'object' || !record) return record ?? null
  const fields = record as Record<string, unknown>
  for (const [key, value] of Object.entries(fields)) {
    renameKeys(value, rename)
    if (rename(key) === key) continue
    Reflect.deleteProperty(fields, key)
    fields[rename(key)] = value
  }
  return record
}
