/*
 * Keeps the state of the insert dialog and carries out its Save in two stages: first the removals,
 * then the linking of the listed files. `stored` holds what the server reported, while
 * `uploadfileList` and `trashDocumentId` are the user's working copy. That copy is rebuilt from
 * `stored` after a successful load and on Cancel.
 */
import { CONFIG } from '@/app/config'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { LoadedList } from '@/services/requests/LoadedList'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import type { DocumentRecord } from '@/widgets/files/VelFileUploader.vue'
import { manageProceedRecognitionPlanService as service } from './manageProceedRecognitionPlanService'
import strings from './strings'

const RECORD_TYPE = enumHelper.DOCUMENTS_RECORD_TYPE_ID_RECOGNITION_PLAN
const { ALERT: { UPLOAD }, common } = i18n.getResource(strings)

/** The PDF in which the council describes its recognitions, and the dialog that replaces it. */
export class RecognitionPlanInsert {
  visible = false
  /** A file is on its way. */
  lock = false
  uploadfileList: DocumentRecord[] = []
  /** Taken off the list, and deleted on Save. */
  trashDocumentId: number[] = []
  readonly stored = new LoadedList(() => service.getDocumentsInfo(RECORD_TYPE))

  get failed() {
    return this.stored.failed
  }

  async load() {
    await this.stored.load()
    // After a failed load the working copy stays as it was, so a list and a trash already in use
    // are not wiped.
    if (this.stored.ready) this.resetUploadFileList()
  }

  cancelClicked() {
    this.resetUploadFileList()
    this.visible = false
  }

  async uploadClicked(councilId: number) {
    const ids = this.uploadfileList.flatMap(({ id }) => id ?? [])
    // `flatMap` drops records without an id, so a shorter `ids` means that some file has none. Two
    // files of which one has id 5 give [5], and 1 < 2 ends the call before anything is sent.
    if (ids.length < this.uploadfileList.length) return toast(common.errors.upload.failed)
    if (!ids.length && !this.trashDocumentId.length) return toast(UPLOAD.NO_FILE_SELECTED)
    const link = { document_ids: ids, record_type_id: RECORD_TYPE, record_id: councilId }
    await act(async () => {
      // Comes before the linking: a failed deletion throws here, which leaves the dialog open and
      // links nothing.
      await this.emptyTrash()
      this.visible = false
      try {
        if (ids.length) await service.linkUploadedDocument(link)
      } finally {
        // Reloads whether the linking succeeded or failed, and is not awaited, so the outcome is
        // told without waiting for the list.
        void this.load()
      }
    }, { done: ids.length ? UPLOAD.SUCCESS : UPLOAD.SUCCESS_DELETE_FILE, duration: CONFIG.very_long_timeout })
  }

  /** Fails unless all are gone. What is gone is not sent again. */
  private async emptyTrash() {
    // Each deletion runs to its end even if another fails, and takes its own id out of the current
    // array. With [4, 5] and a failure of 4, the trash keeps [4] for the next Save.
    const outcomes = await Promise.allSettled(this.trashDocumentId.map(async (id) => {
      await service.deleteDocument(id)
      this.trashDocumentId = this.trashDocumentId.filter(other => other !== id)
      this.stored.entries = this.stored.entries.filter(entry => entry.id !== id)
    }))
    for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason
  }

  private resetUploadFileList() {
    const { entries } = this.stored
    // A first entry without an id counts as no stored file. The spread makes a new array, so
    // adding to or removing from the working list leaves `stored.entries` alone.
    this.uploadfileList = entries[0]?.id == null ? [] : [...entries]
    this.trashDocumentId = []
  }
}
