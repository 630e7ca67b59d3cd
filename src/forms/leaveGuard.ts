import { onScopeDispose, provide } from 'vue'
import { keepBackHere } from '@/app/place'
import { state } from '@/app/state'
import { confirm } from '@/platform/dialogs'
import { restarting } from '@/platform/page'
import { messages, modals, timeToRead, toast } from '@/platform/messages'
import { onLostSave, onPressedAgain } from '@/services/requests/act'
import { isChanging } from '@/services/requests/unanswered'
import { formKey, type FormRecord } from './form'
import { holdsEntries, isTouched } from './entries'

interface Watched {
  form: FormRecord
  /** Screens with this in their name belong to the same work: going there loses nothing. */
  allowed: string
}

/** The watched forms that are shown now. */
const watched = new Set<Watched>()

const isUnsaved = ({ form }: Watched) => form.changed && !form.overrideUnsavedPrompt

/** The open question; a second press on Back gets the same answer. */
let asked: Promise<boolean> | undefined

/** The ways to an earlier step of the shown screen, the newest last. */
const stepsBack = new Set<() => (() => unknown) | undefined>()

function warningFor(name: string) {
  const loss = 'By leaving this page, all unsaved changes will be lost.'
  // Only a lost session leads from a form to the sign-in screen, perhaps in answer to a save.
  if (name === 'login') return `You are no longer signed in.\n${loss}`
  return isChanging() ? 'Your last change has had no answer yet, and may still be saved.' : loss
}

state.beforeLeave((_to, { isBack }) => {
  const goBack = isBack && [...stepsBack].map(find => find()).findLast(way => way)
  // The browser returns to this screen first.
  if (goBack) setTimeout(goBack)
  return !goBack
})

state.beforeLeave(({ name }, { isReady }) => {
  if (!isReady) return true
  const loses = holdsEntries() || [...watched].some(entry => isUnsaved(entry) && !(entry.allowed && name.includes(entry.allowed)))
  if (!loses) return true
  return asked ??= confirm({
    title: 'Are you sure you want to leave this page?',
    text: warningFor(name),
    yes: 'Continue',
    no: 'Cancel',
    mustAnswer: true,
  }).finally(() => { asked = undefined })
})

const losesEntries = () => holdsEntries() || [...watched].some(isUnsaved)

// Where nothing is entered, the screen opens anew and shows what the server holds. A list reads itself, and keeps its search or
// what is chosen in it.
onLostSave.add(() => {
  const isBusy = isTouched() || losesEntries() || modals.size > 0
  if (!isBusy && !document.querySelector('main :is(.velDataGrid, .tagBox)')) void state.reload()
})

// After a success she would believe that her second press has saved it all. A refusal says enough.
onPressedAgain.add(() => {
  const isRefused = messages.visible && messages.type === 'error'
  if (isRefused || !isTouched() || !losesEntries()) return
  toast('What you have entered since is not saved yet. Please save again.', 'warning', timeToRead)
})

for (const type of ['input', 'click']) window.addEventListener(type, () => { if (losesEntries()) keepBackHere() })

window.addEventListener('beforeunload', (event) => {
  if (restarting || !(isChanging() || losesEntries())) return
  event.preventDefault()
  // What older web views go by.
  event.returnValue = true
})

/** Asks before a changed form is left, for as long as the component lives that calls this. */
export function useLeaveGuard(form: FormRecord, allowed = '') {
  const entry = { form, allowed }
  watched.add(entry)
  onScopeDispose(() => watched.delete(entry))
}

/** For work in several steps: what is entered in any of them counts until the screen is left. */
export function useStepsOf(form: FormRecord) {
  provide(formKey, form)
  useLeaveGuard(form)
}

/** The phone's Back does what the screen's own Back does, while `find` finds one. */
export function useStepBack(find: () => (() => unknown) | undefined) {
  stepsBack.add(find)
  onScopeDispose(() => stepsBack.delete(find))
}
