import { waitsForChange } from '@/services/requests/act'

/** A save bar's buttons are frozen with their form. */
const waysOut = '.velButtonRow:not(.velSaveBar)'

/**
 * Listeners for `v-on` that keep a form as it was sent until the answer is there: what is entered meanwhile would
 * count as saved. Trying brings the waiting overlay back. `spared` finds the buttons that lead out of the form.
 */
export function frozenWhileSaving({ spared = waysOut, applies = (): boolean => true } = {}) {
  function refuse(event: Event) {
    const control = (event.target as Element).closest('input, textarea, select, button, label, [contenteditable]')
    const movesOn = event instanceof KeyboardEvent && !edits(event)
    if (!control || control.closest(spared) || movesOn || !applies() || !waitsForChange()) return
    event.preventDefault()
    event.stopPropagation()
  }
  // A list of choices opens on the way down. It and the rich text change by keys and pasting, without any input.
  const events = ['beforeinput', 'click', 'mousedown', 'keydown', 'paste', 'cut']
  return Object.fromEntries(events.map(name => [`${name}Capture`, refuse]))
}

/** Copying what was typed and the browser's own shortcuts stay possible. */
const edits = ({ key, ctrlKey, metaKey }: KeyboardEvent) =>
  !ctrlKey && !metaKey && /^(Arrow.*|Page.*|Home|End|Enter|Backspace|Delete|.)$/.test(key)
