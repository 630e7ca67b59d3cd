/*
 * Measures how much script the built chunks make a browser load, and returns whether all limits
 * hold. It follows static imports from a starting chunk to gather a set of files, then compares
 * sets: the entry alone, the entry with the order page, and what each screen adds after sign-in.
 * Sizes are sums of separately gzipped files.
 */
import { gzipSync } from 'node:zlib'
import { kB, sum } from './figures.mjs'

const limits = { signIn: 60_000, customer: 120_000, files: 8 }

/** How much script a build's screens need, and in how many files. */
export function checkScripts(output) {
  const files = output.filter(({ type }) => type === 'chunk')
  // The set is both result and guard: a file already in it ends the recursion, so shared or
  // circular imports count once.
  const withImports = (file, all = new Set()) => {
    if (all.has(file)) return all
    all.add(file)
    for (const name of file.imports) withImports(files.find(({ fileName }) => fileName === name), all)
    return all
  }
  const size = all => sum([...all].map(({ code }) => gzipSync(code).length))
  const holds = (file, module) => file.moduleIds.some(id => id.includes(module))

  const entry = files.find(({ isEntry }) => isEntry)
  const start = withImports(entry)
  // Copies `start`, because withImports adds to the set it is given; otherwise the sign-in size
  // would grow too.
  const customer = withImports(files.find(file => holds(file, 'DeliveryCookieOrder.vue')), new Set(start))
  const afterSignIn = withImports(files.find(file => holds(file, 'signedInFeatures')), new Set(start))
  // If a screen needs 10 files and 7 came with sign-in, its count is 3.
  const [most] = files.filter(file => holds(file, '/components/'))
    .map(file => ({ name: file.name, count: [...withImports(file)].filter(needed => !afterSignIn.has(needed)).length }))
    .sort((a, b) => b.count - a.count)

  const forVisitors = entry.dynamicImports.map(name => files.find(({ fileName }) => fileName === name))
    .filter(({ name }) => name.endsWith('Public'))
  const heavy = forVisitors.filter(file => [...withImports(file)].some(({ name }) => /^(signedIn|grid|pickers)$/.test(name)))

  if (heavy.length) console.log(`Public screens that load parts of the signed-in app: ${heavy.map(({ name }) => name).join(', ')}`)
  console.log(`Script up to the sign-in screen: ${kB(size(start))} compressed, of ${kB(limits.signIn)} allowed`)
  console.log(`Script of the customer's order page: ${kB(size(customer))} compressed, of ${kB(limits.customer)} allowed`)
  console.log(`Most script files that opening a screen loads: ${most.count} (${most.name}), of ${limits.files} allowed`)
  return !heavy.length && size(start) <= limits.signIn && size(customer) <= limits.customer && most.count <= limits.files
}
