/*
 * Lists the e-cards that a girl has sent, with figures that also work as status filters. The
 * figures are counted from the grid's rows, and a press on one sets a condition on the grid's
 * list. A row's menu reads that card again by its id into `shown`, which the dialog goes by until
 * `close`.
 */
import { fullName } from '@/filters/fullName'
import { waitFor } from '@/services/requests/act'
import type { RowOption } from '@/widgets/choices/VelGridEllipsis.vue'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { actionColumn, namesAndEmail } from '../contactColumns'
import { girlOfScreen } from '../girlOfScreen'
import { calculateEcardStatistic, daySent, replaceStatus, timeSent } from './sentEcards'
import { viewEcardService, type SentEcard } from './viewEcardService'

export class ViewEcardController {
  readonly grid = new DataGrid<SentEcard>({
    // The girl's id has to be known before the request. A null answer counts as an empty list.
    dataSource: async () => await this._service.getGirlEcardsSent(await girlOfScreen()) ?? [],
    rowKey: 'id',
    pageSize: 10,
    headerFilter: true,
    searchIn: ({ contact, status }) => [...namesAndEmail(contact), status],
    emptyText: 'There are no e-cards to show.',
    columns: [
      { key: 'sent_timestamp', caption: 'Date Sent', width: '20%', sorted: 'desc', value: timeSent, text: daySent },
      { key: 'contact.first_name', caption: 'Name', width: '23%', text: ({ contact }) => fullName(contact) },
      { key: 'contact.email', caption: 'Email Address' },
      { key: 'status', caption: 'Status', status: true, width: '15%', text: replaceStatus },
      actionColumn,
    ],
  })

  /** The e-card in the dialog. */
  shown?: SentEcard
  private chosenStatus?: string

  constructor(private readonly _service = viewEcardService) {}

  get eCardStatistics() {
    return calculateEcardStatistic(this.grid.rows)
  }

  /** The status that the list is kept to, until a search or "Clear" takes its place. */
  get shownStatus() {
    return this.grid.filter && this.chosenStatus
  }

  /** A second press shows all again: a phone has no "Clear". */
  showStatus(status: string) {
    // Compared before `chosenStatus` is overwritten: while "VIEWED" is shown, another "VIEWED"
    // gives no condition, but "ORDERED" gives a new one.
    const condition = this.shownStatus === status ? undefined : (ecard: SentEcard) => ecard.status === status
    this.chosenStatus = status
    this.grid.filters.setList({ search: '', condition })
  }

  menuOf(ecard: SentEcard): RowOption[] {
    return [{ label: 'View e-card', icon: 'eye', callback: () => void this.showEcardDetail(ecard) }]
  }

  async showEcardDetail({ id }: SentEcard) {
    // The list's rows lack the type and the message, which the dialog needs.
    const loaded = await waitFor(() => this._service.getEcardDetail(id))
    if (loaded?.answer) this.shown = loaded.answer
  }

  close() {
    this.shown = undefined
  }
}
