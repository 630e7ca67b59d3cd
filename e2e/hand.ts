import { setTimeout as pause } from 'node:timers/promises'
import type { Locator, Page } from 'playwright-core'
import { doubleTap } from '@/platform/doubleTap'
import { notePress } from './pace'

const serverCalls = /\/(webapi|ported|reports)\//

/** How long one answer after the other takes, in milliseconds: the same in every run. */
const delays = [150, 600, 300, 900, 450]

export async function answerSlowly(page: Page) {
  let calls = 0
  await page.context().route(serverCalls, async (route) => {
    await pause(delays[calls++ % delays.length])
    // The page may be gone by now.
    await route.fallback().catch(() => {})
  })
}

/** A finger, or a mouse, goes to where the control shows, and lands there whatever has come to stand in its place. */
export async function tapAndType(control: Locator, text = '') {
  const page = control.page()
  await control.waitFor()
  const spot = await control.evaluate((element) => {
    element.scrollIntoView({ block: 'center', behavior: 'instant' })
    const { x, y, width, height } = element.getBoundingClientRect()
    return { x: x + width / 2, y: y + height / 2, byFinger: navigator.maxTouchPoints > 0 }
  })
  await pause(doubleTap.time)
  await (spot.byFinger ? page.touchscreen.tap(spot.x, spot.y) : page.mouse.click(spot.x, spot.y))
  notePress(page, spot.x)
  await page.keyboard.type(text, { delay: 60 })
}
