/*
 * Runs an importer over an uploaded file and mails the outcome. The status object is changed in
 * place, so whoever holds it can follow the progress. A line refused with BadLine is counted and
 * reported while the work goes on; any other error ends it, and lines taken before that stay in
 * the council.
 */
import { setTimeout as pause } from 'node:timers/promises'
import type { UploadStatus } from '@/components/office/uploads/fileUploadService'
import type { Council, Person } from '../../council/model'
import type { Posted } from '../officeForms'
import { BadLine, type Importer } from './importers'

/** So long, in milliseconds, the server takes for a file: its progress can be seen. */
const workingTime = 1500

export const newStatus = (Id: number, FileName?: string): UploadStatus => ({
  Id, FileName, Completed: false, Progress: 0,
  ItemCount: 0, SuccessCount: 0, FailedCount: 0, DuplicateCount: 0, OtherErrors: 0,
  ExistsInBiscovaCount: 0, GirlsAddedCount: 0, GirlsUpdated: 0,
})

/** Waits for the work on a file and mails how it went. */
export async function mailReport(council: Council, { email }: Person, subject: string, work: Promise<string[]>) {
  // Both outcomes become a value here, so the mail is sent after a failure too.
  const { success, lines } = await work.then(
    report => ({ success: true, lines: ['The file has been processed.', ...report] }),
    (fault: Error) => ({ success: false, lines: [`The file could not be read. ${fault.message}.`] }),
  )
  council.mail.push({ to: email, subject, text: lines.join('\n') })
  return { Success: success, Results: lines[0] }
}

/** Takes a file's lines into the council one by one and keeps its status up. Gives back the lines of the error report. */
export async function processUpload(council: Council, importer: Importer, status: UploadStatus, upload: { query: Posted, file: Buffer }) {
  const lines = linesOf(importer, upload.file)
  const report: string[] = []
  const seen = new Set<string>()
  // With 25 lines this is 3: nine pauses of 180 ms, 1620 ms in all. Without lines the loop does
  // not run, so nothing is divided by zero.
  const pauseEvery = Math.ceil(lines.length / 10)
  status.ItemCount = lines.length
  for (const [i, { number, line }] of lines.entries()) {
    if (i % pauseEvery === 0) await pause(workingTime * pauseEvery / lines.length)
    const key = importer.key.map(column => line[column]).join('\n')
    try {
      if (seen.has(key)) throw new BadLine('It stands twice in the file.', 'DuplicateCount')
      const count = importer.take(council, line, upload)
      // A key is noted only once its line is taken, so a corrected line may follow a refused one
      // without counting as a duplicate.
      seen.add(key)
      status.SuccessCount++
      if (count) status[count]++
    } catch (fault) {
      if (!(fault instanceof BadLine)) throw fault
      status.FailedCount++
      status[fault.count]++
      report.push(`Line ${number}: ${fault.message}`)
    }
    status.Progress = 100 * (i + 1) / lines.length
  }
  return report
}

function linesOf({ read, columns }: Importer, file: Buffer) {
  // Array.from visits the gaps that readSheet leaves for absent cells, which map would skip, and
  // turns them into empty text.
  const [headings = [], ...rows] = read(file).map(cells => Array.from(cells, cell => cell?.trim() ?? ''))
  const absent = columns.filter(column => !headings.includes(column))
  // The columns may stand in any order and others may be among them; only an absent one stops the
  // file, before a line is taken.
  if (absent.length) throw new Error(`Its first line lacks ${absent.join(', ')}`)
  return rows
    .map((cells, i) => ({ number: i + 2, line: Object.fromEntries(headings.map((heading, place) => [heading, cells[place] ?? ''])) }))
    .filter(({ line }) => Object.values(line).some(Boolean))
}
