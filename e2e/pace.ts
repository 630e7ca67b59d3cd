import { setTimeout as pause } from 'node:timers/promises'
import type { Locator, Page } from 'playwright-core'
import { doubleTap } from '@/platform/doubleTap'

interface PressOptions { position?: { x: number }, timeout?: number }
type Press = (this: Locator, options?: PressOptions) => Promise<void>

const lastPresses = new WeakMap<Page, { x?: number, time: number }>()
export const notePress = (page: Page, x?: number) => lastPresses.set(page, { x, time: performance.now() })
let isPaced = false

/**
 * A journey presses faster than any finger, and the app would take two presses on one spot for a double tap. From now
 * on every locator waits that out, and only that. `dblclick` still presses twice at once.
 */
export function pacePresses(page: Page) {
  if (isPaced) return
  isPaced = true
  const locators: Record<string, Press> = Object.getPrototypeOf(page.locator('html'))
  for (const name of ['click', 'dblclick', 'tap', 'check', 'uncheck']) locators[name] = paced(locators[name]!)
}

const paced = (press: Press): Press => async function (options) {
  const page = this.page()
  const x = await columnOf(this, options)
  const last = lastPresses.get(page)
  // The height tells nothing: the press may scroll first, and what loads moves things down.
  const isElsewhere = x !== undefined && last?.x !== undefined && Math.abs(x - last.x) > 2 * doubleTap.distance
  if (last && !isElsewhere) await pause(Math.max(0, last.time + doubleTap.time + 20 - performance.now()))
  await press.call(this, options)
  notePress(page, x)
}

/** How far from the left the press will land; unknown for what is hidden yet, or has to be scrolled to sideways. */
async function columnOf(locator: Locator, { position, timeout }: PressOptions = {}) {
  const box = await locator.boundingBox({ timeout })
  const isInView = box && box.x >= 0 && box.x + box.width <= locator.page().viewportSize()!.width
  return isInView ? box.x + (position?.x ?? box.width / 2) : undefined
}
