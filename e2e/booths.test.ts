/*
 * Walks through the life of a booth: the council or a troop enters it, a troop reserves a slot,
 * and the public page and the networks show it. The helpers above the journeys fill in what
 * several forms share, namely the place, the times and the days. Dates come from `day` with a
 * distance in days, so the tests don't depend on a fixed calendar. What a screen reports is often
 * checked against the practice council's records too, where the newest entry is the last in its
 * map.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { day } from '@practice/council/dates'
import { showDay } from '@/services/tools/days'
import { deskJourney, journey, type Journey } from './journey'
import { reserveNoon } from './steps/boothSteps'

/**
 * Several boxes can carry the same label, and the last one in the page is taken. The option is
 * found by the text it shows, not by its value.
 */
const choose = (page: Page, label: string, text: string) =>
  page.getByRole('combobox', { name: label }).last().selectOption({ label: text })

/**
 * The label names two things, the list of times and the group around AM and PM, so both must bear
 * the same name. The time is written for a 12-hour clock: 2 in the afternoon is '02:00' with 'PM'.
 */
async function chooseTime(page: Page, label: string, time: string, period: string) {
  await choose(page, label, time)
  await page.getByRole('group', { name: label }).getByLabel(period).check()
}

/** Leafs on in the open calendar until the day is there. */
async function pickDay(page: Page, date: string) {
  const button = page.getByRole('button', { name: showDay(date, 'dddd, MMMM D, YYYY') })
  const next = page.getByRole('button', { name: 'Next month' })
  // `isVisible` answers at once without waiting. If the calendar weren't open yet, a day of the
  // first month would count as missing and be leafed past. The loop goes forward alone, so a date
  // before the month shown is never found.
  await next.waitFor()
  while (!await button.isVisible()) await next.click()
  await button.click()
}

async function fillPlace({ page, fill }: Journey, store: string) {
  await fill('Store Name', store)
  await fill('Location Information', 'By the door')
  await fill('Booth Location Address', '12 Mill Road')
  await fill('City', 'Silver Creek')
  await page.getByRole('combobox', { name: 'State' }).selectOption('MT')
  await fill('Zip', '59011')
}

deskJourney('the council makes a booth, and its slots by a rule', async (walk) => {
  const { signIn, open, press, sees, page, practice } = walk
  await signIn('council')
  await sees('Dashboard')
  await open('/booths')
  await press('Create Booth')
  await fillPlace(walk, 'Old Mill Bakery')
  await press('Save')
  await sees('Save successful')
  // The number in the address shows that the booth has been saved under an id, before times are
  // added to it.
  await page.waitForURL(/councilBooth\/\d+$/)

  await press('Appointment Times')
  await press('Create Appointment Time')
  // Month and weekday are both taken from the day 20 days on, so that the rule is sure to cover
  // it. The same weekday comes back in that month, which is why the slots are filtered by date
  // below.
  await press(showDay(day(practice.council, 20), 'MMMM'))
  await press(showDay(day(practice.council, 20), 'dddd'))
  await chooseTime(page, 'Start Time', '11:00', 'AM')
  await chooseTime(page, 'End Time', '02:00', 'PM')
  await choose(page, 'Each appointment time should last:', '90')
  await press('Save')
  await sees('Timeslot created')
  await sees('12:30 PM')
  const { slots } = [...practice.council.booths.values()].at(-1)!
  // From 11:00 to 14:00 there is room for two slots of 90 minutes, at 11:00 and 12:30. A third
  // would start when the booth ends.
  expect(slots.filter(({ date }) => date === day(practice.council, 20)).map(slot => slot.start_time)).toEqual(['11:00', '12:30'])

  await press('To Manage Booths')
  await sees('13 Booths')
})

