/*
 * Checks that a frame with a page of the server takes the height of its content, so that the phone
 * scrolls one page and not two. One journey feeds the same frame with ever harder content: late
 * growth, another page, heights that depend on the window, parts outside the flow, and a foreign
 * origin. `height` measures the frame from outside, `overflow` what would still have to scroll
 * inside it.
 */
import { expect } from 'vitest'
import { journey } from './journey'

journey('shows a page of the server in a frame as high as the page', async ({ signIn, sees, page, open }) => {
  await signIn('troop')
  await sees('Troop Dashboard')
  await page.locator('#hamburger').click()
  await page.getByRole('button', { name: 'Cookie Guide' }).click()
  const frame = page.locator('iframe')
  const inside = page.frameLocator('iframe')
  await inside.getByRole('heading', { name: 'The Cookie Guide' }).waitFor()

  const height = async () => (await frame.boundingBox())!.height
  const overflow = () => inside.locator('html').evaluate(html => html.scrollHeight - html.clientHeight)
  await expect.poll(overflow).toBe(0)
  const before = await height()

  // A picture that comes late.
  await inside.locator('body').evaluate((body) => { body.append(Object.assign(document.createElement('p'), { style: 'height: 2000px' })) })
  await expect.poll(height).toBeGreaterThan(before + 1900)
  expect(await overflow()).toBe(0)

  // The next page is seen from its top.
  await page.evaluate(() => window.scrollTo(0, 1500))
  await inside.locator('body').evaluate(() => window.location.assign('/cms/tips/'))
  await inside.getByRole('heading', { name: 'Tips & Tools' }).waitFor()
  await expect.poll(height).toBeLessThan(before)
  expect(await page.evaluate(() => window.scrollY)).toBe(0)

  // A page that wants to be as high as its window.
  for (const reducedMotion of ['no-preference', 'reduce'] as const) {
    await page.emulateMedia({ reducedMotion })
    await inside.locator('body').evaluate(async (body) => {
      body.style.cssText = 'min-height: 100vh; margin: 20px; padding: 0'
      body.innerHTML = '<style>div { height: 100vh }</style><div></div><p style="height: 50vh; margin: 0">The end</p>'
      // Content in `vh` grows with its frame, and the frame with its content. Twenty frames of
      // drawing give such a loop time to show.
      for (let frames = 0; frames < 20; frames++) await new Promise(requestAnimationFrame)
    })
    // With `vh` taken from the window of 844 pixels, 100vh and 50vh make 1266, and the two margins
    // of 20 bring it to 1306.
    expect([await height(), await overflow()]).toEqual([844 * 1.5 + 40, 0])
  }

  // A page whose parts are all placed by hand.
  await inside.locator('body').evaluate((body) => {
    // Absolutely placed parts add nothing to the height of the body, so measuring the body alone
    // would give far too little.
    body.innerHTML = '<p style="position: absolute; top: 0; margin: 0; height: 3000px">Poster</p>'
  })
  await expect.poll(height).toBe(3000)

  // Of another origin nothing is known but the room that is left.
  await frame.evaluate((element: HTMLIFrameElement) => { element.src = 'data:text/html,<h1>Elsewhere</h1>' })
  await expect.poll(async () => (await frame.boundingBox())!.y + await height()).toBe(844)

  // An address of another origin in `cmsUrl` must not get a frame at all.
  await open('/cms?cmsUrl=https://elsewhere.example/')
  await frame.waitFor({ state: 'detached' })
})
