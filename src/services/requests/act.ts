import { nextTick, ref, shallowReactive, watchEffect } from 'vue'
import { CONFIG } from '@/app/config'
import { state, type Leaving } from '@/app/state'
import { dialogs } from '@/platform/dialogs'
import {
  messages, modals, timeToRead, toast, toastAbort, toastIfNotAlready, unlessSomebodySpeaks, wait, type Wait,
} from '@/platform/messages'
import { stepsShown } from '@/platform/page'
import { markBusy, pressedControl } from '@/platform/pressed'
import { firstMessage } from './firstMessage'
import { FailedAnswer, isSessionLost, mayBeSaved } from './http'

interface Options {
  /** What the wait says in place of "Loading...". */
  text?: string
  /** Shown when it has worked. */
  done?: string
  /** What to say in place of the general text, or who shows a failure's message instead of the message strip. */
  failed?: string | ((message: string) => void)
  /** How long it may take before the user hears that no answer has come: more than half a minute only for what carries a file. */
  duration?: number
  /**
   * What a part of the screen shows now, where it shows one record after another. The answer belongs to what it showed
   * when it was asked for.
   */
  open?: () => unknown
}

export interface ActOptions extends Options {
  /** Asks the user first: it begins only with a yes. */
  agrees?: () => Promise<boolean>
  /** It keeps nothing else from being done, nor waits for it: one of several messages. */
  holdsNothing?: boolean
  /** Said when no answer has come, in place of the general "may have been saved". */
  unanswered?: string
  /** What it is about, by name. It is said before the result when that comes to something else. */
  about?: string
}

interface WaitOptions extends Options {
  /** It shows nothing on the screen, as an export or signing out: no newer read takes its place, but one button begins it once. */
  isJob?: boolean
}

export interface Done<T> {
  answer: T
  /** The user has gone on meanwhile: to another screen, out of the dialog, or to what is `open` now. */
  isLeft: boolean
}

/** How long a change may take: a picture of one's own takes its time on a slow line. */
export const durationOf = (...values: unknown[]) =>
  (values.some(value => String(value).startsWith('data:')) ? CONFIG.very_long_timeout : undefined)

/** An action, and where it began. */
interface Run extends ActOptions, WaitOptions {
  entry: number
  control?: Element
  subject?: Element | null
  opened?: unknown
  /** The topmost one, and whether the user has closed it since. */
  dialog?: HTMLElement
  isDialogClosed?: boolean
  /** The user has asked for something newer in its place. */
  isOutdated?: boolean
  wait?: Wait
  whyHeld?: string
  wasPressedAgain?: boolean
  /** Where she has asked to go meanwhile, and what the screen showed then. */
  move?: Leaving
}

const unansweredChanges = shallowReactive(new Set<Run>())
const reads = new Set<Run>()

/** Counts the changes that were answered late or never: what was read before may be out of date. */
export const unseenChanges = ref(0)

/** Run after a change of the shown screen that got no answer. */
export const onLostSave = new Set<() => void>()

/** Run after a save of the shown screen during which the user has pressed for more, which sent nothing. */
export const onPressedAgain = new Set<() => void>()

export const pleaseWait = 'Please wait...'
const stillWaiting = 'Still waiting for your last change...'
export const noAnswerYet = 'Your last change has had no answer yet, and may still be saved.'

/** Nothing has been said since but that no answer has come. */
const saysOnlyToWait = () => [noAnswerYet, stillWaiting].includes(messages.text)

/** After half a minute and a closed dialog, nobody waits for it any more: the next record's form is free. */
const isGivenUp = ({ isDialogClosed, wait }: Run) => !!isDialogClosed && !!wait?.isOver

const changesHere = () => [...unansweredChanges].filter(run => run.entry === state.entry && !isGivenUp(run))

/** Whether a change that was made on the shown screen is still unanswered. */
export const isChanging = () => changesHere().length > 0

const entries = 'input:not([type=button], [type=submit]), select, [role=switch]'

/** What a press is about: a tick, a choice or a file about itself, a button about its row. Any other is about the whole screen. */
const subjectOf = (control?: Element) => control?.closest(`${entries}, [data-row]`)

const isAboutScreen = ({ subject, holdsNothing }: Run) => !holdsNothing && !subject

const isAbout = ({ subject, holdsNothing }: Run, other?: Element | null) =>
  !holdsNothing && (!subject || !other || subject.contains(other) || other.contains(subject))

// What `frozenWhileSaving` keeps as it was sent looks so from the first moment.
watchEffect(() => document.documentElement.toggleAttribute('data-saving', changesHere().some(run => run.wait && isAboutScreen(run))))

/** True while a change is unanswered that is about the same as the present press, and says so. For what must not begin meanwhile. */
export const waitsForChange = (subject = subjectOf(pressedControl())) => remind(changesHere().find(run => isAbout(run, subject)))

/** The same for whatever would be lost by the answer to a save of the whole screen. */
export const waitsForSave = () => remind(changesHere().find(isAboutScreen))

function remind(change?: Run) {
  if (change?.wait) {
    change.wasPressedAgain = true
    change.wait.text = stillWaiting
    if (change.wait.isOver) toast(stillWaiting, 'warning', timeToRead)
    else toastAbort()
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

const isButtonOfForm = ({ subject, control }: Run) => subject !== control && !!control?.closest('form')

// Whoever has pressed Save and then Back goes there once it is saved. The app itself may have to move at once.
state.beforeLeave((_to, move) => {
  const change = changesHere().find(run => !run.wait?.isOver && (!run.subject || isButtonOfForm(run)))
  if (!move.byUser || !change) return true
  change.move = move
  change.wait!.text = stillWaiting
  return false
})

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

function begin(options: ActOptions & WaitOptions): Run {
  const control = pressedControl()
  return shallowReactive({ ...options, entry: state.entry, control, subject: subjectOf(control), opened: options.open?.() })
}

const topDialog = () => [...modals].at(-1)

function noteDialog(run: Run) {
  run.dialog = topDialog()
  // One may open or close with this very press. The answer may be here before any timer.
  void Promise.resolve().then(() => nextTick()).then(() => {
    run.dialog = topDialog()
    run.dialog?.addEventListener('close', () => { run.isDialogClosed = true }, { once: true })
  })
}

const isLeft = ({ entry, isDialogClosed, open, opened }: Run) => state.entry !== entry || !!isDialogClosed || open?.() !== opened

async function perform<T>(work: () => Promise<T>, run: Run) {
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
    if (run.move) void goOn(run.move)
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
const named = (text: string, run: Run) => (run.about && isLeft(run) ? `${run.about}: ${text}` : text)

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

/** The last word was that none has come, and what would show the result may be gone. The answer may hold a refusal. */
function tellLateAnswer() {
  if (messages.visible && !saysOnlyToWait()) return
  unlessSomebodySpeaks(() => toast('Your last change has reached the server.', 'none', timeToRead))
}

function tellLostAnswer(failure: unknown, run: Run) {
  toast(named(run.unanswered ?? firstMessage(failure), run), 'warning', timeToRead)
  unseenChanges.value++
  if (isAboutScreen(run) && !isLeft(run)) onLostSave.forEach(listener => listener())
}

function tellFailure(message: string, { failed = toast }: Run) {
  if (typeof failed === 'string') toastIfNotAlready(failed)
  else failed(message)
  messages.said++
}
