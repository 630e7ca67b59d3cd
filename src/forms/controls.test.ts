/*
 * Mounts the form controls in a real document and uses them as a person would, checking what the
 * box shows, what reaches the record and what the form says of itself. `showForm` ties each
 * control to one value of a reactive record and returns helpers for typing and leaving.
 * `useByHand` goes further and imitates caret, selection and single keys, for boxes whose old
 * number is replaced by the first key. Errors are read from the lines with the role "alert", so a
 * test sees just what the user is told.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, reactive, type Component } from 'vue'
import { markQuestion, takeAnswer } from '@/services/requests/moments'
import { FormRecord } from './form'
import VelAddress from './VelAddress.vue'
import VelCheckbox from './VelCheckbox.vue'
import VelCookieInput from './VelCookieInput.vue'
import VelForm from './VelForm.vue'
import VelInput from './VelInput.vue'
import VelRadio from './VelRadio.vue'
import VelSelect from './VelSelect.vue'
import VelTextArea from './VelTextArea.vue'

/** A screen with one form: each control edits the value of its name. */
function showForm(values: Record<string, unknown>, controls: [Component, { name: string, [prop: string]: unknown }][]) {
  // Tests write through `vm`, as it is the reactive one: a change made there reaches the controls
  // at the next render.
  const vm = reactive({ values, props: {} as Record<string, unknown>, form: new FormRecord() })
  // The order of the spreads matters: a control's own props may replace the model binding, and
  // `vm.props` goes over both, for all controls at once. Attached to the body, as a box outside
  // the document can't have the focus.
  const screen = mount(defineComponent(() => () => h(VelForm, { form: vm.form }, () => controls.map(([control, props], i) =>
    h(control, {
      'key': i,
      'modelValue': vm.values[props.name],
      'onUpdate:modelValue': (value: unknown) => { vm.values[props.name] = value },
      ...props,
      ...vm.props,
    })))), { attachTo: document.body })
  // The spread copies what `vm` holds now. A test that puts a new object into `vm.props` has to do
  // so on `vm` itself.
  return {
    ...vm,
    vm,
    screen,
    shown: (name: string) => screen.get<HTMLInputElement>(`[name="${name}"]`).element.value,
    errors: () => screen.findAll('[role="alert"]').map(line => line.text()),
    // Sends the focus event without moving the real focus, then replaces the whole text in one
    // step. The field counts as being edited until `leave` sends the blur.
    async type(name: string, text: string) {
      await screen.get(`[name="${name}"]`).trigger('focus')
      await screen.get(`[name="${name}"]`).setValue(text)
    },
    leave: (name: string) => screen.get(`[name="${name}"]`).trigger('blur'),
  }
}

const phone = {
  name: 'phone',
  kind: 'phone',
  required: true,
  messages: { pattern: 'Invalid Phone number', required: 'Phone number is required' },
}

test('an error names an optional field without the word "optional"', async () => {
  const { type, leave, errors } = showForm({ mail: '' }, [[VelInput, { name: 'mail', kind: 'mail', label: 'Email (Optional)' }]])
  // No message is given here, so the text is made from the label: "Email (Optional)" becomes
  // "Invalid email".
  await type('mail', 'ada@')
  await leave('mail')
  expect(errors()).toEqual(['Invalid email'])
})

test('an error shows when the changed field is left, goes while it is mended, and is tied to the field', async () => {
  const { type, leave, errors, screen, vm } = showForm({ phone: '' }, [[VelInput, phone]])
  // An empty required field makes the form invalid from the start, but no error is shown before
  // the user has done something.
  expect([vm.form.valid, errors()]).toEqual([false, []])
  await type('phone', '23')
  expect(errors()).toEqual([])
  await leave('phone')
  expect(errors()).toEqual(['Invalid Phone number'])
  const input = screen.get('input')
  expect(input.attributes('aria-describedby')).toBe(screen.get('[role="alert"]').attributes('id'))
  await type('phone', '2345678901')
  // The error is gone before the field is left, and the record holds the number with its brackets
  // and hyphen, not the bare digits.
  expect([errors(), vm.values.phone, vm.form.valid]).toEqual([[], '(234) 567-8901', true])
  await type('phone', '')
  await leave('phone')
  expect(errors()).toEqual(['Phone number is required'])
})

