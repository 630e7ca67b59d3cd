/*
 * Checks a chosen zip folder and sends it without a further press, with the labels, address and
 * count fields that it hands to its base class. A file that draws an objection ends in a warning
 * and never reaches the base class.
 */
import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { UploadBaseController } from '../UploadBaseController'
import strings from './strings'

const { LABEL, COMPLETED: { SUMMARY }, PROGRESS: { HEADING }, ALERT } = strings.EN
const MAX_FILE_SIZE_IN_BYTE = 500 * 1000 * 1000
const zipTypes = ['application/zip', 'application/x-zip-compressed']

/** Why a file is not sent, if it isn't. */
export function objectionTo({ name, type, size }: Pick<File, 'name' | 'type' | 'size'>) {
  // Either the type or the ending is enough: "A.ZIP" passes with an empty type.
  if (!zipTypes.includes(type) && !/\.zip$/i.test(name)) return ALERT.FILE_TYPE
  // The limit itself is allowed: 500,000,000 bytes pass, 500,000,001 do not.
  return size > MAX_FILE_SIZE_IN_BYTE ? ALERT.FILE_SIZE : undefined
}

/** A zip folder of items and their pictures, which leaves as soon as it is chosen. */
export class RecognitionItemUploadController extends UploadBaseController {
  constructor() {
    super({
      mimeType: 'application/zip',
      selectLabel: LABEL.UPLOAD_ITEMS,
      target: '/webapi/api/upload/recognitionitems',
      typeId: 8,
      counts: [
        [SUMMARY.TOTAL_ITEMS, 'ItemCount'],
        [SUMMARY.TOTAL_UPLOADED, 'SuccessCount'],
        [SUMMARY.TOTAL_ERRORS, 'FailedCount'],
      ],
    })
  }

  get progressHeading() {
    // Failure comes first, or a failure at 0 percent would read as queued.
    if (this.hasFailed) return HEADING.FAILED
    if (!this.progressBarValue) return HEADING.QUEUED
    return [this.uploadComplete ? HEADING.SUCCESS : HEADING.PROCESSING, this.status?.FileName].filter(Boolean).join(': ')
  }

  override pick(file: File) {
    const objection = objectionTo(file)
    if (objection) return toast(objection, 'warning')
    super.pick(file)
    void this.send()
  }

  toPreviousState() {
    // The fallback covers a missing parameter, so history is used just for an empty one.
    const previous = String(state.params.previousState ?? 'manage-recognition-items')
    if (previous) void state.go(previous)
    else window.history.back()
  }
}
