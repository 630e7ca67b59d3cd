import { isPressUnderWay } from './afterPress'

/**
 * Who comes to a number means to type another one, not to add a digit: all of it stays selected until something is
 * entered, or a key moves the caret. A part that was selected with the mouse stays selected as it is.
 */
export function keepSelected(box: HTMLInputElement) {
  let isNew = true

  function select() {
    const mayType = document.activeElement === box && !box.readOnly
    if (isNew && mayType && box.selectionStart === box.selectionEnd) box.select()
  }

  box.addEventListener('focus', () => {
    // A finger sees where it taps, and a mouse may go on to select a part.
    if (!isNew || isPressUnderWay()) return
    select()
    // Safari leaves it behind the pinned buttons.
    box.scrollIntoView({ block: 'nearest' })
  })
  box.addEventListener('click', () => {
    isNew = true
    // Browsers put the caret where she has clicked, and some do so only after telling of the click.
    setTimeout(select)
  })
  // The space bar, hit by a slip, would replace the number. What the browser never gets, it can't undo wrongly.
  box.addEventListener('beforeinput', (event) => { if (event.data === ' ') event.preventDefault() })
  // The browser's menu copies and replaces what is selected.
  box.addEventListener('contextmenu', select)
  box.addEventListener('keydown', ({ key, isComposing }) => {
    if (isComposing) return
    if (/^(Arrow|Home|End)/.test(key)) isNew = false
    // The box may keep the focus, and what is typed after this is another number.
    if (key === 'Enter') isNew = true
    select()
  })
  box.addEventListener('input', (event) => {
    const { data } = event as InputEvent
    // A slipped key, which the box hasn't taken, has entered nothing.
    if (!data || box.value.includes(data)) isNew = false
  })
  // Whoever comes back to the whole window types on.
  box.addEventListener('blur', () => { isNew ||= document.activeElement !== box })
}
