import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { journey } from './journey'

const screen = '/control-gallery/outside'
const size = 3_000_000

/** Picks a photo as a phone's camera leaves it. */
const pick = (input: Locator, name: string) => input.evaluate((element, { name, size }) => {
  const files = new DataTransfer()
  files.items.add(new File([new Uint8Array(size).fill(7)], name, { type: 'image/heic' }))
  Object.assign(element, { files: files.files })
  element.dispatchEvent(new Event('change', { bubbles: true }))
}, { name, size })

journey('uploads a photo as it is, twice, and loses none to a broken connection', async ({ page, practice, signIn, open, sees, expectError }) => {
  expectError(/ERR_CONNECTION_RESET/)
  await signIn('troop')
  await sees('Troop Dashboard')
  await open(screen)
  const [input, spreadsheet] = [page.getByLabel('Upload files').first(), page.getByLabel('Upload files').last()]
  const photo = 'IMG_2031.HEIC'

  await page.route('**/api/documents', route => route.abort('connectionreset'), { times: 1 })
  await pick(input, photo)
  await sees('Error uploading')
  expect(await page.getByText(photo).count()).toBe(0)

  for (const count of [1, 2]) {
    await pick(input, photo)
    await expect.poll(() => page.getByText(photo).count()).toBe(count)
  }
  const stored = practice.council.documents
  const [first, second] = [...stored.values()]
  expect(first).toMatchObject({ name: photo, type: 'image/heic' })
  expect(Buffer.alloc(size, 7).equals(first!.bytes)).toBe(true)

  await page.getByLabel(`Remove ${photo}`).first().click()
  await sees('Delete successful')
  expect([...stored.values()]).toEqual([second])

  await pick(spreadsheet, photo)
  await sees('File type is not supported')
})

journey('shows the booths on a map and in signed pictures', async ({ page, open }) => {
  await open(screen)
  await expect.poll(() => page.locator('.velMapStatic img').evaluateAll(pictures =>
    (pictures as HTMLImageElement[]).map(({ naturalWidth }) => naturalWidth))).toEqual([560, 315])
  await page.getByTitle('Mill Lane Grocery').click()
  await page.getByAltText('Map of Mill Lane Grocery').waitFor()
})

journey('names the places when there is no way to the map service', async ({ page, open, sees, expectError }) => {
  expectError(/outside/)
  await page.route(/outside\/(maps|staticmap)/, route => route.abort())
  await page.context().route(/\/maps\/place\//, route => route.fulfill({ body: 'A map' }))
  await open(screen)
  await sees('The map can\'t be shown now.')
  const place = page.getByRole('link', { name: 'Harbour Market' })
  const [opened] = await Promise.all([page.waitForEvent('popup'), place.click()])
  await opened.waitForURL('**/45.783,-108.504/**')
})
