/*
 * Uploads a file of contacts from a dialog and keeps what the dialog shows. `open` starts an
 * attempt, `choose` puts a file into it, and `upload` moves it on to success or failure. The
 * server's lines become readable texts on the way. If the user has gone elsewhere by the time the
 * answer comes, a toast tells the outcome instead.
 */
import { state } from '@/app/state'
import { mayBeSavedText } from '@/platform/firstStrings'
import { timeToRead, toast } from '@/platform/messages'
import type { ErrorReply } from '@/services/requests/baseRequester'
import { FailedAnswer, mayBeSaved } from '@/services/requests/http'
import { contactsService, type ContactImportLine } from '@/widgets/customer/contactsService'
import { readFile } from '@/widgets/files/readFile'
import { girlOfScreen } from '../girlOfScreen'

/** One opening of the dialog. An answer goes to the opening that asked for it, so it never changes a later one. */
interface Attempt {
  step: 'initial' | 'in-progress' | 'success' | 'failure'
  file?: File
  /**
   * Can be filled even when the step is 'success': the file was taken, but these lines were not.
   */
  refused: { line: number, text: string }[]
  failure?: string
}

function replaceImportErrorStatus(code: string, { email, first_name, last_name }: ContactImportLine) {
  const texts: Record<string, string> = {
    DUPLICATE: `Duplicate record - ${email ?? ''}`,
    INVALID_EMAIL: `Invalid email - ${email ?? ''}`,
    INVALID_FIRST_NAME: `Invalid first name - ${first_name ?? ''}`,
    INVALID_LAST_NAME: `Invalid last name - ${last_name ?? ''}`,
    INVALID_COLUMNS: 'Invalid amount of columns found.',
    INVALID_NO_HEADER: 'Invalid column headers.',
  }
  // A code without a text of its own is shown as it is.
  return texts[code] ?? code
}

/**
 * A line with two codes gives two entries under the same line number; an 'ERROR' line without
 * codes gives none.
 */
const generateImportErrorList = (lines: ContactImportLine[]) => lines
  .filter(({ status }) => status === 'ERROR')
  .flatMap(entry => (entry.error_code ?? [])
    .map(code => ({ line: entry.line, text: replaceImportErrorStatus(code, entry) })))

function reasonOf(failure: unknown) {
  // This comes first because a plain error would invite a second try, though the contacts may
  // already be there.
  if (mayBeSaved(failure)) return mayBeSavedText
  const reply = failure instanceof FailedAnswer ? failure.data as ErrorReply | null : null
  return reply?.errors?.[0]?.message || 'There was an error with your Excel file. Please try again.'
}

/** Adds the contacts of a file. The server reads it, and says which lines it has refused. */
export class ContactImport {
  attempt?: Attempt

  constructor(private readonly _imported: () => unknown, private readonly _service = contactsService) {}

  open() {
    this.attempt = { step: 'initial', refused: [] }
  }

  close() {
    this.attempt = undefined
  }

  /**
   * Needs an attempt, so `open` has to come first.
   */
  choose(file?: File) {
    this.attempt!.file = file
  }

  async upload() {
    const { attempt } = this
    // A second press during an upload ends here, so the file isn't sent twice.
    if (!attempt?.file || attempt.step === 'in-progress') return
    if (!attempt.file.name.endsWith('.csv')) return toast('File type .csv is required.', 'error')
    attempt.step = 'in-progress'
    const { entry } = state
    try {
      const [girl_id, content] = await Promise.all([girlOfScreen(), readFile(attempt.file)])
      // A data URL has its content after the comma, so the part before it is cut off.
      const lines = await this._service.uploadContactFile({ girl_id, contact_file_data: content.split(',')[1] ?? '' })
      Object.assign(attempt, { step: 'success', refused: generateImportErrorList(lines ?? []) })
      this._imported()
    } catch (failure) {
      Object.assign(attempt, { step: 'failure', failure: reasonOf(failure) })
    }
    // A closed or reopened dialog holds another attempt or none, so this result would go unseen
    // there.
    if (this.attempt !== attempt || state.entry !== entry) tellWithoutDialog(attempt)
  }
}

function tellWithoutDialog({ step, failure, refused }: Attempt) {
  if (step === 'failure') toast(failure, 'error', timeToRead)
  else if (refused.length) toast('Your file has been saved, but some of its lines did not import.', 'warning', timeToRead)
  else toast('Your file has been successfully saved.', 'success')
}
