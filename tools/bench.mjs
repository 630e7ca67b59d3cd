import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { chromiumPath, quietFlags } from './chromium.mjs'
import { setUp } from './setUp.mjs'

setUp()

const { chromium } = await import('playwright-core')
const { build, runnerImport } = await import('vite')

const folder = mkdtempSync(join(tmpdir(), 'biscova-bench-'))
process.once('exit', () => rmSync(folder, { recursive: true }))
const [app, empty, list] = ['app', 'empty', 'list'].map(name => join(folder, name))
await build({ logLevel: 'warn', build: { outDir: app, emptyOutDir: true } })
await build({ logLevel: 'warn', configFile: false, root: 'tools/bench', build: { outDir: empty, emptyOutDir: true } })
await build({ logLevel: 'warn', build: { outDir: list, emptyOutDir: true, rollupOptions: { input: 'tools/bench/longList.html' } } })

const { module: { serveApp } } = await runnerImport('./e2e/appServer.ts', { resolve: { tsconfigPaths: true } })
const browser = await chromium.launch({ executablePath: chromiumPath(), args: quietFlags })

/** Each measurement prints its figures and tells whether they are within their limits. */
const measurements = [signInScreen, longList]
for (const measure of measurements) if (!await measure()) process.exitCode = 1

await browser.close()

/** What a phone loads, and how long that takes, until one can type a user name. */
async function signInScreen() {
  const limit = 60_000
  const ours = []
  const theirs = []
  while (ours.length < 5) {
    ours.push(await load(app))
    theirs.push(await load(empty))
  }
  const size = sum(ours[0].scripts.map(file => gzipSync(readFileSync(join(app, file))).length))
  console.log(`Script up to the sign-in screen: ${kB(size)} compressed, of ${kB(limit)} allowed`)
  console.log(`Sign-in screen ready after ${median(ours.map(run => run.time))} ms; an empty page of the same framework and router after ${
    median(theirs.map(run => run.time))} ms (slow 4G, processor slowed 4 times, median of 5)`)
  return size <= limit
}

/** What the user waits for in a list of 10,000 rows and 12 columns. */
async function longList() {
  const limit = 300
  const server = await serveApp(list)
  const page = await browser.newPage({ viewport: { width: 1280, height: 900 } })
  await page.goto(`${server.address}/tools/bench/longList.html`)
  const runs = []
  while (runs.length < 5) runs.push(await page.evaluate(() => window.measure()))
  await page.close()
  server.close()
  const { 'plain table': plain, ...steps } = Object.fromEntries(
    Object.keys(runs[0]).map(step => [step, median(runs.map(run => run[step]))]),
  )
  console.log(`List of 10,000 rows, in ms, of ${limit} allowed: ${
    Object.entries(steps).map(([step, time]) => `${step} ${time}`).join(', ')}; a plain table of them all: ${plain}`)
  return Math.max(...Object.values(steps)) <= limit
}

/** Opens a built page on a cheap phone with a bad connection and an empty cache. */
async function load(site) {
  const server = await serveApp(site)
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // The figures of the developer tools' own "Slow 4G".
  await devTools.send('Network.emulateNetworkConditions', {
    offline: false, latency: 562.5, downloadThroughput: 1_440_000 / 8, uploadThroughput: 675_000 / 8,
  })
  await page.goto(`${server.address}/#/login`, { waitUntil: 'commit' })
  await page.locator('input').first().fill('troop')
  const result = await page.evaluate(() => ({
    time: Math.round(performance.now()),
    scripts: performance.getEntriesByType('resource').map(entry => new URL(entry.name).pathname).filter(path => path.endsWith('.js')),
  }))
  await page.close()
  server.close()
  return result
}

function sum(numbers) {
  return numbers.reduce((total, number) => total + number, 0)
}

function median(numbers) {
  return numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)]
}

function kB(bytes) {
  return `${(bytes / 1000).toFixed(1)} KB`
}
