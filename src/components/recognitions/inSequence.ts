/** Sorted by their place in the council's choice. Rows without one follow as they came. */
export const inSequence = <Row extends { Sequence?: number | null }>(rows: Row[]) =>
  [...rows].sort((a, b) => (a.Sequence ?? Infinity) - (b.Sequence ?? Infinity) || 0)
