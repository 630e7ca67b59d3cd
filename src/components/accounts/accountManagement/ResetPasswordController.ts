/*
 * Sets a new password with the `id` and `code` of the link, then leads to the sign-in screen.
 */
import { state } from '@/app/state'
import { notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { accountService } from './accountService'

export class ResetPasswordController {
  password = ''
  confirm_password = ''
  private isTried = false
  /**
   * Each screen entered gets a new `params` object, so this one keeps the link's values after a
   * move.
   */
  private _link = state.params

  constructor(private _accounts = accountService) {}

  init() {
    // Replaces the entry, so Back doesn't return to an incomplete link.
    if (!this._link.id || !this._link.code) return state.go('home', {}, { replace: true })
  }

  /** What is wrong now, once she has tried. */
  get errors() {
    // Two empty fields give the first two messages; "a" and "b" give just the last.
    if (!this.isTried) return []
    return [
      !this.password && 'Password is required.',
      !this.confirm_password && 'Re-enter your password.',
      this.password !== this.confirm_password && 'Password do not match.',
    ].filter(error => error !== false)
  }

  async submit() {
    this.isTried = true
    if (this.errors.length) return
    const { id, code } = this._link
    const reset = await act(() => this._accounts.resetPassword({ code, id, password: this.password }), {
      failed: message => notify(message, 'error', 5000),
    })
    if (!reset) return
    await state.go('login')
    notify(reset.answer || 'Your password has been changed.', 'info', 5000)
  }
}
