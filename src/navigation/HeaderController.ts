import { watch } from 'vue'
import { globalSetting } from '@/app/config'
import { state } from '@/app/state'
import { alert } from '@/platform/dialogs'
import { openOutside } from '@/platform/outside'
import { restart } from '@/platform/page'
import { waitFor } from '@/services/requests/act'
import { atServer } from '@/services/requests/serverAddress'
import { readMimic } from '@/services/session/mimic'
import { beginSession, forget } from '@/services/session/sessionCache'
import { sessionService, type MeInfo, type MenuItem, type RoleListItem } from '@/services/session/sessionService'
import { signOut } from '@/services/session/signOut'

/** The idle time-out after an impersonation, when the server names none. */
const timeoutAfterMimicking = 2_100_000

export class HeaderController {
  roles: RoleListItem[] = []
  currentUser?: MeInfo
  selectedRoleId = ''
  dropdown = { show: false, keywords: '' }
  menuConfig: MenuItem[] = []
  selectMenuItems: string[] = []
  mobileNav = false
  showDropMenu = false

  constructor(private _session = sessionService) {}

  init() {
    document.addEventListener('visibilitychange', this.onReturn)
    watch(() => state.entry, () => { this.refresh().catch(() => {}) }, { immediate: true })
  }

  destroy() {
    document.removeEventListener('visibilitychange', this.onReturn)
  }

  /** Runs with every screen: what the session has kept isn't asked for again, what failed the last time is. */
  async refresh() {
    this._session.getRoles().then((roles) => { this.roles = roles }, () => {})
    this.currentUser = await this._session.getMeInfo()
    if (this.currentUser.role) this.menuConfig = await this._session.getMenu()
    else this.openChooser()
  }

  /** The server knows one user and one role for all windows of a browser. Another one may have changed them. */
  async onReturn() {
    if (document.hidden || !this.currentUser) return
    const user = await this._session.renewSession().catch(() => undefined)
    if (!user) return
    const { id, role } = user
    if (id === this.currentUser.id && role?.id === this.currentUser.role?.id) return
    await alert(
      `You now work as ${role?.description ?? 'another user'}`,
      'The user account was changed in another window. This page starts anew with it.',
    )
    forget('sessionTimeout')
    restart()
  }

  get fullName() {
    return this.currentUser ? `${this.currentUser.firstName} ${this.currentUser.lastName}` : ''
  }

  get refinedRoles() {
    const keywords = this.dropdown.keywords.toLowerCase()
    return this.roles.filter(role => role.description.toLowerCase().includes(keywords))
  }

  isImpersonationSessionActive() {
    return Boolean(readMimic().sessionId)
  }

  openChooser() {
    this.showDropMenu = false
    if (!this.dropdown.show) this.selectedRoleId = String(this.currentUser?.role?.id ?? '')
    this.dropdown.show = true
  }

  async onRoleChange() {
    const role = this.roles.find(({ id }) => String(id) === this.selectedRoleId)
    if (role && await state.mayLeave('home') && await waitFor(() => this._session.setCurrentRole(role))) restart()
  }

  /** Goes home whatever becomes of the second step: the server works for the own user from the first one on. */
  async endImpersonationSession() {
    if (!await state.mayLeave('home')) return
    const { sessionId, userId } = readMimic()
    const mimic = { impersonationid: sessionId, impersonatinguserid: userId }
    const ended = await waitFor(() => this._session.postEndImpersonationSession(mimic))
    if (!ended) return
    const { timeout, userpermissionid, userroleentityid } = ended.answer
    beginSession(timeout || timeoutAfterMimicking)
    await waitFor(() => this._session.setCurrentRole({ id: userpermissionid, entity_id: userroleentityid }))
    restart()
  }

  async onLogoff() {
    if (await state.mayLeave('logout')) await waitFor(signOut)
  }

  closeMobileNav() {
    this.mobileNav = false
    this.selectMenuItems = []
  }

  toggleMobileNav() {
    if (this.mobileNav) this.closeMobileNav()
    else this.mobileNav = true
  }

  onSelectMenuItemClick(id: string) {
    const place = this.selectMenuItems.indexOf(id)
    if (place < 0) this.selectMenuItems.push(id)
    else this.selectMenuItems.splice(place, 1)
  }

  isMenuItemSelected(id: string) {
    return this.selectMenuItems.includes(id)
  }

  /** Follows a menu entry: the first rule that fits counts. */
  navigateTo(route?: string) {
    if (!route) return
    this.showDropMenu = false
    this.closeMobileNav()
    // Who taps twice, as the first tap seemed to do nothing, waits for the same screen.
    if (window.location.href.endsWith(route)) void (state.isMoving || this.beginAnew())
    else if (route.includes('/help')) openOutside(globalSetting.links?.helpPicture ?? '', { inApp: true })
    else if (route.includes('http')) openOutside(route)
    else if (route.includes('cms')) void state.go('cms', { cmsUrl: route }, { reload: true })
    else if (route.includes('edit-profile')) this.editProfile()
    else if (route.startsWith('#')) window.location.hash = route
    else openOutside(route)
  }

  /** A menu's entry names only an address, so what came beside it goes: after one troop's order, the next troop can be chosen. */
  private beginAnew() {
    const { name, params, route: { beside = [] } } = state
    const inAddress = Object.entries(params).filter(([key]) => !beside.includes(key))
    void state.go(name, Object.fromEntries(inAddress), { reload: true, replace: true })
  }

  openSocial(url: string) {
    openOutside(atServer(url), { inApp: true })
  }

  private editProfile() {
    const role = this.currentUser?.role
    const origin = { originState: state.name, originStateParams: state.params }
    if (role?.role === 'Girl') void state.go('edit-girl', { girlId: role.girl_id, ...origin })
    else void state.go('edit-user', origin)
  }
}
