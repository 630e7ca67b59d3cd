/*
 * Defines what the menu can do with several selected users at once. An action first tests the
 * rows, and ends with a notice and no request when they don't suit. Otherwise it asks or opens a
 * dialog, and sends the users as two comma-separated lists made by `idsOf`. Its result tells the
 * caller whether to unselect the rows, and `readAnew` is called where the request can change what
 * the list shows.
 */
import { alert, confirm, notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { actOnServer, readFormResult, tellFormResult } from '@/services/requests/formResult'
import { i18n } from '@/services/vocabulary/i18n'
import strings from './strings'
import { openPermissions, openRegistrationLinks } from './userDialogs'
import { userService, type UserIds, type UserListRow } from './userService'

const { Labels, Messages } = i18n.getResource(strings)

/** Of more, the server makes a job. */
const MAX_DELETE_USERS = 20
/** An address has no room for more users. */
const mostInAddress = 100

/**
 * What can be done with the selected users. What was sent and may change the list reads it anew, whatever became of it.
 * True when it is done.
 */
export interface BulkAction { label: string, run: (rows: UserListRow[], readAnew: () => void) => Promise<boolean | void> }

export const bulkActions: BulkAction[] = [
  { label: Labels.USER_PERMISSIONS, run: rows => permissions(rows, false) },
  { label: Labels.REPORT_PERMISSIONS, run: rows => permissions(rows, true) },
  { label: Labels.DELETE_USERS, run: remove },
  { label: Labels.SEND_REGISTRATION_INFORMATION, run: sendRegistration },
  { label: Labels.MARK_AS_REGISTERED, run: markAsRegistered },
  { label: Labels.GET_REGISTRATION_LINK, run: registrationLinks },
]

/**
 * The two lists match by position, so repeated ids must stay. User 7 at places 1007 and 1008 gives
 * "7,7" and "1007,1008".
 */
export const idsOf = (rows: UserListRow[]): UserIds =>
  ({ userIds: rows.map(row => row.id).join(), entityIds: rows.map(row => row.entity_id).join() })

const count = (text: string, number: number) => i18n.format(text, { '@p0': number })
const isRegistered = (row: UserListRow) => row.status === 'Registered'
/** A girl has no user name before she registers. */
const nameOf = (row: UserListRow) => row.username || row.id

const refuse = (text: string) => notify(text, 'error', 5000)

async function permissions(rows: UserListRow[], isReportPermission: boolean) {
  // Needs at least one row. The first row's role is the measure for the others, since one page of
  // permissions is saved for them all.
  const { role } = rows[0]!
  if (rows.some(row => row.role !== role)) return refuse(Messages.SELECT_USERS_WITH_SAME_ROLE)
  if (isReportPermission && role === 'Girl') return refuse(Messages.REPORT_PERMISSION_NOT_ALLOWED)
  const title = isReportPermission ? Labels.REPORT_PERMISSIONS : Labels.USER_PERMISSIONS
  const saved = await openPermissions(title, idsOf(rows), isReportPermission)
  if (saved) tellFormResult(saved)
  return !!saved
}

/** Some may be refused and the others gone. */
async function remove(rows: UserListRow[], readAnew: () => void) {
  const question = rows.length > MAX_DELETE_USERS ? Messages.DELETE_SELECTED_BATCH : Messages.DELETE_SELECTED_USERS
  const agrees = () => confirm({ title: Labels.DELETE_USERS, text: count(question, rows.length) })
  // `finally` sits inside the action, so the list is read anew after a failed request too, but not
  // when nothing was sent.
  const sent = await act(() => userService.deleteUser(idsOf(rows)).finally(readAnew), { agrees })
  if (!sent) return
  const result = readFormResult(sent.answer)
  // Several messages would not fit one notice, so they are shown together, one to a line.
  if (result.messages.length > 1) await alert(Labels.DELETE_USERS, result.messages.map(({ Message }) => Message).join('\n'))
  else tellFormResult(result)
  return result.outcome === 'done'
}

async function sendRegistration(rows: UserListRow[]) {
  // Counts people and not rows: two unregistered rows of one user make one name.
  const names = new Set(rows.filter(row => !isRegistered(row)).map(nameOf))
  if (!names.size) return refuse(Messages.SELECT_UNREGISTERED_USERS)
  const text = count(Messages.SEND_REGISTRATION_INFO, names.size)
  const agrees = () => confirm({ title: Labels.SEND_REGISTRATION, text })
  // Chosen by name, so that every selected row of such a user is sent. One user with two places is
  // asked about as 1, but sent as two pairs.
  const ids = idsOf(rows.filter(row => names.has(nameOf(row))))
  return actOnServer(() => userService.sendRegistrationNotificationToSelectedUsers(ids), { agrees })
}

function markAsRegistered(rows: UserListRow[], readAnew: () => void) {
  const text = count(Messages.MARK_AS_REGISTERED, rows.length)
  const agrees = () => confirm({ title: Labels.MARK_AS_REGISTERED, text })
  // Reads the list once, after the last part. It does so after a failure as well, because earlier
  // parts may already be marked.
  return actOnServer(() => markInParts(rows).finally(readAnew), { agrees })
}

/** Ends with the first refusal. Of several parts, no answer tells the whole. */
async function markInParts(rows: UserListRow[]) {
  // Each index that divides by 100 starts a part and the others add nothing. 250 rows give parts
  // of 100, 100 and 50.
  const parts = rows.flatMap((_row, i) => (i % mostInAddress ? [] : [idsOf(rows.slice(i, i + mostInAddress))]))
  for (const ids of parts) {
    // One part at a time, so that a refusal keeps the later ones from being sent.
    const answer = await userService.markUsersAsRegistered(ids)
    if (parts.length === 1 || readFormResult(answer).outcome === 'refused') return answer
  }
  return true
}

async function registrationLinks(rows: UserListRow[]) {
  // A user with several roles needs one link, so the limit counts different ids: 101 rows of 100
  // users still pass.
  const ids = new Set(rows.map(row => row.id))
  if (ids.size > mostInAddress) return refuse(count(Messages.TOO_MANY_LINKS, mostInAddress))
  return openRegistrationLinks(Labels.GET_REGISTRATION_LINK, [...ids].join())
}
