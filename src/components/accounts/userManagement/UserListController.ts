/*
 * Shows the users in a grid and runs what can be done with one row or with the selected ones. The
 * rights from the server must come before the grid is built, because its columns, selection and
 * row actions are fixed at that moment. Loading asks for the filter afresh, so a reload after a
 * saved form follows what is chosen in the filter by then. The methods open a dialog or send a
 * request, and read the list anew where its rows may have changed. Until `init` has made the grid,
 * a search has nothing to act on and ends quietly.
 */
import { state } from '@/app/state'
import { confirm, dialogs, notify } from '@/platform/dialogs'
import { bvDataGrid, type GridColumn } from '@/widgets/grid/bvDataGrid'
import { actOnServer, failIfRefused, tellFormResult } from '@/services/requests/formResult'
import { soon } from '@/services/requests/soon'
import { i18n } from '@/services/vocabulary/i18n'
import { DataGrid } from '@/widgets/grid/DataGrid'
import type { EntityFilterSelection } from '@/widgets/pickers/EntityFilterController'
import { idsOf, type BulkAction } from './bulkActions'
import strings from './strings'
import { openPermissions, openUserForm } from './userDialogs'
import { userService, type UserListRow, type UserOptions } from './userService'

const { Grid, Labels, Messages } = i18n.getResource(strings)

/**
 * The two rights are bits of one number: 3 gives both, 2 gives the users without the permissions.
 */
const PERMISSION_MANAGE_PERMISSION = 1
const PERMISSION_MANAGE_USERS = 2

const columns: GridColumn<UserListRow>[] = [
  { key: 'active', caption: Grid.ACTIVE, text: ({ active }) => (active ? 'Active' : 'Inactive'), width: 70, editable: true },
  { key: 'role', caption: Grid.ROLE, width: 90 },
  { key: 'position', caption: Grid.POSITION, width: 90 },
  { key: 'description', caption: Grid.DESCRIPTION },
  { key: 'first_name', caption: Grid.FIRSTNAME, width: 100 },
  { key: 'last_name', caption: Grid.LASTNAME, width: 100 },
  { key: 'username', caption: Grid.USERNAME, title: true },
  { key: 'status', caption: Grid.STATUS, status: true, width: 120 },
  { key: 'id', caption: Grid.ID, hidden: true },
  { key: 'entity_id', caption: 'EntityID', hidden: true },
]

/**
 * One user has a row for each place, so the id alone is not unique. User 7 at place 1007 gets the
 * key "7 1007".
 */
const keyOf = (row: UserListRow) => `${row.id} ${row.entity_id}`

export class UserListController {
  /** Absent until the server has said what the user may do here, or is late. */
  grid?: DataGrid<UserListRow>
  userHasDistricts = false
  /**
   * Both rights hold until an answer is read, so a late or failed answer leaves the list with its
   * actions.
   */
  mayManageUsers = true
  mayManagePermissions = true

  /** `_applyFilter` gives what is chosen in the screen's filter. */
  constructor(private _applyFilter: () => EntityFilterSelection, private _users = userService) {}

  async init() {
    // A failure is swallowed here because the grid must be made in either case. An answer that
    // arrives after the grid is built still sets the fields, but does not change the grid.
    await soon(this._users.getUserOptions().then(options => options && this.takeRights(options))).catch(() => {})
    this.grid = this.createGrid()
  }

  private takeRights({ Permission, HasDistricts }: UserOptions) {
    // A value that is no number becomes NaN, and NaN with a bit mask gives 0, so both rights are
    // then withheld.
    const rights = Number.parseInt(String(Permission), 10)
    this.userHasDistricts = HasDistricts
    this.mayManageUsers = (rights & PERMISSION_MANAGE_USERS) > 0
    this.mayManagePermissions = (rights & PERMISSION_MANAGE_PERMISSION) > 0
  }

