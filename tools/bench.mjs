/*
 * Builds the app and two pages of the bench, measures them in Chromium, and sets a failing exit
 * code when a limit is broken. The builds go into a temporary folder, from which the measurements
 * are served. The measurements in the browser run one after another, so that none slows the next,
 * and their verdicts are judged together at the end.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { checkScripts } from './bench/scripts.mjs'
import { signInScreen, wayToAForm } from './bench/slowPhone.mjs'
import { median } from './bench/figures.mjs'
import { chromiumPath, quietFlags } from './chromium.mjs'
import { setUp } from './setUp.mjs'

setUp()

/**
 * Static imports would be evaluated before `setUp()` runs, so these two are loaded only after it.
 */
const { chromium } = await import('playwright-core')
const { build, runnerImport } = await import('vite')

const folder = mkdtempSync(join(tmpdir(), 'biscova-bench-'))
// Exit handlers can't wait for anything, so the folder is removed synchronously. This also happens
// when a build or a measurement throws.
process.once('exit', () => rmSync(folder, { recursive: true }))
const [app, empty, list] = ['app', 'empty', 'list'].map(name => join(folder, name))
const { output } = await build({ logLevel: 'warn', build: { outDir: app, emptyOutDir: true } })
// Without the config file, nothing of the app's own build gets into this page. The list's build
// below keeps the config, since its script imports the app's grid.
await build({ logLevel: 'warn', configFile: false, root: 'tools/bench', build: { outDir: empty, emptyOutDir: true } })
await build({ logLevel: 'warn', build: { outDir: list, emptyOutDir: true, rolldownOptions: { input: 'tools/bench/longList.html' } } })

const { module: { serveApp } } = await runnerImport('./e2e/appServer.ts', { resolve: { tsconfigPaths: true } })
const browser = await chromium.launch({ executablePath: chromiumPath(), args: quietFlags })

/** Each measurement prints its figures and tells whether they are within their limits. */
const verdicts = [
  checkScripts(output),
  await signInScreen(browser, await serveApp(app), await serveApp(empty)),
  await wayToAForm(browser, await serveApp(app)),
  await longList(10_000, 300),
  await longList(60_000, 900),
  await longExport(60_000, 3),
]
await browser.close()
if (verdicts.includes(false)) process.exitCode = 1

/** The medians of one of the measurements of a list of 12 columns, with the processor slowed 4 times. */
async function measureList(name, rows) {
  const server = await serveApp(list)
  const page = await browser.newPage({ viewport: { width: 1280, height: 900 } })
  await page.goto(`${server.address}/tools/bench/longList.html`)
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const runs = []
  // The function runs inside the page and can't see variables from here, so the name and row count
  // are passed as arguments.
  while (runs.length < 5) runs.push(await page.evaluate(([name, rows]) => window[name](rows), [name, rows]))
  await page.close()
  server.close()
  // Each step gets its own median of the five runs, so one slow run doesn't decide, and two steps
  // may take theirs from different runs.
  return Object.fromEntries(Object.keys(runs[0]).map(step => [step, median(runs.map(run => run[step]))]))
}

/** What the user waits for in a long list. */
async function longList(rows, limit) {
  const steps = Object.entries(await measureList('measure', rows))
  const times = steps.map(step => step.join(' ')).join(', ')
  console.log(`List of ${rows.toLocaleString('en-US')} rows, in ms, of ${limit} allowed: ${times}`)
  // The limit holds for each step by itself, not for their sum.
  return steps.every(([, time]) => time <= limit)
}

/** An export may keep the page from answering for as long as so many sorts. */
async function longExport(rows, sorts) {
  const { sort, block } = await measureList('measureExport', rows)
  const figures = `longest block ${block}, of ${sorts * sort} allowed (${sorts} sorts of ${sort})`
  console.log(`Export of ${rows.toLocaleString('en-US')} rows, in ms: ${figures}`)
  // With a sort of 200 ms and 3 sorts allowed, a block of up to 600 ms passes.
  return block <= sorts * sort
}
