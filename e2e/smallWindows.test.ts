import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

deskJourney('unfolds the menu inside a small window', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 768, height: 500 })
  await signIn('admin')
  const menu = page.getByRole('navigation', { name: 'Menu' })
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
  await page.keyboard.press('Tab')
  await expect.poll(() => page.evaluate(() => {
    const { x, y, width, height } = document.activeElement!.getBoundingClientRect()
    return document.elementFromPoint(x + width / 2, y + height / 2) === document.activeElement
  })).toBe(true)
})
