/** Enter goes on to the next box within this element, and back with Shift. It sends nothing. */
export function walkOnEnter(event: KeyboardEvent) {
  const boxes = [...(event.currentTarget as Element).querySelectorAll<HTMLElement>('input:not([readonly]), textarea')]
  const place = boxes.indexOf(event.target as HTMLElement)
  if (!(event.target instanceof HTMLInputElement) || place < 0) return
  event.preventDefault()
  const next = boxes[place + (event.shiftKey ? -1 : 1)]
  if (next) next.focus()
  else boxes[place]!.blur()
}