test('a form shows all errors on demand, and after a save it is clean', async () => {
  const { vm, errors, type } = showForm({ phone: '', city: '' }, [
    [VelInput, phone],
    [VelInput, { name: 'city', label: 'City:', required: true }],
  ])
  // Neither field has been visited, so this alone brings the errors up. The colon of "City:" is
  // not taken into the message.
  vm.form.invalidate()
  await nextTick()
  expect(errors()).toEqual(['Phone number is required', 'City is required'])
  await type('phone', '2345678901')
  await type('city', ' Oakhurst ')
  vm.form.markSubmitted()
  await nextTick()
  // The blanks around "Oakhurst" are kept out of the record.
  expect([vm.form.changed, vm.form.valid, vm.values.city]).toEqual([false, true, 'Oakhurst'])
})

test('a wrong text reaches the record only where its kind says so', async () => {
  const { type, vm, shown } = showForm({ mail: '', zip: '02134' }, [
    [VelInput, { name: 'mail', kind: 'mail' }],
    [VelInput, { name: 'zip', kind: 'zip' }],
  ])
  await type('mail', 'zoe@')
  await type('zip', '0213')
  // An unfinished mail address is passed on as typed, whereas a zip of four digits empties the
  // value. The box keeps "0213", so that she can go on typing.
  expect([vm.values, shown('zip')]).toEqual([{ mail: 'zoe@', zip: '' }, '0213'])
})

test('no more can be typed than there is room for, and a longer pasted text is wrong', async () => {
  // The five characters of "A-17/" fill the box already.
  const { type, vm, shown, screen } = showForm({ code: 'A-17/' }, [[VelInput, { name: 'code', length: 5, regx: /[^\w/-]/g }]])
  const input = screen.get('input')
  /** Phones put a word together in the field, letter by letter. */
  const compose = async (text: string) => {
    input.element.value = text
    await input.trigger('input', { isComposing: true })
  }
  await compose('A-17/b')
  await compose('A-17/bc')
  // Letters that are being composed stay in the box until the word ends; the excess goes then, and
  // the form counts as unchanged.
  await input.trigger('compositionend')
  expect([shown('code'), vm.form.changed]).toEqual(['A-17/', false])
  // Eight characters arrive at once, as from the clipboard. They are not cut to five, which could
  // pass unnoticed, but reported.
  await type('code', 'A-17/bcd')
  expect([shown('code'), vm.form.fields.code!.errors]).toEqual(['A-17/bcd', ['maxlength']])
})

test('a confirmation follows the password that it must equal', async () => {
  const { type, vm, leave } = showForm({ again: '' }, [[VelInput, { name: 'again', kind: 'password', match: 'camp26' }]])
  await type('again', 'camp27')
  await leave('again')
  expect([vm.form.fields.again!.errors, vm.values.again]).toEqual([['noMatch'], ''])
  // Nothing is typed here: the new `match` alone makes the field judge its text again, and
  // "camp27" now gets into the record, where there was an empty text.
  vm.props = { match: 'camp27' }
  await nextTick()
  expect([vm.form.valid, vm.values.again]).toEqual([true, 'camp27'])
})

test('a value that the screen sets shows at once, but never under a number that is being typed', async () => {
  const { type, leave, vm, shown } = showForm({ name: 'Zoe', price: 5 }, [
    [VelInput, { name: 'name' }],
    [VelInput, { name: 'price', kind: 'decimal' }],
  ])
  expect(shown('price')).toBe('5.00')
  await type('name', 'Zo')
  await type('price', '1.5')
  // Both values change while their fields are in use. The name is replaced at once, but the price
  // box keeps "1.5", and leaving it writes 1.5 over the 9.
  Object.assign(vm.values, { name: 'Mia', price: 9 })
  await nextTick()
  expect([shown('name'), shown('price')]).toEqual(['Mia', '1.5'])
  await leave('price')
  expect([shown('price'), vm.values.price]).toEqual(['1.50', 1.5])
  // Once the box has been left, a value from outside is shown again, in its full form.
  vm.values.price = 9
  await nextTick()
  expect(shown('price')).toBe('9.00')
})

