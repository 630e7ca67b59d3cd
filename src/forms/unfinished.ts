import { confirm } from '@/platform/dialogs'
import { topDialog } from '@/services/requests/action'

/**
 * Asks before a form ends without something that still waits for an "Add" or "Apply" of its own. The part that holds it says
 * what that is: `:data-unfinished="name ? 'adding the new recipient' : undefined"`.
 */
export async function mayLeaveUnfinished() {
  const part = (topDialog() ?? document).querySelector<HTMLElement>('[data-unfinished]')
  return !part || confirm({ title: `Continue without ${part.dataset.unfinished}?`, yes: 'Continue', no: 'Cancel' })
}
