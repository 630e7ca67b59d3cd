/*
 * Connects the buttons of a permissions page to its radio buttons and to the form around it. Save
 * and Cancel get their calls as attributes, which name the alias `permission` under which the page
 * is opened.
 */
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { dataService } from '@/services/requests/dataService'
import { foldPermissions } from '@/widgets/serverPages/page/folds'
import { showHints } from '@/widgets/serverPages/page/hints'
import './userPages.css'

const { Deny, Inherit, Grant } = dataService.ENUMS.PERMISSIONSTATE
const states = { btnDenyAll: Deny, btnGlobalAll: Inherit, btnGrantAll: Grant }

/** Brings the server's page of rights to life: its groups fold, its hints show, and its buttons work. */
export function dressPermissions(page: ServerPage) {
  foldPermissions(page)
  showHints(page, '.info')
  for (const [id, state] of Object.entries(states)) {
    page.find(id)?.addEventListener('click', (event) => {
      // Keeps the press from also submitting the form.
      event.preventDefault()
      // Compares text with text, so the states must be spelled as the radio values are.
      for (const radio of page.all('[type=radio]')) radio.checked = radio.value === state
    })
  }
  page.find('btnSave')?.setAttribute('data-call', 'permission.save()')
  page.find('btnCancel')?.setAttribute('data-call', 'permission.cancel()')
}