/** Clicks into a box and hits keys in it, with what a browser makes of that. */
async function useByHand(box: HTMLInputElement, steps: string) {
  // A field may refuse a key by cancelling `beforeinput`; then neither the text changes nor an
  // input event follows. What is typed replaces the selection, or goes in at the caret if there is
  // none.
  const type = (data: string) => {
    if (!box.dispatchEvent(new InputEvent('beforeinput', { data, cancelable: true }))) return
    box.setRangeText(data, box.selectionStart!, box.selectionEnd!, 'end')
    box.dispatchEvent(new InputEvent('input', { data }))
  }
  const effects: Record<string, () => void> = {
    // The caret is set after the click event, as a browser may do. A field that selects its text
    // during the event loses that selection again.
    click() {
      box.focus()
      box.click()
      box.setSelectionRange(1, 1)
    },
    leave: () => box.blur(),
    // The browser tells the field, which stays the active element.
    lookElsewhere: () => ['blur', 'focus'].forEach(name => box.dispatchEvent(new FocusEvent(name))),
    // Typing nothing removes what is selected; with a bare caret it would delete nothing.
    Backspace: () => type(''),
    Blank: () => type(' '),
    End: () => box.setSelectionRange(box.value.length, box.value.length),
    Enter() {},
  }
  for (const step of steps.split(' ')) {
    // Single characters and names with a capital are keys and send keydown first; "click", "leave"
    // and "lookElsewhere" are not.
    if (/^([A-Z]|.$)/.test(step)) box.dispatchEvent(new KeyboardEvent('keydown', { key: step }))
    if (effects[step]) effects[step]()
    else type(step)
    // Lets timers run between the steps, so that a selection the field has put off is there before
    // the next key.
    await new Promise(resolve => setTimeout(resolve))
  }
}

// With "click 3 click 1 5", the 3 replaces the 12, the second click makes the 1 replace the 3, and
// the 5 is added: 15. A refused "x" leaves the 12 waiting to be replaced.
test.each([
  ['a click and a digit are another number', 'click 5', '5', 5],
  ['so they are in a box that she is in already', 'click 3 click 1 5', '15', 15],
  ['a digit over the same one is typed too', 'click 1 click 1 2', '12', 12],
  ['a key that enters nothing changes nothing', 'click x 5', '5', 5],
  ['a key that moves the caret adds to the number', 'click End 5', '125', 125],
  ['Enter ends a number', 'click 5 Enter 7', '7', 7],
  ['after a look at another window she types on', 'click 5 lookElsewhere 7', '57', 57],
  ['until a key is hit, the old number counts', 'click leave', '12', 12],
  ['a count that was deleted is 0', 'click Backspace leave', '0', 0],
  ['a blank over it changes nothing', 'click Blank leave', '12', 12],
])('in a count of 12, %s', async (_what, steps, showing, cases) => {
  const { vm, shown, screen } = showForm({ sold: { cases: 12 } }, [[VelCookieInput, { name: 'sold', measurement: 'CASES_PACKAGES' }]])
  await useByHand(screen.get('input').element, steps)
  // The record starts without packages; they are expected as 0 even where the count stays 12.
  expect([shown('sold_cases'), vm.values.sold]).toEqual([showing, { cases, packages: 0 }])
  // Otherwise the attached screen and its focused box would stay in the document for the tests
  // after it.
  screen.unmount()
})

test('an amount is typed anew as well; what isn\'t one, or can\'t be changed, isn\'t selected', async () => {
  const { vm, screen } = showForm({ price: 6, zip: '59101', sold: 12 }, [
    [VelInput, { name: 'price', kind: 'decimal' }],
    [VelInput, { name: 'zip', kind: 'zip' }],
    [VelInput, { name: 'sold', kind: 'quantity', readonly: true }],
  ])
  const [price, zip, sold] = screen.findAll('input').map(({ element }) => element)
  await useByHand(price!, 'click 6 . 5')
  for (const box of [zip!, sold!]) await useByHand(box, 'click')
  // A `selectionEnd` of 1 is where the click has put the caret, so nothing was selected in the zip
  // or the read-only box.
  expect([vm.values.price, zip!.selectionEnd, sold!.selectionEnd]).toEqual([6.5, 1, 1])
  screen.unmount()
})

test('a list writes the code of its kind; 0 is a choice and null is none', async () => {
  const items = [{ code: '0', value: 'Acorn' }, { code: '1', value: 'Brook' }]
  const grade = {
    name: 'grade', label: 'Grade', items, default: 'Select', defaultSelectable: true, required: true,
    convertToInt: true,
  }
  // The codes are texts, but with `convertToInt` the record holds numbers: 0 has to find the code
  // "0", and must not pass for an empty field.
  const { vm, screen, shown, errors } = showForm({ grade: 0 }, [[VelSelect, grade]])
  expect([shown('grade'), vm.form.valid]).toEqual(['0', true])
  await screen.get('select').setValue('1')
  expect(vm.values.grade).toBe(1)
  // The empty code belongs to the default line. Choosing it gives null, and the error shows
  // without leaving the list.
  await screen.get('select').setValue('')
  expect([vm.values.grade, errors()]).toEqual([null, ['Grade is required']])
})

