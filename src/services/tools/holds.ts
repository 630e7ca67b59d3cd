interface Line {
  id?: unknown
  quantity?: number | null
  booth_quantity?: number | null
}

/** Whatever their order; a line without packages says nothing. */
const linesOf = (lines: unknown) => (lines as Line[] | null ?? [])
  .filter(({ quantity, booth_quantity: booths }) => quantity || booths)
  .map(({ id, quantity, booth_quantity: booths }) => [id, quantity || 0, booths || 0].join(':'))
  .sort().join()

const textOf = (value: unknown) => String(value || '').trim().toLowerCase()

/** Whether a stored record says all that was sent. It may say more, and ids may be texts or numbers. */
export function holds(stored: unknown, sent: unknown): boolean {
  if (Array.isArray(sent)) return linesOf(stored) === linesOf(sent)
  if (!sent || typeof sent !== 'object') return textOf(stored) === textOf(sent)
  const record = (stored ?? {}) as Record<string, unknown>
  return Object.entries(sent).every(([name, value]) => holds(record[name], value))
}
