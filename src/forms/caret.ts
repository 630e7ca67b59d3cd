/** Where the caret belongs when `text`, in which it stands at `caret`, is replaced by `next`. */
export function caretAfter(text: string, caret: number, next: string): number {
  const behind = text.slice(caret)
  if (next.endsWith(behind)) return next.length - behind.length
  // Its form has changed: behind as many digits as before.
  let digits = text.slice(0, caret).replace(/\D/g, '').length
  let place = 0
  for (; digits && place < next.length; place++) if (/\d/.test(next[place]!)) digits--
  return place
}

/** Puts another text into a field and leaves the caret where the user sees it. */
export function replaceText(input: HTMLInputElement, next: string) {
  if (input.value === next) return
  const { value, selectionEnd } = input
  input.value = next
  // Only fields of plain text tell where the caret is.
  if (selectionEnd === null || document.activeElement !== input) return
  const caret = caretAfter(value, selectionEnd, next)
  input.setSelectionRange(caret, caret)
}
