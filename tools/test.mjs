/*
 * Runs type check, linter and both Vitest projects at the same time, each as a child process, and
 * prints each result as it finishes. Words from the command line narrow the tests, not the two
 * checks. Every run yields passed, failed and tests, which are added up for the last line and the
 * exit code.
 */
import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setUp } from './setUp.mjs'

setUp()

const words = process.argv.slice(2)
const reports = mkdtempSync(join(tmpdir(), 'biscova-test-'))
const start = Date.now()

const results = await Promise.all([
  check('types', 'vue-tsc/bin/vue-tsc.js', '--noEmit'),
  check('style', 'eslint/bin/eslint.js', '.', '--max-warnings=0', '--cache', '--cache-location=.cache/eslint/'),
  tests('unit'),
  tests('browser'),
])
rmSync(reports, { recursive: true })

const sum = key => results.reduce((total, result) => total + result[key], 0)
// With words, a project without a matching file passes, as the other may have one; only when both
// ran nothing is it a failure.
if (words.length && sum('tests') === 0) {
  console.log(`✗ no test file has "${words.join('" or "')}" in its path`)
  results.push({ passed: 0, failed: 1 })
}
console.log(`${sum('passed')} passed, ${sum('failed')} failed`)
process.exitCode = sum('failed') ? 1 : 0

/** One check of the whole code: it passes or fails as one. */
async function check(name, ...command) {
  const { ok, output } = await run(command)
  report(name, ok, output)
  return { passed: Number(ok), failed: Number(!ok), tests: 0 }
}

/**
 * One of Vitest's projects; the two share the processor.
 * A run that ends badly without a failed test (a crash, a file that doesn't load) counts as failed.
 */
async function tests(project) {
  const file = join(reports, project)
  const { ok, output } = await run([
    'vitest/vitest.mjs', 'run', `--project=${project}`, '--maxWorkers=50%', '--silent=passed-only',
    '--reporter=default', '--reporter=json', `--outputFile.json=${file}`,
    ...(words.length ? ['--passWithNoTests', ...words] : []),
  ])
  const { numPassedTests: passed = 0, numFailedTests = 0 } = readReport(file)
  // The exit code decides: a bad exit with 3 failed tests gives 3, one without a readable report
  // gives 1.
  const failed = ok ? 0 : Math.max(1, numFailedTests)
  report(`${project} tests`, ok, output, `: ${passed}`)
  return { passed, failed, tests: passed + failed }
}

function readReport(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}

function run([script, ...words]) {
  // Output goes through a pipe, where tools tend to drop colours, so the choice follows this
  // process's own terminal.
  const env = { ...process.env, [process.stdout.isTTY ? 'FORCE_COLOR' : 'NO_COLOR']: '1' }
  const child = spawn(process.execPath, [`node_modules/${script}`, ...words], { env, stdio: ['ignore', 'pipe', 'pipe'] })
  let output = ''
  for (const stream of [child.stdout, child.stderr]) stream.setEncoding('utf8').on('data', (text) => { output += text })
  // Waits for `close`, not `exit`, because only then have both streams ended and the output is
  // complete.
  return new Promise(done => child.on('close', code => done({ ok: code === 0, output })))
}

function report(name, ok, output, detail = '') {
  // Counted from the common start, so it tells when a check finished, not how long it alone took.
  const seconds = ((Date.now() - start) / 1000).toFixed(1)
  if (!ok) console.log(`\n${output.trim()}\n`)
  console.log(`${ok ? '✓' : '✗'} ${name}${detail} (${seconds} s)`)
}
