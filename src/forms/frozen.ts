import { waitsForSave } from '@/services/requests/unanswered'

/** A save bar's buttons are frozen with their form. */
const waysOut = '.velButtonRow:not(.velSaveBar)'

/** So long after a refused key, the next one still belongs to the same word. */
const sameWord = 1000

/**
 * Attributes for `v-bind` that keep a form as it was sent until the answer is there, for one that ends with its save:
 * what is entered meanwhile would be gone. It looks so, and whoever tries hears why. `spared` finds the buttons that
 * lead out of the form.
 */
export function frozenWhileSaving(spared = waysOut) {
  let refusedKeyAt = -Infinity

  function refuse(event: Event) {
    const control = (event.target as Element).closest('input, textarea, select, button, label, [contenteditable]')
    const movesOn = event instanceof KeyboardEvent && !edits(event)
    // A list of choices opens on the way down. Elsewhere the focus follows, or her keys would press another button.
    const onlyFocuses = event.type === 'mousedown' && !control?.matches('select')
    if (!control || control.closest(spared) || movesOn || onlyFocuses) return
    // A refused save ends between two letters, and half a word must not stay behind.
    const endsWord = /key|input/.test(event.type) && event.timeStamp - refusedKeyAt < sameWord
    if (!waitsForSave() && !endsWord) return
    if (event.type === 'keydown') refusedKeyAt = event.timeStamp
    event.preventDefault()
    event.stopPropagation()
  }
  // Lists of choices and the rich text change by keys and pasting, without any input.
  const events = ['beforeinput', 'click', 'mousedown', 'keydown', 'paste', 'cut']
  const listeners = events.map(name => [`on${name[0]!.toUpperCase()}${name.slice(1)}Capture`, refuse])
  return { 'data-frozen': '', ...Object.fromEntries(listeners) }
}

/** Copying what was typed and the browser's own shortcuts stay possible. */
const edits = ({ key, ctrlKey, metaKey }: KeyboardEvent) =>
  !ctrlKey && !metaKey && /^(Arrow.*|Page.*|Home|End|Enter|Backspace|Delete|.)$/.test(key)
