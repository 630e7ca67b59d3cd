import { waitsForChange } from '@/services/requests/act'

/**
 * Listeners for `v-on` that keep a form as it was sent until the answer is there: what is entered meanwhile would
 * count as saved. Trying brings the waiting overlay back. `spared` finds the buttons that lead out of the form.
 */
export function frozenWhileSaving({ spared = '.velButtonRow', applies = (): boolean => true } = {}) {
  function refuse(event: Event) {
    const control = (event.target as Element).closest('input, textarea, select, button, label, [contenteditable]')
    const movesOn = event instanceof KeyboardEvent && !/^(Arrow.*|.)$/.test(event.key)
    if (!control || control.closest(spared) || movesOn || !applies() || !waitsForChange()) return
    event.preventDefault()
    event.stopPropagation()
  }
  // A list of choices opens on the way down, and changes by keys without any input.
  return { beforeinputCapture: refuse, clickCapture: refuse, mousedownCapture: refuse, keydownCapture: refuse }
}
