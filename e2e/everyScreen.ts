import { createRequire } from 'node:module'
import type { AxeResults } from 'axe-core'
import type { Page, Request } from 'playwright-core'
import { expect } from 'vitest'
import { menuFor } from '@practice/council/menu'
import type { RoleName } from '@practice/council/model'
import type { MenuItem } from '@/services/session/sessionEntries'
import type { journey } from './journey'

const accounts: [username: string, role: RoleName][] = [
  ['girl', 'Girl'], ['troop', 'Troop'], ['cupboard', 'Cupboard'], ['serviceunit', 'Service Unit'], ['council', 'Council'],
  ['admin', 'Admin'], ['district', 'District'], ['delivery', 'Delivery Agent'], ['salesrep', 'Sales Rep'],
]

const addressesIn = (items: MenuItem[] = []): string[] =>
  items.flatMap(({ href, children }) => [...(href?.startsWith('#') ? [href.slice(1)] : []), ...addressesIn(children)])

const screensAJourney = 12

/** Opens every role's home, and every other entry of the menus as the first account that has it. */
export function openEveryScreen(walk: typeof journey) {
  const seen = new Set<string>()
  for (const [username, role] of accounts) {
    const addresses = addressesIn(menuFor(role)).filter(address => address === '/home' || !seen.has(address))
    addresses.forEach(address => seen.add(address))
    for (let first = 0; first < addresses.length; first += screensAJourney) {
      const some = addresses.slice(first, first + screensAJourney)
      walk(`${username} opens the screens from ${some[0]} on`, async ({ page, signIn, open }) => {
        const settled = watchRequests(page)
        await page.addInitScript({ path: createRequire(import.meta.url).resolve('axe-core/axe.min.js') })
        await signIn(username)
        await page.locator('.velHeader').waitFor()
        for (const address of some) {
          await open(address)
          await settled()
          expect.soft(await flawsOf(page), address).toEqual([])
        }
      })
    }
  }
}

/** Gives what waits until the screen has its heading and asks for nothing more. */
function watchRequests(page: Page) {
  const running = new Set<Request>()
  let last = 0
  page.on('request', request => running.add(request))
  for (const end of ['requestfinished', 'requestfailed']) {
    page.on(end as 'requestfinished', (request) => {
      running.delete(request)
      last = Date.now()
    })
  }
  return async () => {
    last = Date.now()
    const isDrawn = () => page.evaluate(() => !!document.querySelector('main h1') && !document.querySelector('.velLoading'))
    await expect.poll(async () => await isDrawn() && !running.size && Date.now() - last > 150, { timeout: 20_000, message: page.url() }).toBe(true)
  }
}

/** Broken texts, a page that scrolls sideways, and what keeps people with disabilities out (WCAG 2.1 AA). */
const flawsOf = (page: Page) => page.evaluate(async () => {
  await Promise.allSettled(document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations === 1).map(({ finished }) => finished))
  const { axe } = window as unknown as { axe: { run(options: object): Promise<AxeResults> } }
  const { violations } = await axe.run({ runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'], resultTypes: ['violations'] })
  const { scrollWidth, clientWidth } = document.documentElement
  return [
    ...document.body.innerText.match(/.*(undefined|NaN|\[object |Invalid Date).*/g) ?? [],
    ...(scrollWidth > clientWidth ? [`scrolls sideways: ${scrollWidth} px`] : []),
    ...violations.map(({ id, nodes }) => `${id}: ${nodes[0]!.html.slice(0, 160)} ${nodes[0]!.failureSummary}`),
  ]
})
