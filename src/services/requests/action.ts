import { nextTick, shallowReactive } from 'vue'
import { state, type Leaving } from '@/app/state'
import { modals, type Wait } from '@/platform/messages'
import { pressedControl } from '@/platform/pressed'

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

export interface WaitOptions extends Options {
  /** It shows nothing on the screen, as an export or signing out: no newer read takes its place, but one button begins it once. */
  isJob?: boolean
}

/** An action, and where it began. */
export interface Action extends ActOptions, WaitOptions {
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

const entries = 'input:not([type=button], [type=submit]), select, [role=switch]'

/** What a press is about: a tick, a choice or a file about itself, a button about its row. Any other is about the whole screen. */
export const subjectOf = (control?: Element) => control?.closest(`${entries}, [data-row]`)

export const isAboutScreen = ({ subject, holdsNothing }: Action) => !holdsNothing && !subject

export const isAbout = ({ subject, holdsNothing }: Action, other?: Element | null) =>
  !holdsNothing && (!subject || !other || subject.contains(other) || other.contains(subject))

export function begin(options: ActOptions & WaitOptions): Action {
  const control = pressedControl()
  return shallowReactive({ ...options, entry: state.entry, control, subject: subjectOf(control), opened: options.open?.() })
}

export const topDialog = () => [...modals].at(-1)

export function noteDialog(run: Action) {
  run.dialog = topDialog()
  // One may open or close with this very press. The answer may be here before any timer.
  void Promise.resolve().then(() => nextTick()).then(() => {
    run.dialog = topDialog()
    run.dialog?.addEventListener('close', () => { run.isDialogClosed = true }, { once: true })
  })
}

export const isLeft = ({ entry, isDialogClosed, open, opened }: Action) => state.entry !== entry || !!isDialogClosed || open?.() !== opened
