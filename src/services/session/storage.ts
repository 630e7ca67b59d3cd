/** The tab's session storage: the only memory that outlives a reload. It ends with the app. */
export const stored = <T>(key: string): T | undefined =>
  ifAllowed(() => JSON.parse(sessionStorage.getItem(key) ?? 'null')) ?? undefined

export const store = (key: string, value: unknown) => ifAllowed(() => sessionStorage.setItem(key, JSON.stringify(value)))

/** A browser may refuse its storage, or have it full. The app then goes on without. */
export function ifAllowed<T>(use: () => T): T | undefined {
  try {
    return use()
  } catch {
    return undefined
  }
}

/** Empties the storage but for the keys named. */
export function clearStorage(...keep: string[]) {
  const kept = keep.map(key => [key, sessionStorage.getItem(key)] as const)
  sessionStorage.clear()
  for (const [key, text] of kept) if (text !== null) sessionStorage.setItem(key, text)
}
