import { restart } from '@/platform/page'
import { waitFor } from '@/services/requests/act'
import { navigationService } from '@/services/session/navigationService'
import { beginSession } from '@/services/session/sessionCache'
import { sessionTimeoutService } from '@/services/session/sessionTimeoutService'
import { isLasting } from '@/services/session/storage'
import { accountService } from './accountService'

export class LoginController {
  username = ''
  password = ''
  message = ''

  constructor(private _accounts = accountService) {}

  async login() {
    const signedIn = await waitFor(() => this._accounts.authenticate(this.username, this.password), {
      isJob: true,
      failed: (message) => { this.message = message },
    })
    if (!signedIn) return
    const timeout = signedIn.answer?.timeout || 3_600_000
    beginSession(timeout)
    // Who has gone on to another page by then keeps what she types there.
    if (signedIn.isLeft) return sessionTimeoutService.invoke(timeout)
    // A browser that refuses its storage may refuse the session's cookie too, and then forgets to say so when it starts anew.
    if (isLasting || await waitFor(() => navigationService.getUser(), { isJob: true })) restart()
  }
}
