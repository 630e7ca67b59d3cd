/*
 * Tests what happens when the answer to a change is long in coming: the user may neither lose
 * track of it nor send it twice. A test holds the change back on its way to the practice server,
 * moves the page's clock past the time-out, acts as an impatient user would, and then lets the
 * change go. The clock must be installed before signing in, so that the app's timers are the ones
 * that can be moved. At the end the number of requests and the server's data show whether the
 * change was made once.
 */
import { expect } from 'vitest'
import { deskJourney, journey, type Journey } from './journey'
import { beginTransaction } from './steps/moneySteps'
import { beginTransferTo } from './steps/orderSteps'

/** Changes to this address wait until they are released. */
async function holdChanges({ page }: Journey, address: RegExp) {
  // The empty function is replaced at once, because a promise runs its executor immediately; the
  // caller gets the real release. One release frees all waiting changes, and later ones pass
  // without a stop.
  const line = { sent: 0, release: () => {} }
  const released = new Promise<void>((resolve) => { line.release = resolve })
  await page.route(address, async (route) => {
    // Reading goes on as usual and is not counted.
    if (route.request().method() === 'GET') return route.fallback()
    // Counted before the wait, so a second attempt shows up even while the first is still held.
    line.sent++
    await released
    await route.fallback()
  })
  return line
}

journey('Back waits for a change, and after the time-out its result is told on the next screen', async (user) => {
  const { signIn, press, sees, page, practice } = user
  const girl = practice.council.troops.get(1001)!.girls[3]!
  // A copy of the number as it is now; the girl's stock itself changes when the transfer is saved.
  const before = girl.stock[1]!
  await page.clock.install()
  await signIn('troop')
  await sees('Troop Dashboard')
  await beginTransferTo(user, `${girl.firstName} ${girl.lastName}`)
  await press('One more Trail Mints Regular')
  const line = await holdChanges(user, /orders\/transfer$/)
  const address = page.url()
  await press('Save')
  await sees('Loading...')
  // Waits for two popstate events: the first comes from going back, the second from the app
  // returning to its address. Only then is it certain that the app has dealt with Back, and that
  // it asked no question.
  await page.evaluate(() => new Promise((returned) => {
    addEventListener('popstate', () => addEventListener('popstate', returned))
    history.back()
  }))
  expect([page.url(), await page.getByText('leave this page').count()]).toEqual([address, 0])

  await page.clock.fastForward(30_000)
  await sees('Your last change has had no answer yet')
  // This second box must not be sent while the first change is open; at the end the stock has
  // grown by one, not two.
  await press('One more Trail Mints Regular')
  await press('Save')
  await sees('Still waiting for your last change')

  await page.clock.fastForward(30_000)
  // Now that the wait has grown long, Back is allowed, after a warning that the change may still
  // be saved.
  await page.goBack()
  await sees('may still be saved')
  await press('Continue')
  await sees('Troop Dashboard')
  line.release()
  await sees('successfully saved.')
  expect([line.sent, page.url().includes('transfer'), girl.stock[1]]).toEqual([1, false, before + 1])
})

deskJourney('a transaction that is saved again after the time-out is booked once, as it was sent', async (user) => {
  const { signIn, open, press, sees, page, practice } = user
  // Emptied so that the size at the end counts this test's transaction alone.
  practice.council.transactions.clear()
  await page.clock.install()
  await signIn('council')
  await sees('Dashboard')
  await open('/financials')
  await beginTransaction(user, '40006', 'Deposit', '100')
  const line = await holdChanges(user, /ported\/finance\//i)

  await press('Save')
  await sees('Loading...')
  await page.clock.fastForward(30_000)
  await sees('Your last change has had no answer yet')
  // Neither typing in the amount nor saving again may touch the waiting change; both only bring
  // the reminder.
  for (const attempt of [() => page.getByLabel('Amount *').press('7'), () => press('Save')]) {
    await page.clock.fastForward(10_000)
    await attempt()
    await sees('Still waiting for your last change')
  }
  await page.getByLabel('Amount *').click()
  // A blank would press whatever had the focus before.
  await page.keyboard.type(' 7')
  // The typed 7 must not arrive either, so the form still shows what was sent.
  expect(await page.locator(':focus').inputValue()).toBe('100')
  line.release()
  await sees('$100.00')
  expect([line.sent, practice.council.transactions.size]).toEqual([1, 1])
})

journey('a list shows what may have been saved, and what was saved after its form was cancelled', async (user) => {
  const { signIn, open, press, fill, sees, page, expectError } = user
  await page.clock.install()
  await signIn('council')
  await sees('Dashboard')
  await open('/financials')
  await beginTransaction(user, '40006', 'Deposit', '123.45')
  expectError(/status of 502/)
  // The request does reach the server and is booked, but the app is told 502. It can't know the
  // outcome, so it must say so and load the list again.
  await page.route(/ported\/finance\//i, async (route) => {
    await route.fetch()
    await route.fulfill({ status: 502 })
  }, { times: 1 })
  await press('Save')
  await sees('may have been saved')
  await sees('$123.45')

  await fill('Amount *', '67.89')
  const line = await holdChanges(user, /ported\/finance\//i)
  await press('Save')
  await sees('Loading...')
  await page.clock.fastForward(30_000)
  // The form is cancelled before the answer is let through, so the list has to take up the late
  // result without it.
  await press('Cancel')
  line.release()
  await sees('$67.89')
})

journey('Back waits for a file that is being sent, until it is cancelled', async (user) => {
  const { signIn, open, press, sees, page } = user
  await signIn('council')
  await sees('Dashboard')
  await open('/upload/troop')
  await page.locator('[type=file]').setInputFiles('practice/office/samples/troops.csv')
  // Never released: the upload can end only by being cancelled.
  await holdChanges(user, /upload/i)
  await page.getByRole('button', { name: 'Upload', exact: true }).click()
  await sees('Sending:')
  await page.evaluate(() => history.back())
  await sees('Please wait until the file has been sent')
  await press('Cancel troops.csv')
  await page.goBack()
  await sees('Council Dashboard')
})
