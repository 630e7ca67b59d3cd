/*
 * Presses Enter in the box `from` of various layouts and checks where the focus goes. Importing
 * the module is enough to set it up, as it adds its key listener to the document when it loads.
 */
import { expect, onTestFinished, test } from 'vitest'
import './walkOnEnter'

const column = (...boxes: string[]) => `<table><tr><th>Amount</th></tr>${boxes.map(box => `<tr><td>${box}</td></tr>`).join('')}</table>`

// The last value is the id of the box that gets the focus, '' when the box is only left and the
// focus falls back to the body, or undefined when Enter is left to the form.
test.each([
  ['a column goes on, past what can\'t be changed', column('<input id="from">', '<input readonly>', '<input id="to">'), 'to'],
  ['a list goes on to the next list of its form', '<ul><li><input id="from"></li></ul><ol><li><input id="to"></li></ol>', 'to'],
  ['the last box of a column only leaves it', `${column('<input>', '<input id="from">')}<input>`, ''],
  ['an ordinary form sends', '<input id="from"><input>', undefined],
  ['a form that is laid out in a table sends', '<table><tr><td><input id="from"></td><td><input></td></tr></table>', undefined],
  ['a search in a table\'s head searches', column('<input id="from" type="search">', '<input>'), undefined],
  ['a small form in each row sends', '<ul><li><form><input id="from"></form></li><li><input></li></ul>', undefined],
])('Enter in %s', (_what, markup, goesTo) => {
  document.body.insertAdjacentHTML('beforeend', `<dialog open>${markup}</dialog>`)
  const dialog = document.body.lastElementChild!
  onTestFinished(() => dialog.remove())
  const box = dialog.querySelector<HTMLInputElement>('#from')!
  box.focus()
  // `dispatchEvent` returns false once a listener has called `preventDefault`, which works only on
  // a cancelable event.
  const isLeftToForm = box.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }))
  expect(isLeftToForm ? undefined : document.activeElement!.id).toBe(goesTo)
})
