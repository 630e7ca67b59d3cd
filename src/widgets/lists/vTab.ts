import type { Directive } from 'vue'

/**
 * `v-tab` on a grid of entry fields: the Tab key goes from field to field, over all that stands between them. From the
 * last one it leaves the grid as ever, or the keyboard would never get to what follows.
 */
export const vTab: Directive<HTMLElement> = {
  mounted(grid) {
    grid.addEventListener('keydown', (event) => {
      const fields = [...grid.querySelectorAll<HTMLInputElement>('input:not([type=checkbox], [type=hidden], [readonly], :disabled)')]
      const place = fields.indexOf(event.target as HTMLInputElement)
      if (event.key !== 'Tab' || event.shiftKey || place < 0) return
      // A hidden field doesn't take the focus.
      const next = fields.slice(place + 1).find((field) => {
        field.focus()
        return document.activeElement === field
      })
      if (next) event.preventDefault()
    })
  },
}
