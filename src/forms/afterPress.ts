let isPressing = false
document.addEventListener('mousedown', () => { isPressing = true }, true)
for (const end of ['mouseup', 'keydown']) document.addEventListener(end, () => { isPressing = false }, true)

export const isPressUnderWay = () => isPressing

/** Runs when the press that is under way has ended: a line that appears during it would move the button from under the thumb. */
export function afterPress(run: () => void) {
  if (isPressing) document.addEventListener('mouseup', () => setTimeout(run), { once: true, capture: true })
  else run()
}
