/*
 * Asks before a deletion under fixed button labels; the caller words the question.
 */
import { confirm } from '@/platform/dialogs'

export const confirmDeletion = (title: string, text?: string) =>
  confirm({ title, text, yes: 'Delete Forever', no: 'Go Back' })
