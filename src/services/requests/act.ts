import { ref, shallowReactive } from 'vue'
import { state } from '@/app/state'
import {
  loading, messages, timedOut, timeToRead, toast, toastAbort, toastIfNotAlready, unlessSomebodySpeaks,
} from '@/platform/messages'
import { firstMessage } from './firstMessage'
import { FailedAnswer, isSessionLost, mayBeSaved } from './http'

export interface ActOptions {
  /** Shown when it has worked. */
  done?: string
  /** What to say in place of the general text, or who shows a failure's message instead of the message strip. */
  failed?: string | ((message: string) => void)
  /** Said when no answer has come, in place of the general "may have been saved". */
  unanswered?: string
  /** How long the waiting overlay stays before it gives up. */
  duration?: number
  /** The row of a list that it changes. Other rows can be changed while it is unanswered. */
  row?: unknown
}

export interface Done<T> {
  answer: T
  /** The user has gone to another screen meanwhile. */
  isLeft: boolean
}

/** An action, and the screen that it began on. */
interface Run extends ActOptions { entry: number, showsOwnWait?: boolean, whyHeld?: string, wasPressedAgain?: boolean }

const unansweredChanges = shallowReactive(new Set<Run>())
/** Whom the waiting overlay is shown for. */
let shown: Run | undefined

/** Counts the changes that were answered late or never on their own screen: what it has read may be out of date. */
export const unseenChanges = ref(0)

const changesHere = () => [...unansweredChanges].filter(({ entry }) => entry === state.entry)

/** Whether a change that was made on the shown screen is still unanswered. */
export const isChanging = () => changesHere().length > 0

/** True while this screen's change is unanswered, and then its overlay is back. For what must not begin meanwhile. */
export function waitsForChange(row?: unknown) {
  const change = changesHere().find(other => row === undefined || other.row === undefined || other.row === row)
  if (change && !change.showsOwnWait && !messages.loading) {
    change.wasPressedAgain = true
    showOverlay(change, 'Still waiting for your last change...')
  }
  return !!change
}

/**
 * For a change without the overlay, as a payment: only a lost session leaves, until what it gives back is called.
 * `whyHeld` is said to whoever tries.
 */
export function holdScreen(whyHeld?: string) {
  const run = { entry: state.entry, showsOwnWait: true, whyHeld }
  unansweredChanges.add(run)
  return () => {
    unansweredChanges.delete(run)
    if (messages.text === whyHeld) toastAbort()
  }
}

state.beforeLeave(({ name }, { byUser }) => {
  const holder = changesHere().find(run => run.showsOwnWait)
  if (!holder || (name === 'login' && !byUser)) return true
  if (holder.whyHeld) toast(holder.whyHeld, 'warning')
  return false
})

// Only the user is held: the app itself may have to move, after a save or to the sign-in screen.
state.beforeLeave((_to, { byUser }) => !(byUser && messages.waiting && isChanging()))

/**
 * A user's change: `const saved = await act(() => service.save(order), { done: 'Saved.' }); if (!saved) return`.
 * Until it is answered, a further one on its screen only brings the overlay back, and gives nothing back. So does a
 * failure, which leaves one message. Success gives back the answer, as `saved.answer`.
 */
export async function act<T>(work: () => Promise<T>, options: ActOptions = {}): Promise<Done<T> | undefined> {
  if (waitsForChange(options.row) || isBlocked()) return
  const run = { ...options, entry: state.entry }
  unansweredChanges.add(run)
  return perform(work, run)
}

/** The same for what may be done twice, and beside an unanswered change: a read, an export, signing in or out. */
export async function waitFor<T>(work: () => Promise<T>, options: ActOptions = {}): Promise<Done<T> | undefined> {
  if (!isBlocked()) return perform(work, { ...options, entry: state.entry })
}

const isBlocked = () => !!shown && messages.loading

function showOverlay(run: Run, text?: string) {
  shown = run
  toastAbort()
  loading(true, run.duration, text)
}

async function perform<T>(work: () => Promise<T>, run: Run) {
  showOverlay(run)
  const { said } = messages
  const { authenticated } = state
  const isLeft = () => state.entry !== run.entry
  try {
    const answer = await work()
    const isLate = unansweredChanges.has(run) && (isLeft() || !messages.loading || run.wasPressedAgain)
    if (isLate && !isLeft()) unseenChanges.value++
    if (run.done) toast(run.done, 'success')
    else if (isLate) tellLateAnswer()
    return { answer, isLeft: isLeft() }
  } catch (failure) {
    if (!(failure instanceof FailedAnswer)) console.error(failure)
    // The sign-in screen that opens for a lost session says enough. Where nobody is signed in, none was lost.
    if (authenticated && isSessionLost(failure)) return
    if (mayBeSaved(failure) && !isLeft()) unseenChanges.value++
    if (mayBeSaved(failure)) toast(run.unanswered ?? firstMessage(failure), 'warning', timeToRead)
    // The screen's own place for failures has gone with it, and what was said since is about another one.
    else if (isLeft()) toast(firstMessage(failure), 'error', timeToRead)
    else if (run.failed || messages.said === said) tellFailure(firstMessage(failure), run)
  } finally {
    unansweredChanges.delete(run)
    state.stay(isLeft())
    if (shown === run) {
      shown = undefined
      loading(false)
    }
  }
}

/** The last word was "timed out", and what would show the result may be gone. The answer may hold a refusal. */
function tellLateAnswer() {
  if (messages.visible && messages.text !== timedOut) return
  unlessSomebodySpeaks(() => toast('Your last change has reached the server.', 'none', timeToRead))
}

function tellFailure(message: string, { failed = toast }: Run) {
  if (typeof failed === 'string') toastIfNotAlready(failed)
  else failed(message)
  messages.said++
}
