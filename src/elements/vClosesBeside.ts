/*
 * Listens for presses on the document only while the popover is open, and hides it when a touch
 * lands outside the panel and its button.
 */
import type { Directive } from 'vue'

/** `v-closes-beside` on a popover: a finger beside it closes it. From iOS 17.0 to 18.2 the browser doesn't. */
export const vClosesBeside: Directive<HTMLElement & { onTouch?: (event: PointerEvent) => void }> = {
  mounted(panel) {
    const onTouch = ({ pointerType, target }: PointerEvent) => {
      const touched = target as Element
      // The button counts as inside: otherwise the press would close the panel and the click after
      // it would open it again.
      const isOwn = panel.contains(touched) || touched.closest(`[popovertarget="${panel.id}"]`)
      if (pointerType === 'touch' && !isOwn) panel.hidePopover()
    }
    // Kept on the element, so that unmounting an open panel can remove the same listener.
    panel.onTouch = onTouch
    panel.addEventListener('toggle', (event) => {
      if ((event as ToggleEvent).newState === 'open') document.addEventListener('pointerdown', onTouch)
      else document.removeEventListener('pointerdown', onTouch)
    })
  },
  beforeUnmount: panel => document.removeEventListener('pointerdown', panel.onTouch!),
}