  private createGrid(): DataGrid<UserListRow> {
    // Without this right the Active column is left out, being the one editable column, and rows
    // can be neither ticked nor acted on.
    const isOpen = this.mayManageUsers
    const grid: DataGrid<UserListRow> = new DataGrid<UserListRow>({
      ...bvDataGrid.dxGridOptions<UserListRow>(
        () => this._users.getUsers(this._applyFilter()), columns.filter(column => isOpen || !column.editable),
      ),
      rowKey: keyOf,
      selection: isOpen ? 'multiple' : undefined,
      emptyText: Grid.EMPTY,
      // `grid` is named inside its own options, so this may run only after the constructor has
      // returned.
      onLoad: () => grid.selection.dropHidden(),
      onRowUpdating: change => bvDataGrid.toggleActiveState(
        change, () => this._users.toggleActiveState(change.row), 'Update User',
        `Are you sure you want to deactivate the user account: ${change.row.first_name} ${change.row.last_name}?`,
      ),
      actions: isOpen
        ? [
            { icon: 'pen', label: 'Edit', run: row => this.edit(row) },
            { icon: 'trash', label: 'Delete', run: row => this.remove(row) },
            { icon: 'key', label: Labels.USER_PERMISSIONS, run: row => this.permit(row) },
            { icon: 'list', label: Labels.REPORT_PERMISSIONS, run: row => this.permit(row, true), shown: row => row.role !== 'Girl' },
            { icon: 'lock-open', label: 'Unlock', run: row => this.unlock(row), shown: row => row.locked === true },
          ]
        : undefined,
    })
    // It begins empty: the whole council is long, and most look for somebody.
    grid.rows = []
    return grid
  }

  /** Searches with what is chosen in the filter, as each reload does. What was ticked in another list must not stay selected. */
  async search() {
    this.grid?.selection.clear()
    await this.grid?.reload()
  }

  async edit(row?: UserListRow) {
    // A second press while a dialog is open must not put another form on top of it.
    if (dialogs.length) return
    const saved = await openUserForm(row ? 'Edit User' : Labels.ADD_USER, row)
    if (!saved) return
    tellFormResult(saved)
    await this.grid?.reload()
  }

  async permit(row: UserListRow, isReportPermission = false) {
    if (dialogs.length) return
    const title = isReportPermission ? Labels.REPORT_PERMISSIONS : Labels.USER_PERMISSIONS
    // Goes through `idsOf` like the bulk action, with a list of one. No column shows permissions,
    // so nothing is reloaded.
    const saved = await openPermissions(title, idsOf([row]), isReportPermission)
    if (saved) tellFormResult(saved)
  }

  remove(row: UserListRow) {
    const { id, entity_id, first_name, last_name, description, position } = row
    const text = row.role === 'Girl'
      ? 'Ensure there are no Girl Delivery Orders placed for the girl(s) being deleted.  '
      + `Are you sure you want to delete the girl(s)?\n${first_name} ${last_name}`
      : `Are you sure you want to delete the user role: ${first_name} ${last_name} - ${description} - ${position} ?`
    const agrees = () => confirm({ title: 'Delete User Account', text })
    // The place is sent with the id, so that a user with two roles loses the one in this row and
    // keeps the other.
    const deletion = () => this._users.deleteUser({ userIds: id, entityIds: entity_id }).then(failIfRefused)
    return actOnServer(() => this.grid!.deleteRows([row], deletion), { agrees })
  }

  async unlock(row: UserListRow) {
    if (await actOnServer(() => this._users.unlockAccount(row))) await this.grid?.reload()
  }

  async manage({ run }: BulkAction) {
    const rows = this.grid?.takeSelected(() => notify(Messages.SELECT_USERS, 'error', 5000))
    // The rows are unselected only when the action reports that it is done. After a No or a
    // refusal they stay ticked for another try.
    if (rows && await run(rows, () => void this.grid?.reload())) this.grid?.unselect(rows)
  }

  manageGlobalPermissions() {
    return state.go('councilpermission')
  }

  resetPermissions() {
    const agrees = () => confirm({ title: 'Update User', text: Messages.RESET_PERMISSIONS })
    // The method is handed over without its object, so it must not rely on `this`.
    return actOnServer(this._users.resetPermissions, { agrees, text: Messages.RESETTING_PERMISSIONS })
  }
}