journey('a troop reserves a slot and finds it on its public page, signed out', async ({
  signIn, open, press, fill, sees, seesNoMore, page, practice,
}) => {
  const date = day(practice.council, 6)
  await signIn('troop')
  await sees('Dashboard')
  await open('/booths/schedule')
  const list = page.locator('.velList')
  await list.getByText('Prairie Mall').click()
  await sees('1. Select an available time for FCFS')
  await page.goBack()
  await seesNoMore('1. Select an available time for FCFS')

  await fill('Search booths', 'valley')
  // Waits until the search has left a single booth's badge in sight, so that the reservation isn't
  // made from a list that is still changing.
  await expect.poll(() => page.locator('.badge:not(.hidden)').count(), { timeout: 20_000 }).toBe(1)
  await reserveNoon({ page, press, sees }, 'Valley Grocers', date)

  await open('/booths/reservations')
  await sees('Valley Grocers')
  // Without its cookies the browser is signed out, so the page that follows has to work for
  // anyone.
  await page.context().clearCookies()
  // The page moves on to the screen's own address at once.
  await page.goto('/share-booths/1001', { waitUntil: 'commit' })
  await sees('Visit booths from Troop 40001!')
  await sees('Valley Grocers')
  await sees('12:00 PM - 2:00 PM (Mountain Time)')
})

deskJourney('a troop suggests a booth, and the council approves it', async (walk) => {
  const { signIn, open, press, sees, page, practice } = walk
  await signIn('troop')
  await sees('Dashboard')
  await open('/booths/troop-secured/')
  await fillPlace(walk, 'Aunt Bee\'s Diner')
  await page.getByRole('combobox', { name: 'Role' }).selectOption('TroopLeader')
  await press('Next')
  await press('Add Appointment Time')
  await pickDay(page, day(practice.council, 12))
  await chooseTime(page, 'Start time', '09:30', 'AM')
  await chooseTime(page, 'End time', '12:00', 'PM')
  // The first Save closes the appointment and puts its time on the form. The second, below, sends
  // the whole request.
  await press('Save')
  await sees('9:30 AM - 12:00 PM')
  await press('Save')
  await sees('Succesfully requested troop secured booth.')

  await signIn('council')
  await sees('Dashboard')
  await open('/booths/review-troop-secured')
  await page.getByRole('row', { name: 'Aunt Bee' }).getByRole('button', { name: 'Approve' }).click()
  await sees('from 9:30 AM - 12:00 PM has been approved.')
  expect([...practice.council.reservations.values()].at(-1)).toMatchObject({ type: 'TROOP_SECURED', status: 'APPROVED' })
})

deskJourney('preferences that are saved twice hold a new window once', async ({ signIn, open, press, sees, page, practice }) => {
  await signIn('council')
  await sees('Dashboard')
  await open('/booths/preferences')
  await press('Add Reservation')
  // `last` picks the reservation that was just added, below those that were there. Its window
  // opens 61 days on and closes at 70.
  for (const [name, distance] of [['Open booth reservations on:', 61], ['Close booth reservations on:', 70]] as const) {
    await page.getByRole('button', { name }).last().click()
    await pickDay(page, day(practice.council, distance))
  }
  await press('Save')
  await sees('successfully saved')
  const ids = practice.council.boothWindows.fcfs.map(({ id }) => id)

  // The message of the first Save may still be on the screen, so the answer to the second PUT is
  // awaited instead. Waiting starts together with the press, or a quick answer could be missed.
  // Equal ids then show that the new window was updated and not added again.
  await Promise.all([page.waitForResponse(answer => answer.request().method() === 'PUT'), press('Save')])
  expect(ids).toHaveLength(3)
  expect(practice.council.boothWindows.fcfs.map(({ id }) => id)).toEqual(ids)
})

journey('shares a troop\'s booths on two networks and by a copied link', async ({ signIn, open, press, sees, page }) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  // The post is answered by the test itself, so nothing leaves the machine.
  await page.context().route('https://twitter.com/**', route => route.fulfill({ body: 'A new post' }))
  await signIn('troop')
  await open('/booths/reservations')
  // The leading slash replaces the path and drops the hash, which leaves the link on the host the
  // app is served from.
  const link = new URL('/share-booths/1001', page.url()).href

  await press('Share on Facebook')
  for (const text of ['Looking for Wrenfold Cookies?', '#wrenfoldcookies', link]) await sees(text)
  await press('Post')
  await press('Copy the link')
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe(link)
  const [post] = await Promise.all([page.waitForEvent('popup'), press('Share on Twitter')])
  await post.waitForURL(/intent\/tweet/)
  // Comparing all parameters as one object also catches one too many.
  expect(Object.fromEntries(new URL(post.url()).searchParams))
    .toEqual({ url: link, text: 'Looking for Wrenfold Cookies?', hashtags: 'wrenfold,biscova,wrenfoldcookies' })
})
