import type { Page, Route } from 'playwright-core'

const isCall = ({ pathname }: URL) => /^\/(webapi|ported|reports|legacy|cms|outside)\//.test(pathname)

/**
 * From now on the page's answers come one by one, the newest question's first, as they may on a slow line. Gives what
 * tells which controls move away by themselves, from where they could already be pressed, while a screen opens.
 */
export async function watchControls(page: Page) {
  const waiting: Route[] = []
  const moves: string[] = []
  let isAnswering = false

  const look = async (isFirst = false) => {
    moves.push(...await page.evaluate(findMoves, isFirst).catch(() => []))
  }

  async function answerAll() {
    if (isAnswering) return
    isAnswering = true
    while (waiting.length) {
      await look()
      const route = waiting.pop()!
      await route.continue().then(() => route.request().response()).catch(() => {})
    }
    isAnswering = false
  }

  await page.route(isCall, (route) => {
    waiting.push(route)
    void answerAll()
  })

  return async (openScreen: () => Promise<void>) => {
    await look(true)
    moves.length = 0
    await openScreen()
    await look()
    return [...moves]
  }
}

/** In the page: compares the places of the controls in view with those at the last look. */
async function findMoves(isFirst: boolean) {
  const tolerated = 16
  // One frame draws what has come, the next what the screen made of its own size.
  await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)

  const memory = window as unknown as { places?: Map<Element, DOMRect> }
  const before = isFirst ? undefined : memory.places
  memory.places = new Map()
  const moves: string[] = []
  for (const control of document.querySelectorAll('main :is(a[href], button, input, select, textarea)')) {
    const { x, y, width, height } = control.getBoundingClientRect()
    if (!control.contains(document.elementFromPoint(x + width / 2, y + height / 2))) continue
    const now = new DOMRect(x + scrollX, y + scrollY, width, height)
    memory.places.set(control, now)
    const old = before?.get(control)
    if (!old) continue
    // What only grows at one end has gone no way.
    const aside = Math.min(Math.abs(now.left - old.left), Math.abs(now.right - old.right))
    const down = Math.min(Math.abs(now.top - old.top), Math.abs(now.bottom - old.bottom))
    if (Math.max(aside, down) <= tolerated) continue
    const name = control.ariaLabel ?? ((control as HTMLInputElement).labels?.[0] ?? control).textContent
    moves.push(`"${name?.trim()}" moves away by itself: ${Math.round(aside)} px aside, ${Math.round(down)} px up or down`)
  }
  return moves
}
