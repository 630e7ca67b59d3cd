import { ref, shallowReactive, watchEffect } from 'vue'
import { CONFIG } from '@/app/config'
import { state } from '@/app/state'
import { dialogs } from '@/platform/dialogs'
import {
  messages, timedOut, timeToRead, toast, toastAbort, toastIfNotAlready, unlessSomebodySpeaks, wait, type Wait,
} from '@/platform/messages'
import { markBusy } from '@/platform/pressed'
import { firstMessage } from './firstMessage'
import { FailedAnswer, isSessionLost, mayBeSaved } from './http'

export interface ActOptions {
  /** What the wait says in place of "Loading...". */
  text?: string
  /** Shown when it has worked. */
  done?: string
  /** What to say in place of the general text, or who shows a failure's message instead of the message strip. */
  failed?: string | ((message: string) => void)
  /** Said when no answer has come, in place of the general "may have been saved". */
  unanswered?: string
  /** How long it may take before the user hears that it has timed out: more than half a minute only for what carries a file. */
  duration?: number
  /** What it is about, as the row of a list. Only the same can't begin again while it is unanswered. */
  row?: unknown
  /**
   * What is open on the screen now, as a record or a dialog. An answer belongs to what was open when it was asked for:
   * a change's `isLeft` says that something else is, and a read that would open something gives nothing back.
   */
  open?: () => unknown
  /** What it is about, by name. It is said before the result when that comes to something else. */
  about?: string
}

export interface Done<T> {
  answer: T
  /** The user has gone to another screen meanwhile, or has opened something else. */
  isLeft: boolean
}

/** How long a change may take: a picture of one's own takes its time on a slow line. */
export const durationOf = (...values: unknown[]) =>
  (values.some(value => String(value).startsWith('data:')) ? CONFIG.very_long_timeout : undefined)

/** An action, and the screen that it began on. */
interface Run extends ActOptions {
  entry: number
  opened?: unknown
  /** The user has asked for something newer in its place. */
  isOutdated?: boolean
  wait?: Wait
  whyHeld?: string
  wasPressedAgain?: boolean
  /** Repeats the user's move that had to wait for it. */
  moveOn?: () => void
}

const unansweredChanges = shallowReactive(new Set<Run>())
const reads = new Set<Run>()

/** Counts the changes that were answered late or never: what was read before may be out of date. */
export const unseenChanges = ref(0)

const changesHere = () => [...unansweredChanges].filter(({ entry }) => entry === state.entry)

/** Whether a change that was made on the shown screen is still unanswered. */
export const isChanging = () => changesHere().length > 0

// What `frozenWhileSaving` keeps as it was sent looks so from the first moment.
watchEffect(() => document.documentElement.toggleAttribute('data-saving', changesHere().some(({ row, wait }) => row === undefined && wait)))

export const pleaseWait = 'Please wait...'
const stillWaiting = 'Still waiting for your last change...'

/** True while this screen's change is unanswered, and says so. For what must not begin meanwhile. */
export function waitsForChange(row?: unknown) {
  const change = changesHere().find(other => row === undefined || other.row === undefined || other.row === row)
  if (change?.wait) {
    toastAbort()
    change.wasPressedAgain = true
    change.wait.renew(stillWaiting)
  }
  return !!change
}

/**
 * For a change that shows its own wait, as a payment: only a lost session leaves, until what it gives back is called.
 * `whyHeld` is said to whoever tries.
 */
export function holdScreen(whyHeld?: string) {
  const run = { entry: state.entry, whyHeld }
  unansweredChanges.add(run)
  return () => {
    unansweredChanges.delete(run)
    if (messages.text === whyHeld) toastAbort()
  }
}

state.beforeLeave(({ name }, { byUser }) => {
  const holder = changesHere().find(run => !run.wait)
  if (!holder || (name === 'login' && !byUser)) return true
  if (holder.whyHeld) toast(holder.whyHeld, 'warning')
  return false
})

