import { ref } from 'vue'
import { CONFIG } from '@/app/config'
import { state, type Leaving } from '@/app/state'
import { dialogs } from '@/platform/dialogs'
import { messages, timeToRead, toast, toastAbort, toastIfNotAlready, unlessSomebodySpeaks, wait } from '@/platform/messages'
import { stepsShown } from '@/platform/page'
import { markBusy } from '@/platform/pressed'
import { begin, isAboutScreen, isLeft, noteDialog, topDialog, type ActOptions, type Action, type WaitOptions } from './action'
import { firstMessage } from './firstMessage'
import { FailedAnswer, isSessionLost, mayBeSaved } from './http'
import { noAnswerYet, stillWaiting, unansweredChanges, waitsForChange } from './unanswered'

export interface Done<T> {
  answer: T
  /** The user has gone on meanwhile: to another screen, out of the dialog, or to what is `open` now. */
  isLeft: boolean
}

/** How long a change may take: a picture of one's own takes its time on a slow line. */
export const durationOf = (...values: unknown[]) =>
  (values.some(value => String(value).startsWith('data:')) ? CONFIG.very_long_timeout : undefined)

const reads = new Set<Action>()

/** Counts the changes that were answered late or never: what was read before may be out of date. */
export const unseenChanges = ref(0)

/** Run after a change of the shown screen that got no answer. */
export const onLostSave = new Set<() => void>()

/** Run after a save of the shown screen during which the user has pressed for more, which sent nothing. */
export const onPressedAgain = new Set<() => void>()

export const pleaseWait = 'Please wait...'

/**
 * A user's change: `const saved = await act(() => service.save(order), { done: 'Saved.' }); if (!saved) return`.
 * Until it is answered, a further one about the same only says so, and gives nothing back. So does a failure, which
 * leaves one message. Success gives back the answer, as `saved.answer`.
 */
export async function act<T>(work: () => Promise<T>, options: ActOptions = {}): Promise<Done<T> | undefined> {
  const run = begin(options)
  const mustWait = () => !run.holdsNothing && waitsForChange(run.subject)
  if (mustWait() || (run.agrees && (!await run.agrees() || mustWait()))) return
  unansweredChanges.add(run)
  return perform(work, run)
}

/**
 * The same for what changes nothing: a read, an export, signing in or out. Of several on a screen only the newest counts,
 * and gives nothing back either once the user has gone on.
 */
export async function waitFor<T>(work: () => Promise<T>, options: WaitOptions = {}): Promise<Done<T> | undefined> {
  const run = begin(options)
  const older = [...reads].filter(({ entry, isJob }) => entry === run.entry && !isJob === !run.isJob)
  if (run.isJob && older.some(({ control, wait }) => control && control === run.control && !wait!.isOver)) return
  if (!run.isJob) {
    // What the app reads by itself, as a list after a change, takes nothing from her who has pressed for something else.
    for (const read of older.filter(({ control }) => run.control || !control)) {
      read.isOutdated = true
      read.wait!.end()
    }
  }
  reads.add(run)
  const read = await perform(work, run).finally(() => reads.delete(run))
  const hasGoneOn = read?.isLeft || topDialog() !== run.dialog
  if (run.isJob || !hasGoneOn) return read
}

async function perform<T>(work: () => Promise<T>, run: Action) {
  const isChange = unansweredChanges.has(run)
  noteDialog(run)
  // What a new screen reads by itself takes away no message about the one before.
  if (isChange || run.control) toastAbort()
  run.wait = wait(run.text, { duration: run.duration, lastWord: isChange ? noAnswerYet : undefined, onOver: markBusy(run.control) })
  const { said } = messages
  const { authenticated } = state
  try {
    const answer = await work()
    if (run.isOutdated) return
    const isLate = isChange && (isLeft(run) || run.wait.isOver || run.wasPressedAgain)
    if (isLate) unseenChanges.value++
    if (run.done) toast(named(run.done, run), 'success')
    else if (isLate || run.move) tellLateAnswer()
    // She isn't looking for it any more.
    if (isLate && messages.visible) toast(messages.text, messages.type, timeToRead)
    // Who was asked meanwhile may have gone already.
    if (run.move && state.entry === run.entry) void goOn(run.move)
    if (run.wasPressedAgain && isAboutScreen(run)) setTimeout(() => isLeft(run) || onPressedAgain.forEach(listener => listener()))
    return { answer, isLeft: isLeft(run) }
  } catch (failure) {
    if (run.isOutdated) return
    if (!(failure instanceof FailedAnswer)) console.error(failure)
    // The sign-in screen that opens for a lost session says enough. Where nobody is signed in, none was lost.
    if (authenticated && isSessionLost(failure)) return
    if (mayBeSaved(failure)) tellLostAnswer(failure, run)
    // The screen's own place for failures has gone with it, and what was said since is about another one.
    else if (isLeft(run)) toast(named(firstMessage(failure), run), 'error', timeToRead)
    else if (run.failed || messages.said === said || saysOnlyToWait()) tellFailure(firstMessage(failure), run)
  } finally {
    unansweredChanges.delete(run)
    state.stay(isLeft(run))
    run.wait.end()
  }
}

/** Says whose result it is, where the screen shows something else by now. */
const named = (text: string, run: Action) => (run.about && isLeft(run) ? `${run.about}: ${text}` : text)

/**
 * What follows the save comes first. A question keeps her, and so does a next step that she would not find again: on
 * another screen, as a card payment, or as the result that Back would skip.
 */
async function goOn(move: Leaving) {
  const { count } = stepsShown
  const { entry } = state
  await new Promise(resolve => setTimeout(resolve))
  await state.arrival
  const isKept = stepsShown.count > count && (move.isBack || state.entry !== entry)
  if (!dialogs.length && !isKept) move.again()
}

/** Nothing has been said since but that no answer has come. */
const saysOnlyToWait = () => [noAnswerYet, stillWaiting].includes(messages.text)

/** The last word was that none has come, and what would show the result may be gone. The answer may hold a refusal. */
function tellLateAnswer() {
  if (messages.visible && !saysOnlyToWait()) return
  unlessSomebodySpeaks(() => toast('Your last change has reached the server.', 'none', timeToRead))
}

function tellLostAnswer(failure: unknown, run: Action) {
  toast(named(run.unanswered ?? firstMessage(failure), run), 'warning', timeToRead)
  unseenChanges.value++
  if (isAboutScreen(run) && !isLeft(run)) onLostSave.forEach(listener => listener())
}

function tellFailure(message: string, { failed = toast }: Action) {
  if (typeof failed === 'string') toastIfNotAlready(failed)
  else failed(message)
  messages.said++
}
