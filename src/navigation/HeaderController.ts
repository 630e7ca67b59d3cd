import { watch } from 'vue'
import { globalSetting } from '@/app/config'
import { state } from '@/app/state'
import { openOutside } from '@/platform/outside'
import { waitFor } from '@/services/requests/act'
import { isUnanswered } from '@/services/requests/http'
import { LoadedList } from '@/services/requests/LoadedList'
import { atServer } from '@/services/requests/serverAddress'
import { account, checkAccount, forgetAccount, startAnewAfter } from '@/services/session/account'
import { readMimic } from '@/services/session/mimic'
import { beginSession } from '@/services/session/sessionCache'
import { sessionService, type MeInfo, type MenuItem } from '@/services/session/sessionService'
import { signOut } from '@/services/session/signOut'
import { stored } from '@/services/session/storage'

/** The idle time-out after an impersonation, when the server names none. */
const timeoutAfterMimicking = 2_100_000

export class HeaderController {
  currentUser?: MeInfo
  selectedRoleId = ''
  dropdown = { show: false, keywords: '' }
  menuConfig: MenuItem[] = []
  selectMenuItems: string[] = []
  mobileNav = false
  showDropMenu = false
  private _retry?: ReturnType<typeof setTimeout>
  readonly roles = new LoadedList(() => this._session.getRoles())

  constructor(private _session = sessionService) {}

  init() {
    document.addEventListener('visibilitychange', this.onReturn)
    // What the tab remembers may be out of date: another window has changed it, or the page was loaded anew meanwhile.
    if (stored('me')) void checkAccount()
    watch(() => state.entry, () => this.load(), { immediate: true })
  }

  destroy() {
    document.removeEventListener('visibilitychange', this.onReturn)
    clearTimeout(this._retry)
    forgetAccount()
  }

  /** Without a menu, she could be stuck on the first screen: what got lost is asked for again. */
  private load() {
    clearTimeout(this._retry)
    this.refresh().catch((failure: unknown) => {
      if (isUnanswered(failure)) this._retry = setTimeout(() => this.load(), 5000)
    })
  }

  /** Runs with every screen: what the session has kept isn't asked for again, what failed the last time is. */
  async refresh() {
    void this.roles.load()
    this.currentUser = account.shown = await this._session.getMeInfo()
    if (this.currentUser.role) this.menuConfig = await this._session.getMenu()
    else this.openChooser()
  }

  onReturn() {
    if (!document.hidden && this.currentUser) void checkAccount()
  }

  get fullName() {
    return this.currentUser ? `${this.currentUser.firstName} ${this.currentUser.lastName}` : ''
  }

  get refinedRoles() {
    const keywords = this.dropdown.keywords.toLowerCase()
    return this.roles.entries.filter(role => role.description.toLowerCase().includes(keywords))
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
    const role = this.roles.entries.find(({ id }) => String(id) === this.selectedRoleId)
    if (role && await state.mayLeave('home')) await startAnewAfter(() => waitFor(() => this._session.setCurrentRole(role), { isJob: true }))
  }

  /** Goes home whatever becomes of the second step: the server works for the own user from the first one on. */
  async endImpersonationSession() {
    this.showDropMenu = false
    if (await state.mayLeave('home')) await startAnewAfter(() => this.returnToOwnAccount())
  }

  private async returnToOwnAccount() {
    const { sessionId, userId } = readMimic()
    const mimic = { impersonationid: sessionId, impersonatinguserid: userId }
    const ended = await waitFor(() => this._session.postEndImpersonationSession(mimic), { isJob: true })
    if (!ended) return
    const { answer } = ended
    beginSession(answer?.timeout || timeoutAfterMimicking)
    const role = answer && { id: answer.userpermissionid, entity_id: answer.userroleentityid }
    if (role) await waitFor(() => this._session.setCurrentRole(role), { isJob: true })
    return ended
  }

  async onLogoff() {
    this.showDropMenu = false
    if (await state.mayLeave('logout')) await waitFor(signOut, { isJob: true })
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
