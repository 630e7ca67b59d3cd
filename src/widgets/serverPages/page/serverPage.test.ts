/*
 * Tests what turns a server's form into a working page: calls read from markup, keys, folding
 * groups, and the editors that stand in for plain fields. A test draws its markup, makes the
 * editors or folds under test, acts as a user or a screen would, and then checks both what is
 * shown and what the form would send. `page` and the document's body are shared, so elements must
 * be looked up after `draw`.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { readCall } from './calls'
import { addRequiredMarker, checkBoxField, loadSelect, makeRadioButtonField, radioButtonField } from './choiceFields'
import { dateField, makeMarkedFields, telephoneField } from './fields'
import { foldPermissions } from './folds'
import { ServerPage } from './ServerPage'

let page: ServerPage
/**
 * The form is part of the setting: editors look for their labels through `field.form`. Assigning
 * `innerHTML` also clears away what an earlier test has drawn.
 */
function draw(markup: string) {
  document.body.innerHTML = `<main><form>${markup}</form></main>`
  page = new ServerPage(document.querySelector('main')!)
}
beforeEach(() => draw(''))

// The whole text must be one call with plain values. A missing alias reads as '', so `edit(1)`
// gives ['', 'edit', 1]. A name as a value, a second call, a sum of strings or a word in front
// makes the result undefined.
it.each([
  ['bank.save()', ['bank', 'save']],
  [
    ' user.openlink( \'https://a.example/?b=1,2\', "it\\\'s", -1.5, true, null ); ',
    ['user', 'openlink', 'https://a.example/?b=1,2', 'it\'s', -1.5, true, null],
  ],
  ['edit(1)', ['', 'edit', 1]],
  ['bank.save(name)', undefined],
  ['bank.save()()', undefined],
  ['bank.save(); steal()', undefined],
  ['bank.save(\'a\' + \'b\')', undefined],
  ['Ask bank.save()', undefined],
])('reads the call %s', (text, call) => {
  const read = readCall(text)
  expect(read && [read.alias, read.operation, ...read.values]).toEqual(call)
})

// Each row pairs the controls beside the box with the argument lists that `save` should receive.
// [] means that it doesn't run, and [[]] that it runs once without arguments. In the fourth row
// the press-only control is passed over, so 1 arrives and not 2.
it.each([
  ['<button data-call="mail.cancel()">Back</button>', []],
  ['<p hidden><button data-call="mail.save()">Save</button></p><button>Add</button>', []],
  ['<button data-call="mail.save()" disabled>Save</button>', []],
  ['<a data-call="mail.save(2)" data-press-only>Send</a><a data-call="mail.save(1)">Save</a>', [[1]]],
  ['<input type="submit">', [[]]],
])('lets Enter save only as a press could: %s', (controls, calls) => {
  draw(`<input id="Subject">${controls}`)
  const save = vi.fn()
  page.publish('mail', { save, cancel() {} })
  // A key press made by script starts no submit of the browser's own, so `save` can only be
  // reached through the page's handling of the key.
  page.find('Subject')!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }))
  expect(save.mock.calls).toEqual(calls)
})

it('lets a box in a folding header be ticked, without folding', () => {
  draw(`<div class="permission-group">
    <table class="Header"><tr><td>Orders</td><td><label><input type="checkbox" id="All">All</label></td></tr></table>
    <div class="tab" id="Body"></div>
  </div>`)
  foldPermissions(page)
  // A click on a label makes the browser click its box as well, so the header hears both. The fold
  // has to ignore each of them, or the body would open.
  page.all('label')[0]!.click()
  expect([page.find('All')!.checked, page.find('Body')!.hidden]).toEqual([true, true])
  // The header and its second cell contain the box, so the first cell, "Orders", is the one that
  // gets the button role.
  page.all('td[role=button]')[0]!.click()
  expect(page.find('Body')!.hidden).toBe(false)
})

