/*
 * Shows a permissions form that the server builds in a large dialog of this application. The
 * address is resolved against the server and checked first; setUp then folds the permissions and
 * adds hints, and only a saved result is reported.
 */
import { dialogs, notify } from '@/platform/dialogs'
import { dataService } from '@/services/requests/dataService'
import { tellFormResult } from '@/services/requests/formResult'
import { atServer } from '@/services/requests/serverAddress'
import { openServerForm } from '@/widgets/serverPages/openServerForm'
import { foldPermissions } from '@/widgets/serverPages/page/folds'
import { showHints } from '@/widgets/serverPages/page/hints'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'

function setUp(page: ServerPage) {
  foldPermissions(page)
  showHints(page, '.info')
}

/** Opens the form of permissions that the server's page names, if it is one of that server. */
export async function editPermission(address: string) {
  // While another dialog stands open a further call does nothing, so two forms can't pile up.
  if (dialogs.length) return
  const url = atServer(String(address))
  if (!url.startsWith(dataService.sitePath())) return notify('This form can\'t be opened.', 'error', 5000)
  const refused = (text: string) => notify(text, 'error', 5000)
  const form = { title: 'Permissions', url, alias: 'permission', setUp, refused }
  const saved = await openServerForm(form, 'large')
  if (saved) tellFormResult(saved)
}
