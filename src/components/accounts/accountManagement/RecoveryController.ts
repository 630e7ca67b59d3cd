import { notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'

/** Asks the server to mail a forgotten name or password, and shows what it says. */
export class RecoveryController {
  value = ''
  /** The server's words, which take the place of the form. */
  confirm = ''

  constructor(private _request: (value: string) => Promise<string>) {}

  async send() {
    const sent = await act(() => this._request(this.value), { failed: message => notify(message, 'error', 5000) })
    if (sent) this.confirm = sent.answer || 'Your request has been sent.'
  }
}
