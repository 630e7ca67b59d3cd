import { onScopeDispose } from 'vue'
import { state, type Leaving } from '@/app/state'
import { confirm } from '@/platform/dialogs'
import { restarting } from '@/platform/page'
import { isChanging } from '@/services/requests/act'
import type { FormRecord } from './form'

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

/** Counts what the user enters. Many controls are pressed, not typed into. */
let entries = 0
for (const type of ['input', 'change', 'click']) {
  document.addEventListener(type, ({ target }) => { if ((target as Element).closest('form, dialog')) entries++ }, true)
}

/** The moves that the user has agreed to, and how much she had entered then. */
const agreedAt = new WeakMap<Leaving, number>()

function warningFor(name: string) {
  const loss = 'By leaving this page, all unsaved changes will be lost.'
  // Only a lost session leads from a form to the sign-in screen, perhaps in answer to a save.
  if (name === 'login') return `You are no longer signed in.\n${loss}`
  return isChanging() ? 'Your last change has had no answer yet, and may still be saved.' : loss
}

state.beforeLeave(async ({ name }, how) => {
  const loses = [...watched].some(entry => isUnsaved(entry) && !(entry.allowed && name.includes(entry.allowed)))
  if (!loses || agreedAt.get(how) === entries) return true
  const isAgreed = await (asked ??= confirm({
    title: 'Are you sure you want to leave this page?',
    text: warningFor(name),
    yes: 'Continue',
    no: 'Cancel',
    mustAnswer: true,
  }).finally(() => { asked = undefined }))
  if (isAgreed) agreedAt.set(how, entries)
  return isAgreed
})

window.addEventListener('beforeunload', (event) => {
  if (restarting || !(isChanging() || [...watched].some(isUnsaved))) return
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
