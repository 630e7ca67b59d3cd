/*
 * Drives the upload screens against a practice server, from choosing a sample file to the counts,
 * mails and stored records that come of it. The helpers build on one another: open signs in and
 * shows the screen, choose puts a file into the picker, and upload also presses the button that
 * sends it. The last two tests go beneath the screen, to the check of a zip file and to the timing
 * of the watch.
 */
import { readFileSync } from 'node:fs'
import { afterEach, expect, test, vi } from 'vitest'
import { rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { FailedAnswer } from '@/services/requests/http'
import { fileUploadService, type UploadStatus } from './fileUploadService'
import { objectionTo } from './recognitionItems/RecognitionItemUploadController'
import { stopWatching, watchUpload } from './uploadWatch'

// The browser's own carrier can't reach a server in this process.
vi.mock('./fetchWithProgress', () => ({ fetchWithProgress: () => fetch }))

const server = usePractice()
// The watch's timer belongs to its module and would run on into the next test. It is stopped
// before the real clock returns, because a faked timer must be cleared by the clock that set it.
afterEach(() => {
  stopWatching()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

async function open(address: string) {
  await server.signInAs('admin')
  await openScreen(address)
}

async function choose(name: string, content: BlobPart = readFileSync(`practice/office/samples/${name}`)) {
  const input = await eventually(() => document.querySelector('[type=file]') ?? Promise.reject(new Error('No picker')))
  // A script can't fill a file input with a plain array, so the property is redefined. It stays
  // configurable because one test chooses several files in turn.
  Object.defineProperty(input, 'files', { value: [new File([content], name)], configurable: true })
  input.dispatchEvent(new Event('change'))
}

/**
 * Waits for the file's name to appear before it presses the last button of the picker.
 */
async function upload(...file: Parameters<typeof choose>) {
  await choose(...file)
  await sees(file[0])
  ;[...document.querySelectorAll<HTMLElement>('.uploadPicker button')].at(-1)!.click()
}

// The counts add up: of 3 girls 2 are added and 1 is a duplicate, hence 2 mails. The troops send
// none, as their box is made to come empty.
test.each([
  ['/upload/girl', 'girls.csv', 2, /file: 3 Girls added: 2 Girls updated: 0 .* errors: 1 .* Duplicate Girls in the file: 1/],
  ['/upload/troop', 'troops.csv', 0, /file: 4 .*successfully: 3 /],
  ['/upload/troopbankinfo', 'bankAccounts.xlsx', 0, /file: 3 .* successfully: 2 .*uploaded\): 1/],
])('%s counts what became of %s, and sends %i mails', async (address, sample, mails, counts) => {
  // The box for the leaders' mails comes empty, that for the caregivers' is ticked.
  rewriteAnswers('/ported/upload/troops', text => text.replace(' checked', ''))
  await open(address)
  await upload(sample)
  await sees('Processing complete')
  await sees(counts)
  expect(server.practice.council.mail.filter(({ subject }) => subject.startsWith('Welcome'))).toHaveLength(mails)
})

test('transactions are booked at the chosen bank, and an upload in progress is found again', async () => {
  await open('/upload/ach')
  await sees('Silver Creek Savings')
  await fill('Select Bank:', 'Silver Creek Savings')
  await upload('withdrawals.xlsx')
  await sees('Processing complete')
  // 12_050 cents are 120.50. The bank's id shows that the choice on the screen replaced the -1
  // with which the query starts.
  expect([...server.practice.council.transactions.values()].at(-2)).toMatchObject({ bankId: 32, cents: 12_050, day: '2024-01-15' })

  // With status 200 this plants an answer rather than a failure: upload 1 is still unfinished, so
  // the screen has to take it up again.
  server.practice.failNext('/webapi/api/upload/latest_update', 200, { Id: 1, Completed: false })
  await press('New ACH Upload')
  await sees('Queued for processing...')
  await sees('File Name: withdrawals.xlsx')
})

test('a folder of items leaves at once and lands in the catalogue', async () => {
  await open('/upload/recognitionitems')
  // No button is pressed, since this controller sends as soon as it picks.
  await choose('recognitionItems.zip')
  await sees(/Upload completed for: recognitionItems.zip .* be uploaded 2 .* successfully uploaded 1 .* with errors 1/)
  expect([...server.practice.council.recognitionItems.values()].at(-1)).toMatchObject({ item_name: 'Plum Play Ball', price: 2.5 })
})

test('a refusal, a lost transfer and failed processing are each told', async () => {
  await open('/upload/recognitionplan')
  await upload('plan.txt', 'text')
  await sees('Please choose a .pdf file')
  await press('OK')
  // Status 0 plays the lost connection. The next attempt does arrive, and fails in processing
  // because its content is no real document.
  server.practice.failNext('/ported/upload/uploadrecognitionplan', 0)
  await upload('plan.pdf', 'text')
  await sees('Upload failed. Please try again.')
  await upload('plan.pdf', 'text')
  await sees('Upload failed. The file could not be read.')
})

// The first two cases sit on either side of the size limit. The third breaks both rules and shows
// that the type is told before the size.
test.each([
  [{ name: 'A.ZIP', type: '', size: 500_000_000 }, undefined],
  [{ name: 'a', type: 'application/zip', size: 500_000_001 }, 'The selected file exceeds the maximum size limit.'],
  [{ name: 'a.pdf', type: 'application/pdf', size: 500_000_001 }, 'The selected file type is invalid.'],
])('%j: %s', (file, objection) => expect(objectionTo(file)).toBe(objection))

test('the watch asks one at a time, passes over foreign and replaced answers, and ends with the session', async () => {
  // Opening also signs in, without which the watch would stop at its first tick.
  await open('/upload/ach')
  vi.useFakeTimers()
  const polls: { resolve: (status: UploadStatus) => void, reject: (failure: Error) => void }[] = []
  vi.spyOn(fileUploadService, 'getUploadStatus').mockImplementation(() => new Promise((resolve, reject) => polls.push({ resolve, reject })))
  const tell = vi.fn()
  watchUpload(1, tell)
  await vi.advanceTimersByTimeAsync(3000)
  // Three ticks pass, but the first request is still open, so no second one goes out.
  expect(polls).toHaveLength(1)
  // An answer without a boolean Completed is passed over, yet it frees the watch to ask again at
  // the next tick.
  polls[0]!.resolve({} as UploadStatus)
  await vi.advanceTimersByTimeAsync(1000)

  watchUpload(2, tell)
  // This request belongs to the first watch. Its answer must neither be told nor stop the second
  // watch, though it says completed.
  polls[1]!.resolve({ Completed: true } as UploadStatus)
  await vi.advanceTimersByTimeAsync(1000)
  // A 401 means that the session is lost: the watch ends, and three more seconds bring no fourth
  // request.
  polls[2]!.reject(new FailedAnswer({ method: 'GET', url: '' }, 401))
  await vi.advanceTimersByTimeAsync(3000)
  expect(polls).toHaveLength(3)
  expect(tell).not.toHaveBeenCalled()
})
