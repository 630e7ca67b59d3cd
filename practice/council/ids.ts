/** The id after the highest that is taken. */
export const nextId = (records: Map<number, unknown>, first = 1) =>
  [...records.keys()].reduce((highest, id) => Math.max(highest, id), first - 1) + 1

export const mapById = <T extends { id: number }>(records: T[]) => new Map(records.map(record => [record.id, record]))
