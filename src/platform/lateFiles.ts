type Preload = (load: () => Promise<unknown>, files?: string[], base?: string) => Promise<unknown>

const firstFiles = document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>('script[src], link[href]')
const fetched = new Map<string, Promise<unknown>>([...firstFiles].map(tag => [tag.src || tag.href, Promise.resolve()]))

function fetchOnce(url: string) {
  const fetching = fetched.get(url) ?? fetch(url)
    .then(answer => (answer.ok ? answer.blob() : Promise.reject(new Error(`Status ${answer.status}`))))
    .then(() => {}, (cause) => {
      fetched.delete(url)
      throw new Error(`Failed to fetch dynamically imported module: ${url}`, { cause })
    })
  fetched.set(url, fetching)
  return fetching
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
