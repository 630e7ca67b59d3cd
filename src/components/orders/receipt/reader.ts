/**
 * Reads a record that came in an address, where anybody may have written it: whatever is missing or of another kind
 * is empty. `const { text } = reader(details); text('from.contact.name')`
 */
export function reader(record: unknown) {
  const at = (path: string) => path.split('.').reduce<unknown>(own, record)
  return {
    text: (path: string) => {
      const value = at(path)
      return typeof value === 'string' || typeof value === 'number' ? String(value) : ''
    },
    number: (path: string) => {
      const value = Number(at(path) ?? 0)
      return Number.isFinite(value) ? value : 0
    },
    isTrue: (path: string) => at(path) === true,
    list: (path: string) => {
      const value = at(path)
      return Array.isArray(value) ? value.map(reader) : []
    },
  }
}

export type Reader = ReturnType<typeof reader>

export const own = (record: unknown, key: string) =>
  (record && typeof record === 'object' && Object.hasOwn(record, key) ? (record as Record<string, unknown>)[key] : undefined)
