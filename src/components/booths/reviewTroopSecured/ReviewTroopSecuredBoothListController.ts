/*
 * Runs the grid of booth times that troops have asked for, where each can be decided, changed or
 * deleted. init waits for the user before it builds the grid, because the row icons depend on the
 * role. Approving, denying and changing a time all end in tell, which notifies and reloads the
 * grid, while deletion goes through the grid's own deleteRows. Editing and viewing details leave
 * for the booth's screen.
 */
import { state } from '@/app/state'
import { confirm, notify, openModal } from '@/platform/dialogs'
import { Loaded } from '@/services/requests/Loaded'
import { soon } from '@/services/requests/soon'
import { sessionService } from '@/services/session/sessionService'
import { toMinutes } from '@/services/tools/minutes'
import { i18n } from '@/services/vocabulary/i18n'
import { bvDataGrid, type GridAction, type GridColumn } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { isCouncilUser } from '@/components/booths/parts/boothForm'
import BoothTimeDialog from './BoothTimeDialog.vue'
import DenyDialog from './DenyDialog.vue'
import { review } from './review'
import { reviewTroopSecuredBoothService, type TroopSecuredReviewRow as Row } from './reviewTroopSecuredBoothService'
import strings from './strings'

/**
 * Sorted at first by service unit, troop and store. The time has an order of its own through
 * toMinutes, since as plain text '10:00 AM' would come before '9:00 AM'.
 */
const columns: GridColumn<Row>[] = [
  { key: 'service_unit', caption: 'Service Unit', width: 100, sorted: 'asc' },
  { key: 'troop', caption: 'Troop', width: 100, sorted: 'asc' },
  { key: 'store_name', caption: 'Store', sorted: 'asc', title: true },
  { key: 'address.street', caption: 'Address' },
  { key: 'address.city', caption: 'City', width: 120 },
  { key: 'address.zip', caption: 'Zip Code', width: 100 },
  { key: 'date', caption: 'Date', width: 100, type: 'writtenDay' },
  { key: 'time', caption: 'Time', width: 160, order: ({ time }) => toMinutes(time ?? '') },
  { key: 'status', caption: 'Status', status: true, width: 110 },
  { key: 'id', caption: 'id', hidden: true },
]

/**
 * The keys must match the placeholders in the strings to the letter, braces included. A row
 * without an address still gives a message, with no street in it.
 */
const getMessage = (message: string, { time, troop, date, store_name, address }: Row) =>
  i18n.format(message, {
    '{Time}': time,
    '{Troop}': troop,
    '{Date}': date,
    '{Store}': store_name,
    '{Address}': address?.street ?? '',
  })

export class ReviewTroopSecuredBoothListController {
  readonly texts = i18n.getResource(strings)
  /** There is none until the user's role is known, on which the icons depend, or is late. */
  grid?: DataGrid<Row>
  /**
   * The arrow puts off reading _session until load is called, so it does not matter whether fields
   * or constructor parameters are set first.
   */
  private readonly me = new Loaded(() => this._session.getMeInfo())

  constructor(private readonly _service = reviewTroopSecuredBoothService, private readonly _session = sessionService) {}

  async init() {
    await soon(this.me.load())
    // A function rather than a stored boolean: it reads the user anew at each call, so a role that
    // arrives after the grid was built still counts.
    const mayChange = () => isCouncilUser(this.me.value)
    // The loose comparison takes undefined as well as null for undecided. Once is_approved is true
    // or false, neither decision is offered.
    const shown = ({ is_approved }: Row) => is_approved == null
    const decisions: GridAction<Row>[] = [
      { icon: 'check', label: 'Approve', shown, run: this.approveBoothButtonClick },
      { icon: 'ban', label: 'Deny', shown, run: this.denyBoothButtonClick },
    ]
    const changes: GridAction<Row>[] = [
      { icon: 'hourglass', label: 'Change Time', shown: mayChange, run: this.editBoothTimeButtonClick },
      { icon: 'pen', label: 'Edit Booth', shown: mayChange, run: this.editBoothButtonClick },
      { icon: 'trash', label: 'Delete', shown: mayChange, run: this.deleteBoothTimeButtonClick },
    ]
    // The counterpart of 'Edit Booth' for users who may not change anything. Both run the same
    // method, and exactly one of them is shown for a given role.
    const details: GridAction<Row> = {
      icon: 'circle-info', label: 'Booth Details', shown: () => !mayChange(), run: this.editBoothButtonClick,
    }
    this.grid = new DataGrid<Row>({
      ...bvDataGrid.dxGridOptions(this._service.listAddress(), columns),
      rowKey: 'id',
      actions: [...decisions, ...changes, details],
    })
  }

  async approveBoothButtonClick(row: Row) {
    // Only a truthy result is announced and reloads the grid. After a failure review has given the
    // reason, and the rows stay as they are.
    const isDone = await review(() => this._service.updateStatus(row.id, { is_approved: true, reason: '' }))
    if (isDone) await this.tell(this.texts.APPROVE_APPOINTMENT_TIME, row)
  }

  async denyBoothButtonClick(row: Row) {
    const props = { title: 'Deny Appointment Time', id: row.id, message: getMessage(this.texts.DENY_APPOINTMENT_TIME, row) }
    // No request is sent from here. A truthy answer from the dialog stands for a finished denial;
    // on any other the row is neither announced nor reloaded.
    if (await openModal(DenyDialog, props, { mustAnswer: true })) {
      await this.tell(this.texts.DENY_APPOINTMENT_TIME_CONFIRMED, row)
    }
  }

  async editBoothTimeButtonClick(row: Row) {
    const props = { title: 'Edit Booth Time', id: row.id }
    if (await openModal(BoothTimeDialog, props, { mustAnswer: true })) {
      await this.tell(this.texts.APPOINTMENT_TIME_CHANGE, row)
    }
  }

  editBoothButtonClick({ location_id }: Row) {
    // The booth's screen is opened by the request that holds the time, hence location_id and not
    // the row's own id.
    return state.go('troopSecuredBooth', { id: location_id, previousState: 'reviewTroopSecuredBooths' })
  }

  deleteBoothTimeButtonClick(row: Row) {
    const { DELETE_APPOINTMENT_TIME: title, DELETE_APPOINTMENT_TIME_CONFIRM: question } = this.texts
    const agrees = () => confirm({ title, text: getMessage(question, row) })
    // The question is passed to review as its second argument, apart from the work, so that
    // declining it leaves the time alone. The grid is there for certain, since this runs from one
    // of its rows.
    return review(() => this.grid!.deleteRows([row], () => this._service.deleteTimeSlot(row.id)), agrees)
  }

  private tell(message: string, row: Row) {
    // Returns the promise of the reload, so an action that awaits tell ends only when the grid has
    // been read again.
    notify(getMessage(message, row), 'info', 7000)
    return this.grid!.reload()
  }
}
