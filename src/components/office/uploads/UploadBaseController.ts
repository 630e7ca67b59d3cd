import { state } from '@/app/state'
import { alert } from '@/platform/dialogs'
import { generalError, mayBeSavedText } from '@/platform/firstStrings'
import { timeToRead, toast } from '@/platform/messages'
import { holdScreen } from '@/services/requests/unanswered'
import { mayBeSaved } from '@/services/requests/http'
import { fileUploadService, type UploadStatus } from './fileUploadService'
import type { UploadKind } from './uploadKinds'
import { stopWatching, watchUpload } from './uploadWatch'

/** A file on its way: picked, sent, then watched while the server works on it. */
export class UploadBaseController {
  step: 'picking' | 'sending' | 'watching' | 'complete' = 'picking'
  file?: File
  /** Goes along in the target's address. */
  query: Record<string, string>
  percentSent = 0
  /** Why the file isn't known to have arrived. */
  transferFailure = ''
  progressBarValue = 0
  status?: UploadStatus
  private isShown = true
  private _transfer?: AbortController

  constructor(readonly kind: UploadKind) {
    this.query = { ...kind.query }
  }

  async init() {
    stopWatching()
    if (!this.kind.typeId) return
    const last = await fileUploadService.getLastUploadStatus(this.kind.typeId).catch(() => null)
    if (last?.Completed === false && this.step === 'picking') this.watch(last.Id)
  }

  get fileUploaded() {
    return this.step === 'watching' || this.uploadComplete
  }

  get uploadComplete() {
    return this.step === 'complete'
  }

  get hasFailed() {
    return this.uploadComplete && this.status?.Success === false
  }

  get statusLine() {
    if (this.hasFailed) return `Upload failed.  ${this.status?.Results ?? ''}`
    if (this.uploadComplete) return 'Processing complete'
    return this.progressBarValue > 0 ? 'Processing file...' : 'Queued for processing...'
  }

  pick(file: File) {
    this.file = file
    this.transferFailure = ''
  }

  async send() {
    if (!this.file || this.step === 'sending') return
    Object.assign(this, { step: 'sending', percentSent: 0, transferFailure: '', progressBarValue: 0, status: undefined })
    const { signal } = this._transfer = new AbortController()
    const target = [this.kind.target, String(new URLSearchParams(this.query))].filter(Boolean).join('?')
    const onProgress = (percent: number) => { this.percentSent = percent }
    const release = holdScreen('Please wait until the file has been sent, or cancel it.')
    let mayHaveArrived = false
    const answer = await fileUploadService.sendFile(target, this.file, { signal, onProgress }).catch((failure) => {
      // A line that breaks off midway has delivered no file. A gateway may have passed on all of it.
      mayHaveArrived = mayBeSaved(failure) && (this.percentSent >= 100 || failure.status !== 0)
    })
    release()
    this.step = 'picking'
    if (!answer || typeof answer !== 'object') {
      if (!signal.aborted) this.transferFailure = mayHaveArrived ? mayBeSavedText : 'Upload failed. Please try again.'
      // Cancelling takes back nothing that has left already.
      else if (mayHaveArrived) toast(mayBeSavedText, 'warning', timeToRead)
      return
    }
    this.file = undefined
    if (answer.IsValid === true) this.watch(answer.Id!)
    else await alert('File Upload', answer.Message || generalError)
  }

  /** Forgets the chosen file, also one that is travelling. */
  cancel() {
    this._transfer?.abort()
    this.file = undefined
    this.transferFailure = ''
  }

  onNewUpload() {
    return state.reload()
  }

  destroy() {
    this.isShown = false
  }

  private watch(id: number) {
    // The watch of the screen that is open now must stay.
    if (!this.isShown) return
    this.step = 'watching'
    watchUpload(id, this.show)
  }

  private show(status: UploadStatus) {
    this.status = status
    if (status.Completed) this.step = 'complete'
    if (!this.hasFailed) this.progressBarValue = status.Completed ? 100 : status.Progress ?? 0
  }
}
