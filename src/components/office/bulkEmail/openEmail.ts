/*
 * Shows the mail form as a dialog and reports the outcome. The given row decides title, address
 * and size; the form's answer decides which message follows, and is handed on to the caller.
 */
import { alert, dialogPart, openModal } from '@/platform/dialogs'
import { tellFormResult } from '@/services/requests/formResult'
import { path } from '@/services/requests/path'
import type { StoredEmail } from './BulkEmailForm.vue'
import type { BulkEmailRow } from './bulkemailService'

const BulkEmailForm = dialogPart(() => import('./BulkEmailForm.vue'))

const queued = 'Your email has been queued for processing. You may navigate away from this screen to do other work.\n\n'
  + 'Please refresh the screen to view the updated status of the email.'

/** Opens a mail, or a new one, and tells what became of it. Gives something back when it was stored. */
export async function openEmail(email?: BulkEmailRow) {
  const page = email
    ? { title: 'Email', url: path`/ported/bulkemail/detail?id=${email.EmailID}` }
    : { title: 'Add New Email', url: '/ported/bulkemail/create' }
  const stored = await openModal<StoredEmail>(BulkEmailForm, page, { mustAnswer: true, closeicon: true, size: email ? 'medium' : 'large' })
  // The queue message stands in for the form's own result when the mail was sent. It isn't
  // awaited, so the caller gets its answer without waiting for "OK".
  if (stored?.wasSent) void alert('Bulk Email Queued for Processing', queued)
  else if (stored) tellFormResult(stored)
  return stored
}
