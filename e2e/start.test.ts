/*
 * Tests how the app starts: without an address, with one that a troop has shared, and with one
 * that changes during loading.
 */
import { expect } from 'vitest'
import { journey } from './journey'

journey('opens with the sign-in screen', async ({ open, page, sees }) => {
  await open()
  await sees('Sign In')
  await page.getByLabel('Username').waitFor()
})

journey('turns the address that a troop shares into that of its booths', async ({ page }) => {
  const visited: string[] = []
  page.on('framenavigated', frame => visited.push(frame.url()))
  // Answers the shared address with the app's start page, so that the app itself can turn the path
  // into its hash.
  await page.route('**/share-booths/42', async route => route.fulfill({
    response: await route.fetch({ url: new URL('/', route.request().url()).href }),
  }))
  // The app moves on at once, which may break off this navigation; the visited addresses decide
  // instead.
  await page.goto('/share-booths/42').catch(() => {})
  await expect.poll(() => visited.map(url => new URL(url).hash)).toContain('#/share-booths/42')
})

journey('follows an address that is opened while the first screen is still on its way', async ({ page }) => {
  const asked = page.waitForRequest(/publicPages/)
  // A handler that does nothing leaves the request open, so the first screen never arrives and the
  // second must not wait for it.
  await page.route(/publicPages/, () => {})
  await page.goto('/#/contact', { waitUntil: 'commit' })
  await asked
  await page.evaluate(() => { location.hash = '/login' })
  await page.getByLabel('Username').waitFor()
})
