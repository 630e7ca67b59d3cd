/** Where a panel opens: below its button, or above when there is more room, and never over the page's edge. */
export function placeBeside(button: Element, width = 288) {
  const { left, top, bottom } = button.getBoundingClientRect()
  const below = window.innerHeight - bottom
  const isAbove = below < 320 && top > below
  return {
    left: `${Math.max(8, Math.min(left, window.innerWidth - width - 8))}px`,
    width: `${Math.min(width, window.innerWidth - 16)}px`,
    maxHeight: `${(isAbove ? top : below) - 16}px`,
    ...(isAbove ? { bottom: `${window.innerHeight - top + 4}px` } : { top: `${bottom + 4}px` }),
  }
}
