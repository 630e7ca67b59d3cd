import { createRequire } from 'node:module'
import type { AxeResults } from 'axe-core'
import type { Page, Request } from 'playwright-core'
import { expect } from 'vitest'
import { menuFor } from '@practice/council/menu'
import type { RoleName } from '@practice/council/model'
import type { MenuItem } from '@/services/session/sessionEntries'
import type { Journey, journey } from './journey'
import { watchControls } from './movedControls'

const accounts: [username: string, role: RoleName][] = [
  ['girl', 'Girl'], ['troop', 'Troop'], ['cupboard', 'Cupboard'], ['serviceunit', 'Service Unit'], ['council', 'Council'],
  ['admin', 'Admin'], ['district', 'District'], ['delivery', 'Delivery Agent'], ['salesrep', 'Sales Rep'],
]

const addressesIn = (items: MenuItem[] = []): string[] =>
  items.flatMap(({ href, children }) => [...(href?.startsWith('#') ? [href.slice(1)] : []), ...addressesIn(children)])

const screensAJourney = 12

/** What shows more to this account than to the first that has it: only the council's payments are locked. */
const seenAgain: Record<string, string[]> = { council: ['/financials'] }

/** What customers open, without an account. */
const links = [
  '/login', '/registration?token=girl', '/registration?token=volunteer', '/cookie-order?invitationId=english',
  '/social-link-landing/10001', '/social-link-approval/practice', '/virtual-booth-landing/1001',
]

/** The other windows in which each screen is looked at, by the width of its first one. */
const otherWindows = (width: number) => (width < 768
  ? [
      { name: 'sideways', width: 844, height: 390, text: '' },
      { name: 'doubled text', width: 360, height: 740, text: '200%' },
    ]
  : [{ name: 'tablet', width: 768, height: 1024, text: '' }])

/** Opens the links, every role's home, and every other entry of the menus as the first account that has it. */
export function openEveryScreen(walk: typeof journey) {
  walk('a visitor opens the links', visitor => tour(visitor, links))
  const seen = new Set<string>()
  for (const [username, role] of accounts) {
    const again = ['/home', ...seenAgain[username] ?? []]
    const addresses = addressesIn(menuFor(role)).filter(address => again.includes(address) || !seen.has(address))
    addresses.forEach(address => seen.add(address))
    for (let first = 0; first < addresses.length; first += screensAJourney) {
      const some = addresses.slice(first, first + screensAJourney)
      walk(`${username} opens the screens from ${some[0]} on`, user => tour(user, some, username))
    }
  }
}

async function tour({ page, signIn, open }: Journey, addresses: string[], username?: string) {
  const settled = watchRequests(page)
  await page.addInitScript({ path: createRequire(import.meta.url).resolve('axe-core/axe.min.js') })
  if (username) {
    await signIn(username)
    await page.locator('.velHeader').waitFor()
  }
  const own = { ...page.viewportSize()!, text: '' }
  const movesDuring = await watchControls(page)
  for (const address of addresses) {
    const moves = await movesDuring(async () => {
      await open(address)
      await settled()
    })
    expect.soft([...moves, ...await flawsOf(page), ...await misfitsOf(page)], address).toEqual([])
    for (const other of otherWindows(own.width)) {
      await resize(page, other)
      expect.soft(await misfitsOf(page), `${address}, ${other.name}`).toEqual([])
    }
    await resize(page, own)
  }
}

async function resize(page: Page, { width, height, text }: { width: number, height: number, text: string }) {
  await page.setViewportSize({ width, height })
  await page.evaluate(async (fontSize) => {
    document.documentElement.style.fontSize = fontSize
    // One frame tells the screen of its window, the next has what it made of that.
    await new Promise(requestAnimationFrame)
    await new Promise(requestAnimationFrame)
  }, text)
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
    const isDrawn = () => page.evaluate(() => !!document.querySelector('main h1'))
    await expect.poll(
      async () => await isDrawn() && !running.size && Date.now() - last > 150,
      { timeout: 20_000, message: page.url() },
    ).toBe(true)
  }
}

/** Broken texts, and what keeps people with disabilities out (WCAG 2.1 AA). */
const flawsOf = (page: Page) => page.evaluate(async () => {
  const finite = document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations === 1)
  await Promise.allSettled(finite.map(({ finished }) => finished))
  const { axe } = window as unknown as { axe: { run(options: object): Promise<AxeResults> } }
  const { violations } = await axe.run({ runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'], resultTypes: ['violations'] })
  return [
    ...document.body.innerText.match(/.*(undefined|NaN|\[object |Invalid Date).*/g) ?? [],
    ...violations.map(({ id, nodes }) => `${id}: ${nodes[0]!.html.slice(0, 160)} ${nodes[0]!.failureSummary}`),
  ]
})

/** A page that scrolls sideways, and what is pinned above or below in a short window. */
const misfitsOf = (page: Page) => page.evaluate(() => {
  const { scrollWidth, clientWidth, clientHeight } = document.documentElement
  const isPinned = (element: Element) => {
    const { position, left, right } = getComputedStyle(element)
    const isColumn = left !== 'auto' || right !== 'auto'
    return element.clientHeight > 0 && (position === 'fixed' || (position === 'sticky' && !isColumn))
  }
  const pinned = clientHeight < 400 ? [...document.querySelectorAll('.velHeader, main *')].filter(isPinned) : []
  return [
    ...(scrollWidth > clientWidth ? [`scrolls sideways: ${scrollWidth} px`] : []),
    ...pinned.map(({ localName, className }) => `pinned: ${localName} ${className}`),
  ]
})
