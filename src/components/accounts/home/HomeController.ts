import { state } from '@/app/state'
import { isSessionLost } from '@/services/requests/http'
import { Reading } from '@/services/requests/Reading'
import { soon } from '@/services/requests/soon'
import { sessionService } from '@/services/session/sessionService'
import { homeService } from './homeService'

const dashboards: Record<string, string> = {
  'Girl': 'girl-dashboard.girl',
  'Troop': 'troop-dashboard.troop',
  'Service Unit': 'dashboard',
  'District': 'dashboard',
  'Cupboard': 'dashboard',
  'Delivery Agent': 'dashboard',
  'Council': 'dashboard',
  'Sales Rep': 'dashboard',
  'Admin': 'admin-dashboard',
}

const dashboardOf = (role: string) => dashboards[role] ?? 'troop-dashboard.troop'

/** The door of the signed-in app: each role has its own first screen. */
export class HomeController {
  readonly reading = new Reading()

  constructor(private _home = homeService, private _session = sessionService) {}

  async init() {
    await this.reading.run(() => this.enter().catch((failure: unknown) => {
      // The sign-in screen is opening already.
      if (!isSessionLost(failure)) throw failure
    }))
  }

  private async enter() {
    await soon(this._home.getDashboard())
    const screen = await this.firstScreen()
    // Who has gone on meanwhile is left alone, also while the other screen is still loading.
    const isHere = state.name === 'home' && window.location.hash.startsWith('#/home')
    if (screen && isHere) await state.go(screen, {}, { replace: true })
  }

  /** Nothing for a user without a current role: the header asks for one. */
  private async firstScreen() {
    try {
      const { role } = await this._session.getMeInfo()
      return role && dashboardOf(role.role)
    } catch (failure) {
      if (isSessionLost(failure)) throw failure
      console.warn('unable to find role to determine dashboard routing. defaulting to volunteer dashboard')
      return 'dashboard'
    }
  }
}
