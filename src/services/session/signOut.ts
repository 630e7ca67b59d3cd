import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { isSessionLost } from '@/services/requests/http'
import { navigationService } from './navigationService'
import { forget } from './sessionCache'

/** Milliseconds that the server has to confirm it. */
const patience = 4000

/**
 * The one way out, for the header, the "/logout" address and the idle time-out. The app always forgets the
 * session; when the server can't confirm its end, the user is told, since the next person on this phone
 * would still be signed in.
 */
export async function signOut() {
  const noAnswer = new Promise<false>(resolve => setTimeout(resolve, patience, false))
  const confirmed = await Promise.race([navigationService.postLogoff().then(() => true, isSessionLost), noAnswer])
  forget()
  // Without a session, nothing could be saved any more.
  await state.go('login', {}, { unasked: true, replace: true })
  if (!confirmed) toast('Signing out could not be confirmed. Please connect and sign out again.', 'error', 10_000)
}
