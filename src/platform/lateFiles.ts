type Preload = (load: () => Promise<unknown>, files?: string[], base?: string) => Promise<unknown>

const firstFiles = document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>('script[src], link[rel=modulepreload]')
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
 * Many browsers remember a failed `import()` until the page is loaded anew: one gap in the network would cost a screen
 * or a dialog for good. So scripts are imported only once they lie in the cache. `tools/lateFiles.ts` sees to that.
 */
export const fetchingFirst = (preload: Preload): Preload => async (load, files = [], base) => {
  const styles = files.filter(file => file.endsWith('.css'))
  const scripts = files.filter(file => !styles.includes(file))
  await Promise.all([preload(async () => {}, styles, base), ...scripts.map(file => fetchOnce(new URL(file, base).href))])
  return load()
}
