/** Where a panel opens: below its button, or above when there is more room, and never over the page's edge. */
export function placeBeside(button: Element, width = 288) {
  const { left, top, bottom } = button.getBoundingClientRect()
  const below = window.innerHeight - bottom
  const isAbove = below < 320 && top > below
  // A keyboard that comes up makes the window shorter: then the panel moves, and keeps room for the field being typed in.
  const gap = isAbove ? `max(8px, 100% - ${top - 4}px)` : `clamp(8px, 100% - ${Math.min(below - 4, 320)}px, ${bottom + 4}px)`
  return {
    left: `${Math.max(8, Math.min(left, window.innerWidth - width - 8))}px`,
    width: `${Math.min(width, window.innerWidth - 16)}px`,
    maxHeight: `calc(100% - ${gap} - 12px)`,
    ...(isAbove ? { bottom: gap } : { top: gap }),
  }
}
