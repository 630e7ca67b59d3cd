import { mkdir, rm, writeFile } from 'node:fs/promises'
import { chromium, type Browser, type BrowserContextOptions, type Page } from 'playwright-core'
import { afterAll, beforeAll, inject, onTestFinished, test, type TestContext } from 'vitest'
import { password } from '@practice/council/practiceAccounts'
import { createPractice, type Practice } from '@practice/server/app'
import { serveApp } from './appServer'
import { watchErrors } from './errors'

export interface Journey {
  /** Playwright's page, for all that the words below don't say. */
  page: Page
  /** This journey's own practice server: its council, its sessions, and `failNext(path, status, body)`. */
  practice: Practice
  /** Opens the app at a screen's address, such as "/login". */
  open: (address?: string) => Promise<void>
  /** Signs in on the sign-in screen, as one of the practice accounts. */
  signIn: (username: string) => Promise<void>
  /** Types into the field with this label. */
  fill: (label: string, text: string) => Promise<void>
  /** Presses the button or link with this name. */
  press: (name: string) => Promise<void>
  /** Waits until this text shows. */
  sees: (text: string | RegExp) => Promise<void>
  /** Waits until this text is gone. */
  seesNoMore: (text: string | RegExp) => Promise<void>
  /** Errors in the console fail a journey, unless it expects them. */
  expectError: (text: RegExp) => void
}

type Walk = (journey: Journey) => Promise<void>

let browser: Browser
beforeAll(async () => { browser = await chromium.connect(inject('browser')) })
afterAll(() => browser?.close())

/** A way through the app in a real browser, on a phone: `journey('signs in', async ({ signIn, sees }) => { … })` */
export const journey = (name: string, walk: Walk) =>
  test(name, context => begin(context, { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true }, walk))

/** The same on the wide screen of a desk. */
export const deskJourney = (name: string, walk: Walk) =>
  test(name, context => begin(context, { viewport: { width: 1280, height: 900 } }, walk))

async function begin({ task }: TestContext, device: BrowserContextOptions, walk: Walk) {
  const practice = createPractice()
  const server = await serveApp(inject('app'), practice)
  const context = await browser.newContext({ ...device, baseURL: server.address })
  context.setDefaultTimeout(20_000)
  const page = await context.newPage()
  const errors = watchErrors(page, practice)
  onTestFinished(async () => {
    await keepIfFailed(page, task)
    await context.close()
    server.close()
  })

  const open = async (address = '/') => { await page.goto(`/#${address}`) }
  const fill = (label: string, text: string) => page.getByLabel(label).and(page.locator('input, textarea')).fill(text)
  const visible = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first()
  const press = (name: string) => page.getByRole('button', { name }).or(page.getByRole('link', { name })).click()

  await walk({
    page,
    practice,
    open,
    fill,
    press,
    sees: text => visible(text).waitFor(),
    seesNoMore: text => visible(text).waitFor({ state: 'hidden' }),
    expectError: errors.expect,
    async signIn(username) {
      await open('/login')
      await fill('Username', username)
      await fill('Password', password)
      await press('Sign In')
      // Home moves on by itself, unless it has a question or no answer.
      await page.waitForFunction(() => !/^#\/(login|home)$/.test(location.hash) || document.querySelector('.velRoleChooser, .velPageWait[role=alert]'))
    },
  })
  errors.check()
}

/** Of a failed journey, a picture and the text of the page stay behind. */
async function keepIfFailed(page: Page, task: TestContext['task']) {
  const file = `.cache/journeys/${task.fullName.replace(/[^\w.]+/g, '-')}`
  await Promise.all([rm(`${file}.png`, { force: true }), rm(`${file}.txt`, { force: true })])
  if (task.result?.state !== 'fail') return
  await mkdir('.cache/journeys', { recursive: true })
  await page.screenshot({ path: `${file}.png`, fullPage: true })
  await writeFile(`${file}.txt`, `${page.url()}\n\n${await page.locator('body').innerText()}\n`)
  console.info(`How the page looked: ${file}.png and .txt`)
}