it('makes one choice of the server\'s radio buttons, and writes it into the first', () => {
  draw('<p><input type="radio" id="Girls" name="G" value="True"><label>Yes</label>'
    + '<input type="radio" name="G" value="False" checked><label>No</label></p>')
  const changed = vi.fn()
  makeRadioButtonField(page.all('input'), changed)
  const field = page.find('Girls')!
  // `Girls` is a hidden input by now and no longer among the radios. It holds "false" because the
  // server had checked the second button, whose value was "False".
  const [yes, no] = page.all('[type=radio]')
  expect([field.type, field.name, field.value, no!.checked]).toEqual(['hidden', 'G', 'false', true])
  expect(page.all('label').map(label => label.textContent)).toEqual(['Yes', 'No'])
  yes!.click()
  expect(field.value).toBe('true')
  // Exactly one call also shows that taking over the stored choice doesn't count as a change.
  expect(changed).toHaveBeenCalledExactlyOnceWith('true')
})

it('reads yes and no however the server writes them', () => {
  draw('<input id="A" value="TRUE"><div id="AField"></div><input id="B" value=""><div id="BField"></div>')
  const box = checkBoxField(page.find('AField')!, page.find('A')!, 'Planned Order')
  expect(box.control.checked).toBe(true)
  box.control.click()
  expect(page.value('A')).toBe('false')
  radioButtonField(page.find('BField')!, page.find('B')!)
  // An empty field is a question without an answer, so neither radio may be chosen. Showing No
  // would claim an answer that nobody gave.
  expect(page.all<HTMLInputElement>('[type=radio]').some(radio => radio.checked)).toBe(false)
})

it('runs the change step also for a day that a screen sets, and sends none for no day', () => {
  draw('<input id="Day" value="2/3/2018"><div id="DayField"></div>')
  const changed = vi.fn()
  const day = dateField(page.find('DayField')!, page.find('Day')!, changed)
  expect(day.value).toBe('2018-02-03')
  day.value = '2026-11-05'
  // The field and the change step get different texts: the form sends the day without leading
  // zeros, 11/5/2026, while `changed` receives the editor's own 2026-11-05.
  expect([page.value('Day'), changed.mock.lastCall]).toEqual(['11/5/2026', ['2026-11-05']])
  day.value = ''
  // An empty day doesn't match the pattern that reorders the parts, so it passes through as it is.
  expect(page.value('Day')).toBe('')
})

// Each row holds the mark, the stored text, how it is shown at first, what is typed, how that is
// shown, and what is sent. The telephone's leading 1 is dropped, so 14065550199 is sent as
// 4065550199.
it.each([
  ['phone-us', '1.406.555.0142', '(406) 555-0142', '14065550199', '(406) 555-0199', '4065550199'],
  ['zip', '59011-1234', '59011', 'MT 590', '590', '590'],
])('gives a %s its form, and sends its digits', (mark, stored, shown, typed, formed, sent) => {
  draw(`<p><input id="Entry" alt="${mark}" value="${stored}"></p>`)
  makeMarkedFields(page.root)
  const control = page.find('EntryEditor')!
  expect(control.value).toBe(shown)
  control.value = typed
  // Setting `value` by script fires no events. The input event writes the digits into the field
  // before the control gets its form, and the change event forms the text afresh, as on leaving
  // the box.
  for (const type of ['input', 'change']) control.dispatchEvent(new Event(type, { bubbles: true }))
  expect([control.value, page.value('Entry')]).toEqual([formed, sent])
})

it('replaces a select\'s options, and marks a label once', () => {
  draw('<label>Unit</label><select id="Unit"><option>Old</option></select>')
  const select = page.find<HTMLSelectElement>('Unit')!
  loadSelect(select, [{ ServiceUnitDesc: 'Fox <b>', ServiceUnitID: 7 }], 'ServiceUnitDesc', 'ServiceUnitID')
  // The name comes from data, so its "<b>" must stay text and not become an element. The number 7
  // turns into the string "7", as option values do.
  expect([...select.options].map(({ text, value }) => [text, value])).toEqual([['Fox <b>', '7']])
  addRequiredMarker(select)
  addRequiredMarker(select)
  expect(page.root.querySelector('label')!.textContent).toBe('Unit * ')
})

it('makes a choice and a telephone box without a field to write into', () => {
  draw('<div id="A"></div><div id="B"></div>')
  const changed = vi.fn()
  radioButtonField(page.find('A')!, null, undefined, changed)
  page.all('[type=radio]')[1]!.click()
  expect(changed).toHaveBeenCalledExactlyOnceWith('false')
  // With no field given, the editor joins a loose input that belongs to no form, so it works and
  // starts empty.
  expect(telephoneField(page.find('B')!).control.value).toBe('')
})
