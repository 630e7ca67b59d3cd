/*
 * Checks that messages, the pinned header and dialogs don't get in each other's way, and that a
 * failed late load gives the right advice. Positions are measured in the real layout, and failures
 * are set up just before the press that should meet them.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

/** Whether a finger on its upper edge would reach it. */
const isUncovered = (target: Locator) => target.evaluate((element) => {
  // Tests the point 4 px below the middle of the upper edge. Children of the element count as the
  // element itself; a point outside the window finds nothing and counts as covered.
  const { x, y, width } = element.getBoundingClientRect()
  return element.contains(document.elementFromPoint(x + width / 2, y + 4))
})

journey('a refusal shows below the header, and a message leaves the pinned Save free', async (app) => {
  const { page, signIn, open, fill, press } = app
  await signIn('cupboard')
  await open('/cupboard/info')
  await fill('Cupboard Name', '')
  // The focus goes to a field further down, so the refusal has to be brought into view from there.
  await page.getByLabel('Phone').last().focus()
  await press('Save')
  await press('Yes')
  await page.locator('#msgbox:not(:empty)').waitFor()
  // Polled, because the message may exist before the page has finished moving to it.
  await expect.poll(() => isUncovered(page.locator('#msgbox')), { timeout: 10_000 }).toBe(true)

  await fill('Cupboard Name', 'Town Hall')
  await press('Save')
  await press('Yes')
  const strip = (await page.locator('.velToast:popover-open').boundingBox())!
  const header = (await page.locator('.velHeader').boundingBox())!
  expect(strip.y).toBeGreaterThan(header.height)
  // The message has to end in the upper half, above 422 of the phone's 844 px, far from the
  // buttons at the bottom.
  expect(strip.y + strip.height).toBeLessThan(page.viewportSize()!.height / 2)
})

deskJourney('a press on a message above a dialog ends the message, and not the dialog', async (app) => {
  const { page, practice, signIn, open, press, fill, seesNoMore } = app
  await signIn('girl')
  await open('/contacts')
  await press('Add Contact')
  for (const label of ['First Name', 'Last Name']) await fill(label, 'Abe')
  await fill('Email', 'abe@mail.example')
  // This also tells the error watcher that a failed load on this path is on purpose.
  practice.failNext('/webapi/api/contacts', 502)
  await press('Save')
  // The message lies outside the dialog, so this press could be taken for one that closes it.
  await page.locator('.velToast').click()
  await seesNoMore('may have been saved')
  expect(await page.getByRole('dialog').getByLabel('Email').inputValue()).toBe('abe@mail.example')
})

deskJourney('the focus never hides under the header, however its menu wraps', async ({ page, signIn, open }) => {
  await page.setViewportSize({ width: 800, height: 500 })
  await signIn('cupboard')
  await open('/cupboard/info')
  // Starting low and stepping backwards makes the page scroll up, which is when a field can end
  // under the header.
  await page.getByLabel('Phone').last().focus()
  const focused = page.locator('main :focus')
  for (let steps = 0; steps < 8; steps++) {
    await page.keyboard.press('Shift+Tab')
    expect(await isUncovered(focused)).toBe(true)
  }
})

deskJourney('what loads late offers the new release, and without one asks to try again', async (app) => {
  const { page, signIn, open, press, sees, seesNoMore, expectError } = app
  expectError(/Failed to load|writer of spreadsheets/)
  await signIn('girl')
  await open('/contacts')
  await sees('customer@mail.example')
  // This stays in place for both exports; only the answer for the start page differs between them.
  await page.route(/sheetWriter/, route => route.fulfill({ status: 404 }))
  await press('Export')
  await sees('Please try again.')

  // A start page that names another script stands for a new release. It is served once, so Load
  // Now gets the real page again.
  await page.route('/', route => route.fulfill({ body: '<script src="./assets/index-new.js"></script>' }), { times: 1 })
  await press('Export')
  await sees('Biscova has been updated')
  await seesNoMore('Please try again.')
  // The wait for the load begins together with the press, or a quick load could be missed.
  await Promise.all([page.waitForEvent('load'), press('Load Now')])
  await sees('customer@mail.example')
})
