import { onSaved } from '@/services/requests/http'
import { isAnswer, markEntry } from '@/services/requests/moments'

/** When something was entered last, by the form or the dialog that holds it. */
const entered = new Map<Element, number>()
/** When the newest change was sent that the server has taken. What was entered by then is saved. */
let savedAt = 0
onSaved.add((askedAt) => { savedAt = askedAt })

/** A form whose `FormRecord` is watched tells by itself what is unsaved. Searches, reports and signing in lose nothing. */
const needsNoGuard = '[data-watched], [data-nothing-to-lose], [role=search], [type=search]'
const typed = 'textarea, [contenteditable], input:not([type=checkbox], [type=radio], [type=button], [type=submit])'

/** Outside a form, only what is typed into a dialog can be lost. All else are filters and switches. */
const holderOf = (control: Element) => control.closest('form') ?? (control.matches(typed) ? control.closest('dialog') : null)

function note({ target }: Event) {
  // What an answer fills in isn't hers.
  if (!(target instanceof Element) || isAnswer()) return
  const holder = holderOf(target)
  if (holder && !target.closest(needsNoGuard)) entered.set(holder, markEntry())
}
for (const type of ['input', 'change']) document.addEventListener(type, note, true)

/** Whether a form that no screen watches holds something that isn't saved: a server's, a small one, a dialog. */
export function holdsEntries() {
  for (const holder of entered.keys()) if (!holder.isConnected) entered.delete(holder)
  return [...entered].some(([holder, time]) => time > savedAt && !holder.closest('dialog:not([open])'))
}
