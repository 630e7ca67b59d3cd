/*
 * Lets a user pick a role from a grid and work as its holder. After a confirmation, the request
 * runs inside `changeAccount`, `act` and `startAnewAfter`; once it has succeeded, the new session
 * and the mimic's details are stored. A lost answer still counts as begun, with a default time-out
 * and a warning.
 */
import { alert, confirm, notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { changeAccount, startAnewAfter } from '@/services/session/account'
import { storeMimic } from '@/services/session/mimic'
import { bvDataGrid } from '@/widgets/grid/bvDataGrid'
import { beginSession } from '@/services/session/sessionCache'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { accountService, type Impersonation } from './accountService'

/** A role of a user, as the list of those who can be mimicked has it. */
interface UserPermission {
  Active: boolean
  AppRoleDesc: string
  PositionDesc: string
  EntityName: string
  FirstName: string
  LastName: string
  Username: string
  Status: string
  UserID: number
  EntityID: number
  UserPermissionId: number
  /**
   * Has no column in the grid, yet it is sent with the request, so the list must bring it.
   */
  Email: string
}

/** The idle time-out of an impersonation, when the server names none. */
const defaultTimeout = 2_100_000

export class ImpersonateController {
  /**
   * Rows are keyed by permission and not by user: one user may be listed with several roles.
   */
  readonly grid = new DataGrid<UserPermission>({
    ...bvDataGrid.dxGridOptions<UserPermission>('/ported/user/getimpersonationlist', [
      { key: 'Active', caption: 'Active', type: 'boolean', hidden: true, filtered: 'Yes' },
      { key: 'AppRoleDesc', caption: 'Role', width: 120 },
      { key: 'PositionDesc', caption: 'Position', width: 140 },
      { key: 'EntityName', caption: 'Description', width: '50%' },
      { key: 'FirstName', caption: 'First Name', width: 120 },
      { key: 'LastName', caption: 'Last Name', width: 120 },
      { key: 'Username', caption: 'Username', width: '50%', title: true },
      { key: 'Status', caption: 'Status', status: true, width: 120 },
      { key: 'UserID', caption: 'ID', hidden: true },
      { key: 'EntityID', caption: 'EntityID', hidden: true },
      { key: 'UserPermissionId', caption: 'UserPermissionId', hidden: true },
    ]),
    rowKey: 'UserPermissionId',
  })

  constructor(private _accounts = accountService) {}

  /** Nobody while no row is selected. */
  get chosen() {
    return this.grid.selected[0]
  }

  async impersonate() {
    // Held from here on, so a selection that changes during the question can't change who is
    // mimicked.
    const user = this.chosen
    if (!user) return
    const { Username, PositionDesc, EntityName } = user
    const text = `Are you sure you want to mimic ${Username} as ${PositionDesc} of ${EntityName}`
    if (!await confirm({ title: 'Mimic a user?', text })) return
    await startAnewAfter(async () => {
      const begun = await act(() => changeAccount(() => this._accounts.impersonate({
        userpermissionid: user.UserPermissionId,
        userid: user.UserID,
        entityid: user.EntityID,
        username: Username,
        email: user.Email,
        approledesc: user.AppRoleDesc,
        positiondesc: PositionDesc,
      })), { failed: message => notify(message, 'error', 7000) })
      // The failure has been shown by now; the stored session stays untouched.
      if (!begun) return
      // Stored before the alert, which waits for the user.
      remember(begun.answer)
      if (!begun.answer) await alert(`You now mimic ${Username}`, withoutAnswer)
      return begun
    })
  }
}

const withoutAnswer = 'The server\'s answer got lost, so "End Mimicking Session" will be missing. To end it, please sign out.'

/** Nothing of the own session stays beside the mimic. */
function remember(answer?: Impersonation) {
  // `||` also replaces a time-out of 0, which gives 2,100,000. Without an answer no mimic is
  // stored, hence the missing button that the alert speaks of.
  beginSession(answer?.timeout || defaultTimeout)
  if (answer) storeMimic({
    impersonationSessionId: answer.impersonationid,
    impersonatingUserId: answer.impersonatinguserid,
    isAdminImpersonating: answer.isadminimpersonating,
    canRefundGirlOrder: answer.canrefundgirlorder,
    canRefundBoothPayment: answer.canrefundboothpayment,
    impersonatingRole: answer.impersonatingrole,
  })
}
