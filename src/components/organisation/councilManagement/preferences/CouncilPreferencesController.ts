/*
 * Carries the preferences page through a save: dress readies the loaded page, ask puts the
 * question, send posts and judges the answer, and showSaved opens the screen anew. A status of 1
 * in the address takes the success across that fresh start, where dress announces it once.
 */
import { state } from '@/app/state'
import { confirm, notify } from '@/platform/dialogs'
import { restart } from '@/platform/page'
import type { PortedFormResult } from '@/services/requests/formResult'
import { readMimic } from '@/services/session/mimic'
import { forget } from '@/services/session/sessionCache'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { PreferencesPage } from './PreferencesPage'

const refusal = 'Update Council Preferences failed.  Please correct the errors outlined at the top of the page and submit '
  + 'your request again.'

export class CouncilPreferencesController {
  private isJustSaved = Number.parseInt(String(state.params.status), 10) === 1

  dress(page: ServerPage) {
    if (this.isJustSaved) notify('Council preferences updated successfully.', 'info', 5000)
    this.isJustSaved = false
    new PreferencesPage(page).dress()
  }

  ask() {
    return confirm({
      title: 'Update Council Preference',
      text: 'Are you sure you want to save the changes to the Council Preferences?',
    })
  }

  /** Here every status code from 0 up means saved. */
  async send(page: ServerPage) {
    const result = await page.post().catch((failure: unknown) => {
      notify('The preferences could not be saved. Please try again.', 'error', 5000)
      throw failure
    }) as Partial<PortedFormResult> | null
    // A text, such as a page that asks to sign in, has no numeric code and counts as refused, just
    // like a code of -2.
    if (typeof result?.StatusCode === 'number' && result.StatusCode >= 0) return { StatusCode: 0 }
    notify(refusal, 'error', 5000)
    return result
  }

  /** What the session has kept may hang on the preferences: it is read anew, and so is the page. */
  async showSaved(saved: unknown) {
    if (!saved) return
    // The name given is what stays: the idle time is kept while the rest is forgotten.
    if (!readMimic().sessionId) forget('sessionTimeout')
    // After a second save in a row the address already has its status, so the page is restarted
    // instead.
    if (state.params.status) restart(state.href('councilpreference', { status: 1 }))
    else await state.go('councilpreference', { status: 1 })
  }
}
