/*
 * Follows the start screens of council, service unit and troop, the reports reached from them, and
 * the messages they show. Signing in decides which dashboard appears, and the journeys go on from
 * there by its buttons. Figures are polled where a list loads after a choice. The last two
 * journeys put markup of their own into an office task before signing in, since the dashboard
 * reads it when it opens.
 */
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

deskJourney('the council follows its inventory down to a troop and back', async ({ page, signIn, press, sees, seesNoMore }) => {
  await signIn('council')
  await sees('Districts & Cupboards')
  await page.getByRole('radio', { name: 'Cupboard' }).check()
  await expect.poll(() => page.locator('#gridContainer .gridRow').count()).toBe(8)
  await page.getByRole('radio', { name: 'All' }).check()

  await page.getByRole('button', { name: 'Service Units of' }).first().click()
  await page.getByRole('button', { name: /^Troops of/ }).first().click()
  await sees('Summary (Packages)')
  await press('Girls of 40001')
  await sees('Zoë O\'Leary')
  // The focus must have moved to the part that holds the trail, three steps long by now, so that a
  // keyboard or screen reader goes on from there.
  expect(await page.locator(':focus .trail li').count()).toBe(3)

  // Each press goes up one level, so the order matters. Without `exact`, 'Troops' would also match
  // longer names that contain it.
  for (const name of ['Troops', 'Service Units', 'Districts']) {
    await page.locator('.inventorySection .tools').getByRole('button', { name, exact: true }).click()
  }
  await sees('Districts & Cupboards')
  await seesNoMore('Summary (Packages)')
})

journey('a troop raises its goal', async ({ page, signIn, tap, press, sees }) => {
  await signIn('troop')
  await sees('1,800')
  await tap('Update my package goal', '2500')
  await press('Update')
  await sees('Goal has been updated.')
  await sees('2,500')
  await press('Goals & Online Activities')
  await sees('Troop Recognition Plan')
  expect(await page.getByLabel('Update my package goal').inputValue()).toBe('2500')
})

deskJourney('a service unit exports the troops that are behind', async ({ page, signIn, press, sees }) => {
  await signIn('serviceunit')
  await press('Troops without an initial order')
  await sees('40001')
  // Waits for the download from before the press, as it could start before a later wait is set up.
  const [download] = await Promise.all([page.waitForEvent('download'), press('Export to Excel')])
  expect(download.suggestedFilename()).toBe('ActionItems.xlsx')
})

deskJourney('the council runs a report for one troop, and queues it for all', async ({ page, signIn, open, press, sees }) => {
  // Options are counted from 0. In the lists that begin with '[All]', index 1 is therefore the
  // first real entry.
  const choose = (label: string, index: number) => page.getByLabel(label, { exact: true }).selectOption({ index })
  const troops = page.getByLabel('Troop', { exact: true }).locator('option')
  await signIn('council')
  await sees('Council Dashboard')
  await open('/reports')
  await page.getByLabel('Report Group').selectOption('Finance')
  await choose('Report', 0)
  await page.getByRole('button', { name: 'Description' }).hover()
  await sees('What each troop has sold')
  await page.getByRole('button', { name: 'Preview' }).hover()
  await page.getByAltText('How the report looks').waitFor()
  await press('View Report')

  await page.locator('#btnViewReport:enabled').waitFor()
  await choose('District', 2)
  // '[All]' counts as an option: 13 are 12 troops of the district, and the 25 after the reset are
  // 24. The service unit narrows them to 4, of which index 2 is 40014.
  await expect.poll(() => troops.count()).toBe(13)
  await choose('ServiceUnit', 1)
  await expect.poll(() => troops.allTextContents()).toEqual(['[All]', '40013', '40014', '40015', '40016'])
  await choose('Troop', 2)
  const run = page.getByRole('button', { name: 'Run' })
  // Two quick clicks may open one report. The two pages counted below are the app and that report.
  const [report] = await Promise.all([page.waitForEvent('popup'), run.dblclick({ delay: 20 })])
  await report.getByRole('cell', { name: '40014' }).waitFor()
  expect(await report.getByRole('row').count()).toBe(2)
  expect(page.context().pages()).toHaveLength(2)
  await report.close()

  await press('Reset')
  await expect.poll(() => troops.count()).toBe(25)
  // With no troop chosen the report covers all of them, and is offered as a batch job instead of
  // opening at once.
  await press('Run')
  await sees('queued for batch processing')
  await press('Yes')
  await sees('Report successfully queued')
  await page.getByRole('button', { name: 'OK', exact: true }).click()
  await open('/batchjobs')
  await sees('Troop Balance Summary')
})

journey('shows what people wrote as formatted text, without fields or maps of links', async ({ practice, signIn, sees, page }) => {
  const task = practice.council.officeTasks.get(301)!
  // Fields named `closest` and `attributes` hide the form's own DOM members of those names, so
  // code that cleans the markup can't rely on reading them from the form. Forms, fields and the
  // map must go, while the text, the picture and the link stay, the link with its full address.
  task.body = '<b>Count them</b><img usemap="#m" alt="Plan"><map name="m"><area href="https://elsewhere.example/"></map>'
    + '<a href="/cms/tips/">Tips<form><input name="closest" type="password"></form></a><form><input name="attributes"></form>'
  await signIn('troop')
  await sees(task.title)
  const written = page.locator('.velMarkup', { hasText: 'Count them' })
  await expect.poll(() => written.innerHTML())
    .toBe(`<b>Count them</b><img alt="Plan"><a href="${new URL('/cms/tips/', page.url())}">Tips</a>`)
})

journey('keeps the colour and the lists of what people wrote, inside the width of a phone', async (app) => {
  const { practice, signIn, page } = app
  // Text in `pre` doesn't wrap, and 30 cells don't fit a phone either. Both must stay within their
  // part, or the document would become wider than the 390 pixels of the screen.
  practice.council.officeTasks.get(301)!.body = '<font color="red">Count</font><ol><li>Cases</li></ol>'
    + `<pre>${'Packages '.repeat(30)}</pre><table><tr>${'<td>Packages</td>'.repeat(30)}</tr></table>`
  await signIn('troop')
  const written = page.locator('.velMarkup', { hasText: 'Count' })
  expect(await written.getByText('Count').evaluate(text => getComputedStyle(text).color)).toBe('rgb(255, 0, 0)')
  expect(await written.getByText('Cases').evaluate(item => getComputedStyle(item).listStyleType)).toBe('decimal')
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(390)
})
