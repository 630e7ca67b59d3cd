/*
 * Holds the wiring that report catalogues share. A change of group loads its reports into the
 * list, and the view button passes the chosen one on or asks for a choice. Controls that a page
 * lacks are passed over.
 */
import { toast } from '@/platform/messages'
import { latest } from '@/services/requests/latest'
import { loadSelect } from '@/widgets/serverPages/page/choiceFields'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import type { ReportListEntry } from '../reportsService'

export function listen(element: HTMLElement | null, type: string, handler: () => unknown) {
  element?.addEventListener(type, (event) => {
    // Keeps a button in the server's form from submitting it, or a link from leading away.
    event.preventDefault()
    void handler()
  })
}

export function enable(page: ServerPage, ids: string[], isEnabled = true) {
  for (const id of ids) page.find(id)?.toggleAttribute('disabled', !isEnabled)
}

/** What both catalogues do: a group lists its reports, none of them chosen, and the chosen one can be viewed. */
export function wireReportChoice(
  page: ServerPage, getReports: (group: string) => Promise<ReportListEntry[] | null>, view: (id: string) => unknown,
) {
  const getNewest = latest(getReports)
  listen(page.find('ReportGroups'), 'change', async () => {
    const select = page.find<HTMLSelectElement>('Reports')
    if (!select) return
    try {
      // A null answer empties the list. The index -1 is needed because a browser would otherwise
      // choose the first report.
      loadSelect(select, await getNewest(page.value('ReportGroups')) ?? [], 'ReportName', 'ReportID').selectedIndex = -1
    } catch {
      toast('The reports of this group could not be loaded.')
    }
  })
  listen(page.find('ViewReport'), 'click', () => (page.value('Reports') ? view(page.value('Reports')) : toast('Please choose a report.')))
}
