import { confirm } from '@/platform/dialogs'
import { topDialog } from '@/services/requests/action'

/**
 * Asks before a form ends without something that shows and still waits for an "Add" or "Apply" of its own. The part that holds
 * it says what that is: `:data-unfinished="name ? 'adding the new recipient' : undefined"`.
 */
export async function mayLeaveUnfinished() {
  const parts = (topDialog() ?? document).querySelectorAll<HTMLElement>('[data-unfinished]')
  const part = [...parts].find(shown => shown.getClientRects().length)
  return !part || confirm({ title: `Continue without ${part.dataset.unfinished}?`, yes: 'Continue', no: 'Cancel' })
}
