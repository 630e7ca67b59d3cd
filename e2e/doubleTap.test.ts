/*
 * Tests what the second tap of a quick pair does when the first has already changed the screen.
 * Where it would hit something new, such as a question, the next record or the next step, it must
 * do nothing; on counters, check boxes and text fields it must work as usual. `doubleTap` sends
 * raw touches to a point on the screen, so the second one meets whatever lies there by then.
 */
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'
import { nextEcardStep } from './steps/customerSteps'

/**
 * Two taps of a finger on one spot; `between` waits for what the first one does. The taps carry their own times,
 * 200 ms apart, so that a slow machine can't stretch them.
 */
async function doubleTap(target: Locator, between?: () => Promise<unknown>, { andAThird = false } = {}) {
  const page = target.page()
  // The pause keeps earlier presses apart from the first tap, and the one at the end leaves time
  // for unwanted effects to show.
  await page.waitForTimeout(700)
  await target.scrollIntoViewIfNeeded()
  // The spot is measured once. Measuring again would follow the element when it moves, and miss
  // what took its place.
  const box = (await target.boundingBox())!
  const touchPoints = [{ x: box.x + box.width / 2, y: box.y + box.height / 2 }]
  const device = await page.context().newCDPSession(page)
  async function tap(timestamp: number) {
    await device.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp })
    await device.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp: timestamp + 0.04 })
  }
  // Times are in seconds. Starting a quarter of a second back puts the second tap in the past as
  // well: at 100.00 the taps are stamped 99.75 and 99.95, and a third 100.15.
  const first = Date.now() / 1000 - 0.25
  await tap(first)
  await between?.()
  await tap(first + 0.2)
  if (andAThird) await tap(first + 0.4)
  await page.waitForTimeout(500)
}

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })

journey('a double tap neither ends its own question nor takes the next record too', async (app) => {
  const { page, signIn, open, press, sees } = app
  await signIn('council')
  await open('/banks')
  // Low on the screen, where the second tap lands beside the question.
  const bin = button(page, 'Delete').last()
  await bin.evaluate(element => element.scrollIntoView({ block: 'end' }))
  await doubleTap(bin, () => sees('Are you sure'), { andAThird: true })
  expect(await page.locator('.velConfirmAlert').isVisible()).toBe(true)
  await press('No')

  await open('/cupboards')
  await button(page, 'Edit').first().click()
  const crosses = button(page, /^Remove \d/)
  await crosses.first().waitFor()
  const before = await crosses.count()
  // When a record goes, the next one moves up under the finger. The second tap must not remove
  // that one too.
  await doubleTap(crosses.first())
  expect(await crosses.count()).toBe(before - 1)
})

journey('a double tap ticks a box and clears it, but skips no review', async (app) => {
  const { page, practice, signIn, open, sees } = app
  await signIn('girl')
  await open('/send-ecard')
  await page.getByLabel('customer@mail.example').check()
  const other = page.locator('label', { hasText: 'cliente@mail.example' })
  // The second tap waits until the first has ticked the box, so the pair has to end with an empty
  // one.
  await doubleTap(other, () => expect.poll(() => other.isChecked()).toBe(true))
  expect(await other.isChecked()).toBe(false)
  await nextEcardStep(app)
  await page.getByLabel('customer@mail.example').check()
  await nextEcardStep(app)

  // In a window this low, each step has its button pinned at the same spot.
  await page.setViewportSize({ width: 390, height: 500 })
  await doubleTap(page.locator('.wizardButtons').getByRole('button', { name: 'Next' }), () => sees('Send now!'))
  // No mail shows that the second tap, which landed where Send now! had appeared, didn't send the
  // card.
  expect(practice.council.mail).toEqual([])
  // The keyboard is never held back.
  await button(page, 'Send now!').press('Enter')
  await sees('Congratulations!')
})

journey('a field that comes under a quick finger takes what is typed', async ({ page, signIn, open, fill }) => {
  await signIn('girl')
  await open('/delivery-girl-order')
  await fill('Last Name', 'Hayes')
  const street = page.getByLabel('Home Address')
  const header = button(page, 'Optional Information')
  await doubleTap(header, async () => {
    const { y } = (await header.boundingBox())!
    // Scrolls the field to where the header was: with the field at 420 and the header at 300, by
    // 120. The position is handed over as an argument, because the function runs in the browser
    // and can't see the test's variables.
    await street.evaluate((field, y) => window.scrollBy(0, field.getBoundingClientRect().top - y), y)
  })
  await page.keyboard.type('5 New Road')
  expect(await street.inputValue()).toBe('5 New Road')
})

journey('plus and minus count every tap', async ({ page, signIn, open }) => {
  await signIn('troop')
  await open('/orders/damaged/')
  // Here both taps are meant, so 2 are added and then 2 taken away.
  await doubleTap(button(page, 'One more Trail Mints'))
  expect(await page.getByRole('textbox', { name: 'Trail Mints' }).inputValue()).toBe('2')
  await doubleTap(button(page, 'One less Trail Mints'))
  expect(await page.getByRole('textbox', { name: 'Trail Mints' }).inputValue()).toBe('0')
})

deskJourney('a double click opens a row\'s form, and leaves it open', async ({ page, signIn, open }) => {
  await signIn('council')
  await open('/banks')
  // The first click may already open the form, and the second must not close it again.
  await page.getByText('Silver Creek Savings').dblclick({ delay: 20 })
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).waitFor()
})
