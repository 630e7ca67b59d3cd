/*
 * Checks the slot rule's helpers on plain values, and the booth list both through its screen and
 * through its controller alone. Screen tests sign in, open /booths and act by visible text, while
 * the upload tests call the controller directly and look at its state. Failures and lost answers
 * are arranged on the practice server just before the step they are meant for, because they hit
 * the next matching request.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { loseAnswer } from '@practice/testing/answers'
import { sheetSavedBy } from '@practice/testing/outputs'
import { chooseInRow, fill, openScreen, press, searchFor, sees, seesNoMore } from '@practice/testing/screen'
import { allAnswered, eventually, usePractice } from '@practice/testing/usePractice'
import { ManageBoothsController } from './ManageBoothsController'
import { dayNumbers, faultOf, monthsBetween } from './slotRule'

const server = usePractice()

// Months are counted, not days: 31 January to 1 March spans three of them. A reversed range gives
// a length below 0, which `Array.from` treats as an empty list.
test.each([
  ['2026-01-31', '2026-03-01', ['January', 'February', 'March']],
  ['2025-12-15', '2026-01-10', ['December', 'January']],
  ['2026-03-01', '2026-01-01', []],
])('from %s to %s offers %o', (first, last, months) => {
  expect(monthsBetween(first, last)).toEqual(months)
})

test('day numbers are whole numbers split by commas, and nothing else', () => {
  // Leading zeros are allowed, so "07" passes, but "0" alone fails, as do ranges, fractions, a
  // trailing comma and numbers split only by a space.
  const texts = ['5,12', '45, 3', '07', '1-5, 7', '1,2,', '0', '1.5', '1 2']
  expect(texts.filter(text => dayNumbers.test(text))).toEqual(['5,12', '45, 3', '07'])
})

// Each change is laid over a complete rule. The first row lacks both months and days and expects
// the month's fault, which fixes the order of the checks; the last shows that dates can stand in
// for days.
test.each([
  [{ months: [], days: [] }, 'monthRequired'],
  [{ dates: [1] }, 'noBothDayDates'],
  [{ days: [] }, 'dayDatesRequired'],
  [{ start_time: '', end_time: '' }, 'startTimeRequired'],
  [{ end_time: '' }, 'endTimeRequired'],
  [{ duration: '' }, 'durationRequired'],
  [{ days: [], dates: [5] }, undefined],
])('a rule with %o lacks %s', (change, fault) => {
  const rule = { booth_id: 1, months: ['MAY'], days: ['MONDAY'], start_time: '09:00', end_time: '10:00', duration: '30' }
  expect(faultOf({ ...rule, ...change })).toBe(fault)
})

test('the export holds the booths that the search leaves', async () => {
  await server.signInAs('council')
  await openScreen('/booths')
  await searchFor('Miller')
  // "Last name" is hidden in the list yet must be in the file, and the single row shows that the
  // search also limits the export.
  expect(await sheetSavedBy('Export to Excel')).toMatchObject({
    file: 'Booths.xlsx',
    rows: [{ 'Active': 'true', 'Store Name': 'Miller\'s Market', 'Contact': 'Denise Okafor', 'Last name': 'Pruitt' }],
  })
})

test('a booth is put into the lottery from its row', async () => {
  const booth = [...server.practice.council.booths.values()].find(({ type }) => type === 'FCFS')!
  await server.signInAs('council')
  await openScreen('/booths')
  await press(`Lottery: ${booth.store_name}`)
  await sees('Booth updated')
  // `booth` is the practice's own object, so its type shows what the server has stored, not just
  // what the screen says.
  expect(booth.type).toBe('LOTTERY')
})

test('a switch is sent at once, and its tick goes back when that fails', async () => {
  await server.signInAs('council')
  await openScreen('/booths')
  await press('Active: Miller')
  await sees('Booth updated')
  expect(server.requests.find(({ method }) => method === 'PATCH'))
    .toMatchObject({ path: '/webapi/api/booths/status', body: { id: 2001, status: 'INACTIVE' } })

  // Arranged only after the first switch has succeeded, and for another address, so that just the
  // premium switch fails.
  server.practice.failNext('/webapi/api/booths/location-type')
  await press('Premium: Miller')
  await sees('Update failed')
  const boxes = [...document.querySelectorAll<HTMLInputElement>('tbody tr:first-child input')]
  // All three are off for different reasons: Active was turned off with success, Premium went back
  // after the failure, and Lottery was never touched.
  await eventually(() => expect(boxes.map(box => box.checked)).toEqual([false, false, false]))
})

test('a booth is deleted, unless troops have reserved it', async () => {
  await server.signInAs('council')
  await openScreen('/booths')
  await chooseInRow('Miller', 'Delete Booth')
  await press('Delete Forever')
  // The refused booth stays in the list, so the count drops from 12 to 11 through the second
  // deletion alone.
  await sees('Troops have reserved this booth')
  await chooseInRow('Valley Grocers', 'Delete Booth')
  await press('Delete Forever')
  await sees('Booth deleted')
  await sees('11 Booths')
  expect(server.practice.council.booths.has(2007)).toBe(false)
})

test('a booth whose deletion got no answer is gone from the list that the user is to check', async () => {
  await server.signInAs('council')
  await openScreen('/booths')
  await chooseInRow('Valley Grocers', 'Delete Booth')
  // Called after the list has been read, so that the lost answer is the deletion's. The server
  // still carries it out, which is why the list falls to 11.
  loseAnswer('/booths/')
  await press('Delete Forever')
  await sees('may have been saved')
  await allAnswered()
  await sees('11 Booths')
})

test('a search finds a location contact, whom no column shows, among the booths of the chosen kind', async () => {
  await server.signInAs('council')
  await openScreen('/booths')
  await sees('12 Booths')
  await fill('Search', 'pruitt')
  // Filling the field doesn't search by itself; the button applies the words, and it has to be
  // pressed again after the kind is changed.
  document.querySelector<HTMLElement>('.tools .velInput button')!.click()
  await sees('6 Booths')
  await fill('Search By', 'View only booths')
  document.querySelector<HTMLElement>('.tools .velInput button')!.click()
  await sees('0 Booths')
})

test('a list that can\'t be read is not an empty one', async () => {
  await server.signInAs('council')
  server.practice.failNext('/webapi/api/booths/')
  await openScreen('/booths')
  await sees('An error has occurred')
  // The hint for a council without booths depends on a successful reading, so it mustn't appear
  // after a failed one.
  await seesNoMore('Please create a booth')
  await press('Try Again')
  await sees('12 Booths')
})

test('a spreadsheet stays in its dialog when the upload fails', async () => {
  const list = new ManageBoothsController()
  list.isUploadOpen = true
  list.uploadfileList.push({ name: 'Booths.xlsx', ext: 'xlsx', data: '' })
  server.practice.failNext('/webapi/api/booths/locations/upload')
  await list.upload()
  // The dialog stays open with its file, so the user can try again without choosing it anew.
  expect(list).toMatchObject({ isUploadOpen: true, uploadfileList: [{ name: 'Booths.xlsx' }] })
})

test('only a spreadsheet is uploaded; its booths and times arrive later, and a mail names its bad line', async () => {
  await server.signInAs('council')
  const { booths, mail } = server.practice.council
  const data = readFileSync('practice/office/samples/boothLocations.xlsx', 'base64')
  const list = new ManageBoothsController()
  // The "xls" file is refused and cleared, so the "XLSX" file is again first in the list when
  // `upload` takes it. Only this second one leads to a request.
  for (const ext of ['xls', 'XLSX']) {
    list.uploadfileList.push({ name: `Booths.${ext}`, ext, data })
    await list.upload()
  }
  expect(list.uploadfileList).toEqual([])
  expect(server.requests).toEqual([
    { method: 'POST', path: '/webapi/api/booths/locations/upload', query: { notify: 'true' }, body: { booth_location_data: data } },
  ])

  // The upload is answered before the file has been worked through, so the test waits for the mail
  // before it looks at the booths.
  await eventually(() => expect(mail.at(-1)?.text).toBe('The file has been processed.\nLine 5: The end time must be after the start time.'))
  // New booths are added at the end of the map, so the last two are those from the file. The bad
  // line doesn't keep the others from being stored.
  expect([...booths.values()].slice(-2)).toMatchObject([
    {
      store_name: 'Old Mill Bakery',
      type: 'FCFS',
      premium: true,
      slots: [
        { date: '2030-03-02', start_time: '10:00', end_time: '12:00' },
        { date: '2030-03-02', start_time: '12:00', end_time: '14:30' },
      ],
    },
    { store_name: 'Town Library', type: 'LOTTERY', premium: false, slots: [] },
  ])
})
