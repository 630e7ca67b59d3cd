import { shallowReactive, watchEffect } from 'vue'
import { state } from '@/app/state'
import { messages, timeToRead, toast, toastAbort } from '@/platform/messages'
import { pressedControl } from '@/platform/pressed'
import { isAbout, isAboutScreen, subjectOf, type Action } from './action'

export const unansweredChanges = shallowReactive(new Set<Action>())

export const stillWaiting = 'Still waiting for your last change...'
export const noAnswerYet = 'Your last change has had no answer yet, and may still be saved.'

/** After half a minute and a closed dialog, nobody waits for it any more: the next record's form is free. */
const isGivenUp = ({ isDialogClosed, wait }: Action) => !!isDialogClosed && !!wait?.isOver

const changesHere = () => [...unansweredChanges].filter(run => run.entry === state.entry && !isGivenUp(run))

/** Whether a change that was made on the shown screen is still unanswered. */
export const isChanging = () => changesHere().length > 0

// What `frozenWhileSaving` keeps as it was sent looks so from the first moment.
watchEffect(() => document.documentElement.toggleAttribute('data-saving', changesHere().some(run => run.wait && isAboutScreen(run))))

/** True while a change is unanswered that is about the same as the present press, and says so. For what must not begin meanwhile. */
export const waitsForChange = (subject = subjectOf(pressedControl())) => remind(changesHere().find(run => isAbout(run, subject)))

/** The same for whatever would be lost by the answer to a save of the whole screen. */
export const waitsForSave = () => remind(changesHere().find(isAboutScreen))

function remind(change?: Action) {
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

const isButtonOfForm = ({ subject, control }: Action) => subject !== control && !!control?.closest('form')

// Whoever has pressed Save and then Back goes there once it is saved. The app itself may have to move at once.
state.beforeLeave((_to, move) => {
  const change = changesHere().find(run => !run.wait?.isOver && (!run.subject || isButtonOfForm(run)))
  if (!move.byUser || !change) return true
  change.move = move
  change.wait!.text = stillWaiting
  return false
})
