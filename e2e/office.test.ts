/*
 * Walks through the council office's daily work in a browser and checks each result twice: in what
 * the page shows, and in what the practice server's council then holds. Tests that depend on exact
 * data first set it, by emptying the transactions or planting a task body, before they sign in.
 * The council's maps are read directly, so a check on them has to come after a wait for something
 * on the page that proves the answer has arrived.
 */
import { text } from 'node:stream/consumers'
import { expect } from 'vitest'
import { fillCard } from './cards'
import { deskJourney, journey, type Journey } from './journey'
import { bookForTroop } from './steps/moneySteps'

/**
 * Waits for the dashboard between signing in and opening the address, so that the new page is not
 * asked for while the sign-in is still under way.
 */
async function openAs(username: string, address: string, { signIn, sees, open }: Journey) {
  await signIn(username)
  await sees('Dashboard')
  await open(address)
}

deskJourney('books a transaction for a troop found by its number, sees it summed, and locks it', async (app) => {
  const { page, practice, press, sees } = app
  // The sum looked for below counts on an empty book: 100 deposited less 12.50 returned makes
  // $87.50. One older transaction would change it.
  practice.council.transactions.clear()
  await openAs('council', '/financials', app)
  await app.goOutdoors()
  await bookForTroop(app, '40006', 'Deposit', '100')
  await bookForTroop(app, '40007', 'Returned Check', '12.5')
  await sees('$87.50')

  const row = page.getByRole('row').filter({ hasText: '-$12.50' })
  await row.getByRole('checkbox').click()
  await press('Yes')
  // The View button shows that the lock has been drawn. The count in the next step does not wait,
  // and taken too early it could still find the Delete button of the unlocked row.
  await row.getByRole('button', { name: 'View' }).waitFor()
  expect(await row.getByRole('button', { name: 'Delete' }).count()).toBe(0)
  // The returned check is kept as a positive 1250 cents, and its minus sign appears only in the
  // list.
  expect([...practice.council.transactions.values()]).toMatchObject([
    { locked: false, cents: 10_000, troop: { number: '40006' } },
    { locked: true, cents: 1250, troop: { number: '40007' } },
  ])
})

journey('uploads troops with one bad line, without telling their leaders', async (app) => {
  const { page, practice, press, sees } = app
  await openAs('council', '/upload/troop', app)
  await page.getByLabel('Tell the leaders').uncheck()
  await page.locator('[type=file]').setInputFiles('practice/office/samples/troops.csv')
  await page.getByRole('button', { name: 'Upload', exact: true }).click()
  await sees('Processing complete')
  await sees('Percent Complete: 100.00%')
  expect(await page.locator('.uploadCounts .count').allTextContents()).toEqual(['4', '3', '1', '0', '0', '1'])
  // An array given to toMatchObject must also match in length, so this one mail about the bad line
  // proves that no leader was written to.
  expect(practice.council.mail).toMatchObject([{ text: expect.stringContaining('Line 4: There is no service unit Nowhere.') }])
  await press('New Upload')
  await sees('Select a .csv file')
})

journey('writes a mail with bold text and sends it to a district', async (app) => {
  const { page, practice, press, fill, sees } = app
  await openAs('council', '/bulkmail', app)
  await press('Add New Email')
  // The div is asked for as well, to pick the rich text editor and not a plain input or textarea
  // of the same name.
  const editor = page.getByRole('textbox', { name: 'Message' }).and(page.locator('div'))
  // A letter typed and taken back can leave markup behind in an editor. The message must still
  // count as empty, and sending must be refused.
  await editor.pressSequentially('x')
  await page.keyboard.press('Backspace')
  await press('Send')
  await sees('Enter an email Message')

  await page.getByLabel('Group').selectOption('Districts')
  await press('Districts')
  await page.getByLabel('North Fork').check()
  await page.getByLabel('Users').selectOption('Only')
  await fill('Subject *', 'Deposits')
  await editor.pressSequentially('Due on ')
  // The next words go to whatever has the focus, so pressing Bold must leave it in the editor. If
  // it did not, Monday would not reach the mail.
  await press('Bold')
  await page.keyboard.type('Monday')
  await press('Send')
  await sees('Your email has been queued for processing.')
  const received = practice.council.mail.find(({ to }) => to === 'district@silvercreek.example')
  expect(received).toMatchObject({ subject: 'Deposits', text: expect.stringContaining('<b>Monday</b>') })
})

