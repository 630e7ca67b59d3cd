import { restart } from '@/platform/page'
import { act } from '@/services/requests/act'
import { isSessionLost } from '@/services/requests/http'
import { navigationService } from '@/services/session/navigationService'
import { beginSession } from '@/services/session/sessionCache'
import { accountService } from './accountService'

export class LoginController {
  username = ''
  password = ''
  message = ''

  constructor(private _accounts = accountService) {}

  async login() {
    const signedIn = await act(() => this.authenticate(), {
      failed: (message) => { this.message = message },
    })
    if (!signedIn) return
    if (signedIn.answer.isLost) {
      this.message = 'Signing in failed: the session was not kept. Please allow cookies and try again.'
      return
    }
    beginSession(signedIn.answer.timeout || 3_600_000)
    restart()
  }

  /** A browser may refuse the session's cookie, which shows only at the next request. */
  private async authenticate() {
    const answer = await this._accounts.authenticate(this.username, this.password)
    const isLost = await navigationService.getUser().then(() => false, isSessionLost)
    return { timeout: answer?.timeout, isLost }
  }
}
