import { restart } from '@/platform/page'
import { waitFor } from '@/services/requests/act'
import { beginSession } from '@/services/session/sessionCache'
import { accountService } from './accountService'

export class LoginController {
  username = ''
  password = ''
  message = ''

  constructor(private _accounts = accountService) {}

  async login() {
    const signedIn = await waitFor(() => this._accounts.authenticate(this.username, this.password), {
      failed: (message) => { this.message = message },
    })
    if (!signedIn) return
    beginSession(signedIn.answer?.timeout || 3_600_000)
    restart()
  }
}
