/** What a message must leave free: all that can be pressed or typed into, and the errors that it points to. */
const kept = 'a, button, input, select, textarea, summary, label, [role=button], [data-once], [tabindex="0"], [role=alert], .velErrorList'
const gap = 8

/** Where all that stands beside the strip's upper edge or below it, the highest first. */
function keptBelow(strip: Element, within: Element) {
  const { top, left, right } = strip.getBoundingClientRect()
  return [...within.querySelectorAll(kept)].filter(element => !strip.contains(element))
    .map(element => element.getBoundingClientRect())
    .filter(box => box.width > 1 && box.right > left && box.left < right && box.bottom > top && box.top < window.innerHeight)
    .sort((a, b) => a.top - b.top)
}

/** Whether a strip leaves all that free where it is. */
export function isInNobodysWay(strip: Element, within: Element) {
  const [highest] = keptBelow(strip, within)
  return !highest || highest.top >= strip.getBoundingClientRect().bottom
}

/** How far (in px) a strip has to move down to leave all that free; 0 where the window has no such room. */
export function freePlace(strip: Element, within: Element) {
  const { top, height } = strip.getBoundingClientRect()
  const inTheWay = keptBelow(strip, within)
  let place = top
  for (const box of inTheWay) {
    if (box.top >= place + height) break
    place = Math.max(place, box.bottom + gap)
  }
  return place + height < window.innerHeight ? place - top : 0
}