test('a list shows the choice that the screen puts back', async () => {
  const items = ['a', 'b'].map(code => ({ code, value: code }))
  // The handler restores "a" while the browser's own list already stands at "b". The value may
  // look unchanged at the next render, so the list itself must be set back.
  const { vm, screen, shown } = showForm({ it: 'a' }, [[VelSelect, { name: 'it', items, onChange: () => { vm.values.it = 'a' } }]])
  await screen.get('select').setValue('b')
  await flushPromises()
  expect(shown('it')).toBe('a')
  screen.unmount()
})

test('radios release each other; what needs no saving leaves the form unchanged', async () => {
  const { vm, screen } = showForm({ unit: 'CASES', ticked: false }, [
    [VelRadio, { name: 'unit', value: 'CASES', label: 'Cases', noDirtyCheck: true }],
    [VelRadio, { name: 'unit', value: 'PACKAGES', label: 'Packages', noDirtyCheck: true }],
    [VelCheckbox, { name: 'ticked', label: 'Remind me' }],
  ])
  await screen.get('[value="PACKAGES"]').setValue(true)
  // `noDirtyCheck` keeps the choice of a unit from marking the form as changed; the check box
  // below has no such prop and does mark it.
  expect([vm.values.unit, screen.get<HTMLInputElement>('[value="CASES"]').element.checked, vm.form.changed])
    .toEqual(['PACKAGES', false, false])
  await screen.get('[type="checkbox"]').setValue(true)
  expect([vm.values.ticked, vm.form.changed]).toEqual([true, true])
})

test('rules that are switched off hold no form back', async () => {
  const { vm } = showForm({ phone: '23' }, [[VelInput, phone]])
  vm.props = { validateOff: true }
  await nextTick()
  expect(vm.form.valid).toBe(true)
  // Taking the prop away is enough to have the old text judged again.
  vm.props = {}
  await nextTick()
  expect(vm.form.valid).toBe(false)
})

test('an address is complete without a suite', async () => {
  // The owner has no address yet, so the component must cope with a missing one.
  const owner = reactive<{ address?: object }>({})
  const address = mount(VelAddress, { props: { model: owner, required: true } })
  const fill = async (field: string, text: string) => {
    await address.get(`[name="address_${field}"]`).setValue(text)
    await address.get(`[name="address_${field}"]`).trigger('blur')
  }
  await fill('street', '14 Quay Street')
  await fill('city', 'Hagåtña')
  await fill('zip', '96910')
  // Street, city and zip are there, but no state, so nothing is announced. The state comes last
  // and sets off the one event, whose address has no suite in it.
  expect(address.emitted('complete')).toBeUndefined()
  await fill('state', 'GU')
  expect(address.emitted('complete')).toEqual([[{ street: '14 Quay Street', city: 'Hagåtña', zip: '96910', state: 'GU' }]])
  await fill('suite', 'B-12 ~')
  expect(address.text()).toContain('Invalid suite number')
})

// Each row gives the value before and after the press, the controls and the one to press. The
// handlers come in as `on`, since they need the record that `showForm` makes later.
test.each([
  ['a check box', false, true, (on: object) => [[VelCheckbox, { name: 'it', ...on }]], 'input'],
  ['a radio', 'a', 'b', (on: object) => ['a', 'b'].map(value => [VelRadio, { name: 'it', value, ...on }]), '[value=b]'],
] as const)('%s has its value at the click, and shows what the screen puts back', async (_, before, after, controls, pressed) => {
  const atClick: unknown[] = []
  // `vm` is declared on the next line, which is fine because the handlers read it only when
  // pressed. The click must find the new value already in the record; the change then restores the
  // old one.
  const on = { onClick: () => atClick.push(vm.values.it), onChange: () => { vm.values.it = before } }
  const { vm, screen } = showForm({ it: before }, controls(on) as never)
  const ticks = () => screen.findAll('input').map(input => input.element.checked)
  const first = ticks()
  // The element's own click makes the browser tick the box and send the change event as well.
  screen.get<HTMLElement>(pressed).element.click()
  await flushPromises()
  expect([atClick, ticks()]).toEqual([[after], first])
  screen.unmount()
})

