/** The tab's session storage: the only memory that outlives a reload. It ends with the app. */
export function stored<T>(key: string): T | undefined {
  try {
    return JSON.parse(sessionStorage.getItem(key) ?? 'null') ?? undefined
  } catch {
    return undefined
  }
}

export const store = (key: string, value: unknown) => sessionStorage.setItem(key, JSON.stringify(value))

/** Empties the storage but for the keys named. */
export function clearStorage(...keep: string[]) {
  const kept = keep.map(key => [key, sessionStorage.getItem(key)] as const)
  sessionStorage.clear()
  for (const [key, text] of kept) if (text !== null) sessionStorage.setItem(key, text)
}
