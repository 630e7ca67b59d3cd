/** The boxes of a table or a list are alike. A form that the server lays out in a table has no headings there. */
const likeBoxes = ':scope :is(table:has(th), ul, ol) input:not([type=checkbox], [type=radio], [type=file], [type=search])'

/** What is hidden takes no focus. */
function takesFocus(box: HTMLInputElement) {
  if (!box.readOnly) box.focus()
  return document.activeElement === box
}

// In one of them, Enter goes on to the next, and back with Shift. It sends nothing: the others are still to be filled in.
document.addEventListener('keydown', (event) => {
  const { key, target: box, shiftKey, isComposing } = event
  if (key !== 'Enter' || isComposing || !(box instanceof HTMLInputElement)) return
  const boxes = [...(box.closest('form, dialog') ?? document.body).querySelectorAll<HTMLInputElement>(likeBoxes)]
  const place = boxes.indexOf(box)
  if (place < 0) return
  event.preventDefault()
  const next = (shiftKey ? boxes.slice(0, place).reverse() : boxes.slice(place + 1)).find(takesFocus)
  if (next) next.select()
  else box.blur()
}, true)