deskJourney('saves an untouched task as it came, and of a changed one with planted script only text and colour', async (app) => {
  const { page, practice, press, sees } = app
  const { officeTasks } = practice.council
  // The input is called Name and has a value of its own, so that a form which gathers its fields
  // by name could take it for the task's title.
  const planted = officeTasks.get(301)!.body = '<b onclick="x()">Count</b><script>x()</script><a href="javascript:x()">them</a>'
    + '<input name="Name" value="Planted"><p style="position: fixed; color: red; text-align: center">Today</p>'
  await openAs('council', '/tasks', app)
  async function edit(typed: string) {
    await page.getByRole('button', { name: 'Edit' }).first().click()
    // The click puts the cursor into the last paragraph and End moves it behind the text, so what
    // is typed lands inside that paragraph.
    await page.locator('.sheet').getByText('Today').click()
    await page.keyboard.press('End')
    await page.keyboard.type(typed)
    await press('Save')
    // The second round opens a sheet of its own, so the first one has to be gone before its text
    // is looked for again.
    await page.locator('.sheet').waitFor({ state: 'detached' })
    await sees('The task has been saved.')
  }
  // Nothing is typed here, so the body has to come back character for character, script included.
  // This must run before the real change, which rewrites the body.
  await edit('')
  expect(officeTasks.get(301)!.body).toBe(planted)
  await edit('!')
  // The kept title shows that the planted field was not taken for it. The bold text and the link's
  // words stay, without their onclick and href and without the script between them.
  expect(officeTasks.get(301)).toMatchObject({ title: 'Place the initial order', body: expect.stringContaining('<b>Count</b><a>them</a>') })
  // The fixed position is gone from the style, while colour and alignment stay. The closing tag is
  // left out of the comparison because the typed mark stands before it.
  expect(officeTasks.get(301)!.body).toContain('<p style="color: red; text-align: center;">Today')
})

deskJourney('saves the bank file as the server sent it', async (app) => {
  const { page, press, fill, sees } = app
  await openAs('council', '/downloadach', app)
  await press('Service Unit *')
  await page.getByLabel('Willow Bend').check()
  await page.getByRole('button', { name: 'OK', exact: true }).click()
  await fill('Sweep Percentage', '12.5')
  await press('Balance Cut off Date')
  await page.keyboard.press('Enter')
  // Both waits begin before the button is pressed, as an answer or a download that came earlier
  // would be missed.
  const [answer, download] = await Promise.all([
    page.waitForResponse('**/ach_download'), page.waitForEvent('download'), press('Download ACH Data'),
  ])
  await sees('Download ACH process has completed.')
  const saved = await text(await download.createReadStream())
  expect(download.suggestedFilename()).toBe('ACHDownload.xls')
  expect(saved).toBe(await answer.text())
  // Takes the number at the start of each line that has one, which checks the troops and their
  // order together.
  expect(saved.match(/^\d+/gm)).toEqual(['40005', '40006', '40007', '40008'])
})

deskJourney('makes a test payment with the key of the council chosen last', async (app) => {
  const { page, practice, press, fill, sees } = app
  await openAs('admin', '/cc-integration', app)
  await sees('Order Amount')
  await page.getByLabel('Council *').selectOption('Silver Creek Council')
  await fill('Order Amount', '1.25')
  await fillCard(page)
  const [tokenising] = await Promise.all([page.waitForRequest('**/outside/tokens'), press('Submit')])
  await sees('Payment Successful !!')
  // The key is looked for in the request that left the page, since a successful payment alone
  // would not tell which key was used.
  expect(tokenising.postData()).toContain('practice-public-key')
  expect(practice.council.charges.at(-1)).toMatchObject({ cents: 125 })
})
