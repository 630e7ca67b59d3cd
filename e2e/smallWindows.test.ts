/*
 * Checks that menus and fields stay within reach when the window is small or shrinks because a
 * phone's keyboard comes up, which is played by a lower window height.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

/**
 * Asks the browser what lies at the middle of the focused field. Outside the window that is
 * nothing, and under a bar or panel it is another element, so both cases fail. It polls because
 * scrolling may take a moment.
 */
const seesFocusedField = (page: Page) => expect.poll(() => page.evaluate(() => {
  const { x, y, width, height } = document.activeElement!.getBoundingClientRect()
  return document.elementFromPoint(x + width / 2, y + height / 2) === document.activeElement
})).toBe(true)

deskJourney('unfolds the menu inside a small window', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 768, height: 500 })
  await signIn('admin')
  const menu = page.getByRole('navigation', { name: 'Menu' })
  // Hovering unfolds Council and then Settings inside it; the last entry there is the one most
  // likely to stick out.
  for (const name of ['Council', 'Settings']) await menu.getByRole('button', { name, exact: true }).hover()
  const last = menu.getByRole('button', { name: 'Card Payment Test' })
  await expect.poll(async () => {
    const { x, y, width, height } = (await last.boundingBox())!
    return x >= 0 && x + width <= 768 && y + height <= 500
  }).toBe(true)
})

journey('shows the field being typed in, held sideways with the keyboard up', async ({ page, signIn, open }) => {
  await page.setViewportSize({ width: 844, height: 170 })
  await signIn('troop')
  await open('/orders/damaged/')
  await page.locator('.cookieRow input').first().focus()
  // The focus moves on by Tab, so the app or the browser must bring the next field into view by
  // itself.
  await page.keyboard.press('Tab')
  await seesFocusedField(page)
})

journey('keeps a filter that is typed in inside the window when the keyboard comes up', async ({ page, signIn, open, press, fill }) => {
  await signIn('troop')
  await open('/booths/schedule')
  // The panel opens above its button in the first window, and below it in the second.
  for (const height of [700, 1100]) {
    await page.setViewportSize({ width: 390, height })
    await press('ZIPCODE')
    await fill('Of (Zip Code):', '59011')
    // The window shrinks while the field already has the focus, as it does when a keyboard opens.
    await page.setViewportSize({ width: 390, height: 300 })
    await seesFocusedField(page)
    await page.keyboard.press('Escape')
  }
})
