import { toast } from '@/platform/messages'
import { i18n } from '@/services/vocabulary/i18n'
import { extensionsOf, isAdmitted } from '@/widgets/files/fileTypes'
import { readFile, takeFile } from '@/widgets/files/readFile'
import { strings } from './strings'

export const pictureTypes = ['jpg', 'jpeg', 'png', 'gif']

interface Limits {
  fileTypes?: string | string[]
  /** Takes all that the browser calls a picture, whatever its name. */
  anyPicture?: boolean
  /** Kilobytes of 1000 bytes. */
  maxFileSize?: number | string
}

/** The picture that was picked, as a data address; nothing, and a message, when it can't be taken. */
export async function choosePicture(event: Event, { fileTypes, anyPicture, maxFileSize }: Limits = {}) {
  const text = i18n.getResource(strings)
  const file = takeFile(event)
  if (!file) return
  const types = extensionsOf(fileTypes)
  const admitted = types.length ? types : pictureTypes
  const isTaken = anyPicture ? file.type.includes('image') : isAdmitted(file, admitted)
  if (!isTaken) return toast(i18n.format(text.wrongType, { '{value}': admitted.join(', ') }))
  if (maxFileSize && file.size > Number(maxFileSize) * 1000) {
    return toast(i18n.format(text.tooLarge, { '{value}': Number(maxFileSize) / 1000 }))
  }
  try {
    return await readFile(file)
  } catch {
    toast(text.unreadable)
  }
}
