import { state } from '@/app/state'
import { timeToRead, toast } from '@/platform/messages'
import { beforeSending, FailedAnswer, isSessionLost, type HttpRequest } from '@/services/requests/http'
import { rest } from './account'
import { navigationService } from './navigationService'
import { forget, isSignOutDue, setSignOutDue } from './sessionCache'

/** Milliseconds until an unconfirmed sign-out is tried again. */
const pause = 5000

/**
 * The one way out, for the header, the "/logout" address and the idle time-out. The app always forgets the session.
 * While the server can't confirm its end, the next person on this phone would still be signed in: so it is tried
 * until it can, before anything else is sent, and no signed-in screen opens.
 */
export function signOut() {
  return leaving ??= leave().finally(() => { leaving = undefined })
}
let leaving: Promise<void> | undefined

async function leave() {
  const wakeUp = rest()
  const isEnded = await endSession()
  forget()
  // Without a session, nothing could be saved any more.
  await state.go('login', {}, { unasked: true, replace: true })
  wakeUp()
  if (!isEnded) tellUnconfirmed()
}

let ending: Promise<boolean> | undefined
const endSession = () => ending ??= askToEnd().finally(() => { ending = undefined })

/** True when the server has ended the session, or knows it no more. */
async function askToEnd() {
  setSignOutDue(true)
  const isEnded = await navigationService.postLogoff().then(() => true, isSessionLost)
  if (isEnded) setSignOutDue(false)
  else setTimeout(finishSignOut, pause)
  return isEnded
}

/** Makes up for a sign-out that was never confirmed, also one from before the page was loaded. */
export async function finishSignOut() {
  if (isSignOutDue() && await endSession()) toast('You are signed out now.', 'success')
}

const tellUnconfirmed = () =>
  toast('Signing out could not be confirmed. Please connect, and keep this page open.', 'error', timeToRead)

beforeSending.add((request) => {
  if (isSignOutDue() && request.settles !== 'signOut') return afterSignOut(request)
})

async function afterSignOut(request: HttpRequest) {
  const { authenticated } = state
  await (leaving ?? endSession())
  if (authenticated) throw new FailedAnswer(request, 401)
}

state.divert(({ signedOut }) => {
  if (signedOut || !isSignOutDue()) return
  tellUnconfirmed()
  return 'login'
})
