type Memory = Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'clear'>

/** What serves in place of a storage that the browser refuses, until the page is loaded anew. */
function pageMemory(): Memory {
  const texts = new Map<string, string>()
  return {
    getItem: key => texts.get(key) ?? null,
    setItem: (key, text) => void texts.set(key, text),
    removeItem: key => void texts.delete(key),
    clear: () => texts.clear(),
  }
}

const session = ifAllowed(() => window.sessionStorage)
export const isLasting = !!session

/** What this tab knows of its session. It outlives a reload, if the browser lets it, and ends with the app. */
export const tabMemory = session ?? pageMemory()
/** What all tabs of this browser know. */
export const sharedMemory = ifAllowed(() => window.localStorage) ?? pageMemory()

export const stored = <T>(key: string): T | undefined =>
  ifAllowed(() => JSON.parse(tabMemory.getItem(key) ?? 'null')) ?? undefined

export const store = (key: string, value: unknown) => ifAllowed(() => tabMemory.setItem(key, JSON.stringify(value)))

/** A full storage takes nothing more. The app then goes on without. */
export function ifAllowed<T>(use: () => T): T | undefined {
  try {
    return use()
  } catch {
    return undefined
  }
}

/** Empties the tab's memory but for the keys named. */
export function clearStorage(...keep: string[]) {
  const kept = keep.map(key => [key, tabMemory.getItem(key)] as const)
  tabMemory.clear()
  for (const [key, text] of kept) if (text !== null) tabMemory.setItem(key, text)
}
