import { mkdir, rm, writeFile } from 'node:fs/promises'
import { chromium, type Browser, type BrowserContextOptions, type Locator, type Page } from 'playwright-core'
import { afterAll, beforeAll, inject, onTestFinished, test, type TestContext } from 'vitest'
import type { App } from 'vue'
import { password } from '@practice/council/practiceAccounts'
import { createPractice, type Practice } from '@practice/server/app'
import { serveApp } from './appServer'
import { watchErrors } from './errors'
import { answerSlowly, tapAndType } from './hand'
import { pacePresses } from './pace'

export interface Journey {
  /** Playwright's page, for all that the words below don't say. */
  page: Page
  /** This journey's own practice server: its council, its sessions, and `failNext(path, status, body)`. */
  practice: Practice
  /** Opens the app at a screen's address, such as "/login", and waits for that screen. */
  open: (address?: string) => Promise<void>
  /** Signs in on the sign-in screen, as one of the practice accounts unless a password is given. */
  signIn: (username: string, ownPassword?: string) => Promise<void>
  /** Types into the field with this label. */
  fill: (label: string, text: string) => Promise<void>
  /** Presses the button or link with this name. */
  press: (name: string) => Promise<void>
  /**
   * Taps where this button or link shows, or this field, and types on into whatever has the focus then: a hand as
   * people have it, which waits for nothing.
   */
  tap: (control: string | Locator, text?: string) => Promise<void>
  /** From now on each answer of the server takes as long as on a phone outdoors. */
  goOutdoors: () => Promise<void>
  /** Waits until this text shows. */
  sees: (text: string | RegExp) => Promise<void>
  /** Waits until this text is gone. */
  seesNoMore: (text: string | RegExp) => Promise<void>
  /** Errors in the console fail a journey, unless it expects them. */
  expectError: (text: RegExp) => void
  /** Somebody else in the same council, with a device and a session of their own. */
  another: (device: Device) => Promise<Journey>
}

const devices = {
  phone: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true },
  desk: { viewport: { width: 1280, height: 900 } },
} satisfies Record<string, BrowserContextOptions>

type Device = keyof typeof devices
type Walk = (journey: Journey) => Promise<void>

let browser: Browser
beforeAll(async () => { browser = await chromium.connect(inject('browser')) })
afterAll(() => browser?.close())

/** A way through the app in a real browser, on a phone: `journey('signs in', async ({ signIn, sees }) => { … })` */
export const journey = (name: string, walk: Walk) => test(name, context => begin(context, 'phone', walk))

/** The same on the wide screen of a desk. */
export const deskJourney = (name: string, walk: Walk, timeout?: number) =>
  test(name, context => begin(context, 'desk', walk), timeout)

async function begin({ task }: TestContext, firstDevice: Device, walk: Walk) {
  const practice = createPractice()
  const server = await serveApp(inject('app'), practice)
  onTestFinished(() => { server.close() })
  const watchers: ReturnType<typeof watchErrors>[] = []

  async function another(device: Device): Promise<Journey> {
    const context = await browser.newContext({ ...devices[device], baseURL: server.address })
    context.setDefaultTimeout(20_000)
    const page = await context.newPage()
    pacePresses(page)
    const errors = watchErrors(page, practice)
    const place = watchers.push(errors)
    onTestFinished(async () => {
      await keepIfFailed(page, task, place)
      await context.close()
    })
    return { ...wordsFor(page), page, practice, another, expectError: errors.expect }
  }

  await walk(await another(firstDevice))
  for (const errors of watchers) errors.check()
}

function wordsFor(page: Page): Omit<Journey, 'page' | 'practice' | 'another' | 'expectError'> {
  const open = async (address = '/') => {
    await page.goto(`/#${address}`)
    await page.waitForFunction(hasArrived)
  }
  const field = (label: string) => page.getByLabel(label).and(page.locator('input, textarea'))
  const button = (name: string) => page.getByRole('button', { name }).or(page.getByRole('link', { name }))
  const fill = (label: string, text: string) => field(label).fill(text)
  const visible = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first()
  const press = (name: string) => button(name).click()

  return {
    open,
    fill,
    press,
    tap(control, text) {
      const named = text === undefined ? button : field
      return tapAndType(typeof control === 'string' ? named(control) : control, text)
    },
    goOutdoors: () => answerSlowly(page),
    sees: text => visible(text).waitFor(),
    seesNoMore: text => visible(text).waitFor({ state: 'hidden' }),
    async signIn(username, ownPassword = password) {
      await open('/login')
      await fill('Username', username)
      await fill('Password', ownPassword)
      await press('Sign In')
      // Home moves on by itself, unless it has a question or no answer.
      await page.waitForFunction(() => !/^#\/(login|home)$/.test(location.hash)
        || document.querySelector('.velRoleChooser, .velPageWait[role=alert]'))
    },
  }
}

/** In the page: the screen that shows is the one at the address, or the app asks or says why it isn't. */
function hasArrived() {
  if (document.querySelector('.velConfirmAlert, main > .velPageWait[role=alert]')) return true
  const app = (document.querySelector('#app') as { __vue_app__?: App } | null)?.__vue_app__
  const router = app?.config.globalProperties.$router
  const shown = router?.currentRoute.value
  return !!shown?.name && shown.fullPath === router?.resolve(location.hash.slice(1)).fullPath
}

/** Of a failed journey, a picture and the text of each page stay behind. */
async function keepIfFailed(page: Page, task: TestContext['task'], place: number) {
  const file = `.cache/journeys/${task.fullName.replace(/[^\w.]+/g, '-')}-${place}`
  await Promise.all([rm(`${file}.png`, { force: true }), rm(`${file}.txt`, { force: true })])
  if (task.result?.state !== 'fail') return
  await mkdir('.cache/journeys', { recursive: true })
  await page.screenshot({ path: `${file}.png`, fullPage: true })
  await writeFile(`${file}.txt`, `${page.url()}\n\n${await page.locator('body').innerText()}\n`)
  console.info(`How the page looked: ${file}.png and .txt`)
}
