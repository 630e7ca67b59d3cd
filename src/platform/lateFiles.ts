type Preload = (load: () => Promise<unknown>, files?: string[], base?: string) => Promise<unknown>

const firstFiles = document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>('script[src], link[href]')
const fetched = new Map<string, Promise<unknown>>([...firstFiles].map(tag => [tag.src || tag.href, Promise.resolve()]))

/** A file of which nothing has been heard for so many milliseconds got stuck on the way. It is asked for anew. */
const patience = 15_000
const tries = 3

function fetchOnce(url: string) {
  const fetching = fetched.get(url) ?? fetchFile(url, tries).catch((cause) => {
    fetched.delete(url)
    throw new Error(`Failed to fetch dynamically imported module: ${url}`, { cause })
  })
  fetched.set(url, fetching)
  return fetching
}

async function fetchFile(url: string, triesLeft: number): Promise<void> {
  const stuck = new AbortController()
  let timer: ReturnType<typeof setTimeout>
  const keepWaiting = () => {
    clearTimeout(timer)
    timer = setTimeout(() => stuck.abort(), patience)
  }
  keepWaiting()
  try {
    const answer = await fetch(url, { signal: stuck.signal })
    if (!answer.ok) throw new Error(`Status ${answer.status}`)
    const parts = answer.body?.getReader()
    while (parts && !(await parts.read()).done) keepWaiting()
  } catch (failure) {
    if (!stuck.signal.aborted || triesLeft <= 1) throw failure
    await fetchFile(url, triesLeft - 1)
  } finally {
    clearTimeout(timer!)
  }
}

/**
 * Many browsers remember a failed `import()` until the page is loaded anew, and Vite asks for a style sheet only once:
 * one gap in the network would cost a screen or its look for good. So both are used only once they lie in the cache.
 * `tools/lateFiles.ts` sees to that.
 */
export const fetchingFirst = (preload: Preload): Preload => async (load, files = [], base) => {
  await Promise.all(files.map(file => fetchOnce(new URL(file, base).href)))
  return preload(load, files.filter(file => file.endsWith('.css')), base)
}
