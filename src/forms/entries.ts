import { state } from '@/app/state'
import { onSaved } from '@/services/requests/http'
import { isAnswer, markEntry } from '@/services/requests/moments'

/** When something unsaved was entered last, by the form or the dialog that holds it. */
const entered = new Map<Element, number>()
/** The latest of all, also of a tick or a filter that nobody would miss on the way out. */
const latest = { screen: 0, at: 0 }
/** The latest presses on buttons, and what each of them may have sent: its form, its dialog or the whole page. */
const presses: { sends: Element, at: number }[] = []

// One form of several on a page is saved by itself.
onSaved.add((askedAt) => {
  if (latest.at < askedAt) latest.at = 0
  const press = presses.findLast(({ at }) => at < askedAt)
  for (const [holder, at] of entered) if (at < askedAt && (!press || press.sends.contains(holder))) entered.delete(holder)
})

/** A form whose `FormRecord` is watched tells by itself what is unsaved. Searches, reports and signing in lose nothing. */
const needsNoGuard = '[data-watched], [data-nothing-to-lose], [role=search], [type=search]'
const typed = 'textarea, [contenteditable], input:not([type=checkbox], [type=radio], [type=button], [type=submit])'

/** Outside a form, only what is typed into a dialog can be lost. All else are filters and switches. */
const holderOf = (control: Element) => control.closest('form') ?? (control.matches(typed) ? control.closest('dialog') : null)

function note({ target }: Event) {
  // What an answer fills in isn't hers.
  if (!(target instanceof Element) || isAnswer()) return
  Object.assign(latest, { screen: state.entry, at: markEntry() })
  const holder = holderOf(target)
  if (holder && !target.closest(needsNoGuard)) entered.set(holder, markEntry())
}
for (const type of ['input', 'change']) document.addEventListener(type, note, true)

/** The same for a control that changes without such an event, as by a press on a button. */
export function noteChoice(control: Element) {
  const form = control.closest('form')
  if (form && !control.closest(needsNoGuard)) entered.set(form, markEntry())
}

document.addEventListener('click', ({ target }) => {
  const button = (target as Element).closest?.<HTMLButtonElement>('button, [type=submit]')
  if (!button) return
  const sends = button.form ?? button.closest('dialog') ?? document.body
  // The answer to a question belongs to the press that has led to it.
  if ([...entered.keys()].some(holder => sends.contains(holder))) presses.push({ sends, at: markEntry() })
  if (presses.length > 20) presses.shift()
}, true)

/** Whether anything was entered on this screen since its last save. */
export const isTouched = () => latest.at > 0 && latest.screen === state.entry

/** Whether a form that no screen watches holds something that isn't saved: a server's, a small one, a dialog. */
export function holdsEntries() {
  for (const holder of entered.keys()) if (!holder.isConnected) entered.delete(holder)
  return [...entered.keys()].some(holder => !holder.closest('dialog:not([open])'))
}
