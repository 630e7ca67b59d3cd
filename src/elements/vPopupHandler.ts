import type { Directive } from 'vue'

/**
 * `v-popup-handler="close"`: closes a drop-down when the user presses, or moves the focus, anywhere else. After Escape
 * the focus is back on the button that opens it, the first one inside.
 */
export const vPopupHandler: Directive<HTMLElement & { endPopup?: () => void }, () => void> = {
  mounted(element, binding) {
    const leave = new AbortController()
    const onElsewhere = (event: Event) => {
      if (!element.contains(event.target as Node)) binding.value()
    }
    document.addEventListener('click', onElsewhere, { signal: leave.signal })
    document.addEventListener('focusin', onElsewhere, { signal: leave.signal })
    element.addEventListener('keydown', (event) => {
      if (event.key !== 'Escape') return
      binding.value()
      element.querySelector('button')?.focus()
    }, { signal: leave.signal })
    element.endPopup = () => leave.abort()
  },
  beforeUnmount: element => element.endPopup?.(),
}