test('an error waits for the end of the press that left its field, so that the button stays where it is', async () => {
  const { type, leave, errors } = showForm({ phone: '' }, [[VelInput, phone]])
  await type('phone', '23')
  // The flag for a press is shared by the whole document, so the mouseup below is also needed to
  // leave it clear for later tests.
  document.dispatchEvent(new Event('mousedown'))
  await leave('phone')
  expect(errors()).toEqual([])
  document.dispatchEvent(new Event('mouseup'))
  // What waits for the end of a press runs in a timer after mouseup, hence the poll.
  await expect.poll(errors).toEqual(['Invalid Phone number'])
})

// A comma before two digits is a decimal sign and before three a thousands separator: "4,50" is
// 4.5, "1,200" is 1200. Groups that fit neither give null, and the text stays as typed.
test.each<[string, number | null, string]>([
  ['4,50', 4.5, '4.50'],
  [',5', 0.5, '0.50'],
  ['1,200', 1200, '1200.00'],
  ['1,200.50', 1200.5, '1200.50'],
  ...['4,', '0,500', '4,5000', '1,20,0', '1.200,50', '12,00.5'].map((text): [string, null, string] => [text, null, text]),
])('an amount typed as "%s" is %s', async (text, price, showing) => {
  const field = { name: 'price', label: 'Price', kind: 'decimal', min: 0.01, messages: { min: 'Too little' } }
  const { type, leave, vm, shown, errors } = showForm({ price: null }, [[VelInput, field]])
  // Each key is added to what the box shows by then, so a field that rewrote a half-typed amount
  // would spoil the result.
  for (const key of text) await type('price', shown('price') + key)
  expect([vm.values.price, vm.form.valid]).toEqual([price, price !== null])
  await leave('price')
  expect([vm.values.price, shown('price'), errors()]).toEqual([price, showing, price === null ? ['Invalid price'] : []])
})

test('a late answer fills only what the user hasn\'t entered since it was asked for', async () => {
  const values = { goal: null, sold: 1, name: '', note: '', size: '', ticked: false }
  const { vm, type, shown, screen } = showForm(values, [
    [VelInput, { name: 'goal', kind: 'quantity' }],
    [VelInput, { name: 'sold', kind: 'quantity' }],
    [VelInput, { name: 'name' }],
    [VelTextArea, { name: 'note' }],
    [VelSelect, { name: 'size', items: [{ code: 'S', value: 'S' }, { code: 'L', value: 'L' }] }],
    [VelCheckbox, { name: 'ticked' }],
  ])
  const stored = { goal: 150, sold: 7, name: 'Ada', note: 'Stored', size: 'S', ticked: false }
  await type('name', 'typed before')
  // The mark divides the entries: "typed before" gives way to the stored name, while what follows
  // is kept.
  const askedAt = markQuestion()
  await type('goal', '375')
  // Typing 1 over 1 leaves the value as it was, yet counts as an entry: the stored 7 must not
  // replace it.
  await useByHand(screen.get<HTMLInputElement>('[name=sold]').element, 'click 1')
  await type('note', 'typed since')
  await screen.get('[name=size]').setValue('L')
  await screen.get('[name=ticked]').setValue(true)
  // Has to come before the values are set, so that the fields can tell which of their entries are
  // later than the question.
  takeAnswer(askedAt)
  Object.assign(vm.values, stored)
  vm.form.markSubmitted()
  await flushPromises()
  expect(vm.values).toEqual({ goal: 375, sold: 1, name: 'Ada', note: 'typed since', size: 'L', ticked: true })
  // The form still counts as changed after `markSubmitted`, because the kept entries are not what
  // was stored.
  expect([shown('goal'), vm.form.changed]).toEqual(['375', true])

  // This question is asked after all the typing, so its answer replaces every field.
  takeAnswer(markQuestion())
  Object.assign(vm.values, stored)
  await flushPromises()
  expect([vm.values, shown('goal')]).toEqual([stored, '150'])
})

test('a search follows the typing, and goes by the last words before anything else is pressed', async () => {
  const onSearch = vi.fn()
  const { type, leave } = showForm({ words: '' }, [[VelInput, { name: 'words', kind: 'search', onSearch }]])
  await type('words', 'fo')
  // The search comes some time after the typing, so the test waits for it.
  await vi.waitFor(() => expect(onSearch.mock.calls).toEqual([['fo']]))
  await type('words', 'fox')
  await leave('words')
  // No wait here: leaving the field must have searched for "fox" already, and just once.
  expect(onSearch.mock.calls).toEqual([['fo'], ['fox']])
})
