/*
 * Checks how the app deals with what comes from beyond its own pages: a phone's photo, a
 * connection that breaks, a map service. `pick` builds a 3 MB file inside the browser, and the
 * journeys compare the screen with `practice.council`, the data on the server's side. Each route
 * is set before the step whose requests it catches, and a journey that provokes errors announces
 * them first through `expectError`.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

const size = 3_000_000

/** Picks a photo as a phone's camera leaves it. */
const pick = (input: Locator, name: string) => input.evaluate((element, { name, size }) => {
  // A script can't construct a FileList itself, but a DataTransfer hands one out.
  const files = new DataTransfer()
  files.items.add(new File([new Uint8Array(size).fill(7)], name, { type: 'image/heic' }))
  Object.assign(element, { files: files.files })
  // Setting `files` from a script fires no event, so without this one the app wouldn't notice the
  // photo.
  element.dispatchEvent(new Event('change', { bubbles: true }))
}, { name, size })

journey('uploads a photo as it is, twice, and loses none to a broken connection', async ({
  page, practice, signIn, open, sees, expectError,
}) => {
  expectError(/ERR_CONNECTION_RESET/)
  await signIn('council')
  await open('/councilBooth/')
  const input = page.getByLabel('Upload files')
  const photo = 'IMG_2031.HEIC'

  // Only the first upload is cut off; the two in the loop below get through.
  await page.route('**/api/documents', route => route.abort('connectionreset'), { times: 1 })
  await pick(input, photo)
  await sees('Error uploading')
  expect(await page.getByText(photo).count()).toBe(0)

  for (const count of [1, 2]) {
    await pick(input, photo)
    await expect.poll(() => page.getByText(photo).count()).toBe(count)
  }
  // This map is read again after the removal, so it has to be the live one.
  const stored = practice.council.documents
  const [first, second] = [...stored.values()]
  expect(first).toMatchObject({ name: photo, type: 'image/heic' })
  expect(Buffer.alloc(size, 7).equals(first!.bytes)).toBe(true)

  await page.getByLabel(`Remove ${photo}`).first().click()
  await sees('Delete successful')
  expect([...stored.values()]).toEqual([second])
})

deskJourney('takes no photo where a PDF is asked for', async ({ page, signIn, open, press, sees }) => {
  await signIn('council')
  await open('/manage-plans')
  await press('Upload Recognition Plan Insert PDF')
  await pick(page.getByLabel('Upload files'), 'IMG_2031.HEIC')
  await sees('File type is not supported')
})

deskJourney('shows the booths on a map and in signed pictures', async ({ page, signIn, open }) => {
  await signIn('troop')
  await open('/booths/schedule')
  await page.getByTitle('Valley Grocers').click()
  await page.locator('.location').getByText('Valley Grocers').waitFor()
  // `naturalWidth` is 0 until a picture has loaded, hence the polling.
  await expect.poll(() => page.getByAltText('Map').evaluate(picture => (picture as HTMLImageElement).naturalWidth)).toBe(300)
})

journey('names the places when there is no way to the map service', async ({ page, practice, signIn, open, sees, expectError }) => {
  expectError(/outside/)
  await page.route(/outside\/(maps|staticmap)/, route => route.abort())
  // The place opens in a popup, which is a page of its own: a route set on `page` wouldn't catch
  // its first request.
  await page.context().route(/\/maps\/place\//, route => route.fulfill({ body: 'A map' }))
  const [booth] = practice.council.booths.values()
  Object.assign(booth!.address, { street: '7 Elm Street', latitude: 45.783, longitude: -108.504 })
  await signIn('council')
  await open(`/councilBooth/${booth!.id}`)
  const place = page.getByRole('link', { name: '7 Elm Street' })
  // The wait begins before the click, or the popup could open unheard.
  const [opened] = await Promise.all([page.waitForEvent('popup'), place.click()])
  await opened.waitForURL('**/45.783,-108.504/**')

  await signIn('troop')
  await open('/booths/schedule')
  await sees('The map can\'t be shown now.')
  await sees('Valley Grocers')
})