// Whoever has pressed Save and then Back goes there once it is saved. The app itself may have to move at once.
state.beforeLeave((_to, { byUser, again }) => {
  const change = changesHere().find(({ row, wait }) => row === undefined && !wait?.isOver)
  if (!byUser || !change) return true
  change.moveOn = again
  change.wait!.text = stillWaiting
  return false
})

/**
 * A user's change: `const saved = await act(() => service.save(order), { done: 'Saved.' }); if (!saved) return`.
 * Until it is answered, a further one on its screen only says so, and gives nothing back. So does a failure, which
 * leaves one message. Success gives back the answer, as `saved.answer`.
 */
export async function act<T>(work: () => Promise<T>, options: ActOptions = {}): Promise<Done<T> | undefined> {
  if (waitsForChange(options.row)) return
  const run = begin(options)
  unansweredChanges.add(run)
  return perform(work, run)
}

const begin = (options: ActOptions): Run => ({ ...options, entry: state.entry, opened: options.open?.() })
const isLeft = ({ entry, open, opened }: Run) => state.entry !== entry || open?.() !== opened

/**
 * The same for what changes nothing: a read, an export, signing in or out. It holds back only what has the same `row`,
 * until that has timed out. Of several reads that `open` something on a screen, only the newest counts.
 */
export async function waitFor<T>(work: () => Promise<T>, options: ActOptions = {}): Promise<Done<T> | undefined> {
  const readsHere = [...reads].filter(({ entry }) => entry === state.entry)
  const same = options.row !== undefined && readsHere.find(({ row, wait }) => row === options.row && !wait!.isOver)
  if (same) return void same.wait!.renew(same.wait!.text)
  for (const older of readsHere) {
    if (!options.open || !older.open) continue
    older.isOutdated = true
    older.wait!.end()
  }
  const run = begin(options)
  reads.add(run)
  const read = await perform(work, run).finally(() => reads.delete(run))
  if (!run.open || (read && !read.isLeft)) return read
}

async function perform<T>(work: () => Promise<T>, run: Run) {
  toastAbort()
  run.wait = wait(run.text, run.duration, markBusy())
  const { said } = messages
  const { authenticated } = state
  try {
    const answer = await work()
    if (run.isOutdated) return
    const isLate = unansweredChanges.has(run) && (isLeft(run) || run.wait.isOver || run.wasPressedAgain)
    if (isLate) unseenChanges.value++
    if (run.done) toast(named(run.done, run), 'success')
    else if (isLate) tellLateAnswer()
    moveOn(run)
    return { answer, isLeft: isLeft(run) }
  } catch (failure) {
    if (run.isOutdated) return
    if (!(failure instanceof FailedAnswer)) console.error(failure)
    // The sign-in screen that opens for a lost session says enough. Where nobody is signed in, none was lost.
    if (authenticated && isSessionLost(failure)) return
    if (mayBeSaved(failure)) unseenChanges.value++
    if (mayBeSaved(failure)) toast(named(run.unanswered ?? firstMessage(failure), run), 'warning', timeToRead)
    // The screen's own place for failures has gone with it, and what was said since is about another one.
    else if (isLeft(run)) toast(named(firstMessage(failure), run), 'error', timeToRead)
    else if (run.failed || messages.said === said) tellFailure(firstMessage(failure), run)
  } finally {
    unansweredChanges.delete(run)
    // Where she has asked to go counts more than where the screen goes after its save.
    state.stay(isLeft(run) || !!run.moveOn)
    run.wait.end()
  }
}

/** Says whose result it is, where the screen shows something else by now. */
const named = (text: string, run: Run) => (run.about && isLeft(run) ? `${run.about}: ${text}` : text)

/** After the screen itself had its turn: it may have moved already, or ask something that goes with the change. */
function moveOn({ moveOn, entry }: Run) {
  if (moveOn) setTimeout(() => state.entry === entry && !dialogs.length && moveOn())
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
