/** A press that comes this soon after another (in ms) and this near to it (in px) is the second half of a double one. */
export const doubleTap = { time: 400, distance: 24 }

const buttons = 'button, a[href], summary, [role=button], [type=submit], [type=button], [type=file], [data-once]'

/** A press puts nothing but the focus into them. */
export const textFields = 'textarea, [contenteditable], input:not([type=checkbox], [type=radio], [type=button], [type=submit], [type=file])'

type Spot = Pick<MouseEvent, 'clientX' | 'clientY' | 'target'>

let last: { x: number, y: number, time: number, pressed: Element } | undefined
let isDropping = false

function pressedAt(spot: Spot) {
  const target = spot.target as Element
  // A button may hold a row, as the header of a folding group does.
  return target.closest('[data-repeats]') ?? target.closest(buttons) ?? target.closest('label, tr, li') ?? target
}

/**
 * Text fields take every press; check boxes and rows a second one, and so does all inside `data-repeats`. A button
 * doesn't: it may stand for the next record by now. Nor does anything that has taken the place of what was pressed.
 */
function isUnmeant(spot: Spot, time: number) {
  if (!last || time - last.time > doubleTap.time) return false
  if (Math.hypot(spot.clientX - last.x, spot.clientY - last.y) > doubleTap.distance) return false
  const pressed = pressedAt(spot)
  if ((spot.target as Element).matches(textFields)) return false
  return pressed !== last.pressed || (pressed.matches(buttons) && !pressed.hasAttribute('data-repeats'))
}

function dropIfUnmeant(event: MouseEvent) {
  // The click of a key, or of a script, counts no presses.
  if (!isDropping || !event.detail) return
  event.preventDefault()
  event.stopImmediatePropagation()
}

/** Makes a double tap one tap, all over the page. It goes by time and place: iOS never counts a click's `detail` up. */
export function guardDoubleTaps() {
  const listen = <Type extends keyof WindowEventMap>(type: Type, hear: (event: WindowEventMap[Type]) => void) =>
    window.addEventListener(type, hear, true)

  listen('pointerdown', () => { isDropping = false })
  // A finger gives this only for a tap, not for a swipe, and on the element that will get the click.
  listen('mousedown', (event) => {
    isDropping = isUnmeant(event, event.timeStamp)
    // What a dropped press would have hit is still new to a third one.
    const pressed = isDropping ? last!.pressed : pressedAt(event)
    last = { x: event.clientX, y: event.clientY, time: event.timeStamp, pressed }
    // Where a field has come under a quick finger, Chromium sees a double click, and would type nothing into it.
    const target = event.target as HTMLElement
    if (event.detail > 1 && target.matches(textFields)) target.focus()
  })
  for (const type of ['mousedown', 'mouseup', 'click', 'dblclick'] as const) listen(type, dropIfUnmeant)
  // The event calendar doesn't wait for the click.
  listen('touchstart', (event) => {
    if (isUnmeant(event.changedTouches[0]!, event.timeStamp)) event.stopPropagation()
  })
}
