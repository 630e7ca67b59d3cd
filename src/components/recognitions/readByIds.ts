/** Reads a record by the ids in a screen's address. Gives nothing when it can't be read, or an id isn't digits. */
export async function readByIds<T>(read: (...ids: string[]) => Promise<T | null>, ...ids: unknown[]) {
  const texts = ids.map(String)
  if (!texts.every(id => /^\d+$/.test(id))) return undefined
  return await read(...texts).catch(() => undefined) ?? undefined
}
