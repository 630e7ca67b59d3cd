/*
 * Takes files from staff, answers at once with a number and works on the file afterwards, while
 * the page asks for the status by that number. All statuses lie in one list in memory, and the
 * work changes the very objects that the status routes send. The imports share processUpload; the
 * recognition plan brings work of its own. The remaining routes show the upload pages, whose
 * headings come from the importers.
 */
import { html } from 'hono/html'
import type { UploadStartResult, UploadStatus } from '@/components/office/uploads/fileUploadService'
import type { User } from '../../council/model'
import { acting, found } from '../../server/guard'
import type { Subject } from '../../server/subject'
import { onlyStaff, type Posted } from '../officeForms'
import { accountImporter, girlImporter, itemImporter, troopImporter, withdrawalImporter, type Importer } from './importers'
import { mailReport, newStatus, processUpload } from './processUpload'

/**
 * The lines it resolves to go into the mail; if it rejects, the mail says that the file could not
 * be read.
 */
type Work = (status: UploadStatus, upload: { query: Posted, file: Buffer, user: User }) => Promise<string[]>

const planDocuments = 2

export const routes: Subject = (app, council) => {
  // An upload's id is its place in this list plus one, so entries may only be added at the end;
  // removing one would shift the others.
  const uploads: { typeId: number, status: UploadStatus }[] = []
  // This covers the pages too. Addresses under /webapi lie outside the pattern, so their routes
  // name onlyStaff themselves.
  app.use('/ported/upload/*', onlyStaff)

  /** A target takes a file at once, works on it afterwards and mails its report. */
  function target(address: string, ending: string, typeId: number, work: Work) {
    app.post(address, onlyStaff, async (c) => {
      const { user } = acting(c)
      // The first part that is not text is taken as the file, whatever its field is called.
      const file = Object.values(await c.req.parseBody()).flat().find(part => typeof part !== 'string')
      if (!file?.size || !file.name.toLowerCase().endsWith(ending)) {
        return c.json<UploadStartResult>({ IsValid: false, Message: `Please choose a ${ending} file that is not empty.` })
      }
      const status = newStatus(uploads.length + 1, file.name)
      uploads.push({ typeId, status })
      const report = work(status, { query: c.req.query(), file: Buffer.from(await file.arrayBuffer()), user })
      // Nothing waits for this, so the answer leaves while the work goes on. Completed is set
      // together with the outcome, after the report has been put in the mail.
      void mailReport(council, user, `Your upload of ${file.name}`, report)
        .then(outcome => Object.assign(status, { Completed: true, ...outcome }))
      return c.json<UploadStartResult>({ IsValid: true, Id: status.Id })
    })
  }

  const imports: [address: string, ending: string, Importer][] = [
    ['/ported/upload/uploadtroops', '.csv', troopImporter],
    ['/ported/upload/uploadtroopgirls', '.csv', girlImporter],
    ['/ported/upload/uploadach', '.xlsx', withdrawalImporter],
    ['/ported/upload/uploadtroopbankinfos', '.xlsx', accountImporter],
    ['/webapi/api/upload/recognitionitems', '.zip', itemImporter],
  ]
  for (const [address, ending, importer] of imports) {
    target(address, ending, importer.typeId, (status, upload) => processUpload(council, importer, status, upload))
  }

  target('/ported/upload/uploadrecognitionplan', '.pdf', 0, async ({ Id, FileName }, { file, user }) => {
    // The ending was checked already, but the first bytes tell whether the content is a PDF. This
    // stands before the deletion, so a wrong file leaves the present plan in place.
    if (!file.subarray(0, 5).equals(Buffer.from('%PDF-'))) throw new Error('It is no PDF')
    // Earlier plans go, so that one is left at a time. A Map allows deleting while it is being
    // walked through.
    for (const { id, record } of council.documents.values()) if (record?.type === planDocuments) council.documents.delete(id)
    // The upload's number makes the id differ from one upload to the next: the third gets 6003.
    const stored = { id: 6000 + Id, docguid: crypto.randomUUID(), name: FileName!, ext: 'pdf', type: 'application/pdf' }
    council.documents.set(stored.id, {
      ...stored,
      bytes: new Uint8Array(file),
      owner: user,
      record: { type: planDocuments, id: council.id },
    })
    return []
  })

  // Ids start at 1 and the list at 0, so id 1 reads the first entry.
  app.get('/webapi/api/upload/status', onlyStaff, c => c.json(found(uploads[Number(c.req.query('id')) - 1]).status))
  // The list is in order of upload, so the last match is the latest; null says that there was none
  // of this kind.
  app.get('/webapi/api/upload/latest_update', onlyStaff, c =>
    c.json(uploads.filter(({ typeId }) => typeId === Number(c.req.query('uploadTypeId'))).at(-1)?.status ?? null))

  app.get('/ported/upload/troops', c => c.html(page(troopImporter, 'troop', 'leaders')))
  app.get('/ported/upload/troopgirls', c => c.html(page(girlImporter, 'girl', 'caregivers')))
  app.get('/ported/upload/troopbankinfos', c => c.html(page(accountImporter, 'troop\'s account')))
}

/**
 * Without notified the checkbox is left out, as on the page for accounts, whose importer sends no
 * mail.
 */
const page = ({ columns }: Importer, record: string, notified?: string) => html`
<div data-hide="fileUploaded">
  <p>The file has a line for each ${record}, under these headings:</p>
  <p><b>${columns.join(', ')}</b></p>
  ${notified && html`<p><label><input type="checkbox" id="SendRegistrationNotification" checked>Tell the ${notified} by email</label></p>`}
  <div id="fileUpload" data-picker="fileUploadOptions"></div>
</div>
<div data-show="fileUploaded">
  <div data-bar="progressBarOptions"></div>
  <div id="progress-info-stats"></div>
  <button class="btn btn-primary" data-show="uploadComplete" data-click="newTroopUpload()">New Upload</button>
</div>`
