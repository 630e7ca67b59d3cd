import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseEnv } from 'node:util'
import { chromium } from 'playwright-core'
import { build } from 'vite'
import type { TestProject } from 'vitest/node'
import { chromiumPath, quietFlags } from '../tools/chromium.mjs'

declare module 'vitest' {
  interface ProvidedContext {
    /** The folder of the built app. */
    app: string
    /** Where the run's one browser listens. */
    browser: string
  }
}

/** Builds the app and starts a browser, once for all journeys of a run. */
export default async function serve({ provide }: TestProject) {
  const folder = mkdtempSync(join(tmpdir(), 'biscova-journeys-'))
  process.once('exit', () => rmSync(folder, { recursive: true }))
  // Vitest has put .env into the environment, where it would win over the practice app's own settings.
  Object.assign(process.env, parseEnv(readFileSync('.env.practice', 'utf8')))
  await build({ mode: 'practice', logLevel: 'warn', build: { outDir: folder, emptyOutDir: true } })
  const browser = await chromium.launchServer({ executablePath: chromiumPath(), args: quietFlags })
  provide('app', folder)
  provide('browser', browser.wsEndpoint())
  return () => browser.close()
}
