import { dialogPart, openModal } from '@/platform/dialogs'
import { path } from '@/services/requests/path'
import { openServerForm } from '@/widgets/serverPages/openServerForm'
import { dressPermissions } from './permissionPage'
import { UserForm } from './UserForm'
import { userService, type UserIds, type UserListRow } from './userService'

/** The form of a new user, or of one role of a known one. */
export function openUserForm(title: string, user?: UserListRow) {
  let form: UserForm
  return openServerForm({
    title,
    url: user ? path`/ported/user/edit?id=${user.id}&entityId=${user.entity_id}` : '/ported/user/create',
    alias: 'user',
    setUp: (page) => { form = new UserForm(page) },
    check: () => form.check(),
    asks: { title: 'Update User', yes: () => form.addRole() },
  }, 'large')
}

/** What users may do, or which reports they may see. */
export function openPermissions(title: string, ids: UserIds, isReportPermission = false) {
  const kind = isReportPermission ? 'report' : 'user'
  return openServerForm({
    title,
    url: `/ported/userpermission/get${kind}permissions`,
    data: { id: String(ids.userIds), entityId: String(ids.entityIds) },
    alias: 'permission',
    setUp: dressPermissions,
    send: page => userService.updatePermissions(`/ported/userpermission/update${kind}permissions`, ids, page.entries),
  }, 'large')
}

const RegistrationLinks = dialogPart(() => import('./RegistrationLinks.vue'))

/** The links with which these users complete their accounts. True when she has seen them. */
export async function openRegistrationLinks(title: string, userIds: UserIds['userIds']) {
  let isSeen = false
  const url = path`/ported/user/getregistrationlinks?id=${userIds}`
  await openModal(RegistrationLinks, { title, url, onShown: () => { isSeen = true } }, { mustAnswer: true, closeicon: true })
  return isSeen
}
