/*
 * Plays the selling part of a cookie season through the browsers of the people passed in, from an
 * e-card and the order it brings to a day at a booth. The booth steps hang together: the day that
 * comes back from the booking is the one the clocks are later moved to, and the till is opened for
 * the same store that was booked. Moving the clocks also clears the cookies of everyone concerned.
 */
import { day } from '@practice/council/dates'
import { fromDay, type Day } from '@/services/tools/days'
import { fillCard } from '../cards'
import type { Journey } from '../journey'
import { divideAmongAll, openTill, reserveNoon, sellOneByCard } from '../steps/boothSteps'
import { addContact, followEcard, nextEcardStep } from '../steps/customerSteps'
import { abe } from './cast'

const store = 'Valley Grocers'

export async function sendEcard(girl: Journey) {
  const { page, open, press, sees } = girl
  await addContact(girl, abe)
  await open('/send-ecard')
  // The contact that addContact has just entered is picked by its e-mail address.
  await page.getByLabel(abe.email).check()
  await nextEcardStep(girl)
  // She delivers to him.
  await page.getByLabel(abe.email).check()
  await nextEcardStep(girl)
  await nextEcardStep(girl)
  await press('Send now!')
  await sees('Congratulations!')
}

export async function orderAndPay(customer: Journey, packages: Record<string, number>, price: string) {
  const { page, fill, press, sees } = customer
  await followEcard(customer, abe.email)
  await page.locator('[name=address_street]').fill('7 Elm Street')
  await fill('City', 'Silver Creek')
  await page.getByLabel('State').selectOption('MT')
  await fill('Zip', '59011')
  await fill('Phone', '4065550111')
  // The keys are the labels of the quantity fields, so they must match the form word for word.
  for (const [product, count] of Object.entries(packages)) await fill(product, String(count))
  await press('Order & Pay Now')
  await fillCard(page)
  await press('Pay Now')
  await sees('will deliver your cookies')
  await sees(price)
}

/** Gives the booth's day. */
export async function bookBooth(leader: Journey) {
  const date = day(leader.practice.council, 6)
  await leader.open('/booths/schedule')
  await reserveNoon(leader, store, date)
  return date
}

/** The devices are put away, and it is that day's afternoon for them and for the server. */
export async function passDaysUntil(date: Day, people: Journey[]) {
  // 13:00 lies inside the slot from 12 to 2 PM that reserveNoon takes. setHours returns
  // milliseconds, which suit both clocks below.
  const afternoon = fromDay(date).setHours(13)
  for (const { page, practice } of people) {
    // Leaves the app first, so that no open screen of it meets the missing cookies or the jump in
    // time.
    await page.goto('about:blank')
    await page.context().clearCookies()
    await page.clock.setSystemTime(afternoon)
    // The practice server's time stands still at this moment, with a new Date for each call so
    // that no caller can alter another's.
    practice.council.now = () => new Date(afternoon)
  }
}

export async function sellAtBooth(leader: Journey, sales: { all: Record<string, number>, oneByCard: string }) {
  const { open, press, sees } = leader
  await openTill(leader, store)
  await sellOneByCard(leader, sales.oneByCard)

  await open('/booths/reservations')
  await press('Tovrin Booth Divider')
  await divideAmongAll(leader, sales.all)
  await press('Save')
  await sees('T2G transfers transactions were created.')
}
